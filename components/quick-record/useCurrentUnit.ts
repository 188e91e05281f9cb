import { useSyncExternalStore } from 'react';

import { getWaterUnit, type WaterUnit } from '@/lib/settings/units';
import { APP_EVENT_WATER_UNIT_CHANGED, onAppEvent } from '@/lib/tab-events';

const CHECK_MS = 2000;

function onUnit(listener: () => void): () => void {
  const stop = onAppEvent(APP_EVENT_WATER_UNIT_CHANGED, listener);
  const timer = setInterval(listener, CHECK_MS);
  return () => {
    stop();
    clearInterval(timer);
  };
}

/** The unit for drinks. A drink must not be logged in the wrong one, even if no event tells of the change. */
export const useCurrentUnit = (): WaterUnit => useSyncExternalStore(onUnit, getWaterUnit, getWaterUnit);
