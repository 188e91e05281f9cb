import { fetchAgreements, fetchLegalVersions, hasAccepted } from '@/lib/auth/legal';
import type { Answers } from '@/lib/onboarding/answers';
import { type Step, STEP } from '@/lib/onboarding/steps';
import { supabase } from '@/lib/supabase';

/** The page on which a signed-in user goes on with an unfinished set-up. */
export async function findStart(userId: string, saved: Step, { gender }: Answers): Promise<Step> {
  // All questions are answered. What the checks below would miss, the completion writes.
  if (saved >= STEP.finalizing) return STEP.finalizing;
  const versions = await fetchLegalVersions();
  // The completion stores a consent, so without an answer the user is asked again.
  const agreements = (await fetchAgreements(userId)) ?? [];
  if (versions && !hasAccepted(agreements, versions)) return STEP.terms;
  if (await hasActivePlan(userId)) return saved;
  // Without an answer to the first question the plan would be that of nobody.
  return gender === '' ? STEP.gender : STEP.goal;
}

async function hasActivePlan(userId: string): Promise<boolean> {
  const plans = supabase.from('user_goals').select('id').eq('user_id', userId).eq('status', 'active');
  const { data } = await plans.limit(1);
  return Boolean(data?.length);
}
