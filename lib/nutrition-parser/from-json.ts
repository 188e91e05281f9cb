import { isWholeNumber, NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import { amountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { flattenScene, isSceneReply } from '@/lib/nutrition-parser/scene';
import { type FoodData, type FoodItem, isPossible } from '@/lib/nutrition/food-record';
import { readAmount } from '@/lib/nutrition/printed-amount';
import { isRecord, parseJson, type JsonRecord } from '@/lib/utils/json';
import { balancedEnd, fencedText } from '@/lib/utils/json-finder';
import { round } from '@/lib/utils/round';

const CALORIES_WITH_NUMBER = /"(?:calories|calories_kcal|energy_kcal|energy)"\s*:\s*\d/g;

/**
 * The reply's data: a fenced block, else a reply that is one object, else the piece around its calories.
 * The first that is there counts, also when it turns out to be broken.
 */
function locateJson(reply: string): string {
  const fenced = fencedText(reply, 'json');
  if (fenced) return fenced;

  const trimmed = reply.trim();
  if (trimmed.startsWith('{')) {
    const end = balancedEnd(trimmed, 0);
    if (end > 0) return trimmed.slice(0, end);
  }

  const start = reply.indexOf('{');
  if (start < 0) return '';
  CALORIES_WITH_NUMBER.lastIndex = start;
  if (!CALORIES_WITH_NUMBER.test(reply)) return '';
  const end = reply.indexOf('}', CALORIES_WITH_NUMBER.lastIndex);
  return end < 0 ? '' : reply.slice(start, end + 1);
}

/** A number or a text that is nothing but a number; everything else, "12 g" too, is NaN. */
function toNumber(value: unknown): number {
  if (typeof value === 'number') return value;
  return typeof value === 'string' && value.trim() ? Number(value) : NaN;
}

function firstText(...values: unknown[]): string {
  for (const value of values) {
    if (typeof value === 'string' && value) return value;
    if (typeof value === 'number') return String(value);
  }
  return '';
}

const texts = (value: unknown): string[] | undefined =>
  Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : undefined;

function toItem(value: unknown): FoodItem | null {
  if (!isRecord(value)) return null;
  const name = typeof value.name === 'string' ? value.name.trim() : '';
  const count = round(toNumber(value.count));
  if (name.length < 1 || name.length > 60 || !(count >= 1 && count <= 99)) return null;
  const weight = toNumber(value.weight_g ?? value.weightG);
  const weightG = weight <= 9000 ? round(weight) : 0;
  return weightG >= 1 ? { name, count, weightG } : { name, count };
}

/** The dish's components, or none when one of them makes no sense: half a list would mislead. */
function toItems(value: unknown): FoodItem[] | undefined {
  if (!Array.isArray(value) || value.length === 0) return undefined;
  const items = value.slice(0, 6).map(toItem);
  return items.every((item) => item !== null) ? items : undefined;
}

function toFood(record: JsonRecord): FoodData | null {
  const calories = valueIn(record, { key: 'calories', field: 'calories' });
  if (typeof calories !== 'number' || !isPossible(calories, 'kcal')) return null;

  const nutrients = Object.fromEntries(
    NUTRITION_METRICS.map((metric) => {
      const amount = amountIn(record, metric);
      const counts = isPossible(amount, metric.unit);
      return [metric.field, counts ? round(amount, isWholeNumber(metric.key) ? 0 : 2) : 0];
    }),
  ) as Record<NutrientField, number>;

  const isWaterOnly = calories <= 0 && readAmount('water', record.water) > 0;
  const food: FoodData = {
    name: firstText(record.food_name, record.name) || (isWaterOnly ? '饮水' : 'AI识别的食物'),
    portion: firstText(record.portion, record.serving_size),
    ...nutrients,
    isWaterOnly,
  };

  const items = toItems(record.items);
  if (items) food.items = items;
  const weight = toNumber(record.total_weight_g);
  if (weight >= 30 && weight <= 8000) food.totalWeightG = round(weight);
  const ingredients = texts(record.ingredients);
  if (ingredients) food.ingredients = ingredients;
  const alternatives = texts(record.alternatives)?.filter(Boolean);
  if (alternatives) food.alternatives = alternatives;
  return food;
}

/** The food that the reply's JSON data describes. The language chooses among the names of a scene. */
export function extractFoodDataFromJSON(reply: string, locale: string): FoodData | null {
  const json = locateJson(reply);
  if (!json) return null;
  const value = parseJson(json);
  if (value === undefined) console.log('[NutritionParser] JSON parse failed:', json.slice(0, 100));
  if (!isRecord(value)) return null;
  return toFood(isSceneReply(value) ? flattenScene(value, locale) : value);
}
