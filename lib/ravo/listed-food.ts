import { isDrinkItem } from '@/constants/meal-types';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import type { FoodData } from '@/lib/nutrition/food-record';
import { apart, bare, isNamedIn, WATER } from '@/lib/ravo/offered-food';
import { round } from '@/lib/utils/round';

/* The AI may describe a new food together with those of before: "Pancakes and orange juice". */

function partsOf(name: string): readonly string[] {
  const parts = name
    .replace(/[(（][^)）]*[)）]?/g, '')
    .split(/\s*(?:[,，、&+]|\b(?:and|with|plus)\b|(?<=\S)[和与配加])\s*/i)
    .filter((part) => part.trim());
  return parts.length > 0 ? parts : [name];
}

/** "The fries" of "Burger and fries" */
export const isPartNamedIn = (text: string, meal: FoodData): boolean =>
  partsOf(meal.name).length > 1 && partsOf(meal.name).some((name) => apart(text).includes(bare(name)));

/** "Orange juice with the pancakes" and 除了煎饼还喝了橙汁 tell of no further pancakes. */
const BESIDE_KNOWN = /\b(?:with|after|before|besides?)\s+(?:my|the|those|these)\s*…|除了?…|[和跟]…一起/;

/**
 * Whether the words tell of a food, and not only of a part of the AI's `meal` that is called alike: "an apple pie" names
 * no apple.
 */
export function isToldOf(words: string, food: FoodData, meal: FoodData): boolean {
  const name = bare(food.name);
  const longer = partsOf(meal.name)
    .map(bare)
    .filter((part) => part !== name && part.includes(name));
  const pieces = longer.reduce((text, part) => text.replaceAll(part, ' '), apart(words)).split(name);
  return pieces.slice(1).some((after, i) => !BESIDE_KNOWN.test(`${pieces[i]}…${after}`));
}

/**
 * Whether the AI's name for a meal lists a food of before beside others: "Pancakes and orange juice" lists pancakes, but
 * "Apple pie" no apple. What the user names in `words` is that food only by its very name.
 */
export function lists(meal: FoodData, food: FoodData, words: string): boolean {
  const parts = partsOf(meal.name).map(bare);
  const isNamed = (part: string) => apart(words).includes(part);
  const isListed = (name: string) =>
    parts.some((part) => part === name || (!isNamed(part) && (part.endsWith(name) || name.endsWith(part))));
  const [first, ...others] = partsOf(food.name).map(bare);
  // The AI may leave out what "Pancakes with syrup" were served with.
  const isServedWith = /\bwith\b|配/.test(food.name) && !isNamed(first);
  return parts.length > 1 && isListed(first) && (isServedWith || others.every(isListed));
}

/**
 * Whether the AI only tells a food more exactly: "Brown rice" after rice, but no "Apple pie" after an apple when the user
 * has named the pie. Where the words add something, such as cheese to a burger, the name stays the same.
 */
export function isToldBetter(food: FoodData, other: FoodData, words: string, adds: boolean): boolean {
  const [name, known] = [bare(food.name), bare(other.name)];
  if (adds) return name === known;
  return name.includes(known) && (name.endsWith(known) || !isNamedIn(words, food));
}

/** The names that are left without a known food: without the same name once, or else without all that are alike. */
function namesBeside(food: FoodData, names: readonly string[]): readonly string[] {
  if (food.isWaterOnly) return names.filter((name) => !WATER.test(name) || isDrinkItem(name));
  const known = partsOf(food.name).map(bare);
  const others = names.filter((name) => {
    const at = known.indexOf(bare(name));
    if (at >= 0) known.splice(at, 1);
    return at < 0;
  });
  if (others.length < names.length) return others;
  return names.filter((name) => !isNamedIn(name, food) && !apart(food.name).includes(bare(name)));
}

/** A meal without the given foods; null when they are all that it names, and the same meal when it names none. */
function rest(foods: readonly FoodData[], meal: FoodData): FoodData | null {
  let left = meal;
  for (const food of foods) {
    const names = partsOf(left.name);
    const others = namesBeside(food, names);
    if (others.length === 0) return null;
    if (others.length === names.length) continue;
    left = { ...left, name: others.join(/\p{Script=Han}/u.test(left.name) ? '、' : ', '), portion: '' };
    for (const { field, key } of NUTRITION_METRICS)
      if (key !== 'gi') left[field] = Math.max(0, round((left[field] ?? 0) - (food[field] ?? 0), 2));
  }
  return left;
}

/** What is left of a meal without the given foods, or null. The same meal when none of them is named in it. */
export function without(foods: readonly FoodData[], meal: FoodData): FoodData | null {
  const left = rest(foods, meal);
  return left === meal || (left && left.calories > 0) ? left : null;
}

/** What is new in a meal that lists the given foods. Null when it names nothing else. */
export function newPartOf(meal: FoodData, listed: readonly FoodData[]): FoodData | null {
  const left = rest(listed, meal);
  // Black coffee has hardly any energy. With neither, the AI now counts less for the foods of before: better ask for all.
  if (!left || !(left.calories > 0 || left.water > 0)) return left && meal;
  return { ...left, name: left.name.charAt(0).toUpperCase() + left.name.slice(1) };
}
