import { useState } from 'react';

/**
 * Returns the props of the last render in which the view was visible, for its exit animation: a parent may
 * clear them in the same step in which it hides the view. Pass the component's `props` themselves: an object
 * created while rendering would differ each time and cause an endless loop.
 */
export function useLastShown<T extends object>(visible: boolean, current: T): T {
  const [held, setHeld] = useState(current);
  if (!visible) return held;
  if (held !== current) setHeld(current);
  return current;
}
