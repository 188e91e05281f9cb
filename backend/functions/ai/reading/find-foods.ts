import { GLASS_ML } from '@/constants/drinks/drink';
import { withoutDenials } from '@/lib/nutrition/not-eaten';
import { KINDS } from '../foods/food-kinds';
import { FOODS, type Food } from '../foods/foods';
import type { Bilingual } from '../locale';
import { A_LITTLE, amountAround, FOUND, type Amount } from './amounts';
import { notEatenIn } from './not-eaten';
import { unlistedFoodsIn } from './unlisted-foods';

export interface Portion {
  food: Food;
  name: Bilingual;
  grams: number;
}

export interface FoundFoods {
  foods: Portion[];
  waterMl: number;
  /** Foods that are named as not eaten, such as the fries in "a burger, no fries". */
  notEaten: Bilingual[];
  /** Names in a list of food that are not in the table of foods. */
  unlisted: string[];
}

/** The upper limit for one food, against mistakes such as "200 bowls of rice". */
const MOST_GRAMS = 2000;

interface Word {
  pattern: RegExp;
  length: number;
  food: Food | null;
  name: Bilingual;
}

const latin = (text: string) => /^[a-z]/i.test(text);

/** Matches whole English words, also in the plural, or Chinese characters, but not juices, oils and sauces. */
function wordPattern(text: string): RegExp {
  // 咖啡因 is caffeine, but 咖啡因为 is coffee, followed by "because".
  if (!latin(text)) return new RegExp(`${text}(?![汁油酱粉]|因(?!为))`, 'g');
  const one = text.replace(/s$/, '');
  return new RegExp(`(?<![a-z])${one}(?:e?s)?(?![a-z])(?! (?:juice|oil|sauce))`, 'gi');
}

const WATER: Bilingual = ['饮水', 'Water'];
const WORDS: Word[] = [
  ...[...FOODS, ...KINDS]
    .flatMap((food) => [
      ...food.names.flatMap((name) => name.map((text) => ({ text, food, name }))),
      ...(food.also ?? []).map((text) => ({ text, food, name: food.names[0] })),
    ])
    .map(({ text, ...word }) => ({
      ...word,
      pattern: wordPattern(text),
      length: latin(text) ? text.length : text.length * 4,
    })),
  {
    pattern:
      /(?<=^|[^\p{Script=Han}]|[喝饮杯瓶升壶碗口点些的了白开温热冷冰凉清泉净补少多要半]|毫升)(?<!漂白)水(?![果饺煮晶肿分平准产泥])|(?<![a-z])water(?![a-z])/giu,
    length: 1,
    food: null,
    name: WATER,
  },
].sort((a, b) => b.length - a.length);

function gramsOf(food: Food, amount: Amount | null): number {
  const [portion] = food.portion;
  if (!amount) return portion;
  if (amount.unit) return amount.count * amount.unit;
  const piece = food.piece?.counted.includes(amount.measure) ? food.piece.grams : portion;
  return amount.count * piece;
}

/** The kind of water, which may stand between the amount and the word for water. */
const WATER_KIND = /(?:矿泉|纯净|[白温凉]开|mineral |tap |ice )$/i;
const BOTTLE_ML = 500;
/** A greater number without a unit means millilitres, as in "250 water". */
const MOST_GLASSES = 12;

function waterOf(amount: Amount | null): number {
  if (!amount) return GLASS_ML;
  const { count, unit, measure } = amount;
  if (unit) return count * unit;
  if (!measure && count > MOST_GLASSES) return count;
  return count * (/^(?:瓶|bottle)/.test(measure) ? BOTTLE_ML : GLASS_ML);
}

/**
 * Matches the text between two drinks if one is poured into the other: "coffee with milk" has no whole glass of milk.
 */
const POURED_IN = /^\s*(?:with(?: [a-z]+)?|加了?点?)\s*$/i;

/** Finds known foods and their amounts in a Chinese or English text, in the order in which they are named. */
export function findFoods(text: string): FoundFoods {
  // Longer names are searched first and overwritten, so that "beef noodles" is not also "beef" and "noodles".
  const places: { at: number; end: number; word: Word }[] = [];
  let rest = text;
  for (const word of WORDS)
    rest = rest.replace(word.pattern, (match, ...more) => {
      const at = more.find((value) => typeof value === 'number') as number;
      places.push({ at, end: at + match.length, word });
      return FOUND.repeat(match.length);
    });
  places.sort((a, b) => a.at - b.at);

  const result: FoundFoods = {
    foods: [],
    waterMl: 0,
    notEaten: [],
    unlisted: unlistedFoodsIn(withoutDenials(rest)),
  };
  const isNotEaten = notEatenIn(text, rest);
  places.forEach(({ at, end, word }, index) => {
    if (isNotEaten(at)) {
      result.notEaten.push(word.name);
      return;
    }
    const before = text.slice(places[index - 1]?.end ?? 0, at);
    const next = places[index + 1]?.at;
    const after = next === undefined ? text.slice(end) : text.slice(end, next) + FOUND;
    const amount = amountAround(before, after);
    if (!word.food) {
      result.waterMl += waterOf(amountAround(before.replace(WATER_KIND, ''), after));
      return;
    }
    const isPouredIn = word.food.drink && places[index - 1]?.word.food?.drink && POURED_IN.test(before);
    const grams = gramsOf(word.food, amount ?? (isPouredIn ? A_LITTLE : null));
    const same = result.foods.find((portion) => portion.name === word.name);
    // "Burger (1 burger)" means one burger, not two.
    if (same) same.grams = /[(（][^)）]*$/.test(before) ? grams : same.grams + grams;
    else result.foods.push({ food: word.food, name: word.name, grams });
  });
  for (const portion of result.foods) portion.grams = Math.min(Math.max(portion.grams, 1), MOST_GRAMS);
  result.waterMl = Math.min(Math.round(result.waterMl), 5000);
  return result;
}
