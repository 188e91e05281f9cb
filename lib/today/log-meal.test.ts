/*
 * Runs logMeal against the test bench and checks both what the shared day store shows and what the
 * database holds. Each test begins with a signed-in user whose day is followed and loaded, logs
 * meals, and then polls, because logMeal resolves before its follow-up updates are done. One
 * helper records the requests that are sent, so that their number and order can be checked as
 * well.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { foodWith, waterFood } from '@/lib/nutrition/food-record';

let bench: Bench;
let lib: Awaited<ReturnType<typeof load>>;
let user: string;
let unfollow = () => {};

/**
 * Imported dynamically, because beforeAll calls this only once startBench has resolved. A static
 * import would evaluate these modules before the bench is up.
 */
async function load() {
  const [day, log] = await Promise.all([import('@/lib/today/day'), import('@/lib/today/log-meal')]);
  return { ...day, ...log };
}

beforeAll(async () => {
  bench = await startBench();
  lib = await load();
}, 60_000);
afterAll(() => bench.close());

beforeEach(async () => {
  // logMeal writes a line to the console when the day is not raised, which the refusal tests
  // provoke on purpose.
  vi.spyOn(console, 'log').mockImplementation(() => {});
  user = await bench.signIn();
  unfollow = lib.dayOf(user).follow();
  await lib.dayOf(user).load();
});
afterEach(() => {
  unfollow();
  bench.clearFaults();
  vi.restoreAllMocks();
});

const log = (kcal: number) => {
  // Each latte brings 200 ml of water, whatever its calories, so two of them show as 400.
  const foodData = foodWith({ name: 'Latte', portion: '', calories: kcal, water: 200 });
  return lib.logMeal(user, { source: 'quick_coffee', foodName: 'Latte', foodData });
};
const shown = () => {
  const { row } = lib.dayOf(user).store.get();
  return [row?.intake_calories_current, row?.intake_water_current];
};
const shows = (...day: number[]) => vi.waitFor(() => expect(shown()).toEqual(day), 10_000);
const stored = async () => {
  // The casts to int give plain numbers, which toEqual can compare with literals.
  const [row] = await bench.sql<{ kcal: number; ml: number; meals: number }>(
    `select intake_calories_current::int as kcal, intake_water_current::int as ml,
       (select count(*)::int from public.meal_records where user_id = $1) as meals
     from public.daily_input where user_id = $1`,
    [user],
  );
  return row;
};

/** Lists the requests that are sent from now on. */
function listRequests(): string[] {
  const sent: string[] = [];
  // Taken before the spy is installed. A call to globalThis.fetch inside the mock would reach the
  // mock again.
  const send = globalThis.fetch;
  vi.spyOn(globalThis, 'fetch').mockImplementation((url, request) => {
    // The match ends at the question mark, so a PATCH to `rest/v1/daily_input?...` is listed as
    // `PATCH daily_input`, while `rpc/...` keeps its slash.
    sent.push(`${request?.method} ${/v1\/([\w/]+)/.exec(String(url))?.[1]}`);
    return send(url, request);
  });
  return sent;
}

it('asks for nothing twice, and waits for the day and the record only', async () => {
  await log(100);
  await shows(100, 200);
  await lib.dayOf(user).readNutritionContext();

  const sent = listRequests();
  await log(50);
  expect(sent.slice(0, 2)).toEqual(['PATCH daily_input', 'POST meal_records']);
  await shows(150, 400);
  await lib.dayOf(user).readNutritionContext();
  // Sorted, since the order of the follow-up requests is not fixed. A request sent twice would
  // make the list longer and fail here.
  expect(sent.slice(2).sort()).toEqual([
    'GET daily_input',
    'GET meal_records',
    'PATCH daily_evaluation_cache',
    'POST rpc/sync_daily_input_from_meals',
  ]);
});

it('lets no re-sync of an earlier meal take back a day whose record is on its way', async () => {
  const sent = listRequests();
  // The delay keeps the first record under way while the second meal is logged.
  bench.fault({ method: 'POST', path: 'rest/v1/meal_records', delayMs: 200 });
  const first = log(100);
  await vi.waitFor(() => expect(sent).toContain('POST meal_records'));
  await Promise.all([first, log(50)]);
  const meal = ['PATCH daily_input', 'POST meal_records'];
  // Reads and the cache update are filtered out. A re-sync sent between the two meals would appear
  // as `POST rpc/...` among these four and break the pairs.
  expect(sent.filter((request) => /^(PATCH daily_input|POST (meal|rpc))/.test(request)).slice(0, 4)).toEqual([
    ...meal,
    ...meal,
  ]);
  await shows(150, 400);
});

it.each([
  { refused: 'the day', fault: { method: 'PATCH', path: 'rest/v1/daily_input?', status: 500 } },
  { refused: 'the day, whose answer is lost', fault: { method: 'PATCH', path: 'daily_input?', lost: true } },
  { refused: 'the record', fault: { method: 'POST', path: 'rest/v1/meal_records', status: 400 } },
])('after a refusal of $refused the day is right again, here and on the server', async ({ fault }) => {
  await log(100);
  await shows(100, 200);
  bench.fault(fault);
  expect(await log(70)).toMatchObject({ success: false });
  bench.fault(fault);
  const foodData = waterFood('Water', '250 ml', 250);
  const glass = lib.logMeal(user, { source: 'quick_water', foodName: 'Water', foodData });
  // Checked before the answer is awaited: the 250 ml are shown at once on top of 200, and nothing
  // of the refused latte is left.
  expect(shown()).toEqual([100, 450]);
  expect(await glass).toMatchObject({ success: false });
  await shows(100, 200);
  // Polled, because the correction goes on after logMeal has returned. Only the first latte has a
  // record.
  await vi.waitFor(async () => expect(await stored()).toEqual({ kcal: 100, ml: 200, meals: 1 }), 10_000);
});
