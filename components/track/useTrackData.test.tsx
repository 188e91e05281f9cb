// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { useTrackData } from '@/components/track/useTrackData';
import { getLocalDateString } from '@/lib/dates/local-date';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getAvailableHistoryDates, getHistoryNutrition } from '@/lib/records/ledger-history';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';

vi.mock('@/lib/records/ledger', () => ({ getTodayNutrition: vi.fn(), NO_DAY: '' }));
vi.mock('@/lib/records/ledger-history', () => ({
  getHistoryNutrition: vi.fn(),
  getAvailableHistoryDates: vi.fn(),
}));
vi.mock('@/lib/meals/meal-day', () => ({
  mealDayOf: () => ({ follow: () => () => {}, load: async () => {} }),
}));

const eaten = (date: string, kcal: number) => ({
  success: true as const,
  data: { date, intake_calories_current: kcal } as DailyInputHistoryRow,
});

beforeEach(() => {
  vi.mocked(getTodayNutrition).mockImplementation(async () => eaten(getLocalDateString(), 500));
  vi.mocked(getHistoryNutrition).mockImplementation(async (_, date) => eaten(date, 1800));
  vi.mocked(getAvailableHistoryDates).mockResolvedValue({ success: true, dates: ['2026-01-02'] });
});
afterEach(() => {
  cleanup();
  vi.resetAllMocks();
});

it('a meal that is logged over the tab is read at once, behind another tab with the next return', async () => {
  const { result, rerender } = renderHook(({ focused }) => useTrackData('anna', 'en', focused), {
    initialProps: { focused: true },
  });
  const settle = () => act(async () => {});
  const logMeal = async (kcal: number) => {
    vi.mocked(getTodayNutrition).mockImplementation(async () => eaten(getLocalDateString(), kcal));
    act(() => emitAppEvent(APP_EVENT_MEALS_CHANGED));
    await settle();
  };
  const consumed = () => result.current.nutrition?.intake_calories_current;
  await settle();
  expect([consumed(), vi.mocked(getTodayNutrition).mock.calls.length]).toEqual([500, 1]);
  await logMeal(900);
  expect([consumed(), vi.mocked(getTodayNutrition).mock.calls.length]).toEqual([900, 2]);

  rerender({ focused: false });
  await logMeal(1200);
  expect(consumed()).toBe(900);
  rerender({ focused: true });
  await settle();
  expect(consumed()).toBe(1200);

  act(() => void result.current.goToPreviousAvailable());
  await settle();
  await logMeal(1500);
  expect([result.current.selectedDate, consumed()]).toEqual(['2026-01-02', 1800]);
});
