import type { TrendPoint } from '@/components/charts/NutrientTrendChart';
import { getMealRecordColumn, getMetricFields } from '@/constants/nutrition-metrics';
import { getLocalTimeString } from '@/lib/dates/local-date';
import type { NutritionMetric, NutritionRow } from '@/lib/nutrition/scoring';
import type { DayEntry } from '@/lib/records/taken-doses';
import { mlToOz } from '@/lib/settings/units';

type Metric = Pick<NutritionMetric, 'key' | 'unit'>;

/** A stored amount in the unit that the user sees. */
const shown = ({ key, unit }: Metric, stored: unknown): number => {
  const amount = Number(stored) || 0;
  return key === 'water' && unit === 'oz' ? mlToOz(amount) : amount;
};

interface Days {
  /** Newest first */
  history: readonly (NutritionRow & { date: string })[];
  /** Number of recorded days to show */
  range: number;
  /**
   * The last point. After a flight back across the date line, the history may contain today and tomorrow, too: these
   * are left out.
   */
  today?: { date: string; row: NutritionRow };
}

/** A nutrient over the last recorded days, oldest first. */
export function trendOf(metric: Metric, { history, range, today }: Days): TrendPoint[] {
  const fields = getMetricFields(metric.key);
  if (!fields) return [];
  const point = (date: string, row: NutritionRow): TrendPoint => ({
    date,
    value: shown(metric, row[fields.currentField]),
    target: shown(metric, row[fields.targetField]),
  });
  const past = today ? history.filter(({ date }) => date < today.date) : history;
  const points = past.slice(0, range).map((row) => point(row.date, row));
  points.reverse();
  if (today) points.push(point(today.date, today.row));
  return points;
}

export interface Contribution {
  id: number;
  /** "08:05", or an empty string if the record has no valid time */
  time: string;
  entry: DayEntry;
  amount: number;
}

/**
 * How much of a nutrient each meal and dose contained, largest amount first. Null if the records do not have the
 * nutrient.
 */
export function contributionsOf(metric: Metric, entries: readonly DayEntry[]): Contribution[] | null {
  const column = getMealRecordColumn(metric.key);
  if (!column) return null;
  return entries
    .map((entry) => ({ id: entry.id, time: timeOf(entry), entry, amount: shown(metric, entry[column]) }))
    .filter(({ amount }) => amount > 0)
    .sort((a, b) => b.amount - a.amount);
}

function timeOf({ created_at }: DayEntry): string {
  const time = new Date(created_at);
  return Number.isNaN(time.getTime()) ? '' : getLocalTimeString(time);
}
