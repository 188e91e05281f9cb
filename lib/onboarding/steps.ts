import type { Answers } from '@/lib/onboarding/answers';
import { canChooseGoal, canChooseProtocol, concernsFromAnswers } from '@/lib/onboarding/choices';

/** The pages of the set-up. Drafts store these numbers and the funnel reports them, so they never change. */
export const STEP = {
  welcome: 0,
  intro: 1,
  terms: 2,
  gender: 3,
  goal: 4,
  pregnancy: 5,
  birthday: 6,
  height: 7,
  weight: 8,
  activity: 9,
  waterUnit: 10,
  glucoseUnit: 11,
  goalDetails: 12,
  healthConditions: 13,
  dietary: 14,
  safety: 15,
  preview: 16,
  signUp: 17,
  permissions: 18,
  reminders: 19,
  finalizing: 20,
  allSet: 21,
} as const;

export type Step = (typeof STEP)[keyof typeof STEP];

const ALL: readonly number[] = Object.values(STEP);
export const isStep = (value: unknown): value is Step => typeof value === 'number' && ALL.includes(value);

/** The pages with a Continue button. The others move on by themselves. */
export const isQuestion = (step: Step): boolean => step >= STEP.gender && step <= STEP.preview;
export const hasHeader = (step: Step): boolean => step >= STEP.terms && step <= STEP.reminders;
/** Whether the page stays mounted when it is left. The other pages start afresh if they are shown again. */
export const isReturnedTo = (step: Step): boolean => step >= STEP.gender && step <= STEP.signUp;
export const canGoBack = (step: Step): boolean => step > STEP.goal && step <= STEP.signUp;

/** The answers that decide which questions follow. */
export type QuestionPath = Pick<Answers, 'gender' | 'goalMode'>;

/** The questions for this person, in their order. The one about a pregnancy comes before the goal. */
function questions({ gender, goalMode }: QuestionPath): Step[] {
  return [
    STEP.gender,
    ...(gender === 'female' ? [STEP.pregnancy] : []),
    STEP.goal,
    STEP.birthday,
    STEP.height,
    STEP.weight,
    STEP.activity,
    STEP.waterUnit,
    STEP.glucoseUnit,
    STEP.goalDetails,
    STEP.healthConditions,
    STEP.dietary,
    // Fasting has a page of its own about its risks.
    ...(goalMode === 'cellular_repair' ? [STEP.safety] : []),
    STEP.preview,
  ];
}

/** The page to which Continue leads from a question. */
export function nextStep(step: Step, path: QuestionPath, signedIn: boolean): Step {
  if (step === STEP.preview) return signedIn ? STEP.permissions : STEP.signUp;
  const order = questions(path);
  return order[order.indexOf(step) + 1];
}

/** The page to which Back leads, for pages with that button. */
export function previousStep(step: Step, path: QuestionPath): Step {
  const order = questions(path);
  return step === STEP.signUp ? STEP.preview : order[order.indexOf(step) - 1];
}

/** The number of a question among those for this person, counted from 1. */
export function positionOf(step: Step, path: QuestionPath): { number: number; total: number } {
  const order = questions(path);
  return { number: order.indexOf(step) + 1, total: order.length };
}

/** The filled part of the progress bar in the header, from 0 to 1. */
export function progressOf(step: Step, path: QuestionPath): number {
  if (step < STEP.gender) return 0;
  if (step > STEP.preview) return 1;
  // The question about a pregnancy moves the bar only a little, so that all later pages look the same for everybody.
  const order = questions({ ...path, gender: '' });
  const whole = order.length + 1;
  return step === STEP.pregnancy ? 1 / whole + 0.01 : (order.indexOf(step) + 1) / whole;
}

const isDate = (text: string) => text.length === 10;

/** Whether the answers let Continue leave this page. */
export function canProceed(step: Step, answers: Answers, now = new Date()): boolean {
  const { reproductiveMode, goalMode } = answers;
  switch (step) {
    case STEP.gender:
      return answers.gender !== '';
    case STEP.goal:
      return canChooseGoal(goalMode, reproductiveMode);
    case STEP.pregnancy:
      if (reproductiveMode === 'pregnant') return isDate(answers.dueDate);
      return reproductiveMode === 'none' || isDate(answers.babyBirthDate);
    case STEP.birthday:
      return isDate(answers.birthday);
    case STEP.height:
      return answers.height > 0;
    case STEP.weight:
      return answers.weight > 0;
    case STEP.goalDetails:
      if (goalMode === 'flexible_loss') return (answers.targetWeight ?? 0) > 0 && isDate(answers.targetDate);
      return (
        goalMode !== 'cellular_repair' || canChooseProtocol(answers.fastingSubMode, answers.fastingProtocol)
      );
    case STEP.safety:
      return (
        concernsFromAnswers(answers, now).length === 0 &&
        answers.consent1 &&
        answers.consent2 &&
        answers.consent3
      );
    default:
      return true;
  }
}

/** The page at which a run left at `saved` continues: that page, or an earlier question that must be asked again. */
export function resumeStep(saved: Step, answers: Answers, now = new Date()): Step {
  const { goalMode, targetDate } = answers;
  if (saved < STEP.gender || !goalMode) return saved;
  // Meanwhile the target date may have come too close, or the profile may have a new pregnancy or illness.
  const lapsed: Partial<Record<Step, boolean>> = {
    [STEP.goal]: !canProceed(STEP.goal, answers),
    [STEP.goalDetails]: goalMode === 'flexible_loss' && !isDate(targetDate),
    [STEP.safety]: !canProceed(STEP.safety, answers, now),
  };
  const order = questions(answers);
  const passed = isQuestion(saved) ? order.slice(0, order.indexOf(saved)) : order;
  return passed.find((step) => lapsed[step]) ?? saved;
}

/** The first question that must be answered before the set-up can be stored. Null when there is none. */
export function openQuestion(answers: Answers): Step | null {
  const step = answers.goalMode ? resumeStep(STEP.finalizing, answers) : STEP.goal;
  return step === STEP.finalizing ? null : step;
}
