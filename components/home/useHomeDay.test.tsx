// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { useHomeDay } from '@/components/home/useHomeDay';
import { clearUserCaches } from '@/lib/auth/user-cache';
import { NO_HEALTH_DATA } from '@/lib/health/health-data';
import { patchHealth } from '@/lib/health/state';
import { fetchHealthData } from '@/lib/health/today';
import { carryWeight } from '@/lib/home/weight-carry';
import { calculateBMR } from '@/lib/nutrition/energy';
import { personOf } from '@/lib/nutrition/target-person';
import { type ActiveGoal, readGoalForHome } from '@/lib/records/goal';
import { getTodayNutrition } from '@/lib/records/ledger';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { dayOf } from '@/lib/today/day';

vi.mock('@/lib/records/ledger', async (original) => ({
  ...(await original<typeof import('@/lib/records/ledger')>()),
  getTodayNutrition: vi.fn(),
}));
vi.mock('@/lib/records/meals', () => ({ getTodayMealRecords: async () => ({ success: true, data: [] }) }));
vi.mock('@/lib/records/goal', () => ({ readGoalForHome: vi.fn() }));
vi.mock('@/lib/home/weight-carry', () => ({ carryWeight: vi.fn() }));
vi.mock('@/lib/health/today', () => ({ fetchHealthData: vi.fn() }));

const profile = { gender: 'male', height: 180, weight: 80, birthday: '1990-05-01' } as ProfileRow;
const row = {
  date: '2026-03-08',
  updated_at: '2026-03-08T21:00',
  intake_calories_current: 2100,
  intake_calories_target: 2000,
};
const answer = () => ({ success: true as const, data: { ...row } as DailyInputRow });

beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date('2026-03-08T22:00'));
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.mocked(getTodayNutrition).mockImplementation(async () => answer());
  vi.mocked(readGoalForHome).mockResolvedValue({ success: true, data: null });
});
afterEach(() => {
  cleanup();
  // The day of another user replaces the cached one.
  dayOf('nobody');
  clearUserCaches();
  vi.useRealTimers();
  vi.resetAllMocks();
});

async function openHome(who = profile) {
  let renders = 0;
  const home = renderHook(
    ({ focused }) => {
      renders++;
      return useHomeDay({ userId: 'anna', profile: who, focused, inFront: focused });
    },
    { initialProps: { focused: true } },
  );
  return { ...home, rendered: () => renders, day: () => home.result.current };
}
const settle = () => act(() => vi.advanceTimersByTimeAsync(0));

it('asks for the day alone, and for the rest when the numbers stand', async () => {
  let reply: (result: ReturnType<typeof answer>) => void = () => {};
  vi.mocked(getTodayNutrition).mockReturnValue(new Promise((done) => (reply = done)));
  const { day } = await openHome();
  await settle();
  expect(
    [getTodayNutrition, readGoalForHome, carryWeight].map((call) => vi.mocked(call).mock.calls.length),
  ).toEqual([1, 0, 0]);
  reply(answer());
  await settle();
  expect(day().consumed).toBe(2100);
  expect(
    [getTodayNutrition, readGoalForHome, carryWeight].map((call) => vi.mocked(call).mock.calls.length),
  ).toEqual([1, 1, 1]);
});

it('reads the day once for a return to the tab and once for a logged meal; the same day renders nothing', async () => {
  const { rerender, rendered } = await openHome();
  await settle();
  rerender({ focused: false });
  rerender({ focused: true });
  const before = rendered();
  await settle();
  expect(getTodayNutrition).toHaveBeenCalledTimes(2);
  act(() => emitAppEvent(APP_EVENT_MEALS_CHANGED));
  await settle();
  expect(getTodayNutrition).toHaveBeenCalledTimes(3);
  expect(readGoalForHome).toHaveBeenCalledTimes(1);
  expect(rendered()).toBe(before);
});

