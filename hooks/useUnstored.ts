import { useEffect } from 'react';

import { createStore, useStore } from '@/lib/utils/store';

const pages = createStore(0);

/** Marks the page while closing it would lose something, such as a meal that is not recorded yet. */
export function useUnstored(unstored: boolean): void {
  useEffect(() => {
    if (!unstored) return;
    pages.set((count) => count + 1);
    return () => pages.set((count) => count - 1);
  }, [unstored]);
}

/** Whether any page is marked like this, even beneath another page. */
export const useAnyUnstored = (): boolean => useStore(pages) > 0;
