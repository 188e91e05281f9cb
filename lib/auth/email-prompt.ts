import { sanitizeAuthError } from '@/lib/auth/errors';
import { ask } from '@/lib/auth/sign-in';
import { supabase } from '@/lib/supabase';

/** Whoever came by phone may have no address to fall back on. What cannot be found out counts as "has one". */
export async function lacksEmail(): Promise<boolean> {
  const { data } = await ask(() => supabase.auth.getUser());
  return data !== null && !data.user.email;
}

/** Has a link sent that binds the address: null, or the service's reason why not. */
export async function sendBindingLink(email: string): Promise<string | null> {
  const { error } = await ask(() => supabase.auth.updateUser({ email }));
  return error === null ? null : sanitizeAuthError(error);
}
