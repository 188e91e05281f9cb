/*
 * Checks the small helpers for rounding, model replies, shared state, stale runs and queued tasks.
 * The pure functions go through tables of input and result. The others are driven by a series of
 * calls, and what is expected depends on the order of these calls.
 */
import { describe, expect, it, vi } from 'vitest';

import { createLatest } from '@/lib/utils/latest';
import { createQueue } from '@/lib/utils/queue';
import { round } from '@/lib/utils/round';
import { createStore } from '@/lib/utils/store';
import { withoutThoughts } from '@/lib/utils/thoughts';

describe('round', () => {
  // Halves go up, also below zero: -2.5 becomes -2. As `toBe` tells 0 from -0, -0.4 must give a
  // plain 0. 1.005 is stored slightly below its written value and must still become 1.01.
  it.each([
    [2.5, 0, 3],
    [-2.5, 0, -2],
    [-0.4, 0, 0],
    [1.005, 2, 1.01],
    [0.1 + 0.2, 1, 0.3],
    [(502 / 400) * 100, 0, 126],
    [67.6 - 59.1, 0, 9],
    [1e21, 0, 1e21],
    [1.5e-9, 2, 0],
  ])('%d to %d places is %d', (value, decimals, expected) => {
    expect(round(value, decimals)).toBe(expected);
  });
});

// Only the start of a changed reply is trimmed, so the line break before an unfinished thought
// stays. The last reply holds no tag and keeps even its leading space.
it.each([
  ['<think>\nShrimp? {"calories": 900}\n</think>\n\nEat greens.', 'Eat greens.'],
  ['<THINK>a</THINK><think>b</think> Eat <think>c</think>greens.', 'Eat greens.'],
  ['Eat greens.\n<think>Or should they', 'Eat greens.\n'],
  ['<think>The user might', ''],
  ['<think\nlang="en">a</think\n>Eat greens.', 'Eat greens.'],
  ['<think la', ''],
  ['The user ate rice. {"calories": 900}?\n</think>\n\nEat greens.', 'Eat greens.'],
  ['<thi', ''],
  [' I think <3 greens are good, think about it.', ' I think <3 greens are good, think about it.'],
])('%j without thoughts is %j', (reply, answer) => {
  expect(withoutThoughts(reply)).toBe(answer);
});

describe('store', () => {
  it('tells each subscription of a change once and none of an equal value', () => {
    const store = createStore(1);
    const heard = vi.fn();
    const offFirst = store.subscribe(heard);
    store.subscribe(heard);
    // Setting 1 again is silent. The 2 reaches both subscriptions, and the 5 only the one that is
    // left.
    store.set(1);
    store.set((n) => n + 1);
    offFirst();
    store.set(5);
    expect(heard.mock.calls).toEqual([[2], [2], [5]]);
  });
});

it('latest: a newer run and a cancel make the older ones stale', () => {
  const latest = createLatest();
  const first = latest.begin();
  const second = latest.begin();
  expect([first.isCurrent(), second.isCurrent()]).toEqual([false, true]);
  latest.cancel();
  expect(second.isCurrent()).toBe(false);
});

it('queue: each task waits for the one before, also for one that fails', async () => {
  const inTurn = createQueue();
  const steps: string[] = [];
  const task = (name: string, fails = false) =>
    inTurn(async () => {
      steps.push(`${name} begins`);
      // Gives way in the middle of the task, so that tasks running at the same time would mix
      // their steps.
      await new Promise((done) => setTimeout(done));
      steps.push(`${name} ends`);
      if (fails) throw new Error(name);
      return name;
    });
  // Waits for all three although b rejects; `Promise.all` would throw here.
  const answers = await Promise.allSettled([task('a'), task('b', true), task('c')]);
  expect(steps).toEqual(['a', 'b', 'c'].flatMap((name) => [`${name} begins`, `${name} ends`]));
  expect(answers.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'fulfilled']);
});
