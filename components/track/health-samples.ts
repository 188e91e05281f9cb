/** A measurement at one time, in milliseconds. */
export interface Sample {
  timestamp: number;
  /** Beats a minute, or mg/dL */
  value: number;
}
export interface PressureSample {
  timestamp: number;
  /** mmHg */
  systolic: number;
  diastolic: number;
}
export interface HourlySteps {
  /** By the local clock, 0 to 23 */
  hour: number;
  value: number;
}
export interface SleepSegment {
  stage: 'deep' | 'rem' | 'core' | 'awake';
  startMs: number;
  endMs: number;
}

/** What was measured within one day. */
export interface HealthDaySamples {
  heartRate: readonly Sample[];
  bloodGlucose: readonly Sample[];
  stepsHourly: readonly HourlySteps[];
  /** In order of time */
  sleepSegments: readonly SleepSegment[];
  bloodPressure: readonly PressureSample[];
}

/** Nothing measures a day hour by hour yet, so its charts stay away. */
export const NO_SAMPLES: HealthDaySamples = {
  heartRate: [],
  bloodGlucose: [],
  stepsHourly: [],
  sleepSegments: [],
  bloodPressure: [],
};
