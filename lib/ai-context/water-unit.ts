import { getWaterUnit, type WaterUnit } from '@/lib/settings/units';

/** The AI gets all amounts in millilitres. This note makes it answer in ounces if the user has chosen them. */
export const waterUnitNote = (unit: WaterUnit = getWaterUnit()): string =>
  unit === 'oz'
    ? 'The user measures water in US fluid ounces: write every amount of water in oz (1 oz = 29.6 ml), never in ml.'
    : '';
