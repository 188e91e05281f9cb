import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { AppText } from '@/components/ui/AppText';
import { fade, Status } from '@/constants/theme';
import { useScrollSettled } from '@/hooks/useScrollSettled';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import { snapItem, snapsToItems, snapStop } from '@/lib/platform/scroll-snap';
import { clamp } from '@/lib/utils/clamp';

const ITEM = 76;
const HEIGHT = 72;

export interface RulerItem {
  key: string;
  label: string;
  /** A second, smaller line */
  detail?: string;
  /** At the label's upper right corner */
  badge?: ReactNode;
  /** Whether there is nothing to show for this item. Its label is then muted. */
  empty?: boolean;
}

interface Props {
  items: readonly RulerItem[];
  index: number;
  /** Called when the ruler rests on another item. */
  onIndex: (index: number) => void;
  onPress?: (index: number) => void;
}

/** A scale with the parts of a day that moves under a fixed marker. */
export function ItemRuler({ items, index, onIndex, onPress }: Props) {
  const scroller = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const [placed, setPlaced] = useState(false);
  const passing = useRef(index);
  const indexAt = (x: number) => clamp(Math.round(x / ITEM), 0, items.length - 1);

  /** The index that was last passed to `onIndex` or received as `index` */
  const known = useRef(index);
  const tell = (at: number) => {
    known.current = at;
    onIndex(at);
  };
  const settled = useScrollSettled(({ x }) => {
    if (indexAt(x) !== known.current) tell(indexAt(x));
  }, ITEM);

  const place = useEffectEvent(() => {
    scroller.current?.scrollTo({ x: index * ITEM, animated: false });
    setPlaced(true);
  });
  const measured = width > 0;
  useEffect(() => {
    if (!measured) return;
    // At first Android has no room yet to scroll to the last items.
    const timer = setTimeout(() => place(), 50);
    return () => clearTimeout(timer);
  }, [measured]);

  // Follows an `index` that the parent has changed, for example when the next part of the day begins.
  useEffect(() => {
    if (index === known.current) return;
    known.current = index;
    passing.current = index;
    scroller.current?.scrollTo({ x: index * ITEM, animated: false });
  }, [index]);

  return (
    <View
      style={styles.ruler}
      // In a browser the page of a hidden tab has a width of 0. The last width is kept then.
      onLayout={({ nativeEvent }) => setWidth((last) => nativeEvent.layout.width || last)}
    >
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        {...snapsToItems(ITEM)}
        {...settled}
        scrollEventThrottle={16}
        onScroll={(event) => {
          settled.onScroll?.(event);
          const now = indexAt(event.nativeEvent.contentOffset.x);
          if (now === passing.current) return;
          passing.current = now;
          haptic('medium');
        }}
        contentContainerStyle={{
          paddingHorizontal: measured ? (width - ITEM) / 2 : 150,
          opacity: placed ? 1 : 0,
        }}
      >
        <TextLimit max={1.1}>
          {items.map(({ key, ...item }, at) => (
            <Mark
              key={key}
              {...item}
              selected={at === index}
              onPress={() => {
                tell(at);
                scroller.current?.scrollTo({ x: at * ITEM, animated: true });
                onPress?.(at);
              }}
            />
          ))}
        </TextLimit>
      </ScrollView>
      {measured && (
        <View style={[styles.marker, { left: (width - 12) / 2 }]}>
          <Svg width={12} height={8} aria-hidden>
            <Path d="M0 0 H12 L6 8 Z" fill={Status.good} />
          </Svg>
          <View style={styles.bar} />
        </View>
      )}
    </View>
  );
}

const TICKS = [4, 7, 12, 7, 4];

interface MarkProps extends Omit<RulerItem, 'key'> {
  selected: boolean;
  onPress: () => void;
}

function Mark({ label, detail, badge, empty = false, selected, onPress }: MarkProps) {
  const colors = useColors();
  return (
    <Pressable
      role="button"
      {...snapStop(selected)}
      onPress={onPress}
      style={({ pressed }) => [styles.item, snapItem, pressed && styles.pressed]}
    >
      <View style={styles.ticks}>
        {TICKS.map((height, at) => {
          const middle = at === 2;
          const color = middle && selected ? Status.good : fade(colors.text, 0.3);
          return <View key={at} style={{ height, width: middle ? 2 : 1, backgroundColor: color }} />;
        })}
      </View>
      <View>
        <AppText
          size="small"
          weight={selected ? 'bold' : 'regular'}
          tone={selected ? 'success' : empty ? 'muted' : 'text'}
        >
          {label}
        </AppText>
        {badge && <View style={styles.badge}>{badge}</View>}
      </View>
      {detail && (
        <AppText tone="muted" style={styles.detail}>
          {detail}
        </AppText>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  ruler: { height: HEIGHT },
  item: { width: ITEM, height: HEIGHT, alignItems: 'center', paddingTop: 12 },
  pressed: { opacity: 0.6 },
  ticks: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, height: 12, marginBottom: 4 },
  // Placed from the right, since on Android `left: '100%'` means the width of the whole `Mark`.
  badge: { position: 'absolute', right: -17, top: -4 },
  detail: { fontSize: 11, lineHeight: 14 },
  // The marker ends above the labels.
  marker: { position: 'absolute', top: 0, height: 26, alignItems: 'center', pointerEvents: 'none' },
  bar: { flex: 1, width: 2, backgroundColor: fade(Status.good, 0.35) },
});
