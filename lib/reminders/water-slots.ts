import { minuteOfDay, toMinutes, toTime } from '@/lib/dates/clock-time';
import { kv } from '@/lib/kv';
import { DEFAULT_REMINDER_SETTINGS, loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { intervalOf, timesOf } from '@/lib/reminders/times';
import { isRecord } from '@/lib/utils/json';

const CACHE_KEY = 'water_slots_cache_v1';
/** The least amount around a reminder's time for the reminder to count as followed */
const SLOT_ML = 100;

const USUAL = DEFAULT_REMINDER_SETTINGS.water;

export interface Drink {
  /** Minutes after local midnight */
  minOfDay: number;
  ml: number;
}

export interface WaterSlotProgress {
  completedCount: number;
  /** One for each reminder of the day, in time order */
  completedSlots: boolean[];
  /** The index of the first slot that is neither completed nor over, else -1 */
  nextSlotIndex: number;
}

/** The day's reminders as minutes after midnight. Each slot reaches `half` minutes to both sides of its reminder. */
function slotsOfDay(): { centers: number[]; half: number } {
  const water = loadReminderSettingsLocal()?.water;
  if (!water?.enabled) return { centers: [], half: 0 };
  if ((water.mode ?? 'interval') !== 'interval') {
    return { centers: [...(water.times ?? [])].sort().map(toMinutes), half: 30 };
  }
  return { centers: timesOf(water, USUAL), half: intervalOf(water, USUAL) / 2 };
}

export const getAllWaterReminderTimes = (): string[] => slotsOfDay().centers.map(toTime);

/** The next reminder after `now` as HH:MM; empty when there is none today. */
export function getNextWaterReminderTime(now = new Date()): string {
  const water = loadReminderSettingsLocal()?.water;
  const minute = minuteOfDay(now);
  const end = toMinutes(water?.endTime ?? '22:00');
  if (!water?.enabled || minute >= end) return '';
  if ((water.mode ?? 'interval') !== 'interval') {
    return [...(water.times ?? [])].sort().find((time) => toMinutes(time) > minute) ?? '';
  }
  const next = timesOf(water, { ...USUAL, startTime: '07:00' }).find((time) => time > minute);
  return next === undefined ? '' : toTime(next);
}

export function getWaterReminderStats(now = new Date()): { totalCount: number; upcoming: string[] } {
  const { centers } = slotsOfDay();
  const upcoming = centers.filter((center) => center > minuteOfDay(now)).slice(0, 4);
  return { totalCount: centers.length, upcoming: upcoming.map(toTime) };
}

const nextOpenSlot = (completed: readonly boolean[], now: Date) => {
  const { centers, half } = slotsOfDay();
  return centers.findIndex((center, slot) => completed[slot] === false && center + half > minuteOfDay(now));
};

export function computeWaterCompletedSlots(drinks: readonly Drink[], now = new Date()): WaterSlotProgress {
  const { centers, half } = slotsOfDay();
  const completedSlots = centers.map((center) => {
    const inside = drinks.filter(({ minOfDay }) => minOfDay >= center - half && minOfDay < center + half);
    return inside.reduce((sum, { ml }) => sum + ml, 0) >= SLOT_ML;
  });
  return {
    completedCount: completedSlots.filter(Boolean).length,
    completedSlots,
    nextSlotIndex: nextOpenSlot(completedSlots, now),
  };
}

export function setCachedWaterSlots(
  date: string,
  waterMl: number,
  completedCount: number,
  completedSlots: boolean[],
): void {
  kv.setJson(CACHE_KEY, { date, waterMl, completedCount, completedSlots });
}

/** The stored progress if it belongs to this date and this amount of water, else null. */
export function getCachedWaterSlots(
  date: string,
  waterMl: number,
  now = new Date(),
): WaterSlotProgress | null {
  const cached = kv.getJson(CACHE_KEY);
  if (!isRecord(cached) || cached.date !== date || cached.waterMl !== waterMl) return null;
  if (!Array.isArray(cached.completedSlots)) return null;
  const completedSlots = cached.completedSlots.map(Boolean);
  return {
    completedCount: completedSlots.filter(Boolean).length,
    completedSlots,
    nextSlotIndex: nextOpenSlot(completedSlots, now),
  };
}
