import { useLayoutEffect, useRef, type Ref } from 'react';
import type { Text } from 'react-native';

/** Browsers cannot shrink a text to fit, so it is measured at each render and each resize. */
export function useFitText(smallest: number): { numberOfLines: number; ref: Ref<Text> } {
  const ref = useRef<Text>(null);
  useLayoutEffect(() => {
    const element = ref.current as unknown as HTMLElement;
    const fit = () => {
      if (element.style.zoom) element.style.zoom = '';
      // Both widths are rounded. One point to spare keeps the last letter from being cut off.
      const share = (element.clientWidth - 1) / element.scrollWidth;
      if (element.scrollWidth > element.clientWidth) element.style.zoom = String(Math.max(smallest, share));
    };
    // Also calls at once, after the layout and before the picture: measuring costs least then.
    const observer = new ResizeObserver(fit);
    if (element.parentElement) observer.observe(element.parentElement);
    // The app's typeface may arrive after the first layout.
    document.fonts?.ready.then(fit);
    return () => observer.disconnect();
  });
  return { numberOfLines: 1, ref };
}
