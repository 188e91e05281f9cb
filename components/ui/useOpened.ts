import { useEffect, useEffectEvent } from 'react';

import { COLLAPSE_EXPAND_MS } from '@/components/ui/AnimatedCollapse';

/**
 * Calls `onOpened` when an `AnimatedCollapse` has opened, and again when its content changes. `content` identifies what
 * is shown; a falsy value means that nothing is open.
 */
export function useOpened(content: string | number | boolean | null, onOpened?: () => void): void {
  const opened = useEffectEvent(() => onOpened?.());
  useEffect(() => {
    if (!content) return;
    const timer = setTimeout(() => opened(), COLLAPSE_EXPAND_MS);
    return () => clearTimeout(timer);
  }, [content]);
}
