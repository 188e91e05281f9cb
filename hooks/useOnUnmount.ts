import { useEffect, useEffectEvent } from 'react';

/**
 * Calls the newest `run` when the view unmounts. Text fields that store their text on blur need this: on the
 * phone a field that unmounts reports no blur.
 */
export function useOnUnmount(run: () => void): void {
  const last = useEffectEvent(run);
  useEffect(() => () => last(), []);
}
