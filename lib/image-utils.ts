import type { Square } from '@/constants/camera-layout';
import { pickPhoto } from '@/lib/platform/photo-library';
import { type CropArea, editPicture } from '@/lib/platform/picture-editing';
import { round } from '@/lib/utils/round';

export interface PickedImage {
  /** May be empty. `compressImage` returns the data. */
  base64: string;
  mediaType: string;
  uri: string;
  width: number;
  height: number;
}

/** Resolves to a photo from the system's own camera, or to null when the camera was refused, cancelled or failed. */
export async function pickFromCamera(): Promise<PickedImage | null> {
  const picked = await pickPhoto('camera');
  return picked.kind === 'photo' ? { base64: '', ...picked.photo } : null;
}

/** Resolves to a photo from the library, or to null when the user cancels. Rejects when the library fails. */
export async function pickFromGallery(): Promise<PickedImage | null> {
  const picked = await pickPhoto('library');
  if (picked.kind === 'error') throw new Error(picked.message);
  return picked.kind === 'photo' ? { base64: '', ...picked.photo } : null;
}

interface Size {
  width: number;
  height: number;
}

/**
 * Returns the part of a photo that the viewfinder showed. The preview fills the window, so it cuts off the same amount
 * on two opposite sides of the photo.
 */
export function calculateCropRect(viewfinder: Square, window: Size, photo: Size): CropArea {
  const wider = photo.width / photo.height > window.width / window.height;
  const scale = wider ? photo.height / window.height : photo.width / window.width;
  const cutLeft = (photo.width - window.width * scale) / 2;
  const cutTop = (photo.height - window.height * scale) / 2;
  const originX = Math.max(0, round(viewfinder.x * scale + cutLeft));
  const originY = Math.max(0, round(viewfinder.y * scale + cutTop));
  const side = round(viewfinder.size * scale);
  return {
    originX,
    originY,
    width: Math.min(side, photo.width - originX),
    height: Math.min(side, photo.height - originY),
  };
}

export interface CompressedImage {
  base64: string;
  mediaType: 'image/jpeg';
  compressed: true;
  uri: string;
}

/** Makes the small JPEG that is sent to the AI and stored, 800 pixels wide. Rejects when the picture cannot be read. */
export async function compressImage(uri: string, crop?: CropArea): Promise<CompressedImage> {
  const edited = await editPicture(uri, { crop, width: 800, quality: 0.6 });
  if (!edited.success) throw new Error(edited.error);
  return { base64: edited.data.base64, mediaType: 'image/jpeg', compressed: true, uri: edited.data.uri };
}
