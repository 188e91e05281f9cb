import { secondsToWait } from '@/lib/auth/rate-limit';

/** After a code the service sends no other one for so long. */
const WAIT_SECONDS = 60;

type Use = 'signup' | 'recovery' | 'sms';

const enteredAt = new Map<string, number>();
const keyOf = (use: Use, address: string) => `${use} ${address.toLowerCase()}`;

/** The last code for this address was accepted, and will not be again. */
export const noteEntered = (use: Use, address: string): void =>
  void enteredAt.set(keyOf(use, address), Date.now());

/**
 * Whether a request was refused because a code has just been sent that can still be entered. It does not matter who has
 * asked for it.
 */
export function isCodeThere(use: Use, address: string, refusal: string): boolean {
  const wait = secondsToWait(refusal);
  if (wait === null) return false;
  const sentAt = Date.now() - (WAIT_SECONDS - wait) * 1000;
  return sentAt > (enteredAt.get(keyOf(use, address)) ?? 0);
}
