/*
 * Checks that the jobs of one user run in order, that equal reads are joined, and that a dead
 * network does not block the queue. Most tests hand their own jobs to inTurn, while the last one
 * goes through the ledger's functions. The queues outlive a test, so each test uses user names of
 * its own.
 */
import { afterEach, expect, it, vi } from 'vitest';

import { addWater } from '@/lib/records/ledger-math';
import { inTurn } from '@/lib/records/ledger-queue';
import { changeTodayNutrition, getTodayNutrition } from '@/lib/records/ledger';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** A job that logs its start, and ends when `end` is called */
function job(log: string[], name: string) {
  let end = () => {};
  const ended = new Promise<void>((resolve) => (end = resolve));
  return {
    end: () => end(),
    run: async () => {
      log.push(name);
      await ended;
      return name;
    },
  };
}

it('lets one job of a user run at a time, also after one that failed', async () => {
  const log: string[] = [];
  const [a, b] = [job(log, 'a'), job(log, 'b')];
  const first = inTurn('anna', a.run);
  const broken = inTurn('anna', () => Promise.reject(new Error('refused')));
  const last = inTurn('anna', b.run);
  // Waiting for another user's job gives b time to start too early, if the queue let it. It also
  // shows that users do not wait for each other.
  await inTurn('ben', async () => log.push('ben'));
  expect(log).toEqual(['a', 'ben']);
  a.end();
  b.end();
  // The caller receives the error, yet the job behind the failed one still runs.
  await expect(broken).rejects.toThrow('refused');
  expect(await Promise.all([first, last])).toEqual(['a', 'b']);
});

it('joins equal jobs that follow each other, but never one from before a write', async () => {
  const read = vi.fn(async () => {});
  await Promise.all([
    inTurn('carl', async () => {}),
    inTurn('carl', read, 'read'),
    inTurn('carl', read, 'read'),
    inTurn('carl', async () => {}),
    inTurn('carl', read, 'read'),
  ]);
  // The first two reads share one call. The third comes after a job that may have written, so it
  // needs a fresh one.
  expect(read).toHaveBeenCalledTimes(2);
});

it('goes on when an answer never ends', async () => {
  vi.useFakeTimers();
  void inTurn('dora', () => new Promise(() => {}));
  const next = inTurn('dora', async () => 'next');
  // This is the longest turn that the queue allows a job.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await next).toBe('next');
});

it('does not let three drinks and a read wait one after the other for a network that is gone', async () => {
  vi.useFakeTimers();
  // Never answers, and rejects when the request is aborted, like a connection that has gone
  // silent.
  const hang = vi.fn(
    (_: string, { signal }: RequestInit) =>
      new Promise((_resolve, reject) => signal?.addEventListener('abort', () => reject(new Error('cut')))),
  );
  vi.stubGlobal('fetch', hang);
  const drink = () => changeTodayNutrition('emil', (row) => addWater(row, 250));
  const drinks = Promise.all([drink(), drink(), drink(), getTodayNutrition('emil')]);
  await vi.advanceTimersByTimeAsync(30_000);
  expect((await drinks).map(({ success }) => success)).toEqual([false, false, false, false]);
  // Only the first drink was sent. Its timeout made the three waiting jobs fail without a request
  // of their own.
  expect(hang).toHaveBeenCalledTimes(1);
  // A later job sends its request again.
  void drink();
  // Lets the pending promises run until the request goes out. Just timeouts that happen while a
  // job waits can make it fail, so this one is sent.
  await vi.advanceTimersByTimeAsync(1);
  expect(hang).toHaveBeenCalledTimes(2);
});
