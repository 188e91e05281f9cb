import type { AxisLabel } from '@/components/charts/layout';
import type { Extent } from '@/components/charts/scales';
import { getLocalTimeString, parseLocalDate } from '@/lib/dates/local-date';

/** Local midnight at the start of a YYYY-MM-DD day, in milliseconds; NaN when it names no real day. */
export const dayStartMs = (date: string): number => parseLocalDate(date)?.getTime() ?? NaN;

/** The last millisecond of that day. */
export const dayEndMs = (date: string): number => new Date(dayStartMs(date)).setHours(23, 59, 59, 999);

/** The clock time as H:mm. */
export const formatTime = (ms: number): string => getLocalTimeString(new Date(ms)).replace(/^0/, '');

export const getTimeLabels = () => [0, 6, 12, 18, 24].map((hour) => ({ hour, label: String(hour) }));

/** One day from midnight to midnight, for a `ChartFrame`. */
export function dayAxis(date: string): { x: Extent; xLabels: AxisLabel[]; xLines: true } {
  return {
    x: [dayStartMs(date), dayEndMs(date)],
    // By the clock, not by so many hours after midnight: the days when it changes have 23 or 25.
    xLabels: getTimeLabels().map(({ hour, label }) => ({
      at: new Date(dayStartMs(date)).setHours(hour),
      text: label,
    })),
    xLines: true,
  };
}
