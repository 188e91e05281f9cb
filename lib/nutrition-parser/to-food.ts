/*
 * Turns one record of parsed reply data into the food that the app stores. Calories decide first:
 * without a possible value there is no food, while every other nutrient falls back to 0 when its
 * amount is impossible. The name, portion and water flag are then settled. Items, total weight,
 * ingredients and alternatives are added only if they are usable, so a missing optional field
 * means that the reply gave nothing fit to keep.
 */
import { isWholeNumber, NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import { amountIn, CALORIES, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { type FoodData, type FoodItem, isPossible } from '@/lib/nutrition/food-record';
import { readAmount } from '@/lib/nutrition/printed-amount';
import { isRecord, type JsonRecord } from '@/lib/utils/json';
import { round } from '@/lib/utils/round';

/** Converts a number, or a text that is only a number. All other values, even "12 g", become NaN. */
function toNumber(value: unknown): number {
  if (typeof value === 'number') return value;
  // The trim check is needed because Number('') and Number(' ') are 0, which would turn a blank
  // into a real amount.
  return typeof value === 'string' && value.trim() ? Number(value) : NaN;
}

/**
 * Takes the first value that is a non-empty text or a number. An empty text is passed over, so a
 * later value can still count, but the number 0 is kept as "0".
 */
function firstText(...values: unknown[]): string {
  for (const value of values) {
    if (typeof value === 'string' && value) return value;
    if (typeof value === 'number') return String(value);
  }
  return '';
}

/**
 * Drops entries that are not texts, but gives undefined if the value is no array at all. An empty
 * array therefore stays an empty array.
 */
const texts = (value: unknown): string[] | undefined =>
  Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : undefined;

/**
 * Null rejects the component, and through toItems the whole list. A bad weight is milder: the item
 * is kept without it.
 */
function toItem(value: unknown): FoodItem | null {
  if (!isRecord(value)) return null;
  const name = typeof value.name === 'string' ? value.name.trim() : '';
  const count = round(toNumber(value.count));
  // The range is written as a negated test so that a count of NaN is rejected too. Comparing with
  // `count < 1 || count > 99` would let it pass.
  if (name.length < 1 || name.length > 60 || !(count >= 1 && count <= 99)) return null;
  const weight = toNumber(value.weight_g ?? value.weightG);
  // NaN fails the comparison and becomes 0, as does a weight above 9000, and the next line then
  // leaves the weight out.
  const weightG = weight <= 9000 ? round(weight) : 0;
  return weightG >= 1 ? { name, count, weightG } : { name, count };
}

/** The dish's components. Undefined if one of them is invalid, because an incomplete list would mislead. */
function toItems(value: unknown): FoodItem[] | undefined {
  if (!Array.isArray(value) || value.length === 0) return undefined;
  // Only the first six components are converted, so an invalid seventh does not spoil the list.
  const items = value.slice(0, 6).map(toItem);
  return items.every((item) => item !== null) ? items : undefined;
}

/** Converts a record of a reply's data to a food. Null when its calories are missing or impossible. */
export function toFood(record: JsonRecord, isWater?: boolean): FoodData | null {
  const told = valueIn(record, CALORIES);
  // A number is used as it is. Anything else, such as a text with a unit, is left to
  // knownAmountIn.
  const calories = typeof told === 'number' ? told : knownAmountIn(record, CALORIES);
  if (calories === undefined || !isPossible(calories, 'kcal')) return null;

  const nutrients = Object.fromEntries(
    NUTRITION_METRICS.map((metric) => {
      const amount = amountIn(record, metric);
      const counts = isPossible(amount, metric.unit);
      // Whole-number metrics are rounded to 0 decimals, the others to 2.
      return [metric.field, counts ? round(amount, isWholeNumber(metric.key) ? 0 : 2) : 0];
    }),
  ) as Record<NutrientField, number>;

  // A caller's answer wins, even if it is false. Otherwise the food is water only if it has no
  // calories and some water.
  const isWaterOnly = isWater ?? (calories <= 0 && readAmount('water', record.water) > 0);
  const food: FoodData = {
    name: firstText(record.food_name, record.name) || (isWaterOnly ? '饮水' : 'AI识别的食物'),
    portion: firstText(record.portion, record.serving_size),
    ...nutrients,
    isWaterOnly,
  };

  const items = toItems(record.items);
  if (items) food.items = items;
  const weight = toNumber(record.total_weight_g);
  // NaN fails both comparisons, so a missing or unreadable weight is left out just like one
  // outside 30 to 8000.
  if (weight >= 30 && weight <= 8000) food.totalWeightG = round(weight);
  const ingredients = texts(record.ingredients);
  if (ingredients) food.ingredients = ingredients;
  const alternatives = texts(record.alternatives)?.filter(Boolean);
  if (alternatives) food.alternatives = alternatives;
  return food;
}
