import { Children, type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useScrollSettled } from '@/hooks/useScrollSettled';
import { inertProps } from '@/lib/platform/inert';

interface Props {
  /** Index of the page that is shown. */
  page: number;
  onPage: (page: number) => void;
  children: ReactNode;
}

/** Pages side by side, turned by swiping. */
export function Pager({ page, onPage, children }: Props) {
  const { width } = useWindowDimensions();
  const still = useReduceMotion();
  const scroller = useRef<ScrollView>(null);
  const rest = useRef(page);

  const settled = useScrollSettled(({ x }) => {
    const place = Math.round(x / width);
    // A slow browser may report a stop on the way to the next page.
    if (Math.abs(x - place * width) > 1) return;
    rest.current = place;
    if (rest.current !== page) onPage(rest.current);
  });

  useEffect(() => {
    if (rest.current === page) return;
    rest.current = page;
    scroller.current?.scrollTo({ x: page * width, animated: !still });
  }, [page, width, still]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      // Without this, the browser reports the first pixels as the resting place.
      scrollEventThrottle={16}
      {...settled}
      // Scrolls to the page at the start, and after the window has changed its width.
      onContentSizeChange={() => scroller.current?.scrollTo({ x: page * width, animated: false })}
      style={styles.fill}
      contentContainerStyle={styles.pages}
    >
      {Children.map(children, (child, place) => (
        <View {...(place === page ? {} : inertProps)} style={[styles.page, { width }]}>
          {child}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, pages: { height: '100%' }, page: { height: '100%' } });
