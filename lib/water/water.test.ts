/*
 * Runs the logging of drinks and the raising of goals against a test backend, then reads the day
 * and the stored rows back to see what was really kept. Each test signs in through the bench with
 * the clock set to the same afternoon, and some move the clock past midnight. The timeline, the
 * reminders left and the range of the goal are plain calculations and get their times and drinks
 * directly.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { DEFAULT_REMINDER_SETTINGS } from '@/lib/reminders/settings';
import { heartsWater } from '@/lib/nutrition/limits';
import { goalRange, remindersLeft } from '@/lib/water/page-math';

let bench: Bench;
let user: string;
let lib: Awaited<ReturnType<typeof load>>;

async function load() {
  const [ai, water, goal, timeline] = await Promise.all([
    import('@/lib/ai-service'),
    import('@/lib/water/log-water'),
    import('@/lib/water/raise-goal'),
    import('@/lib/water/timeline'),
  ]);
  return { ...ai, ...water, ...goal, ...timeline };
}

beforeAll(async () => {
  bench = await startBench();
  lib = await load();
});
afterAll(() => bench.close());
beforeEach(async () => {
  // Only the date is faked. Timers keep running, so that work which waits for one can still
  // finish.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  at('2027-03-05', '14:20');
  user = await bench.signIn();
});
afterEach(() => {
  bench.clearFaults();
  vi.useRealTimers();
});

/**
 * A date and time without a zone is read as local time, as are the minutes of the day that the
 * tests expect.
 */
const at = (date: string, time: string) => vi.setSystemTime(new Date(`${date}T${time}:00`));
const drink = (ml: number, time?: Date, unit: 'ml' | 'oz' = 'ml') =>
  lib.logWater({ userId: user, ml, unit, at: time });
async function today() {
  const result = await lib.getTodayNutrition(user);
  return result.success ? result.data : null;
}
const records = () =>
  bench.sql(
    'select date::text, water, food_portion from public.meal_records where user_id = $1 order by id',
    [user],
  );

it('stores a drink in the day and in its records, also at an earlier time of today', async () => {
  expect(await drink(250, undefined, 'oz')).toMatchObject({ success: true });
  expect(await drink(150, new Date('2027-03-05T09:00'))).toMatchObject({ success: true });
  expect(await today()).toMatchObject({ intake_water_current: 400 });
  expect(await records()).toEqual([
    { date: '2027-03-05', water: 250, food_portion: '9 oz' },
    { date: '2027-03-05', water: 150, food_portion: '150 ml' },
  ]);
  // Sorted by the time of drinking and not of logging: 9:00 is minute 540 and comes first, though
  // it was stored second.
  expect(await lib.readPlainWater(user, '2027-03-05')).toEqual([
    { minOfDay: 540, ml: 150 },
    { minOfDay: 860, ml: 250 },
  ]);
});

it('gives the water back when its record is refused, and says so', async () => {
  // The record is refused after the request is made, so the day's sum must be back at 0 and no row
  // may remain.
  bench.fault({ path: 'meal_records', method: 'POST', status: 400 });
  expect(await drink(250)).toMatchObject({ success: false });
  expect(await today()).toMatchObject({ intake_water_current: 0 });
  expect(await records()).toEqual([]);
});

it('stores nothing of yesterday as a drink of today', async () => {
  const missed = new Date('2027-03-05T21:00');
  // Midnight passes between the drink and its logging, so its time no longer lies in today.
  at('2027-03-06', '00:05');
  expect(await drink(250, missed)).toMatchObject({ success: false });
  expect(await records()).toEqual([]);
});

it('raises the goal for one day only, and leaves alone what was changed elsewhere since', async () => {
  // If the day has no row yet, one is created and its goal is taken to be 2000.
  const usual = (await today())?.intake_water_target ?? (await lib.createTodayNutrition(user), 2000);
  await lib.raiseWaterGoal(user, usual + 200);
  // The second raise must keep the usual goal noted by the first. Otherwise the next day would
  // begin with usual + 200.
  await lib.raiseWaterGoal(user, usual + 400);
  expect(await today()).toMatchObject({ intake_water_target: usual + 400 });
  at('2027-03-06', '08:00');
  expect(await today()).toMatchObject({ date: '2027-03-06', intake_water_target: usual });

  await lib.raiseWaterGoal(user, usual + 100);
  // A goal set directly after a raise replaces it for good, so the next day keeps 3000 and does
  // not return to the usual goal.
  await lib.updateTodayNutrition(user, { intake_water_target: 3000 });
  at('2027-03-07', '08:00');
  expect(await today()).toMatchObject({ intake_water_target: 3000 });
  expect(
    await bench.sql(
      'select date::text, intake_water_target as goal from public.daily_input_history where user_id = $1 order by date',
      [user],
    ),
  ).toEqual([
    { date: '2027-03-05', goal: usual + 400 },
    { date: '2027-03-06', goal: 3000 },
  ]);
});

