import type { ScrollableTab } from '@/lib/tab-events';

const DOUBLE_TAP_MS = 350;

/** Tells whether this press of a tab follows the last one of the same tab quickly enough. */
export function createDoubleTap() {
  let last: { tab: ScrollableTab; time: number } | null = null;
  return (tab: ScrollableTab, now: number): boolean => {
    const double = last?.tab === tab && now - last.time < DOUBLE_TAP_MS;
    last = { tab, time: now };
    return double;
  };
}
