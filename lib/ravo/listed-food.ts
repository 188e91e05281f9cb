import { isDrinkItem } from '@/constants/meal-types';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import type { FoodData } from '@/lib/nutrition/food-record';
import { apart, bare, isNamedIn, WATER } from '@/lib/ravo/offered-food';
import { round } from '@/lib/utils/round';

/*
 * The AI may describe a new food together with earlier ones, as in "Pancakes and orange juice". These functions compare
 * such a meal with the foods that are already known.
 */

function partsOf(name: string): readonly string[] {
  const parts = name
    .replace(/[(（][^)）]*[)）]?/g, '')
    .split(/\s*(?:[,，、&+]|\b(?:and|with|plus)\b|(?<=\S)[和与配加])\s*/i)
    .filter((part) => part.trim());
  return parts.length > 0 ? parts : [name];
}

/** Whether the text names a part of the meal, such as "the fries" of "Burger and fries". */
export const isPartNamedIn = (text: string, meal: FoodData): boolean =>
  partsOf(meal.name).length > 1 && partsOf(meal.name).some((name) => apart(text).includes(bare(name)));

/**
 * The gap "…" stands for a known food that is only mentioned beside a new one: "orange juice with the pancakes",
 * 除了煎饼还喝了橙汁
 */
const BESIDE_KNOWN = /\b(?:with|after|before|besides?)\s+(?:my|the|those|these)\s*…|除了?…|[和跟]…一起/;

/**
 * Whether the words mention `food` itself, and not only a part of the AI's `meal` with a longer name: "an apple pie"
 * mentions no apple.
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
 * Whether the meal's name is a list that contains an earlier food: "Pancakes and orange juice" contains pancakes, but
 * "Apple pie" contains no apple. A part that the user names in `words` must have exactly the food's name.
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
 * Whether `food` is only a more exact name for `other`: "Brown rice" for rice, but not "Apple pie" for an apple if the
 * user has named the pie. `adds`: the words add something, such as cheese to a burger. Then both names must be the
 * same.
 */
export function isToldBetter(food: FoodData, other: FoodData, words: string, adds: boolean): boolean {
  const [name, known] = [bare(food.name), bare(other.name)];
  if (adds) return name === known;
  return name.includes(known) && (name.endsWith(known) || !isNamedIn(words, food));
}

/** Removes a known food from the names: the same name once or, if it is missing, all similar names. */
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

/** A meal without the given foods. Null when it names nothing else, and the same object when it names none of them. */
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

/**
 * A meal without the given foods, or null when nothing with energy is left. The same object when it names none of them.
 */
export function without(foods: readonly FoodData[], meal: FoodData): FoodData | null {
  const left = rest(foods, meal);
  return left === meal || (left && left.calories > 0) ? left : null;
}

/** The part of a meal that is new beside the `listed` foods. Null when it names nothing else. */
export function newPartOf(meal: FoodData, listed: readonly FoodData[]): FoodData | null {
  const left = rest(listed, meal);
  // Water counts, too, since black coffee has hardly any energy. If neither is left, the AI has now estimated less for
  // the earlier foods, and the whole meal is the safer offer.
  if (!left || !(left.calories > 0 || left.water > 0)) return left && meal;
  return { ...left, name: left.name.charAt(0).toUpperCase() + left.name.slice(1) };
}
