import { useState } from 'react';

/**
 * Keeps a view drawn while it leaves the screen: from the moment it is wanted until its
 * leaving animation calls `gone`. One that was wanted again meanwhile stays.
 */
export function usePresence(wanted: boolean): { drawn: boolean; gone: () => void } {
  const [entries, setEntries] = useState(wanted ? 1 : 0);
  const [exits, setExits] = useState(0);
  const [was, setWas] = useState(wanted);
  if (wanted !== was) {
    setWas(wanted);
    if (wanted) setEntries(entries + 1);
  }
  // Numbers and not a flag: a late `gone` of an earlier entry then changes nothing.
  return { drawn: exits < entries, gone: () => setExits(entries) };
}
