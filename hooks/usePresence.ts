import { useRef, useState } from 'react';

/**
 * Keeps a view mounted until its exit animation has called `gone`. A view that is wanted again during that
 * animation stays mounted. `gone` returns true only once for each exit.
 */
export function usePresence(wanted: boolean): { drawn: boolean; gone: () => boolean } {
  const [entries, setEntries] = useState(wanted ? 1 : 0);
  const [exits, setExits] = useState(0);
  const last = useRef(0);
  const [was, setWas] = useState(wanted);
  if (wanted !== was) {
    setWas(wanted);
    if (wanted) setEntries(entries + 1);
  }
  // A count instead of a flag, so that a late `gone` of an earlier exit changes nothing.
  const gone = () => {
    if (last.current >= entries) return false;
    last.current = entries;
    setExits(entries);
    return true;
  };
  return { drawn: exits < entries, gone };
}
