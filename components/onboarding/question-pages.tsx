import type { ComponentType, ReactNode } from 'react';

import { QuizLayout } from '@/components/onboarding/kit';
import { StepActivity } from '@/components/onboarding/steps/StepActivity';
import { StepBirthday } from '@/components/onboarding/steps/StepBirthday';
import { StepGender } from '@/components/onboarding/steps/StepGender';
import { StepGlucoseUnit } from '@/components/onboarding/steps/StepGlucoseUnit';
import { StepGoal } from '@/components/onboarding/steps/StepGoal';
import { StepHeight } from '@/components/onboarding/steps/StepHeight';
import { StepWaterUnit } from '@/components/onboarding/steps/StepWaterUnit';
import { StepWeight } from '@/components/onboarding/steps/StepWeight';
import { useAnswers } from '@/components/onboarding/useAnswers';
import { useLanguage } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import type { AnswerStore } from '@/lib/onboarding/answer-store';
import type { Answers } from '@/lib/onboarding/answers';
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
  look: { zh: boolean; isDark: boolean };
}

/** Gives a question page its answers, and the functions that change them. */
const page = (draw: (question: Question) => ReactNode) =>
  function QuestionPage({ run, active }: PageProps) {
    const answers = useAnswers(run, active);
    const look = { zh: useLanguage() === 'zh', isDark: useColorScheme() === 'dark' };
    return draw({ answers, set: run.answers.set, run, look });
  };

const untitled = (title: string) => page(() => <QuizLayout title={title}>{null}</QuizLayout>);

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
  [STEP.pregnancy]: untitled('Pregnancy'),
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
  [STEP.goalDetails]: untitled('Goal details'),
  [STEP.healthConditions]: untitled('Health conditions'),
  [STEP.dietary]: untitled('Dietary'),
  [STEP.safety]: untitled('Safety'),
  [STEP.preview]: untitled('Preview'),
} satisfies Partial<Record<Step, ComponentType<PageProps>>>;
