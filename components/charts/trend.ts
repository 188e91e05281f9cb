/** 2025-03-07 reads 3/7. */
export const monthDay = (date: string): string => date.slice(5, 10).split('-').map(Number).join('/');

/** Which days of a series are named below it: all of a week, else about five of them and the last. */
export function labelledDays(count: number): number[] {
  const step = count <= 8 ? 1 : Math.ceil(count / 5);
  const days = Array.from({ length: Math.ceil(count / step) }, (_, index) => index * step);
  return days.at(-1) === count - 1 ? days : [...days, count - 1];
}
