/**
 * The charts that open on demand, in one file of their own: what two files loaded later have in common would come
 * with each start of the app.
 */
export { NutrientTrendChart } from '@/components/charts/NutrientTrendChart';
export { DeficitChart } from '@/components/home/deficit/DeficitChart';
export { StepsBarChart } from '@/components/track/day-charts/StepsBarChart';
export { HealthPage } from '@/components/track/HealthPage';
