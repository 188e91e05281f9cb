import { fmt, getI18n } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import { buildTDEEMetrics, type GoalCard } from '@/lib/health/metric-cards';
import { energyOfToday } from '@/lib/home/energy';
import { calculateAge, storedMovement, type TDEEBreakdown, type Workout } from '@/lib/nutrition/energy';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { Body } from '@/lib/tables/profile-row';
import { signed } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

export interface EnergyPart extends Omit<GoalCard, 'current'> {
  /** Null when the stored day does not contain it. */
  current: number | null;
}

export interface DayEnergyBalance {
  /** The cards `bmr`, `steps`, `exercise_cal` and `tef`. */
  metrics: EnergyPart[];
  /** In kcal. */
  total: number;
  /** In kcal. Positive when less was eaten than spent. */
  deficit: number;
}

interface Day {
  profile: Body | null;
  /** The measurements of that day. */
  output: DailyOutputRow | null;
  date: string;
  isToday: boolean;
  /** The energy eaten, in kcal. */
  consumed: number;
  /** The workouts of that day. */
  workouts: readonly Workout[];
  now: Date;
  locale: AppLocale;
}

const STEP_GOAL = 10000;

/**
 * The energy balance of a day. Past days use their stored values. Null while the profile lacks details that
 * the calculation needs.
 */
export function dayEnergyBalance(day: Day): DayEnergyBalance | null {
  const { output, isToday, locale } = day;
  const steps = output?.steps_count ?? 0;
  const cards = (energy: TDEEBreakdown) => buildTDEEMetrics(energy, steps, STEP_GOAL, locale);
  if (!isToday && output?.bmr && output.tdee_total) {
    const exercise = output.exercise_calories_burned;
    const metrics = cards(storedEnergy(output, output.bmr, output.tdee_total)).map((card) =>
      card.key === 'exercise_cal' && exercise === null ? { ...card, current: null } : card,
    );
    return { metrics, total: output.tdee_total, deficit: output.calorie_deficit ?? 0 };
  }

  const { profile, consumed, workouts, now, date } = day;
  const age = calculateAge(profile?.birthday ?? '', now);
  if (!(age > 0 && age <= 150)) return null;
  const energy = energyOfToday({ profile, consumed, activity: { output, workouts }, now, date });
  return energy && { metrics: cards(energy), total: energy.total, deficit: energy.total - consumed };
}

function storedEnergy(output: DailyOutputRow, bmr: number, total: number): TDEEBreakdown {
  const neat = output.neat ?? 0;
  // Uses the exercise energy that entered the total, so that the parts add up to it.
  const exercise = storedMovement(output) ?? 0;
  return {
    bmr,
    bmrElapsed: bmr,
    exercise,
    neat,
    workout: 0,
    useAEB: false,
    useNeatFallback: output.exercise_calories_burned === 0 && neat > 0 && exercise === neat,
    tef: output.tef ?? 0,
    total,
    totalFull: total,
  };
}

// Explanations

interface Explained {
  title: string;
  body: string;
}

const partsOf = ({ metrics }: DayEnergyBalance) => {
  const part = (key: string) => metrics.find((card) => card.key === key);
  const activity = part('exercise_cal');
  return {
    bmr: part('bmr')?.current ?? null,
    activity: activity?.current ?? null,
    tef: part('tef')?.current ?? null,
    /** Whether the activity is only estimated from steps. */
    isNeat: activity?.label === 'NEAT',
  };
};

const kcalOf = (workouts: readonly Workout[]) => workouts.reduce((sum, { calories }) => sum + calories, 0);

const RULE = '━'.repeat(15);

/** Explains the parts of the energy that was spent on a day. */
export function explainTDEE(
  balance: DayEnergyBalance,
  workouts: readonly Workout[],
  locale: AppLocale,
): Explained {
  const t = getI18n(locale);
  const { bmr, activity, tef, isNeat } = partsOf(balance);
  const n = (value: number | null) => ({ n: value ?? '—' });
  const total = (bmr ?? 0) + (activity ?? 0) + (tef ?? 0);

  const movement = () => {
    if (isNeat) return fmt(t.tdeeInfoNEAT, n(activity));
    if (activity === null) return fmt(t.tdeeInfoExerciseAEB, n(activity));
    const w = round(kcalOf(workouts));
    const neat = round(activity) - w;
    const split = neat > 0 ? t.tdeeInfoExerciseSplitWorkout : t.tdeeInfoExerciseSplitWorkoutOnly;
    return [
      fmt(t.tdeeInfoExerciseSplit, n(activity)),
      ...(w > 0 ? [fmt(split, { w, neat })] : []),
      t.tdeeInfoExerciseFormula,
    ].join('\n');
  };
  const body = [
    t.tdeeInfoIntro,
    fmt(t.tdeeInfoBMR, n(bmr)),
    movement(),
    fmt(t.tdeeInfoTEF, n(tef)),
    `${RULE}\n${fmt(t.tdeeInfoTotal, n(total))}`,
  ];
  return { title: t.tdeeInfoTitle, body: body.join('\n\n') };
}

/** Explains the gap between the energy spent and the energy eaten. */
export function explainGap(
  balance: DayEnergyBalance,
  { consumed, workouts }: { consumed: number; workouts: readonly Workout[] },
  locale: AppLocale,
): Explained {
  const t = getI18n(locale);
  const { bmr, activity, tef, isNeat } = partsOf(balance);
  const n = (value: number | null) => ({ n: round(value ?? 0) });
  const w = round(kcalOf(workouts));
  const walked = n(activity).n - w;
  const split = w > 0 && walked > 0 ? `\n    (${fmt(t.workoutPlusWalk, { w, n: walked })})` : '';
  const body = fmt(t.deficitInfoBody, {
    consumed: round(consumed),
    tdee: round(balance.total),
    deficit: signed(balance.deficit),
    bmr: fmt(t.bmrDetail, n(bmr)),
    activity: isNeat
      ? fmt(t.neatDetail, n(activity)).split('\n')[0]
      : fmt(t.exerciseDetailMixed, n(activity)) + split,
    tef: fmt(t.tefDetail, n(tef)),
  });
  return { title: t.deficitInfoTitle, body };
}
