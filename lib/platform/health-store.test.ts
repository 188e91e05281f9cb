/*
 * Checks that groups of steps get the right start times, whether the phone writes them as true
 * instants or as local time marked as UTC. A fake native module supplies both spellings, and both
 * must give the same three instants.
 */
import { afterEach, expect, it, vi } from 'vitest';

import type { HealthStore } from '@/lib/platform/health-store';

const aggregateGroupByDuration = vi.fn();

// `health-store.ts` looks up the phone's native module by name.
vi.mock('react-native', () => ({
  TurboModuleRegistry: { get: () => ({ initialize: async () => true, aggregateGroupByDuration }) },
}));

afterEach(() => vi.unstubAllEnvs());

/**
 * June 3 in China, eight hours ahead of UTC. In the second spelling 23:45Z lies after this end,
 * which shows that the times are local.
 */
const day = { startTime: '2026-06-02T16:00:00.000Z', endTime: '2026-06-03T15:59:59.999Z' };
const steps = (...starts: string[]) =>
  starts.map((startTime) => ({ startTime, result: { COUNT_TOTAL: 100 } }));

it.each([
  ['as instants', ['2026-06-02T16:00:00Z', '2026-06-03T00:15:00Z', '2026-06-03T15:45:00Z']],
  ['by the clock on the wall', ['2026-06-03T00:00:00Z', '2026-06-03T08:15:00Z', '2026-06-03T23:45:00Z']],
])('steps of a day in China lie where they were taken, when the phone gives them %s', async (_, starts) => {
  vi.stubEnv('TZ', 'Asia/Shanghai');
  const { healthStore }: { healthStore: HealthStore } = await import('./health-store.ts');
  aggregateGroupByDuration.mockResolvedValue(steps(...starts));
  const groups = await healthStore.totalsEvery(15, 'Steps', day);
  expect(groups.map(({ startTime }) => Date.parse(startTime))).toEqual(
    ['2026-06-02T16:00Z', '2026-06-03T00:15Z', '2026-06-03T15:45Z'].map(Date.parse),
  );
});
