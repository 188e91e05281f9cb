import { Asset } from 'expo-asset';
import { loadAsync } from 'expo-font';

type Faces = Record<string, string | number>;

/**
 * Only declares the typefaces: the browser loads a file when a text needs it. Waiting for all files would delay the
 * first screen.
 */
export function registerFonts(texts: Faces, icons: Faces): null {
  // The icon views render nothing until this loader has registered their font.
  loadAsync(icons).catch(() => {});
  const faces = Object.entries(texts).map(([name, source]) =>
    face(name, `url("${Asset.fromModule(source).uri}")`, 'font-display: swap'),
  );
  // The faces are in a style sheet, because `captureView` reads them from there.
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
 * Our typeface has no Chinese characters. Android writes them in a system font of a similar weight, but browsers always
 * use the regular font, unless the bold faces name a bold one.
 */
function chineseBold(names: string[]): string[] {
  const source = CHINESE_BOLD.map((name) => `local("${name}")`).join(', ');
  return names
    .filter((name) => Number(/_(\d+)/.exec(name)?.[1]) >= 600)
    .map((name) => face(name, source, 'unicode-range: U+3000-303F, U+4E00-9FFF, U+FF00-FF60'));
}

/** Our typeface has no "μ" for "μg" either. Browsers would take the letter from a typeface with serifs. */
const microgram = (names: string[]) =>
  names.map((name) => face(name, SANS.map((sans) => `local("${sans}")`).join(', '), 'unicode-range: U+03BC'));

const SANS = ['Helvetica Neue', 'Segoe UI', 'Roboto', 'Arial', 'Noto Sans', 'DejaVu Sans'];

const EMOJI = ['Noto Color Emoji', 'Apple Color Emoji', 'Segoe UI Emoji'];

/**
 * A computer without an emoji typeface would show empty boxes, so the app has its own file. It was cut out of Noto
 * Color Emoji with `pyftsubset` and contains only the emoji of the app's texts. Browsers load it only when they need
 * it.
 */
function emoji(names: string[]): string[] {
  const own = Asset.fromModule(require('@/assets/fonts/emoji.ttf')).uri;
  const source = [...EMOJI.map((name) => `local("${name}")`), `url("${own}")`].join(', ');
  return names.map((name) =>
    face(name, source, 'unicode-range: U+23F0-23F3, U+2705, U+2728, U+274C, U+2B50, U+1F1E6-1FAFF'),
  );
}
