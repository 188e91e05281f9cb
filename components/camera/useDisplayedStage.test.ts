// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import type { RecognitionStage } from '@/lib/food-recognition/types';

import { useDisplayedStage } from './useDisplayedStage';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('holds the card back for half a second after an analysis, and after nothing else', () => {
  // The hook must see 'analyzing' first, because only the change from there to 'confirming' starts
  // the handover.
  const { result, rerender } = renderHook(({ stage }) => useDisplayedStage(stage), {
    initialProps: { stage: 'analyzing' as RecognitionStage },
  });
  const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));
  rerender({ stage: 'confirming' });
  expect(result.current).toEqual({ displayedStage: 'analyzing', handoverDone: true });
  // 499 ms and then 1 ms pin the delay to exactly 500 ms, so a change of CONFIRM_HANDOVER_MS fails
  // here.
  pass(499);
  expect(result.current.displayedStage).toBe('analyzing');
  pass(1);
  expect(result.current).toEqual({ displayedStage: 'confirming', handoverDone: false });

  // The card now follows 'label_camera', so no timer starts and it shows at once.
  rerender({ stage: 'label_camera' });
  rerender({ stage: 'confirming' });
  expect(result.current.displayedStage).toBe('confirming');

  // The user goes back during the half second.
  rerender({ stage: 'analyzing' });
  rerender({ stage: 'confirming' });
  rerender({ stage: 'idle' });
  // Any further change of stage ends the handover during rendering. Otherwise 'analyzing' would
  // stay on screen until the timer ran out.
  expect(result.current).toEqual({ displayedStage: 'idle', handoverDone: false });
});
