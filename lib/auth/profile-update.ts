import { getI18n } from '@/constants/i18n';
import { noteProfileWrite, reloadProfile, showProfile } from '@/lib/auth/profile-load';
import { currentPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import { getQuickLocale, isAppLocale, resetLocaleOverride, setLocaleOverride } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';

const notSignedIn = () => new Error(getI18n(getQuickLocale()).notLoggedIn);

/** A user's writes wait for one another: each answer holds the whole row, and the last one is shown. */
let lastWrite: { period: SignedInPeriod; done: Promise<unknown> } | null = null;

/**
 * The one way for screens to write the user's row. The caller updates the units and reminders stored on the
 * phone.
 */
export async function updateProfile(patch: Partial<ProfileRow>): Promise<void> {
  const period = currentPeriod();
  if (!period) throw notSignedIn();
  const earlier = lastWrite?.period === period ? lastWrite.done : Promise.resolve();
  const write = earlier.then(() => send(period, patch));
  lastWrite = { period, done: write.catch(() => null) };
  return write;
}

/** Resolves when the signed-in user's writes have been answered. */
export async function settleProfile(): Promise<void> {
  if (lastWrite?.period === currentPeriod()) await lastWrite?.done;
}

async function send(period: SignedInPeriod, patch: Partial<ProfileRow>): Promise<void> {
  if (!period.isCurrent()) throw notSignedIn();
  const write = () => supabase.from('profiles').update(patch).eq('id', period.userId).select();
  let reply = await write();
  // Without an answer nobody knows whether it was stored. A second time does no harm, and tells.
  if (reply.error && reply.status === 0) reply = await write();
  const { data, error } = reply;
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
