import { getI18n } from '@/constants/i18n';
import { noteProfileWrite, reloadProfile, showProfile } from '@/lib/auth/profile-load';
import { profileLocale } from '@/lib/auth/state';
import { currentStay } from '@/lib/auth/stay';
import { isAppLocale, resetLocaleOverride, setLocaleOverride } from '@/lib/locale';
import type { ProfileRow } from '@/lib/profile-row';
import { supabase } from '@/lib/supabase';

/** The one way for screens to write the user's row. Units and reminders on the phone are the caller's business. */
export async function updateProfile(patch: Partial<ProfileRow>): Promise<void> {
  const stay = currentStay();
  if (!stay) throw new Error(getI18n(profileLocale()).notLoggedIn);
  const { data, error } = await supabase.from('profiles').update(patch).eq('id', stay.userId).select();
  if (error) throw new Error(error.message);
  noteProfileWrite();
  const row: ProfileRow | undefined = data[0];
  if (!row || !stay.isCurrent()) return;
  showProfile(row);
  if (isAppLocale(row.language)) setLocaleOverride(row.language);
  else if (row.language === 'system') resetLocaleOverride();
}

export async function refreshProfile(): Promise<void> {
  const stay = currentStay();
  if (stay) await reloadProfile(stay);
}
