import { useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { onKeyboardHeight } from '@/lib/platform/keyboard';

/** How much of the window the on-screen keyboard covers, in points, including the system's bar beneath it. */
export function useKeyboardCover(): number {
  const { bottom } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  useEffect(() => onKeyboardHeight(setHeight), []);
  return height > 0 ? height + bottom : 0;
}
