import { CALORIES, valueIn } from '@/lib/nutrition-parser/amount';
import { eatenOf, withPortionOfLead } from '@/lib/nutrition-parser/introduced';
import { asOneMeal, foodsIn, nameIn } from '@/lib/nutrition-parser/meal';
import { flattenScene, isSceneReply } from '@/lib/nutrition-parser/scene';
import { asEaten, type CardAmount } from '@/lib/nutrition-parser/serving-size';
import { toFood } from '@/lib/nutrition-parser/to-food';
import type { FoodData } from '@/lib/nutrition/food-record';
import { isRecord, parseJson } from '@/lib/utils/json';
import { balancedEnd } from '@/lib/utils/json-finder';
import { readLooseObject } from '@/lib/utils/loose-json';
import { withoutThoughts } from '@/lib/utils/thoughts';

/** Number of objects that are read from a reply. There is a limit because each unfinished one is slow to read. */
const MOST_OBJECTS = 20;

interface Data {
  /** The text between the previous data and these */
  before: string;
  /** Several objects when only commas or blanks separate them, as in a list */
  objects: unknown[];
}

/** Finds the data in a reply. `sound` is true when all of it is valid JSON. */
function dataIn(reply: string): { data: Data[]; sound: boolean } {
  const data: Data[] = [];
  let found = 0;
  let behind = 0;
  let sound = true;
  let start = reply.indexOf('{');
  while (start >= 0 && found++ < MOST_OBJECTS) {
    let end = balancedEnd(reply, start);
    let value = end < 0 ? undefined : parseJson(reply.slice(start, end));
    if (value === undefined) {
      console.log('[NutritionParser] JSON parse failed:', reply.slice(start, start + 100));
      sound = false;
      ({ value, end } = readLooseObject(reply, start));
    }
    const before = reply.slice(behind, start);
    const last = data.at(-1);
    if (last && /^[\s,]*$/.test(before)) last.objects.push(value);
    else data.push({ before, objects: [value] });
    behind = end;
    start = reply.indexOf('{', end);
  }
  return { data, sound };
}

/** Reads the food from the reply's data. `sound` is true for valid JSON with numbers as calories. */
export function readData(
  reply: string,
  locale: string,
  card?: CardAmount,
): { food: FoodData | null; sound: boolean } {
  const { data, sound } = dataIn(withoutThoughts(reply));
  const read = (value: unknown) => {
    const scene = isRecord(value) && isSceneReply(value) ? flattenScene(value, locale) : null;
    return scene && valueIn(scene, CALORIES) !== undefined ? [scene] : foodsIn(value);
  };
  const pieces = data.map(({ before, objects }) => ({ before, foods: objects.flatMap(read) }));
  const told = eatenOf(card ? pieces.map(withPortionOfLead) : pieces);
  // Later data with the same food names are a correction and replace the earlier data.
  const names = told.map((foods) => foods.map(nameIn).join());
  const foods = told.filter((_, at) => !names[at] || names.lastIndexOf(names[at]) === at).flat();
  // With the labels of several foods, the share of each is unknown, so all get the same.
  const share = card && {
    grams: card.grams && card.grams / foods.length,
    calories: card.calories / foods.length,
  };
  const meal = asOneMeal(foods.map((food) => asEaten(food, share)));
  return {
    food: meal ? toFood(meal) : null,
    sound: sound && foods.every((food) => typeof valueIn(food, CALORIES) === 'number'),
  };
}

/** The food that the reply's JSON data describes. `locale` selects the language of a scene's names. */
export const extractFoodDataFromJSON = (reply: string, locale: string): FoodData | null =>
  readData(reply, locale).food;
