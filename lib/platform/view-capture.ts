import type { View } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import { photosLoaded } from './loading-photos';

/**
 * Draws a view into a PNG file of so many pixels in width and gives its address, good for `shareFile` and
 * `saveImage`. Waits for the photos in it: each is an `AuthImage` with `captured`, or a `CapturedImage`.
 * The view needs `collapsable={false}`, or Android may have none of its own for it.
 */
export async function captureView(view: View | null, width: number): Promise<Result<string>> {
  try {
    if (!view) return { success: false, error: 'no view' };
    const { captureRef } = await import('react-native-view-shot');
    await photosLoaded();
    const ratio = await new Promise<number>((resolve) => {
      view.measure((_x, _y, ownWidth, ownHeight) => resolve(ownHeight / ownWidth));
    });
    const uri = await captureRef(view, { fileName: 'zuruvuz-', width, height: Math.round(width * ratio) });
    return { success: true, data: uri };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}
