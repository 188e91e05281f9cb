import {
  inferMealTypeFromHistory,
  isDrinkItem,
  matchMealTypeFromText,
  type MealType,
} from '@/constants/meal-types';
import { type FoodData, waterFood } from '@/lib/nutrition/food-record';
import { readAmount } from '@/lib/nutrition/printed-amount';
import type { ChatMessage } from '@/lib/ravo/types';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

export const WATER = /\bwater\b|水/i;

/**
 * The food to offer after the AI has described one: plain water becomes a water record. Null when there is nothing to
 * record.
 */
export function offeredFood(food: FoodData | null, waterName: string): FoodData | null {
  if (!food || food.calories > 0) return food;
  const ml = food.water || readAmount('water', food.portion);
  if (!(ml > 0)) return null;
  // Black coffee has no energy either, but it is more than plain water.
  if (!WATER.test(food.name) || isDrinkItem(food.name))
    return food.water ? { ...food, isWaterOnly: false } : null;
  return waterFood(waterName, `${ml}ml`, ml);
}

/** Puts blanks around Latin words and removes their plural endings, so that a search finds whole words only. */
export const apart = (text: string) =>
  text.toLowerCase().replace(/([a-z]+?)(?:(?<=o|ch|sh|x)es|s)?\b/g, ' $1 ');

const AMOUNT = `(?:${SPOKEN_NUMBER}|(?:some|the)\\b)(?: ?[a-z]+ of\\b|[个只碗杯份盘碟片块根条颗瓶罐盒包串]的?)?`;
const BESIDE_NAME = new RegExp(`^${AMOUNT}|[(（].*`, 'gi');
/** A food's name without amount, note and plural: "2 pancakes (small)" and "Pancake" give the same. */
export const bare = (name: string) => apart(name.replace(BESIDE_NAME, '').trim() || name);

/** Whether the text names the food. "Two eggs and toast" names an egg, but "Steak" names no tea. */
export const isNamedIn = (text: string, food: FoodData): boolean => apart(text).includes(bare(food.name));

/** A food with more energy than this is no drink. Milk chocolate has a drink in its name, but hardly any water. */
const MOST_KCAL_PER_ML = 1.5;

/** Whether every part of the food is a drink. "Rice, Milk" is a meal. */
const isDrink = ({ name, calories, water }: FoodData): boolean =>
  name.split(/[,、&+和]|\band\b/).every(isDrinkItem) && (!water || calories <= MOST_KCAL_PER_ML * water);

const AS_BEVERAGE = /\bbeverage\b|\bas a drink\b|饮品/i;

/**
 * The meal type that a food belongs to. `told`: the type is certain, since the user named it or the food is a drink.
 */
export function mealFor(food: FoodData, history: readonly ChatMessage[]): { type: MealType; told: boolean } {
  const lately = history.filter(({ role }) => role === 'user').slice(-4);
  // A drink that the user mentions beside the food, or asks about, does not make the food a drink.
  const suits = ({ content }: ChatMessage) =>
    matchMealTypeFromText(content) !== 'beverage' || isDrink(food) || AS_BEVERAGE.test(content);
  const telling = lately.filter(suits);
  return {
    type: inferMealTypeFromHistory(telling),
    told: isDrink(food) || telling.some(({ content }) => matchMealTypeFromText(content)),
  };
}
