import { loadAsync } from 'expo-font';

type Faces = Record<string, string | number>;

/**
 * Registers typefaces under the names that styles use. Rejects when a file cannot be read. Returns null when there is
 * nothing to wait for.
 */
export const registerFonts = (texts: Faces, icons: Faces): Promise<void> | null =>
  loadAsync({ ...texts, ...icons });
