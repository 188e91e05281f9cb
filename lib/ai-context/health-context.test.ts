/*
 * Pins the exact wording of the health and exercise texts, so a changed label, order or rounding
 * shows up here. One full day covers the formatting, a table covers values that are left out or
 * kept at their limits, and the last tests cover empty days and the note about mmol/L.
 */
import { expect, it } from 'vitest';

import { buildExerciseContext, buildHealthContext } from '@/lib/ai-context/health-context';

const NOTHING = 'No health data today.';

it('tells a whole day in one sentence, each value in the unit that the AI knows', () => {
  // The figures exercise the rounding and the durations: 319.5 becomes 320, 2150.4 becomes 2150,
  // and 275 minutes become 4h 35min.
  const day = {
    steps_count: 8000,
    exercise_calories_burned: 319.5,
    exercise_duration_minutes: 42,
    exercise_type: 'running',
    blood_glucose_min: 72,
    blood_glucose_max: 141,
    heart_rate_avg: 72,
    blood_pressure_systolic: 118,
    blood_pressure_diastolic: 76,
    sleep_total_minutes: 450,
    sleep_deep_minutes: 80,
    sleep_rem_minutes: 95,
    sleep_core_minutes: 275,
    tdee_total: 2150.4,
    calorie_deficit: 350,
  };
  expect(buildHealthContext(day)).toBe(
    "Today's health data: Steps: 8,000, Active calories: 320 kcal, Exercise: 42 min, Exercise type: running, " +
      'Glucose range: 72-141 mg/dL, Avg HR: 72 bpm, BP: 118/76 mmHg, ' +
      'Sleep: 7h 30min (deep 1h 20min, REM 1h 35min, light 4h 35min), TDEE: 2150 kcal, Calorie deficit: +350 kcal.',
  );
  expect(buildExerciseContext(day)).toBe(
    "Today's exercise data: Steps: 8,000, Active calories: 320 kcal, Exercise: 42 min, Exercise type: running.",
  );
});

// A 0 is dropped for steps and energy but kept for the balance and a sleep phase. -120.5 becomes
// -120, so a half is rounded upwards, as with 319.5 above.
it.each([
  ['no row', null, NOTHING],
  [
    'nothing but zeros that say nothing',
    { steps_count: 0, exercise_calories_burned: 0, bmr: 0, neat: 0, tef: 0 },
    NOTHING,
  ],
  ['halves of a pair', { blood_glucose_min: 70, blood_pressure_systolic: 120, heart_rate_max: 150 }, NOTHING],
  ['a balance of 0', { calorie_deficit: 0 }, "Today's health data: Calorie deficit: 0 kcal."],
  ['a surplus', { calorie_deficit: -120.5 }, "Today's health data: Calorie deficit: -120 kcal."],
  [
    'sleep without a deep phase',
    { sleep_total_minutes: 60, sleep_deep_minutes: 0 },
    "Today's health data: Sleep: 1h (deep 0min).",
  ],
])('%s', (_, day, text) => {
  expect(buildHealthContext(day)).toBe(text);
});

it('says so when nobody moved', () => {
  expect(buildExerciseContext(null)).toBe('No exercise data today.');
});

// The dot does not match a line break, so the patterns also require the note to stand on the line
// right after the data.
it('tells which unit of blood sugar the user reads, and keeps its figures', () => {
  expect(buildHealthContext({ blood_glucose_latest: 171 }, 'mmol/L')).toMatch(
    /Latest glucose: 171 mg\/dL\.\n.*write every value of it in mmol\/L/,
  );
  expect(buildHealthContext(null, 'mmol/L')).toMatch(/^No health data today\.\n.*mmol\/L/);
});
