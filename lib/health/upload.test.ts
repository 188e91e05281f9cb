/*
 * Takes a day's records from the phone's health store to the row sent to the server, whose calls
 * are mocks. `play` fills the store, `checkAccess` reads it into the shared health state, and an
 * upload's `run` sends what that state holds, so the order matters. The clock is faked, which lets
 * a test step through retries and past midnight.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { updateProfile } from '@/lib/auth/profile-update';
import { beginPeriod } from '@/lib/auth/signed-in-period';
import { patchAuth } from '@/lib/auth/state';
import { READ } from '@/lib/health/health-connect';
import { syncDaySamples } from '@/lib/health/samples';
import { healthState, patchHealth } from '@/lib/health/state';
import { body, energyWith, measured, recordsOf } from '@/lib/health/test-day';
import { checkAccess } from '@/lib/health/today';
import { createTodayUpload } from '@/lib/health/upload';
import { kv } from '@/lib/kv';
import { type DailyOutputRow, getTodayOutput, upsertTodayOutput } from '@/lib/records/activity';
import type { ProfileRow } from '@/lib/tables/profile-row';

vi.mock('@/lib/ai-service/session', () => ({ ensureAccessToken: vi.fn() }));
// `copyBodyFat` calls `.catch` on the result before the row is sent, so this mock must return a
// promise.
vi.mock('@/lib/auth/profile-update', () => ({ updateProfile: vi.fn(async () => {}) }));
vi.mock('@/lib/health/samples', () => ({ syncDaySamples: vi.fn() }));
vi.mock('@/lib/records/activity', () => ({ getTodayOutput: vi.fn(), upsertTodayOutput: vi.fn() }));

const DAY = '2027-03-04';
const sent = () => vi.mocked(upsertTodayOutput).mock.calls.map(([, fields]) => fields);
const play = (more: object = {}) =>
  kv.setJson('health_store', { status: 3, granted: READ, records: recordsOf(DAY), ...more });

// The reading starts as null, so `run` returns at once until a test has called `checkAccess`. At
// 21:00 local time the day's records are all in the past, and a quarter of an hour later it is
// still the same day.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(`${DAY}T21:00`) });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.mocked(upsertTodayOutput).mockResolvedValue({ success: true, data: {} as never });
  beginPeriod('anna');
  patchAuth({ profile: { ...body } as Partial<ProfileRow> as ProfileRow });
  patchHealth({ reading: null, status: 'unavailable' });
  play();
});
afterEach(() => {
  vi.clearAllMocks();
  vi.useRealTimers();
});

it('sends the day with its energy, then its readings, at most every quarter of an hour', async () => {
  await checkAccess();
  const upload = createTodayUpload();
  await upload.run();
  await upload.run();
  // The weight is the profile's 80 kg, not the 81.2 kg from the scale.
  expect(sent()[0]).toEqual({ date: DAY, ...measured, bmi: null, body_weight: 80, ...energyWith(0) });
  expect(vi.mocked(syncDaySamples).mock.calls).toEqual([['anna', DAY]]);
  // At exactly 15 minutes the readings would still be skipped, hence the extra millisecond.
  vi.advanceTimersByTime(15 * 60_000 + 1);
  await upload.run();
  expect(syncDaySamples).toHaveBeenCalledTimes(2);
});

it('tries again until the server takes it', async () => {
  await checkAccess();
  vi.mocked(upsertTodayOutput)
    .mockResolvedValueOnce({ success: false, error: 'HTTP 500' })
    .mockResolvedValueOnce({ success: false, error: 'HTTP 500' });
  const upload = createTodayUpload();
  await upload.run();
  await vi.advanceTimersByTimeAsync(4999);
  expect(sent()).toHaveLength(1);
  // The retry after 5 s fails too, the one after 10 s succeeds, and no further timer is set.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sent()).toHaveLength(3);
});

it('never stores yesterday as today', async () => {
  await checkAccess();
  const upload = createTodayUpload();
  vi.mocked(upsertTodayOutput).mockResolvedValueOnce({ success: false, error: 'HTTP 500' });
  // The retry is due at 00:00:03, when the reading's date is no longer today.
  vi.setSystemTime(new Date(`${DAY}T23:59:58`));
  await upload.run();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sent()).toHaveLength(1);
  expect(sent()[0].date).toBe(DAY);
});

it('keeps what could not be read this time, here and on the server', async () => {
  play({ failing: ['HeartRate', 'Steps'] });
  await checkAccess();
  const upload = createTodayUpload();
  await upload.run();
  expect(sent()[0]).toMatchObject({ sleep_total_minutes: 420, exercise_calories_burned: 450 });
  for (const column of ['steps_count', 'heart_rate_avg', 'tdee_total'])
    expect(sent()[0]).not.toHaveProperty(column);
  play();
  await checkAccess();
  play({ failing: READ });
  await checkAccess();
  expect(healthState.get().reading?.data).toMatchObject({ steps: 9000, heartRateAvg: 90 });
});

it.each(['Steps', 'ActiveCaloriesBurned', 'ExerciseSession'])(
  'leaves the day as it was stored when %s are taken away from the app',
  async (kind) => {
    const stored = { date: DAY, ...measured, ...energyWith(0) } as Partial<DailyOutputRow> as DailyOutputRow;
    vi.mocked(getTodayOutput).mockResolvedValue({ success: true, data: stored });
    play({ granted: READ.filter((type) => type !== kind) });
    await checkAccess();
    await createTodayUpload().run();
    // Laid over the stored row, the sent columns act as on the server: a missing one keeps its
    // value, a null would clear it. Energy worked out from less data may not replace the stored
    // 2228 kcal with a lower total.
    expect({ ...stored, ...sent()[0] }).toMatchObject(stored);
  },
);

// The scale's 18.5 percent become 0.185. A held 0.18 is off by 0.005, more than the tolerance of
// 0.0005, so it is replaced.
it.each([
  [0.185, null],
  [0.18, 0.185],
  [null, 0.185],
])('a profile with a body fat of %s gets %s', async (held, copied) => {
  patchAuth({ profile: { ...body, body_fat_percentage: held } as Partial<ProfileRow> as ProfileRow });
  await checkAccess();
  await createTodayUpload().run();
  const patches = vi.mocked(updateProfile).mock.calls.map(([patch]) => patch.body_fat_percentage);
  expect(patches).toEqual(copied === null ? [] : [copied]);
});
