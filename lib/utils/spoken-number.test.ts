/*
 * Checks which phrases in figures, English and Chinese `SPOKEN_NUMBER` matches, and which numbers
 * `readSpoken` and `guessSpoken` return for them.
 */
import { expect, it } from 'vitest';

import { guessSpoken, readSpoken, SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

/**
 * Anchored at both ends, because the bare pattern would also accept a phrase of which it matches
 * only a part.
 */
const WHOLE = new RegExp(`^${SPOKEN_NUMBER}$`);

it.each([
  ['1,200', 1200],
  ['1,5', 1.5],
  ['0.25', 0.25],
  ['0', 0],
  ['½', 0.5],
  ['1½', 1.5],
  ['1½'.normalize('NFKC'), 1.5],
  ['2 3/4', 2.75],
  ['2 and a half', 2.5],
  ['2 dozen', 24],
  ['another', 1],
  ['fifteen', 15],
  ['twenty-five', 25],
  ['a couple of', 2],
  ['half a dozen', 6],
  ['one and a half', 1.5],
  ['a hundred', 100],
  ['one thousand two hundred and fifty', 1250],
  ['俩', 2],
  ['十五', 15],
  ['一半', 0.5],
  ['一百五十', 150],
  ['两百五', 250],
  ['两百零五', 205],
  ['一千两百', 1200],
  ['三分之二', 2 / 3],
])('%s is %d', (words, number) => {
  expect(words).toMatch(WHOLE);
  expect(readSpoken(words)).toBe(number);
});

it.each([
  ['两三', 3],
  ['十二三', 13],
  ['二三十', 30],
  ['two fifty', 250],
  ['ten twelve', 12],
  ['a few', 3],
  ['十几', 13],
])('%s may be several numbers, at a guess %d', (words, number) => {
  expect(words).toMatch(WHOLE);
  // `toEqual` treats NaN as equal to NaN, unlike `===`.
  expect([readSpoken(words), guessSpoken(words)]).toEqual([NaN, number]);
});

it.each(['半糖', '半熟', '千层', '百香', '万能', '几个', 'and', 'hundred', 'tent', 'of'])(
  '%s is no number',
  (word) => {
    // Only the start is anchored, so that even a partial match fails, such as "ten" in "tent".
    expect(word).not.toMatch(new RegExp(`^${SPOKEN_NUMBER}`));
  },
);
