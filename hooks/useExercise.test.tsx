// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { useExercise } from '@/hooks/useExercise';
import { HealthKitProvider } from '@/hooks/useHealthKitContext';
import { READ } from '@/lib/health/health-connect';
import { patchHealth } from '@/lib/health/state';
import { body, energyWith, measured, recordsOf } from '@/lib/health/test-day';
import { checkAccess } from '@/lib/health/today';
import { kv } from '@/lib/kv';
import { archiveDailyOutput, type DailyOutputRow, getHistoryOutput } from '@/lib/records/activity';
import { getHistoryNutrition } from '@/lib/records/ledger-history';
import { APP_EVENT_DAY_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

// Vitest lifts these calls above the imports, so the modules under test receive the mocks, too.
vi.mock('@/lib/records/activity', () => ({ getHistoryOutput: vi.fn(), archiveDailyOutput: vi.fn() }));
vi.mock('@/lib/records/ledger-history', () => ({ getHistoryNutrition: vi.fn() }));

const TODAY = '2027-03-05';
const PAST = '2027-02-26';
const profile = { ...body, language: 'en' } as Partial<ProfileRow> as ProfileRow;
/**
 * `empty` tells a day without a stored row from a failed read: after NONE the phone's values may
 * be archived, after FAILED they are not.
 */
const NONE = { success: false, error: 'none', empty: true } as const;
const FAILED = { success: false, error: 'HTTP 500' } as const;
const found = <Row,>(data: Partial<Row>) => ({ success: true as const, data: data as Row });

/**
 * `more` is spread last, so a test can replace the records or the permissions. Today gets its
 * first two records, the past day all of them, so a value that stays behind after a change of day
 * can be noticed.
 */
const play = (more: object = {}) =>
  kv.setJson('health_store', {
    status: 3,
    granted: READ,
    records: [...recordsOf(TODAY).slice(0, 2), ...recordsOf(PAST)],
    ...more,
  });

beforeEach(() => {
  // Only the date is faked, so promises and timers still run. A time without a zone is read as
  // local time.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${TODAY}T20:00`) });
  for (const tell of ['log', 'warn'] as const) vi.spyOn(console, tell).mockImplementation(() => {});
  // The health state lives outside the components and would carry over from the test before. The
  // answers below are set anew for the same reason: `clearAllMocks` forgets the calls, but not an
  // answer from `mockResolvedValue`.
  patchHealth({ reading: null, status: 'unavailable' });
  vi.mocked(getHistoryOutput).mockResolvedValue(NONE);
  vi.mocked(getHistoryNutrition).mockResolvedValue(
    found<DailyInputHistoryRow>({ intake_calories_current: 1800 }),
  );
  vi.mocked(archiveDailyOutput).mockResolvedValue({ success: true });
  play();
});
afterEach(() => {
  cleanup();
  vi.clearAllMocks();
  vi.useRealTimers();
});

async function open({ access = true } = {}) {
  // Access is checked before the first render, so today's values are there at once. Without this
  // step the status stays `unavailable`, and past days are loaded with `authorized` false.
  if (access) await checkAccess();
  const { result } = renderHook(() => useExercise('anna', profile, 500), { wrapper: HealthKitProvider });
  return { now: () => result.current, show: (date: string) => act(() => result.current.loadDateData(date)) };
}
const archived = () => vi.mocked(archiveDailyOutput).mock.calls.map(([row]) => row);

it('shows today, then a past day as it was, archives what only the phone knew, and comes back', async () => {
  const { now, show } = await open();
  // The intake of 500 kcal passed to the hook gives the `tef` of 50.
  expect(now().outputData).toMatchObject({
    date: TODAY,
    steps_count: 9000,
    tef: 50,
    body_weight: 80,
    bmi: 24.7,
  });
  await show(PAST);
  // The past day counts the 1800 kcal from the server, not today's 500. Its weight stays null,
  // although today's row has 80.
  const shown = { date: PAST, ...measured, ...energyWith(1800), body_weight: null };
  expect(now().outputData).toMatchObject(shown);
  expect(now().healthContext).toContain('Sleep: 7h (deep 1h 30min');
  expect(archived()).toMatchObject([shown]);
  await show(TODAY);
  // Today's two records contain no sleep, so a number here would be left over from the past day.
  expect(now().outputData).toMatchObject({ date: TODAY, steps_count: 9000, sleep_total_minutes: null });
});

// The last column is the number of archive calls. In the first case the stored 12000 steps win
// over the phone's 9000, and the row is archived because the stored one lacks the energy.
it.each([
  ['more steps are stored, but no energy', { steps_count: 12000 }, { steps_count: 12000 }, 1],
  ['all is stored', { ...measured, tdee_total: 2000 }, { steps_count: 9000, ...energyWith(1800) }, 0],
])('%s', async (_, stored, shown, times) => {
  vi.mocked(getHistoryOutput).mockResolvedValue(found<DailyOutputRow>({ date: PAST, ...stored }));
  const { now, show } = await open();
  await show(PAST);
  expect(now().outputData).toMatchObject(shown);
  expect(archived()).toHaveLength(times);
});

it.each([
  ['the meals', () => vi.mocked(getHistoryNutrition).mockResolvedValue(FAILED)],
  ['the stored day', () => vi.mocked(getHistoryOutput).mockResolvedValue(FAILED)],
  ['a measurement', () => play({ failing: ['SleepSession'] })],
])('archives nothing while it cannot read %s', async (_, fail) => {
  vi.mocked(getHistoryOutput).mockResolvedValue(found<DailyOutputRow>({ date: PAST, calorie_deficit: 77 }));
  // This must follow the line above, since the case of the stored day replaces that same answer.
  fail();
  const { now, show } = await open();
  await show(PAST);
  expect(now().outputData?.steps_count).toBe(9000);
  expect(archived()).toEqual([]);
});

it('keeps what the workouts of a past day took when this phone does not have them', async () => {
  const { bmr, tef } = energyWith(1800);
  const ride = { exercise_calories_burned: 600, exercise_duration_minutes: 60, steps_count: 1000 };
  // The stored total was made with a `tef` of 0. The 600 kcal of the ride must survive while `tef`
  // is filled in for 1800 kcal, so the deficit becomes bmr + 600 + tef - 1800, or bmr + tef -
  // 1200.
  const stored = { date: PAST, ...ride, bmr, tef: 0, tdee_total: bmr + 600 };
  vi.mocked(getHistoryOutput).mockResolvedValue(found<DailyOutputRow>(stored));
  const { now, show } = await open({ access: false });
  await show(PAST);
  expect(now().outputData).toMatchObject({
    tdee_total: bmr + 600 + tef,
    calorie_deficit: bmr + 600 + tef - 1800,
  });
});

it('without access, past days come from the server, and today has nothing', async () => {
  vi.mocked(getHistoryOutput).mockResolvedValue(found<DailyOutputRow>({ date: PAST, steps_count: 4000 }));
  play({ granted: [] });
  const { now, show } = await open({ access: false });
  expect(now().healthContext).toBe('No health data for today.');
  await show(PAST);
  expect(now().outputData?.steps_count).toBe(4000);
  // Only the next read fails. As the same date is already shown, `withNews` keeps the held row and
  // its 4000 steps.
  vi.mocked(getHistoryOutput).mockResolvedValueOnce(FAILED);
  await show(PAST);
  expect(now().outputData?.steps_count).toBe(4000);
  await show(TODAY);
  expect(now().outputData).toBeNull();
  await show('2027-01-01');
  // The day shown before had a row. A different date is not merged with it, so an empty answer has
  // to clear the values.
  vi.mocked(getHistoryOutput).mockResolvedValue(NONE);
  await show('2027-01-02');
  expect(now().exerciseContext).toBe('No exercise data for this date.');
});

it('has no workouts any more when access is taken away during the day', async () => {
  play({ records: recordsOf(TODAY) });
  const { now } = await open();
  expect(now().workouts).toHaveLength(1);
  play({ granted: [] });
  // The new status alone has to hide the workout, even if the reading from before is still held.
  await act(() => checkAccess());
  expect(now()).toMatchObject({ status: 'not_requested', outputData: null, workouts: [] });
});

it('shows the day chosen last, and the new day after midnight', async () => {
  const { now, show } = await open();
  let answer: (result: typeof NONE) => void = () => {};
  vi.mocked(getHistoryOutput).mockReturnValueOnce(new Promise((done) => (answer = done)));
  // This load is left waiting for its answer while a later one finishes. When the answer comes at
  // last, `isCurrent` is false and the row is dropped.
  const slow = now().loadDateData('2027-02-25');
  await show(PAST);
  await act(async () => {
    answer(NONE);
    await slow;
  });
  expect(now().outputData?.date).toBe(PAST);
  vi.setSystemTime(new Date('2027-03-06T00:00:30'));
  act(() => emitAppEvent(APP_EVENT_DAY_CHANGED));
  // The past day is given up, and the reading still belongs to March 5, so the new day starts with
  // no row and 0 steps.
  expect(now().outputData).toBeNull();
  expect(now().data.steps).toBe(0);
});
