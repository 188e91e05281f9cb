import { fmt, getI18n } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import {
  type CurrentColumn,
  getMetricFields,
  getMetricType,
  type MetricType,
  NUTRITION_METRICS,
  type NutrientKey,
  type TargetColumn,
} from '@/constants/nutrition-metrics';
import { Status } from '@/constants/theme';
import { getWaterUnit, mlToOz, type WaterUnit } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

export type MetricStatus = 'green' | 'orange' | 'red';

/** One nutrient of a day as it is shown to the user. */
export interface NutritionMetric {
  key: NutrientKey;
  label: string;
  current: number;
  target: number;
  unit: string;
  percent: number;
  status: MetricStatus;
  remaining: string;
  tier: 1 | 2;
  type: MetricType;
}

/** Any record with columns of the day's row. Missing columns count as 0. */
export type NutritionRow = Readonly<Partial<Record<CurrentColumn | TargetColumn, number | null>>>;

export const NUTRIENT_STATUS_COLORS: Record<MetricStatus, string> = {
  green: Status.good,
  orange: Status.over,
  red: Status.bad,
};
const NEUTRAL_COLOR = '#6366f1';

/** The status warns only of too much. A low intake is green. */
export function getMetricStatus(type: string | null, percent: number, gi = 0): MetricStatus {
  const between = (value: number, orangeFrom: number, orangeTo: number): MetricStatus =>
    value > orangeTo ? 'red' : value >= orangeFrom ? 'orange' : 'green';
  switch (type) {
    case 'normal':
      return between(percent, 70, 100);
    case 'benefit':
      return between(percent, 100, 150);
    case 'limit':
      return between(percent, 80, 100);
    case 'gi':
      return between(gi, 55, 70);
    default:
      return 'green';
  }
}

/** Rounds to a whole number, or to one or two decimals if the result would be 0 although something is left. */
const restOf = (amount: number) => round(amount) || round(amount, 1) || round(amount, 2);

export function getRemaining(
  type: MetricType,
  current: number,
  target: number,
  percent: number,
  unit: string,
  gi = 0,
  locale?: AppLocale,
): string {
  const t = getI18n(locale);
  if (type === 'gi') {
    if (gi === 0) return t.giNoData;
    if (gi <= 55) return t.giLow;
    return gi <= 70 ? t.giMedium : t.giHigh;
  }
  if (target === 0) return t.noTarget;
  // 100.4 % is rounded to 100, so `current` can be above the target here.
  const left = restOf(Math.max(0, target - current));
  if (type === 'limit') {
    return percent > 100
      ? fmt(t.exceeded, { n: restOf(current - target), unit })
      : fmt(t.remainingQuota, { n: left, unit });
  }
  if (percent <= 100) return left > 0 ? fmt(t.needed, { n: left, unit }) : t.achieved;
  if (type === 'benefit' && percent <= 150) return t.achieved;
  return fmt(t.exceeded, { n: restOf(((percent - 100) / 100) * target), unit });
}

function percentOf(type: MetricType, current: number, target: number): number {
  if (target > 0) return round((current / target) * 100);
  return type === 'limit' && target === 0 && current > 0 ? 100 : 0;
}

/** 'cap': stay below the target. 'floor': reach it. */
export type TargetDirection = 'cap' | 'floor';

interface Reader {
  /** Views pass the unit in, so that they are rendered again when it changes. */
  waterUnit?: WaterUnit;
  /** Directions of the user's own targets (`targetDirections`). They replace the type in the metrics table. */
  directions?: ReadonlyMap<NutrientKey, TargetDirection>;
}

