import { useEffect, useEffectEvent } from 'react';

import { COLLAPSE_EXPAND_MS } from '@/components/ui/AnimatedCollapse';

/**
 * Calls `onOpened` when an `AnimatedCollapse` has opened, and again when it shows something else. `content` says
 * what it shows; anything falsy is a closed one.
 */
export function useOpened(content: string | number | boolean | null, onOpened?: () => void): void {
  const opened = useEffectEvent(() => onOpened?.());
  useEffect(() => {
    if (!content) return;
    const timer = setTimeout(() => opened(), COLLAPSE_EXPAND_MS);
    return () => clearTimeout(timer);
  }, [content]);
}
