import type { IdentityType } from '@/lib/auth/types';
import { supabase } from '@/lib/supabase';

/** Returns false when there is no such account, or when the check fails. */
export async function checkAccountExists(type: IdentityType, value: string): Promise<boolean> {
  try {
    const { data } = await supabase.functions.invoke('check-account-exists', { body: { type, value } });
    return data?.exists === true;
  } catch {
    return false;
  }
}
