import { useEffect } from 'react';

import { allowSleep, keepAwake } from '@/lib/platform/keep-awake';

const TAG = 'ravo-voice';
const REST_MS = 5000;

/** Keeps the screen on while `busy`, and for a moment after it. */
export function useAwake(busy: boolean): void {
  useEffect(() => {
    if (busy) return keepAwake(TAG);
    const timer = setTimeout(() => allowSleep(TAG), REST_MS);
    return () => clearTimeout(timer);
  }, [busy]);
  useEffect(() => () => allowSleep(TAG), []);
}