it('asks the phone for its data at a return to the tab and at a pull, which tells whether all of it came', async () => {
  patchHealth({ status: 'authorized' });
  vi.mocked(fetchHealthData).mockResolvedValue(NO_HEALTH_DATA);
  const { day } = await openHome();
  await settle();
  expect(fetchHealthData).toHaveBeenCalledTimes(1);
  expect(await act(() => day().refresh())).toBe(true);
  vi.mocked(fetchHealthData).mockResolvedValue(null);
  expect(await act(() => day().refresh())).toBe(false);
  patchHealth({ status: 'unavailable' });
  expect(await act(() => day().refresh())).toBe(true);
  expect(fetchHealthData).toHaveBeenCalledTimes(3);
});

it('asks again until it has something to show, while somebody looks', async () => {
  const offline = { success: false, error: 'offline' } as const;
  vi.mocked(getTodayNutrition).mockResolvedValue(offline);
  const { day, rerender } = await openHome();
  expect(day().retry).toBeUndefined();
  await settle();
  expect(day().retry).toBeDefined();
  rerender({ focused: false });
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(getTodayNutrition).toHaveBeenCalledTimes(1);

  vi.mocked(getTodayNutrition)
    .mockResolvedValueOnce(offline)
    .mockImplementation(async () => answer());
  rerender({ focused: true });
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(day().consumed).toBe(2100);
  expect(day().retry).toBeUndefined();
  expect(getTodayNutrition).toHaveBeenCalledTimes(3);
});

it('asks again for a plan that could not be read, since home would go on without one', async () => {
  const plan = { goal_type: 'flexible_loss', daily_deficit: 400 } as ActiveGoal;
  vi.mocked(readGoalForHome)
    .mockResolvedValueOnce({ success: false })
    .mockResolvedValue({ success: true, data: plan });
  const { day } = await openHome();
  await settle();
  expect(day().goal).toBeNull();
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(day().goal).toEqual(plan);
  expect(readGoalForHome).toHaveBeenCalledTimes(2);
});

it.each([
  ['cellular_repair', 165, 50.1, 50.5, 1846, 'maintain', null],
  ['flexible_loss', 165, 60, 59, 1600, 'flexible_loss', 400],
  // The plan's target weight is reached.
  ['flexible_loss', 165, 55, 56, 1922, 'flexible_loss', 0],
] as const)(
  "speaks of the goal that the day's targets serve: %s, made for %i cm and %f kg",
  async (health_goal, height, madeFor, weight, kcal, goal, gap) => {
    const woman = {
      ...{ gender: 'female', birthday: '1990-01-01', activity_level: 'moderate' },
      ...{ health_goal, height, weight },
    } as ProfileRow;
    const plan = { target_weight: 55, daily_deficit: 400 } as ActiveGoal;
    const targets_for = personOf({ ...woman, weight: madeFor }, plan);
    vi.mocked(getTodayNutrition).mockResolvedValue({
      success: true,
      data: { ...answer().data, intake_calories_target: kcal, targets_for },
    });
    vi.mocked(readGoalForHome).mockResolvedValue({
      success: true,
      data: health_goal === 'flexible_loss' ? plan : null,
    });
    const { day } = await openHome(woman);
    await settle();
    expect(day()).toMatchObject({ goalInForce: goal, goalGap: gap, person: { weight: madeFor } });
    // The burned energy is based on the current weight.
    expect(day().energy?.bmr).toBe(calculateBMR('female', weight, height, 36));
  },
);

it('begins a new day by itself, also without a network', async () => {
  const { day, rerender } = await openHome();
  await settle();
  const late = day().energy?.total ?? 0;
  vi.mocked(getTodayNutrition).mockResolvedValue({ success: false, error: 'offline' });
  rerender({ focused: false });
  vi.setSystemTime(new Date('2026-03-09T07:00'));
  rerender({ focused: true });
  act(() => emitAppEvent(APP_EVENT_DAY_CHANGED));
  await settle();
  expect(day().row).toMatchObject({ intake_calories_current: 0, intake_calories_target: 2000 });
  expect(day().consumed).toBe(0);
  expect(day().energy?.total).toBeLessThan(late / 2);
  expect(carryWeight).toHaveBeenCalledTimes(2);
});

it('burns on while the user looks', async () => {
  const { day } = await openHome();
  await settle();
  const before = day().energy?.total ?? 0;
  await act(() => vi.advanceTimersByTimeAsync(30 * 60_000));
  expect(day().energy?.total).toBeGreaterThan(before + 30);
});
