/*
 * Tests the links that trigger actions and the single place for a waiting picture. The module
 * under test keeps its handlers and pending values at module level, so every test imports a fresh
 * copy.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

let intents: typeof import('@/lib/app-intents');

beforeEach(async () => {
  vi.useFakeTimers();
  // Without this, a handler subscribed in one test would still be there in the next.
  vi.resetModules();
  intents = await import('@/lib/app-intents');
});
afterEach(() => vi.useRealTimers());

const open = (path: string) => intents.redirectSystemPath({ path, initial: false });

describe('links', () => {
  it.each([
    ['la/water', '/water', 'water'],
    ['zuruvuz://la/meal?from=card', '/', 'recognize'],
    ['/la/ravo', '/', 'ravo'],
    ['la/waterfall', 'la/waterfall', null],
    ['xla/water', 'xla/water', null],
    ['la/tea', 'la/tea', null],
  ])('%s leads to %s', (path, route, action) => {
    const heard = vi.fn();
    // Subscribing before the link is opened means the action arrives at once, without the delay.
    intents.subscribeLiveActivityActions(heard);
    expect(open(path)).toBe(route);
    expect(heard.mock.calls).toEqual(action ? [[action]] : []);
  });

  it('keep the newest action for the first who listens', () => {
    open('la/water');
    open('la/coffee');
    const [first, second] = [vi.fn(), vi.fn()];
    intents.subscribeLiveActivityActions(first);
    intents.subscribeLiveActivityActions(second);
    // Coffee has replaced water, and the first subscriber takes it at once but hears it only after
    // 300 ms. The second finds nothing left.
    vi.advanceTimersByTime(299);
    expect(first).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(first.mock.calls).toEqual([['coffee']]);
    expect(second).not.toHaveBeenCalled();
  });
});

it('hands a waiting picture out once', () => {
  intents.setPendingAnalyzeImage('file:a');
  intents.setPendingAnalyzeImage('file:b');
  expect([intents.takePendingAnalyzeImage(), intents.takePendingAnalyzeImage()]).toEqual(['file:b', null]);
});
