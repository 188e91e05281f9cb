import type { AppLocale } from '@/constants/i18n';
import { noteDeletionAsked } from '@/lib/auth/deletion';
import { SUPABASE_URL } from '@/lib/config';
import { fetchJson } from '@/lib/http/fetch-json';
import { endLocalSession, supabase } from '@/lib/supabase';
import { errorMessage } from '@/lib/utils/error-message';

/** Domain of a mail relay that does not deliver our confirmation mail. */
const RELAY = '@privaterelay.appleid.com';

/** Whether the account's owner can receive a confirmation by mail. */
export const isUsableEmail = (email: string): boolean => email !== '' && !email.toLowerCase().endsWith(RELAY);

/** The word that confirms the deletion for an account without a usable address. */
export const CONFIRMATION_WORD = { zh: '删除', en: 'DELETE' };

export function isDeletionConfirmed(typed: string, email: string, locale: AppLocale): boolean {
  const text = typed.trim();
  return isUsableEmail(email)
    ? text.toLowerCase() === email.toLowerCase()
    : text.toUpperCase() === CONFIRMATION_WORD[locale];
}

/** `deleted`: the account can be restored for 14 days. `mailed`: the user has to confirm by the link in the mail. */
type DeletionResult = 'deleted' | 'mailed' | 'failed';

async function send(token: string, locale: AppLocale): Promise<DeletionResult> {
  const headers = {
    Authorization: `Bearer ${token}`,
    'Content-Type': 'application/json',
    'Accept-Language': locale,
  };
  const address = `${SUPABASE_URL}/functions/v1/request-deletion`;
  const reply = await fetchJson<{ mode?: string } | null>(
    address,
    { method: 'POST', headers },
    { silent: true },
  );
  if (reply.success) return reply.data?.mode === 'in_app' ? 'deleted' : 'mailed';
  // The server has accepted the request, although its reply cannot be read.
  if (reply.errorType === 'parse' && reply.status === undefined) return 'mailed';
  throw new Error(reply.error);
}

export async function requestDeletion(locale: AppLocale): Promise<DeletionResult> {
  try {
    const { data } = await supabase.auth.getSession();
    if (!data.session) throw new Error('no session');
    // Noted before the request, because the server may receive it although the reply is lost.
    noteDeletionAsked(true);
    return await send(data.session.access_token, locale);
  } catch (error) {
    console.warn('[delete-account]', errorMessage(error));
    return 'failed';
  }
}

/** Signs the deleted account out on all devices. On this one that works without a network, too. */
export async function leaveDeletedAccount(): Promise<void> {
  const { data } = await supabase.auth.getSession();
  await endLocalSession(data.session?.access_token ?? null, 'global');
}
