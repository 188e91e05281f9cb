import { daysBetween, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';
import { clamp } from '@/lib/utils/clamp';

/** The current week of a pregnancy, counted back from the due date. Null without a valid due date. */
export function gestationWeek(dueDate: string | null | undefined, now = new Date()): number | null {
  if (!dueDate || !parseLocalDate(dueDate)) return null;
  return Math.max(1, Math.ceil((280 - daysBetween(getLocalDateString(now), dueDate)) / 7));
}

/** The completed weeks and days of a pregnancy, as doctors write them (19⁺2). Null without a valid due date. */
export function completedWeeks(dueDate: string | null | undefined, now = new Date()) {
  if (!dueDate || !parseLocalDate(dueDate)) return null;
  const days = Math.max(0, 280 - daysBetween(getLocalDateString(now), dueDate));
  return { week: clamp(Math.floor(days / 7), 1, 42), day: days % 7 };
}

export const trimesterOfWeek = (week: number): 1 | 2 | 3 => (week <= 13 ? 1 : week <= 27 ? 2 : 3);

/** Calendar months since the date, whatever the day of the month. Null without a valid date. */
export function monthsSince(date: string | null | undefined, now = new Date()): number | null {
  const from = parseLocalDate(date);
  return from && (now.getFullYear() - from.getFullYear()) * 12 + now.getMonth() - from.getMonth();
}
