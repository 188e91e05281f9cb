import type { AppLocale } from '@/constants/i18n/types';
import { fetchAgreements, fetchLegalDocs, hasAccepted, versionsOf } from '@/lib/auth/legal';

/** What the user is asked to agree to. */
export interface PendingConsent {
  /** The language of the texts, and so of the question. */
  locale: AppLocale;
  termsVersion: string;
  privacyVersion: string;
  title: string | null;
  content: string | null;
  changeSummary: string | null;
  disagreeAction: string | null;
}

/** Null when the user has agreed to both current documents, undefined when that cannot be found out. */
export async function loadPendingConsent(
  userId: string,
  locale: AppLocale,
): Promise<PendingConsent | null | undefined> {
  const [docs, agreements] = await Promise.all([fetchLegalDocs(), fetchAgreements(userId)]);
  const versions = docs && versionsOf(docs);
  const terms = docs?.find((doc) => doc.doc_type === 'terms');
  if (!versions || !terms || !agreements) return undefined;
  if (hasAccepted(agreements, versions)) return null;
  return {
    locale,
    termsVersion: versions.terms,
    privacyVersion: versions.privacy,
    title: terms[`title_${locale}`],
    content: terms[`content_${locale}`],
    changeSummary: terms[`change_summary_${locale}`],
    disagreeAction: terms.disagree_action,
  };
}
