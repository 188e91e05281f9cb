import { authStore, patchAuth } from '@/lib/auth/state';
import { deviceTimeZone } from '@/lib/dates/timezone';
import { kv } from '@/lib/kv';
import type { LocalKey } from '@/lib/kv/keys';
import { forgetSetUpReminders, takeServerReminders } from '@/lib/reminders/settings';
import { isAppLocale, setLocaleOverride } from '@/lib/settings/locale';
import {
  getWaterUnit,
  GLUCOSE_UNIT_KEY,
  glucoseFromCol,
  HEIGHT_UNIT_KEY,
  heightFromCol,
  saveTimeFormat,
  setWaterUnit,
  waterFromCol,
  WEIGHT_UNIT_KEY,
  weightFromCol,
} from '@/lib/settings/units';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * The columns to change when the device's time zone differs from the profile's. `timezone` stays "system" for users
 * who have chosen that.
 */
export function timeZoneChanges(
  { timezone, tz_resolved }: Pick<ProfileRow, 'timezone' | 'tz_resolved'>,
  device: string | null,
): Partial<ProfileRow> {
  if (!device) return {};
  return {
    ...(timezone !== 'system' && timezone !== device && { timezone: device }),
    ...(tz_resolved !== device && { tz_resolved: device }),
  };
}

function keepUnit(key: LocalKey, unit: string | null): void {
  if (unit) kv.set(key, unit);
}

/**
 * Writes the device's time zone into the profile. This runs after the profile is shown: the first look-up of the time
 * zone loads the browser's calendar data, which takes a tenth of a second on a slow phone.
 */
export function followDeviceTimeZone(): void {
  const { profile } = authStore.get();
  const changes = profile ? timeZoneChanges(profile, deviceTimeZone()) : {};
  if (!profile || Object.keys(changes).length === 0) return;
  patchAuth({ profile: { ...profile, ...changes } });
  void supabase.from('profiles').update(changes).eq('id', profile.id).then();
}

/** Applies the settings in the user's profile to this device. */
export function applyProfileSettings(row: ProfileRow): void {
  if (isAppLocale(row.language)) setLocaleOverride(row.language);
  keepUnit(GLUCOSE_UNIT_KEY, glucoseFromCol(row.glucose_unit));
  keepUnit(HEIGHT_UNIT_KEY, heightFromCol(row.height_unit));
  keepUnit(WEIGHT_UNIT_KEY, weightFromCol(row.weight_unit));
  const water = waterFromCol(row.volume_unit);
  if (water && water !== getWaterUnit()) setWaterUnit(water);
  if (row.time_format === 'auto' || row.time_format === '12h' || row.time_format === '24h') {
    saveTimeFormat(row.time_format);
  }
  // Drops reminders from an unfinished set-up on this phone, because the set-up was finished on another one.
  if (row.onboarding_completed_at) forgetSetUpReminders();
  takeServerReminders(row.reminder_settings);
}
