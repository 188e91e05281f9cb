import { kv } from '@/lib/kv';
import { mergeWithDefaults, saveReminderSettingsLocal } from '@/lib/reminders/settings';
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

function deviceTimeZone(): string | null {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
  } catch {
    return null;
  }
}

/**
 * The columns to change because the device's time zone differs from the profile's. Users who chose "system"
 * keep that word.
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

function keepUnit(key: string, unit: string | null): void {
  if (unit) kv.set(key, unit);
}

/** Brings the user's own settings to this device, and the device's time zone to the row, which it returns. */
export function applyProfileSettings(row: ProfileRow): ProfileRow {
  const zone = timeZoneChanges(row, deviceTimeZone());
  if (Object.keys(zone).length > 0) void supabase.from('profiles').update(zone).eq('id', row.id).then();

  if (isAppLocale(row.language)) setLocaleOverride(row.language);
  keepUnit(GLUCOSE_UNIT_KEY, glucoseFromCol(row.glucose_unit));
  keepUnit(HEIGHT_UNIT_KEY, heightFromCol(row.height_unit));
  keepUnit(WEIGHT_UNIT_KEY, weightFromCol(row.weight_unit));
  const water = waterFromCol(row.volume_unit);
  if (water && water !== getWaterUnit()) setWaterUnit(water);
  if (row.time_format === 'auto' || row.time_format === '12h' || row.time_format === '24h') {
    saveTimeFormat(row.time_format);
  }
  const reminders = row.reminder_settings;
  if (reminders && typeof reminders === 'object') saveReminderSettingsLocal(mergeWithDefaults(reminders));
  return { ...row, ...zone };
}
