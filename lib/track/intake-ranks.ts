import type { NutritionMetric } from '@/lib/nutrition/scoring';

/** How many nutrients each list holds at most. */
export const TOP = 5;

/**
 * Returns the nutrients that count, and those with the highest and the lowest shares of their targets. No
 * nutrient is in both lists.
 */
export function rankIntake(metrics: readonly NutritionMetric[]) {
  // A target of 0 means that there is none, except for nutrients that should be avoided.
  const counted = metrics.filter(({ target, type }) => target > 0 || type === 'limit');
  const byPercent = [...counted].sort((a, b) => b.percent - a.percent);
  return { counted, top: byPercent.slice(0, TOP), lowest: byPercent.slice(TOP).reverse().slice(0, TOP) };
}
