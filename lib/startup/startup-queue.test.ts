/*
 * Drives the queue with fake timers and records when jobs begin and end, to show the delayed
 * start, the strict order and the survival of a failing job.
 */
import { afterEach, expect, it, vi } from 'vitest';

import { scheduleStartupTask, startStartupQueue } from '@/lib/startup/startup-queue';

afterEach(() => vi.useRealTimers());

it('holds jobs back until the start, then runs them one at a time past one that fails', async () => {
  vi.useFakeTimers();
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const ran: string[] = [];
  const job = (name: string, ms = 0) =>
    scheduleStartupTask(async () => {
      ran.push(`${name} begins`);
      await new Promise((resolve) => setTimeout(resolve, ms));
      ran.push(`${name} ends`);
      // Queued while the loop is running, this job is picked up by that same loop.
      if (name === 'b') job('late');
    }, name);

  job('a', 500);
  scheduleStartupTask(() => {
    throw new Error('offline');
  }, 'broken');
  job('b');
  startStartupQueue();
  // The first start has not fired yet, so this sets a second timer. The `running` flag keeps it
  // from starting a second loop.
  startStartupQueue();
  await vi.advanceTimersByTimeAsync(699);
  expect(ran).toEqual([]);
  // The clock is now at 1,199 ms: "a" began at 700 and needs until 1,200.
  await vi.advanceTimersByTimeAsync(500);
  expect(ran).toEqual(['a begins']);
  await vi.advanceTimersByTimeAsync(1_000);
  expect(ran).toEqual(['a begins', 'a ends', 'b begins', 'b ends', 'late begins', 'late ends']);
  expect(warned.mock.calls).toEqual([['[startup] task failed:', 'broken', expect.any(Error)]]);

  // With the queue started and idle, the job runs before `scheduleStartupTask` returns.
  scheduleStartupTask(() => ran.push('at once'));
  expect(ran.at(-1)).toBe('at once');
});
