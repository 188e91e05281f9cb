import { useSyncExternalStore } from 'react';

import { useScreensCovered } from '@/hooks/useScreenCover';
import { isSplashDone } from '@/lib/home-tour/flags';
import { APP_EVENT_SPLASH_DONE, onAppEvent } from '@/lib/tab-events';

const onSplashDone = (listener: () => void) => onAppEvent(APP_EVENT_SPLASH_DONE, listener);

/**
 * True while the user sees the screens: neither the splash nor a full-screen page such as maintenance covers
 * them. Greetings, questions and suggestions wait for it.
 */
export function useInView(): boolean {
  const covered = useScreensCovered();
  return useSyncExternalStore(onSplashDone, isSplashDone, isSplashDone) && !covered;
}
