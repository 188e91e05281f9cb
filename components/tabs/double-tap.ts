import type { ScrollableTab } from '@/lib/tab-events';

const DOUBLE_TAP_MS = 350;

/** Returns a function that takes each press of a tab and returns whether it completes a double tap. */
export function createDoubleTap() {
  let last: { tab: ScrollableTab; time: number } | null = null;
  return (tab: ScrollableTab, now: number): boolean => {
    const double = last?.tab === tab && now - last.time < DOUBLE_TAP_MS;
    last = { tab, time: now };
    return double;
  };
}
