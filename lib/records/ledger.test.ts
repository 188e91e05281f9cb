/*
 * Checks the ledger through the app's public functions against a real database: creating a day,
 * turning it at midnight, deleting meals, supplements and simultaneous writes. The app's modules
 * are loaded once, so their state lasts through all tests, while the user, the clock and the
 * faults are set up anew for each. Most tests raise totals or store records, inject a fault, and
 * compare the totals with what the records say. A read through today() is part of what is tested,
 * since it also turns the day and re-syncs days that were noted as doubtful.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { getDefaultNutritionData, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import type { MealRecordSource } from '@/lib/ai-service';
import { addDays } from '@/lib/dates/local-date';
import { type FoodData, foodWith } from '@/lib/nutrition/food-record';

let bench: Bench;
/**
 * These are types only and load nothing. The modules themselves are imported in beforeAll, once
 * the bench is running.
 */
let ai: typeof import('@/lib/ai-service');
let createNutritionTotals: typeof import('@/lib/today/nutrition-totals').createNutritionTotals;
let renewTodayTargets: typeof import('@/lib/records/renew-targets').renewTodayTargets;
let user: string;

beforeAll(async () => {
  bench = await startBench();
  ai = await import('@/lib/ai-service');
  ({ createNutritionTotals } = await import('@/lib/today/nutrition-totals'));
  ({ renewTodayTargets } = await import('@/lib/records/renew-targets'));
});
afterAll(() => bench.close());

