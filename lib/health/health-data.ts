import type { Workout } from '@/lib/nutrition/energy';

/** One exercise session. */
export interface HealthWorkout extends Workout {
  /** ISO times */
  startDate: string;
  endDate: string;
}

/**
 * The health store's data of one local day. Glucose is in mg/dL, energy in kcal, times in minutes, body fat in percent.
 */
export interface HealthData {
  steps: number;
  activeCalories: number;
  workouts: HealthWorkout[];
  totalDuration: number;
  /** The type of the longest workout. */
  primaryWorkoutType: string | null;
  bloodGlucoseAvg: number | null;
  bloodGlucoseMin: number | null;
  bloodGlucoseMax: number | null;
  bloodGlucoseLatest: number | null;
  bloodGlucoseReadingsCount: number;
  heartRateAvg: number | null;
  heartRateLatest: number | null;
  heartRateMin: number | null;
  heartRateMax: number | null;
  restingHeartRate: number | null;
  hrvAvg: number | null;
  bloodPressureSystolic: number | null;
  bloodPressureDiastolic: number | null;
  bloodOxygenAvg: number | null;
  bloodOxygenMin: number | null;
  sleepTotalMinutes: number | null;
  sleepDeepMinutes: number | null;
  sleepRemMinutes: number | null;
  /** Light sleep */
  sleepCoreMinutes: number | null;
  /** kg */
  bodyWeight: number | null;
  /** Always null, because the health store has no BMI. */
  bmi: null;
  bodyFatPercent: number | null;
  /** °C */
  bodyTemperature: number | null;
  /** Breaths a minute */
  respiratoryRate: number | null;
}

export const NO_HEALTH_DATA: HealthData = {
  steps: 0,
  activeCalories: 0,
  workouts: [],
  totalDuration: 0,
  primaryWorkoutType: null,
  bloodGlucoseAvg: null,
  bloodGlucoseMin: null,
  bloodGlucoseMax: null,
  bloodGlucoseLatest: null,
  bloodGlucoseReadingsCount: 0,
  heartRateAvg: null,
  heartRateLatest: null,
  heartRateMin: null,
  heartRateMax: null,
  restingHeartRate: null,
  hrvAvg: null,
  bloodPressureSystolic: null,
  bloodPressureDiastolic: null,
  bloodOxygenAvg: null,
  bloodOxygenMin: null,
  sleepTotalMinutes: null,
  sleepDeepMinutes: null,
  sleepRemMinutes: null,
  sleepCoreMinutes: null,
  bodyWeight: null,
  bmi: null,
  bodyFatPercent: null,
  bodyTemperature: null,
  respiratoryRate: null,
};

/**
 * - unavailable: there is no usable health store
 * - denied: the user refused the last request for access
 */
export type HealthAccessStatus = 'unavailable' | 'not_requested' | 'authorized' | 'denied';
