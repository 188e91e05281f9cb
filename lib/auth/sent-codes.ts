import { secondsToWait } from '@/lib/auth/rate-limit';

/** After a code the service sends no other one for so long. */
const WAIT_SECONDS = 60;

/** When the last code for an address or number was accepted in this run of the app. It will not be again. */
const enteredAt = new Map<string, number>();

export const noteEntered = (address: string): void => void enteredAt.set(address.toLowerCase(), Date.now());

/**
 * Whether a request was refused because a code has just been sent that can still be entered. It does not matter who has
 * asked for it.
 */
export function isCodeThere(address: string, refusal: string): boolean {
  const wait = secondsToWait(refusal);
  if (wait === null) return false;
  const sentAt = Date.now() - (WAIT_SECONDS - wait) * 1000;
  return sentAt > (enteredAt.get(address.toLowerCase()) ?? 0);
}
