/*
 * Estimates from free text how many grams of each known food and how much water someone had. All
 * food names are searched in a working copy, in which each match is blanked out, and the matches
 * are then put in text order. The amount for a match is read from the original text between it and
 * its neighbours, first in front of it, then behind it. Amounts become grams or millilitres, are
 * added up per name and finally limited.
 */
import { FOODS, type Food } from './foods';
import type { Two } from './locale';

export interface Portion {
  food: Food;
  name: Two;
  grams: number;
}

interface Understood {
  foods: Portion[];
  waterMl: number;
}

const GLASS_ML = 250;
/** The upper limit for one food, against mistakes such as "200 bowls of rice". */
const MOST_GRAMS = 2000;

/**
 * 两 is a number here and a unit of 50 g below, so 二两 gives 2 × 50 = 100 g.
 */
const NUMBERS: Record<string, number> = {
  a: 1,
  an: 1,
  one: 1,
  two: 2,
  three: 3,
  four: 4,
  five: 5,
  six: 6,
  seven: 7,
  eight: 8,
  nine: 9,
  ten: 10,
  half: 0.5,
  'half a': 0.5,
  'half an': 0.5,
  'a couple': 2,
  'a dozen': 12,
  '1/2': 0.5,
  '½': 0.5,
  半: 0.5,
  一: 1,
  二: 2,
  两: 2,
  三: 3,
  四: 4,
  五: 5,
  六: 6,
  七: 7,
  八: 8,
  九: 9,
};
const UNITS: Record<string, number> = {
  g: 1,
  gram: 1,
  grams: 1,
  克: 1,
  kg: 1000,
  公斤: 1000,
  千克: 1000,
  斤: 500,
  两: 50,
  oz: 28.35,
  ounce: 28.35,
  ounces: 28.35,
  ml: 1,
  cc: 1,
  毫升: 1,
  l: 1000,
  liter: 1000,
  liters: 1000,
  litre: 1000,
  litres: 1000,
  升: 1000,
};

/**
 * A regular expression takes the first alternative that fits, so "half a" has to be tried before
 * "half".
 */
const anyOf = (words: string[]) =>
  [...words]
    .sort((a, b) => b.length - a.length)
    .map((word) => word.replace(/[.*+?^${}()|[\]\\/]/g, '\\$&'))
    .join('|');

const NUMBER = `(?:\\d+(?:\\.\\d+)?(?!/)|${anyOf(Object.keys(NUMBERS).filter((word) => word !== '两'))}|[一二三四五六七八九]?十[一二三四五六七八九]?|两)`;
const UNIT = `(?:${anyOf(Object.keys(UNITS))})`;
const MEASURE =
  '(?:大碗|小碗|大杯|小杯|[个只碗杯份盘碟片块根条颗粒瓶罐听盒包袋勺串枚把角尾]|bowls?|cups?|glass(?:es)?|mugs?|plates?|slices?|pieces?|servings?|portions?|cans?|bottles?|handfuls?|fillets?)';
const KIND =
  '(?:(?:(?:large|small|medium|big|boiled|fried|grilled|steamed|roasted|baked|poached|scrambled|cooked|raw|fresh|hot|iced|cold|whole|skim|low-fat|plain|black|white|brown|lean)\\s+)+|[大小热冰冷煮炒煎蒸烤炸卤白生熟鲜纯低脂脱全无糖原味水]{1,4})';

/**
 * Anchored at the end, so the amount must lead right up to the food. The lookbehind keeps the last
 * letter of "pizza" from counting as "a", and the lookahead after the unit keeps the "l" of "2
 * large eggs" from meaning litres.
 */
const BEFORE = new RegExp(
  `(?<![a-z\\d.])(${NUMBER})\\s*(?:(${UNIT})(?![a-z])\\s*)?(?:(${MEASURE})(?![a-z])\\s*)?(?:of\\s+|的)?${KIND}?\\s*$`,
  'i',
);
/**
 * A bare number is not enough behind a food: "rice: 2 bowls" fits, "rice 2" does not. The groups
 * are numbered as in BEFORE, because amountAround reads both results alike.
 */
const AFTER = new RegExp(
  `^\\s*[(（:：]?\\s*(?:约|about\\s+)?(${NUMBER})\\s*(?:(${UNIT})(?![a-z])|(${MEASURE})(?![a-z]))`,
  'i',
);

function numberOf(word: string): number {
  const known = NUMBERS[word.toLowerCase()];
  if (known) return known;
  const tens = /^([一二三四五六七八九]?)十([一二三四五六七八九]?)$/.exec(word);
  // 二十五 gives 2 × 10 + 5 = 25. In 十 both digits are empty, which gives 1 × 10 + 0.
  return tens ? (NUMBERS[tens[1]] ?? 1) * 10 + (NUMBERS[tens[2]] ?? 0) : Number(word);
}

interface Amount {
  count: number;
  /** Grams or millilitres of one unit. Absent when `count` means portions or pieces. */
  unit?: number;
  measure: string;
}

