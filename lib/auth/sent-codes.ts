import { secondsToWait } from '@/lib/auth/rate-limit';

/** The service waits this long before it sends another code to the same address. */
const WAIT_SECONDS = 60;

/** Time of the last accepted code for each address or number, in this run of the app. A code is accepted only once. */
const enteredAt = new Map<string, number>();

export const noteEntered = (address: string): void => void enteredAt.set(address.toLowerCase(), Date.now());

/**
 * Whether a request was refused because another code was sent a moment ago and can still be entered. That code may have
 * been requested by somebody else.
 */
export function isCodeThere(address: string, refusal: string): boolean {
  const wait = secondsToWait(refusal);
  if (wait === null) return false;
  const sentAt = Date.now() - (WAIT_SECONDS - wait) * 1000;
  return sentAt > (enteredAt.get(address.toLowerCase()) ?? 0);
}
