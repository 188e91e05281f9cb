import { useLayoutEffect, useRef, type Ref } from 'react';
import type { Text } from 'react-native';

/** The browser has no such text: it is measured whenever it is drawn or its place changes. */
export function useFitText(smallest: number): { numberOfLines: number; ref: Ref<Text> } {
  const ref = useRef<Text>(null);
  useLayoutEffect(() => {
    const element = ref.current as unknown as HTMLElement;
    const fit = () => {
      element.style.zoom = '1';
      // Widths come as whole numbers: a point to spare keeps the last letter from being cut off.
      const share = (element.clientWidth - 1) / element.scrollWidth;
      if (element.scrollWidth > element.clientWidth) element.style.zoom = String(Math.max(smallest, share));
    };
    fit();
    const observer = new ResizeObserver(fit);
    if (element.parentElement) observer.observe(element.parentElement);
    // The app's typeface may arrive after the first layout.
    document.fonts?.ready.then(fit);
    return () => observer.disconnect();
  });
  return { numberOfLines: 1, ref };
}
