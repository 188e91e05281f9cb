/*
 * Runs the whole backfill against a test backend and a health store whose contents are set through
 * the key-value store, then checks the rows, the readings and the notes kept between runs. A test
 * signs in first, because the helpers that insert or query data use the shared `user` that
 * `signIn` sets. It then fills the store with `play`, calls `runBackfill` and waits with
 * `archived`. Days are counted backwards from a fixed `TODAY`, so 1 to 7 are the recent days that
 * each run renews and 8 onwards are the older ones that it fills in.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { addDays } from '@/lib/dates/local-date';
import { READ } from '@/lib/health/health-connect';
import { body, energyWith, measured, recordsOf } from '@/lib/health/test-day';
import { kv } from '@/lib/kv';
import { healthStore, NOT_ALLOWED } from '@/lib/platform/health-store';

// Without this, each batch would really pause for 400 to 1500 ms. The module's other functions
// stay real.
vi.mock('@/lib/utils/wait', async (original) => ({ ...(await original<object>()), wait: async () => {} }));

const TODAY = '2027-03-05';
const ago = (days: number) => addDays(TODAY, -days);

let bench: Bench;
let runBackfill: typeof import('@/lib/health/backfill').runBackfill;
let auth: typeof import('@/lib/auth/signed-in-period') & typeof import('@/lib/auth/state');
let user: string;

beforeAll(async () => {
  bench = await startBench();
  ({ runBackfill } = await import('@/lib/health/backfill'));
  auth = { ...(await import('@/lib/auth/signed-in-period')), ...(await import('@/lib/auth/state')) };
});
afterAll(() => bench.close());

/**
 * Replaces the whole entry, so a later call also ends an earlier `failing`. `more` is spread last
 * and can therefore override `granted` or `records`.
 */
const play = (days: number[], more: object = {}) =>
  kv.setJson('health_store', {
    status: 3,
    granted: READ,
    records: days.flatMap((day) => recordsOf(ago(day))),
    ...more,
  });

/**
 * With the default, the plan reaches from day 1 to day 40, the day of joining included.
 */
async function signIn(joined = ago(40)) {
  user = await bench.signIn();
  auth.patchAuth({ profile: { ...body, created_at: `${joined}T12:00:00` } as never });
  return auth.beginPeriod(user);
}

const eat = (day: number, kcal: number) =>
  bench.sql(`insert into daily_input_history (user_id, date, intake_calories_current) values ($1, $2, $3)`, [
    user,
    ago(day),
    kcal,
  ]);
/**
 * The keys are whole numbers, which JavaScript lists in ascending order, so tests can compare
 * `Object.keys` although the query does not sort.
 */
const rows = async () =>
  Object.fromEntries(
    (
      await bench.sql<{ ago: number; row: Record<string, unknown> }>(
        `select $2::date - date as ago, to_json(h) as row from daily_output_history h where user_id = $1`,
        [user, TODAY],
      )
    ).map(({ ago: day, row }) => [day, row]),
  );
const sampledDays = async () =>
  (
    await bench.sql<{ ago: number }>(
      `select distinct $2::date - date as ago from health_samples where user_id = $1 order by 1`,
      [user, TODAY],
    )
  ).map(({ ago: day }) => day);
/** Waits until this many days are archived, because `runBackfill` does not wait for that. */
const archived = (days: number) =>
  vi.waitFor(async () => expect(Object.keys(await rows())).toHaveLength(days));
const empty = () => kv.getJson('backfill_empty_v1');

