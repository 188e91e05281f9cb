// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { useDeficitHistory } from '@/components/home/deficit/useDeficitHistory';
import { getRecentOutputHistory } from '@/lib/records/activity';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import { inTurn } from '@/lib/records/ledger-queue';
import { APP_EVENT_DAY_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';

// Only the two reads are replaced. The queue and the day's arithmetic are the real ones, so these
// tests cover them too.
vi.mock('@/lib/records/activity', () => ({ getRecentOutputHistory: vi.fn() }));
vi.mock('@/lib/records/ledger-history', () => ({ getRecentNutritionHistory: vi.fn() }));

/** A man of 42 with a basal metabolic rate of 1558 kcal. */
const profile = { gender: 'male', height: 170, weight: 70, birthday: '1984-01-01' } as ProfileRow;
/**
 * The stored deficit of 9999 must not show up in a result: the hook has to work out its own from
 * the intake.
 */
const eaten = (date: string, intake: number | null) =>
  ({ date, intake_calories_current: intake, calorie_deficit: 9999 }) as never;
/**
 * Null stands for a day whose activity holds no values.
 */
const moved = (date: string, kcal: number | null, steps: number | null) =>
  ({ date, exercise_calories_burned: kcal, steps_count: steps }) as never;

/**
 * Read by the mock at each call, so a test can replace the list before or after the panel opens.
 */
let meals: never[];
beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date('2026-03-08T22:00'));
  // Newest first, while the points are expected oldest first. The day with an intake of 0 counts
  // as not eaten, which leaves two points.
  meals = [eaten('2026-03-07', 1800), eaten('2026-03-06', 0), eaten('2026-03-05', 2100)];
  vi.mocked(getRecentNutritionHistory).mockImplementation(async () => ({ success: true, data: meals }));
  vi.mocked(getRecentOutputHistory).mockResolvedValue({
    success: true,
    data: [moved('2026-03-07', 200, 8000), moved('2026-03-05', null, null)],
  });
});
// Unmounts before the real timers return, so no hook is left on the fake clock. The reset also
// drops answers queued with `Once`, and `beforeEach` sets the mocks up again.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  vi.resetAllMocks();
});

/**
 * Advancing by 0 ms lets pending promises finish inside `act` without moving the clock.
 */
const settle = () => act(() => vi.advanceTimersByTimeAsync(0));
const reads = () => vi.mocked(getRecentNutritionHistory).mock.calls.length;
/**
 * Opens the panel at once and waits for its first load. `history` is a function because the hook's
 * result is replaced at each rendering.
 */
async function openPanel(body = profile) {
  const panel = renderHook(({ open }) => useDeficitHistory('anna', body, open), {
    initialProps: { open: true },
  });
  await settle();
  const show = async (open: boolean) => {
    panel.rerender({ open });
    await settle();
  };
  return { history: () => panel.result.current, show };
}

it('works out the whole day of each date on which something was eaten', async () => {
  // After a flight back across the date line, the history contains today and tomorrow.
  meals = [eaten('2026-03-09', 900), eaten('2026-03-08', 700), ...meals];
  const { history, show } = await openPanel();
  const days = history().points;
  // Today and tomorrow are dropped along with the day of 0 kcal.
  expect(days?.map(({ date }) => date)).toEqual(['2026-03-05', '2026-03-07']);
  // Digestion takes 180 kcal, and 8000 steps take 324.
  expect(days?.[1].deficit).toBe(1558 + 180 + 324 - 1800);
  // Closing and opening again on the same day must not read a second time.
  await show(false);
  await show(true);
  expect(reads()).toBe(1);
});

it('is read again after a failure, and is no empty history until then', async () => {
  // Applies to the first read only. The next one gets the normal answer from `beforeEach`.
  vi.mocked(getRecentNutritionHistory).mockResolvedValueOnce({ success: false, data: [] });
  const { history, show } = await openPanel();
  expect(history()).toMatchObject({ points: null, failed: true });
  await show(false);
  await show(true);
  expect(history().points).toHaveLength(2);
  expect(history().failed).toBe(false);
});

it('shows days without their activity, and asks for it at the next opening', async () => {
  vi.mocked(getRecentOutputHistory).mockResolvedValueOnce({ success: false, data: [] });
  const { history, show } = await openPanel();
  // Without the 324 kcal of the steps, the day is 1558 + 180 - 1800 = -62. The second opening adds
  // them: -62 + 324 = 262.
  const before = history().points?.[1].deficit;
  await show(false);
  await show(true);
  expect([before, history().points?.[1].deficit]).toEqual([-62, 262]);
});

it('has yesterday after midnight, once that day was archived', async () => {
  const { history } = await openPanel();
  // The clock must pass midnight before the event is sent, so that the hook finds a new date when
  // it looks.
  vi.setSystemTime(new Date('2026-03-09T00:00'));
  // Home loads the new day first, which moves the day before into the history.
  void inTurn('anna', async () => {
    await new Promise((done) => setTimeout(done, 300));
    meals = [eaten('2026-03-08', 1500), ...meals];
  });
  act(() => emitAppEvent(APP_EVENT_DAY_CHANGED));
  // The archiving still holds the user's queue for 300 ms, so the two old points must stay
  // visible. Once it is done, the waiting read must find the new day.
  await settle();
  expect(history().points).toHaveLength(2);
  await act(() => vi.advanceTimersByTimeAsync(300));
  expect(history().points?.at(-1)?.date).toBe('2026-03-08');
});

// An unreadable birthday gives no age and so no basal rate. The result is an empty array, not
// null, which would mean that it is still loading.
it('is empty without a basal rate', async () => {
  const { history } = await openPanel({ ...profile, birthday: 'unknown' });
  expect(history().points).toEqual([]);
});
