import { daysBetween, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';

/** The running week of a pregnancy, counted back from the due date; null when that names no day. */
export function gestationWeek(dueDate: string | null | undefined, now = new Date()): number | null {
  if (!dueDate || !parseLocalDate(dueDate)) return null;
  return Math.max(1, Math.ceil((280 - daysBetween(getLocalDateString(now), dueDate)) / 7));
}

export const trimesterOfWeek = (week: number): 1 | 2 | 3 => (week <= 13 ? 1 : week <= 27 ? 2 : 3);

/** Calendar months since the date, whatever the day of the month; null when it names no day. */
export function monthsSince(date: string | null | undefined, now = new Date()): number | null {
  const from = parseLocalDate(date);
  return from && (now.getFullYear() - from.getFullYear()) * 12 + now.getMonth() - from.getMonth();
}
