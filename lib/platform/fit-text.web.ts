import { useLayoutEffect, useRef, type Ref } from 'react';
import type { Text } from 'react-native';

/**
 * Compares the exact widths, too: `scrollWidth` is rounded, and a text that is a third of a point too wide already
 * loses its last letter.
 */
function isCutOff(element: HTMLElement): boolean {
  if (element.scrollWidth > element.clientWidth) return true;
  const text = document.createRange();
  text.selectNodeContents(element);
  return text.getBoundingClientRect().width > element.getBoundingClientRect().width + 0.01;
}

/** Browsers cannot shrink a text to fit, so the text is measured at each render and each resize. */
export function useFitText(smallest: number): { numberOfLines: number; ref: Ref<Text> } {
  const ref = useRef<Text>(null);
  useLayoutEffect(() => {
    const element = ref.current as unknown as HTMLElement;
    const fit = () => {
      if (element.style.zoom) element.style.zoom = '';
      // Both widths are rounded. One point to spare keeps the last letter from being cut off.
      const share = (element.clientWidth - 1) / element.scrollWidth;
      if (isCutOff(element)) element.style.zoom = String(Math.max(smallest, share));
    };
    // The observer also calls `fit` at the start, between layout and paint, when measuring costs least.
    const observer = new ResizeObserver(fit);
    if (element.parentElement) observer.observe(element.parentElement);
    // The app's typeface may arrive after the first layout. Reading `document.fonts.ready` would force a layout at each
    // render.
    document.fonts?.addEventListener('loadingdone', fit);
    return () => {
      observer.disconnect();
      document.fonts?.removeEventListener('loadingdone', fit);
    };
  });
  return { numberOfLines: 1, ref };
}
