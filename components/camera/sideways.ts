import type { Square } from '@/constants/camera-layout';
import type { CropArea } from '@/lib/platform/picture-editing';

interface Size {
  width: number;
  height: number;
}

/**
 * What the viewfinder showed of a picture that was taken with the phone on its side. The picture does not tell to
 * which side, and the viewfinder is not in the window's middle, so the area has room for both.
 */
export function sidewaysCrop(viewfinder: Square, window: Size, picture: Size): CropArea {
  // The preview covered the window, with the picture's width upright.
  const scale = Math.min(picture.height / window.width, picture.width / window.height);
  const offMiddle = Math.abs(viewfinder.y + viewfinder.size / 2 - window.height / 2);
  const side = Math.ceil(Math.min(picture.height, (viewfinder.size + 2 * offMiddle) * scale));
  return {
    originX: Math.floor((picture.width - side) / 2),
    originY: Math.floor((picture.height - side) / 2),
    width: side,
    height: side,
  };
}
