import { toMinutes, toTime } from '@/lib/dates/clock-time';
import { DEFAULT_REMINDER_SETTINGS, type ReminderSettings } from '@/lib/reminders/settings';
import { timesOf } from '@/lib/reminders/times';
import { clamp } from '@/lib/utils/clamp';

/** Reminders that repeat within a part of the day */
export type WindowKind = 'water' | 'exercise';
export type Bound = 'startTime' | 'endTime';

/** The shortest window in hours */
export const LEAST_HOURS: Record<WindowKind, number> = { water: 12, exercise: 8 };

/** The window, with the usual values for fields that an older record lacks. */
export function windowOf(settings: ReminderSettings, kind: WindowKind) {
  const { startTime, endTime, intervalHours } = settings[kind];
  const usual = DEFAULT_REMINDER_SETTINGS[kind];
  return {
    startTime: startTime ?? usual.startTime,
    endTime: endTime ?? usual.endTime,
    intervalHours: intervalHours > 0 ? intervalHours : usual.intervalHours,
  };
}

export const windowTimes = (settings: ReminderSettings, kind: WindowKind): string[] =>
  timesOf(settings[kind], DEFAULT_REMINDER_SETTINGS[kind]).map(toTime);

/** The first and the last hour to choose from for one end of the window, so that it stays long enough. */
export function hoursOffered(settings: ReminderSettings, kind: WindowKind, bound: Bound): [number, number] {
  const { startTime, endTime } = windowOf(settings, kind);
  const hourOf = (time: string) => Math.floor(toMinutes(time) / 60);
  return bound === 'startTime'
    ? [0, clamp(hourOf(endTime) - LEAST_HOURS[kind], 0, 23)]
    : [clamp(hourOf(startTime) + LEAST_HOURS[kind], 0, 23), 23];
}

export function isLongEnough(settings: ReminderSettings, kind: WindowKind): boolean {
  const { startTime, endTime } = windowOf(settings, kind);
  return toMinutes(endTime) - toMinutes(startTime) >= LEAST_HOURS[kind] * 60;
}

/** The settings with a changed window. `times` only repeats its reminders, for other readers of the stored settings. */
export function withWindow(
  settings: ReminderSettings,
  kind: WindowKind,
  change: Partial<Record<Bound, string>> & { intervalHours?: number },
): ReminderSettings {
  const changed = { ...settings, [kind]: { ...settings[kind], ...change } };
  return { ...changed, [kind]: { ...changed[kind], times: windowTimes(changed, kind) } };
}
