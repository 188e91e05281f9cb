import { giveUpEvaluation } from '@/lib/records/evaluation-cache';
import { changeTodayNutrition, getTodayNutrition } from '@/lib/records/ledger';
import { changesFigures, newTargets, readFacts } from '@/lib/records/new-targets';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { createQueue } from '@/lib/utils/queue';

const inTurn = createQueue();

/**
 * Adapts today's targets to the profile and the plan on the server. Call this when either has changed. A failed attempt
 * is made up for by the next call. Resolves to the day's current row, which another phone may have changed as well, or
 * to null when it cannot be read.
 */
export const renewTodayTargets = (userId: string): Promise<DailyInputRow | null> =>
  inTurn(async () => {
    const [facts, today] = await Promise.all([readFacts(userId), getTodayNutrition(userId, true)]);
    if (!today.success) return null;
    const patch = newTargets(today.data, facts);
    if (!patch) return today.data;
    const isVisible = changesFigures(today.data, patch);
    if (isVisible && !(await giveUpEvaluation(userId))) return today.data;
    const changed = await changeTodayNutrition(userId, (row) => newTargets(row, facts));
    if (!changed.success) return today.data;
    if (isVisible) emitAppEvent(APP_EVENT_MEALS_CHANGED);
    return changed.data;
  });
