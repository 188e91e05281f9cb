import { createHash, createHmac, randomBytes, timingSafeEqual } from 'node:crypto';

export type CodeKind =
  'signup' | 'sms' | 'recovery' | 'email_change' | 'phone_change' | 'unbind_email' | 'unbind_phone';

/** After this many wrong tries, a code no longer works for whoever made them. */
export const MAX_TRIES = 10;
/** After this many wrong tries by all, a code no longer works for anybody who is not signed in. */
export const MAX_TRIES_OF_ALL = 50;
export const MAX_CALLS = 3;

/** This many wrong tries within a day are not typing errors: the address has to wait longer for its next codes. */
const MANY_WRONG_TRIES = 30;
/** The longer wait. New codes are never refused altogether, or a stranger could lock the owner out by guessing. */
const SLOW_SECONDS = 600;

export const isPhoneKind = (kind: CodeKind) =>
  kind === 'sms' || kind === 'phone_change' || kind === 'unbind_phone';

/** Codes that sign somebody in. All others change the account that has asked for them. */
export const SIGNING_IN: readonly CodeKind[] = ['signup', 'sms', 'recovery'];
export const signsIn = (kind: CodeKind) => SIGNING_IN.includes(kind);

export const codeSeconds = (kind: CodeKind) => (isPhoneKind(kind) ? 600 : 3600);

/** Calculated from the row's id, so that a voice call can repeat the code although it is not stored. */
export const codeOf = (secret: string, id: string): string => {
  const digest = createHmac('sha256', secret).update(`code:${id}`).digest();
  return String(digest.readUIntBE(0, 6) % 1_000_000).padStart(6, '0');
};

export const sameText = (a: string, b: string): boolean => {
  const [left, right] = [Buffer.from(a), Buffer.from(b)];
  return left.length === right.length && timingSafeEqual(left, right);
};

/** Makes the secret part of a link, or a refresh token. The database stores only its hash. */
export const newToken = () => randomBytes(24).toString('base64url');
export const hashToken = (token: string) => createHash('sha256').update(token).digest('hex');

/** Whole seconds until the next code may be requested; 0 when it may be requested now. */
export const secondsToWait = (
  last: string | null,
  now: Date,
  interval: number,
  wrongTries: number,
): number => {
  const wait = wrongTries < MANY_WRONG_TRIES ? interval : Math.max(interval, SLOW_SECONDS);
  return last ? Math.max(0, Math.ceil(wait - (now.getTime() - Date.parse(last)) / 1000)) : 0;
};
