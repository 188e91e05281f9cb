import { type RefObject, useEffect, useState } from 'react';
import { useWindowDimensions, type View } from 'react-native';

import { pageMoving } from '@/components/ui/page-moving';

/** Whether a card is on the screen. It is measured whenever the page stops moving. */
export function useInView(card: RefObject<View | null>): boolean {
  const { height: windowHeight } = useWindowDimensions();
  const [inView, setInView] = useState(true);
  useEffect(() => {
    const look = () =>
      card.current?.measureInWindow((_x, y, _width, height) => {
        // In a browser the page of a hidden tab has no height.
        if (height > 0) setInView(y + height > 0 && y < windowHeight);
      });
    return pageMoving.subscribe((moves) => {
      if (!moves) look();
    });
  }, [card, windowHeight]);
  return inView;
}
