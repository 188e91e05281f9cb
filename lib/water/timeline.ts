import { minuteOfDay, toTime } from '@/lib/dates/clock-time';
import { callTable } from '@/lib/http/table';
import type { Drink } from '@/lib/reminders/water-slots';
import { reminderPlan, type WaterReminders } from '@/lib/water/page-math';

/** The status of the time around a reminder. */
export type WaterSlotStatus = 'past-done' | 'past-skip' | 'now' | 'now-done' | 'future';

export interface WaterTimelineSlot {
  /** HH:MM */
  time: string;
  minOfDay: number;
  status: WaterSlotStatus;
  /** The plain water that was logged around the time. */
  actualMl: number;
  plannedMl: number;
}

/** The least amount that counts as a drink. */
const DONE_ML = 100;

/** The timeline that is shown while there are no reminders. `first`, `last` and `every` are in minutes. */
const SAMPLE = { first: 480, last: 1320, every: 120, ml: 250 };

interface Day {
  water: WaterReminders | undefined;
  /** Plain water only. */
  drinks: readonly Drink[];
  /** The next drink's suggested amount. */
  recommended: number;
  now: Date;
}

/** The day's reminders, and what was drunk around each. */
export function buildTimeline({ water, drinks, recommended, now }: Day): WaterTimelineSlot[] {
  const slots: WaterTimelineSlot[] = [];
  if (!water?.enabled) {
    for (let at = SAMPLE.first; at <= SAMPLE.last; at += SAMPLE.every)
      slots.push({ time: toTime(at), minOfDay: at, status: 'future', actualMl: 0, plannedMl: SAMPLE.ml });
    return slots;
  }
  const { start, end, interval } = reminderPlan(water);
  const half = interval / 2;
  const minute = minuteOfDay(now);
  for (let at = start; at <= end; at += interval) {
    const actualMl = drinks
      .filter(({ minOfDay }) => minOfDay >= at - half && minOfDay < at + half)
      .reduce((sum, { ml }) => sum + ml, 0);
    const done = actualMl >= DONE_ML;
    const status =
      Math.abs(at - minute) < half
        ? done
          ? 'now-done'
          : 'now'
        : at + half > minute
          ? 'future'
          : done
            ? 'past-done'
            : 'past-skip';
    slots.push({ time: toTime(at), minOfDay: at, status, actualMl, plannedMl: recommended });
  }
  return slots;
}

/** The plain water that was logged on this date, wherever in the app; null when it could not be read. */
export async function readPlainWater(userId: string, date: string): Promise<Drink[] | null> {
  const result = await callTable<{ created_at: string; water: number }[]>('GET', 'meal_records', {
    query: {
      user_id: `eq.${userId}`,
      date: `eq.${date}`,
      source: 'eq.quick_water',
      water: 'gt.0',
      select: 'created_at,water',
      order: 'created_at.asc',
    },
    silent: true,
    label: 'readPlainWater',
  });
  if (!result.success || !result.data) return null;
  return result.data.map((row) => ({ minOfDay: minuteOfDay(new Date(row.created_at)), ml: row.water }));
}
