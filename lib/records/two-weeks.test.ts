/*
 * Takes simulated people through fourteen days and checks which energy and water targets they get
 * each morning. Somebody is signed in with a profile, a goal and the targets of the first day.
 * Then the clock moves on day by day: the day's row is read first and a weight is entered
 * afterwards, so an entry can show in the targets from the next day on. All tests share one bench
 * and one faked clock, which goes back to day 1 before each test. Two further tests cover the full
 * set of targets, an unreadable profile, targets changed by hand, and protein.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { addDays } from '@/lib/dates/local-date';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { targetsOfDay } from '@/lib/onboarding/day-targets';
import { buildGoalRow, calculatePlan } from '@/lib/onboarding/goal-plan';

let bench: Bench;
let ai: typeof import('@/lib/ai-service');

// The service is imported after the bench has started, so that its module loads with the backend
// already running.
beforeAll(async () => {
  bench = await startBench();
  ai = await import('@/lib/ai-service');
  // Only `Date` is faked. Real timers go on running, so waits during requests to the bench still
  // end.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterAll(async () => {
  vi.useRealTimers();
  await bench.close();
});
// A test leaves the clock on a later day, but the set-up has to fall on day 1 for the courses to
// fit.
beforeEach(() => startDay(1));

const DAYS = 14;
/**
 * Day 1 is 1 March itself, hence the minus one; day 14 is 14 March.
 */
const dateOf = (day: number) => addDays('2027-03-01', day - 1);
/**
 * The string names no time zone, so this is nine o'clock local time and the local date equals
 * `dateOf(day)`.
 */
const startDay = (day: number) => vi.setSystemTime(new Date(`${dateOf(day)}T09:00:00`));

/** Values by the day from which they apply */
type Course<T> = Record<number, T>;
/**
 * Takes the value with the largest key that is not above the day. In `{ 1: 1596, 2: 1932, 4: 1596
 * }`, day 3 leaves the keys 1 and 2 and gets 1932. A course needs the key 1, otherwise its first
 * days yield undefined.
 */
const at = <T>(course: Course<T>, day: number): T =>
  course[
    Math.max(
      ...Object.keys(course)
        .map(Number)
        .filter((from) => from <= day),
    )
  ];

/** Signs in somebody who has finished the set-up: a woman of 36 years and 165 cm, except for what `person` changes. */
async function setUp(person: Partial<Answers>): Promise<string> {
  // Later spreads win, so `person` can replace the height or the goal given here as well as the
  // general defaults.
  const answers: Answers = {
    ...DEFAULT_ANSWERS,
    ...{ gender: 'female', birthday: '1990-04-01', height: 165, goalMode: 'maintain' },
    ...person,
  };
  // The plan, the goal row and the targets share one moment, so they are all reckoned from the
  // same day.
  const now = new Date();
  const calc = calculatePlan(answers, null, now)!;
  const user = await bench.signIn({
    ...{ gender: answers.gender, birthday: answers.birthday, height: answers.height, weight: answers.weight },
    ...{ activity_level: answers.activityLevel, health_goal: answers.goalMode },
    ...{ health_conditions: answers.healthConditions, ckd_egfr: answers.ckdEgfr },
    ...{ reproductive_mode: answers.reproductiveMode, due_date: answers.dueDate || null },
  });
  // `jsonb_populate_record` gives the JSON fields the column types of the table. Only the columns
  // listed here are taken over, and the user comes from `$1`.
  await bench.sql(
    `insert into public.user_goals (user_id, goal_type, target_weight, target_date, daily_deficit, fasting_protocol)
     select $1, goal_type, target_weight, target_date, daily_deficit, fasting_protocol
     from jsonb_populate_record(null::public.user_goals, $2::jsonb)`,
    [user, JSON.stringify(buildGoalRow(answers, calc, now))],
  );
  // The day's row is created first and then gets the targets of the plan, which are what the cases
  // expect on day 1.
  await ai.createTodayNutrition(user);
  await ai.updateTodayNutrition(user, targetsOfDay(answers, calc, now));
  return user;
}

/** A change in the profile: a weight in kg, or height and weight */
type Entry = number | { height: number; weight: number };
/**
 * A plain number leaves the height null, and `coalesce` then keeps the stored height.
 */
