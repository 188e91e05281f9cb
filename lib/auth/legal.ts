import { supabase } from '@/lib/supabase';

export type LegalDocType = 'terms' | 'privacy';

/** Row of the table `app_legal_versions`: the current version of a document. The app has texts for empty columns. */
export interface LegalDocRow {
  doc_type: LegalDocType;
  /** Versions have no order and are only compared for equality. */
  version: string;
  title_zh: string | null;
  title_en: string | null;
  content_zh: string | null;
  content_en: string | null;
  change_summary_zh: string | null;
  change_summary_en: string | null;
  /** What happens when the user declines: "block" signs them out, "limited" shows a reminder. */
  disagree_action: string | null;
}

/** Row of the table `user_agreements`: a user has accepted this version of this document. */
export interface UserAgreementRow {
  user_id: string;
  doc_type: LegalDocType;
  doc_version: string;
  platform: string;
  accepted_at: string;
}

export type Agreement = Pick<UserAgreementRow, 'doc_type' | 'doc_version'>;

/** The current version of each document. */
export type LegalVersions = Record<LegalDocType, string>;

async function readDocs<Row>(columns: string): Promise<Row[] | null> {
  try {
    const { data } = await supabase.from('app_legal_versions').select(columns).returns<Row[]>();
    return data?.length ? data : null;
  } catch {
    return null;
  }
}

/** The published documents, or null when there are none or they cannot be read. */
export const fetchLegalDocs = (): Promise<LegalDocRow[] | null> =>
  readDocs(
    'doc_type, version, title_zh, title_en, content_zh, content_en, change_summary_zh, change_summary_en, disagree_action',
  );

/** The versions of both documents, or null when one is missing. */
export function versionsOf(docs: Pick<LegalDocRow, 'doc_type' | 'version'>[]): LegalVersions | null {
  const versionOf = (type: LegalDocType) => docs.find((doc) => doc.doc_type === type)?.version;
  const [terms, privacy] = [versionOf('terms'), versionOf('privacy')];
  return terms && privacy ? { terms, privacy } : null;
}

export async function fetchLegalVersions(): Promise<LegalVersions | null> {
  const docs = await readDocs<Pick<LegalDocRow, 'doc_type' | 'version'>>('doc_type, version');
  return docs && versionsOf(docs);
}

/** The versions that the user has accepted so far, or null when they cannot be read. */
export async function fetchAgreements(userId: string): Promise<Agreement[] | null> {
  try {
    const { data } = await supabase
      .from('user_agreements')
      .select('doc_type, doc_version')
      .eq('user_id', userId)
      .returns<Agreement[]>();
    return data;
  } catch {
    return null;
  }
}

/** Whether the user has accepted the current version of both documents. */
export const hasAccepted = (agreements: Agreement[], current: LegalVersions): boolean =>
  (['terms', 'privacy'] as const).every((type) =>
    agreements.some(({ doc_type, doc_version }) => doc_type === type && doc_version === current[type]),
  );

/** Records the user's consent to both documents. Returns false when it was not stored. */
export async function acceptLegalVersions(userId: string, versions: LegalVersions): Promise<boolean> {
  const row = (doc_type: LegalDocType) => ({
    user_id: userId,
    doc_type,
    doc_version: versions[doc_type],
    platform: 'android',
  });
  try {
    // An existing row keeps its `accepted_at`.
    const { error } = await supabase.from('user_agreements').upsert([row('terms'), row('privacy')], {
      onConflict: 'user_id,doc_type,doc_version',
      ignoreDuplicates: true,
    });
    return !error;
  } catch {
    return false;
  }
}
