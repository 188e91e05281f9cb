/*
 * Turns one day's row of measurements into a single sentence for the AI. Small helpers turn each
 * value into a phrase or null, `movement` and `measured` put the phrases in order, and `sentence`
 * drops the nulls and adds the frame or says that there is no data. The exercise text uses only
 * the movement phrases, with which the health text also begins. Figures stay in their stored
 * units; choosing mmol/L only appends an instruction to the AI.
 */
import type { DailyOutputRow } from '@/lib/records/activity';
import type { GlucoseUnit } from '@/lib/settings/units';
import { groupedNumber, signed } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

type Day = Partial<DailyOutputRow>;
type Value = number | null | undefined;

/** These functions return null for unknown values, which are left out of the text. */
const above0 = (value: Value, text: (value: number) => string) => (value && value > 0 ? text(value) : null);
/**
 * Unlike above0, this keeps 0, for values where 0 is a statement of its own, such as no deep sleep
 * or a balanced day.
 */
const known = (value: Value, text: (value: number) => string) => (value == null ? null : text(value));
/**
 * Half a range or half a blood pressure would mislead, so both values must be present.
 */
const pair = (first: Value, second: Value, text: (first: number, second: number) => string) =>
  first == null || second == null ? null : text(first, second);

function duration(exact: number): string {
  // Rounding comes before splitting, so that the rest can never reach 60: 119.6 becomes 120 and
  // then "2h", where splitting first would give "1h 60min".
  const minutes = round(exact);
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  if (hours === 0) return `${rest}min`;
  return rest > 0 ? `${hours}h ${rest}min` : `${hours}h`;
}

/**
 * Both texts share these phrases, so a change here alters the exercise text too. A count of 0 is
 * left out, because it may only mean that nothing was recorded.
 */
function movement(day: Day): (string | null)[] {
  return [
    above0(day.steps_count, (steps) => `Steps: ${groupedNumber(steps)}`),
    above0(day.exercise_calories_burned, (kcal) => `Active calories: ${round(kcal)} kcal`),
    above0(day.exercise_duration_minutes, (minutes) => `Exercise: ${round(minutes)} min`),
    day.exercise_type ? `Exercise type: ${day.exercise_type}` : null,
  ];
}

function sleep(day: Day): string | null {
  // Phases are told only as details of a total; without the total they are dropped, too.
  if (day.sleep_total_minutes == null) return null;
  const phases = [
    known(day.sleep_deep_minutes, (minutes) => `deep ${duration(minutes)}`),
    known(day.sleep_rem_minutes, (minutes) => `REM ${duration(minutes)}`),
    known(day.sleep_core_minutes, (minutes) => `light ${duration(minutes)}`),
  ].filter(Boolean);
  const detail = phases.length > 0 ? ` (${phases.join(', ')})` : '';
  return `Sleep: ${duration(day.sleep_total_minutes)}${detail}`;
}

function sentence(subject: 'exercise' | 'health', parts: (string | null)[]): string {
  // An empty list and a list of nulls end the same way, so callers need not check whether a day
  // has data.
  const said = parts.filter(Boolean);
  return said.length > 0 ? `Today's ${subject} data: ${said.join(', ')}.` : `No ${subject} data today.`;
}

/** A day's steps and exercise as text for the AI. */
export const buildExerciseContext = (day: Day | null | undefined): string =>
  sentence('exercise', movement(day ?? {}));

/** This is added even without measurements, since users mention their own values and ask for normal ones. */
const GLUCOSE_IN_MMOL =
  'The user reads blood sugar in mmol/L: write every value of it in mmol/L, never in mg/dL.';

/**
 * A day's movement, vitals, sleep, body and energy as text for the AI, in the units in which they are stored. `glucose`
 * is the unit that the user has chosen.
 */
export const buildHealthContext = (day: Day | null | undefined, glucose: GlucoseUnit = 'mg/dL'): string =>
  sentence('health', day ? measured(day) : []) + (glucose === 'mmol/L' ? `\n${GLUCOSE_IN_MMOL}` : '');

/**
 * The order here is the order in the sentence. Energy amounts of 0 say nothing and go through
 * above0, but the balance uses `known`, since 0 there means that intake and use are even.
 */
function measured(day: Day): (string | null)[] {
  return [
    ...movement(day),
    known(day.blood_glucose_avg, (value) => `Avg glucose: ${value} mg/dL`),
    known(day.blood_glucose_latest, (value) => `Latest glucose: ${value} mg/dL`),
    pair(day.blood_glucose_min, day.blood_glucose_max, (min, max) => `Glucose range: ${min}-${max} mg/dL`),
    above0(day.blood_glucose_readings_count, (count) => `Glucose readings: ${count}`),
    known(day.heart_rate_latest, (value) => `Latest HR: ${value} bpm`),
    known(day.heart_rate_avg, (value) => `Avg HR: ${value} bpm`),
    pair(day.heart_rate_min, day.heart_rate_max, (min, max) => `HR range: ${min}-${max} bpm`),
    known(day.resting_heart_rate, (value) => `Resting HR: ${value} bpm`),
    known(day.hrv_avg, (value) => `HRV: ${value} ms`),
    pair(day.blood_pressure_systolic, day.blood_pressure_diastolic, (high, low) => `BP: ${high}/${low} mmHg`),
    known(day.blood_oxygen_avg, (value) => `SpO2 avg: ${value}%`),
    known(day.blood_oxygen_min, (value) => `SpO2 min: ${value}%`),
    known(day.respiratory_rate, (value) => `Respiratory rate: ${value}/min`),
    sleep(day),
    known(day.bmi, (value) => `BMI: ${value}`),
    known(day.body_fat_percent, (value) => `Body fat: ${value}%`),
    known(day.body_temperature, (value) => `Temp: ${value} °C`),
    above0(day.bmr, (kcal) => `BMR: ${round(kcal)} kcal`),
    above0(day.tdee_total, (kcal) => `TDEE: ${round(kcal)} kcal`),
    above0(day.neat, (kcal) => `NEAT: ${round(kcal)} kcal`),
    above0(day.tef, (kcal) => `TEF: ${round(kcal)} kcal`),
    known(day.calorie_deficit, (kcal) => `Calorie deficit: ${signed(kcal)} kcal`),
  ];
}
