/*
 * Pins the numbers and texts that the tracking helpers return for small hand-made days. The energy
 * tests hand one day to `dayEnergyBalance` and pass its result on to `explainTDEE` and
 * `explainGap`, so that figures and wording are checked together. The trend tests lay rows and
 * weights over a shared base whose today is fixed. Tests spread the shared fixtures into new
 * objects and leave them unchanged, so their order does not matter. Expected texts repeat the
 * wording of the i18n tables and have to change with it.
 */
import { expect, it } from 'vitest';

import type { DailyOutputRow } from '@/lib/records/activity';
import { getDefaultNutritionData } from '@/constants/nutrition-metrics';
import { getI18n } from '@/constants/i18n';
import { buildHealthMetrics, type VitalKey } from '@/lib/health/metric-cards';
import { buildNutritionMetrics } from '@/lib/nutrition/scoring';
import { stepsByHour } from '@/lib/track/day-steps';
import { formatDisplayDate } from '@/lib/track/display-date';
import { dayEnergyBalance, explainGap, explainTDEE } from '@/lib/track/energy-balance';
import { angleToXY, deficitToAngle, DIAL } from '@/lib/track/gauge';
import { healthTrend, trendStatus, weightTrend } from '@/lib/track/health-trends';
import { rankIntake } from '@/lib/track/intake-ranks';
import { pressureCard } from '@/lib/track/pressure';
import { durationStr, formatValue } from '@/lib/track/vital-value';

/**
 * A cast, not a full row: columns that a test does not name read as undefined, not null. A test
 * that needs a stored null has to write it out.
 */
const output = (row: Partial<DailyOutputRow>) => row as DailyOutputRow;

// Energy

const NOON = new Date('2026-03-08T12:00');
const profile = {
  gender: 'male',
  height: 175,
  weight: 70,
  birthday: '1995-06-01',
  body_fat_percentage: null,
} as const;
/**
 * `now` is noon in local time, as its string names no zone. Half of the day's basal energy has
 * therefore been spent wherever the tests run.
 */
const today = {
  profile,
  output: null,
  date: '2026-03-08',
  isToday: true,
  consumed: 1000,
  workouts: [],
  now: NOON,
  locale: 'en',
} as const;
const yesterday = { ...today, date: '2026-03-07', isToday: false };

it('today has spent what the hours so far took', () => {
  // 825 of the basal 1649 kcal and 100 for digesting the food make 925. Less the 1000 eaten, that
  // leaves -75. The 11 percent of TEF are 100 of 925.
  const balance = dayEnergyBalance(today)!;
  expect(balance).toMatchObject({ total: 925, deficit: -75 });
  expect(balance.metrics.map(({ label, current, percent }) => [label, current, percent])).toEqual([
    ['BMR', 825, 50],
    ['STEPS', 0, 0],
    ['NEAT', 0, 0],
    ['TEF', 100, 11],
  ]);
  expect(explainGap(balance, today, 'en').body).toContain('• Gap: -75 kcal');
});

it('a past day has spent what its row says, not what is reckoned anew', () => {
  // The parts 1649 + 333 + 300 give the stored total of 2282. The stored deficit of 482 differs on
  // purpose from 2282 - 1000 = 1282, so the test fails if the deficit is worked out from
  // `consumed`. With a measured exercise of 0 the card is labelled NEAT.
  const row = { bmr: 1649, neat: 333, exercise_calories_burned: 0, tef: 300, calorie_deficit: 482 };
  const day = { ...yesterday, output: output({ ...row, tdee_total: 2282, steps_count: 8000 }) };
  const balance = dayEnergyBalance(day)!;
  expect(balance).toMatchObject({ total: 2282, deficit: 482 });
  expect(balance.metrics.map(({ label, current, percent }) => [label, current, percent])).toEqual([
    ['BMR', 1649, 100],
    ['STEPS', 8000, 80],
    ['NEAT', 333, 15],
    ['TEF', 300, 13],
  ]);
  expect(explainGap(balance, day, 'en').body).toContain('• Gap: +482 kcal');
  expect(explainTDEE(balance, [], 'en').body).toMatch(/TDEE Total = 2282 kcal$/);

  // The steps took more energy than was measured. The total contains theirs, and so do the parts.
  const walked = { ...day, output: output({ ...row, exercise_calories_burned: 200, tdee_total: 2282 }) };
  expect(explainTDEE(dayEnergyBalance(walked)!, [], 'en').body).toMatch(/TDEE Total = 2282 kcal$/);

  // An explicit null means that no exercise was stored. `dayEnergyBalance` then sets the card's
  // value to null, and the text shows a dash where a measured 0 would show a number.
  const silent = { ...day, output: { ...day.output, exercise_calories_burned: null } };
  expect(explainTDEE(dayEnergyBalance(silent)!, [], 'en').body).toContain('(Active Energy) = — kcal');
});

