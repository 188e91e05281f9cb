import { getI18n } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import { Status } from '@/constants/theme';
import { minuteOfDay } from '@/lib/dates/clock-time';
import { getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';
import type { ActivityLevel } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/** Multipliers of the basal rate. */
const ACTIVITY_FACTORS: Record<ActivityLevel, number> = {
  sedentary: 1.2,
  light: 1.375,
  moderate: 1.55,
  active: 1.725,
  very_active: 1.9,
};

export const isActivityLevel = (text: string): text is ActivityLevel => Object.hasOwn(ACTIVITY_FACTORS, text);

/** Steps per minute. Other kinds of workout have no steps. */
const CADENCE = new Map([
  ['running', 160],
  ['walking', 115],
  ['hiking', 100],
]);

export interface Workout {
  type: string;
  /** If true, no steps are estimated for the workout. Null counts as outdoors. */
  indoor: boolean | null;
  /** km */
  distance: number | null;
  /** minutes */
  duration: number;
  /** kcal */
  calories: number;
}

export interface TDEEBreakdown {
  bmr: number;
  /** Basal energy used so far today, or on the whole of an earlier day */
  bmrElapsed: number;
  exercise: number;
  neat: number;
  workout: number;
  /** Whether `exercise` is the value measured by the health store */
  useAEB: boolean;
  /** Whether `exercise` is estimated from steps alone */
  useNeatFallback: boolean;
  tef: number;
  /** Energy used so far */
  total: number;
  /** Energy used over the whole day */
  totalFull: number;
}

/** Age in whole years on the local date of `now`. NaN when the birthday is not a date. */
export function calculateAge(birthday: string, now = new Date()): number {
  const born = parseLocalDate(birthday);
  if (!born) return NaN;
  const hadBirthday =
    now.getMonth() > born.getMonth() ||
    (now.getMonth() === born.getMonth() && now.getDate() >= born.getDate());
  return now.getFullYear() - born.getFullYear() - (hadBirthday ? 0 : 1);
}

/** Whether the number is a plausible share of fat in the body weight. */
export const isBodyFat = (fraction: number | null | undefined): fraction is number =>
  !!fraction && fraction >= 0.03 && fraction <= 0.75;

/** Basal rate in kcal a day, by Katch-McArdle if the body-fat fraction is plausible and by Mifflin-St Jeor if not. */
export function calculateBMR(
  gender: string | null,
  weightKg: number,
  heightCm: number,
  age: number,
  bodyFatFraction?: number | null,
): number {
  if (isBodyFat(bodyFatFraction)) {
    return round(370 + 21.6 * weightKg * (1 - bodyFatFraction));
  }
  // The constant for all other users lies midway between those for men and women.
  const constant = gender === 'male' ? 5 : gender === 'female' ? -161 : -78;
  return round(10 * weightKg + 6.25 * heightCm - 5 * age + constant);
}

export function calculateBMI(weightKg: number, heightCm: number): number {
  return round(weightKg / (heightCm / 100) ** 2, 1);
}

/** Adults with a lower body-mass index are underweight. */
export const UNDERWEIGHT_BMI = 18.5;

/** The lowest healthy weight of an adult in whole kg, for a height in cm. */
export const minBMI185Weight = (heightCm: number): number =>
  Math.ceil(UNDERWEIGHT_BMI * (heightCm / 100) ** 2);

/** The cut-offs are those for Chinese adults. */
export function getBMIStatus(bmi: number, locale: AppLocale = 'zh'): { label: string; color: string } {
  const t = getI18n(locale);
  if (bmi < UNDERWEIGHT_BMI) return { label: t.bmiUnderweight, color: Status.attention };
  if (bmi < 24) return { label: t.bmiNormal, color: Status.good };
  if (bmi < 28) return { label: t.bmiOverweight, color: Status.over };
  return { label: t.bmiObese, color: Status.bad };
}

export function estimateNEAT(steps: number, weightKg?: number | null, heightCm?: number | null): number {
  return round(steps * (weightKg && heightCm ? heightCm * weightKg * 0.0000034 : 0.04));
}

/** Energy used to digest the food. */
export const estimateTEF = (intakeKcal: number): number => round(intakeKcal * 0.1);

export function estimateWorkoutSteps(workouts: readonly Workout[], heightCm?: number | null): number {
  let steps = 0;
  for (const { type, indoor, distance, duration } of workouts) {
    const cadence = CADENCE.get(type);
    if (indoor === true || !cadence) continue;
    const strideMetres = (heightCm ?? 0) * 0.00415;
    steps += distance && distance > 0 && strideMetres ? (distance * 1000) / strideMetres : duration * cadence;
  }
  return round(steps);
}

export function calculateTDEE(
  bmr: number,
  activeKcal: number,
  intakeKcal: number,
  steps = 0,
  date?: string | null,
  workoutKcal = 0,
  weightKg?: number | null,
  heightCm?: number | null,
  workouts?: readonly Workout[] | null,
  now = new Date(),
): TDEEBreakdown {
  const tef = estimateTEF(intakeKcal);
  const workoutSteps = workouts ? estimateWorkoutSteps(workouts, heightCm) : 0;
  // The workouts' steps are subtracted from the day's, unless their estimate is higher than the day's own count.
  const neat = estimateNEAT(steps < workoutSteps ? steps : steps - workoutSteps, weightKg, heightCm);
  const workout = round(workoutKcal);
  const active = round(activeKcal);
  const estimate = workout + neat;

  // A measured value of more than twice the estimate counts as a measuring error.
  const plausible = active > 0 && (estimate === 0 || active <= 2 * estimate);
  const useAEB = plausible && active >= estimate;
  const exercise = useAEB ? active : estimate;

  const isToday = date === getLocalDateString(now);
  const bmrElapsed = isToday ? round((bmr * minuteOfDay(now)) / 1440) : bmr;

  return {
    bmr,
    bmrElapsed,
    exercise,
    neat,
    workout,
    useAEB,
    useNeatFallback: !useAEB && workout === 0,
    tef,
    total: bmrElapsed + exercise + tef,
    totalFull: bmr + exercise + tef,
  };
}

interface StoredDay {
  exercise_duration_minutes: number | null;
  bmr: number | null;
  tef: number | null;
  tdee_total: number | null;
}

/** Energy of a stored day's movement, in kcal. Null when the day was stored without energy values. */
export const storedMovement = ({ bmr, tef, tdee_total: total }: StoredDay): number | null =>
  bmr && total ? total - bmr - (tef ?? 0) : null;

/**
 * Like `storedMovement`, but null for a day without workouts. Callers use it when the workouts themselves are not
 * available: `calculateTDEE` would then take their measured energy for a measuring error.
 */
export const workoutDayMovement = (day: StoredDay | null | undefined): number | null =>
  day?.exercise_duration_minutes ? storedMovement(day) : null;

/** The day's energy use, estimated from the usual activity and not measured. All targets are based on it. */
export function calcTDEEFromActivity(
  weightKg: number,
  heightCm: number,
  age: number,
  gender: string | null,
  activityLevel: ActivityLevel,
  bodyFatFraction?: number | null,
): number {
  return round(
    calculateBMR(gender, weightKg, heightCm, age, bodyFatFraction) * ACTIVITY_FACTORS[activityLevel],
  );
}
