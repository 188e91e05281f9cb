import { useRef } from 'react';
import type { FlatList, NativeScrollEvent, NativeSyntheticEvent, ScrollView, View } from 'react-native';

import { useOpened } from '@/components/ui/useOpened';

/**
 * Scrolls a list in which one part at a time opens in place. The open part is then fully visible, or visible from its
 * top if it is too high. `open` identifies that part, which gets the ref `part`.
 */
export function useOpenedInView<List extends FlatList | ScrollView>(open: string | null) {
  const list = useRef<List>(null);
  const part = useRef<View>(null);
  const scrolled = useRef(0);

  const scrollBy = (distance: number) => {
    const y = scrolled.current + distance;
    if (!list.current) return;
    if ('scrollToOffset' in list.current) list.current.scrollToOffset({ offset: y, animated: true });
    else list.current.scrollTo({ y, animated: true });
  };
  useOpened(open, () =>
    part.current?.measureInWindow((_x, y, _width, height) =>
      // The types of `FlatList` do not say that this is a view.
      (list.current?.getNativeScrollRef() as View | null)?.measureInWindow(
        (_left, top, _listWidth, listHeight) => {
          const above = y - top;
          const below = above + height - listHeight;
          // A part that has closed further up may have moved this one up, out of the list.
          if (below > 0 || above < 0) scrollBy(Math.min(above, Math.max(below, 0)));
        },
      ),
    ),
  );

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrolled.current = nativeEvent.contentOffset.y;
  };
  return { part, listProps: { ref: list, onScroll } };
}