// Without a row even a past day is calculated, but with the whole 1649 kcal instead of the half
// that counts at noon: 1649 + 100 = 1749. The child was born nine months earlier, so its age is 0
// and fails the check `age > 0`.
it.each([
  ['a past day without a balance counts whole', yesterday, 1749],
  [
    'so does one of somebody who gave another gender',
    { ...yesterday, profile: { ...profile, gender: 'other' } },
    1666,
  ],
  ['a child of no year has none', { ...today, profile: { ...profile, birthday: '2025-06-01' } }, undefined],
  ['nor has somebody without a height', { ...today, profile: { ...profile, height: null } }, undefined],
] as const)('%s', (_, day, total) => {
  // A balance of null becomes undefined through `?.`, which is why the table expects undefined.
  // The cast is needed because some rows hold values that the literal type of `today` excludes.
  expect(dayEnergyBalance(day as typeof today)?.total).toBe(total);
});

it('tells a workout from walking', () => {
  const workouts = [{ type: 'cycling', indoor: null, distance: null, duration: 30, calories: 200 }];
  // The activity comes to 533 kcal, more than the 350 measured. The explanations take the
  // workout's 200 off it and call the remaining 333 walking, the same energy that the stored day
  // above has for 8000 steps.
  const day = { ...today, workouts, output: output({ steps_count: 8000, exercise_calories_burned: 350 }) };
  const balance = dayEnergyBalance(day)!;
  expect(explainTDEE(balance, workouts, 'en').body).toContain(
    'Exercise = 533 kcal\n  Workout: 200 kcal + Walking NEAT: 333 kcal\nExercise = workout cal',
  );
  expect(explainGap(balance, day, 'en').body).toContain('Exercise = 533 kcal\n    (Workout 200 + Walk 333)');
});

// Dates and values

it('"Yesterday" is the day before, also when the clocks were changed', () => {
  // Where European summer time applies, 29 March 2026 has 23 hours. Going back 24 hours from
  // midnight of the 30th would end on the 28th, so the day before has to be found by the calendar.
  const captions = ['2026-03-30', '2026-03-29', '2026-03-05'].map((date) =>
    formatDisplayDate(date, 'en', '2026-03-30'),
  );
  expect(captions).toEqual(['Today', 'Yesterday', '3/5/2026']);
  expect(formatDisplayDate('2026-03-05', 'zh', '2026-03-30')).toBe('2026年3月5日');
});

it.each([
  ['sleep_total', 425, 'min', '7h 5m'],
  ['sleep_deep', 45, 'min', '45m'],
  ['sleep_rem', 60, 'min', '1h 0m'],
  ['body_weight', 70, 'kg', '70.0'],
  ['bmi', 23.66, '', '23.7'],
  ['heart_rate_avg', 71.6, 'bpm', '72'],
  ['blood_glucose_latest', 3.7, 'mmol/L', '3.7'],
  ['blood_glucose_latest', 112, 'mg/dL', '112'],
] as const)('%s of %f %s reads %s', (key, current, unit, text) => {
  // The unit decides as well as the key: glucose keeps a decimal in mmol/L but not in mg/dL. Sleep
  // of 60 minutes reads "1h 0m", whereas `durationStr` leaves out the zero minutes.
  expect(formatValue({ key, current, unit })).toBe(text);
});

