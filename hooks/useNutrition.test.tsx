// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';

import { useNutrition } from '@/hooks/useNutrition';
import { getLocalDateString } from '@/lib/dates/local-date';
import { changeTodayNutrition, getTodayNutrition } from '@/lib/records/ledger';
import type { DailyInputRow } from '@/lib/tables/daily-row';

vi.mock('@/lib/records/ledger', async (original) => ({
  ...(await original<typeof import('@/lib/records/ledger')>()),
  changeTodayNutrition: vi.fn(),
  getTodayNutrition: vi.fn(),
}));
vi.mock('@/lib/records/meals', () => ({ getTodayMealRecords: async () => ({ success: true, data: [] }) }));
vi.mock('@/lib/records/evaluation-cache', () => ({ invalidateEvaluationCache: async () => {} }));

afterEach(() => {
  cleanup();
  vi.clearAllMocks();
});

const answer = (kcal: number) => {
  const data = { date: getLocalDateString(), updated_at: String(kcal), intake_calories_current: kcal };
  return { success: true as const, data: data as DailyInputRow };
};

it('shows one day on all screens, and another user nothing of it', async () => {
  vi.mocked(getTodayNutrition).mockResolvedValue(answer(100));
  const [home, page] = [1, 2].map(() =>
    renderHook(({ user }) => useNutrition(user), { initialProps: { user: 'anna' } }),
  );
  const shown = () =>
    [home, page].map(({ result }) => result.current.todayNutrition?.intake_calories_current);
  await act(() => home.result.current.loadTodayNutrition());
  expect(shown()).toEqual([100, 100]);
  vi.mocked(changeTodayNutrition).mockResolvedValue(answer(220));
  await act(async () => expect(await page.result.current.addJuice('apple')).toBe(true));
  expect(shown()).toEqual([220, 220]);
  expect(home.result.current.getNutritionContext()).toContain('Calories: 220/');

  page.rerender({ user: 'ben' });
  expect(page.result.current.todayNutrition).toBeNull();
  expect(page.result.current.getNutritionContext()).toBe('');
});

it('does nothing without a user', async () => {
  const { result } = renderHook(() => useNutrition(null));
  const juice = await result.current.addJuice('apple');
  expect([juice, await result.current.addWater(100)]).toEqual([false, false]);
  expect(changeTodayNutrition).not.toHaveBeenCalled();
});
