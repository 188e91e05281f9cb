import { useEffect } from 'react';

import { hideSplash } from '@/lib/platform/splash';

/** Covers an ordinary start. */
export function AnimatedSplash({ onFinish }: { onFinish: () => void }) {
  useEffect(() => {
    hideSplash();
    onFinish();
  }, [onFinish]);
  return null;
}
