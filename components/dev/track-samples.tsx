/*
 * Feeds fixed readings of one day to the day charts, and a range of deficits to the calorie gauge.
 * Small helpers turn hours into timestamps relative to the start of `DAY`, and the charts get the
 * same `DAY`, so readings and axis belong together. Nothing depends on the current date.
 */
import { dayStartMs } from '@/components/charts/day-axis';
import { CalorieDeficitGauge } from '@/components/track/CalorieDeficitGauge';
import { BloodGlucoseChart } from '@/components/track/day-charts/BloodGlucoseChart';
import { BloodPressureChart } from '@/components/track/day-charts/BloodPressureChart';
import { HeartRateChart } from '@/components/track/day-charts/HeartRateChart';
import { SleepTimelineChart } from '@/components/track/day-charts/SleepTimelineChart';
import { StepsBarChart } from '@/components/track/day-charts/StepsBarChart';
import type { HealthDaySamples } from '@/components/track/health-samples';
import { Card } from '@/components/ui/Card';

const DAY = '2026-03-05';
/**
 * Hours may be fractions or negative: 0.5 is half an hour into the day, and -1 is an hour before
 * it starts, where the night's sleep begins.
 */
const at = (hours: number) => dayStartMs(DAY) + hours * 3_600_000;
/**
 * The position in the list is the hour. The 24 heart rates fill hours 0 to 23, while the 20
 * glucose values end at hour 19.
 */
const hourly = (values: readonly number[], from = 0) =>
  values.map((value, hour) => ({ timestamp: at(from + hour), value }));

/**
 * The steps get their hour before the zeros are filtered out. The other order would shift them:
 * the first value kept, 240, belongs to hour 6 and not to hour 0.
 */
const SAMPLES: HealthDaySamples = {
  heartRate: hourly([
    ...[58, 55, 52, 49, 51, 54, 62, 78, 96, 84, 79, 81],
    ...[88, 76, 74, 82, 91, 118, 134, 108, 86, 77, 70, 64],
  ]),
  bloodGlucose: hourly([
    92, 88, 90, 87, 91, 95, 98, 141, 158, 117, 99, 95, 132, 171, 187, 144, 98, 82, 66, 104,
  ]),
  // Watch and phone have both counted, so the hours add up to more than the day's total of 9,800.
  stepsHourly: [
    0, 0, 0, 0, 0, 0, 240, 1310, 2050, 320, 410, 280, 1490, 730, 190, 260, 340, 1780, 2900, 610, 120, 80,
  ]
    .map((value, hour) => ({ hour, value }))
    .filter(({ value }) => value > 0),
  sleepSegments: (
    [
      ['core', -1, -0.33],
      ['deep', -0.33, 0.5],
      ['rem', 0.5, 1],
      ['awake', 1, 1.08],
      ['core', 1.08, 6.5],
    ] as const
  ).map(([stage, from, to]) => ({ stage, startMs: at(from), endMs: at(to) })),
  bloodPressure: [
    { timestamp: at(7), systolic: 118, diastolic: 76 },
    { timestamp: at(13), systolic: 131, diastolic: 84 },
    { timestamp: at(20), systolic: 146, diastolic: 93 },
  ],
};

/** The track tab's charts for a day that has every kind of reading. */
export function DayChartSamples() {
  return (
    <>
      <Card>
        <BloodGlucoseChart samples={SAMPLES.bloodGlucose} dateStr={DAY} />
      </Card>
      <Card>
        <HeartRateChart samples={SAMPLES.heartRate} dateStr={DAY} />
      </Card>
      <Card>
        <BloodPressureChart readings={SAMPLES.bloodPressure} dateStr={DAY} />
      </Card>
      <Card>
        <SleepTimelineChart segments={SAMPLES.sleepSegments} />
      </Card>
      <StepsBarChart hourlyData={SAMPLES.stepsHourly} dateStr={DAY} totalSteps={9800} />
    </>
  );
}

/**
 * Deficit and intake always add up to the expenditure of 2,100: a deficit of 1,500 means 600
 * eaten, and -2,000 means 4,100 eaten. The values cover both signs, zero and amounts close to it.
 */
export const GaugeSamples = () =>
  [1500, 100, 0, -100, -2000].map((deficit) => (
    <CalorieDeficitGauge key={deficit} deficit={deficit} tdeeTotal={2100} consumed={2100 - deficit} inFront />
  ));
