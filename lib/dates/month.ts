import { twoDigits } from '@/lib/dates/clock-time';

/** A calendar month as YYYY-MM. Such texts sort and compare like the months they name. */
export type Month = string;

export const monthOf = (date: string): Month => date.slice(0, 7);

export function addMonths(month: Month, by: number): Month {
  const months = Number(month.slice(0, 4)) * 12 + Number(month.slice(5, 7)) - 1 + by;
  return `${String(Math.floor(months / 12)).padStart(4, '0')}-${twoDigits((months % 12) + 1)}`;
}

export const daysIn = (month: Month): number =>
  new Date(Number(month.slice(0, 4)), Number(month.slice(5, 7)), 0).getDate();

/** The weeks of a month from Sunday to Saturday, as dates; places outside the month are null. */
export function monthWeeks(month: Month): (string | null)[][] {
  const [year, number] = month.split('-').map(Number);
  const blanks = new Date(year, number - 1, 1).getDay();
  const days = daysIn(month);
  const places = Array.from({ length: Math.ceil((blanks + days) / 7) * 7 }, (_, place) => {
    const day = place - blanks + 1;
    return day >= 1 && day <= days ? `${month}-${twoDigits(day)}` : null;
  });
  return Array.from({ length: places.length / 7 }, (_, week) => places.slice(week * 7, week * 7 + 7));
}

const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);

/** "March", "3月". */
export const monthName = (number: number, locale: string): string =>
  locale === 'zh' ? `${number}月` : MONTHS[number - 1];

/** "March 2025", "2025年3月". */
export function monthTitle(month: Month, locale: string): string {
  const [year, number] = month.split('-').map(Number);
  return locale === 'zh' ? `${year}年${number}月` : `${monthName(number, locale)} ${year}`;
}

/** "March 7, 2025", "2025年3月7日". */
export function dayTitle(date: string, locale: string): string {
  const [year, number, day] = date.split('-').map(Number);
  return locale === 'zh' ? `${year}年${number}月${day}日` : `${monthName(number, locale)} ${day}, ${year}`;
}
