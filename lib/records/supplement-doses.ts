import { NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow } from '@/lib/http/table';
import { doseDate } from '@/lib/records/dose-date';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import { changeToday, syncDailyInputFromMeals } from '@/lib/records/ledger';
import { addDose, removeDose } from '@/lib/records/ledger-math';
import { inTurn } from '@/lib/records/ledger-queue';
import { noteRaised } from '@/lib/records/ledger-settle';
import type { Done } from '@/lib/utils/result';

const LOG = 'supplement_intake_log';

/** The nutrients of one dose. */
export type DoseNutrition = Record<NutrientKey, number>;

export type SupplementIntakeLogRow = Record<NutrientKey, number | null> & {
  id: number;
  user_id: string;
  supplement_id: string;
  date: string;
  time_slot: string;
  taken: boolean;
  doses_taken: number;
};

const NOT_READ = { zh: '获取当日营养失败', en: 'Today’s nutrients could not be loaded' };
const NOT_ADDED = {
  zh: '营养累加失败（打卡已记录，请下拉刷新）',
  en: 'The nutrients could not be added (the dose is noted, pull down to refresh)',
};

type CheckIn = { success: true; logId?: number } | { success: false; error: string; logId?: number };

/** Logs a dose as taken and adds it to its day. */
export async function checkInSupplement(
  userId: string,
  supplementId: string,
  timeSlot: string,
  dose: DoseNutrition,
  date = doseDate(timeSlot),
): Promise<CheckIn> {
  const outcome = await inTurn(userId, async (): Promise<CheckIn> => {
    // The app may be closed before the dose is added.
    noteRaised(userId, date);
    const logged = await callTable<SupplementIntakeLogRow[]>('POST', LOG, {
      query: { on_conflict: 'user_id,supplement_id,date,time_slot' },
      prefer: 'return=representation,resolution=merge-duplicates',
      body: {
        user_id: userId,
        supplement_id: supplementId,
        date,
        time_slot: timeSlot,
        taken: true,
        doses_taken: 1,
        ...dose,
      },
      label: 'checkInSupplement',
    });
    if (!logged.success)
      return failed(logged.error, { zh: '打卡写入失败', en: 'The dose could not be noted' });
    const logId = firstRow(logged)?.id;
    // After midnight the day of the dose may be in the history; the re-sync finds it there.
    const changed = await changeToday(userId, (row) => (row.date === date ? addDose(row, dose) : null));
    if (changed.success) return { success: true, logId };
    return { ...failed(changed.at === 'read' ? NOT_READ : NOT_ADDED), logId };
  });
  // The re-sync adds up the log, so each slot counts once, and a dose that was not added above counts, too.
  void syncDailyInputFromMeals(userId, date);
  if (outcome.success) await invalidateEvaluationCache(userId);
  return outcome;
}

/** Deletes a dose and subtracts what the check-in had added. */
export async function uncheckSupplement(
  userId: string,
  supplementId: string,
  timeSlot: string,
  date = doseDate(timeSlot),
): Promise<Done> {
  const outcome = await inTurn(userId, async (): Promise<Done> => {
    noteRaised(userId, date);
    const deletion = await callTable<SupplementIntakeLogRow[]>('DELETE', LOG, {
      query: {
        user_id: `eq.${userId}`,
        supplement_id: `eq.${supplementId}`,
        date: `eq.${date}`,
        time_slot: `eq.${timeSlot}`,
      },
      prefer: 'return=representation',
      label: 'uncheckSupplement',
    });
    if (!deletion.success)
      return failed(deletion.error, { zh: '删除打卡记录失败', en: 'The dose could not be taken back' });
    // The server returns nothing for a slot that was not taken.
    const log = firstRow(deletion);
    if (!log) return { success: true };
    const changed = await changeToday(userId, (row) => (row.date === date ? removeDose(row, log) : null));
    return changed.success || changed.at === 'read'
      ? { success: true }
      : failed({ zh: '扣减营养失败', en: 'The nutrients could not be subtracted' });
  });
  void syncDailyInputFromMeals(userId, date);
  if (outcome.success) await invalidateEvaluationCache(userId);
  return outcome;
}

