import { useState } from 'react';

/**
 * Keeps a view mounted until its exit animation has called `gone`. A view that is wanted again during that
 * animation stays mounted.
 */
export function usePresence(wanted: boolean): { drawn: boolean; gone: () => void } {
  const [entries, setEntries] = useState(wanted ? 1 : 0);
  const [exits, setExits] = useState(0);
  const [was, setWas] = useState(wanted);
  if (wanted !== was) {
    setWas(wanted);
    if (wanted) setEntries(entries + 1);
  }
  // A count instead of a flag, so that a late `gone` of an earlier exit changes nothing.
  return { drawn: exits < entries, gone: () => setExits(entries) };
}
