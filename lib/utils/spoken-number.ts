import { PRINTED_DIGITS, readPrinted } from '@/lib/utils/printed-number';

const SMALL =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen';
const TENS = 'twenty thirty forty fifty sixty seventy eighty ninety';
const valuesOf = (words: string, each: number) =>
  Object.fromEntries(words.split(' ').map((word, i) => [word, (i + 1) * each]));

const VALUES: Record<string, number> = {
  ...valuesOf(SMALL, 1),
  ...valuesOf(`ten ${TENS}`, 10),
  ...valuesOf('一 二 三 四 五 六 七 八 九', 1),
  ...{ 两: 2, 俩: 2, 仨: 3, 几: 3, couple: 2, few: 3, half: 0.5, quarter: 0.25, 半: 0.5 },
};
const STEPS: Record<string, number> = { 十: 10, 百: 100, 千: 1000, dozen: 12, hundred: 100, thousand: 1000 };

/** NFKC turns ½ into 1⁄2, and 1½ into 11⁄2. */
const FRACTION = '(?:[1-9][/⁄][2-9]|[½⅓⅔¼¾])';
const FIGURES = `${PRINTED_DIGITS}(?:[.,]\\d+)?(?![/⁄])`;
const IN_FIGURES = `(?:${FIGURES}(?:[\\s-]*(?:and )?${FRACTION}|\\s+and a half|\\s+(?:dozen|hundred|thousand)\\b)?|${FRACTION})`;

const WORD = `(?:${`${SMALL} ${TENS}`.replaceAll(' ', '|')}|an?|another|couple(?: of)?|few|dozen)`;
// "half" counts only after "and", because "one half" is not one and a half.
const NEXT_WORD = `[\\s-]+(?:and[\\s-]+(?:a[\\s-]+)?half|(?:and[\\s-]+)?(?:${WORD}|hundred|thousand))\\b`;
// The lookbehind keeps the name "7-Eleven" from being read as eleven.
const IN_ENGLISH = `(?<!\\d-)\\b(?:(?:(?:a|another) )?(?:half|quarter(?= of\\b))|${WORD})\\b(?:${NEXT_WORD}){0,7}`;

/** 几 means "a few". But 几个 and 几杯 are just as often the question "how many", so they are left out. */
const A_FEW = '几(?![个杯碗瓶点])';
// 半糖 (half the sugar) and 半熟 (half done) are not amounts. 一两 means "one or two" only before a measure word. Otherwise
// it is a weight.
const IN_CHINESE = `(?:[二三四五]分之[一二三四]|(?<!点)一?半(?![糖熟脱])|${A_FEW}|[零一二两俩仨三四五六七八九十](?:[零一二三四五六七八九十百千几]|两(?=[百千个只杯碗瓶罐片块根条颗粒口勺份])){0,8})`;
// 点 is a decimal point only before litres and weights. Elsewhere it may belong to a time of day: 三点五个饺子.
const DECIMALS = '(?:点[零一二三四五六七八九]+(?=公?[升斤]))?';

/** Source of a pattern for numbers such as 1,250 or 1.5, 1 ½, "two hundred and fifty", "half a dozen", "a", 两百五十 */
export const SPOKEN_NUMBER = `(?:${IN_FIGURES}|${IN_ENGLISH}|${IN_CHINESE}${DECIMALS})`;

const PARTS = new RegExp(`${FRACTION}|${FIGURES}|[a-z]+|[^a-z\\s-]`, 'g');

function valueOf(part: string): number {
  const [over, under] = part.split(/[/⁄]/);
  if (under) return Number(over) / Number(under);
  return /\d/.test(part) ? readPrinted(part) : (VALUES[part] ?? 0);
}

function read(match: string): { number: number; isSure: boolean } {
  if (match === '一半') return { number: 0.5, isSure: true };
  const [under, over] = match.split('分之');
  if (over) return { number: valueOf(over) / valueOf(under), isSure: true };
  const [whole, decimals] = match.split('点');
  if (decimals)
    return { number: Number(`${read(whole).number}.${[...decimals].map(valueOf).join('')}`), isSure: true };
  let isSure = !/few|几/.test(match);
  let total = 0;
  let part = 0;
  // The factor for a last digit without a unit: 两百五 is 250, but 两百零五 is 205.
  let last = 1;
  for (const word of match.normalize('NFKC').toLowerCase().match(PARTS) ?? []) {
    const step = STEPS[word];
    const value = valueOf(word);
    if (step) {
      total += (part || 1) * step;
      part = 0;
      last = /[百千]/.test(word) ? step / 10 : 1;
    } else if (word === '零') {
      last = 1;
    } else if (part && value >= (part % 10 ? 1 : 10)) {
      isSure = false;
      part = part < 10 && value >= 20 ? part * 100 + value : value;
    } else {
      part += value;
    }
  }
  // "A" and "another" count as one where no other number is said.
  return { number: total + part * last || (/[0零]/.test(match) ? 0 : 1), isSure };
}

/** Returns the number in a match of `SPOKEN_NUMBER`, or NaN when it is ambiguous, as in "two fifty" and 两三. */
export function readSpoken(match: string): number {
  const { number, isSure } = read(match);
  return isSure ? number : NaN;
}

/** Like `readSpoken`, but guesses an ambiguous number: "two fifty" is 250, and 两三 ("two or three") is 3. */
export const guessSpoken = (match: string): number => read(match).number;
