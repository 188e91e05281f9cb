import type { AppLocale } from '@/constants/i18n';
import { SUPABASE_URL } from '@/lib/config';
import { endLocalSession, supabase } from '@/lib/supabase';
import { errorMessage } from '@/lib/utils/error-message';

/** Mail to these addresses passes through a relay that our confirmation does not get through. */
const RELAY = '@privaterelay.appleid.com';

/** Whether a confirmation can reach the account's owner by mail. */
export const isUsableEmail = (email: string): boolean => email !== '' && !email.toLowerCase().endsWith(RELAY);

/** What an account without a usable address types in place of one. */
export const CONFIRMATION_WORD = { zh: '删除', en: 'DELETE' };

export function isDeletionConfirmed(typed: string, email: string, locale: AppLocale): boolean {
  const text = typed.trim();
  return isUsableEmail(email)
    ? text.toLowerCase() === email.toLowerCase()
    : text.toUpperCase() === CONFIRMATION_WORD[locale];
}

/** `deleted`: done, the time of grace runs. `mailed`: the link in the mail decides. */
type DeletionResult = 'deleted' | 'mailed' | 'failed';

async function send(token: string, locale: AppLocale): Promise<DeletionResult> {
  const response = await fetch(`${SUPABASE_URL}/functions/v1/request-deletion`, {
    method: 'POST',
    headers: {
      Authorization: `Bearer ${token}`,
      'Content-Type': 'application/json',
      'Accept-Language': locale,
    },
  });
  const reply = await response.json().catch(() => null);
  if (!response.ok) throw new Error(reply?.error || String(response.status));
  return reply?.mode === 'in_app' ? 'deleted' : 'mailed';
}

export async function requestDeletion(locale: AppLocale): Promise<DeletionResult> {
  try {
    const { data } = await supabase.auth.getSession();
    if (!data.session) throw new Error('no session');
    return await send(data.session.access_token, locale);
  } catch (error) {
    console.warn('[delete-account]', errorMessage(error));
    return 'failed';
  }
}

/** Signs the deleted account out everywhere; here at once, whether or not the server can still be reached. */
export async function leaveDeletedAccount(): Promise<void> {
  const { data } = await supabase.auth.getSession();
  await endLocalSession(data.session?.access_token ?? null, 'global');
}
