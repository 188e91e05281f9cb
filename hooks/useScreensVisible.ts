import { useSyncExternalStore } from 'react';

import { useScreensCovered } from '@/hooks/useLayer';
import { isSplashDone } from '@/lib/home-tour/flags';
import { APP_EVENT_SPLASH_DONE, onAppEvent } from '@/lib/tab-events';

const onSplashDone = (listener: () => void) => onAppEvent(APP_EVENT_SPLASH_DONE, listener);

/**
 * Whether the splash screen is gone. Sheets and dialogs that open by themselves wait for that; while a
 * full-screen page is open, `useLayer` holds them back.
 */
export const useSplashDone = (): boolean => useSyncExternalStore(onSplashDone, isSplashDone, isSplashDone);

/**
 * True while the user sees the screens: neither the splash nor a full-screen page such as maintenance covers
 * them. Greetings and suggestions wait for this.
 */
export function useScreensVisible(): boolean {
  const covered = useScreensCovered();
  return useSplashDone() && !covered;
}