it('durations are whole minutes', () => {
  // Rounding comes before the split into hours: 3,571,000 ms are 59.5 minutes, which become 60 and
  // read "1h", not "60m".
  expect([29_999, 30_000, 3_571_000, 5_700_000, 7_200_000].map(durationStr)).toEqual([
    '0m',
    '1m',
    '1h',
    '1h 35m',
    '2h',
  ]);
});

it.each([
  [118, 76, 'Normal'],
  [131, 76, 'High'],
  [118, 91, 'Hypertension'],
])('a pressure of %i/%i is judged by its worse value', (systolic, diastolic, status) => {
  // The status comes from the cards that `buildHealthMetrics` makes, not from the scales of the
  // trends. The systolic value decides the second case and the diastolic value the third.
  const row = { blood_pressure_systolic: systolic, blood_pressure_diastolic: diastolic };
  const pressure = pressureCard(buildHealthMetrics(row, 'en'), getI18n('en'));
  expect([pressure?.value, pressure?.metric.statusText]).toEqual([`${systolic}/${diastolic}`, status]);
});

// Ranks, dial, steps

it('ranks by the share of the target, and counts what should be avoided without one', () => {
  const names = (list: readonly { key: string }[]) => list.map(({ key }) => key);
  const ranks = (row: object) =>
    rankIntake(buildNutritionMetrics({ ...getDefaultNutritionData(), ...row }, 'en'));
  // Equal shares keep the order of the metrics, because the sort is stable. The lowest list is
  // reversed, so it starts from the end of that order.
  const empty = ranks({});
  expect(names(empty.top)).toEqual(['calories', 'protein', 'carbs', 'fat', 'fiber']);
  expect(names(empty.lowest)).toEqual(['alcohol', 'caffeine', 'sugar_alcohols', 'added_sugars', 'sugars']);
  // An intake of 10 lifts alcohol from the lowest list to the first place.
  const { counted, top } = ranks({ intake_alcohol_current: 10, intake_iron_target: 0 });
  expect([top[0].key, counted.length]).toEqual(['alcohol', 48]);
});

it.each([
  [-2000, -DIAL.radius, 0],
  [0, 0, DIAL.radius],
  [1500, DIAL.radius, 0],
])('the dial shows %i kcal at its place', (kcal, right, up) => {
  const { x, y } = angleToXY(deficitToAngle(kcal));
  // The y axis points down, so the height is `DIAL.y - y`. Rounding removes the tiny errors of
  // sine and cosine, and adding 0 turns a possible -0 into 0, which `toEqual` tells apart.
  expect([x - DIAL.x, DIAL.y - y].map((part) => Math.round(part) + 0)).toEqual([right, up]);
});

it('hours that were counted twice are reduced to the day’s own count, never raised to it', () => {
  // The hours add up to 5000. A day's count of 4000 scales each by 0.8, so 3000 becomes 2400; with
  // 9000, or without a count, they stay as they are.
  const hours = [1000, 3000, 1000].map((value, order) => ({ hour: 8 + order, value }));
  const values = (total?: number) => stepsByHour(hours, total).hours.map(({ value }) => value);
  expect([values(4000), values(), values(9000)]).toEqual([
    [800, 2400, 800],
    [1000, 3000, 1000],
    [1000, 3000, 1000],
  ]);
});

// Trends

const TODAY = '2026-03-20';
const units = { glucose: 'mg/dL', weight: 'kg' } as const;
/**
 * Valid for 0 to 19 days ago. 20 would give the day "00", as the month is fixed.
 */
const day = (ago: number) => `2026-03-${String(20 - ago).padStart(2, '0')}`;
const trend = { history: [], weights: [], todayRow: null, range: 7, today: TODAY, units } as const;

