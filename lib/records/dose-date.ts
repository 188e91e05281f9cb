import { addDays, getLocalDateString } from '@/lib/dates/local-date';

/** The hour at which Bedtime becomes that of the coming night. */
const NIGHT_END = 5;

/** The day for which a dose counts. Whoever goes to bed after midnight takes that of the evening before. */
export function doseDate(slot: string, now = new Date()): string {
  const today = getLocalDateString(now);
  return slot === 'before_bed' && now.getHours() < NIGHT_END ? addDays(today, -1) : today;
}
