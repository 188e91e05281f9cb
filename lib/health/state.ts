import type { HealthAccessStatus } from '@/lib/health/health-data';
import type { DayReading } from '@/lib/health/read-day';
import { createStore } from '@/lib/utils/store';

interface HealthState {
  status: HealthAccessStatus;
  /** Whether the app has looked for a store and for today's data. */
  checked: boolean;
  loading: boolean;
  /** The last reading of today, under the day on which it was made; null before the first one. */
  reading: DayReading | null;
}

/** What the whole app knows of the phone's health data. It belongs to the phone, whoever is signed in. */
export const healthState = createStore<HealthState>({
  status: 'unavailable',
  checked: false,
  loading: false,
  reading: null,
});

/** A patch that changes nothing renders nothing. */
export const patchHealth = (patch: Partial<HealthState>): void =>
  healthState.set((held) => {
    const next = { ...held, ...patch };
    const names = Object.keys(patch) as (keyof HealthState)[];
    return names.every((name) => Object.is(held[name], next[name])) ? held : next;
  });
