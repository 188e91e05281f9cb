/*
 * Checks the card builders with small hand-made rows and fixed units, so that settings play no
 * part. The cases sit mostly on the bounds of the ranges, where a changed limit or comparison
 * shows first, and on missing or zero input.
 */
import { describe, expect, it } from 'vitest';

import { buildActivityMetrics, buildHealthMetrics, buildTDEEMetrics } from '@/lib/health/metric-cards';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';
import type { DailyOutputRow } from '@/lib/records/activity';

const METRIC = { glucose: 'mg/dL', weight: 'kg' } as const;
/**
 * Only the columns in the row yield cards, so matching against a one-element array also proves
 * that no other card appears.
 */
const cardsOf = (row: Partial<DailyOutputRow>) => buildHealthMetrics(row, 'en', METRIC);

describe('measured values', () => {
  // Glucose 70 lies in both the green and an orange range and must come out green, while 53 and
  // 181 lie just outside all of them.
  it.each<[Partial<DailyOutputRow>, string, string]>([
    [{ blood_glucose_avg: 53 }, 'red', 'Abnormal'],
    [{ blood_glucose_avg: 54 }, 'orange', 'Watch'],
    [{ blood_glucose_avg: 70 }, 'green', 'Normal'],
    [{ blood_glucose_avg: 180 }, 'orange', 'Watch'],
    [{ blood_glucose_avg: 181 }, 'red', 'Abnormal'],
    [{ blood_glucose_min: 60 }, 'orange', 'Low'],
    [{ blood_glucose_max: 150 }, 'orange', 'High'],
    [{ sleep_total_minutes: 330 }, 'orange', 'Watch'],
    [{ sleep_total_minutes: 360 }, 'green', 'Adequate'],
    [{ sleep_total_minutes: 670 }, 'red', 'Abnormal'],
    [{ heart_rate_min: 48 }, 'neutral', ''],
    // A value between the limits of "normal" and "too high" must not count as "abnormal".
    [{ bmi: 24.95 }, 'orange', 'Watch'],
  ])('%o is %s', (row, status, statusText) => {
    expect(cardsOf(row)).toMatchObject([{ status, statusText }]);
  });

  it('shows the user’s units, and judges the stored value', () => {
    const row = { blood_glucose_avg: 100, body_weight: 70 };
    // Judging the converted 5.6 against limits in mg/dL would give red, so the green here proves
    // that the stored 100 is used.
    expect(buildHealthMetrics(row, 'zh', { glucose: 'mmol/L', weight: 'lb' })).toMatchObject([
      { label: '平均血糖', current: 5.6, unit: 'mmol/L', status: 'green', section: 'glucose' },
      { label: '体重', current: 154.3, unit: 'lb', status: 'neutral', section: 'body' },
    ]);
  });

  it('shows blood pressure only as a pair', () => {
    expect(cardsOf({ blood_pressure_systolic: 130 })).toEqual([]);
    expect(cardsOf({ blood_pressure_systolic: 130, blood_pressure_diastolic: 95 })).toMatchObject([
      { statusText: 'High' },
      { statusText: 'Hypertension' },
    ]);
  });
});

it('counts movement towards its goals, beyond them too', () => {
  const percents = (row: Partial<DailyOutputRow> | null) =>
    buildActivityMetrics(row, undefined, 'en').map(({ key, percent }) => [key, percent]);
  expect(percents({ steps_count: 12000, exercise_calories_burned: 150 })).toEqual([
    ['steps', 120],
    ['active_calories', 50],
    ['exercise_minutes', 0],
  ]);
  expect(percents(null).map(([, percent]) => percent)).toEqual([0, 0, 0]);
});

it('splits the energy of the day', () => {
  const energy: TDEEBreakdown = {
    bmr: 1500,
    bmrElapsed: 750,
    exercise: 300,
    neat: 120,
    workout: 0,
    useAEB: true,
    useNeatFallback: false,
    tef: 150,
    total: 1200,
    totalFull: 1950,
  };
  const shown = (from: TDEEBreakdown) =>
    buildTDEEMetrics(from, 12000, 10000, 'en').map(
      ({ label, current, percent }) => `${label} ${current} ${percent}`,
    );
  // BMR is 750 of 1500. Exercise and TEF are shares of the total of 1200, and 150 of it is 12.5,
  // rounded to 13.
  expect(shown(energy)).toEqual(['BMR 750 50', 'STEPS 12000 120', 'EXERCISE 300 25', 'TEF 150 13']);
  expect(shown({ ...energy, useNeatFallback: true })[2]).toBe('NEAT 120 10');
  // Zero targets must give 0, not Infinity.
  expect(shown({ ...energy, bmr: 0, total: 0, exercise: 0, tef: 0 })[0]).toBe('BMR 750 0');
});
