import { IF_PROTOCOLS, TRF_PROTOCOLS } from '@/constants/onboarding/fasting';
import { HARD_STOP_CONDITIONS, SOFT_WARNING_CONDITIONS } from '@/constants/onboarding/health-conditions';
import { type Concern, concernsAbout } from '@/lib/nutrition/eating-less';
import { calculateAge } from '@/lib/nutrition/energy';
import type { Answers, ChosenProtocol, FastingSubMode } from '@/lib/onboarding/answers';
import type { GoalMode, ReproductiveMode } from '@/lib/tables/profile-row';

const only = <Key extends string>(list: readonly string[], keys: readonly Key[]): Key[] =>
  list.flatMap((key) => keys.find((known) => known === key) ?? []);

/** The conditions that rule fasting out, in the order of the list. */
export const getHardStops = (conditions: readonly string[]) => only(conditions, HARD_STOP_CONDITIONS);

/** The conditions whose safety note has to be read before fasting, in the order of the list. */
export const getSoftWarnings = (conditions: readonly string[]) => only(conditions, SOFT_WARNING_CONDITIONS);

/** The answers that decide whether somebody may eat less. */
export type BodyAnswers = Pick<
  Answers,
  'birthday' | 'height' | 'weight' | 'reproductiveMode' | 'healthConditions'
>;

/** The reasons why this person must not fast, and should not lose weight without a doctor. */
export const concernsFromAnswers = (answers: BodyAnswers, now: Date): Concern[] =>
  concernsAbout({
    ...answers,
    age: calculateAge(answers.birthday, now),
    conditions: answers.healthConditions,
  });

export const isWithChild = (mode: ReproductiveMode): boolean => mode !== 'none';

/** Whether the goal is allowed. Pregnancy and breastfeeding rule out fasting, even if it was chosen before. */
export const canChooseGoal = (mode: GoalMode | null, reproductiveMode: ReproductiveMode): boolean =>
  mode !== null && !(mode === 'cellular_repair' && isWithChild(reproductiveMode));

/** Whether the protocol belongs to the chosen way of fasting. One chosen earlier for another way does not count. */
export function canChooseProtocol(subMode: FastingSubMode | null, protocol: ChosenProtocol | null): boolean {
  if (subMode === null || subMode === 'keto') return subMode === 'keto';
  return (subMode === 'if' ? IF_PROTOCOLS : TRF_PROTOCOLS).some(({ key }) => key === protocol);
}
