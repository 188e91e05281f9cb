import { HARD_STOP_CONDITIONS } from '@/constants/onboarding/health-conditions';
import { calculateAge, calculateBMI, UNDERWEIGHT_BMI } from '@/lib/nutrition/energy';
import type { GoalMode, ProfileRow } from '@/lib/tables/profile-row';

const ADULT = 18;
export const isMinor = (age: number | null | undefined): boolean => age != null && age < ADULT;

export type Concern = 'with_child' | 'minor' | 'underweight' | (typeof HARD_STOP_CONDITIONS)[number];

/** Missing values raise no concern. */
interface Person {
  age?: number | null;
  /** Current weight in kg, not the one before a pregnancy */
  weight?: number | null;
  /** cm */
  height?: number | null;
  reproductiveMode?: string | null;
  conditions?: readonly string[] | null;
}

/** The reasons why this person must not be encouraged to eat less or to fast. */
export function concernsAbout({ age, weight, height, reproductiveMode, conditions }: Person): Concern[] {
  const withChild = reproductiveMode === 'pregnant' || reproductiveMode === 'breastfeeding';
  const minor = isMinor(age);
  // This limit is for adults. Most healthy children are below it.
  const underweight = !minor && !!weight && !!height && calculateBMI(weight, height) < UNDERWEIGHT_BMI;
  return [
    ...(withChild ? (['with_child'] as const) : []),
    ...(minor ? (['minor'] as const) : []),
    ...(underweight ? (['underweight'] as const) : []),
    ...HARD_STOP_CONDITIONS.filter((condition) => conditions?.includes(condition)),
  ];
}

/** Whether the app may encourage this person to eat less, or to burn what they have eaten. */
export function mayEatLess(profile: Partial<ProfileRow> | null | undefined, now: Date): boolean {
  if (!profile) return true;
  const { birthday, weight, height, reproductive_mode, health_conditions } = profile;
  const concerns = concernsAbout({
    age: calculateAge(birthday ?? '', now),
    weight,
    height,
    reproductiveMode: reproductive_mode,
    conditions: health_conditions,
  });
  return concerns.length === 0;
}

/** The goal that applies today. For users who must not fast, a fasting goal counts as 'maintain' but stays stored. */
export const goalInForce = <Goal extends GoalMode | null | undefined>(
  goal: Goal,
  profile: Partial<ProfileRow>,
  now: Date,
): Goal | 'maintain' => (goal === 'cellular_repair' && !mayEatLess(profile, now) ? 'maintain' : goal);
