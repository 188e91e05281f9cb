import type { NutritionMetric } from '@/lib/nutrition/scoring';

/** How many nutrients each list holds at most. */
export const TOP = 5;

/** What counts, and the nutrients with the highest and the lowest shares of their targets; none is in both. */
export function rankIntake(metrics: readonly NutritionMetric[]) {
  // For what should be avoided a target of 0 is one.
  const counted = metrics.filter(({ target, type }) => target > 0 || type === 'limit');
  const byPercent = [...counted].sort((a, b) => b.percent - a.percent);
  return { counted, top: byPercent.slice(0, TOP), lowest: byPercent.slice(TOP).reverse().slice(0, TOP) };
}
