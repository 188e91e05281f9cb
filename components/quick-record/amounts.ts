import type { AppLocale } from '@/constants/i18n/locale';
import { formatWater, mlToOz, type WaterUnit } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

/** Drinks are stored in millilitres; only displayed amounts use the user's unit. */
export const showAmount = (ml: number, unit: WaterUnit): string =>
  formatWater(unit === 'oz' ? mlToOz(ml) : ml, unit);

export type Vessel = 'cup' | 'can';

const SHARES = [
  { share: 0.25, zh: '¼', en: '¼' },
  { share: 0.5, zh: '半', en: '½' },
  { share: 1, zh: '1', en: '1' },
];
const VESSELS = { cup: { zh: '杯', en: ' cup' }, can: { zh: '罐', en: ' can' } };

/** A quarter, a half and a whole serving. The first two are rounded to tens, with at least 30 ml. */
export const servingShares = (servingMl: number, vessel: Vessel, locale: AppLocale) =>
  SHARES.map(({ share, ...figure }) => ({
    label: figure[locale] + VESSELS[vessel][locale],
    ml: share === 1 ? servingMl : Math.max(30, round((servingMl * share) / 10) * 10),
  }));

const hour = { zh: (h: number) => `${h}:00`, en: (h: number) => `${h % 12 || 12}${h < 12 ? 'AM' : 'PM'}` };

/** The hours of a meal: 5:00-10:00 or 5AM-10AM. */
export const showHours = (range: readonly [number, number], locale: AppLocale): string =>
  range.map(hour[locale]).join('-');
