import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

/** A picture in a local file, with the size that it has when it is shown upright. */
export interface Picture {
  uri: string;
  width: number;
  height: number;
}

/** The values are whole pixels of the upright picture. */
export interface CropArea {
  originX: number;
  originY: number;
  width: number;
  height: number;
}

export interface PictureEdit {
  /** Without `crop` the whole picture is used. An area that is empty or exceeds the picture is an error. */
  crop?: CropArea;
  /** Width of the new picture, in pixels. The height follows from the proportions. */
  width: number;
  /** JPEG quality, from 0 to 1. */
  quality: number;
}

export type EditedPicture = Picture & { base64: string };

/**
 * Crops and scales a picture into a new JPEG file. Transparent areas become black on Android, white in the
 * browser.
 */
export async function editPicture(
  uri: string,
  { crop, width, quality }: PictureEdit,
): Promise<Result<EditedPicture>> {
  try {
    const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
    const steps = ImageManipulator.manipulate(uri);
    if (crop) steps.crop(crop);
    // Scales in two steps. In a single large step Android skips pixels, and small print becomes illegible.
    const image = await steps
      .resize({ width: 2 * width })
      .resize({ width })
      .renderAsync();
    const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality, base64: true });
    // Otherwise the large bitmaps stay in memory until the next garbage collection.
    steps.release();
    image.release();
    return { success: true, data: { ...saved, base64: saved.base64 ?? '' } };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}
