import type { RefObject } from 'react';
import type { GestureResponderEvent, View } from 'react-native';

const listeners = new Set<(event: GestureResponderEvent) => void>();

/** Calls the listener at each touch that begins outside this view, until the returned function is called. */
export function onTouchOutside(view: RefObject<View | null>, listener: () => void): () => void {
  const onTouch = ({ target }: GestureResponderEvent) => {
    if (!view.current?.contains(target)) listener();
  };
  listeners.add(onTouch);
  return () => void listeners.delete(onTouch);
}

/** Called by `GestureRoot` for each touch in its window. */
export const reportTouch = (event: GestureResponderEvent) => listeners.forEach((onTouch) => onTouch(event));
