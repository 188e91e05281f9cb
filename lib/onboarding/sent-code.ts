import { isCodeFresh } from '@/lib/auth/pending';
import type { IdentityType } from '@/lib/auth/types';
import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';

const KEY = 'onboarding_sent_code_v1';

/** The address or number to which the latest code was sent. */
export interface SentCode {
  by: IdentityType;
  target: string;
  /** Whether the code is for setting a password. The account then exists already. */
  resets?: boolean;
}

/** Phones close the app while people look for the code in their mail, so the app's next start asks for it again. */
export function readSentCode(now = Date.now()): SentCode | null {
  const stored = kv.getJson(KEY);
  if (!isRecord(stored) || typeof stored.target !== 'string' || !isCodeFresh(stored.since, now)) return null;
  const by = stored.by === 'phone' ? 'phone' : 'email';
  return { by, target: stored.target, resets: stored.resets === true };
}

export const keepSentCode = (sent: SentCode): void => void kv.setJson(KEY, { ...sent, since: Date.now() });

export const forgetSentCode = (): void => void kv.remove(KEY);
