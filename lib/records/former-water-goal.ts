import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { isRecord } from '@/lib/utils/json';

/**
 * A water goal is raised for a single day, but the row passes its targets on to the next one. So the goal from
 * before is kept here until then.
 */
interface Raised {
  date: string;
  former: number;
  /** What it was raised to, perhaps several times. */
  to: number[];
}

function readRaised(userId: string): Raised | null {
  const stored = readUnsent('raised', userId);
  return isRecord(stored) && typeof stored.former === 'number' && Array.isArray(stored.to)
    ? { date: String(stored.date), former: stored.former, to: stored.to }
    : null;
}

/** Called before the goal of this row's day is raised. */
export function keepFormerWaterGoal({ user_id, date }: DailyInputRow, goal: number, raised: number): void {
  const kept = readRaised(user_id);
  const again = kept?.date === date && kept.to.includes(goal);
  const next: Raised = again ? { ...kept, to: [...kept.to, raised] } : { date, former: goal, to: [raised] };
  saveUnsent('raised', user_id, next);
}

/** The goal to return to, once the day is over. Null for a goal that was changed elsewhere since. */
export function formerWaterGoal(row: DailyInputRow): number | null {
  const kept = readRaised(row.user_id);
  if (!kept || kept.date === row.date) return null;
  return kept.to.includes(row.intake_water_target ?? 0) ? kept.former : null;
}

export const forgetFormerWaterGoal = (userId: string) => saveUnsent('raised', userId, {});
