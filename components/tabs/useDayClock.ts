/*
 * Compares the local date with the remembered one every minute and on each return to the
 * foreground, and tells the app when they differ.
 */
import { useEffect } from 'react';

import { getLocalDateString } from '@/lib/dates/local-date';
import { onForeground } from '@/lib/platform/app-state';
import { APP_EVENT_DAY_CHANGED, emitAppEvent } from '@/lib/tab-events';

const CHECK_MS = 60_000;

/** Emits `APP_EVENT_DAY_CHANGED` on a new local day: once, even after several days in the background. */
export function startDayClock(): () => void {
  let day = getLocalDateString();
  const check = () => {
    const today = getLocalDateString();
    if (today === day) return;
    console.log(`[DayChange] ${day} → ${today}`);
    // The new day is remembered before the event goes out, so the following check compares with it
    // and stays silent.
    day = today;
    emitAppEvent(APP_EVENT_DAY_CHANGED);
  };
  const timer = setInterval(check, CHECK_MS);
  const stopListening = onForeground(check);
  return () => {
    clearInterval(timer);
    stopListening();
  };
}

export function useDayClock(): void {
  // The function that `startDayClock` returns becomes the effect's cleanup, so unmounting stops
  // both the timer and the listener.
  useEffect(startDayClock, []);
}