const enter = (user: string, entry: Entry) => {
  const { height = null, weight } = typeof entry === 'number' ? { weight: entry } : entry;
  return bench.sql('update public.profiles set weight = $2, height = coalesce($3, height) where id = $1', [
    ...[user, weight, height],
  ]);
};

/**
 * A failed read throws with its own message, which says more than a comparison with missing
 * targets would.
 */
async function today(user: string) {
  const result = await ai.getTodayNutrition(user);
  if (!result.success) throw new Error(result.error);
  return result.data;
}

/**
 * Day 91 is 90 days after the start, 30 May. The same mode also serves for a gain, as in the case
 * with 46 kg and a target of 51.
 */
const lose = (targetWeight: number) =>
  ({ goalMode: 'flexible_loss', targetWeight, targetDate: dateOf(91) }) as const;
const repair = { goalMode: 'cellular_repair' } as const;
const timedKeto = { ...repair, fastingSubMode: 'trf_keto', fastingProtocol: 'trf_keto_16_8' } as const;
const timed = { ...repair, fastingSubMode: 'if', fastingProtocol: '16:8' } as const;
const keto = { ...repair, fastingSubMode: 'keto' } as const;
/**
 * Thirteen years old during the whole fortnight.
 */
const child = { birthday: '2013-12-01', height: 160 };
const ill = (...healthConditions: string[]) => ({ healthConditions });
const kidneys = (ckdEgfr: number) => ({ ckdEgfr, ...ill('kidney_disease') });

/**
 * At 165 cm a BMI of 18.5 is about 50.4 kg, so the 50 of day 2 is underweight and shows on day 3.
 * Day 6 has no key and repeats the 47 of day 5. In the keto cases, the 52 kg of day 11 do not yet
 * bring back the first energy target.
 */
const thereAndBack = { 1: 51, 2: 50, 3: 49, 4: 48, 5: 47, 7: 48, 8: 49, 9: 50, 10: 51, 11: 52 };
/**
 * 5 % of 60 kg are 3 kg. The 57 of day 8 completes them, so targets can change on day 9; the 55
 * entered on day 13 shows on day 14.
 */
const fiveKgLess = { 1: 60, 3: 59, 5: 58, 8: 57, 10: 56, 13: 55 };

/**
 * Moves around 50.4 kg by a few hundred grams. The targets that apply from day 3 must hold until
 * the 52.7 of day 9 is seen on day 10, rather than flip with each entry.
 */
const underAndBack = { 1: 50.6, 2: 50.1, 3: 50.4, 4: 50.1, 5: 50.5, 9: 52.7 };
/**
 * The weight stays the same, so any change comes from the height. At 170 cm the boy's target of 51
 * kg is a BMI of about 17.6.
 */
const growing = {
  1: { height: 155, weight: 56 },
  4: { height: 160, weight: 56 },
  9: { height: 170, weight: 56 },
};

// The last two courses name only the days on which a target changes. With 60 kg to keep and `{ 1:
// 50, 3: 60 }` entered, day 1 still shows 2000 kcal, the mistaken 50 gives 1845 on days 2 and 3,
// and the correction restores 2000 on day 4.
it.each<
  [who: string, person: Partial<Answers>, entered: Course<Entry>, kcal: Course<number>, ml: Course<number>]
