import { minuteOfDay, toTime, twoDigits } from '@/lib/dates/clock-time';

/** The device's calendar date as YYYY-MM-DD. */
export function getLocalDateString(at: Date = new Date()): string {
  return `${String(at.getFullYear()).padStart(4, '0')}-${twoDigits(at.getMonth() + 1)}-${twoDigits(at.getDate())}`;
}

/** Local midnight of a YYYY-MM-DD text, or null when the text is not a real date. */
export function parseLocalDate(text: string | null | undefined): Date | null {
  const match = /^(\d{4})-(\d{2})-(\d{2})$/.exec(text ?? '');
  if (!match) return null;
  const [year, month, day] = match.slice(1).map(Number);
  const date = new Date(year, month - 1, day);
  // The parts are compared, because the constructor reads years below 100 as 19xx and turns 31 April into 1 May.
  return date.getFullYear() === year && date.getMonth() === month - 1 && date.getDate() === day ? date : null;
}

/** Adds calendar days to a date. A negative number goes back. Summer time does not change the result. */
export function addDays(date: string, days: number): string {
  const from = parseLocalDate(date);
  if (!from) throw new RangeError(`not a date: ${date}`);
  return getLocalDateString(new Date(from.getFullYear(), from.getMonth(), from.getDate() + days));
}

/** Whole calendar days from one date to another; negative when `to` lies earlier. */
export function daysBetween(from: string, to: string): number {
  const [a, b] = [parseLocalDate(from), parseLocalDate(to)];
  if (!a || !b) throw new RangeError(`not a date: ${a ? to : from}`);
  const day = (d: Date) => Date.UTC(d.getFullYear(), d.getMonth(), d.getDate()) / 86_400_000;
  return day(b) - day(a);
}

/** The local clock time as HH:MM on the 24-hour clock. */
export function getLocalTimeString(at: Date = new Date()): string {
  return toTime(minuteOfDay(at));
}
