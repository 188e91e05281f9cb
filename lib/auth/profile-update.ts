import { getI18n } from '@/constants/i18n';
import { noteProfileWrite, reloadProfile, showProfile } from '@/lib/auth/profile-load';
import { currentPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import { getQuickLocale, isAppLocale, resetLocaleOverride, setLocaleOverride } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';

const notSignedIn = () => new Error(getI18n(getQuickLocale()).notLoggedIn);

/** The latest write. The next one waits for it: each reply holds the whole row, and the last reply is shown. */
let lastWrite: { period: SignedInPeriod; done: Promise<unknown> } | null = null;

/** The write that waits for its turn. Further changes are merged into it. */
let waiting: {
  period: SignedInPeriod;
  patch: Partial<ProfileRow>;
  done: Promise<void>;
  sendNow: () => void;
} | null = null;

/**
 * Screens write the user's row only through this function. Copies of units and reminders on the phone are updated by
 * the caller.
 */
export async function updateProfile(patch: Partial<ProfileRow>): Promise<void> {
  const period = currentPeriod();
  if (!period) throw notSignedIn();
  if (waiting?.period === period) {
    Object.assign(waiting.patch, patch);
    return waiting.done;
  }
  const earlier = lastWrite?.period === period ? lastWrite.done : Promise.resolve();
  const all = { ...patch };
  let sendNow = () => {};
  const hurried = new Promise<void>((resolve) => (sendNow = resolve));
  const done = Promise.race([earlier, hurried]).then(() => {
    if (waiting?.patch === all) waiting = null;
    return send(period, all);
  });
  waiting = { period, patch: all, done, sendNow };
  lastWrite = { period, done: Promise.allSettled([earlier, done]) };
  return done;
}

/** Sends a waiting write at once, and resolves when the server has replied to all writes of the signed-in user. */
export async function settleProfile(): Promise<void> {
  const period = currentPeriod();
  if (waiting?.period === period) waiting?.sendNow();
  if (lastWrite?.period === period) await lastWrite?.done;
}

async function send(period: SignedInPeriod, patch: Partial<ProfileRow>): Promise<void> {
  if (!period.isCurrent()) throw notSignedIn();
  const write = () => supabase.from('profiles').update(patch).eq('id', period.userId).select();
  let reply = await write();
  // Without a reply the change may or may not be stored. Repeating the request is harmless and settles that.
  if (reply.error && reply.status === 0) reply = await write();
  const { data, error } = reply;
  if (error) throw new Error(error.message);
  noteProfileWrite();
  const row: ProfileRow | undefined = data[0];
  // The server also reports success when there was no row to change.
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
