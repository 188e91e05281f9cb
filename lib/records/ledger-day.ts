import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow } from '@/lib/http/table';
import type { DailyInputPatch } from '@/lib/records/ledger-math';
import { oweSync, settleOwedDays } from '@/lib/records/ledger-settle';
import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import { type Facts, firstTargets, newTargets, readFacts } from '@/lib/records/new-targets';
import type { DailyInputHistoryRow, DailyInputRow } from '@/lib/tables/daily-row';
import { isRecord } from '@/lib/utils/json';
import type { Result } from '@/lib/utils/result';

/**
 * A user's live row and how it moves from one day to the next. Everything here runs as a job of the ledger's
 * queue and never waits for another job.
 */

async function readDay(userId: string, date: string): Promise<DailyInputRow | null> {
  const result = await callTable<DailyInputRow[]>('GET', 'daily_input', {
    query: { user_id: `eq.${userId}`, date: `eq.${date}`, select: '*', limit: 1 },
    silent: true,
    label: 'getTodayNutrition.day',
  });
  return result.success ? firstRow(result) : null;
}

/** Today's row. Null only when the read succeeded and the user has no row at all. */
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

/**
 * Archives the live row and reuses it for today. Its date may even be a later one, since the device's clock may have
 * been turned back.
 */
async function rollOver(live: DailyInputRow, today: string): Promise<Result<DailyInputRow>> {
  console.log(`📅 新的一天: ${live.date} → ${today}`);
  // Another device may still add to the old day while it is archived, or have started the new one already.
  oweSync(live.user_id, 'archived', live.date, today);
  const [archived, facts] = await Promise.all([archiveDailyInput(live), readFacts(live.user_id)]);
  return archived
    ? resetDailyInputForNewDay(live, today, facts)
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

/**
 * Resolves to false when the day could be stored neither on the server nor on the phone. Its row must then not be
 * reused.
 */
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

/**
 * The changes to the row on a new day: all totals are zero, and a water goal that was raised for one day returns to the
 * usual one.
 */
export const newDay = ({ usual_water_target: goal }: DailyInputRow): DailyInputPatch => ({
  ...NO_INTAKE,
  ...(goal && { intake_water_target: goal, usual_water_target: null }),
});

/** Reuses the row for the new day. Its targets stay as long as they fit the user's profile and plan. */
async function resetDailyInputForNewDay(
  row: DailyInputRow,
  today: string,
  facts: Facts | null,
): Promise<Result<DailyInputRow>> {
  const begun = newDay(row);
  const result = await callTable<DailyInputRow[]>('PATCH', 'daily_input', {
    // The filter has the old date, since another device may have started the new day already and logged meals in it.
    query: { id: `eq.${row.id}`, date: `eq.${row.date}` },
    prefer: 'return=representation',
    body: { date: today, ...begun, ...newTargets({ ...row, ...begun }, facts, true) },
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

/** Today's row, created if the user has none yet. */
export async function openToday(userId: string, silent = false): Promise<Result<DailyInputRow>> {
  const found = await readToday(userId, silent);
  if (!found.success) return found;
  return found.data ? { success: true, data: found.data } : createDay(userId, getLocalDateString());
}

async function createDay(userId: string, date: string): Promise<Result<DailyInputRow>> {
  const targets = firstTargets(await readFacts(userId));
  console.log('[createTodayNutrition] POST daily_input for', userId, date);
  const result = await callTable<DailyInputRow[]>('POST', 'daily_input', {
    prefer: 'return=representation',
    body: { user_id: userId, date, ...NO_INTAKE, ...targets },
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
