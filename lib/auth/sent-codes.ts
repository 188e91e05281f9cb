import { secondsToWait } from '@/lib/auth/rate-limit';

type Use = 'signup' | 'recovery' | 'sms';

/** So long the service sends no other code. */
const WAIT_MS = 60_000;

const entered = new Map<string, number>();
const keyOf = (use: Use, address: string) => `${use} ${address.toLowerCase()}`;

export const noteSent = (use: Use, address: string): void => void entered.delete(keyOf(use, address));

/** The last code for this address was accepted, and will not be again. */
export const noteEntered = (use: Use, address: string): void =>
  void entered.set(keyOf(use, address), Date.now());

/**
 * Whether a request was refused because a code has just been sent. It can still be entered, whoever has asked for it,
 * unless this run of the app has done so.
 */
export const isCodeThere = (use: Use, address: string, refusal: string): boolean =>
  secondsToWait(refusal) !== null && Date.now() - (entered.get(keyOf(use, address)) ?? 0) > WAIT_MS;
