// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';

import { useRulerKey } from '@/components/ui/useRulerKey';
import { createStore, useStore } from '@/lib/utils/store';

// `rule` plays the ruler, which reports a value before the parent stores it, and `type` plays any
// other source, which stores it without a report.
it('keeps the ruler while it is moved, and starts it anew for any other change', () => {
  const weight = createStore(70);
  const { result } = renderHook(() => useRulerKey(useStore(weight)));
  const key = () => result.current.key;
  const rule = (value: number) =>
    act(() => {
      // The report has to come first: the render that follows the new value compares the two.
      result.current.reported(value);
      weight.set(value);
    });
  const type = (value: number) => act(() => weight.set(value));

  rule(70.1);
  rule(71);
  expect(key()).toBe(0);
  type(65);
  expect(key()).toBe(1);
  // The former ruler rested at 71, but the current one stands at 65.
  type(71);
  // The last report does say 71, but it was made under key 0 and the key is now 1, so it does not
  // count as the ruler's own.
  expect(key()).toBe(2);
  rule(72);
  expect(key()).toBe(2);
});
