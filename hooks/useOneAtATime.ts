import { useRef, useState } from 'react';

/**
 * Runs one job at a time and drops any other. That includes the second of two quick taps, which comes before
 * the button is rendered as busy.
 */
export function useOneAtATime(): { busy: boolean; run: (job: () => Promise<void>) => Promise<void> } {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const run = async (job: () => Promise<void>) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    await job();
    running.current = false;
    setBusy(false);
  };
  return { busy, run };
}
