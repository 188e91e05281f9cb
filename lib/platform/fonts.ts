import { loadAsync, type FontSource } from 'expo-font';

/** Registers typefaces under the names that styles use. Fails when a file cannot be read. */
export const registerFonts = (faces: Record<string, FontSource>): Promise<void> => loadAsync(faces);
