import type { ComponentType, ReactNode } from 'react';

import { StepActivity } from '@/components/onboarding/steps/StepActivity';
import { StepBirthday } from '@/components/onboarding/steps/StepBirthday';
import { StepDietary } from '@/components/onboarding/steps/StepDietary';
import { StepGender } from '@/components/onboarding/steps/StepGender';
import { StepGlucoseUnit } from '@/components/onboarding/steps/StepGlucoseUnit';
import { StepGoal } from '@/components/onboarding/steps/StepGoal';
import { StepHealthConditions } from '@/components/onboarding/steps/StepHealthConditions';
import { StepGoalDetails } from '@/components/onboarding/steps/StepGoalDetails';
import { StepHeight } from '@/components/onboarding/steps/StepHeight';
import { StepPregnancy } from '@/components/onboarding/steps/StepPregnancy';
import { StepPreview } from '@/components/onboarding/steps/StepPreview';
import { StepSafety } from '@/components/onboarding/steps/StepSafety';
import { StepWaterUnit } from '@/components/onboarding/steps/StepWaterUnit';
import { StepWeight } from '@/components/onboarding/steps/StepWeight';
import { useAnswers } from '@/components/onboarding/useAnswers';
import { useAuthContext } from '@/hooks/useAuth';
import { useLanguage } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import type { AnswerStore } from '@/lib/onboarding/answer-store';
import type { Answers } from '@/lib/onboarding/answers';
import { calculatePlan, effectiveFastingProtocol } from '@/lib/onboarding/goal-plan';
import type { Run } from '@/lib/onboarding/run';
import { type Step, STEP } from '@/lib/onboarding/steps';

export interface PageProps {
  run: Run;
  /** False while another page is in front. */
  active: boolean;
}

interface Question {
  answers: Answers;
  set: AnswerStore['set'];
  run: Run;
  look: ReturnType<typeof useLook>;
}

/** Gives a question page its answers, and the functions that change them. */
const page = (draw: (question: Question) => ReactNode) =>
  function QuestionPage({ run, active }: PageProps) {
    const answers = useAnswers(run, active);
    return draw({ answers, set: run.answers.set, run, look: useLook() });
  };

const useLook = () => ({ zh: useLanguage() === 'zh', isDark: useColorScheme() === 'dark' });

function Preview({ run, active }: PageProps) {
  const answers = useAnswers(run, active);
  const { profile } = useAuthContext();
  const look = useLook();
  const now = parseLocalDate(useToday());
  const { goalMode } = answers;
  if (!goalMode || !now) return null;
  return (
    <StepPreview
      {...look}
      {...answers}
      goalMode={goalMode}
      calc={calculatePlan(answers, profile?.body_fat_percentage ?? null, now)}
      conditions={answers.healthConditions}
      dietary={answers.dietaryRestrictions}
      fastingProtocol={effectiveFastingProtocol(answers)}
    />
  );
}

