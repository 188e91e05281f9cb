import { wait } from '@/lib/utils/wait';

/** The number of screens that pause the sync of health data, because they need the phone's full speed. */
let pauses = 0;
const CHECK_MS = 2000;

/** Pauses the sync of health data until the returned function is called. */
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