function amountAround(before: string, after: string): Amount | null {
  // In "eggs, 200 g chicken" the amount after the eggs belongs to the food that follows it.
  const behind = AFTER.exec(after);
  // In "rice 200 g, chicken" a comma is left before the mark, so the 200 g stay with the rice.
  const found =
    BEFORE.exec(before) ?? (behind && after.slice(behind[0].length).trim() !== FOLLOWED ? behind : null);
  if (!found) return null;
  const [, number, unit, measure] = found;
  return {
    count: numberOf(number),
    unit: unit ? UNITS[unit.toLowerCase()] : undefined,
    measure: (measure ?? '').toLowerCase(),
  };
}

/** Replaces each character of a food's name that was found. */
const FOLLOWED = '\u0000';

interface Word {
  pattern: RegExp;
  /**
   * The search priority, not a true length: a character of a Chinese name counts as four letters,
   * and water has 1 so that longer names go first.
   */
  length: number;
  food: Food | null;
  name: Two;
}

const latin = (text: string) => /^[a-z]/i.test(text);

/** Matches whole English words, also in the plural, or Chinese characters; but not juices, oils and sauces. */
function wordPattern(text: string): RegExp {
  if (!latin(text)) return new RegExp(`${text}(?![汁油酱粉])`, 'g');
  const one = text.replace(/s$/, '');
  return new RegExp(`(?<![a-z])${one}(?:e?s)?(?![a-z])(?! (?:juice|oil|sauce))`, 'gi');
}

const WATER: Two = ['饮水', 'Water'];
const WORDS: Word[] = [
  ...FOODS.flatMap((food) => [
    ...food.names.flatMap((name) => name.map((text) => ({ text, food, name }))),
    ...(food.also ?? []).map((text) => ({ text, food, name: food.names[0] })),
  ]).map(({ text, ...word }) => ({
    ...word,
    pattern: wordPattern(text),
    length: latin(text) ? text.length : text.length * 4,
  })),
  {
    pattern:
      /(?<=^|[^\p{Script=Han}]|[喝饮杯瓶升壶碗口点些的了白开温热冷冰凉清泉净补少多要]|毫升)(?<!漂白)水(?![果饺煮晶肿分平准产泥])|(?<![a-z])water(?![a-z])/giu,
    length: 1,
    food: null,
    name: WATER,
  },
].sort((a, b) => b.length - a.length);

/**
 * A unit gives the weight directly. Otherwise the count is multiplied by the weight of a piece if
 * the food is counted in that measure, or else by its usual portion, which also stands in when no
 * amount was found.
 */
function gramsOf(food: Food, amount: Amount | null): number {
  const [portion] = food.portion;
  if (!amount) return portion;
  if (amount.unit) return amount.count * amount.unit;
  const piece = food.piece?.counted.includes(amount.measure) ? food.piece.grams : portion;
  return amount.count * piece;
}

/** Finds known foods and their amounts in a Chinese or English text, in the order in which they are named. */
export function understand(text: string): Understood {
  // Longer names are searched first and overwritten, so that "beef noodles" is not also "beef" and "noodles".
  const places: { at: number; end: number; word: Word }[] = [];
  let rest = text;
  for (const word of WORDS)
    rest = rest.replace(word.pattern, (match, ...more) => {
      // The callback gets the captured groups before the offset. Groups are strings or undefined,
      // so the first number is the offset.
      const at = more.find((value) => typeof value === 'number') as number;
      places.push({ at, end: at + match.length, word });
      // The filler is as long as the match, so later offsets still fit the original text.
      return FOLLOWED.repeat(match.length);
    });
  places.sort((a, b) => a.at - b.at);

  const result: Understood = { foods: [], waterMl: 0 };
  places.forEach(({ at, end, word }, index) => {
    const before = text.slice(places[index - 1]?.end ?? 0, at);
    const next = places[index + 1]?.at;
    const after = next === undefined ? text.slice(end) : text.slice(end, next) + FOLLOWED;
    const amount = amountAround(before, after);
    if (!word.food) {
      // A measure word makes no difference for water: "2 cups" and "2 bottles" both count as 2 ×
      // 250 = 500 ml.
      result.waterMl += amount ? amount.count * (amount.unit ?? GLASS_ML) : GLASS_ML;
      return;
    }
    const grams = gramsOf(word.food, amount);
    // Names are compared by identity. Both languages of a name, and the `also` words with the
    // first name, share one array and are added up.
    const same = result.foods.find((portion) => portion.name === word.name);
    if (same) same.grams += grams;
    else result.foods.push({ food: word.food, name: word.name, grams });
  });
  // Limits apply to the sum, so they must wait until all mentions have been added.
  for (const portion of result.foods) portion.grams = Math.min(Math.max(portion.grams, 1), MOST_GRAMS);
  result.waterMl = Math.min(Math.round(result.waterMl), 5000);
  return result;
}
