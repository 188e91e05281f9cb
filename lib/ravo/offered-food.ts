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

/** What a food that the AI has described is offered as, or null when there is nothing to record. */
export function offeredFood(food: FoodData | null, waterName: string): FoodData | null {
  if (!food || food.calories > 0) return food;
  const ml = food.water || readAmount('water', food.portion);
  if (!(ml > 0)) return null;
  // Black coffee has no energy either, but more in it than water.
  if (!WATER.test(food.name) || isDrinkItem(food.name))
    return food.water ? { ...food, isWaterOnly: false } : null;
  return waterFood(waterName, `${ml}ml`, ml);
}

/** Latin words stand apart, and without their plural. */
export const apart = (text: string) =>
  text.toLowerCase().replace(/([a-z]+?)(?:(?<=o|ch|sh|x)es|s)?\b/g, ' $1 ');

const AMOUNT = `(?:${SPOKEN_NUMBER}|(?:some|the)\\b)(?: ?[a-z]+ of\\b|[个只碗杯份盘碟片块根条颗瓶罐盒包串]的?)?`;
const BESIDE_NAME = new RegExp(`^${AMOUNT}|[(（].*`, 'gi');
/** "2 pancakes (small)" and "Pancake" are one name. */
export const bare = (name: string) => apart(name.replace(BESIDE_NAME, '').trim() || name);

/** "Two eggs and toast" names an egg, but "Steak" no tea. */
export const isNamedIn = (text: string, food: FoodData): boolean => apart(text).includes(bare(food.name));

/** Cheese and chocolate may have a drink in their name, but hardly any water. */
const MOST_KCAL_PER_ML = 1.5;

/** Whether all of it is drunk: "Rice, Milk" is a meal. */
const isDrink = ({ name, calories, water }: FoodData): boolean =>
  name.split(/[,、&+和]|\band\b/).every(isDrinkItem) && (!water || calories <= MOST_KCAL_PER_ML * water);

const AS_BEVERAGE = /\bbeverage\b|\bas a drink\b|饮品/i;

/** The meal that a food belongs to, and whether the user has said so. */
export function mealFor(food: FoodData, history: readonly ChatMessage[]): { type: MealType; told: boolean } {
  const lately = history.filter(({ role }) => role === 'user').slice(-4);
  // Who speaks of a drink beside the food, or asks what to drink, does not say that the food is one.
  const suits = ({ content }: ChatMessage) =>
    matchMealTypeFromText(content) !== 'beverage' || isDrink(food) || AS_BEVERAGE.test(content);
  const telling = lately.filter(suits);
  return {
    type: inferMealTypeFromHistory(telling),
    told: isDrink(food) || telling.some(({ content }) => matchMealTypeFromText(content)),
  };
}
