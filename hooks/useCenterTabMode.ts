import { useEffect, useState } from 'react';

import { kv } from '@/lib/kv';

/** What a short press of the centre button opens. A long press opens the other. */
export type CenterTabMode = 'ravo' | 'camera';

const KEY = 'center_tab_mode';
const POLL_MS = 1_000;

const readMode = (): CenterTabMode => (kv.get(KEY) === 'camera' ? 'camera' : 'ravo');

/** The mode that the user has chosen in the profile. It is read again every second. */
export function useCenterTabMode(): CenterTabMode {
  const [mode, setMode] = useState(readMode);
  useEffect(() => {
    const poll = setInterval(() => setMode(readMode()), POLL_MS);
    return () => clearInterval(poll);
  }, []);
  return mode;
}
