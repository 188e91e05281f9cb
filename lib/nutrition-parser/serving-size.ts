import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { amountIn, CALORIES, jsonKeys, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { eatenIn, PER_100 } from '@/lib/nutrition-parser/portion-eaten';
import { findAmount } from '@/lib/nutrition/printed-amount';
import { type JsonRecord, printable } from '@/lib/utils/json';

/** Marks a record whose values are for 100 g or 100 ml. */
export const FOR_100 = 'is_for_100';

export const JUST_100 = /^(?:per |每)?\s*100\s*(?:g|grams?|ml|克|毫升)$/i;
const WITH_UNIT = /\d\s*(?:g|grams?|ml|克|毫升)(?![a-z])/i;

/** The grams or millilitres that a text names. */
export const gramsIn = (text: string): number | undefined =>
  WITH_UNIT.test(text) ? findAmount('water', text)?.most : undefined;

/** Multiplies the food's nutrients by `factor`. Each result is stored under the nutrient's first JSON key. */
export function times(food: JsonRecord, factor: number): JsonRecord {
  const amounts = NUTRITION_METRICS.filter(({ key }) => key !== 'gi').flatMap((metric) => {
    const amount = knownAmountIn(food, metric);
    return amount === undefined ? [] : [[jsonKeys(metric)[0], amount * factor]];
  });
  return { ...food, ...Object.fromEntries(amounts) };
}

/** The amount of food on a card. */
export interface CardAmount {
  /** Undefined when the card has no weight */
  grams?: number;
  /** Estimated energy in kcal */
  calories: number;
}

/**
 * Energy in kcal per 100 g from which a food counts as dense. Such dry or fatty foods are often eaten with water, milk
 * or other food, which the weight on the card then includes.
 */
const DENSE = 200;
/** Lowest plausible amount of a drink, in grams. Less means that the estimate took it for a drink without sugar. */
const LEAST_DRINK = 5;

/** How many grams on the card are the food of the label. Undefined when the card does not show that. */
function gramsOfLabel(energy: number, { grams, calories }: CardAmount): number | undefined {
  const isDense = energy >= DENSE;
  if (grams && !(isDense && (grams * energy) / 100 > 1.5 * calories)) return grams;
  const ofEstimate = energy > 0 ? (100 * calories) / energy : 0;
  return ofEstimate > (isDense ? 0 : LEAST_DRINK) ? ofEstimate : undefined;
}

/** Converts a label's values for 100 g to the amount on the card. If that is unknown, the portion becomes 100 g. */
function onCard(label: JsonRecord, card: CardAmount): JsonRecord {
  const grams = gramsOfLabel(amountIn(label, CALORIES), card);
  return grams
    ? { ...times(label, grams / 100), portion: '', serving_size: '', total_weight_g: card.grams }
    : { ...label, portion: '100 g', total_weight_g: 100 };
}

/**
 * Converts values for 100 g to the amount eaten, if its weight is known. A label only describes the package, so for a
 * label the amount comes from the `card`.
 */
export function asEaten(food: JsonRecord, card?: CardAmount): JsonRecord {
  const portion = printable(food.portion) || printable(food.serving_size);
  const energy = printable(valueIn(food, CALORIES));
  const isFor100 =
    food[FOR_100] ||
    (PER_100.test(energy) && eatenIn(energy) === energy.replace(PER_100, ' ')) ||
    (card && JUST_100.test(portion));
  if (!isFor100) return food;
  if (card) return onCard(food, card);
  const weight = Number(printable(food.total_weight_g ?? food.weight_g)) || gramsIn(portion);
  return weight && weight > 0 ? times(food, weight / 100) : food;
}
