import type { AppLocale } from '@/constants/i18n/types';
import type { MetricInfo } from '@/constants/metric-info/types';

/** What each nutrient's target rests on, in the order of the nutrients. */
export const METRIC_INFO: Readonly<Record<string, MetricInfo>> = {};

/** The text of an information dialog, or null without an entry. */
export function buildMetricBody(key: string, locale: AppLocale): string | null {
  const info = Object.hasOwn(METRIC_INFO, key) ? METRIC_INFO[key] : null;
  if (!info) return null;
  return locale === 'zh'
    ? `${info.sourceZh}\n\n⚡ 因人而异\n${info.variesZh}`
    : `${info.sourceEn}\n\n⚡ May vary\n${info.variesEn}`;
}