beforeEach(async () => {
  // Timers stay real, because the delays of the bench and the waits in the tests have to elapse.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  at('2027-03-05', '12:00');
  user = await bench.signIn();
});
afterEach(() => {
  bench.clearFaults();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const at = (date: string, time: string) => vi.setSystemTime(new Date(`${date}T${time}:00`));

const food = (calories: number, more: Partial<FoodData> = {}): FoodData =>
  foodWith({ name: `food of ${calories}`, portion: '', calories, ...more });
/**
 * Sets every nutrient but zinc to 0, so a check-in can be followed in a single column.
 */
const dose = (zinc: number) =>
  Object.fromEntries(NUTRITION_METRICS.map(({ key }) => [key, key === 'zinc' ? zinc : 0])) as Parameters<
    typeof ai.checkInSupplement
  >[3];

/** Logs a meal like every screen: raises the totals, then stores the record. */
async function eat(foodData: FoodData, totals = createNutritionTotals(user)) {
  // Without a second argument, each call uses new totals, like a screen that was just opened.
  // Tests about a screen that stays open pass their own.
  if (!(await totals.recordMeal(foodData)).ok) return null;
  const listed = await list(foodData, 'ai_chat');
  return listed.success ? listed.data : null;
}
/**
 * Stores the record without raising the totals. Tests use it to separate the two steps of logging
 * a meal.
 */
const list = (foodData: FoodData, source: MealRecordSource) =>
  ai.insertMealRecord(user, { source, foodName: foodData.name, foodData });

async function today() {
  const result = await ai.getTodayNutrition(user);
  // Throws, so that a failed read ends the test with its error and not with a puzzling comparison.
  if (!result.success) throw new Error(result.error);
  return result.data;
}
const rows = <Row>(table: string) =>
  bench.sql<Row>(`select * from public.${table} where user_id = $1 order by date`, [user]);

describe('the row of a day', () => {
  it('has a later time after each change, also after those that the server makes at once', async () => {
    await ai.createTodayNutrition(user);
    // Reads the time as text, since a Date would cut the microseconds in which two quick changes
    // may differ.
    const change = `update public.daily_input set gi_count = 1 where user_id = $1 returning updated_at::text as time`;
    // Both updates run right after each other in one call, so their times would easily be equal if
    // the row did not ensure a later one.
    const changes = await bench.backend.db.admin(async (sql) => [
      ...(await sql<{ time: string }>(change, [user])),
      ...(await sql<{ time: string }>(change, [user])),
    ]);
    const [first, second] = changes.map(({ time }) => time);
    expect(second > first).toBe(true);
  });

  it('begins with the targets of the profile, and with the ordinary ones without them', async () => {
    // Reading a day does not create it. A user without a row gets an error that says there is no
    // data.
    expect(await ai.getTodayNutrition(user)).toEqual({ success: false, error: '暂无数据' });
    expect(await ai.createTodayNutrition(user)).toMatchObject({
      data: { ...getDefaultNutritionData(), gi_count: 0 },
    });
    // Replaces the shared variable too, so the helpers work for the user with the profile from
    // here on.
    user = await bench.signIn({
      ...{ weight: 60, height: 165, birthday: '1992-01-01', gender: 'female', activity_level: 'moderate' },
      ...{ health_goal: 'maintain', health_conditions: ['hypertension'] },
    });
    expect(await ai.createTodayNutrition(user)).toMatchObject({
      data: { intake_calories_target: 2007, intake_sodium_target: 1500, intake_copper_target: 900 },
    });
  });

  it('is not made a second time after a failed read, nor when another device was faster', async () => {
    await ai.createTodayNutrition(user);
    // A read that failed must not be taken for a day without a row, or a new row could replace
    // totals that exist.
    bench.fault({ method: 'GET', path: 'rest/v1/daily_input?', status: 500 });
    expect(await createNutritionTotals(user).recordMeal(food(100))).toMatchObject({ ok: false });
    // The read finds no row, as if the other device had not created it yet.
    bench.fault({ method: 'GET', path: 'rest/v1/daily_input?', status: 200, body: [] });
    // The app tries to create the row, finds that it exists, and adds to it.
    expect(await createNutritionTotals(user).recordMeal(food(100))).toEqual({ ok: true });
    // There is one row, and it holds 100 and not 200, so the refused attempt above has left
    // nothing.
    expect(await rows('daily_input')).toMatchObject([{ intake_calories_current: 100 }]);
  });

  it('keeps what another device adds between our read and our write', async () => {
    await ai.createTodayNutrition(user);
    // Holds our write back after our read, which opens a gap for the other device.
    bench.fault({ method: 'PATCH', path: 'rest/v1/daily_input?', delayMs: 300 });
    const ours = createNutritionTotals(user).recordMeal(food(100));
    // Our request is on its way by now, computed from a total of 0, and is not applied before 300
    // ms have passed.
    await new Promise((resolve) => setTimeout(resolve, 100));
    vi.setSystemTime(Date.now() + 1000);
    await bench.sql('update public.daily_input set intake_calories_current = 50 where user_id = $1', [user]);
    expect(await ours).toEqual({ ok: true });
    // 50 + 100 = 150. A write that ignored the change in between would leave 100.
    expect((await today()).intake_calories_current).toBe(150);
  });
});

describe('at midnight', () => {
  it('a screen that was open keeps both days right', async () => {
    at('2027-03-05', '23:59');
    // Created before midnight and used again after it, so nothing it remembers of the old day may
    // reach the new one.
    const screen = createNutritionTotals(user);
    await eat(food(500, { gi: 60 }), screen);
    // A target that the user changes must stay with the old day and also carry over to the new
    // one.
    await ai.updateTodayNutrition(user, { intake_water_target: 2400 });

    at('2027-03-06', '00:01');
    await eat(food(80, { gi: 30 }), screen);
    // Both days share these values: the water target carries over, while the GI count starts again
    // and reaches 1 with the one food of each day.
    const day = { intake_water_target: 2400, gi_count: 1 };
    expect(await today()).toMatchObject({ date: '2027-03-06', intake_calories_current: 80, ...day });
    // The table holds the current day only. The old row has moved to the history.
    expect(await rows('daily_input')).toHaveLength(1);
    expect(await ai.getHistoryNutrition(user, '2027-03-05')).toMatchObject({
      data: { intake_calories_current: 500, intake_avg_gi_current: 60, ...day },
    });
  });

  it('a meal that is listed after it counts for the new day only', async () => {
    at('2027-03-05', '23:59');
    // Raises the totals of the 5th. The record follows a minute later and gets the date of the
    // 6th.
    await createNutritionTotals(user).recordMeal(food(500));
    at('2027-03-06', '00:00');
    await list(food(500), 'ai_chat');
    expect(await today()).toMatchObject({ date: '2027-03-06', intake_calories_current: 500 });
    // The 500 were in the old day's totals without a record there. They are taken off, so the meal
    // does not count twice.
    expect(await ai.getHistoryNutrition(user, '2027-03-05')).toMatchObject({
      data: { intake_calories_current: 0 },
    });
  });

  it('a past day keeps totals that no record explains, unless its last meal is deleted', async () => {
    const totals = createNutritionTotals(user);
    // Raises the totals by 120 kcal without storing a record, so adding up the records would give
    // 0.
    await totals.addJuice('apple');
    at('2027-03-06', '08:00');
    await today();
    const past = async (date: string) => {
      const day = await ai.getHistoryNutrition(user, date);
      return day.success && day.data.intake_calories_current;
    };
    expect(await past('2027-03-05')).toBe(120);

    const meal = await eat(food(500));
    at('2027-03-07', '08:00');
    // The archive refuses the day at first and accepts it only after the deletion.
    bench.fault({ path: 'daily_input_history', status: 503, times: 2 });
    await today();
    // The deletion happens while the 6th still waits to be archived, so its kept copy contains the
    // 500 of a meal that is gone.
    await ai.deleteMealRecord(user, meal!.id, meal!);
    await today();
    // A day without records normally keeps its totals when it is archived. Here the deletion has
    // to win, or the 500 would stay for good.
    expect(await past('2027-03-06')).toBe(0);
  });

  it('targets of which nobody knows whom they were made for are made anew, but only for the next day', async () => {
    user = await bench.signIn({
      ...{ weight: 60, height: 165, birthday: '1992-01-01', gender: 'female', activity_level: 'moderate' },
      ...{ health_goal: 'maintain', health_conditions: [] },
    });
    await ai.createTodayNutrition(user);
    // Notes the target that belongs to the profile, to compare it with what the next day brings.
    const { intake_calories_target: own } = await today();
    await ai.updateTodayNutrition(user, { intake_calories_target: 3274, intake_water_target: 2500 });
    // The row as earlier versions of the app have left it, and as a later one might write it
    for (const change of [
      'targets_for = null',
      `targets_for = '{"weight": 60, "goal": "muscles"}'`,
      `replaced_targets = '{"intake_fat_target": 50}'`,
    ]) {
      await bench.sql(
        `update public.daily_input set intake_calories_target = 3274, ${change} where user_id = $1`,
        [user],
      );
      // Renewing leaves today's number alone, because it is unknown whether the user chose it.
      await renewTodayTargets(user);
      expect(await today()).toMatchObject({ intake_calories_target: 3274 });
      // Moves on by one day in each round, so each change meets a day of its own.
      at(addDays((await today()).date, 1), '08:00');
      // The new day returns to the profile's targets. The 2500 for water is dropped as well.
      expect(await today()).toMatchObject({ intake_calories_target: own, intake_water_target: 2100 });
    }
  });

  it('a day that the archive refuses is kept until it takes it', async () => {
    await eat(food(500));
    at('2027-03-06', '08:00');
    bench.fault({ path: 'daily_input_history', status: 503, times: 2 });
    // The new day begins although the old one could not be archived. The user does not have to
    // wait for that.
    expect(await today()).toMatchObject({ date: '2027-03-06', intake_calories_current: 0 });
    // Until the archive accepts it, the old day is in neither state on the server's history table,
    // and this phone has to keep it.
    expect(await rows('daily_input_history')).toEqual([]);
    // The next read tries the archive again, now without a fault.
    await today();
    expect(await rows('daily_input_history')).toMatchObject([
      { date: '2027-03-05', intake_calories_current: 500 },
    ]);
  });
});

it('no meal takes the day below what was eaten, nor beyond all measure', async () => {
  await eat(food(300));
  // The negative meal is accepted but counts as 0, so the total stays at 300.
  await eat(food(-500));
  expect(await today()).toMatchObject({ intake_calories_current: 300 });
  // The number is finite but far beyond any meal. Both steps refuse it, the totals as well as the
  // record.
  const feast = food(1e308);
  expect(await createNutritionTotals(user).recordMeal(feast)).toMatchObject({ ok: false });
  expect(await list(feast, 'ai_chat')).toMatchObject({ success: false });
  expect(await today()).toMatchObject({ intake_calories_current: 300 });
  // An older version of the app could store negative energy.
  await bench.sql('update public.meal_records set calories = -500 where user_id = $1 and calories = 0', [
    user,
  ]);
  // Has the server add up the records, which must ignore the negative value: 300 + 0, not 300 -
  // 500.
  await ai.syncDailyInputFromMeals(user);
  expect(await today()).toMatchObject({ intake_calories_current: 300 });
});

describe('deleting a meal', () => {
  it('takes it off once, and off its own day only', async () => {
    const [first, second] = [await eat(food(300)), await eat(food(200))];
    expect(await ai.deleteMealRecord(user, first!.id, first!)).toEqual({ success: true });
    // Deleting a meal that is already gone succeeds too, but takes nothing off a second time: 500
    // - 300 = 200.
    expect(await ai.deleteMealRecord(user, first!.id, first!)).toEqual({ success: true });
    expect((await today()).intake_calories_current).toBe(200);

    at('2027-03-06', '08:00');
    await eat(food(90));
    // The meal belongs to the 5th, so the 90 of the new day stay untouched.
    expect(await ai.deleteMealRecord(user, second!.id, second!)).toEqual({ success: true });
    expect((await today()).intake_calories_current).toBe(90);
  });

  it('leaves what the other records hold, also of totals that held more', async () => {
    // The second meal stays on record and is what the total must come down to.
    const [first] = [await eat(food(300)), await eat(food(200))];
    // Lifts the total above the 500 that the records explain.
    await bench.sql('update public.daily_input set intake_calories_current = 900 where user_id = $1', [user]);
    expect(await ai.deleteMealRecord(user, first!.id, first!)).toEqual({ success: true });
    // The day is added up from the records that remain, which gives 200. Subtracting would give
    // 900 - 300 = 600.
    expect((await today()).intake_calories_current).toBe(200);
  });

  it('succeeds once the meal is gone, and the totals follow', async () => {
    const meal = await eat(food(300));
    // Refuses one write of the totals. The deletion does not depend on it, and the next read has
    // them right.
    bench.fault({ method: 'PATCH', path: 'rest/v1/daily_input?', status: 500 });
    expect(await ai.deleteMealRecord(user, meal!.id, meal!)).toEqual({ success: true });
    expect((await today()).intake_calories_current).toBe(0);
  });

  it('fails while the meal is still there', async () => {
    const meal = await eat(food(300));
    // The record could not be removed, so the error reaches the caller and the total keeps the
    // 300.
    bench.fault({ method: 'DELETE', path: 'meal_records', status: 500 });
    expect(await ai.deleteMealRecord(user, meal!.id, meal!)).toEqual({ success: false, error: 'HTTP 500' });
    expect((await today()).intake_calories_current).toBe(300);
  });
});

it('lists every day with a meal, however many meals there are', async () => {
  // Integer division puts three meals on each day, so 3000 rows cover 1000 days, from 2027-03-05
  // back to 999 days earlier.
  await bench.sql(
    `insert into public.meal_records (user_id, date, source)
     select $1, '2027-03-05'::date - n / 3, 'ai_chat' from generate_series(0, 2999) n`,
    [user],
  );
  const { dates } = await ai.getMealRecordDates(user);
  // Equal length and set size show that no day is listed twice, and the last entry shows that the
  // list was not cut short.
  expect([dates.length, new Set(dates).size, dates[0], dates.at(-1)]).toEqual([
    1000,
    1000,
    '2027-03-05',
    '2024-06-09',
  ]);
});

async function addSupplement(name: string): Promise<string> {
  const [{ id }] = await bench.sql<{ id: string }>(
    'insert into public.user_supplements (user_id, name, dosage) values ($1, $2, $3) returning id',
    [user, name, '1 tablet'],
  );
  return id;
}

describe('supplement check-ins', () => {
  it('count once a slot, and come off with what they had added', async () => {
    const pill = await addSupplement('Zinc');
    // The second check-in for the same slot succeeds, but its 10 are not added again. With the 5
    // at night the total is 15.
    for (let i = 0; i < 2; i++) {
      expect(await ai.checkInSupplement(user, pill, 'morning', dose(10))).toMatchObject({ success: true });
    }
    await ai.checkInSupplement(user, pill, 'night', dose(5));
    expect((await today()).intake_zinc_current).toBe(15);
    expect(await ai.getSupplementIntakeSummary(user)).toMatchObject([
      { name: 'Zinc', checkins: 2, activeDays: 1, totalPeriodDays: 7, nutritionTotal: { zinc: 15, iron: 0 } },
    ]);
    expect(await ai.uncheckSupplement(user, pill, 'morning')).toEqual({ success: true });
    // Taking the same slot back again is no error and subtracts nothing, so 15 - 10 = 5 remains.
    expect(await ai.uncheckSupplement(user, pill, 'morning')).toEqual({ success: true });
    expect((await today()).intake_zinc_current).toBe(5);
    expect(await ai.getSupplementContextString(user)).toBe('- Zinc 1 tablet');
  });

  it('of yesterday that are taken back past midnight leave yesterday, not today', async () => {
    const pill = await addSupplement('Zinc');
    at('2027-03-05', '23:59');
    for (const slot of ['noon', 'night']) await ai.checkInSupplement(user, pill, slot, dose(10));
    at('2027-03-06', '00:01');
    // Uses the same pill and slot on the new day with another dose, so only the date tells the two
    // entries apart.
    await ai.checkInSupplement(user, pill, 'night', dose(3));
    // The date names the day to take the dose from: yesterday goes from 20 to 10, and today keeps
    // its 3.
    expect(await ai.uncheckSupplement(user, pill, 'night', '2027-03-05')).toEqual({ success: true });
    expect((await today()).intake_zinc_current).toBe(3);
    expect(await ai.getHistoryNutrition(user, '2027-03-05')).toMatchObject({
      data: { intake_zinc_current: 10 },
    });
  });

  it('that could not be added are told so, and the totals follow the log', async () => {
    const pill = await addSupplement('Zinc');
    await ai.createTodayNutrition(user);
    // The log entry is stored, but adding the dose to the totals fails. The result therefore
    // reports an error together with the id of the entry.
    bench.fault({ method: 'PATCH', path: 'rest/v1/daily_input?', status: 500 });
    expect(await ai.checkInSupplement(user, pill, 'noon', dose(10))).toEqual({
      success: false,
      error: '营养累加失败（打卡已记录，请下拉刷新）',
      logId: expect.any(Number),
    });
    // The next read adds the day up from the log, so the dose appears although its addition was
    // refused.
    expect((await today()).intake_zinc_current).toBe(10);
  });
});

it('additions at once from two screens all count, even while no re-sync gets through', async () => {
  // With no re-sync, nothing can repair a lost addition afterwards. The sums must be right from
  // the writes alone.
  bench.fault({ path: 'sync_daily_input', status: 500, times: Infinity });
  bench.fault({ method: 'PATCH', path: 'rest/v1/daily_input?', delayMs: 20, times: 5 });
  const screens = [createNutritionTotals(user), createNutritionTotals(user)];
  // The indices 0, 3, 6 and 9 add water, 4 * 100 = 400. The other six log 10 kcal each, which
  // makes 60.
  await Promise.all(
    Array.from({ length: 10 }, (_, i) =>
      i % 3 ? screens[i % 2].recordMeal(food(10)) : screens[i % 2].addWater(100),
    ),
  );
  expect(await today()).toMatchObject({ intake_calories_current: 60, intake_water_current: 400 });
});

it('thirty writes at once, some late and some refused, end in what the records say', async () => {
  const pills = await Promise.all(['a', 'b', 'c', 'd', 'e'].map(addSupplement));
  // These meals are stored before any fault is set, so that the deletions below have something to
  // remove.
  const old = [await eat(food(11)), await eat(food(13)), await eat(food(17)), await eat(food(19))];
  await ai.checkInSupplement(user, pills[4], 'noon', dose(3));

  const screens = [createNutritionTotals(user), createNutritionTotals(user)];
  // Each fault meets whichever matching requests come first, so which meals fail is left open. The
  // checks at the end hold for any outcome.
  for (const fault of [
    { method: 'PATCH', path: 'rest/v1/daily_input?', status: 503, times: 2 },
    { method: 'PATCH', path: 'rest/v1/daily_input?', delayMs: 80, times: 3 },
    { method: 'POST', path: 'rest/v1/meal_records', status: 500, times: 2 },
    { method: 'POST', path: 'rest/v1/meal_records', delayMs: 60, times: 2 },
    { method: 'POST', path: 'sync_daily_input', status: 500, times: 2 },
    { method: 'DELETE', path: 'meal_records', status: 500 },
    { method: 'POST', path: 'supplement_intake_log', delayMs: 50 },
    { method: 'GET', path: 'rest/v1/daily_input?', cut: true },
  ]) {
    bench.fault(fault);
  }
  const foods = Array.from({ length: 12 }, (_, i) =>
    eat(food(100 + i, { gi: 40 + i, water: 10, saturatedFat: 0.1 }), screens[i % 2]),
  );
  // A drink counts as logged only if both the totals and the record succeeded.
  const waters = Array.from({ length: 8 }, async (_, i) => {
    const water = food(0, { water: 100 + i, isWaterOnly: true });
    return (await screens[i % 2].addWater(water.water)) && (await list(water, 'quick_water')).success;
  });
  // These are 4 + 1 + 4 + 1 = 10 writes, next to 12 meals and 8 drinks.
  const rest = [
    ...pills.slice(0, 4).map((pill, i) => ai.checkInSupplement(user, pill, 'morning', dose(i + 1))),
    ai.uncheckSupplement(user, pills[4], 'noon'),
    ...old.map((meal) => ai.deleteMealRecord(user, meal!.id, meal!)),
    ai.checkInSupplement(user, pills[4], 'night', dose(7)),
  ];
  const [eaten, drunk] = await Promise.all([Promise.all(foods), Promise.all(waters), Promise.all(rest)]);
  expect(foods.length + waters.length + rest.length).toBe(30);

  // Adds up what is really on record, which is the measure for the totals below.
  const [said] = await bench.sql<Record<string, number>>(
    `select count(*)::int as meals, sum(calories) as calories, sum(water) as water, sum(saturated_fat) as fat,
       count(*) filter (where gi > 0)::int as with_gi,
       (select sum(zinc) from public.supplement_intake_log where user_id = $1) as zinc
     from public.meal_records where user_id = $1`,
    [user],
  );
  // Every meal that a screen reported as logged is there. One deletion was refused.
  expect(said.meals).toBe([...eaten, ...drunk].filter(Boolean).length + 1);
  // Makes sure that enough meals got through, since the comparisons would also hold if nearly all
  // had failed.
  expect(eaten.filter(Boolean).length).toBeGreaterThan(6);
  // Reading re-syncs the days that the failed writes left in doubt, so the totals are compared
  // after that.
  const row = await today();
  expect(row).toMatchObject({
    intake_calories_current: said.calories,
    intake_water_current: said.water,
    intake_zinc_current: said.zinc,
    gi_count: said.with_gi,
  });
  // Sums of 0.1 depend on the order of adding in floating point, so an exact comparison could fail
  // in the last digits.
  expect(row.intake_saturated_fat_current).toBeCloseTo(said.fat);
});
