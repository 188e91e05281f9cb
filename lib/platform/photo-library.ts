import { errorMessage } from '@/lib/utils/error-message';

import type { Picture } from './picture-editing';

export type PickedPhoto =
  | { kind: 'photo'; photo: Picture & { mediaType: string } }
  | { kind: 'cancelled' }
  /** Includes a refused camera permission, and a file that is not a picture. */
  | { kind: 'error'; message: string };

/**
 * Lets the user choose a photo from the library, or take one with the system's own camera.
 * The library needs no permission; the camera asks for its own.
 */
export async function pickPhoto(from: 'library' | 'camera'): Promise<PickedPhoto> {
  try {
    const picker = await import('expo-image-picker');
    const launch = from === 'camera' ? picker.launchCameraAsync : picker.launchImageLibraryAsync;
    const { assets } = await launch({ mediaTypes: 'images', quality: 0.8 });
    if (!assets?.length) return { kind: 'cancelled' };
    const [{ uri, width, height, mimeType }] = assets;
    return { kind: 'photo', photo: { uri, width, height, mediaType: mimeType ?? 'image/jpeg' } };
  } catch (error) {
    return { kind: 'error', message: errorMessage(error) };
  }
}
