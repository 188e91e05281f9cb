import { useLayoutEffect } from 'react';

import { wait } from '@/lib/utils/wait';

/** The photos of views that become pictures, until each has come or failed. */
const loading = new Set<object>();

/** Counts a photo as loading until the returned function is called. */
export function useLoadingPhoto(source: object): () => void {
  useLayoutEffect(() => {
    loading.add(source);
    return () => void loading.delete(source);
  }, [source]);
  return () => void loading.delete(source);
}

/** A photo that takes longer is left out. */
const PATIENCE_MS = 8000;

export async function photosLoaded(): Promise<void> {
  const end = Date.now() + PATIENCE_MS;
  while (loading.size > 0 && Date.now() < end) await wait(50);
}
