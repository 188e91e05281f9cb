import { createContext, type ReactNode, useContext, useEffect } from 'react';

import { useToday } from '@/hooks/useToday';
import { type HealthAccessStatus, type HealthData, NO_HEALTH_DATA } from '@/lib/health/health-data';
import { healthState } from '@/lib/health/state';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { useStore } from '@/lib/utils/store';

export interface HealthKitContextValue {
  status: HealthAccessStatus;
  /** Today's data. */
  data: HealthData;
  loading: boolean;
  /** Asks for access and reads today's data. Resolves to true when at least one permission was granted. */
  requestAuthorization(): Promise<boolean>;
  /**
   * Reads the data of `date`, by default today. Today's data are also shown on all screens, unless `returnOnly` is
   * set. `silent` shows no loading state. Resolves to null when nothing could be read.
   */
  fetchData(date?: Date, silent?: boolean, returnOnly?: boolean): Promise<HealthData | null>;
}

// Imported later: the first screen does not need the code that reads and sends health data.
const today = () => import('@/lib/health/today');
const sync = () => import('@/lib/health/sync');
const operations: Pick<HealthKitContextValue, 'requestAuthorization' | 'fetchData'> = {
  requestAuthorization: async () => (await today()).requestAuthorization(),
  fetchData: async (...request) => (await today()).fetchHealthData(...request),
};

const HealthKitContext = createContext<HealthKitContextValue | null>(null);

/** Offers the phone's health data to all screens, and keeps the backend's copy of them up to date. */
export function HealthKitProvider({ children }: { children: ReactNode }) {
  const { status, loading, reading } = useStore(healthState);
  useEffect(() => {
    let stop: (() => void) | null = null;
    let unmounted = false;
    scheduleStartupTask(async () => {
      const { startHealthSync } = await sync();
      if (!unmounted) stop = startHealthSync();
    }, 'health');
    return () => {
      unmounted = true;
      stop?.();
    };
  }, []);
  const date = useToday();
  // Access can be revoked during the day, while older data are still held.
  const data = status === 'authorized' && reading?.date === date ? reading.data : NO_HEALTH_DATA;
  return (
    <HealthKitContext.Provider value={{ status, data, loading, ...operations }}>
      {children}
    </HealthKitContext.Provider>
  );
}

export function useHealthKitContext(): HealthKitContextValue {
  const value = useContext(HealthKitContext);
  if (!value) throw new Error('useHealthKitContext must be used within HealthKitProvider');
  return value;
}
