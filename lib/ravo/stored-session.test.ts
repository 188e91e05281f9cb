/*
 * Checks how a stored session counts down, prompts and ends, on a faked clock. Sessions and
 * remembered answers pass through `kv`, so it is emptied before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { clearUserCaches } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';
import { createStoredSession } from '@/lib/ravo/stored-session';

const KEY = 'ravo_session_v1';
const until = (seconds: number) => ({
  expiresAt: Date.now() + seconds * 1000,
  messagesJson: '[]',
  chatHistoryJson: '[]',
  sessionId: 'a',
});

/**
 * Holds the latest session's stop function, so that `afterEach` can clear its interval and
 * listener even when a test fails.
 */
let stop = () => {};
function start() {
  const session = createStoredSession();
  stop = session.start();
  return session;
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 12) });
  for (const key of kv.keys()) kv.remove(key);
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

it('counts the time that is left, over a restart and a sleep of the phone', () => {
  start().persistSession(until(245));
  stop();
  vi.advanceTimersByTime(1000);
  const session = start();
  expect(session.store.get()).toMatchObject({ mmss: '4m04s', isActive: true, expiringSoon: false });
  // `setSystemTime` moves the clock without running the interval, as in a sleep. The next tick
  // finds 1 + 190 + 1 = 192 seconds gone, and 245 - 192 = 53 is within the 60 of `expiringSoon`.
  vi.setSystemTime(Date.now() + 190_000);
  vi.advanceTimersByTime(1000);
  expect(session.store.get()).toMatchObject({ remainingSec: 53, expiringSoon: true });
  vi.setSystemTime(Date.now() + 190_000);
  vi.advanceTimersByTime(1000);
  expect([session.store.get().isActive, kv.get(KEY), session.consumeSession()]).toEqual([false, null, null]);
});

it('asks whether to keep it, and remembers the answer for the day', () => {
  const session = start();
  const leave = () => {
    session.persistSession(until(200));
    session.showClosePrompt();
    return [session.store.get().closePromptVisible, kv.get(KEY) !== null];
  };
  expect(leave()).toEqual([true, true]);
  session.resolveClosePrompt(true);
  expect(leave()).toEqual([true, true]);
  session.resolveClosePrompt(false, true);
  expect(kv.get(KEY)).toBeNull();
  // The remembered refusal makes `showClosePrompt` end the session that `leave` has just stored,
  // without asking.
  expect(leave()).toEqual([false, false]);
  vi.setSystemTime(new Date(2026, 2, 6, 12));
  expect(leave()).toEqual([true, true]);
});

it('ends when its user signs out', () => {
  const session = start();
  session.persistSession(until(200));
  session.showClosePrompt();
  clearUserCaches();
  // `endSession` leaves the prompt as it is, so the sign-out listener has to hide it separately.
  expect(session.store.get()).toMatchObject({ isActive: false, closePromptVisible: false });
});
