import { type Ref, useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { focused, moveFocus } from '@/lib/platform/focus';

/** Android has put the view on the screen after this time. */
const ON_SCREEN_MS = 100;

/**
 * A ref for a view that takes the focus when it appears, if `wanted`. In the browser, the focus stays where it is if
 * the user has moved it in the meantime.
 */
export function useArrival(wanted = true): Ref<View> {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (!wanted) return;
    const before = focused();
    const timer = setTimeout(() => moveFocus(ref.current, before), ON_SCREEN_MS);
    return () => clearTimeout(timer);
  }, [wanted]);
  return ref;
}
