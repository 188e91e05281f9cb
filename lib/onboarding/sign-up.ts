import { confirmAccount, requestAccount, resendCode } from '@/lib/auth/email-sign-up';
import { sanitizeAuthError } from '@/lib/auth/errors';
import { isCodeThere } from '@/lib/auth/sent-codes';
import { ask, type AuthReply } from '@/lib/auth/sign-in';
import { hasFinished } from '@/lib/onboarding/finished';
import type { SentCode } from '@/lib/onboarding/sent-code';
import { supabase } from '@/lib/supabase';

/**
 * Making an account by e-mail in the middle of the set-up. Unlike the sign-in screen it leaves no pending code
 * behind, which that screen would otherwise ask for later.
 */
const { auth } = supabase;

/** "signedIn" where the service asks for no code. */
export type SignUpOutcome = 'signedIn' | 'codeSent' | 'taken' | { error: string };

export async function signUpByEmail(email: string, password: string): Promise<SignUpOutcome> {
  const { data, error } = await ask(() => requestAccount(email, password, ''));
  if (error !== null) {
    if (isCodeThere(email, error)) return 'codeSent';
    return /already (been )?registered/i.test(error) ? 'taken' : { error: sanitizeAuthError(error) };
  }
  // To keep addresses secret the service answers for a registered one with a user that has no identity.
  if (data.user?.identities?.length === 0) return 'taken';
  return data.session ? 'signedIn' : 'codeSent';
}

const problemOf = ({ error }: { error: string | null }) => (error === null ? null : sanitizeAuthError(error));

/** Resolves to what went wrong, else null. */
export const verifyEmailCode = async ({ target: email, resets }: SentCode, token: string) =>
  problemOf(
    await ask<AuthReply>(() =>
      resets ? auth.verifyOtp({ email, token, type: 'recovery' }) : confirmAccount(email, token),
    ),
  );

export const resendEmailCode = async ({ target: email, resets }: SentCode) =>
  problemOf(await ask<AuthReply>(() => (resets ? auth.resetPasswordForEmail(email) : resendCode(email))));

/** Whether the account that has just signed in was set up before. Unknown counts as new. */
export async function isSetUpAlready(): Promise<boolean> {
  const { data } = await auth.getSession();
  return data.session !== null && hasFinished(data.session.user.id);
}
