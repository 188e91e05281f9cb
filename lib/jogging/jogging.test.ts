/*
 * Runs the jogging store against a test server with a database, while the seconds are driven by
 * hand. `start` opens the page, taps once and returns the controls. The tests then let time pass,
 * stop the run, wait for the outcome and compare it with the rows in `meal_records`. Each test
 * signs in a user of its own, so rows of earlier tests do not count.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { formatTimer } from '@/lib/jogging/session';
import { saveLocalSessions } from '@/lib/jogging/tally';

let bench: Bench;
let user: string;
let createJogging: typeof import('@/lib/jogging/jogging').createJogging;

beforeAll(async () => {
  bench = await startBench();
  ({ createJogging } = await import('@/lib/jogging/jogging'));
});
afterAll(() => bench.close());
beforeEach(async () => {
  // The tally is kept on the phone and not per user, so it would carry over into the next test.
  saveLocalSessions(0);
  vi.spyOn(console, 'log').mockImplementation(() => {});
  user = await bench.signIn();
});
// A refusal that was not used up would otherwise hit the next test.
afterEach(() => bench.clearFaults());

/** Starts a run whose time passes only when `pass` is called. */
async function start(ask = async () => false) {
  const timers = new Set<{ ms: number; run: () => void }>();
  const jogging = createJogging(user, (ms, run) => {
    const timer = { ms, run };
    timers.add(timer);
    return () => void timers.delete(timer);
  });
  const close = jogging.open();
  const pass = (seconds: number) => {
    // Only the timers of one second run, so the beat stands still. The copy matters when the
    // countdown ends: that call adds the running timer to the set, and a loop over the set itself
    // would reach it within the same second.
    for (let i = 0; i < seconds; i++) for (const { ms, run } of [...timers]) if (ms === 1000) run();
  };
  // Resolves after the lookup of recent meals, when the countdown has begun or `ask` has refused.
  await jogging.tap(ask);
  return {
    jogging,
    close,
    pass,
    tap: () => jogging.tap(ask),
    phase: () => jogging.session.get().phase,
    async outcome() {
      await vi.waitFor(() => expect(jogging.store.get().outcome).not.toBeNull(), 5000);
      return jogging.store.get().outcome;
    },
  };
}

const records = () =>
  bench.sql<{ food_portion: string; calories: number }>(
    `select food_portion, calories from public.meal_records where user_id = $1`,
    [user],
  );

// Minutes are rounded down, at 6 kcal each: 299 seconds give 4 minutes and 24 kcal. At 300 the
// goal stores a row, and the stop at 420 updates that same row to 7 minutes. The tally rises at
// the goal only.
it.each([
  [59, [], 0],
  [60, [{ food_portion: '1分钟', calories: 6 }], 0],
  [299, [{ food_portion: '4分钟', calories: 24 }], 0],
  [300, [{ food_portion: '5分钟', calories: 30 }], 1],
  [420, [{ food_portion: '7分钟', calories: 42 }], 1],
  [1800, [{ food_portion: '30分钟', calories: 180 }], 1],
])('after %i seconds the journal holds %o', async (seconds, stored, tally) => {
  const run = await start();
  expect(run.phase()).toBe('prestart');
  // The first five seconds are the countdown.
  run.pass(5 + seconds);
  // At 1800 seconds the run has ended by itself, and the stop below finds nothing left to end.
  expect(run.phase()).toBe(seconds === 1800 ? 'idle' : 'running');
  run.jogging.stop();
  expect(await run.outcome()).toEqual({ seconds, logged: stored.length ? 'all' : 'none' });
  expect(await records()).toEqual(stored);
  expect(run.jogging.store.get()).toMatchObject({ tally, goals: tally });
  run.close();
});

it('tries the five minutes once more at the stop, and says what was not stored', async () => {
  const refuse = (times: number) =>
    bench.fault({ method: 'POST', path: 'rest/v1/meal_records', status: 400, times });
  // Only the request at the goal fails. A stop at 310 seconds adds no full minute and would send
  // nothing, had the goal been stored.
  refuse(1);
  const first = await start();
  first.pass(5 + 310);
  first.jogging.stop();
  expect(await first.outcome()).toMatchObject({ logged: 'all' });
  expect(await records()).toHaveLength(1);

  // Now the requests at the goal and at the stop both fail.
  refuse(2);
  const second = await start();
  second.pass(5 + 310);
  second.jogging.stop();
  expect(await second.outcome()).toMatchObject({ logged: 'none' });
  expect(await records()).toHaveLength(1);
  // Clears the old outcome at once, so the next wait sees the new one.
  second.jogging.saveAgain();
  expect(await second.outcome()).toMatchObject({ logged: 'all' });
  expect(await records()).toHaveLength(2);
});

it('holds the time while it is paused, and ends with its page', async () => {
  const run = await start();
  run.pass(5 + 250);
  await run.tap();
  run.pass(60);
  expect(run.jogging.session.get()).toEqual({ phase: 'paused', precount: 0, elapsed: 250 });
  await run.tap();
  run.pass(1);
  expect(run.jogging.session.get()).toMatchObject({ phase: 'running', elapsed: 251 });
  // Closing gives no result, so the 251 seconds are not stored although they exceed the minimum.
  run.close();
  run.pass(100);
  expect(run.phase()).toBe('idle');
  expect(await records()).toEqual([]);
});

// Water counts for 10 minutes and a meal for 20. Coffee is neither, so nobody is asked. Where
// `ask` is called it refuses, and the run stays idle.
it.each([
  ['quick_water', 9, { hasWater: true, hasMeal: false }],
  ['quick_water', 11, null],
  ['quick_juice', 15, { hasWater: false, hasMeal: true }],
  ['quick_coffee', 5, null],
])('asks after %s %i minutes ago: %o', async (source, minutes, recent) => {
  await bench.sql(
    `insert into public.meal_records (user_id, date, source, created_at) values ($1, now(), $2, now() - $3 * interval '1 minute')`,
    [user, source, minutes],
  );
  const ask = vi.fn(async () => false);
  const run = await start(ask);
  expect(ask.mock.calls).toEqual(recent ? [[recent]] : []);
  expect(run.phase()).toBe(recent ? 'idle' : 'prestart');
});

it('takes a second tap for none while it looks for recent meals', async () => {
  const run = await start();
  run.jogging.stop();
  run.close();
  // A run begins only while the page is open.
  run.jogging.open();
  const taps = [run.tap(), run.tap()];
  expect(run.jogging.store.get().starting).toBe(true);
  // The second tap returns at once, while the first still waits for the server.
  await taps[1];
  expect(run.phase()).toBe('idle');
  await taps[0];
  expect(run.phase()).toBe('prestart');
});

// The values lie on both sides of each change of format: 1769 still shows the time run, 1770 shows
// 1800 - 1770 = 30 seconds left.
it.each([
  [0, '05:00'],
  [299, '00:01'],
  [300, '05:00+'],
  [1769, '29:29+'],
  [1770, '00:30'],
])('at %i seconds the dial reads %s', (elapsed, text) => expect(formatTimer(elapsed)).toBe(text));
