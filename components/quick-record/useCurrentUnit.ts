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

/** The unit for drinks. It is also polled: if a change sent no event, a drink would be logged in the wrong unit. */
export const useCurrentUnit = (): WaterUnit => useSyncExternalStore(onUnit, getWaterUnit, getWaterUnit);
