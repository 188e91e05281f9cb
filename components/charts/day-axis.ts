import type { AxisLabel } from '@/components/charts/layout';
import type { Extent } from '@/components/charts/scales';
import { getLocalTimeString, parseLocalDate } from '@/lib/dates/local-date';

/** Local midnight at the start of a YYYY-MM-DD day, in milliseconds. NaN when the date does not exist. */
export const dayStartMs = (date: string): number => parseLocalDate(date)?.getTime() ?? NaN;

/** The last millisecond of a YYYY-MM-DD day. */
export const dayEndMs = (date: string): number => new Date(dayStartMs(date)).setHours(23, 59, 59, 999);

/** The clock time as H:mm. */
export const formatTime = (ms: number): string => getLocalTimeString(new Date(ms)).replace(/^0/, '');

export const getTimeLabels = () => [0, 6, 12, 18, 24].map((hour) => ({ hour, label: String(hour) }));

/** The x axis of a `ChartFrame` for one day from midnight to midnight. */
export function dayAxis(date: string): { x: Extent; xLabels: AxisLabel[]; xLines: true } {
  return {
    x: [dayStartMs(date), dayEndMs(date)],
    // The labels follow the clock and not the hours since midnight, because a day has 23 or 25 hours when the clock
    // changes.
    xLabels: getTimeLabels().map(({ hour, label }) => ({
      at: new Date(dayStartMs(date)).setHours(hour),
      text: label,
    })),
    xLines: true,
  };
}
