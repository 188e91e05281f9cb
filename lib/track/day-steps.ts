import { round } from '@/lib/utils/round';

interface Hour {
  hour: number;
  value: number;
}

/**
 * The steps of each hour. Phone and watch may both have counted: where the hours add up to more than the day's own
 * total, they are reduced to it.
 */
export function stepsByHour(hours: readonly Hour[], total?: number | null): { hours: Hour[]; total: number } {
  const sum = hours.reduce((all, { value }) => all + value, 0);
  const day = total ?? sum;
  const share = sum > 0 && day < sum ? day / sum : 1;
  return { hours: hours.map(({ hour, value }) => ({ hour, value: round(value * share) })), total: day };
}
