import { useState } from 'react';

import { createStore, useStore } from '@/lib/utils/store';

/**
 * The key of a ruler, which changes whenever the value does not come from the ruler itself: when it is typed,
 * converted, or changed on another page. Each value that the ruler sets has to go through `reported` first.
 */
export function useRulerKey(value: number) {
  // A store, so that a report is known before the parent's new value is rendered.
  const [reports] = useState(() => createStore({ value, key: 0 }));
  const last = useStore(reports);
  const [seen, setSeen] = useState({ value, key: 0 });
  if (value !== seen.value) {
    const own = last.value === value && last.key === seen.key;
    setSeen({ value, key: own ? seen.key : seen.key + 1 });
  }
  return { key: seen.key, reported: (next: number) => reports.set({ value: next, key: seen.key }) };
}
