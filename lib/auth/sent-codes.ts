import { secondsToWait } from '@/lib/auth/rate-limit';

type Use = 'signup' | 'recovery' | 'sms';

const entered = new Set<string>();
const keyOf = (use: Use, address: string) => `${use} ${address.toLowerCase()}`;

export const noteSent = (use: Use, address: string): void => void entered.delete(keyOf(use, address));

/** The last code for this address was accepted, and will not be again. */
export const noteEntered = (use: Use, address: string): void => void entered.add(keyOf(use, address));

/**
 * Whether a request was refused because a code has just been sent. It can still be entered, whoever has asked for it,
 * unless this run of the app has done so.
 */
export const isCodeThere = (use: Use, address: string, refusal: string): boolean =>
  secondsToWait(refusal) !== null && !entered.has(keyOf(use, address));