>([
  // A weight that was entered by mistake
  [
    '88 kg after an eating disorder, to keep them',
    ill('eating_disorder_history'),
    { 1: 40 },
    { 1: 2434, 2: 1690 },
    { 1: 3080, 2: 1600 },
  ],
  [
    '45 kg after an eating disorder, to keep them',
    ill('eating_disorder_history'),
    { 1: 75 },
    { 1: 1767, 2: 2232 },
    { 1: 1800, 2: 2625 },
  ],
  ['130 kg and failing kidneys', kidneys(12), { 1: 59 }, { 1: 3085, 2: 1984 }, { 1: 1000 }],
  [
    '56 kg, to lose 4',
    lose(52),
    { 1: 50, 3: 56 },
    { 1: 1596, 2: 1932, 4: 1596 },
    { 1: 2128, 2: 2000, 4: 2128 },
  ],
  ['60 kg, to keep them', {}, { 1: 50, 3: 60 }, { 1: 2000, 2: 1845, 4: 2000 }, { 1: 2100, 2: 2000, 4: 2100 }],
  ['60 kg, to keep them', {}, { 1: 40, 5: 60 }, { 1: 2000, 2: 1690, 6: 2000 }, { 1: 2100, 2: 1600, 6: 2100 }],
  // A plan to gain weight does not become one to lose weight.
  [
    '46 kg, to gain 5',
    lose(51),
    { 1: 64, 3: 46 },
    { 1: 2211, 2: 2062, 4: 2211 },
    { 1: 1840, 2: 2432, 4: 1840 },
  ],
  [
    '52 kg, keto in 8 hours',
    timedKeto,
    { 1: 42, 2: 52 },
    { 1: 1501, 2: 1721, 3: 1501 },
    { 1: 2500, 2: 1680, 3: 2500 },
  ],
  [
    'a child of 70 kg, to lose 4',
    { ...child, ...lose(66) },
    { 1: 40, 4: 70 },
    { 1: 2010, 2: 1820, 5: 2010 },
    { 1: 2660, 2: 1600, 5: 2660 },
  ],
  // A weight that swings around the limit of underweight before it is clearly above
  [
    '51 kg, keto in 8 hours',
    timedKeto,
    underAndBack,
    { 1: 1488, 3: 1846, 10: 1509 },
    { 1: 2500, 3: 2000, 10: 2500 },
  ],
  // Slowly into underweight: losing even more weight does not lower the energy target.
  [
    '52 kg, keto in 8 hours',
    timedKeto,
    thereAndBack,
    { 1: 1501, 3: 1845 },
    { 1: 2500, 3: 2000, 6: 1880, 10: 2000 },
  ],
  ['52 kg, 8 hours', timed, thereAndBack, { 1: 1595, 3: 1845 }, { 1: 2000, 6: 1880, 10: 2000 }],
  ['52 kg, keto', keto, thereAndBack, { 1: 1688, 3: 1845 }, { 1: 2500, 3: 2000, 6: 1880, 10: 2000 }],
  [
    '52 kg, to lose 1',
    lose(51),
    thereAndBack,
    { 1: 1790, 2: 1860, 3: 1933, 6: 2207, 10: 1940 },
    { 1: 2000, 6: 1880, 10: 2000 },
  ],
  ['52 kg, to keep them', {}, thereAndBack, { 1: 1876, 3: 1845 }, { 1: 2000, 6: 1880, 10: 2000 }],
  // Into underweight at once
  ['52 kg, keto in 8 hours', timedKeto, { 1: 47 }, { 1: 1501, 2: 1798 }, { 1: 2500, 2: 1880 }],
  ['75 kg, 8 hours', timed, { 1: 47 }, { 1: 1897, 2: 1798 }, { 1: 2850, 2: 1880 }],
  // Weight loss as planned: targets change after each 5 % and when the target weight is reached.
  ['60 kg, to lose 5', lose(55), fiveKgLess, { 1: 1572, 9: 1765, 14: 1922 }, { 1: 2280, 9: 2166, 14: 2090 }],
  ['60 kg, keto', keto, fiveKgLess, { 1: 1800, 9: 1758 }, { 1: 2500 }],
  [
    '60 kg after an eating disorder, to lose 5',
    { ...lose(55), ...ill('eating_disorder_history') },
    fiveKgLess,
    { 1: 1725, 9: 1765, 14: 1922 },
    { 1: 2280, 9: 2166, 14: 2090 },
  ],
  ['60 kg and kidney disease', kidneys(40), fiveKgLess, { 1: 2000, 9: 1953 }, { 1: 1890, 9: 1800 }],
  ['60 kg and failing kidneys', kidneys(12), fiveKgLess, { 1: 2000, 9: 1953 }, { 1: 1000 }],
  [
    '60 kg and pregnant',
    { reproductiveMode: 'pregnant', dueDate: '2027-07-20' },
    fiveKgLess,
    { 1: 2100 },
    { 1: 1900 },
  ],
  [
    'a child of 41 kg that grows',
    { ...child, ...lose(46), height: 157 },
    { 1: 41, 5: 42, 10: 43 },
    { 1: 1806 },
    { 1: 1640 },
  ],
  [
    'a child of 70 kg, to lose 4',
    { ...child, ...lose(66) },
    { 1: 70, 4: 69, 8: 68, 12: 67 },
    { 1: 2010 },
    { 1: 2660 },
  ],
  // As the boy grows, his target weight becomes too light for his height.
  [
    'a boy of 56 kg, to lose 5',
    { ...child, ...lose(51), gender: 'male', height: 150 },
    growing,
    { 1: 1954, 2: 2002, 5: 2050, 10: 2423 },
    { 1: 2128 },
  ],
])('%s: each day has its targets', async (who, person, entered, kcal, ml) => {
  // The title is also data: the number before " kg" is the starting weight, so "a child of 70 kg,
  // to lose 4" starts at 70. Rewording a title can change its case.
  const user = await setUp({ ...person, weight: Number(/\d+(?= kg)/.exec(who)) });
  const seen: string[] = [];
  for (let day = 1; day <= DAYS; day++) {
    startDay(day);
    const { intake_calories_target: calories, intake_water_target: water } = await today(user);
    seen.push(`${day}: ${calories} kcal, ${water} ml`);
    // This comes after the read, as if entered later that day. On days without a key of their own
    // the last value is written again, which must not change anything by itself.
    await enter(user, at(entered, day));
  }
  // The whole fortnight is compared at once, so a failure shows the course of all days and not
  // just the first wrong one.
  expect(seen).toEqual(seen.map((_, i) => `${i + 1}: ${at(kcal, i + 1)} kcal, ${at(ml, i + 1)} ml`));
});

