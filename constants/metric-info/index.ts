import type { AppLocale } from '@/constants/i18n/types';
import { NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';

import { energy } from './energy';
import { fatsAndSugars } from './fats-and-sugars';
import { minerals } from './minerals';
import type { MetricInfo, MetricInfoKey } from './types';
import { vitamins } from './vitamins';

export type { MetricInfo, MetricInfoKey };

const byKey: Record<MetricInfoKey, MetricInfo> = { ...energy, ...fatsAndSugars, ...vitamins, ...minerals };

/** The name under which a nutrient is explained. */
export function metricInfoKey(key: NutrientKey): MetricInfoKey {
  if (key === 'carbs') return 'net_carbs';
  return key === 'gi' ? 'avg_gi' : key;
}

/** The explanation of each target, in the order of the nutrients. */
export const METRIC_INFO: Readonly<Partial<Record<string, MetricInfo>>> = Object.fromEntries(
  NUTRITION_METRICS.map(({ key }) => metricInfoKey(key)).map((name) => [name, byKey[name]]),
);

/** The text of an information dialog, or null if the nutrient has none. */
export function buildMetricBody(key: string, locale: AppLocale): string | null {
  const info = Object.hasOwn(METRIC_INFO, key) && METRIC_INFO[key];
  if (!info) return null;
  return locale === 'zh'
    ? `${info.sourceZh}\n\n⚡ 因人而异\n${info.variesZh}`
    : `${info.sourceEn}\n\n⚡ May vary\n${info.variesEn}`;
}
