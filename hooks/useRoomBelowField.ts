import { type RefObject, useRef } from 'react';
import type { LayoutChangeEvent, ScrollView, View } from 'react-native';

import { useIsUncovered } from '@/hooks/useLayer';
import { showBelowField } from '@/lib/platform/keyboard';

/** Height of the button that belongs to a field and of a line of text between the two, in points. */
const ROOM = 112;

/**
 * Props for a scroll view above the keyboard. They make it scroll until the button below the focused field is
 * visible, too.
 */
export function useRoomBelowField(scroller: RefObject<ScrollView | null>) {
  const content = useRef<View>(null!);
  const height = useRef(0);
  const isUncovered = useIsUncovered();
  const show = () => {
    // Fields in sheets that the page opens report their focus here, too.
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
