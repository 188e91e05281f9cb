/** Formats 2025-03-07 as 3/7. */
export const monthDay = (date: string): string => date.slice(5, 10).split('-').map(Number).join('/');

/** The indexes of the days that get a label: all days of a week, otherwise about five and the last one. */
export function labelledDays(count: number): number[] {
  const step = count <= 8 ? 1 : Math.ceil(count / 5);
  const days = Array.from({ length: Math.ceil(count / step) }, (_, index) => index * step);
  return days.at(-1) === count - 1 ? days : [...days, count - 1];
}
