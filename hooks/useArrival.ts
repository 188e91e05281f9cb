import { type Ref, useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { focused, moveFocus } from '@/lib/platform/focus';

/** By then Android has put the view on the screen. */
const ON_SCREEN_MS = 100;

/**
 * For the view with which the user goes on as soon as it appears. It takes the focus then, if `wanted`, unless the user
 * has gone on already.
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
