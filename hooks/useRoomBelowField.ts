import { type RefObject, useRef } from 'react';
import type { LayoutChangeEvent, ScrollView, View } from 'react-native';

import { useIsUncovered } from '@/hooks/useLayer';
import { showBelowField } from '@/lib/platform/keyboard';

/** For the button that belongs to a field, and for a line between the two. */
const ROOM = 112;

/** Props for a scroll view above the keyboard. It then shows the button below the field in use, too. */
export function useRoomBelowField(scroller: RefObject<ScrollView | null>) {
  const content = useRef<View>(null!);
  const height = useRef(0);
  const isUncovered = useIsUncovered();
  const show = () => {
    // Fields of the sheets that a page opens report here, too.
    if (isUncovered()) showBelowField(scroller.current, content.current, height.current - ROOM);
  };
  return {
    innerViewRef: content,
    onFocus: show,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      height.current = nativeEvent.layout.height;
      show();
    },
  };
}
