import { addDays, getLocalDateString } from '@/lib/dates/local-date';

/** Until this hour, the bedtime slot still belongs to the evening before. */
const NIGHT_END = 5;

/** The day for which a dose counts. A bedtime dose shortly after midnight counts for the day before. */
export function doseDate(slot: string, now = new Date()): string {
  const today = getLocalDateString(now);
  return slot === 'before_bed' && now.getHours() < NIGHT_END ? addDays(today, -1) : today;
}