/**
 * Deletes all of today's doses of a supplement and, until 5:00, last night's bedtime dose. Earlier doses stay. The
 * caller reports a failure.
 */
export async function dropTodayDoses(userId: string, supplementId: string): Promise<Done> {
  const now = new Date();
  const [today, bedtime] = [getLocalDateString(now), doseDate('before_bed', now)];
  const dates = new Set([today, bedtime]);
  const deletion = inTurn(userId, () => {
    // The app may be closed before the days are added up.
    for (const date of dates) noteRaised(userId, date);
    return callTable('DELETE', LOG, {
      query: {
        user_id: `eq.${userId}`,
        supplement_id: `eq.${supplementId}`,
        or: `(date.eq.${today},and(date.eq.${bedtime},time_slot.eq.before_bed))`,
      },
      silent: true,
      label: 'dropTodayDoses',
    });
  });
  // The totals are re-synced even after a failure, since only the answer may have been lost.
  for (const date of dates) void syncDailyInputFromMeals(userId, date);
  const result = await deletion;
  if (!result.success) return failed(result.error);
  void invalidateEvaluationCache(userId);
  return { success: true };
}

export interface SupplementIntakeSummary {
  supplementId: string;
  name: string;
  checkins: number;
  activeDays: number;
  totalPeriodDays: number;
  nutritionTotal: DoseNutrition;
}

const KEYS = NUTRITION_METRICS.map(({ key }) => key);

type LogEntry = Pick<SupplementIntakeLogRow, 'supplement_id' | 'date' | NutrientKey>;

function summarize(
  supplement: { id: string; name: string },
  logs: readonly LogEntry[],
  totalPeriodDays: number,
): SupplementIntakeSummary {
  const own = logs.filter((log) => log.supplement_id === supplement.id);
  const sum = (key: NutrientKey) => own.reduce((total, log) => total + (Number(log[key]) || 0), 0);
  return {
    supplementId: supplement.id,
    name: supplement.name,
    checkins: own.length,
    activeDays: new Set(own.map(({ date }) => date)).size,
    totalPeriodDays,
    nutritionTotal: Object.fromEntries(KEYS.map((key) => [key, sum(key)])) as DoseNutrition,
  };
}

/** How each active supplement was taken over the last days, today included. Empty when a read fails. */
export async function getSupplementIntakeSummary(
  userId: string,
  days = 7,
): Promise<SupplementIntakeSummary[]> {
  const supplements = await callTable<{ id: string; name: string }[]>('GET', 'user_supplements', {
    query: { user_id: `eq.${userId}`, active: 'eq.true', select: 'id,name' },
    label: 'getSupplementIntakeSummary.supps',
  });
  if (!supplements.success || !supplements.data?.length) return [];
  const logs = await callTable<LogEntry[]>('GET', LOG, {
    query: {
      user_id: `eq.${userId}`,
      date: `gte.${addDays(getLocalDateString(), 1 - days)}`,
      select: ['supplement_id', 'date', ...KEYS].join(','),
    },
    label: 'getSupplementIntakeSummary.logs',
  });
  if (!logs.success) return [];
  return supplements.data.map((supplement) => summarize(supplement, logs.data ?? [], days));
}

interface SupplementLine {
  name: string | null;
  dosage: string | null;
  frequency: string | null;
  time_of_day: string | null;
}

/** The active supplements as text for the AI, with one per line. */
export async function getSupplementContextString(userId: string | null | undefined): Promise<string> {
  if (!userId) return '';
  const result = await callTable<SupplementLine[]>('GET', 'user_supplements', {
    query: {
      user_id: `eq.${userId}`,
      active: 'eq.true',
      select: 'name,dosage,frequency,time_of_day',
      order: 'created_at.asc',
    },
    label: 'getSupplementContextString',
  });
  const rows = result.success ? (result.data ?? []) : [];
  return rows
    .filter(({ name }) => name)
    .map(({ name, dosage, frequency, time_of_day }) => {
      const times = [frequency, time_of_day].filter(Boolean).join(', ');
      return `- ${name}${dosage ? ` ${dosage}` : ''}${times ? ` (${times})` : ''}`;
    })
    .join('\n');
}
