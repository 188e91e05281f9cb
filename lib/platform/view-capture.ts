import type { View } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import { photosLoaded } from './loading-photos';

/**
 * Draws a view into a PNG file and gives its address, for `shareImage`. Waits for the photos in the view,
 * each an `AuthImage` with `captured`. The view needs `collapsable={false}`, or Android may not have it.
 */
export async function captureView(view: View | null): Promise<Result<string>> {
  try {
    const { captureRef } = await import('react-native-view-shot');
    await photosLoaded();
    return { success: true, data: await captureRef(view, { fileName: 'zuruvuz-' }) };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}
