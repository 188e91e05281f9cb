import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { amountIn, CALORIES, jsonKeys, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { eatenIn, PER_100 } from '@/lib/nutrition-parser/portion-eaten';
import { findAmount } from '@/lib/nutrition/printed-amount';
import { type JsonRecord, printable } from '@/lib/utils/json';

/** Marks a record whose figures are those of 100 g or 100 ml. */
export const FOR_100 = 'is_for_100';

export const JUST_100 = /^(?:per |每)?\s*100\s*(?:g|grams?|ml|克|毫升)$/i;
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

/** How much food a card is for. */
export interface CardAmount {
  /** Unknown where the card tells no weight */
  grams?: number;
  /** Of the estimate, in kcal */
  calories: number;
}

/** In kcal for 100 g. Only a dry or fat food has as much, and much of it is eaten with water, milk or other food. */
const DENSE = 200;
/** In grams. Nobody has less of a drink: the AI has taken it for one without sugar. */
const LEAST_DRINK = 5;

/** The grams on the card that are the label's own food. Undefined when the card does not tell. */
function gramsOfLabel(energy: number, { grams, calories }: CardAmount): number | undefined {
  const isDense = energy >= DENSE;
  if (grams && !(isDense && (grams * energy) / 100 > 1.5 * calories)) return grams;
  const ofEstimate = energy > 0 ? (100 * calories) / energy : 0;
  return ofEstimate > (isDense ? 0 : LEAST_DRINK) ? ofEstimate : undefined;
}

/** A label's figures for 100 g as those of the food on the card, whose portion stays. */
function onCard(label: JsonRecord, card: CardAmount): JsonRecord {
  const grams = gramsOfLabel(amountIn(label, CALORIES), card);
  return grams
    ? { ...times(label, grams / 100), portion: '', serving_size: '', total_weight_g: card.grams }
    : { ...label, portion: '100 g', total_weight_g: 100 };
}

/**
 * Figures for 100 g as those of what was eaten, where its weight is known. A label only tells what is in the package:
 * its figures are for the food on the `card`.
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
