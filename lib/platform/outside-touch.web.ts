import type { RefObject } from 'react';
import type { View } from 'react-native';

export function onTouchOutside(view: RefObject<View | null>, listener: () => void): () => void {
  const onTouch = (event: Event) => {
    // In the browser a view is an element of the page.
    const element = view.current as unknown as Node | null;
    if (!element?.contains(event.target as Node)) listener();
  };
  document.addEventListener('pointerdown', onTouch, true);
  return () => document.removeEventListener('pointerdown', onTouch, true);
}
