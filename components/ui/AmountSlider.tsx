import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { createNews, shareOf, stepped, valueAt, type SliderRange } from '@/components/ui/slider-values';
import { useGlide } from '@/components/ui/useGlide';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import { Stepper } from '@/lib/platform/stepper';

interface Props extends SliderRange {
  value: number;
  /** Called for each tap, even if the value stays the same, and during a drag for each new value. */
  onChange: (value: number) => void;
  /** What is set here, read out by screen readers. */
  label: string;
  /** The value with its unit, read out by screen readers. */
  valueText?: string;
  /** Texts under the left and the right end. */
  ends?: readonly [string, string];
  color?: string;
}

/** Sets an amount by a drag or a tap on its track. */
export function AmountSlider(props: Props) {
  const { value, min, max, step, onChange, label, valueText, ends, color } = props;
  const range = { min, max, step };
  const colors = useColors();
  const [width, setWidth] = useState(0);
  // The value under the finger during a drag. The thumb shows it without waiting for the parent to render.
  const [held, setHeld] = useState<number | null>(null);
  // A drag can move twice before the next render, so comparing with `value` would report some values twice.
  const [isNews] = useState(createNews);

  const report = (next: number) => {
    haptic('selection');
    onChange(next);
  };
  const valueUnder = (x: number) => valueAt(width ? (x - THUMB / 2) / width : 0, range);
  const drag = (x: number) => {
    const next = valueUnder(x);
    if (!isNews(next)) return;
    setHeld(next);
    report(next);
  };
  // A drag that begins up or down scrolls the page and must not change the amount.
  const pan = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-6, 6])
    .failOffsetY([-12, 12])
    .onStart(({ x }) => drag(x))
    .onUpdate(({ x }) => drag(x))
    .onFinalize(() => {
      setHeld(null);
      isNews(null);
    });
  const tap = Gesture.Tap()
    .runOnJS(true)
    .maxDistance(12)
    .maxDuration(5000)
    .onEnd(({ x }, done) => {
      if (done) report(valueUnder(x));
    });

  const accent = color ?? colors.tint;
  const place = `${shareOf(held ?? value, range) * 100}%` as const;
  const fillGlide = useGlide('width');
  const thumbGlide = useGlide('left');
  return (
    <Stepper
      slider
      onStep={(by) => {
        const next = stepped(value, by, range);
        if (next !== value) report(next);
      }}
      aria-label={label}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={value}
      aria-valuetext={valueText}
    >
      <GestureDetector gesture={Gesture.Race(pan, tap)} touchAction="pan-y">
        <View style={styles.area}>
          <View
            onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
            style={[styles.track, { backgroundColor: colors.track }]}
          >
            <Animated.View
              style={[styles.fill, held === null && fillGlide, { width: place, backgroundColor: accent }]}
            />
            <Animated.View
              style={[styles.thumb, held === null && thumbGlide, { left: place, backgroundColor: accent }]}
            />
          </View>
        </View>
      </GestureDetector>
      {ends && (
        <View style={styles.ends}>
          {ends.map((text, end) => (
            <AppText key={end} size="caption" tone="muted" style={styles.end}>
              {text}
            </AppText>
          ))}
        </View>
      )}
    </Stepper>
  );
}

const THUMB = 20;
const TRACK = 4;

const styles = StyleSheet.create({
  // At both ends half of the thumb reaches beyond the track.
  area: { height: 44, justifyContent: 'center', paddingHorizontal: THUMB / 2 },
  track: { height: TRACK, borderRadius: TRACK / 2 },
  fill: { height: TRACK, borderRadius: TRACK / 2 },
  thumb: {
    position: 'absolute',
    top: (TRACK - THUMB) / 2,
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderRadius: THUMB / 2,
    boxShadow: '0 1px 4px rgba(0,0,0,0.2)',
  },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginTop: -6 },
  end: { flexShrink: 1 },
});