it('makes all targets anew for somebody else, and leaves them alone until the profile can be read', async () => {
  const user = await setUp({ ...timedKeto, weight: 52 });
  // Moves the clock before reading, and returns every metric's target under its key, so that whole
  // sets can be compared.
  const targetsOn = async (day: number) => {
    startDay(day);
    const row = await today(user);
    return Object.fromEntries(NUTRITION_METRICS.map(({ key, targetField }) => [key, row[targetField]]));
  };
  const own = await targetsOn(1);
  expect(own).toMatchObject({ calories: 1501, carbs: 25, gi: 20, sodium: 2500 });
  await enter(user, 47);
  const safe = await targetsOn(2);
  expect(safe).toMatchObject({ calories: 1798, carbs: 225, gi: 55, sodium: 2300 });

  await enter(user, 52);
  // The 52 kg are already stored, but the profile stays unreadable however often it is requested.
  // Day 3 therefore has to keep the targets made for 47 kg.
  bench.fault({ path: 'rest/v1/profiles', status: 500, times: Infinity });
  expect(await targetsOn(3)).toEqual(safe);
  bench.clearFaults();
  // The water goal is raised for this day only, and then nobody opens the app for a while.
  const { raiseWaterGoal } = await import('@/lib/water/raise-goal');
  await raiseWaterGoal(user, 3000);
  // Days 4 to 11 are skipped. Day 12 must both catch up with the 52 kg and drop the 3000 ml of day
  // 3.
  expect(await targetsOn(12)).toEqual(own);

  // A target that was set by hand stays while the user's data hardly change.
  await ai.updateTodayNutrition(user, { intake_calories_target: 1600 });
  await enter(user, 53);
  expect(await targetsOn(13)).toEqual({ ...own, calories: 1600 });
  // From 53 to 47 kg is a big change into underweight, so the 1600 kcal set by hand must give way
  // too.
  await enter(user, 47);
  expect(await targetsOn(14)).toEqual(safe);
});

it('asks failing kidneys for no more protein than the corrected weight allows', async () => {
  const user = await setUp({ ...kidneys(12), weight: 130 });
  // 78 is 0.6 for each of the 130 kg. The same share of 59 kg is 35.4, which fits the 35 expected
  // on day 2.
  expect(await today(user)).toMatchObject({ intake_protein_target: 78 });
  await enter(user, 59);
  startDay(2);
  expect(await today(user)).toMatchObject({ intake_protein_target: 35 });
});
