import { type DailyTargetsPatch, NUTRITION_METRICS, type TargetColumn } from '@/constants/nutrition-metrics';
import { callTable, firstRow } from '@/lib/http/table';
import { buildTargetsForProfile, renewTargets } from '@/lib/nutrition/daily-targets';
import { personOf, readPerson } from '@/lib/nutrition/target-person';
import { type ActiveGoal, readActiveGoal } from '@/lib/records/goal';
import type { DailyInputPatch } from '@/lib/records/ledger-math';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** The data from which targets are computed, as stored on the server */
export interface Facts {
  profile: Partial<ProfileRow>;
  /** Null when the user has no plan, undefined when it could not be read */
  plan: ActiveGoal | null | undefined;
}

const COLUMNS: (keyof ProfileRow)[] = [
  'weight',
  'height',
  'birthday',
  'gender',
  'activity_level',
  'health_goal',
  'body_fat_percentage',
  'health_conditions',
  'ckd_egfr',
  'ckd_acr',
  'reproductive_mode',
  'due_date',
  'pre_pregnancy_weight',
  'fetus_count',
  'baby_birth_date',
  'feeding_type',
  'pregnancy_complications',
];

/** Null when the profile could not be read. */
export async function readFacts(userId: string): Promise<Facts | null> {
  const [goal, profile] = await Promise.all([
    readActiveGoal(userId),
    callTable<Partial<ProfileRow>[]>('GET', 'profiles', {
      query: { id: `eq.${userId}`, select: COLUMNS.join(','), limit: 1 },
      silent: true,
      label: 'createTodayNutrition.profile',
    }),
  ]);
  const row = profile.success ? firstRow(profile) : null;
  return row && { profile: row, plan: goal.success ? goal.data : undefined };
}

/**
 * Defaults for all 49 targets. New targets are laid over them, so that nothing remains from an earlier illness or diet.
 */
export const DEFAULT_TARGETS: DailyTargetsPatch = Object.fromEntries(
  NUTRITION_METRICS.map((metric) => [metric.targetField, metric.defaultTarget]),
);

/** Returns null when the calculation fails, since the day must open even without new targets. */
function orNothing<T>(calculate: () => T): T | null {
  try {
    return calculate();
  } catch (error) {
    console.warn('[daily_input] targets:', error);
    return null;
  }
}

/** The targets for a user's very first day. */
export function firstTargets(facts: Facts | null): DailyInputPatch {
  const made = orNothing(() => {
    if (!facts) return null;
    const { profile, plan } = facts;
    const targets = buildTargetsForProfile(profile, plan ?? null);
    // Without the plan these targets are provisional. Null makes the next day compute them again.
    return targets && { ...targets, targets_for: plan === undefined ? null : personOf(profile, plan) };
  });
  return { ...DEFAULT_TARGETS, ...made };
}

/**
 * The changes to a row whose targets no longer fit the user's profile or plan. Null while they fit, or while too little
 * is known. If the row does not say for whom its targets were made, they stay until the next day `begins`.
 */
export function newTargets(row: DailyInputRow, facts: Facts | null, begins = false): DailyInputPatch | null {
  // `replaced_targets` shows that an earlier build of the app has changed the targets without noting for whom.
  const before = row.replaced_targets ? null : readPerson(row.targets_for);
  if (!facts || facts.plan === undefined || (!before && !begins)) return null;
  const { profile, plan } = facts;
  const made = orNothing(() => renewTargets(before, profile, plan));
  if (!made) return null;
  const targets = { ...DEFAULT_TARGETS, ...made.targets };
  const { intake_water_target: usual = 0 } = targets;
  const raised = (row.usual_water_target && row.intake_water_target) || 0;
  const staysRaised = raised > usual && raised <= made.mostWater;
  return {
    ...targets,
    ...(staysRaised && { intake_water_target: raised }),
    usual_water_target: staysRaised ? usual : null,
    targets_for: made.person,
    // Earlier builds of the app would restore the targets in this column.
    replaced_targets: null,
  };
}

/** Whether the patch changes any target, and not only the person for whom the targets were made. */
export const changesFigures = (row: DailyInputRow, patch: DailyInputPatch): boolean =>
  (Object.keys(DEFAULT_TARGETS) as TargetColumn[]).some((column) => row[column] !== patch[column]);
