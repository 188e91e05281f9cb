import { Asset } from 'expo-asset';
import { loadAsync } from 'expo-font';

type Faces = Record<string, string | number>;

/**
 * A browser knows a typeface once it is named and fetches its file when a text needs it. Waiting for all
 * files would hold the first screen back.
 */
export async function registerFonts(texts: Faces, icons: Faces): Promise<void> {
  // The icon views draw nothing until this loader has named their font.
  loadAsync(icons).catch(() => {});
  const faces = Object.entries(texts).map(([name, source]) =>
    face(name, `url("${Asset.fromModule(source).uri}")`, 'font-display: swap'),
  );
  // As a style sheet, for `captureView` to find.
  const sheet = document.createElement('style');
  sheet.textContent = [...faces, ...chineseBold(Object.keys(texts))].join('\n');
  document.head.append(sheet);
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
 * Our typeface has no Chinese characters. Android takes those of a like weight from the system's; a browser
 * always takes the regular ones, unless the heavy faces name others.
 */
function chineseBold(names: string[]): string[] {
  const source = CHINESE_BOLD.map((name) => `local("${name}")`).join(', ');
  return names
    .filter((name) => Number(/_(\d+)/.exec(name)?.[1]) >= 600)
    .map((name) => face(name, source, 'unicode-range: U+3000-303F, U+4E00-9FFF, U+FF00-FF60'));
}
