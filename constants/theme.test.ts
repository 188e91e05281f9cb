/*
 * Measures the contrast of the text colours in both themes and in the notices, where 4.5 is the
 * bound for readable text.
 */
import { expect, it } from 'vitest';

import { contrast } from '@/lib/utils/readable';

import { Colors, Notices, type Palette } from './theme';

const WORDS = [
  'text',
  'icon',
  'accentText',
  'errorText',
  'successText',
  'warningText',
] satisfies (keyof Palette)[];
const GROUNDS = ['background', 'card', 'inputBackground', 'page', 'track'] satisfies (keyof Palette)[];
const FILLS = ['accentFill', 'dangerFill'] satisfies (keyof Palette)[];

it.each(['light', 'dark'] as const)('words can be read on every ground of the %s theme', (theme) => {
  const colors = Colors[theme];
  // Failing pairs are collected by name, so that one run reports them all. The colour `onAccent`
  // is checked only on the fills.
  const pale = [
    ...WORDS.flatMap((words) => GROUNDS.map((ground) => [words, ground] as const)),
    ...FILLS.map((fill) => ['onAccent', fill] as const),
  ].filter(([words, ground]) => contrast(colors[words], colors[ground]) < 4.5);
  expect(pale).toEqual([]);
});

it('so can the short notices', () => {
  for (const { text, background } of Object.values(Notices))
    expect(contrast(text, background)).toBeGreaterThan(4.5);
});
