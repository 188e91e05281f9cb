import { currentPeriod } from '@/lib/auth/signed-in-period';
import { kv } from '@/lib/kv';
import { getProfileField, onProfileField, saveProfileFields } from '@/lib/profile/fields';
import {
  getGlucoseUnit,
  getHeightUnit,
  getTimeFormat,
  getWaterUnit,
  getWeightUnit,
  GLUCOSE_UNIT_KEY,
  glucoseFromCol,
  glucoseToCol,
  HEIGHT_UNIT_KEY,
  heightFromCol,
  heightToCol,
  saveTimeFormat,
  setWaterUnit,
  waterFromCol,
  WEIGHT_UNIT_KEY,
  weightFromCol,
  type GlucoseUnit,
  type HeightUnit,
  type TimeFormat,
  type WaterUnit,
  type WeightUnit,
} from '@/lib/settings/units';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * A setting that is stored twice: in the profile, for all phones of the user, and on this phone, where the app reads
 * it.
 */
export interface UnitSetting<Unit extends string> {
  /** Null if the profile has no value. */
  inProfile(): Unit | null;
  columns(unit: Unit): Partial<ProfileRow>;
  here(): Unit;
  keepHere(unit: Unit): void;
}

export const glucoseUnit: UnitSetting<GlucoseUnit> = {
  inProfile: () => glucoseFromCol(getProfileField('glucose_unit')),
  columns: (unit) => ({ glucose_unit: glucoseToCol(unit) }),
  here: getGlucoseUnit,
  keepHere: (unit) => kv.set(GLUCOSE_UNIT_KEY, unit),
};

export const heightUnit: UnitSetting<HeightUnit> = {
  inProfile: () => heightFromCol(getProfileField('height_unit')),
  columns: (unit) => ({ height_unit: heightToCol(unit) }),
  here: getHeightUnit,
  keepHere: (unit) => kv.set(HEIGHT_UNIT_KEY, unit),
};

export const weightUnit: UnitSetting<WeightUnit> = {
  inProfile: () => weightFromCol(getProfileField('weight_unit')),
  columns: (unit) => ({ weight_unit: unit }),
  here: getWeightUnit,
  keepHere: (unit) => kv.set(WEIGHT_UNIT_KEY, unit),
};

export const waterUnit: UnitSetting<WaterUnit> = {
  inProfile: () => waterFromCol(getProfileField('volume_unit')),
  columns: (unit) => ({ volume_unit: unit }),
  here: getWaterUnit,
  keepHere: setWaterUnit,
};

export const timeFormat: UnitSetting<TimeFormat> = {
  inProfile: () => getProfileField('time_format'),
  columns: (format) => ({ time_format: format }),
  here: getTimeFormat,
  keepHere: saveTimeFormat,
};

export const currentUnit = <Unit extends string>(setting: UnitSetting<Unit>): Unit =>
  setting.inProfile() ?? setting.here();

const listeners = new Set<() => void>();

export function onUnit(listener: () => void): () => void {
  listeners.add(listener);
  const stop = onProfileField(listener);
  return () => {
    listeners.delete(listener);
    stop();
  };
}

function keep<Unit extends string>(setting: UnitSetting<Unit>, unit: Unit): void {
  if (unit === setting.here()) return;
  setting.keepHere(unit);
  for (const listener of [...listeners]) listener();
}

/** Copies a setting from the profile, where another phone may have changed it, to this phone. */
export const followProfile = <Unit extends string>(setting: UnitSetting<Unit>): void =>
  keep(setting, currentUnit(setting));

/** For each setting the number of choices that are still being saved, and a way back to the unit before them. */
const unanswered = new Map<object, { goBack: () => void; choices: number }>();

/**
 * Switches the whole app at once. If the profile cannot be saved, the app switches back right away and not at its next
 * start.
 */
export async function chooseUnit<Unit extends string>(
  setting: UnitSetting<Unit>,
  unit: Unit,
): Promise<boolean> {
  const period = currentPeriod();
  const shown = currentUnit(setting);
  const held = unanswered.get(setting) ?? { goBack: () => keep(setting, shown), choices: 0 };
  unanswered.set(setting, held);
  held.choices++;
  keep(setting, unit);
  const saved = await saveProfileFields(setting.columns(unit));
  if (--held.choices === 0) unanswered.delete(setting);
  if (!period?.isCurrent()) return saved;
  // Needed after a success, too: a profile loaded meanwhile may have brought the former unit back.
  const stored = setting.inProfile();
  if (stored) keep(setting, stored);
  else held.goBack();
  return saved;
}
