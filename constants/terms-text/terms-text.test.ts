/*
 * Compares the English and Chinese terms by the marks that open their lines, so a point missing in
 * one language fails the test.
 */
import { expect, it } from 'vitest';

import { MODAL_TERMS_EN, MODAL_TERMS_ZH } from '.';

/** The numbers and bullets at the starts of the lines. */
const shapeOf = (text: string) =>
  text.split('\n').flatMap((line) => /^(\d\.\d|\d\.|[一二三四五六七八九]、|•)/.exec(line)?.[0] ?? []);

it('says the same in both languages, point by point', () => {
  const english = shapeOf(MODAL_TERMS_EN);
  const numerals = '一二三四五六七八九';
  // Chinese headings count with characters: 三 has index 2 and becomes "3.", while marks such as
  // 8.1 stay as they are.
  const chinese = shapeOf(MODAL_TERMS_ZH).map((mark) =>
    mark.endsWith('、') ? `${numerals.indexOf(mark[0]) + 1}.` : mark,
  );
  expect(chinese).toEqual(english);
  expect(english.filter((mark) => mark !== '•')).toEqual(
    [1, 2, 3, 4, 5, 6, 7, 8, 9].flatMap((section) => [
      `${section}.`,
      ...Array.from({ length: { 8: 6, 9: 5 }[section] ?? 0 }, (_, index) => `${section}.${index + 1}`),
    ]),
  );
});
