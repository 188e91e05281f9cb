import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

/** A picture in a local file. Width and height are those of the picture as it is drawn, however its file lies. */
export interface Picture {
  uri: string;
  width: number;
  height: number;
}

/** In whole pixels of the picture as it is drawn. */
export interface CropArea {
  originX: number;
  originY: number;
  width: number;
  height: number;
}

export interface PictureEdit {
  /** Without one the whole picture stays. An area that is empty or reaches beyond the picture is refused. */
  crop?: CropArea;
  /** Of the new picture, in pixels; its height follows. */
  width: number;
  /** Of the JPEG, from 0 to 1. */
  quality: number;
}

export type EditedPicture = Picture & { base64: string };

/**
 * Cuts a picture out and scales it into a new JPEG file. The original stays as it is. What was transparent
 * becomes black on Android, white in the browser.
 */
export async function editPicture(
  uri: string,
  { crop, width, quality }: PictureEdit,
): Promise<Result<EditedPicture>> {
  try {
    const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
    const steps = ImageManipulator.manipulate(uri);
    if (crop) steps.crop(crop);
    // Android leaves out pixels when it shrinks by far at once, and small print breaks up.
    const image = await steps
      .resize({ width: 2 * width })
      .resize({ width })
      .renderAsync();
    const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality, base64: true });
    // Their bitmaps are large and would wait for the garbage collector.
    steps.release();
    image.release();
    return { success: true, data: { ...saved, base64: saved.base64 ?? '' } };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}
