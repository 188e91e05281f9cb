import { toMinutes } from '@/lib/dates/clock-time';
import { round } from '@/lib/utils/round';

/** A part of the day with reminders at regular intervals. Times are HH:MM. Older records may lack any field. */
export interface TimeWindow {
  startTime?: string | null;
  endTime?: string | null;
  intervalHours?: number | null;
}

/** The values for missing fields of a `TimeWindow` */
export interface UsualWindow {
  startTime: string;
  endTime: string;
  intervalHours: number;
}

const minutesOf = (hours: unknown) => (typeof hours === 'number' && hours > 0 ? round(hours * 60) : 0);

/** Minutes between two reminders. A missing or invalid interval counts as the usual one. */
export const intervalOf = (window: TimeWindow, usual: UsualWindow): number =>
  minutesOf(window.intervalHours) || minutesOf(usual.intervalHours);

/** The window's reminders as minutes after midnight. One that falls on the end is included. */
export function timesOf(window: TimeWindow, usual: UsualWindow): number[] {
  const end = toMinutes(window.endTime ?? usual.endTime);
  const step = intervalOf(window, usual);
  const times: number[] = [];
  for (let time = toMinutes(window.startTime ?? usual.startTime); time <= end; time += step) {
    times.push(time);
  }
  return times;
}
