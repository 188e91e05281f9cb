/** A measurement at one time, in milliseconds. */
export interface Sample {
  timestamp: number;
  /** In beats per minute, or in mg/dL. */
  value: number;
}
export interface PressureSample {
  timestamp: number;
  /** In mmHg. */
  systolic: number;
  diastolic: number;
}
export interface HourlySteps {
  /** The hour of the local clock, 0 to 23. */
  hour: number;
  value: number;
}
export interface SleepSegment {
  stage: 'deep' | 'rem' | 'core' | 'awake';
  startMs: number;
  endMs: number;
}

/** The measurements within one day. */
export interface HealthDaySamples {
  heartRate: readonly Sample[];
  bloodGlucose: readonly Sample[];
  stepsHourly: readonly HourlySteps[];
  /** In order of time */
  sleepSegments: readonly SleepSegment[];
  bloodPressure: readonly PressureSample[];
}

/** The app does not read measurements within a day yet, so the charts of a day are hidden. */
export const NO_SAMPLES: HealthDaySamples = {
  heartRate: [],
  bloodGlucose: [],
  stepsHourly: [],
  sleepSegments: [],
  bloodPressure: [],
};
