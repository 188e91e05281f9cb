import { useEffect, useEffectEvent } from 'react';

/**
 * Calls the newest function when the view is gone. For text fields that store their text on losing the focus:
 * on the phone they do not report that when they are taken away.
 */
export function useOnUnmount(run: () => void): void {
  const last = useEffectEvent(run);
  useEffect(() => () => last(), []);
}
