import { loadAsync } from 'expo-font';

/** Registers typefaces under the names that styles use. Fails when a file cannot be read. */
export const registerFonts = (faces: Record<string, number>): Promise<void> => loadAsync(faces);
