import { fetchAgreements, fetchLegalVersions, hasAccepted, type LegalVersions } from '@/lib/auth/legal';
import type { Answers } from '@/lib/onboarding/answers';
import { type Step, STEP } from '@/lib/onboarding/steps';
import { supabase } from '@/lib/supabase';
import { isRecord } from '@/lib/utils/json';

interface Left {
  userId: string;
  /** The page at which the run was left */
  saved: Step;
  /** The versions of the terms that were accepted before the account existed */
  agreed: unknown;
  answers: Answers;
}

/** The page at which a signed-in user continues an unfinished set-up. */
export async function findStart({ userId, saved, agreed, answers }: Left): Promise<Step> {
  // All questions are answered. The completion stores the consent and the plan that the checks below look for.
  if (saved >= STEP.finalizing) return STEP.finalizing;
  const versions = await fetchLegalVersions();
  if (versions && !isAgreed(agreed, versions)) {
    // The completion stores a consent, so the user is asked again if the earlier one cannot be loaded.
    const agreements = (await fetchAgreements(userId)) ?? [];
    if (!hasAccepted(agreements, versions)) return STEP.terms;
  }
  const { goalMode, gender } = answers;
  // Women are asked about a pregnancy before the goal, which depends on it.
  if (gender === 'female' && (saved === STEP.gender || saved === STEP.pregnancy)) return saved;
  if ((goalMode && saved > STEP.terms) || (await hasActivePlan(userId))) return saved;
  // The plan depends on the gender, so that question comes first.
  return gender === '' ? STEP.gender : STEP.goal;
}

const isAgreed = (agreed: unknown, { terms, privacy }: LegalVersions) =>
  isRecord(agreed) && agreed.terms === terms && agreed.privacy === privacy;

async function hasActivePlan(userId: string): Promise<boolean> {
  const plans = supabase.from('user_goals').select('id').eq('user_id', userId).eq('status', 'active');
  const { data } = await plans.limit(1);
  return Boolean(data?.length);
}
