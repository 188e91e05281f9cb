import { twoDigits } from '@/lib/dates/clock-time';
import { daysIn, monthOf } from '@/lib/dates/month';

export interface DateParts {
  year: number;
  month: number;
  day: number;
}

/** The first and the last day that can be chosen, YYYY-MM-DD. */
export interface DateLimits {
  minDate: string;
  maxDate: string;
}

export const withinLimits = (date: string, { minDate, maxDate }: DateLimits): string =>
  date < minDate ? minDate : date > maxDate ? maxDate : date;

export function partsOf(date: string): DateParts {
  const [year, month, day] = date.split('-').map(Number);
  return { year, month, day };
}

/** A month too short for the day gives its last one. */
export function dateOf({ year, month, day }: DateParts): string {
  const inMonth = `${year}-${twoDigits(month)}`;
  return `${inMonth}-${twoDigits(Math.min(day, daysIn(inMonth)))}`;
}

type Range = [first: number, last: number];

/** The years, the months of the date's year and the days of its month that lie within the limits. */
export function dateChoices(date: string, { minDate, maxDate }: DateLimits): Record<keyof DateParts, Range> {
  const [first, last] = [partsOf(minDate), partsOf(maxDate)];
  const { year } = partsOf(date);
  const month = monthOf(date);
  return {
    year: [first.year, last.year],
    month: [year === first.year ? first.month : 1, year === last.year ? last.month : 12],
    day: [month === monthOf(minDate) ? first.day : 1, month === monthOf(maxDate) ? last.day : daysIn(month)],
  };
}
