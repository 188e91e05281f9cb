import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Space } from '@/constants/theme';

interface Props<Key extends string> {
  keys: readonly Key[];
  selected: Key;
  /** What is chosen here, for screen readers. */
  label: string;
  /** The page's distance from the screen's edges, up to which the strip scrolls. */
  margin: number;
  /** Renders one choice, a control with the role "radio". */
  children: (key: Key) => ReactNode;
}

/** Choices on a line that is longer than the screen is wide. It begins with the selected one in sight. */
export function ChoiceStrip<Key extends string>({ keys, selected, label, margin, children }: Props<Key>) {
  const scroller = useRef<ScrollView>(null);
  return (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, { marginHorizontal: -margin }]}
    >
      <View role="radiogroup" aria-label={label} style={[styles.row, { paddingHorizontal: margin }]}>
        {keys.map((key) => (
          <View
            key={key}
            onLayout={({ nativeEvent: { layout } }) => {
              if (key === selected) scroller.current?.scrollTo({ x: layout.x - 120, animated: false });
            }}
          >
            {children(key)}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // The scroll view would cut off the choices' shadows.
  strip: { flexGrow: 0, marginVertical: -Space.s },
  row: { flexDirection: 'row', gap: Space.s, paddingVertical: Space.s },
});
