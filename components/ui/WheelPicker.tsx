import { memo, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedRef,
  useAnimatedStyle,
  useReducedMotion,
  useScrollOffset,
  type SharedValue,
} from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { createWheelMotion, ROW } from '@/components/ui/wheel-motion';
import { AppFonts } from '@/constants/theme';
import { useArrival } from '@/hooks/useArrival';
import { useScrollSettled } from '@/hooks/useScrollSettled';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import { Stepper } from '@/lib/platform/stepper';
import { clamp } from '@/lib/utils/clamp';

export interface WheelItem<Value extends number | string = number | string> {
  label: string;
  value: Value;
}

/** Items for the whole numbers from `first` to `last`. */
export const numberItems = (
  first: number,
  last: number,
  labelOf: (number: number) => string = String,
): WheelItem<number>[] =>
  Array.from({ length: last - first + 1 }, (_, index) => ({
    value: first + index,
    label: labelOf(first + index),
  }));

const VISIBLE_ROWS = 5;
/** Blank rows at both ends let the first and the last item reach the centre. */
const SPACERS = Math.floor(VISIBLE_ROWS / 2);
const HEIGHT = ROW * VISIBLE_ROWS;
/** Rows rendered on either side of the centre, since lists can hold thousands. */
const RENDERED = 12;

interface Props<Value extends number | string> {
  items: readonly WheelItem<Value>[];
  /** The parent has to store each value that `onValueChange` reports and pass it back here. */
  selectedValue: Value;
  onValueChange: (value: Value) => void;
  width?: number;
  /** What is chosen here, read out by screen readers. */
  label: string;
  /** Whether the wheel takes the focus when it appears. */
  autoFocus?: boolean;
}

/** A scroll wheel. The row that rests in its centre band is the chosen one. */
export function WheelPicker<Value extends number | string>({
  items,
  selectedValue,
  onValueChange,
  width = 120,
  label,
  autoFocus = false,
}: Props<Value>) {
  const colors = useColors();
  const list = useAnimatedRef<Animated.ScrollView>();
  const offset = useScrollOffset(list);

  const selected = Math.max(
    0,
    items.findIndex((item) => item.value === selectedValue),
  );
  const [centre, setCentre] = useState(selected);
  // The offset to start with. It never changes, since Android would jump to a new one even while the wheel turns.
  const [opening] = useState({ x: 0, y: selected * ROW });

  const [motion] = useState(createWheelMotion);
  const still = useReducedMotion();

  const scrollTo = (index: number, animated: boolean) => {
    motion.moveTo(index);
    list.current?.scrollTo({ y: index * ROW, animated: animated && !still });
  };

  const report = (index: number) => {
    const item = items.at(index);
    if (!item || !motion.isNews(index)) return;
    haptic('selection');
    onValueChange(item.value);
  };

  /** Handles a press on a row, or a key. */
  const choose = (index: number) => {
    const target = clamp(index, 0, items.length - 1);
    scrollTo(target, true);
    report(target);
  };

  const settled = useScrollSettled(({ y }) => {
    const index = motion.settled(y, items.length);
    if (index === null) return;
    // The browser does not snap to rows.
    if (Math.abs(y - index * ROW) > 1) scrollTo(index, true);
    report(index);
  }, ROW);

  const jumpTo = useEffectEvent((index: number) => scrollTo(index, false));
  useEffect(() => {
    if (!motion.parentChose(selected)) return;
    jumpTo(selected);
    // Tries again, since the list may not have been laid out yet.
    const timer = setTimeout(() => jumpTo(selected), 50);
    return () => clearTimeout(timer);
  }, [motion, selected, items.length]);

  const first = Math.max(0, centre - RENDERED);
  return (
    <Stepper
      ref={useArrival(autoFocus)}
      onStep={(by) => choose(motion.heading() + by)}
      aria-label={label}
      aria-valuetext={items[selected]?.label}
      style={{ width, height: HEIGHT }}
    >
      {/* The wheel is one control, so its rows are hidden from screen readers. Android cannot hide a list, only a
          view around it. */}
      <View aria-hidden style={styles.drum}>
        <Animated.ScrollView
          ref={list}
          tabIndex={-1}
          showsVerticalScrollIndicator={false}
          snapToInterval={ROW}
          decelerationRate="fast"
          nestedScrollEnabled
          scrollEventThrottle={16}
          contentOffset={opening}
          {...settled}
          onScroll={(event) => {
            const { y } = event.nativeEvent.contentOffset;
            motion.scrolled(y);
            const row = Math.round(y / ROW);
            if (Math.abs(row - centre) > RENDERED / 3) setCentre(row);
            settled.onScroll?.(event);
          }}
        >
          <View style={{ height: (items.length + 2 * SPACERS) * ROW }}>
            <TextLimit>
              {items.slice(first, centre + RENDERED + 1).map((item, index) => (
                <Row
                  key={`${item.value}_${first + index}`}
                  index={first + index}
                  label={item.label}
                  offset={offset}
                  onPress={choose}
                />
              ))}
            </TextLimit>
          </View>
        </Animated.ScrollView>
      </View>
      <View style={[styles.band, { borderColor: colors.border }]} />
    </Stepper>
  );
}

interface RowProps {
  index: number;
  label: string;
  offset: SharedValue<number>;
  onPress: (index: number) => void;
}

/**
 * Rows away from the centre fade, shrink and tilt like the face of a turning drum. A fast turn renders the wheel many
 * times; `memo` skips the rows that have not changed.
 */
const Row = memo(function Row({ index, label, offset, onPress }: RowProps) {
  const drum = useAnimatedStyle(() => {
    const rows = (offset.get() - index * ROW) / ROW;
    const at = (values: number[]) => {
      'worklet';
      return interpolate(rows, [-2.5, -2, -1, 0, 1, 2, 2.5], values, Extrapolation.CLAMP);
    };
    return {
      // Rows are invisible at the wheel's edges, where they would be cut off.
      opacity: at([0, 0.22, 0.55, 1, 0.55, 0.22, 0]),
      transform: [
        { perspective: 700 },
        { rotateX: `${at([58, 58, 32, 0, -32, -58, -58])}deg` },
        { scale: at([0.78, 0.78, 0.9, 1.06, 0.9, 0.78, 0.78]) },
      ],
    };
  });
  return (
    <Animated.View style={[styles.row, { top: (index + SPACERS) * ROW }, drum]}>
      <AppText numberOfLines={1} onPress={() => onPress(index)} style={styles.label}>
        {label}
      </AppText>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  drum: { height: HEIGHT },
  row: { position: 'absolute', left: 0, right: 0, height: ROW },
  label: { fontSize: 22, lineHeight: ROW, fontFamily: AppFonts.medium, textAlign: 'center' },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: SPACERS * ROW,
    height: ROW,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
});