const hourly = { ...DEFAULT_REMINDER_SETTINGS.water, enabled: true, startTime: '07:00' };
const timeline = (time: string, drinks: [minute: number, ml: number][], water = hourly) =>
  lib.buildTimeline({
    water,
    drinks: drinks.map(([minOfDay, ml]) => ({ minOfDay, ml })),
    recommended: 200,
    now: new Date(`2027-03-05T${time}`),
  });

it('marks each reminder by the water around its time', () => {
  const marks = (...day: Parameters<typeof timeline>) =>
    Object.fromEntries(timeline(...day).map(({ time, status }) => [time, status]));
  // 9:45 and 10:29 belong to 10:00, 10:30 to 11:00.
  expect(marks('10:20', [[585, 150]])).toMatchObject({
    '09:00': 'past-skip',
    '10:00': 'now-done',
    '11:00': 'future',
  });
  // 50 ml at 9:45 and 50 at 10:29 add up to the 100 that count as a drink at 10:00. The 99 ml at
  // 10:30 belong to 11:00 and fall short. At 11:40 the reminder at 12:00 is 20 minutes away and
  // thus the current one.
  const halves = marks('11:40', [
    [585, 50],
    [629, 50],
    [630, 99],
  ]);
  expect(halves).toMatchObject({ '10:00': 'past-done', '11:00': 'past-skip', '12:00': 'now' });
  // Exactly halfway, both neighbours are 30 minutes away, which is not less than half the
  // interval: 10:00 is past and 11:00 still to come.
  expect(Object.values(marks('10:30', []))).not.toContain('now');
  // An end before the start gives no reminders. An interval of 0 counts as an hour, which makes 16
  // from 7:00 to 22:00. Switched off, the sample is shown: 8:00 to 22:00 every two hours, 8 in
  // all.
  expect(timeline('10:00', [], { ...hourly, endTime: '06:00' })).toEqual([]);
  expect(timeline('10:00', [], { ...hourly, intervalHours: 0 })).toHaveLength(16);
  expect(timeline('10:00', [], { ...hourly, enabled: false }).map(({ time }) => time)).toHaveLength(8);
});

// Before the start the whole day counts: 15 hours and the first reminder make 16. At 20:30 one
// full hour fits into the 90 minutes left, plus the next drink. The result never falls below 1,
// even after the end.
it.each([
  ['06:00', 16],
  ['20:30', 2],
  ['21:59', 1],
  ['23:00', 1],
])('at %s %i reminders are left', (time, left) => {
  expect(remindersLeft(hourly, new Date(`2027-03-05T${time}`))).toBe(left);
});

// 65.5 kg allow 2620 ml, which is not more than 50 above 2600, so there is no room to raise the
// goal. A missing weight counts as 60 kg, and 2300 already drunk becomes the lower end. With heart
// disease the maximum is cut to 2500, but 60 kg allow only 2400, so there the weight still
// decides.
it.each([
  [65.5, 2600, 1000, [], { max: 2620, byWeight: true, adjustable: false }],
  [null, 2000, 2300, [], { min: 2300, max: 2400, adjustable: true }],
  [65.5, 2290, 0, ['heart_disease'], { max: 2500, last: 2500, byWeight: false, adjustable: true }],
  [110, 2500, 0, ['heart_disease'], { max: 2500, byWeight: false, adjustable: false }],
  [60, 2100, 0, ['heart_disease'], { max: 2400, byWeight: true }],
])('with %s kg, a goal of %i, %i drunk and %j the goal can rise within %o', (...given) => {
  const [weight, goal, drunk, conditions, range] = given;
  expect(goalRange(weight, goal, drunk, heartsWater(conditions))).toMatchObject(range);
});
