import { useSyncExternalStore } from 'react';

import { onAppPhase, getAppPhase } from '@/lib/platform/app-state';
import { getWaterUnit, type WaterUnit } from '@/lib/settings/units';
import { APP_EVENT_WATER_UNIT_CHANGED, onAppEvent } from '@/lib/tab-events';

const CHECK_MS = 10_000;

function often(listener: () => void): () => void {
  const timer = setInterval(listener, CHECK_MS);
  return () => clearInterval(timer);
}
const never = () => () => {};

/**
 * Returns the result of `read`, which depends on the clock or on stored settings. A view that calls `read`
 * directly keeps the first result for good, because the React Compiler caches it. Here `read` is called at
 * each render and, while the view is in front, every few seconds; only a changed result renders the view
 * again.
 */
export const useLive = <T extends string | number>(read: () => T, inFront: boolean): T =>
  useSyncExternalStore(inFront ? often : never, read, read);

const minuteNow = () => Math.floor(Date.now() / 60_000);

/** The current time, rounded down to the minute. */
export const useMinute = (inFront: boolean): Date => new Date(useLive(minuteNow, inFront) * 60_000);

const onWaterUnit = (listener: () => void) => onAppEvent(APP_EVENT_WATER_UNIT_CHANGED, listener);

export const useWaterUnit = (): WaterUnit => useSyncExternalStore(onWaterUnit, getWaterUnit, getWaterUnit);

/** Whether the app is in the foreground. */
export const useAppActive = (): boolean =>
  useSyncExternalStore(onAppPhase, getAppPhase, getAppPhase) === 'active';
