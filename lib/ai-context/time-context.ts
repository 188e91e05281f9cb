/*
 * Writes a given moment for the AI as a heading and a text, in English for the locale 'en' and in
 * Chinese for every other one.
 */
import { twoDigits } from '@/lib/dates/clock-time';
import { getLocalTimeString } from '@/lib/dates/local-date';

const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** The current time, as in 2025年1月5日 周日 09:05 or 1/5/2025 Sunday 09:05 AM */
export function timeContext(now: Date, locale: string): { heading: string; text: string } {
  const [year, month, day] = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
  const clock = getLocalTimeString(now);
  if (locale !== 'en') {
    const weekday = `周${'日一二三四五六'[now.getDay()]}`;
    return { heading: '[当前时间]', text: `${year}年${month}月${day}日 ${weekday} ${clock}` };
  }
  const hours = now.getHours();
  // Hour 0 becomes 12 and hour 13 becomes 01; the minutes are what follows the two-digit hour in
  // the clock string.
  const time = `${twoDigits(hours % 12 || 12)}${clock.slice(2)} ${hours < 12 ? 'AM' : 'PM'}`;
  return {
    heading: '[Current Time]',
    text: `${month}/${day}/${year} ${WEEKDAYS[now.getDay()]} ${time}`,
  };
}
