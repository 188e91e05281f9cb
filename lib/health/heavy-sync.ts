import { wait } from '@/lib/utils/wait';

/** How many screens hold back the sync of health data, since they need the phone for themselves. */
let pauses = 0;
const CHECK_MS = 2000;

/** Holds it back until the returned function is called. */
export function pauseHeavySync(): () => void {
  let held = true;
  pauses++;
  return () => {
    if (held) pauses--;
    held = false;
  };
}

export const heavySyncPaused = (): boolean => pauses > 0;

export async function waitWhileHeavySyncPaused(): Promise<void> {
  while (heavySyncPaused()) await wait(CHECK_MS);
}
