import { loadAsync, type FontSource } from 'expo-font';

/**
 * A browser knows a typeface as soon as its rule stands in the page and fetches the file when a text needs
 * it. Waiting for all files would hold the first screen back.
 */
export async function registerFonts(faces: Record<string, FontSource>): Promise<void> {
  loadAsync(faces).catch(() => {});
}