beforeEach(() => {
  // Only `Date` is faked. Real timers keep running, which `vi.waitFor` needs for its retries.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${TODAY}T12:00:00`) });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  for (const key of kv.keys()) kv.remove(key);
});
afterEach(() => {
  bench.clearFaults();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it('fills in days with what was eaten on them, and asks no more for empty ones', async () => {
  const period = await signIn();
  await eat(3, 1800);
  await eat(20, 2600);
  play([3, 20]);
  await runBackfill(period);
  await archived(2);
  const filled = await rows();
  expect(filled[3]).toMatchObject({ ...measured, ...energyWith(1800) });
  expect(filled[20]).toMatchObject({ ...measured, ...energyWith(2600) });
  expect(await sampledDays()).toEqual([3, 20]);
  // Days 8 and 40 are the two ends of the range that `fill` handles. Empty days among the last
  // seven are not noted, because `renew` reads them in every run anyway.
  expect(empty()).toMatchObject({ out: expect.arrayContaining([ago(8), ago(40)]), softOut: {} });
  expect(kv.get('backfill_last_date_v3')).toBe(TODAY);

  const asked = vi.spyOn(healthStore, 'status');
  // The date stored by the first run makes this one return before it asks the store anything.
  await runBackfill(period);
  expect(asked).not.toHaveBeenCalled();
});

/**
 * Three recent days, which go through `renew`, and five older ones, which go through `fill`.
 */
const DAYS = [1, 2, 3, 9, 10, 11, 12, 13];

async function eatAll() {
  for (const day of DAYS) await eat(day, 1800);
  // Day 2 already has a row. Its 12000 steps must survive the merge with the measured ones, and
  // its total of 9 shows whether the row was touched.
  await bench.sql(
    `insert into daily_output_history (user_id, date, steps_count, tdee_total) values ($1, $2, 12000, 9)`,
    [user, ago(2)],
  );
}
async function expectAll() {
  await archived(DAYS.length);
  const { 2: stored, ...others } = await rows();
  for (const row of Object.values(others)) expect(row).toMatchObject({ ...measured, ...energyWith(1800) });
  expect(stored).toMatchObject({ ...measured, steps_count: 12000 });
  expect(await sampledDays()).toEqual(DAYS);
}
/**
 * Removes only the date of the last run, which would otherwise end the run at once. The notes
 * about empty and refused days stay.
 */
const nextRun = (period: Parameters<typeof runBackfill>[0]) => {
  kv.remove('backfill_last_date_v3');
  return runBackfill(period);
};

it('leaves the days that the phone did not answer for to the next run', async () => {
  const period = await signIn();
  await eatAll();
  // Only 9, 11 and 13 add to the count of failures, and readable days set it back to 0, so the run
  // does not reach the limit of 6.
  play(DAYS, { failing: [1, 3, 9, 11, 13].map(ago) });
  await runBackfill(period);
  await archived(3);
  expect(Object.keys(await rows())).toEqual(['2', '10', '12']);
  // Half of all kinds fail, so no day can be read completely.
  play(DAYS, { failing: READ.filter((_, order) => order % 2) });
  await nextRun(period);
  expect(Object.keys(await rows())).toEqual(['2', '10', '12']);
  play(DAYS);
  await nextRun(period);
  await expectAll();
});

it.each(['daily_input_history', 'daily_output_history'])(
  'archives nothing while the server does not tell its %s',
  async (path) => {
    const period = await signIn();
    await eatAll();
    play(DAYS);
    bench.fault({ method: 'GET', path: `rest/v1/${path}`, status: 500, times: Infinity });
    await runBackfill(period);
    // Older days are left out because `fill` needs the intake but not the stored row, so it may
    // still add them while only `daily_output_history` fails.
    const recent = Object.entries(await rows()).filter(([day]) => Number(day) < 8);
    expect(recent).toMatchObject([['2', { steps_count: 12000, tdee_total: 9, calorie_deficit: null }]]);
    bench.clearFaults();
    await nextRun(period);
    await expectAll();
  },
);

it('leaves a store alone that answers no more questions, and goes on at the next start', async () => {
  const period = await signIn();
  play(DAYS, { failing: READ });
  const asked = vi.spyOn(healthStore, 'total');
  await runBackfill(period);
  // Failures of recent days do not count. Days 8 to 10 bring the count to 3 and days 11 to 13 to
  // 6, so the run ends before day 14.
  expect(asked.mock.calls.some(([, { startTime }]) => startTime < `${ago(20)}T`)).toBe(false);
  play(DAYS);
  // `nextRun` is not needed here, since a run that gave up does not store its date.
  await runBackfill(period);
  await archived(DAYS.length);
});

it('sends the readings of a day again of which the server has refused some', async () => {
  const period = await signIn();
  // More readings than fit into one request.
  const beats = Array.from({ length: 600 }, (_, minute) => ({
    recordType: 'BloodGlucose',
    time: new Date(Date.parse(`${ago(20)}T08:00`) + minute * 60_000).toISOString(),
    level: { inMilligramsPerDeciliter: 100 },
  }));
  play([], { records: beats });
  const count = async () =>
    (await bench.sql('select 1 from health_samples where user_id = $1', [user])).length;
  bench.fault({ method: 'POST', path: 'rest/v1/health_samples', status: 500, times: 1 });
  await runBackfill(period);
  // The refused request held 500 of the 600 readings. The other 100 arrived.
  expect(await count()).toBe(100);
  await archived(1);
  // The day has a row and some readings by now, so only its entry in `begun` brings it back into
  // the plan. A count of 600 also shows that the first 100 are not doubled.
  await nextRun(period);
  expect(await count()).toBe(600);
  expect(empty()).toMatchObject({ begun: [] });
});

it('looks again at empty days when more may be read, and at none while nothing may be', async () => {
  const period = await signIn();
  play([20], { granted: ['Weight'] });
  await runBackfill(period);
  expect(empty()).toMatchObject({ out: expect.arrayContaining([ago(20)]) });
  play([20], { granted: [] });
  // With no readable kind, the check for new kinds finds none, so day 20 stays noted as empty. In
  // the run after this one, `READ` brings kinds that the notes lack, and the lists of empty days
  // are dropped.
  await nextRun(period);
  play([20]);
  await nextRun(period);
  await archived(1);
});

it('asks for a week no more for what the phone keeps to itself', async () => {
  const period = await signIn();
  play([35, 36]);
  // Taken before the spy replaces it, so that the mock can pass open days on without calling
  // itself.
  const { total } = healthStore;
  const midnight = (days: number) => new Date(`${ago(days)}T00:00`).toISOString();
  const refuse = vi.spyOn(healthStore, 'total').mockImplementation((type, range) => {
    const open = range.startTime >= midnight(30);
    return open ? total(type, range) : Promise.reject(Object.assign(new Error(), { code: NOT_ALLOWED }));
  });
  await runBackfill(period);
  // Day 31 is the first one older than 30 days and so the first whose refusal is noted. The times
  // match exactly because the clock stands still.
  expect(empty()).toMatchObject({ softOut: { [ago(35)]: Date.now(), [ago(31)]: Date.now() } });
  refuse.mockClear();
  await nextRun(period);
  // Days 8 to 30 are noted as empty and the older ones as refused less than a week ago, so only
  // the recent days are requested.
  expect(refuse.mock.calls.every(([, range]) => range.endTime > midnight(8))).toBe(true);
});

it('stops without a trace when its user leaves, and the next one gets their own', async () => {
  const first = await signIn();
  const leaver = user;
  play(DAYS);
  const running = runBackfill(first);
  // Waits for the first rows, so that the user leaves in the middle of the run.
  await vi.waitFor(async () => expect(Object.keys(await rows())).not.toHaveLength(0));
  auth.endPeriod();
  // Clears what the run had noted so far. If the entry exists again later, the old run has saved
  // after the sign-out.
  kv.remove('backfill_empty_v1');
  const second = await signIn();
  // The old run ends only after the next user has signed in, so anything it still stored would
  // affect them.
  await running;
  expect(kv.get('backfill_last_date_v3')).toBeNull();
  expect(empty()).toBeNull();
  await runBackfill(second);
  await archived(DAYS.length);
  const left = await bench.sql('select date from daily_output_history where user_id = $1', [leaver]);
  expect(left.length).toBeLessThan(DAYS.length);
});

// The range ends yesterday and includes its first day. A meal on day 400 lies beyond the limit of
// 365 and is ignored, while one on day 90 moves the start back from day 30. For someone who joined
// today, the start lies after yesterday and the list is empty.
describe('the days to look at', () => {
  it.each([
    ['a year at most', { joined: ago(500), oldestMeal: ago(400) }, 365],
    ['since the user came', { joined: ago(30) }, 30],
    ['since the oldest meal', { joined: ago(30), oldestMeal: ago(90) }, 90],
    ['none for a new user', { joined: TODAY }, 0],
  ])('%s', async (_, since, count) => {
    const { daysSince } = await import('@/lib/health/backfill-plan');
    // A bare date would be parsed as midnight UTC, which is still the day before in time zones
    // west of it. Noon without a zone is local time and keeps the day.
    const joined = `${since.joined}T12:00:00`;
    expect(daysSince({ today: TODAY, ...since, joined })).toHaveLength(count);
  });
});
