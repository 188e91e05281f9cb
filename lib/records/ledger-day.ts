import { type DailyTargetsPatch, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow } from '@/lib/http/table';
import { buildTargetsForProfile, renewTargets } from '@/lib/nutrition/daily-targets';
import { type ActiveGoal, readActiveGoal } from '@/lib/records/goal';
import type { DailyInputPatch } from '@/lib/records/ledger-math';
import { oweSync, settleOwedDays } from '@/lib/records/ledger-settle';
import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import type { DailyInputHistoryRow, DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { isRecord } from '@/lib/utils/json';
import type { Result } from '@/lib/utils/result';

/**
 * A user's live row and how it moves from one day to the next. Everything here runs as a job of the ledger's
 * queue and never waits for another job.
 */

const CREATED_WITH_TARGETS: (keyof ProfileRow)[] = [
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

async function readDay(userId: string, date: string): Promise<DailyInputRow | null> {
  const result = await callTable<DailyInputRow[]>('GET', 'daily_input', {
    query: { user_id: `eq.${userId}`, date: `eq.${date}`, select: '*', limit: 1 },
    silent: true,
    label: 'getTodayNutrition.day',
  });
  return result.success ? firstRow(result) : null;
}

/** Today's row; null only when a good read found that the user has none at all. */
export async function readToday(userId: string, silent = false): Promise<Result<DailyInputRow | null>> {
  const result = await callTable<DailyInputRow[]>('GET', 'daily_input', {
    query: { user_id: `eq.${userId}`, select: '*', order: 'date.desc', limit: 1 },
    silent,
    label: 'getTodayNutrition',
  });
  if (!result.success) return failed(result.error);
  await sendKeptArchives(userId);

  let row = firstRow(result);
  const today = getLocalDateString();
  if (row && row.date !== today) {
    const turned = await rollOver(row, today);
    if (!turned.success) return turned;
    row = turned.data;
  }
  if (row && (await settleOwedDays(userId))) row = (await readDay(userId, today)) ?? row;
  return { success: true, data: row };
}

/** Any other date counts as a new day, also a later one: the device's clock may have been turned back. */
async function rollOver(live: DailyInputRow, today: string): Promise<Result<DailyInputRow>> {
  console.log(`📅 新的一天: ${live.date} → ${today}`);
  // Another device may still add to the old day while it is archived, or have started the new one already.
  oweSync(live.user_id, 'archived', live.date, today);
  const [archived, renewed] = await Promise.all([archiveDailyInput(live), renewedTargetsOf(live)]);
  return archived
    ? resetDailyInputForNewDay(live, today, renewed)
    : failed({ zh: '归档失败', en: 'The past day could not be archived' });
}

type ArchiveBody = Omit<DailyInputHistoryRow, 'id' | 'created_at' | 'updated_at'>;

const sendArchive = (body: ArchiveBody) =>
  callTable('POST', 'daily_input_history', {
    query: { on_conflict: 'user_id,date' },
    prefer: 'resolution=merge-duplicates',
    body,
    silent: true,
    label: 'archiveDailyInput',
  });

function keptArchives(userId: string): Record<string, ArchiveBody> {
  const stored = readUnsent('kept', userId);
  const days = Object.entries(isRecord(stored) ? stored : {});
  return Object.fromEntries(days.filter((day): day is [string, ArchiveBody] => isRecord(day[1])));
}

/** False when the day could not be stored anywhere; its row must then not be reused. */
async function archiveDailyInput(row: DailyInputRow): Promise<boolean> {
  const { id: _, created_at, updated_at, ...day } = row;
  const body: ArchiveBody = { ...day, original_created_at: created_at, original_updated_at: updated_at };
  let result = await sendArchive(body);
  if (!result.success) result = await sendArchive(body);
  if (result.success) return true;
  console.warn('⚠️ 归档失败: ', result.error);
  return saveUnsent('kept', row.user_id, { ...keptArchives(row.user_id), [row.date]: body });
}

export async function sendKeptArchives(userId: string): Promise<void> {
  const kept = keptArchives(userId);
  for (const [date, body] of Object.entries(kept)) {
    if (!(await sendArchive(body)).success) continue;
    oweSync(userId, 'archived', date);
    delete kept[date];
    saveUnsent('kept', userId, kept);
  }
}

const NO_INTAKE: DailyInputPatch = {
  ...Object.fromEntries(NUTRITION_METRICS.map((metric) => [metric.currentField, 0])),
  gi_count: 0,
};

/** What a new day changes in the row: nothing was eaten yet, and a water goal that was raised for a day ends with it. */
export const newDay = ({ usual_water_target: goal }: DailyInputRow): DailyInputPatch => ({
  ...NO_INTAKE,
  ...(goal && { intake_water_target: goal, usual_water_target: null }),
});

/** The same row is reused for the next day, with its targets but for the renewed ones. */
async function resetDailyInputForNewDay(
  row: DailyInputRow,
  today: string,
  renewed: DailyInputPatch,
): Promise<Result<DailyInputRow>> {
  const result = await callTable<DailyInputRow[]>('PATCH', 'daily_input', {
    // The old date is part of the filter: another device may have started the new day already, and logged
    // since.
    query: { id: `eq.${row.id}`, date: `eq.${row.date}` },
    prefer: 'return=representation',
    body: { date: today, ...newDay(row), ...renewed },
    label: 'resetDailyInputForNewDay',
  });
  const reset = result.success ? firstRow(result) : null;
  if (reset) return { success: true, data: reset };
  if (!result.success && result.status !== 409) return failed(result.error);
  const turned = await readDay(row.user_id, today);
  return turned
    ? { success: true, data: turned }
    : failed({ zh: '重置失败', en: 'The new day could not be started' });
}

/** Today's row, made when the user has none yet. */
export async function openToday(userId: string, silent = false): Promise<Result<DailyInputRow>> {
  const found = await readToday(userId, silent);
  if (!found.success) return found;
  return found.data ? { success: true, data: found.data } : createDay(userId, getLocalDateString());
}

async function createDay(userId: string, date: string): Promise<Result<DailyInputRow>> {
  const targets = await targetsOf(userId);
  console.log('[createTodayNutrition] POST daily_input for', userId, date);
  const result = await callTable<DailyInputRow[]>('POST', 'daily_input', {
    prefer: 'return=representation',
    body: { user_id: userId, date, ...NO_INTAKE, ...DEFAULT_TARGETS, ...targets },
    label: 'createTodayNutrition',
  });
  const row = result.success ? firstRow(result) : null;
  if (row) return { success: true, data: row };
  // Another device created the row in the meantime.
  const existing = !result.success && result.status === 409 ? await readDay(userId, date) : null;
  if (existing) return { success: true, data: existing };
  return result.success
    ? failed({ zh: '创建记录失败', en: 'The day could not be created' })
    : failed(result.error);
}

/** All 49: whoever sets targets anew takes back with them what an illness or a diet had set before. */
export const DEFAULT_TARGETS: DailyTargetsPatch = Object.fromEntries(
  NUTRITION_METRICS.map((metric) => [metric.targetField, metric.defaultTarget]),
);

/** The goal is undefined when it cannot be read. */
type Calculation = (
  profile: Partial<ProfileRow>,
  goal: ActiveGoal | null | undefined,
) => DailyInputPatch | null;

/** Nothing where the profile says too little. Nobody loses a day to their targets. */
async function calculateFor(userId: string, calculate: Calculation): Promise<DailyInputPatch> {
  const [goal, profile] = await Promise.all([
    readActiveGoal(userId),
    callTable<Partial<ProfileRow>[]>('GET', 'profiles', {
      query: { id: `eq.${userId}`, select: CREATED_WITH_TARGETS.join(','), limit: 1 },
      silent: true,
      label: 'createTodayNutrition.profile',
    }),
  ]);
  const row = profile.success ? firstRow(profile) : null;
  try {
    return (row && calculate(row, goal.success ? goal.data : undefined)) ?? {};
  } catch (error) {
    console.warn('[createTodayNutrition] targets:', error);
    return {};
  }
}

const targetsOf = (userId: string) =>
  calculateFor(userId, (profile, goal) => buildTargetsForProfile(profile, goal ?? null));

/** An earlier version of the app, or another weight since, may have left targets that do harm. */
const renewedTargetsOf = (row: DailyInputRow) =>
  calculateFor(row.user_id, (profile, goal) => {
    if (goal === undefined) return null;
    const renewed = renewTargets({ ...row, ...newDay(row) }, row.replaced_targets, profile, goal);
    return renewed && { ...renewed.targets, replaced_targets: renewed.replaced };
  });
