/** Stands for each character of a food's name that was found. */
export const FOUND = '\u0000';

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

const anyOf = (words: string[]) =>
  [...words]
    .sort((a, b) => b.length - a.length)
    .map((word) => word.replace(/[.*+?^${}()|[\]\\/]/g, '\\$&'))
    .join('|');

/** 半糖 and 半熟 are no amounts. */
const HALF = '半(?![糖熟脱])';
const NUMBER = `(?:\\d+(?:\\.\\d+)?(?!/)|${anyOf(Object.keys(NUMBERS).filter((word) => !'两半'.includes(word)))}|[一二三四五六七八九]?十[一二三四五六七八九]?|两|${HALF})`;
/** Behind a whole number, as in "one and a half apples" */
const AND_A_HALF = '(\\s*(?:and\\s+(?:a\\s+)?half|½|1/2))?';
const UNIT = `(?:${anyOf(Object.keys(UNITS))})`;
const MEASURE =
  '(?:大碗|小碗|大杯|小杯|[个只碗杯份盘碟片块根条颗粒瓶罐听盒包袋勺串枚把角尾]|bowls?|cups?|glass(?:es)?|mugs?|plates?|slices?|pieces?|servings?|portions?|cans?|bottles?|handfuls?|fillets?)';
const KIND =
  '(?:(?:(?:large|small|medium|big|boiled|fried|grilled|steamed|roasted|baked|poached|scrambled|cooked|raw|fresh|hot|iced|cold|whole|skim|low-fat|plain|black|white|brown|lean)\\s+)+|(?:半(?=[糖熟脱])|[大小热冰冷煮炒煎蒸烤炸卤白生熟鲜纯低脂脱全无糖原味水]){1,4})';

/** An amount in front of a food, without capturing groups */
export const ANY_AMOUNT = `${NUMBER}(?![a-z])\\s*(?:${UNIT}(?![a-z])\\s*)?(?:${MEASURE}(?![a-z])\\s*)?(?:of\\s+|的)?`;

const BEFORE = new RegExp(
  `(?<![a-z\\d.])(${NUMBER})${AND_A_HALF}\\s*(?:(${UNIT})(?![a-z])\\s*)?(?:(${MEASURE})(?![a-z])\\s*)?((?<!一)${HALF})?(?:of\\s+|的)?${KIND}?\\s*$`,
  'i',
);
const AFTER = new RegExp(
  `^\\s*[(（:：,，]?\\s*(?:大?约|about\\s+)?(${NUMBER})${AND_A_HALF}\\s*(?:(${UNIT})(?![a-z])|(${MEASURE})(?![a-z]))(${HALF})?`,
  'i',
);

function numberOf(word: string): number {
  const known = NUMBERS[word.toLowerCase()];
  if (known) return known;
  const tens = /^([一二三四五六七八九]?)十([一二三四五六七八九]?)$/.exec(word);
  return tens ? (NUMBERS[tens[1]] ?? 1) * 10 + (NUMBERS[tens[2]] ?? 0) : Number(word);
}

export interface Amount {
  count: number;
  /** Grams or millilitres of one unit. Absent when `count` means portions or pieces. */
  unit?: number;
  measure: string;
}

/** An amount behind a food. In "eggs 200 g chicken" and "rice, a cup of tea" it belongs to what follows. */
function amountBehind(after: string): RegExpExecArray | null {
  const found = AFTER.exec(after);
  const rest = found ? after.slice(found[0].length).trim() : '';
  const isOwn = /^\s*[,，]/.test(after) ? /^(?:[^\p{L}\d\0]|$)/u.test(rest) : rest !== FOUND;
  return isOwn ? found : null;
}

export function amountAround(before: string, after: string): Amount | null {
  const found = BEFORE.exec(before) ?? amountBehind(after);
  if (!found) return null;
  const [, number, half, unit, measure, alsoHalf] = found;
  return {
    count: numberOf(number) + (half || alsoHalf ? 0.5 : 0),
    unit: unit ? UNITS[unit.toLowerCase()] : undefined,
    measure: (measure ?? '').toLowerCase(),
  };
}
