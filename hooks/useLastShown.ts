import { useState } from 'react';

/**
 * What was shown last, while it fades or slides away: owners may clear it in the same step as they hide it.
 * Takes props as they come; a value made anew at each drawing would never come to rest.
 */
export function useLastShown<T extends object>(visible: boolean, current: T): T {
  const [held, setHeld] = useState(current);
  if (!visible) return held;
  if (held !== current) setHeld(current);
  return current;
}
