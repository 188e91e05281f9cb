import { GLASS_ML } from '@/constants/drinks/drink';
import { Status } from '@/constants/theme';
import { getLocalTimeString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import { APP_EVENT_WATER_UNIT_CHANGED, emitAppEvent } from '@/lib/tab-events';
import { round } from '@/lib/utils/round';

/**
 * The units that users see. All values are stored in mg/dL, cm, kg and ml. The profile has its own codes for the same
 * choices, so that they follow the user to another phone.
 */
export type GlucoseUnit = 'mg/dL' | 'mmol/L';
export type HeightUnit = 'cm' | 'in';
export type WeightUnit = 'kg' | 'lb';
export type WaterUnit = 'ml' | 'oz';
export type TimeFormat = '12h' | '24h' | 'auto';

export const GLUCOSE_UNIT_KEY = 'unit_glucose';
export const HEIGHT_UNIT_KEY = 'unit_height';
export const WEIGHT_UNIT_KEY = 'unit_weight';
export const WATER_UNIT_KEY = 'water_unit';
export const TIME_FORMAT_KEY = 'time_format';

const ML_PER_OZ = 29.5735;
export const INCHES_PER_CM = 0.3937;
export const LB_PER_KG = 2.2046;
const MGDL_PER_MMOL = 18;

// The choices

export const getGlucoseUnit = (): GlucoseUnit => (kv.get(GLUCOSE_UNIT_KEY) === 'mmol/L' ? 'mmol/L' : 'mg/dL');
export const getHeightUnit = (): HeightUnit => (kv.get(HEIGHT_UNIT_KEY) === 'in' ? 'in' : 'cm');
export const getWeightUnit = (): WeightUnit => (kv.get(WEIGHT_UNIT_KEY) === 'lb' ? 'lb' : 'kg');
export const getWaterUnit = (): WaterUnit => (kv.get(WATER_UNIT_KEY) === 'oz' ? 'oz' : 'ml');

/** Always use this function to change the water unit: its event makes the screens that show water render again. */
export function setWaterUnit(unit: WaterUnit): void {
  kv.set(WATER_UNIT_KEY, unit);
  emitAppEvent(APP_EVENT_WATER_UNIT_CHANGED);
}

export function getTimeFormat(): TimeFormat {
  const stored = kv.get(TIME_FORMAT_KEY);
  return stored === '12h' || stored === '24h' ? stored : 'auto';
}

export function saveTimeFormat(format: TimeFormat): void {
  kv.set(TIME_FORMAT_KEY, format);
}

// Glucose

export const convertGlucose = (mgdl: number, unit: GlucoseUnit): number =>
  unit === 'mmol/L' ? round(mgdl / MGDL_PER_MMOL, 1) : round(mgdl);

export function getGlucoseStatusColor(mgdl: number): string {
  if (mgdl >= 70 && mgdl <= 140) return Status.good;
  if (mgdl >= 54 && mgdl <= 180) return Status.attention;
  return Status.bad;
}

// Height and weight

export const convertHeight = (cm: number, unit: HeightUnit): number =>
  unit === 'in' ? round(cm * INCHES_PER_CM, 1) : round(cm);

/** 170 cm, or 5'7" in feet and inches. */
export function formatHeight(cm: number, unit: HeightUnit): string {
  if (unit !== 'in') return String(round(cm));
  // Rounding before the division keeps 182.5 cm from becoming 5'12".
  const inches = round(cm * INCHES_PER_CM);
  return `${Math.floor(inches / 12)}'${inches % 12}"`;
}

export const convertWeight = (kg: number, unit: WeightUnit): number =>
  round(unit === 'lb' ? kg * LB_PER_KG : kg, 1);
export const formatWeight = (kg: number, unit: WeightUnit): string => String(convertWeight(kg, unit));

export const heightUnitLabel = (unit: HeightUnit): string => (unit === 'cm' ? 'cm' : 'ft/in');
export const weightUnitLabel = (unit: WeightUnit): string => unit;

// Water

/** The ounce presets in millilitres, as round cups and not as exact conversions. */
const PRESET_ML: Record<number, number> = { 2: 60, 4: 120, 6: 180, 8: 240, 10: 300, 12: 355 };
const OZ_PRESETS = [2, 4, 6, 8, 10, 12];

export const mlToOz = (ml: number): number => round(ml / ML_PER_OZ, 1);
export const ozToMl = (oz: number): number => round(oz * ML_PER_OZ);
export const toMl = (value: number, unit: WaterUnit): number => (unit === 'oz' ? ozToMl(value) : value);
export const ozToDisplayMl = (oz: number): number => PRESET_ML[oz] ?? ozToMl(oz);

export const getOzPresets = (): number[] => [...OZ_PRESETS];
export const getWaterPresets = (unit: WaterUnit): number[] =>
  unit === 'oz' ? getOzPresets() : OZ_PRESETS.map(ozToDisplayMl);

export const getWaterSliderConfig = (unit: WaterUnit) =>
  unit === 'oz'
    ? { min: 2, max: 12, step: 1, default: 8 }
    : { min: 50, max: 355, step: 5, default: GLASS_ML };

export const formatWater = (value: number, unit: WaterUnit): string => `${value} ${unit}`;

// Codes of the profile's columns. An unknown code becomes null, and the phone's own choice then stays.

export const glucoseToCol = (unit: GlucoseUnit) => (unit === 'mmol/L' ? 'mmol' : 'mg_dl');
export const heightToCol = (unit: HeightUnit) => (unit === 'in' ? 'ft_in' : 'cm');

type Code = string | null | undefined;

export const glucoseFromCol = (code: Code): GlucoseUnit | null =>
  code === 'mmol' ? 'mmol/L' : code === 'mg_dl' ? 'mg/dL' : null;
export const heightFromCol = (code: Code): HeightUnit | null =>
  code === 'ft_in' ? 'in' : code === 'cm' ? 'cm' : null;
export const weightFromCol = (code: Code): WeightUnit | null =>
  code === 'kg' || code === 'lb' ? code : null;
export const waterFromCol = (code: Code): WaterUnit | null => (code === 'ml' || code === 'oz' ? code : null);

// Clock times

/** Returns the HH:MM text unchanged, or as "3:05 PM" with the 12-hour clock. */
export function formatClock(time: string, format: TimeFormat = getTimeFormat()): string {
  if (format !== '12h' || !time) return time;
  const hours = parseInt(time, 10);
  return `${hours % 12 || 12}${time.slice(2)} ${hours < 12 ? 'AM' : 'PM'}`;
}

/** With "auto" the time is 19:30 in Chinese and 7:30 PM in English. */
export const formatTimeDisplay = (time: Date, format: TimeFormat, locale: string): string =>
  formatClock(getLocalTimeString(time), format === 'auto' && locale !== 'zh' ? '12h' : format);

/** The time in the usual format of the language, with two digits for the hour: "07:30 PM". */
export const formatWideTime = (time: Date, locale: string): string =>
  formatTimeDisplay(time, 'auto', locale).replace(/^\d:/, '0$&');
