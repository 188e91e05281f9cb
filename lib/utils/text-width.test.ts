/*
 * Runs the same width and cutting cases with the real Intl and with an empty one, so that both
 * ways of splitting a text must agree.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

// Hermes, the JavaScript engine on phones, has no segmenter.
describe.each([
  ['with a segmenter', Intl],
  ['without one', {}],
])('%s', (_, intl) => {
  // The module looks for a segmenter only while it loads, so it is loaded afresh after Intl was
  // replaced.
  const load = async () => {
    vi.resetModules();
    vi.stubGlobal('Intl', intl);
    return import('@/lib/utils/text-width');
  };

  it.each([
    ['', 0],
    ['abc', 3],
    ['你好', 4],
    ['ｆ！', 4],
    ['👍🏽', 2],
    ['👨‍👩‍👧‍👦', 2],
    ['\u2764\uFE0F', 2],
    ['e\u0301', 1],
  ])('%s is %i wide', async (text, width) => {
    expect((await load()).unitLength(text)).toBe(width);
  });

  // In the second case 15 letters fit, the next character would make 17, and the x after it is not
  // taken instead.
  it.each([
    ['十六个字的名字很长很长很长很长啊', '十六个字的名字很'],
    ['abcdefghijklmno你x', 'abcdefghijklmno'],
    ['👨‍👩‍👧‍👦'.repeat(9), '👨‍👩‍👧‍👦'.repeat(8)],
  ])('cuts %s to whole characters', async (text, kept) => {
    expect((await load()).clampUnits(text, 16)).toBe(kept);
  });
});
