import { confirmAccount, requestAccount, resendCode } from '@/lib/auth/email-sign-up';
import { sanitizeAuthError } from '@/lib/auth/errors';
import { isCodeThere } from '@/lib/auth/sent-codes';
import { ask, type AuthReply } from '@/lib/auth/sign-in';
import { hasFinished } from '@/lib/onboarding/finished';
import type { SentCode } from '@/lib/onboarding/sent-code';
import { supabase } from '@/lib/supabase';

/**
 * Creates an account by e-mail in the middle of the set-up. Unlike the sign-in screen, this stores no pending code,
 * because the sign-in screen would later ask for it.
 */
const { auth } = supabase;

/** "signedIn" means that the service needs no code. */
export type SignUpOutcome = 'signedIn' | 'codeSent' | 'taken' | { error: string };

export async function signUpByEmail(email: string, password: string): Promise<SignUpOutcome> {
  const { data, error } = await ask(() => requestAccount(email, password, ''));
  if (error !== null) {
    if (isCodeThere(email, error)) return 'codeSent';
    return /already (been )?registered/i.test(error) ? 'taken' : { error: sanitizeAuthError(error) };
  }
  // To keep addresses secret, the service returns a user without identities when the address is already registered.
  if (data.user?.identities?.length === 0) return 'taken';
  return data.session ? 'signedIn' : 'codeSent';
}

const problemOf = ({ error }: { error: string | null }) => (error === null ? null : sanitizeAuthError(error));

/** Resolves to an error text, or to null on success. */
export const verifyEmailCode = async ({ target: email, resets }: SentCode, token: string) =>
  problemOf(
    await ask<AuthReply>(() =>
      resets ? auth.verifyOtp({ email, token, type: 'recovery' }) : confirmAccount(email, token),
    ),
  );

export const resendEmailCode = async ({ target: email, resets }: SentCode) =>
  problemOf(await ask<AuthReply>(() => (resets ? auth.resetPasswordForEmail(email) : resendCode(email))));

/** Whether the signed-in account was set up before. False if that cannot be checked. */
export async function isSetUpAlready(): Promise<boolean> {
  const { data } = await auth.getSession();
  return data.session !== null && hasFinished(data.session.user.id);
}
