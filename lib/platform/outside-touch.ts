import type { RefObject } from 'react';
import type { GestureResponderEvent, View } from 'react-native';

const listeners = new Set<(event: GestureResponderEvent) => void>();

/** Calls at each touch that begins anywhere but in this view, until the returned function ends it. */
export function onTouchOutside(view: RefObject<View | null>, listener: () => void): () => void {
  const hear = ({ target }: GestureResponderEvent) => {
    if (!view.current?.contains(target)) listener();
  };
  listeners.add(hear);
  return () => void listeners.delete(hear);
}

/** Each window's root tells of its touches here. */
export const reportTouch = (event: GestureResponderEvent) => listeners.forEach((hear) => hear(event));
