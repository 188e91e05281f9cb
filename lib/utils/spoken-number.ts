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

/** NFKC makes ½ of 1⁄2, and 11⁄2 of 1½. */
const FRACTION = '(?:[1-9][/⁄][2-9]|[½⅓⅔¼¾])';
const FIGURES = `${PRINTED_DIGITS}(?:[.,]\\d+)?(?![/⁄])`;
const IN_FIGURES = `(?:${FIGURES}(?:[\\s-]*(?:and )?${FRACTION}|\\s+and a half|\\s+(?:dozen|hundred|thousand)\\b)?|${FRACTION})`;

const WORD = `(?:${`${SMALL} ${TENS}`.replaceAll(' ', '|')}|an?|another|couple(?: of)?|few|dozen)`;
// "One half" is no one and a half.
const NEXT_WORD = `[\\s-]+(?:and[\\s-]+(?:a[\\s-]+)?half|(?:and[\\s-]+)?(?:${WORD}|hundred|thousand))\\b`;
// 7-Eleven sells coffee, not eleven of them.
const IN_ENGLISH = `(?<!\\d-)\\b(?:(?:(?:a|another) )?(?:half|quarter(?= of\\b))|${WORD})\\b(?:${NEXT_WORD}){0,7}`;

/** 几个 and 几杯 ask how many as often as they tell of a few. */
const A_FEW = '几(?![个杯碗瓶点])';
// 半糖 and 半熟 are no amounts, and 一两 is one or two only in front of what is counted: else it is a weight.
const IN_CHINESE = `(?:[二三四五]分之[一二三四]|(?<!点)一?半(?![糖熟脱])|${A_FEW}|[零一二两俩仨三四五六七八九十](?:[零一二三四五六七八九十百千几]|两(?=[百千个只杯碗瓶罐片块根条颗粒口勺份])){0,8})`;
// Elsewhere it may be a clock's: 三点五个饺子.
const DECIMALS = '(?:点[零一二三四五六七八九]+(?=公?[升斤]))?';

/** The source of a pattern: 1,250 or 1.5, 1 ½, "two hundred and fifty", "half a dozen", "a", 两百五十 */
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
  // 两百五 is 250, but 两百零五 205.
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

/** The number that a match of the above says; NaN when it may be several, as in "two fifty" and 两三. */
export function readSpoken(match: string): number {
  const { number, isSure } = read(match);
  return isSure ? number : NaN;
}

/** The same where a guess is good enough: "two fifty" is 250, and 两三 the larger one, as in "two or three". */
export const guessSpoken = (match: string): number => read(match).number;