export const QUESTION_PAGES = {
  [STEP.gender]: page(({ answers, set, look }) => (
    <StepGender {...look} value={answers.gender} onChange={set.gender} />
  )),
  [STEP.goal]: page(({ answers, set, look }) => (
    <StepGoal
      {...look}
      selected={answers.goalMode}
      reproductiveMode={answers.reproductiveMode}
      onSelect={set.goalMode}
    />
  )),
  [STEP.pregnancy]: page(({ answers, set, look }) => (
    <StepPregnancy
      {...look}
      weightUnit={answers.weightUnit}
      setWeightUnit={set.weightUnit}
      reproductiveMode={answers.reproductiveMode}
      setReproductiveMode={set.reproductiveMode}
      dueDate={answers.dueDate}
      setDueDate={set.dueDate}
      prePregnancyWeight={answers.prePregnancyWeight}
      setPrePregnancyWeight={set.prePregnancyWeight}
      fetusCount={answers.fetusCount}
      setFetusCount={set.fetusCount}
      babyBirthDate={answers.babyBirthDate}
      setBabyBirthDate={set.babyBirthDate}
      feedingType={answers.feedingType}
      setFeedingType={set.feedingType}
      pregnancyComplications={answers.pregnancyComplications}
      setPregnancyComplications={set.pregnancyComplications}
    />
  )),
  [STEP.birthday]: page(({ answers, set, look }) => (
    <StepBirthday {...look} value={answers.birthday} onChange={set.birthday} />
  )),
  [STEP.height]: page(({ answers, set, run, look }) => (
    <StepHeight
      {...look}
      heightCm={answers.height}
      setHeightCm={set.height}
      unit={answers.heightUnit}
      setUnit={set.heightUnit}
      touchedRef={run.touched.height}
    />
  )),
  [STEP.weight]: page(({ answers, set, run, look }) => (
    <StepWeight
      {...look}
      weightKg={answers.weight}
      setWeightKg={set.weight}
      unit={answers.weightUnit}
      setUnit={set.weightUnit}
      touchedRef={run.touched.weight}
    />
  )),
  [STEP.activity]: page(({ answers, set, look }) => (
    <StepActivity {...look} value={answers.activityLevel} onChange={set.activityLevel} />
  )),
  [STEP.waterUnit]: page(({ answers, set, look }) => (
    <StepWaterUnit {...look} value={answers.volumeUnit} onChange={set.volumeUnit} />
  )),
  [STEP.glucoseUnit]: page(({ answers, set, look }) => (
    <StepGlucoseUnit {...look} value={answers.glucoseUnit} onChange={set.glucoseUnit} />
  )),
  [STEP.goalDetails]: page(({ answers, set, look }) => (
    <StepGoalDetails
      {...look}
      goalMode={answers.goalMode}
      reproductiveMode={answers.reproductiveMode}
      focusAreas={answers.focusAreas}
      setFocusAreas={set.focusAreas}
      weight={answers.weight}
      height={answers.height}
      gender={answers.gender}
      activityLevel={answers.activityLevel}
      birthday={answers.birthday}
      weightUnit={answers.weightUnit}
      targetWeight={answers.targetWeight}
      setTargetWeight={set.targetWeight}
      targetDate={answers.targetDate}
      setTargetDate={set.targetDate}
      fastingSubMode={answers.fastingSubMode}
      setFastingSubMode={set.fastingSubMode}
      fastingProtocol={answers.fastingProtocol}
      setFastingProtocol={set.fastingProtocol}
      eatingStart={answers.eatingStart}
      setEatingStart={set.eatingStart}
      fastingExp={answers.fastingExperience}
      setFastingExp={set.fastingExperience}
      ketoType={answers.ketoType}
      setKetoType={set.ketoType}
    />
  )),
  [STEP.healthConditions]: page(({ answers, set, look }) => (
    <StepHealthConditions
      {...look}
      conditions={answers.healthConditions}
      setConditions={set.healthConditions}
      ckdEgfr={answers.ckdEgfr}
      setCkdEgfr={set.ckdEgfr}
      ckdAcr={answers.ckdAcr}
      setCkdAcr={set.ckdAcr}
    />
  )),
  [STEP.dietary]: page(({ answers, set, look }) => (
    <StepDietary {...look} dietary={answers.dietaryRestrictions} setDietary={set.dietaryRestrictions} />
  )),
  [STEP.safety]: page(({ answers, set, run, look }) => (
    <StepSafety
      {...look}
      conditions={answers.healthConditions}
      consent1={answers.consent1}
      setConsent1={set.consent1}
      consent2={answers.consent2}
      setConsent2={set.consent2}
      consent3={answers.consent3}
      setConsent3={set.consent3}
      onSwitchMode={() => run.place.goTo(STEP.goal)}
    />
  )),
  [STEP.preview]: Preview,
} satisfies Partial<Record<Step, ComponentType<PageProps>>>;
