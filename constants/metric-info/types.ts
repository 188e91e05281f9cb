import type { NutrientKey } from '@/constants/nutrition-metrics';

/** The keys of the nutrients, except that `carbs` and `gi` are explained as `net_carbs` and `avg_gi`. */
export type MetricInfoKey = Exclude<NutrientKey, 'carbs' | 'gi'> | 'net_carbs' | 'avg_gi';

/** Where a nutrient's default target comes from, and how and for whom it differs. */
export interface MetricInfo {
  sourceEn: string;
  variesEn: string;
  sourceZh: string;
  variesZh: string;
}

export type MetricTexts = Partial<Record<MetricInfoKey, MetricInfo>>;
