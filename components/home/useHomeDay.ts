import { useEffect, useState } from 'react';

import { useMinute } from '@/hooks/useLive';
import { getLocalDateString } from '@/lib/dates/local-date';
import { energyOfToday, NO_ACTIVITY } from '@/lib/home/energy';
import { carryWeight } from '@/lib/home/weight-carry';
import { onForeground } from '@/lib/platform/app-state';
import { type ActiveGoal, getActiveGoal } from '@/lib/records/goal';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, onAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createTodayRow, rowOn } from '@/lib/today/today-row';
import { useStore } from '@/lib/utils/store';

interface Props {
  userId: string | null;
  profile: ProfileRow | null;
  focused: boolean;
  /** Focused, and the app is in the foreground. */
  inFront: boolean;
}

/** The day that home's cards show. It belongs to one user: another one needs another screen. */
export function useHomeDay({ userId, profile, focused, inFront }: Props) {
  const now = useMinute(inFront);
  const today = getLocalDateString(now);
  const [day] = useState(() => createTodayRow(userId));
  const held = useStore(day.store);
  const row = held && rowOn(held, today);
  const consumed = row?.intake_calories_current ?? 0;
  const energy = energyOfToday({ profile, consumed, activity: NO_ACTIVITY, now });

  const [goal, setGoal] = useState<ActiveGoal | null>(null);
  /** The numbers come first: everything else is sent after them. */
  const shown = held !== null;

  useEffect(() => {
    if (focused) void day.load();
  }, [focused, day]);

  useEffect(() => {
    const stops = [
      onAppEvent(APP_EVENT_MEALS_CHANGED, () => void day.load()),
      onAppEvent(APP_EVENT_DAY_CHANGED, () => {
        console.log('[Home] day-changed → reload');
        void day.load();
      }),
      // After a start without a network there is nothing to show yet.
      onForeground(() => {
        if (!day.store.get()) void day.load();
      }),
    ];
    return () => stops.forEach((stop) => stop());
  }, [day]);

  useEffect(() => {
    if (!userId || !shown) return;
    let current = true;
    void getActiveGoal(userId).then((result) => {
      if (current && result.success) setGoal(result.data);
    });
    return () => {
      current = false;
    };
  }, [userId, profile, shown]);

  const weight = profile?.weight ?? 0;
  useEffect(() => {
    if (userId && weight > 0 && shown) void carryWeight(userId, weight);
  }, [userId, weight, shown, today]);

  return { row, consumed, energy, goal, reload: day.load };
}
