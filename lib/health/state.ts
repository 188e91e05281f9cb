import type { HealthAccessStatus } from '@/lib/health/health-data';
import type { DayReading } from '@/lib/health/read-day';
import { createStore } from '@/lib/utils/store';

interface HealthState {
  status: HealthAccessStatus;
  /** Whether the app has looked for a health store and for today's data. */
  checked: boolean;
  loading: boolean;
  /** The last reading of today's data. Its `date` is the day on which it was made. Null before the first one. */
  reading: DayReading | null;
}

/** The state of the phone's health data for the whole app. It does not depend on who is signed in. */
export const healthState = createStore<HealthState>({
  status: 'unavailable',
  checked: false,
  loading: false,
  reading: null,
});

/** Changes the state. A patch with equal values keeps the old object, so that nothing is rendered again. */
export const patchHealth = (patch: Partial<HealthState>): void =>
  healthState.set((held) => {
    const next = { ...held, ...patch };
    const names = Object.keys(patch) as (keyof HealthState)[];
    return names.every((name) => Object.is(held[name], next[name])) ? held : next;
  });
