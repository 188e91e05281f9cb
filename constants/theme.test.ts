import { expect, it } from 'vitest';

import { Colors, Notices, type Palette } from './theme';

/** How bright a colour (#rrggbb) is, from 0 to 1, as the eye sees it. */
function luminance(color: string): number {
  const [r, g, b] = [1, 3, 5].map((at) => {
    const part = Number.parseInt(color.slice(at, at + 2), 16) / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

function contrast(one: string, other: string): number {
  const [dark, light] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

const WORDS = ['text', 'icon', 'accentText', 'errorText', 'successText'] satisfies (keyof Palette)[];
const GROUNDS = ['background', 'card', 'inputBackground', 'page', 'track'] satisfies (keyof Palette)[];
const FILLS = ['accentFill', 'dangerFill'] satisfies (keyof Palette)[];

it.each(['light', 'dark'] as const)('words can be read on every ground of the %s theme', (theme) => {
  const colors = Colors[theme];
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
