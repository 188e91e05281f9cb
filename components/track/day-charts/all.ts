export { BloodGlucoseChart } from '@/components/track/day-charts/BloodGlucoseChart';
export { BloodPressureChart } from '@/components/track/day-charts/BloodPressureChart';
export { HeartRateChart } from '@/components/track/day-charts/HeartRateChart';
export { SleepTimelineChart } from '@/components/track/day-charts/SleepTimelineChart';
export { StepsBarChart } from '@/components/track/day-charts/StepsBarChart';
