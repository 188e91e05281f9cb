import { guessSpoken, SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

/** Stands for each character of a food's name that was found. */
export const FOUND = '\u0000';

/** The weight of each measure in grams or millilitres. If one name ends with another, the longer one stands first. */
const UNITS: [names: string, grams: number][] = [
  ['g|grams?|克|ml|cc|毫升', 1],
  ['kg|公斤|千克|l|lit(?:er|re)s?|升', 1000],
  ['斤', 500],
  ['两', 50],
  ['oz|ounces?', 28.35],
  ['lbs?|pounds?', 454],
  ['teaspoons?|tsp|茶匙|小勺', 5],
  ['tablespoons?|tbsp|spoon(?:ful)?s?|汤匙|勺', 15],
  ['pinch(?:es)?|drops?', 1],
  ['dash(?:es)?', 10],
  ['splash(?:es)?|bites?|mouthfuls?|sips?|口', 20],
];
const UNIT = `(?:${UNITS.map(([names]) => names).join('|')})`;
const gramsEach = (unit: string) =>
  UNITS.find(([names]) => new RegExp(`^(?:${names})$`, 'i').test(unit))?.[1];

const MEASURE =
  '(?:[个只碗杯份盘碟片块根条颗粒瓶罐听盒包袋串枚把角尾]|bowls?|cups?|glass(?:es)?|mugs?|plates?|slices?|pieces?|servings?|portions?|cans?|bottles?|handfuls?|fillets?)';
const SIZE = '(?:[大小整满]|(?:big|large|medium|small|tiny|full|whole|heaped)\\s+)';
const KIND =
  '(?:(?:(?:large|small|medium|big|boiled|fried|grilled|steamed|roasted|baked|poached|scrambled|cooked|raw|fresh|hot|iced|cold|whole|skim|low-fat|plain|black|white|brown|lean)\\s+)+|(?:半(?=[糖熟脱])|[大小热冰冷煮炒煎蒸烤炸卤白生熟鲜纯低脂脱全无糖原味水]){1,4})';

/** Words that may follow a number, as in "two more", 二十多 and 十来. */
const OR_SO = '(?:[多来]| more\\b)?';
/** A Chinese number has to be followed by a measure. Otherwise it begins a name, as in 三明治, 四季豆 and 三鲜饺子. */
const NUMBER = `${SPOKEN_NUMBER}${OR_SO}(?:(?<![一二三四五六七八九十百千几多来])|(?=${SIZE}?(?:${UNIT}|${MEASURE}|的))|(?![\u4e00-\u9fff]))`;
/** The place of a "one" that is left out, as in 吃了口蛋糕 and "slice of pizza". */
const ONE = `(?<=了)(?=${UNIT}|${MEASURE})|(?=[a-z]+(?<!s) of\\b)`;
const AND_A_HALF = '半(?![糖熟脱])|\\s*and a half\\b';
const WHOSE = "(?:an?|the|this|that|my|our|his|her|their|\\w+['’]s)";
const OF = `(?:(?:of|(?<=half))\\s+(?:${WHOSE}\\s+){0,2}|的)`;
/** Words for a small amount, as in "a little milk". */
const LITTLE =
  '(?:(?<![午晨晚上夜十])一点[点儿]?|少许|少量|(?<!\\bquite )\\ba (?:little|(?:little |tiny )?bit(?: of)?)\\b)';

/** An amount in front of a food, without capturing groups */
export const ANY_AMOUNT = `(?:${LITTLE}|${NUMBER}(?:\\s*${SIZE}??${UNIT}(?![a-z])|(?![a-z]))\\s*(?:${SIZE}?${MEASURE}(?![a-z])\\s*)?${OF}?)`;

/** Keeps out numbers that belong to a time, as in "12:30 rice", "at 7 eggs and toast" and 周五牛肉面. */
const COUNTS = '(?<![a-z\\d./周期拜第]|\\d[:：]|\\bat )';
const BEFORE = new RegExp(
  `${COUNTS}(${NUMBER}|${ONE})-?\\s*(?:${SIZE}??(${UNIT})(?![a-z])\\s*)?(?:${SIZE}?(${MEASURE})(?![a-z])\\s*)?(${AND_A_HALF})?\\s*${OF}?${KIND}?\\s*$`,
  'i',
);
const AFTER = new RegExp(
  `^\\s*[(（:：,，]?\\s*(?:我?[只就]?[吃喝咬尝]了|大?约|(?:about|just|only)\\s+)?(${NUMBER})\\s*${SIZE}??(?:(${UNIT})(?![a-z])|(${MEASURE})(?![a-z]))(${AND_A_HALF})?`,
  'i',
);
const LITTLE_BEFORE = new RegExp(`${LITTLE}\\s*的?${KIND}?\\s*$`, 'i');

export interface Amount {
  count: number;
  /** Grams or millilitres of one unit. Absent when `count` means portions or pieces. */
  unit?: number;
  measure: string;
}

export const A_LITTLE: Amount = { count: 0.2, measure: 'little' };

/**
 * Finds the amount behind a food, unless it belongs to what follows, as in "eggs 200 g chicken", "rice, a cup of tea"
 * and 吃了鸡蛋喝了两杯酒.
 */
function amountBehind(after: string): RegExpExecArray | null {
  const found = AFTER.exec(after);
  const rest = found ? after.slice(found[0].length).trim() : '';
  const isOwn = /^\s*[,，我只就吃喝咬尝]/.test(after) ? /^(?:[^\p{L}\d\0]|$)/u.test(rest) : rest !== FOUND;
  return isOwn ? found : null;
}

export function amountAround(before: string, after: string): Amount | null {
  // Turns full-width digits into ordinary ones.
  const [ahead, behind] = [before.normalize('NFKC'), after.normalize('NFKC')];
  if (LITTLE_BEFORE.test(ahead)) return A_LITTLE;
  const found = BEFORE.exec(ahead) ?? amountBehind(behind);
  if (!found) return null;
  const [, number, unit, measure, andAHalf] = found;
  return {
    count: guessSpoken(number) + (andAHalf ? 0.5 : 0),
    unit: unit ? gramsEach(unit) : undefined,
    measure: (measure ?? '').toLowerCase(),
  };
}
