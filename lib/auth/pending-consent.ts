import type { AppLocale } from '@/constants/i18n/types';
import { fetchAgreements, fetchLegalDocs, hasAccepted, versionsOf } from '@/lib/auth/legal';

/** The legal documents to which the user has yet to agree. */
export interface PendingConsent {
  /** Language of the texts below. The dialog that shows them uses it, too. */
  locale: AppLocale;
  termsVersion: string;
  privacyVersion: string;
  title: string | null;
  content: string | null;
  changeSummary: string | null;
  disagreeAction: string | null;
}

/** Returns null when the user has agreed to both current documents, and undefined when that cannot be checked. */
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
