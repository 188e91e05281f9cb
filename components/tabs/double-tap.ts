import type { ScrollableTab } from '@/lib/tab-events';

const DOUBLE_TAP_MS = 350;

/**
 * Returns a function to call with every press of a tab. It returns true when the press completes a double
 * tap.
 */
export function createDoubleTap() {
  let last: { tab: ScrollableTab; time: number } | null = null;
  return (tab: ScrollableTab, now: number): boolean => {
    const double = last?.tab === tab && now - last.time < DOUBLE_TAP_MS;
    last = { tab, time: now };
    return double;
  };
}
