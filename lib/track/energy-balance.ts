import { fmt, getI18n } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import { buildTDEEMetrics, type GoalCard } from '@/lib/health/metric-cards';
import { energyOfToday } from '@/lib/home/energy';
import { calculateAge, storedMovement, type TDEEBreakdown, type Workout } from '@/lib/nutrition/energy';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { Body } from '@/lib/tables/profile-row';
import { signed } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

/** A part of the energy that was spent. */
export interface EnergyPart extends Omit<GoalCard, 'current'> {
  /** Null when the stored day does not say. */
  current: number | null;
}

export interface DayEnergyBalance {
  /** bmr, steps, exercise_cal, tef */
  metrics: EnergyPart[];
  /** kcal */
  total: number;
  /** kcal; positive when less was eaten than spent */
  deficit: number;
}

interface Day {
  profile: Body | null;
  /** What was measured on that day */
  output: DailyOutputRow | null;
  date: string;
  isToday: boolean;
  /** kcal eaten */
  consumed: number;
  /** That day's */
  workouts: readonly Workout[];
  now: Date;
  locale: AppLocale;
}

const STEP_GOAL = 10000;

/** What a day has spent, as it is stored for past days; null while the profile does not say who spent it. */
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
  // What counts of it, and not what was measured: the parts add up to the total.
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
    /** Only estimated from steps */
    isNeat: activity?.label === 'NEAT',
  };
};

const kcalOf = (workouts: readonly Workout[]) => workouts.reduce((sum, { calories }) => sum + calories, 0);

const RULE = '━'.repeat(15);

/** What the day's spent energy is made of. */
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

/** How the gap between what was spent and what was eaten comes about. */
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