it('values go by stored days, and a gap is not made up for', () => {
  // Newest first, as `healthTrend` expects. The first seven rows hold 60, 61, two nulls, 64, 65
  // and 66; the rows with 67 to 69 must not fill the gap.
  const history = Array.from({ length: 10 }, (_, ago) =>
    output({ date: day(ago + 1), resting_heart_rate: ago === 2 || ago === 3 ? null : 60 + ago }),
  );
  const todayRow = output({ date: TODAY, resting_heart_rate: 59 });
  const points = healthTrend('resting_heart_rate', { ...trend, history, todayRow });
  expect(points.map(({ value }) => value)).toEqual([66, 65, 64, 61, 60, 59]);
});

it('weight and BMI go by calendar days', () => {
  // The weights are 72 kg on 1 March, 71 on the 10th and 70 on the 20th. Today counts as a day of
  // the range, so 7 days begin on the 14th and 14 days on the 7th.
  const series = [20, 10, 0].map((ago) => ({ date: day(ago === 20 ? 19 : ago), weight: 70 + ago / 10 }));
  const values = (range: 7 | 14 | 30, more: object = {}) =>
    weightTrend({ kind: 'weight', series, range, today: TODAY, unit: 'kg', ...more })?.map(
      ({ value }) => value,
    );
  expect([values(7), values(14), values(30)]).toEqual([[70], [71, 70], [72, 71, 70]]);
  expect(values(7, { unit: 'lb' })).toEqual([154.3]);
  expect(values(7, { kind: 'bmi', heightCm: 172 })).toEqual([23.7]);
  expect(values(7, { kind: 'bmi', heightCm: 49 })).toBeUndefined();

  // Without a height only the stored BMI can be shown.
  const history = [output({ date: day(1), bmi: 24 })];
  // `weightTrend` returns null here although there are weights, and `healthTrend` falls back to
  // the stored rows.
  const bmi = healthTrend('bmi', { ...trend, weights: series, history, heightCm: null });
  expect(bmi).toEqual([{ date: day(1), value: 24, target: 0 }]);
});

const en = getI18n('en');
/**
 * A colour that is not listed here reads "undefined" in the comparison and fails the test.
 */
const COLOURS = { '#22c55e': 'green', '#f59e0b': 'orange', '#ef4444': 'red' };
it.each<[VitalKey, [number, string][]]>([
  [
    'blood_glucose_avg',
    [
      [53, 'Very Low red'],
      [54, 'Low orange'],
      [140, 'Normal green'],
      [181, 'Very High red'],
    ],
  ],
  [
    'blood_pressure_systolic',
    [
      [120, 'Normal green'],
      [140, 'High orange'],
      [141, 'Hypertension red'],
    ],
  ],
  [
    'sleep_total',
    [
      [290, 'Lacking red'],
      [330, 'Low orange'],
      [600, 'Normal green'],
      [700, 'Very High red'],
    ],
  ],
  [
    'body_temperature',
    [
      [37.8, 'Fever orange'],
      [38.2, 'Fever red'],
      [38.6, 'High Fever red'],
      [35, 'Hypothermia red'],
    ],
  ],
  [
    'bmi',
    [
      [15.9, 'Severely Underweight red'],
      [24.9, 'Normal green'],
      [30, 'Overweight orange'],
      [30.1, 'Obese red'],
    ],
  ],
])('%s is judged at the edges of its ranges', (key, cases) => {
  // Both ends of a range belong to it: a BMI of 30 is still orange, 30.1 is red. At 38.2 °C the
  // colour is already red while the text stays "Fever", which changes above 38.5.
  for (const [value, expected] of cases) {
    const { text, color } = trendStatus(key, value, units)!;
    expect(`${en[text]} ${COLOURS[color as keyof typeof COLOURS]}`).toBe(expected);
  }
});

it('a glucose in mmol/L is judged as the same in mg/dL', () => {
  // The factor is 18: 3.8 becomes 68.4 and 3.9 becomes 70.2, on either side of 70. Likewise 7.7
  // becomes 138.6 and 7.8 becomes 140.4, around 140.
  const texts = [3.8, 3.9, 7.7, 7.8].map(
    (value) => trendStatus('blood_glucose_avg', value, { ...units, glucose: 'mmol/L' })?.text,
  );
  expect(texts).toEqual(['statusLow', 'statusNormal', 'statusNormal', 'statusHigh']);
});
