import { matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';
import type { Meal } from '../meals/meal';
import { EATEN } from '../reading/clauses';
import { findFoods, type Portion } from '../reading/find-foods';
import type { Turn } from './turns';

/** Matches messages about eating more of a food that may be recorded already, such as "another banana". */
const ONE_MORE = new RegExp(
  `\\banother\\b|${SPOKEN_NUMBER} more\\b|\\b(?:ate|had|drank)\\b.*\\b(?:more|again)\\b|[又再][吃喝来加点一]`,
  'i',
);
const RECORDED = /recorded|已记录|just logged|already logged|刚记录了/i;

/**
 * The foods of a meal that the app has not logged yet, according to the conversation. Data for the others would log
 * them twice. A food of another meal counts as new, as in "I had rice for dinner" after rice at lunch.
 */
export function notYetRecorded(meal: Meal, turns: Turn[], lastWords: string): Portion[] {
  if (ONE_MORE.test(lastWords)) return meal.foods;
  const mealType = EATEN.test(lastWords) ? matchMealTypeFromText(lastWords) : null;
  // "A latte" gives `beverage`, which does not say to which meal it belongs.
  const isOfOtherMeal = (type: MealType | null) =>
    mealType && mealType !== 'beverage' && type && type !== mealType;
  const lines = turns
    .flatMap(({ content }) => content.split('\n'))
    .filter((line) => RECORDED.test(line))
    .filter((line) => !isOfOtherMeal(matchMealTypeFromText(line)));
  if (lines.some((line) => line.includes(meal.name))) return [];
  const recorded = lines.flatMap((line) => findFoods(line).foods);
  return meal.foods.filter(({ food }) => !recorded.some((other) => other.food === food));
}
