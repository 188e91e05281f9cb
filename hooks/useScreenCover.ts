import { useEffect } from 'react';

import { createStore, useStore } from '@/lib/utils/store';

const covers = createStore(0);

/**
 * For a page that covers the app without being a window of its own: while it is mounted, neither keyboard nor
 * screen reader reach the screens beneath it.
 */
export function useScreenCover(): void {
  useEffect(() => {
    covers.set((count) => count + 1);
    return () => covers.set((count) => count - 1);
  }, []);
}

export const useScreensCovered = (): boolean => useStore(covers) > 0;