/** The 49 nutrients of a day, in the order of the metrics table. */
export function buildNutritionMetrics(
  row: NutritionRow,
  locale?: AppLocale,
  { waterUnit = getWaterUnit(), directions }: Reader = {},
): NutritionMetric[] {
  const { nutrientLabels } = getI18n(locale);
  return NUTRITION_METRICS.map(({ key, unit: tableUnit, type, tier, currentField, targetField }) => {
    const stored = Number(row[currentField]) || 0;
    const storedTarget = Number(row[targetField]) || 0;
    const gi = type === 'gi' ? stored : undefined;
    const percent = percentOf(type, stored, storedTarget);

    const unit = key === 'water' ? waterUnit : tableUnit;
    const shown = (value: number) => (unit === 'oz' ? mlToOz(value) : value);
    const [current, target] = [shown(stored), shown(storedTarget)];
    const metric: NutritionMetric = {
      key,
      label: nutrientLabels[key],
      current: round(current, 1),
      target: round(target, 1),
      unit,
      percent,
      status: getMetricStatus(type, percent, gi),
      remaining: getRemaining(type, current, target, percent, unit, gi, locale),
      tier,
      type,
    };
    const direction = directions?.get(key);
    return direction ? { ...metric, ...scoreAs(direction, { ...metric, current, target }, locale) } : metric;
  });
}

function scoreAs(
  direction: TargetDirection,
  { key, current, target, percent, unit, remaining }: NutritionMetric,
  locale?: AppLocale,
): Pick<NutritionMetric, 'type' | 'percent' | 'status' | 'remaining'> {
  const t = getI18n(locale);
  const type = direction === 'cap' ? 'limit' : 'benefit';
  // Without any food there is no average GI yet.
  if (key === 'gi' && current === 0) return { type, percent, status: 'green', remaining };
  if (type === 'limit' && target <= 0) {
    return current > 0
      ? { type, percent: 100, status: 'red', remaining: fmt(t.exceeded, { n: round(current, 1), unit }) }
      : { type, percent: 0, status: 'green', remaining: fmt(t.remainingQuota, { n: 0, unit }) };
  }
  return {
    type,
    percent,
    status: getMetricStatus(type, percent),
    remaining: getRemaining(type, current, target, percent, unit, undefined, locale)
      // The GI has no unit, which leaves extra spaces in the text.
      .replace('  ', ' ')
      .trim(),
  };
}

const pick = (metrics: readonly NutritionMetric[], keys: readonly NutrientKey[]) =>
  metrics.filter((metric) => keys.includes(metric.key));

export const getMacroSummary = (metrics: readonly NutritionMetric[]): NutritionMetric[] =>
  pick(metrics, ['calories', 'protein', 'fat', 'carbs']);

export const getCoreSummary = (metrics: readonly NutritionMetric[]): NutritionMetric[] =>
  pick(metrics, ['calories', 'protein', 'carbs']);

/** The colour of one point of a trend chart. `type` may differ from the metrics table, as for a user's own limit. */
export function getPointStatusColor(
  key: string,
  value: number,
  target: number,
  type: MetricType | null = getMetricType(key),
): string {
  if (!getMetricFields(key) || !(target > 0)) return NEUTRAL_COLOR;
  const percent = round((value / target) * 100);
  return NUTRIENT_STATUS_COLORS[getMetricStatus(type, percent, key === 'gi' ? value : undefined)];
}

const ALERT_RANK: Record<MetricStatus, number> = { red: 0, orange: 1, green: 2 };

/** Sorts the nutrients that need attention to the front, or to the end if `reversed`. */
export function sortByAlert<T extends NutritionMetric>(metrics: readonly T[], reversed = false): T[] {
  const direction = reversed ? -1 : 1;
  return [...metrics].sort(
    (a, b) => direction * (ALERT_RANK[a.status] - ALERT_RANK[b.status] || b.percent - a.percent),
  );
}

export function smartRank(metrics: NutritionMetric[], topCount = 2, bottomCount = 2) {
  const ranked = metrics.filter((metric) => metric.target > 0).sort((a, b) => b.percent - a.percent);
  const top = ranked.slice(0, topCount);
  const bottom = ranked
    .reverse()
    .slice(0, bottomCount)
    .filter((metric) => !top.includes(metric));
  return { top, bottom, all: metrics };
}
