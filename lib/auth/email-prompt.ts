import { sanitizeAuthError } from '@/lib/auth/errors';
import { ask } from '@/lib/auth/sign-in';
import { supabase } from '@/lib/supabase';

/**
 * Whether the account has no e-mail address to recover it by, as after a sign-up by phone. Returns false when that
 * cannot be checked.
 */
export async function lacksEmail(): Promise<boolean> {
  const { data } = await ask(() => supabase.auth.getUser());
  return data !== null && !data.user.email;
}

/** Sends a link that binds the address. Returns null, or the service's reason for refusing. */
export async function sendBindingLink(email: string): Promise<string | null> {
  const { error } = await ask(() => supabase.auth.updateUser({ email }));
  return error === null ? null : sanitizeAuthError(error);
}
