import { useLayoutEffect, useState } from 'react';

import { wait } from '@/lib/utils/wait';

/** How many photos are still loading in views that `captureView` draws. */
let loading = 0;

/** Counts a photo as loading until the returned function is called. Call it when the photo has loaded or failed. */
export function useLoadingPhoto(source: object): () => void {
  const [settled, setSettled] = useState<object>();
  const isLoading = settled !== source;
  useLayoutEffect(() => {
    if (!isLoading) return;
    loading++;
    return () => void loading--;
  }, [source, isLoading]);
  return () => setSettled(source);
}

/** A photo that takes longer is left out. */
const PATIENCE_MS = 8000;

export async function photosLoaded(): Promise<void> {
  const end = Date.now() + PATIENCE_MS;
  while (loading > 0 && Date.now() < end) await wait(50);
}
