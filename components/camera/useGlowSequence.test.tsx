// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { useGlowSequence } from '@/components/camera/useGlowSequence';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The first target may not glow, so the sequence starts at step 2, which is index 1 counted from
 * 1.
 */
const all = { available: [false, true, true], armed: true, autoStart: true };
const sequence = (props: Partial<typeof all> = {}) =>
  renderHook(useGlowSequence, { initialProps: { ...all, ...props } });
const later = (ms: number) => act(() => vi.advanceTimersByTime(ms));

it('begins at once with the first target, goes on after a pause, and rests on the last', () => {
  const { result } = sequence();
  expect(result.current).toMatchObject({ step: 2, isFirst: true });
  act(() => result.current.next());
  later(999);
  expect(result.current.step).toBe(2);
  later(1);
  expect(result.current).toMatchObject({ step: 3, isFirst: false });
  // No target follows the third. The search then gives 0, which is not stored, so the last one
  // keeps glowing.
  act(() => result.current.next());
  later(1000);
  expect(result.current.step).toBe(3);
});

it('waits for `begin`, and skips a target that has gone meanwhile', () => {
  const { result, rerender } = sequence({ autoStart: false });
  later(5000);
  expect(result.current.step).toBe(0);
  act(() => result.current.begin());
  // The list changes while the pause runs. The timer reads the latest list when it fires, so it
  // passes over target 2 and lands on 3.
  rerender({ ...all, autoStart: false, available: [false, false, true] });
  later(1000);
  expect(result.current).toMatchObject({ step: 3, isFirst: false });
  // A second `begin` does nothing, because the sequence counts as started until it is turned off.
  act(() => result.current.begin());
  later(1000);
  expect(result.current.step).toBe(3);
});

it('starts anew after it was turned off, which also drops what is still to come', () => {
  const { result, rerender } = sequence();
  act(() => result.current.next());
  // Disarming clears the pending timer as well as the step. Otherwise the sequence would move on
  // to target 3 while turned off.
  rerender({ ...all, armed: false });
  expect(result.current.step).toBe(0);
  later(5000);
  expect(result.current.step).toBe(0);
  rerender(all);
  expect(result.current).toMatchObject({ step: 2, isFirst: true });
});
