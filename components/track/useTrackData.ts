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

/** The day on show, and the ways to others. It belongs to one user: another one needs another screen. */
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
        // Whatever was on show.
        days.show(getLocalDateString());
        console.log('[useTrackData] day-changed →', days.shown.get().date);
        void days.refresh();
      }),
    [days],
  );

  // Home usually has them already.
  useEffect(() => {
    if (!userId) return;
    const day = mealDayOf(userId);
    const unfollow = day.follow();
    if (!getTodayMealsSnapshot(userId)) void day.load();
    return unfollow;
  }, [userId]);

  return {
    nutrition: row,
    /** Today's; none while a past day is on show. */
    meals: isToday ? (meals ?? []).filter((meal) => meal.date === today) : [],
    selectedDate: date,
    displayDate: formatDisplayDate(date, locale, today),
    isToday,
    hasPrevious: stored.some((other) => other < date),
    loading: state === 'loading',
    /** There is nothing to show since the day could not be read. */
    failed: state === 'failed',
    /** Newest first, with today. */
    availableDates: stored.includes(today) ? stored : [today, ...stored],
    goToPreviousAvailable: days.showPrevious,
    goToDate: days.show,
    goToToday: () => days.show(today),
    refresh: days.refresh,
  };
}

export type TrackData = ReturnType<typeof useTrackData>;
