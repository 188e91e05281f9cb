import { errorMessage } from '@/lib/utils/error-message';

import type { PickedPhoto } from './photo-library';
import { loadImage } from './picture-editing.web';

/** Opens the file chooser, or for "camera" the camera of a phone. Browsers allow this only in answer to a tap. */
export async function pickPhoto(from: 'library' | 'camera'): Promise<PickedPhoto> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  if (from === 'camera') input.setAttribute('capture', 'environment');
  input.hidden = true;
  // The browser may drop an element outside the page while the chooser is open.
  document.body.append(input);
  try {
    const file = await new Promise<File | undefined>((resolve) => {
      input.onchange = () => resolve(input.files?.[0]);
      input.oncancel = () => resolve(undefined);
      input.showPicker();
    });
    if (!file) return { kind: 'cancelled' };
    const uri = URL.createObjectURL(file);
    const { naturalWidth, naturalHeight } = await loadImage(uri);
    const mediaType = file.type || 'image/jpeg';
    return { kind: 'photo', photo: { uri, width: naturalWidth, height: naturalHeight, mediaType } };
  } catch (error) {
    return { kind: 'error', message: errorMessage(error) };
  } finally {
    input.remove();
  }
}
