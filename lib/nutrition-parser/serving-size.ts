import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { CALORIES, jsonKeys, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { eatenIn, PER_100 } from '@/lib/nutrition-parser/portion-eaten';
import { findAmount } from '@/lib/nutrition/printed-amount';
import { type JsonRecord, printable } from '@/lib/utils/json';

/** Marks a record whose figures are those of 100 g or 100 ml. */
export const FOR_100 = 'is_for_100';

const JUST_100 = /^(?:per |每)?\s*100\s*(?:g|grams?|ml|克|毫升)$/i;
const WITH_UNIT = /\d\s*(?:g|grams?|ml|克|毫升)(?![a-z])/i;

/** The grams or millilitres that a text names. */
export const gramsIn = (text: string): number | undefined =>
  WITH_UNIT.test(text) ? findAmount('water', text)?.most : undefined;

/** The food in another amount, each nutrient under the first of its names. */
export function times(food: JsonRecord, factor: number): JsonRecord {
  const amounts = NUTRITION_METRICS.filter(({ key }) => key !== 'gi').flatMap((metric) => {
    const amount = knownAmountIn(food, metric);
    return amount === undefined ? [] : [[jsonKeys(metric)[0], amount * factor]];
  });
  return { ...food, ...Object.fromEntries(amounts) };
}

/**
 * Figures for 100 g as those of what was eaten, where its weight is known. `grams` is what somebody has of the food
 * whose label was read: the label only tells what is in the package.
 */
export function asEaten(food: JsonRecord, grams?: number): JsonRecord {
  const portion = printable(food.portion) || printable(food.serving_size);
  const energy = printable(valueIn(food, CALORIES));
  const isFor100 =
    food[FOR_100] ||
    (PER_100.test(energy) && eatenIn(energy) === energy.replace(PER_100, ' ')) ||
    (grams && JUST_100.test(portion));
  const weight = grams ?? (Number(food.total_weight_g ?? food.weight_g) || gramsIn(portion));
  if (!isFor100 || !weight) return food;
  const eaten = times(food, weight / 100);
  return grams ? { ...eaten, portion: '', serving_size: '', total_weight_g: grams } : eaten;
}
