import { supabase } from '@/lib/supabase';

/** Whether the account's set-up was finished. False if that cannot be checked. */
export async function hasFinished(userId: string): Promise<boolean> {
  const { data } = await supabase
    .from('profiles')
    .select('onboarding_completed_at')
    .eq('id', userId)
    .limit(1)
    .maybeSingle<{ onboarding_completed_at: string | null }>();
  return Boolean(data?.onboarding_completed_at);
}
