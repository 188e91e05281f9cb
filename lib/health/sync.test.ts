/*
 * Runs the real sync against a fake store and fake timers, with the upload and the backfill
 * replaced by mocks. Signing in, starting, moving the clock and emitting events drive it; the
 * calls recorded by `upsertTodayOutput` and `runBackfill` show what was sent, for whom and for
 * which day.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { beginPeriod, endPeriod } from '@/lib/auth/signed-in-period';
import { patchAuth } from '@/lib/auth/state';
import { runBackfill } from '@/lib/health/backfill';
import { READ } from '@/lib/health/health-connect';
import { pauseHeavySync } from '@/lib/health/heavy-sync';
import { healthState, patchHealth } from '@/lib/health/state';
import { startHealthSync } from '@/lib/health/sync';
import { body, recordsOf } from '@/lib/health/test-day';
import { kv } from '@/lib/kv';
import { healthStore } from '@/lib/platform/health-store';
import { upsertTodayOutput } from '@/lib/records/activity';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_HEALTHKIT_READY, emitAppEvent, onAppEvent } from '@/lib/tab-events';

// Vitest hoists these calls above the imports, so the sync and its dynamic import of the backfill
// get the mocks.
vi.mock('@/lib/ai-service/session', () => ({ ensureAccessToken: vi.fn() }));
vi.mock('@/lib/auth/profile-update', () => ({ updateProfile: vi.fn(async () => {}) }));
vi.mock('@/lib/health/samples', () => ({ syncDaySamples: vi.fn() }));
vi.mock('@/lib/health/backfill', () => ({ runBackfill: vi.fn(async () => {}) }));
vi.mock('@/lib/records/activity', () => ({ upsertTodayOutput: vi.fn() }));

const [DAY, NEXT] = ['2027-03-04', '2027-03-05'];
const sent = () => vi.mocked(upsertTodayOutput).mock.calls.map(([user, { date }]) => [user, date]);
const play = (more: object = {}) => {
  const records = [...recordsOf(DAY), ...recordsOf(NEXT)];
  kv.setJson('health_store', { status: 3, granted: READ, records, ...more });
};
const MINUTE = 60_000;

/** Changes the state in the same order as a real sign-in. */
function signIn(id: string) {
  // The period must exist before the profile arrives, because the profile change triggers the
  // upload and the backfill schedule, which reads the current period.
  patchAuth({ user: { id } as never });
  beginPeriod(id);
  patchAuth({ profile: { ...body, id } as never });
}
function signOut() {
  patchAuth({ user: null });
  endPeriod();
  patchAuth({ profile: null });
}

let stop = () => {};
async function start() {
  stop = startHealthSync();
  // Advancing by 0 lets the promises of the first access check and upload settle.
  await vi.advanceTimersByTimeAsync(0);
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(`${DAY}T21:00`) });
  for (const tell of ['log', 'warn'] as const) vi.spyOn(console, tell).mockImplementation(() => {});
  vi.mocked(upsertTodayOutput).mockResolvedValue({ success: true, data: {} as never });
  // The state outlives a test. If it stayed authorized, the next start would see no change of
  // status and set no interval.
  patchHealth({ reading: null, status: 'unavailable' });
  signIn('anna');
  play();
});
afterEach(() => {
  // Stops first, so that the interval is cleared while the fake timers are still installed.
  stop();
  vi.restoreAllMocks();
  vi.clearAllMocks();
  vi.useRealTimers();
});

it('reads and sends today at the start, and every five minutes while nobody needs the phone', async () => {
  const ready = vi.fn();
  const off = onAppEvent(APP_EVENT_HEALTHKIT_READY, ready);
  await start();
  expect(ready).toHaveBeenCalledOnce();
  expect(sent()).toEqual([['anna', DAY]]);
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(sent()).toHaveLength(2);
  const release = pauseHeavySync();
  // Two ticks fall into the pause and are skipped, not made up for later: after the release, one
  // more tick gives three uploads.
  await vi.advanceTimersByTimeAsync(10 * MINUTE);
  expect(sent()).toHaveLength(2);
  release();
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(sent()).toHaveLength(3);
  off();
});

it('without access it leaves everybody alone', async () => {
  play({ granted: [] });
  await start();
  // The spy comes after the start, so the first access check is not counted.
  const asked = vi.spyOn(healthStore, 'status');
  await vi.advanceTimersByTimeAsync(60 * MINUTE);
  expect([sent().length, asked.mock.calls.length]).toEqual([0, 0]);
  expect(healthState.get().status).toBe('not_requested');
});

it('does not turn away a user who comes while the last one’s day is sent', async () => {
  let answer = () => {};
  // Keeps Anna's upload open until `answer` is called, so Ben signs in while it is still running.
  vi.mocked(upsertTodayOutput).mockReturnValueOnce(
    new Promise((done) => (answer = () => done({ success: true, data: {} as never }))),
  );
  await start();
  signOut();
  signIn('ben');
  answer();
  await vi.advanceTimersByTimeAsync(0);
  expect(sent()).toEqual([
    ['anna', DAY],
    ['ben', DAY],
  ]);
});

it('sends the new day after midnight, and fills in the past once a day for each user', async () => {
  await start();
  await vi.advanceTimersByTimeAsync(8000);
  // Setting the time fires no timers, so the event is emitted by hand. It clears the schedule,
  // which lets the same period run a second backfill 8 seconds after the new reading.
  vi.setSystemTime(new Date(`${NEXT}T00:00:30`));
  emitAppEvent(APP_EVENT_DAY_CHANGED);
  await vi.advanceTimersByTimeAsync(8000);
  expect(sent().at(-1)).toEqual(['anna', NEXT]);
  expect(runBackfill).toHaveBeenCalledTimes(2);

  // Ben has a period of his own, so his backfill runs although Anna's was already done that day.
  signOut();
  signIn('ben');
  await vi.advanceTimersByTimeAsync(8000);
  expect(sent().at(-1)).toEqual(['ben', NEXT]);
  expect(vi.mocked(runBackfill).mock.calls.map(([{ userId }]) => userId)).toEqual(['anna', 'anna', 'ben']);
});
