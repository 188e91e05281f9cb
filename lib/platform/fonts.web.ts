import { Asset } from 'expo-asset';
import { loadAsync } from 'expo-font';

type Faces = Record<string, string | number>;

/**
 * Only names the typefaces: the browser loads a file when a text needs it. Waiting for all files would delay
 * the first screen.
 */
export function registerFonts(texts: Faces, icons: Faces): null {
  // The icon views render nothing until this loader has registered their font.
  loadAsync(icons).catch(() => {});
  const faces = Object.entries(texts).map(([name, source]) =>
    face(name, `url("${Asset.fromModule(source).uri}")`, 'font-display: swap'),
  );
  // As a style sheet, for `captureView` to find.
  const sheet = document.createElement('style');
  const names = Object.keys(texts);
  sheet.textContent = [...faces, ...chineseBold(names), ...microgram(names), ...emoji(names)].join('\n');
  document.head.append(sheet);
  return null;
}

const face = (name: string, source: string, more: string) =>
  `@font-face { font-family: "${name}"; src: ${source}; ${more} }`;

const CHINESE_BOLD = [
  'PingFangSC-Semibold',
  'Microsoft YaHei Bold',
  'Noto Sans CJK SC Bold',
  'Noto Sans SC Bold',
  'Source Han Sans SC Bold',
];

/**
 * Our typeface has no Chinese characters. For these Android uses a system font of a similar weight, but
 * browsers always use the regular one, unless the bold faces name another.
 */
function chineseBold(names: string[]): string[] {
  const source = CHINESE_BOLD.map((name) => `local("${name}")`).join(', ');
  return names
    .filter((name) => Number(/_(\d+)/.exec(name)?.[1]) >= 600)
    .map((name) => face(name, source, 'unicode-range: U+3000-303F, U+4E00-9FFF, U+FF00-FF60'));
}

/** Nor has it the first letter of "μg", for which browsers would take a typeface with serifs. */
const microgram = (names: string[]) =>
  names.map((name) => face(name, SANS.map((sans) => `local("${sans}")`).join(', '), 'unicode-range: U+03BC'));

const SANS = ['Helvetica Neue', 'Segoe UI', 'Roboto', 'Arial', 'Noto Sans', 'DejaVu Sans'];

const EMOJI = ['Noto Color Emoji', 'Apple Color Emoji', 'Segoe UI Emoji'];

/**
 * A computer without a typeface for emoji would show empty boxes, so the app brings those of its own texts, cut out
 * of the first of these with `pyftsubset`. The file is loaded only there, and when one of them shows.
 */
function emoji(names: string[]): string[] {
  const own = Asset.fromModule(require('@/assets/fonts/emoji.ttf')).uri;
  const source = [...EMOJI.map((name) => `local("${name}")`), `url("${own}")`].join(', ');
  return names.map((name) =>
    face(name, source, 'unicode-range: U+23F0-23F3, U+2705, U+2728, U+274C, U+2B50, U+1F1E6-1FAFF'),
  );
}
