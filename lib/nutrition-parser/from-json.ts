import { CALORIES, valueIn } from '@/lib/nutrition-parser/amount';
import { asOneMeal, foodsIn, nameIn } from '@/lib/nutrition-parser/meal';
import { flattenScene, isSceneReply } from '@/lib/nutrition-parser/scene';
import { toFood } from '@/lib/nutrition-parser/to-food';
import type { FoodData } from '@/lib/nutrition/food-record';
import { isRecord, parseJson } from '@/lib/utils/json';
import { balancedEnd } from '@/lib/utils/json-finder';
import { readLooseObject } from '@/lib/utils/loose-json';

/** No reply has more; each unfinished one costs a look at the whole rest. */
const MOST_OBJECTS = 20;

/** The objects in a reply, those of a list together, and whether all of them are sound JSON. */
function objectsIn(reply: string): { lists: unknown[][]; sound: boolean } {
  const lists: unknown[][] = [];
  let behind = 0;
  let sound = true;
  let start = reply.indexOf('{');
  while (start >= 0 && lists.flat().length < MOST_OBJECTS) {
    let end = balancedEnd(reply, start);
    let value = end < 0 ? undefined : parseJson(reply.slice(start, end));
    if (value === undefined) {
      console.log('[NutritionParser] JSON parse failed:', reply.slice(start, start + 100));
      sound = false;
      ({ value, end } = readLooseObject(reply, start));
    }
    const goesOn = lists.length > 0 && /^[\s,]*$/.test(reply.slice(behind, start));
    if (goesOn) lists[lists.length - 1].push(value);
    else lists.push([value]);
    behind = end;
    start = reply.indexOf('{', end);
  }
  return { lists, sound };
}

/** The food in the reply's data; `sound` when it is as well-formed as it was asked for. */
export function readData(reply: string, locale: string): { food: FoodData | null; sound: boolean } {
  const { lists, sound } = objectsIn(reply);
  const read = (value: unknown) => {
    const scene = isRecord(value) && isSceneReply(value) ? flattenScene(value, locale) : null;
    return scene && valueIn(scene, CALORIES) !== undefined ? [scene] : foodsIn(value);
  };
  const told = lists.map((list) => list.flatMap(read));
  // Data that name the same foods once more correct the data before.
  const names = told.map((foods) => foods.map(nameIn).join());
  const foods = told.filter((_, at) => !names[at] || names.lastIndexOf(names[at]) === at).flat();
  const meal = asOneMeal(foods);
  return {
    food: meal ? toFood(meal) : null,
    sound: sound && foods.every((food) => typeof valueIn(food, CALORIES) === 'number'),
  };
}

/** The food that the reply's JSON data describes. The language chooses among the names of a scene. */
export const extractFoodDataFromJSON = (reply: string, locale: string): FoodData | null =>
  readData(reply, locale).food;
