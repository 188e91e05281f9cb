import { fmt, getI18n } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';

/** "Today", "Yesterday" or "3/5/2025". Views must pass `today`, so that the text changes at midnight. */
export function formatDisplayDate(
  date: string,
  locale: AppLocale = 'zh',
  today: string = getLocalDateString(),
): string {
  const t = getI18n(locale);
  if (date === today) return t.today;
  if (date === addDays(today, -1)) return t.yesterday;
  const [y, m, d] = date.split('-');
  return fmt(t.dateFormat, { y, m: Number(m), d: Number(d) });
}
