/*
 * Checks the calculations behind the nutrient views without rendering anything: trend points, the
 * contributions of meals, the reasons named for personal targets, and the places of rows in a
 * list. Inputs are small fixed records, and the test of the reasons passes in its own present day.
 */
import { describe, expect, it } from 'vitest';

import { contributionsOf, trendOf } from '@/components/nutrients/day-details';
import { createRowHeights } from '@/components/nutrients/row-heights';
import { sourceNames } from '@/components/nutrients/target-sources';
import { getI18n } from '@/constants/i18n';
import type { NutrientKey } from '@/constants/nutrition-metrics';
import type { GoalPlan } from '@/lib/nutrition/goal-targets';
import { derivePersonalTargets } from '@/lib/nutrition/personal-targets';
import type { MealRecordRow } from '@/lib/records/meals';
import type { ProfileRow } from '@/lib/tables/profile-row';

const metric = (key: NutrientKey, unit = 'mg') => ({ key, unit });

describe('the trend', () => {
  const day = (date: string, current: number | null) => ({
    date,
    intake_water_current: current,
    intake_water_target: 2000,
  });
  // Newest first, as trendOf expects, with calendar days missing in between. A range of 2 takes
  // the first two rows, so 20 February drops out, and the null becomes 0.
  const history = [day('2026-03-04', 2000), day('2026-03-02', null), day('2026-02-20', 1000)];
  const today = { date: '2026-03-05', row: day('2026-03-05', 500) };

  it('counts recorded days, whatever the calendar says, and adds today', () => {
    const trend = trendOf(metric('water', 'ml'), { history, range: 2, today });
    expect(trend.map(({ date, value }) => `${date} ${value}`)).toEqual([
      '2026-03-02 0',
      '2026-03-04 2000',
      '2026-03-05 500',
    ]);
  });

  it('has today once and last, also where it was tomorrow already', () => {
    // The rows of 6 and 5 March are dropped before the range is cut. The other way round they
    // would use up both places, and only today's 500 would remain.
    const archived = [day('2026-03-06', 900), day('2026-03-05', 700), ...history];
    const trend = trendOf(metric('water', 'ml'), { history: archived, range: 2, today });
    expect(trend.map(({ value }) => value)).toEqual([0, 2000, 500]);
  });

  it('is in ounces for those who drink by them', () => {
    const [{ value, target }] = trendOf(metric('water', 'oz'), { history, range: 1 });
    expect([value, target]).toEqual([67.6, 67.6]);
  });
});

it('each meal is listed by what it brought, the most first', () => {
  // The id doubles as the minute, so meal 5 reads 08:05. The date is built in local time, which
  // keeps the expected text the same in every time zone.
  const meal = (id: number, more: Partial<MealRecordRow>) =>
    ({ id, created_at: new Date(2026, 2, 5, 8, id).toISOString(), ...more }) as MealRecordRow;
  // Meals 5 and 2 tie at 6 g of protein and keep this order, since the sort is stable. The
  // unreadable date gives an empty time, hence the two spaces in the expected text. Zero and null
  // amounts of water are left out.
  const meals = [
    meal(5, { water: 250, protein: 6 }),
    meal(3, { water: 0, protein: 12 }),
    meal(2, { water: null, protein: 6, created_at: 'long ago' }),
  ];
  const brought = (key: NutrientKey, unit: string) =>
    contributionsOf(metric(key, unit), meals)?.map(({ id, time, amount }) => `${id} ${time} ${amount}`);
  expect(brought('protein', 'g')).toEqual(['3 08:03 12', '5 08:05 6', '2  6']);
  expect(brought('water', 'oz')).toEqual(['5 08:05 8.5']);
});

it.each<[string, Partial<ProfileRow>, GoalPlan | null, string]>([
  ['keeps the weight', {}, null, 'Maintain & Optimize'],
  ['wants to lose weight', { health_goal: 'flexible_loss' }, null, 'Flexible Weight Loss'],
  [
    'lives with two conditions',
    { health_goal: 'flexible_loss', health_conditions: ['type2_diabetes', 'hypertension'] },
    null,
    'Type 2 Diabetes, Hypertension, Flexible Weight Loss',
  ],
  ['is pregnant', { reproductive_mode: 'pregnant', due_date: '2024-09-10' }, null, '2nd Trimester'],
  ['eats keto', { health_goal: 'cellular_repair' }, { fasting_protocol: 'keto' }, 'Cellular Repair · Keto'],
])('somebody who %s reads why these nutrients matter', (_, change, plan, expected) => {
  const person = {
    weight: 70,
    height: 175,
    birthday: '1990-01-01',
    gender: 'female',
    activity_level: 'moderate',
    health_goal: 'maintain',
    ...change,
  } as ProfileRow;
  // Month 4 is May. 1 May is 132 days before the due date of 10 September, about week 21 of 40,
  // hence the second trimester.
  const now = new Date(2024, 4, 1);
  const targets = derivePersonalTargets(person, plan, undefined, now)!;
  expect(sourceNames(targets, { profile: person, locale: 'en', t: getI18n('en'), now }).join(', ')).toBe(
    expected,
  );
});

it('a row keeps the room it took when it was last on the screen', () => {
  const rows = ['iron', 'zinc', 'water'].map((key) => ({ key }));
  const heights = createRowHeights(100);
  // Only zinc is measured. The other rows fall back to 100, so water starts at 100 + 330 = 430.
  heights.measured('zinc', 330);
  const places = rows.map((_, index) => heights.placeOf(rows, index));
  expect(places.map(({ offset, length }) => [offset, length])).toEqual([
    [0, 100],
    [100, 330],
    [430, 100],
  ]);
});
