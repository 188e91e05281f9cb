// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { useTrackData } from '@/components/track/useTrackData';
import { getLocalDateString } from '@/lib/dates/local-date';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getAvailableHistoryDates, getHistoryNutrition } from '@/lib/records/ledger-history';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';

vi.mock('@/lib/records/ledger', async (original) => ({
  ...(await original<typeof import('@/lib/records/ledger')>()),
  getTodayNutrition: vi.fn(),
}));
vi.mock('@/lib/records/meals', () => ({ getTodayMealRecords: async () => ({ success: true, data: [] }) }));
vi.mock('@/lib/records/ledger-history', () => ({
  getHistoryNutrition: vi.fn(),
  getAvailableHistoryDates: vi.fn(),
}));
vi.mock('@/lib/meals/meal-day', () => ({
  mealDayOf: () => ({ follow: () => () => {}, load: async () => {} }),
}));

let writes = 0;
const eaten = (date: string, kcal: number) => {
  const updated_at = `2026-01-05T12:00:0${++writes}`;
  return {
    success: true as const,
    data: { date, updated_at, intake_calories_current: kcal } as DailyInputHistoryRow,
  };
};

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-01-05T12:00') });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.mocked(getTodayNutrition).mockImplementation(async () => eaten(getLocalDateString(), 500));
  vi.mocked(getHistoryNutrition).mockImplementation(async (_, date) => eaten(date, 1800));
  vi.mocked(getAvailableHistoryDates).mockResolvedValue({ success: true, dates: ['2026-01-02'] });
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  vi.resetAllMocks();
});

it('shows today as all screens do, a past day by itself, and after midnight the new day', async () => {
  const { result } = renderHook(() => useTrackData('anna', 'en', true));
  const settle = () => act(async () => {});
  const logMeal = async (kcal: number) => {
    vi.mocked(getTodayNutrition).mockImplementation(async () => eaten(getLocalDateString(), kcal));
    act(() => emitAppEvent(APP_EVENT_MEALS_CHANGED));
    await settle();
  };
  const shown = () => [result.current.selectedDate, result.current.nutrition?.intake_calories_current];
  await settle();
  expect(shown()).toEqual(['2026-01-05', 500]);
  await logMeal(900);
  expect(shown()).toEqual(['2026-01-05', 900]);

  act(() => void result.current.goToPreviousAvailable());
  await settle();
  await logMeal(1500);
  expect(shown()).toEqual(['2026-01-02', 1800]);

  // The new day begins even without a network.
  vi.mocked(getTodayNutrition).mockResolvedValue({ success: false, error: 'offline' });
  vi.setSystemTime(new Date('2026-01-06T00:01'));
  act(() => emitAppEvent(APP_EVENT_DAY_CHANGED));
  await settle();
  expect(shown()).toEqual(['2026-01-06', 0]);
});
