// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';

import { useLive, useWaterUnit } from '@/hooks/useLive';
import { setWaterUnit } from '@/lib/settings/units';

// Put here and not at the end of the test, so that a failed expectation cannot leave fake timers
// behind.
afterEach(() => vi.useRealTimers());

it('tells every view of a new water unit', () => {
  // Sets a known start, so that the change to ounces below is a real one.
  setWaterUnit('ml');
  const { result } = renderHook(() => useWaterUnit());
  act(() => setWaterUnit('oz'));
  expect(result.current).toBe('oz');
});

it('looks at a changing value only while somebody sees it', () => {
  vi.useFakeTimers();
  let time = '15:00';
  const view = renderHook(({ inFront }) => useLive(() => time, inFront), {
    initialProps: { inFront: false },
  });
  time = '16:00';
  // A minute spans six checks of ten seconds, yet out of front no interval runs, so the new time
  // goes unseen.
  act(() => void vi.advanceTimersByTime(60_000));
  expect(view.result.current).toBe('15:00');

  // Rendering calls `read` itself, so 16:00 shows before any timer has fired.
  view.rerender({ inFront: true });
  expect(view.result.current).toBe('16:00');
  time = '17:00';
  act(() => void vi.advanceTimersByTime(60_000));
  expect(view.result.current).toBe('17:00');
});
