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
  for (const [name, source] of Object.entries(texts)) {
    const { uri } = Asset.fromModule(source);
    document.fonts.add(new FontFace(name, `url(${uri})`, { display: 'swap' }));
  }
  lendChineseBold(Object.keys(texts));
}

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
function lendChineseBold(names: string[]): void {
  const source = CHINESE_BOLD.map((name) => `local("${name}")`).join(', ');
  for (const name of names) {
    if (Number(/_(\d+)/.exec(name)?.[1]) < 600) continue;
    document.fonts.add(new FontFace(name, source, { unicodeRange: 'U+3000-303F, U+4E00-9FFF, U+FF00-FF60' }));
  }
}
