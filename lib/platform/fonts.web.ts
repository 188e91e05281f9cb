import { Asset } from 'expo-asset';

/**
 * A browser knows a typeface once it is named and fetches its file when a text needs it. Waiting for all
 * files would hold the first screen back.
 */
export async function registerFonts(faces: Record<string, number>): Promise<void> {
  for (const [name, source] of Object.entries(faces)) {
    const { uri } = Asset.fromModule(source);
    document.fonts.add(new FontFace(name, `url(${uri})`, { display: 'swap' }));
  }
}
