import type { NutrientKey } from '@/constants/nutrition-metrics';

/** Two nutrients are explained under the names of what they stand for. */
export type MetricInfoKey = Exclude<NutrientKey, 'carbs' | 'gi'> | 'net_carbs' | 'avg_gi';

/** Where a nutrient's default target comes from, and how and for whom it differs. */
export interface MetricInfo {
  sourceEn: string;
  variesEn: string;
  sourceZh: string;
  variesZh: string;
}

export type MetricTexts = Partial<Record<MetricInfoKey, MetricInfo>>;
