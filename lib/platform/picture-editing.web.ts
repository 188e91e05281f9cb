import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import type { CropArea, EditedPicture, PictureEdit } from './picture-editing';

/** The browser turns the picture upright. This applies to its natural size and to drawing it on a canvas, too. */
export async function loadImage(uri: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = uri;
  await image.decode();
  return image;
}

/** Draws an area of an image or a video into a JPEG with a `data:` address. */
export function drawJpeg(
  source: CanvasImageSource,
  area: CropArea,
  { width, quality }: PictureEdit,
): Result<EditedPicture> {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = Math.max(1, Math.round((width * area.height) / area.width));
  const context = canvas.getContext('2d');
  if (!context) return { success: false, error: 'no canvas' };
  // A JPEG has no transparency. Without this white background transparent areas would turn black and hide black
  // writing.
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(
    source,
    area.originX,
    area.originY,
    area.width,
    area.height,
    0,
    0,
    canvas.width,
    canvas.height,
  );
  const uri = canvas.toDataURL('image/jpeg', quality);
  const base64 = uri.slice(uri.indexOf(',') + 1);
  // The browser returns an empty address for a canvas that is too large.
  if (!base64) return { success: false, error: `too large: ${canvas.width} × ${canvas.height}` };
  return { success: true, data: { uri, base64, width: canvas.width, height: canvas.height } };
}

export async function editPicture(uri: string, edit: PictureEdit): Promise<Result<EditedPicture>> {
  try {
    const image = await loadImage(uri);
    const { naturalWidth, naturalHeight } = image;
    const area = edit.crop ?? { originX: 0, originY: 0, width: naturalWidth, height: naturalHeight };
    if (!isWithin(area, naturalWidth, naturalHeight)) {
      return { success: false, error: `no such area in ${naturalWidth} × ${naturalHeight} pixels` };
    }
    return drawJpeg(image, area, edit);
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}

const isWithin = ({ originX, originY, width, height }: CropArea, fullWidth: number, fullHeight: number) =>
  originX >= 0 &&
  originY >= 0 &&
  width >= 1 &&
  height >= 1 &&
  originX + width <= fullWidth &&
  originY + height <= fullHeight;
