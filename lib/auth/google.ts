import type { User } from '@supabase/supabase-js';

import { getI18n } from '@/constants/i18n';
import { sanitizeAuthError } from '@/lib/auth/errors';
import { ask } from '@/lib/auth/sign-in';
import { patchAuth, whileLoading } from '@/lib/auth/state';
import type { OAuthResult } from '@/lib/auth/types';
import {
  type GoogleAnswer,
  signInWithGoogle as chooseAccount,
  signOutOfGoogle,
} from '@/lib/platform/google-sign-in';
import { getQuickLocale } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';
import { wait } from '@/lib/utils/wait';

const ATTEMPTS = 3;
/** A sign-in later than this after the account's creation is the return of an existing user. */
const RETURN_MS = 60_000;

const NOT_SIGNED_IN: OAuthResult = { ok: false, isExistingAccount: false };

/** Google's module on the phone sometimes fails for no lasting reason, so a failure is retried. */
async function askForToken(): Promise<GoogleAnswer> {
  // Without a sign-out the module takes the last account without asking.
  await signOutOfGoogle();
  for (let attempt = 1; ; attempt++) {
    const answer = await chooseAccount();
    if (answer.kind !== 'error') return answer;
    console.warn(`[google] attempt ${attempt} failed:`, answer.message);
    if (attempt === ATTEMPTS) return answer;
    await wait(300 + 300 * attempt);
  }
}

export function isExistingOAuthUser({ created_at, last_sign_in_at }: Partial<User>): boolean {
  // With a date missing, the difference is NaN, which is never greater.
  return Date.parse(last_sign_in_at ?? '') - Date.parse(created_at ?? '') > RETURN_MS;
}

/** Whether the account existed before this sign-in, judged by its finished set-up or by its dates. */
export async function detectExistingOAuthAccount(user: User): Promise<boolean> {
  const query = supabase.from('profiles').select('onboarding_completed_at').eq('id', user.id).maybeSingle();
  const { data } = await query;
  const onboarded = Boolean(data?.onboarding_completed_at);
  const byTimestamp = isExistingOAuthUser(user);
  const { created_at, last_sign_in_at } = user;
  console.log('[oauth-dup]', JSON.stringify({ created_at, last_sign_in_at, byTimestamp, onboarded }));
  return onboarded || byTimestamp;
}

let running = false;

export async function signInWithGoogle(): Promise<OAuthResult> {
  if (running) return NOT_SIGNED_IN;
  running = true;
  patchAuth({ error: null });
  try {
    const answer = await askForToken();
    if (answer.kind === 'cancelled') return NOT_SIGNED_IN;
    if (answer.kind !== 'token') {
      patchAuth({ error: getI18n(getQuickLocale()).googleSignInIncomplete });
      return NOT_SIGNED_IN;
    }
    const request = { provider: 'google', token: answer.idToken };
    const { data, error } = await whileLoading(() => ask(() => supabase.auth.signInWithIdToken(request)));
    if (error !== null) {
      console.warn('[google] signInWithIdToken error:', error);
      patchAuth({ error: sanitizeAuthError(error) });
      return NOT_SIGNED_IN;
    }
    // Users who sign in with Google need no password.
    patchAuth({ unsetPassword: null });
    return { ok: true, isExistingAccount: data.user ? await detectExistingOAuthAccount(data.user) : false };
  } finally {
    running = false;
  }
}
