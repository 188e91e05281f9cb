import { useSyncExternalStore } from 'react';

import { useScreensCovered } from '@/hooks/useScreenCover';
import { isSplashDone } from '@/lib/home-tour/flags';
import { APP_EVENT_SPLASH_DONE, onAppEvent } from '@/lib/tab-events';

const onSplashDone = (listener: () => void) => onAppEvent(APP_EVENT_SPLASH_DONE, listener);

/**
 * True once the user sees the screens: neither the splash nor a page like that of a maintenance
 * covers them. What greets, asks or suggests something waits for it.
 */
export function useInView(): boolean {
  const covered = useScreensCovered();
  return useSyncExternalStore(onSplashDone, isSplashDone, isSplashDone) && !covered;
}
