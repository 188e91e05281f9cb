/** The views with trends, in one file of their own: they are loaded when somebody looks at them. */
export { BodyTrendChart } from '@/components/track/BodyTrendChart';
export { HealthDetailModal } from '@/components/track/HealthDetailModal';
