import type { Square } from '@/constants/camera-layout';
import type { CropArea } from '@/lib/platform/picture-editing';

interface Size {
  width: number;
  height: number;
}

/**
 * The part of a picture that the viewfinder showed when the phone was held sideways. The picture does not say to which
 * side the phone was turned, and the viewfinder is off the window's centre, so the area covers both cases.
 */
export function sidewaysCrop(viewfinder: Square, window: Size, picture: Size): CropArea {
  // The preview filled the window, and the picture's width ran along the window's height.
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
