/*
 * Binds each onboarding question to the answers of one run: a table maps a step to the component
 * that draws its page. Each page reads its answers through useAnswers, passing on whether it is in
 * front, and hands the step component plain values together with setters from the run's answer
 * store. A change therefore travels from the step component into the store and comes back as new
 * answers. Most entries are made by one small factory, while the safety and preview pages are
 * written out because they need further hooks or derived values.
 */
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
import { useConcerns } from '@/components/onboarding/steps/useConcerns';
import { useAnswers } from '@/components/onboarding/useAnswers';
import { useAuthContext } from '@/hooks/useAuth';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import type { AnswerStore } from '@/lib/onboarding/answer-store';
import type { Answers } from '@/lib/onboarding/answers';
import { calculatePlan, effectiveFastingProtocol } from '@/lib/onboarding/goal-plan';
import type { Run } from '@/lib/onboarding/run';
import { type Step, STEP } from '@/lib/onboarding/steps';

/**
 * The props shared by every page in the table below, so that whoever renders a page can treat them
 * all alike.
 */
export interface PageProps {
  run: Run;
  /** False while another page is in front. */
  active: boolean;
}

/**
 * What a draw function gets to work with. It is built anew on each render of the page.
 */
interface Question {
  answers: Answers;
  /**
   * One setter per answer. The pages pass these functions on detached from this object, so a
   * setter must not depend on `this`.
   */
  set: AnswerStore['set'];
  /**
   * Needed only by pages that use more than answers, such as height and weight, which take a ref
   * from `run.touched`.
   */
  run: Run;
}

/** Makes a page from a function that draws a question with the answers and their setters. */
const page = (draw: (question: Question) => ReactNode) =>
  function QuestionPage({ run, active }: PageProps) {
    const answers = useAnswers(run, active);
    // `draw` is called as a plain function, not rendered as a component, so what it returns
    // belongs directly to this page and it has no state of its own.
    return draw({ answers, set: run.answers.set, run });
  };

/**
 * Draws the summary of the plan, which is calculated again from the current answers on every
 * render and not stored here.
 */
function Preview({ run, active }: PageProps) {
  const answers = useAnswers(run, active);
  const { profile } = useAuthContext();
  // The hooks all run before the early return below, because React needs the same hooks in the
  // same order on each render.
  const now = parseLocalDate(useToday());
  const { goalMode } = answers;
  // Without a goal or a readable date there is no plan to calculate, so the page stays empty. The
  // check also narrows both types for the code below.
  if (!goalMode || !now) return null;
  // The spread has to come first, because later props win: `goalMode` then carries the type
  // without null, and `fastingProtocol` is the effective one instead of the raw answer.
  // `conditions` and `dietary` repeat answers under the names that StepPreview expects. An unknown
  // body fat percentage is passed to the calculation as null.
  return (
    <StepPreview
      {...answers}
      goalMode={goalMode}
      calc={calculatePlan(answers, profile?.body_fat_percentage ?? null, now)}
      conditions={answers.healthConditions}
      dietary={answers.dietaryRestrictions}
      fastingProtocol={effectiveFastingProtocol(answers)}
    />
  );
}

/**
 * Shows the concerns that follow from the answers and collects three separate consents. It is
 * written without the factory because useConcerns is a hook that derives its list from the
 * answers.
 */
function Safety({ run, active }: PageProps) {
  const answers = useAnswers(run, active);
  // `run.answers` is the store with the setters, whereas `answers` above holds the values for this
  // render.
  const { set } = run.answers;
  // Switching the mode only moves to the goal page. The handler itself changes no answer, so
  // consents already given are not reset here.
  return (
    <StepSafety
      concerns={useConcerns(answers)}
      conditions={answers.healthConditions}
      consent1={answers.consent1}
      setConsent1={set.consent1}
      consent2={answers.consent2}
      setConsent2={set.consent2}
      consent3={answers.consent3}
      setConsent3={set.consent3}
      onSwitchMode={() => run.place.goTo(STEP.goal)}
    />
  );
}

/**
 * The factory runs once per entry when the module loads, which keeps each component's identity
 * stable. Calling `page` during a render would make a new component type each time, and React
 * would remount the step and lose its local state. `satisfies` checks the entries but keeps the
 * exact keys, so the type tells which steps have a page; `Partial` allows a step to have none.
 */
export const QUESTION_PAGES = {
  [STEP.gender]: page(({ answers, set }) => <StepGender value={answers.gender} onChange={set.gender} />),
  [STEP.goal]: page(({ answers, set }) => (
    <StepGoal
      selected={answers.goalMode}
      reproductiveMode={answers.reproductiveMode}
      onSelect={set.goalMode}
    />
  )),
  [STEP.pregnancy]: page(({ answers, set }) => (
    <StepPregnancy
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
  [STEP.birthday]: page(({ answers, set }) => (
    <StepBirthday value={answers.birthday} onChange={set.birthday} />
  )),
  [STEP.height]: page(({ answers, set, run }) => (
    <StepHeight
      heightCm={answers.height}
      setHeightCm={set.height}
      unit={answers.heightUnit}
      setUnit={set.heightUnit}
      touchedRef={run.touched.height}
    />
  )),
  [STEP.weight]: page(({ answers, set, run }) => (
    <StepWeight
      weightKg={answers.weight}
      setWeightKg={set.weight}
      unit={answers.weightUnit}
      setUnit={set.weightUnit}
      touchedRef={run.touched.weight}
    />
  )),
  [STEP.activity]: page(({ answers, set }) => (
    <StepActivity value={answers.activityLevel} onChange={set.activityLevel} />
  )),
  [STEP.waterUnit]: page(({ answers, set }) => (
    <StepWaterUnit value={answers.volumeUnit} onChange={set.volumeUnit} />
  )),
  [STEP.glucoseUnit]: page(({ answers, set }) => (
    <StepGlucoseUnit value={answers.glucoseUnit} onChange={set.glucoseUnit} />
  )),
  [STEP.goalDetails]: page(({ answers, set }) => (
    <StepGoalDetails
      goalMode={answers.goalMode}
      reproductiveMode={answers.reproductiveMode}
      healthConditions={answers.healthConditions}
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
  [STEP.healthConditions]: page(({ answers, set }) => (
    <StepHealthConditions
      conditions={answers.healthConditions}
      setConditions={set.healthConditions}
      ckdEgfr={answers.ckdEgfr}
      setCkdEgfr={set.ckdEgfr}
      ckdAcr={answers.ckdAcr}
      setCkdAcr={set.ckdAcr}
    />
  )),
  [STEP.dietary]: page(({ answers, set }) => (
    <StepDietary dietary={answers.dietaryRestrictions} setDietary={set.dietaryRestrictions} />
  )),
  [STEP.safety]: Safety,
  [STEP.preview]: Preview,
} satisfies Partial<Record<Step, ComponentType<PageProps>>>;
