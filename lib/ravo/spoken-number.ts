import { PRINTED_DIGITS, readPrinted } from '@/lib/utils/printed-number';

const SMALL = 'one two three four five six seven eight nine ten eleven twelve'.split(' ');
const TENS = 'twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');

const VALUES: Record<string, number> = {
  ...Object.fromEntries(SMALL.map((word, i) => [word, i + 1])),
  ...Object.fromEntries(TENS.map((word, i) => [word, (i + 2) * 10])),
  ...Object.fromEntries([...'一二三四五六七八九'].map((sign, i) => [sign, i + 1])),
  ...{ 两: 2, couple: 2, half: 0.5, 半: 0.5 },
};
const STEPS: Record<string, number> = { 十: 10, 百: 100, 千: 1000, hundred: 100, thousand: 1000 };

const WORDS = [...SMALL, ...TENS, 'a', 'an', 'another', 'and', 'half', 'couple of', 'hundred', 'thousand'];

/** The source of a pattern: 1,250 or 1.5, "two hundred and fifty", "a", 两百五十 */
export const SPOKEN_NUMBER = `(?:${PRINTED_DIGITS}(?:[.,]\\d+)?|(?:\\b(?:${WORDS.join('|')})\\b[\\s-]*)+|[零一二两三四五六七八九十百千半]+)`;

/** The number that a match of the above says; NaN when it may be several, as in "two fifty" and 两三. */
export function readSpoken(match: string): number {
  if (/\d/.test(match)) return readPrinted(match);
  let total = 0;
  let part = 0;
  // 两百五 is 250, but 两百零五 205.
  let last = 1;
  for (const word of match.match(/[a-z]+|[^a-z\s-]/g) ?? []) {
    const step = STEPS[word];
    const value = VALUES[word] ?? 0;
    if (step) {
      total += (part || 1) * step;
      part = 0;
      last = /[百千]/.test(word) ? step / 10 : 1;
    } else if (word === '零') {
      last = 1;
    } else if (part && value >= (part % 10 ? 1 : 10)) {
      return NaN;
    } else {
      part += value;
    }
  }
  return total + part * last || 1;
}
