import { useEffect, useState } from 'react';

import type { AppLocale } from '@/constants/i18n/types';
import { useDay } from '@/hooks/useDay';
import { useToday } from '@/hooks/useToday';
import { getLocalDateString } from '@/lib/dates/local-date';
import { mealDayOf } from '@/lib/meals/meal-day';
import { APP_EVENT_DAY_CHANGED, onAppEvent } from '@/lib/tab-events';
import { rowOn } from '@/lib/today/day';
import { getTodayMealsSnapshot, useTodayMeals } from '@/lib/today/today-meals';
import { createTrackDays } from '@/lib/track/days';
import { formatDisplayDate } from '@/lib/track/display-date';
import { useStore } from '@/lib/utils/store';

/**
 * The day that is shown, and functions to show another one. The state belongs to one user: for another user
 * the screen must be mounted again.
 */
export function useTrackData(userId: string | null, locale: AppLocale, focused: boolean) {
  const [days] = useState(() => createTrackDays(userId));
  const { date, ...past } = useStore(days.shown);
  const { row: eaten, state: todayState } = useDay(userId);
  const stored = useStore(days.dates);
  const today = useToday();
  const isToday = date === today;
  const { row, state } = isToday ? { row: eaten && rowOn(eaten, today), state: todayState } : past;
  const meals = useTodayMeals(userId);

  useEffect(() => {
    if (focused) void days.refresh();
  }, [focused, days]);

  useEffect(
    () =>
      onAppEvent(APP_EVENT_DAY_CHANGED, () => {
        // At midnight the new day is shown, whichever day was shown before.
        days.show(getLocalDateString());
        console.log('[useTrackData] day-changed →', days.shown.get().date);
        void days.refresh();
      }),
    [days],
  );

  // Loads today's meals unless the home tab has already done so.
  useEffect(() => {
    if (!userId) return;
    const day = mealDayOf(userId);
    const unfollow = day.follow();
    if (!getTodayMealsSnapshot(userId)) void day.load();
    return unfollow;
  }, [userId]);

  return {
    nutrition: row,
    /** Today's meals. Empty while a past day is shown. */
    meals: isToday ? (meals ?? []).filter((meal) => meal.date === today) : [],
    selectedDate: date,
    displayDate: formatDisplayDate(date, locale, today),
    isToday,
    hasPrevious: stored.some((other) => other < date),
    loading: state === 'loading',
    /** True when there is nothing to show because the day could not be read. */
    failed: state === 'failed',
    /** The days with a record, newest first. Today is always included. */
    availableDates: stored.includes(today) ? stored : [today, ...stored],
    goToPreviousAvailable: days.showPrevious,
    goToDate: days.show,
    goToToday: () => days.show(today),
    refresh: days.refresh,
  };
}

export type TrackData = ReturnType<typeof useTrackData>;
