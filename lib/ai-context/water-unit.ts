import { getWaterUnit, type WaterUnit } from '@/lib/settings/units';

/** All amounts reach the AI in millilitres. Whoever drinks in ounces should not have to read of them. */
export const waterUnitNote = (unit: WaterUnit = getWaterUnit()): string =>
  unit === 'oz'
    ? 'The user measures water in US fluid ounces: write every amount of water in oz (1 oz = 29.6 ml), never in ml.'
    : '';
