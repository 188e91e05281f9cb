import { lazyView } from '@/components/ui/lazyView';

const all = () => import('@/components/track/day-charts/all');

/** The charts of a single day, loaded with the first one that has something to show. */
export const DayCharts = {
  Glucose: lazyView(async () => (await all()).BloodGlucoseChart),
  HeartRate: lazyView(async () => (await all()).HeartRateChart),
  Pressure: lazyView(async () => (await all()).BloodPressureChart),
  Sleep: lazyView(async () => (await all()).SleepTimelineChart),
  Steps: lazyView(async () => (await all()).StepsBarChart),
};
