import { toMinutes } from '@/lib/dates/clock-time';
import { round } from '@/lib/utils/round';

/** Reminders from one time of the day to another. HH:MM; older records may lack any of it. */
export interface TimeWindow {
  startTime?: string | null;
  endTime?: string | null;
  intervalHours?: number | null;
}

/** What stands in for the missing parts */
export interface UsualWindow {
  startTime: string;
  endTime: string;
  intervalHours: number;
}

const minutesOf = (hours: unknown) => (typeof hours === 'number' && hours > 0 ? round(hours * 60) : 0);

/** Minutes between two reminders. What is no length of time counts as the usual interval. */
export const intervalOf = (window: TimeWindow, usual: UsualWindow): number =>
  minutesOf(window.intervalHours) || minutesOf(usual.intervalHours);

/** The window's reminders as minutes of the day. One that falls on its end is included. */
export function timesOf(window: TimeWindow, usual: UsualWindow): number[] {
  const end = toMinutes(window.endTime ?? usual.endTime);
  const step = intervalOf(window, usual);
  const times: number[] = [];
  for (let time = toMinutes(window.startTime ?? usual.startTime); time <= end; time += step) {
    times.push(time);
  }
  return times;
}
