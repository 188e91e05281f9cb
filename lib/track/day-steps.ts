import { round } from '@/lib/utils/round';

interface Hour {
  hour: number;
  value: number;
}

/**
 * The steps of each hour. If both phone and watch have counted, the hours add up to more than the day's
 * total. They are then reduced to that total.
 */
export function stepsByHour(hours: readonly Hour[], total?: number | null): { hours: Hour[]; total: number } {
  const sum = hours.reduce((all, { value }) => all + value, 0);
  const day = total ?? sum;
  const share = sum > 0 && day < sum ? day / sum : 1;
  return { hours: hours.map(({ hour, value }) => ({ hour, value: round(value * share) })), total: day };
}
