import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Space } from '@/constants/theme';

interface Props<Key extends string> {
  keys: readonly Key[];
  selected: Key;
  /** What is chosen here, read out by screen readers. */
  label: string;
  /** The page's side padding, in points. The strip extends across it to the screen's edges. */
  margin: number;
  /** Renders one choice, a control with the role "radio". */
  children: (key: Key) => ReactNode;
}

/** A row of choices that scrolls sideways. It opens with the selected choice in view. */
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
  // The scroll view would cut off the choices' shadows, so the row has a padding that this margin makes up for.
  strip: { flexGrow: 0, marginVertical: -Space.s },
  row: { flexDirection: 'row', gap: Space.s, paddingVertical: Space.s },
});
