import type { View } from 'react-native';

import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import { photosLoaded } from './loading-photos';

/**
 * Draws a view into a PNG file and returns its address, for `shareImage`. Waits for the photos in the view, which must
 * be `AuthImage`s with `captured`. The view needs `collapsable={false}`, because Android may remove it otherwise.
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
