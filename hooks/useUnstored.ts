import { useEffect } from 'react';

import { createStore, useStore } from '@/lib/utils/store';

const pages = createStore(0);

/** For a page that would lose something if it were closed now, such as a meal that is still on offer. */
export function useUnstored(unstored: boolean): void {
  useEffect(() => {
    if (!unstored) return;
    pages.set((count) => count + 1);
    return () => pages.set((count) => count - 1);
  }, [unstored]);
}

/** Whether there is such a page, also beneath another one. */
export const useAnyUnstored = (): boolean => useStore(pages) > 0;
