import { supabase } from '@/lib/supabase';

/** When the account's set-up was finished, null if it was not. Throws when that cannot be read. */
export async function readCompletedAt(userId: string): Promise<string | null> {
  const { data, error } = await supabase
    .from('profiles')
    .select('onboarding_completed_at')
    .eq('id', userId)
    .limit(1)
    .maybeSingle<{ onboarding_completed_at: string | null }>();
  if (error) throw new Error(error.message);
  return data?.onboarding_completed_at ?? null;
}

/** False also when it cannot be found out. */
export const hasFinished = (userId: string): Promise<boolean> =>
  readCompletedAt(userId).then(Boolean, () => false);
