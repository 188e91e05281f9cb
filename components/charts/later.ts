/**
 * Bundles the charts that are loaded on demand. If they were loaded separately, their shared code would be part of what
 * loads at every start of the app.
 */
export { NutrientTrendChart } from '@/components/charts/NutrientTrendChart';
export { DeficitChart } from '@/components/charts/DeficitChart';
export { StepsBarChart } from '@/components/track/day-charts/StepsBarChart';
export { HealthPage } from '@/components/track/HealthPage';
