import { loadAsync } from 'expo-font';

type Faces = Record<string, string | number>;

/** Registers typefaces under the names that styles use. Rejects when a file cannot be read. */
export const registerFonts = (texts: Faces, icons: Faces): Promise<void> => loadAsync({ ...texts, ...icons });
