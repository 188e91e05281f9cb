import { FOODS } from '../foods/foods';
import type { Bilingual } from '../locale';
import { withoutBrackets } from './forbidden-foods';

/** Foods that people avoid, in both languages, since each memory is stored in both. */
const FOOD_WORDS: readonly Bilingual[] = [
  ['花生', 'peanuts'],
  ['坚果', 'nuts'],
  ['海鲜', 'seafood'],
  ['贝类', 'shellfish'],
  ['虾', 'shrimp'],
  ['螃蟹', 'crab'],
  ['鱼', 'fish'],
  ['牛奶', 'milk'],
  ['乳制品', 'dairy'],
  ['乳糖', 'lactose'],
  ['鸡蛋', 'eggs'],
  ['小麦', 'wheat'],
  ['麸质', 'gluten'],
  ['大豆', 'soy'],
  ['芝麻', 'sesame'],
  ['芒果', 'mango'],
  ['猪肉', 'pork'],
  ['牛肉', 'beef'],
  ['羊肉', 'lamb'],
  ['鸡肉', 'chicken'],
  ['红肉', 'red meat'],
  ['肉', 'meat'],
  ['内脏', 'offal'],
  ['香菜', 'coriander'],
  ['辣', 'spicy food'],
  ['甜食', 'sweets'],
  ['早餐', 'breakfast'],
  ['晚餐', 'dinner'],
  ['米饭', 'rice'],
  ['面包', 'bread'],
  ...FOODS.flatMap(({ names }) => names),
];

/** Removes the ending of a plural, so that "tomatoes" are found in "a tomato". */
export const singularOf = (name: string) => name.toLowerCase().replace(/(?:(?<=o)e)?s$/, '');

/** A food's name in both languages. An unknown one stays as the user wrote it. */
export function inBothLanguages(what: string): { zh: string; en: string } {
  const text = withoutBrackets(what).replace(/\s+(?:any ?more|at all)$/i, '');
  const known = FOOD_WORDS.find(([zh, en]) => zh === text || singularOf(en) === singularOf(text));
  if (!known) return { zh: text, en: text };
  return { zh: known[0], en: known[0] === text ? known[1] : text.toLowerCase() };
}
