import { supabase } from '@/lib/supabase';

/** New accounts by e-mail, for the sign-in screen and for the set-up. */
const { auth } = supabase;

/** Whose code is awaited. The password is never stored. */
let awaited: { email: string; password: string } | null = null;

export function requestAccount(email: string, password: string, fullName: string) {
  awaited = { email, password };
  return auth.signUp({ email, password, options: { data: { full_name: fullName } } });
}

/**
 * The service takes each code once. When its answer gets lost, the account is there, but the code is refused and no
 * other one is sent. The password then opens it.
 */
export async function confirmAccount(email: string, token: string) {
  const reply = await auth.verifyOtp({ email, token, type: 'signup' });
  if (!reply.error || awaited?.email !== email) return reply;
  const signedIn = await auth.signInWithPassword(awaited);
  return signedIn.error ? reply : signedIn;
}
