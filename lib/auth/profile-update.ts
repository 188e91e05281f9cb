import { getI18n } from '@/constants/i18n';
import { noteProfileWrite, reloadProfile, showProfile } from '@/lib/auth/profile-load';
import { currentPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import { getQuickLocale, isAppLocale, resetLocaleOverride, setLocaleOverride } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';

const notSignedIn = () => new Error(getI18n(getQuickLocale()).notLoggedIn);

/** Writes wait for one another: each answer holds the whole row, and the last one is shown. */
let lastWrite: Promise<unknown> = Promise.resolve();

/**
 * The one way for screens to write the user's row. The caller updates the units and reminders stored on the
 * phone.
 */
export async function updateProfile(patch: Partial<ProfileRow>): Promise<void> {
  const period = currentPeriod();
  if (!period) throw notSignedIn();
  const write = lastWrite.then(() => send(period, patch));
  lastWrite = write.catch(() => null);
  return write;
}

async function send(period: SignedInPeriod, patch: Partial<ProfileRow>): Promise<void> {
  if (!period.isCurrent()) throw notSignedIn();
  const { data, error } = await supabase.from('profiles').update(patch).eq('id', period.userId).select();
  if (error) throw new Error(error.message);
  noteProfileWrite();
  const row: ProfileRow | undefined = data[0];
  // The server calls it a success, too, when no row was there to change.
  if (!row) throw new Error(getI18n(getQuickLocale()).saveFailed);
  if (!period.isCurrent()) return;
  showProfile(row);
  if (isAppLocale(row.language)) setLocaleOverride(row.language);
  else if (row.language === 'system') resetLocaleOverride();
}

export async function refreshProfile(): Promise<void> {
  const period = currentPeriod();
  if (period) await reloadProfile(period);
}
