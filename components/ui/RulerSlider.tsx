import { memo, useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDecay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { AppText } from '@/components/ui/AppText';
import {
  createRulerReports,
  lastOffset,
  PX_PER_UNIT,
  restingOffset,
  type RulerRange,
  startValue,
  TICK_GAP,
  ticksBetween,
  valueAtOffset,
  type Tick,
} from '@/components/ui/ruler-values';
import { stepped } from '@/components/ui/slider-values';
import { AppFonts, fade } from '@/constants/theme';
import { TextLimit } from '@/hooks/useTextScale';
import { swallowClick } from '@/lib/platform/drag';
import { haptic } from '@/lib/platform/haptics';
import { Stepper } from '@/lib/platform/stepper';
import { createStore, type ReadableStore, useStore } from '@/lib/utils/store';

interface Props {
  /**
   * Where the scale starts. Later changes do not move the scale: a parent that changes the value or the ends has to
   * give the ruler a new key (`useRulerKey`).
   */
  initialValue: number;
  min: number;
  max: number;
  /** Called about fourteen times a second while the scale moves, and when it comes to rest. */
  onChange: (value: number) => void;
  step?: number;
  /** Whole multiples of this number have a high tick and a label. */
  majorEvery?: number;
  /** The value from which a tinted band reaches to the needle. Null for no band. */
  highlightFrom?: number | null;
  dark?: boolean;
  /** Colour of the band, as #rrggbb */
  tint?: string;
  unitLabel?: string;
  /** What is set here, read out by screen readers. */
  label: string;
}

const SNAP_MS = 110;
/** Ticks rendered beyond either edge, since the scale can move faster than it is rendered. */
const SPARE_TICKS = 12;

/** A scale that is dragged or flung under a fixed needle and rests on a step. */
export function RulerSlider({
  initialValue,
  min,
  max,
  onChange,
  step = 0.1,
  majorEvery = 5,
  highlightFrom = null,
  dark = false,
  tint = '#0ea5e9',
  unitLabel,
  label,
}: Props) {
  const range = { min, max, step };
  const [start] = useState(() => startValue(initialValue, range));
  const [reports] = useState(() => createRulerReports(start, () => haptic('selection')));
  const report = useEffectEvent(onChange);
  useEffect(() => reports.connect((value) => report(value)), [reports]);

  const scale = useRef<ScaleHandle>(null);
  const value = startValue(initialValue, range);
  return (
    <Stepper
      slider
      onStep={(by) => scale.current?.moveTo(stepped(reports.latest(), by, range))}
      aria-label={label}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={value}
      aria-valuetext={`${value} ${unitLabel ?? ''}`.trim()}
    >
      <TextLimit>
        <Scale ref={scale} {...{ start, range, reports, majorEvery, highlightFrom, dark, tint, unitLabel }} />
      </TextLimit>
    </Stepper>
  );
}

interface ScaleHandle {
  moveTo: (value: number) => void;
}

interface ScaleProps extends Pick<Props, 'unitLabel'>, Required<Pick<Props, 'majorEvery' | 'dark' | 'tint'>> {
  ref: Ref<ScaleHandle>;
  start: number;
  range: RulerRange;
  reports: ReturnType<typeof createRulerReports>;
  highlightFrom: number | null;
}

/**
 * The moving part of the ruler. None of its props may change during a drag: each render makes the gesture anew, and the
 * UI thread would replace it in the middle of the drag.
 */
function Scale({ ref, start, range, reports, majorEvery, highlightFrom, dark, tint, unitLabel }: ScaleProps) {
  const { min, max, step } = range;
  const ink = dark ? INK.dark : INK.light;
  const offset = useSharedValue((start - min) * PX_PER_UNIT);
  const dragStart = useSharedValue(0);
  const reportedAt = useSharedValue((start - min) * PX_PER_UNIT);

  const [centre] = useState(() => createStore(tickAt(start, min)));
  const showTicksAt = (value: number) => {
    const tick = tickAt(value, min);
    centre.set((shown) => (Math.abs(tick - shown) > SPARE_TICKS / 3 ? tick : shown));
  };
  const moved = (value: number) => {
    showTicksAt(value);
    reports.moved(value);
  };
  const rested = (value: number) => {
    showTicksAt(value);
    reports.rested(value);
  };

  const settle = (at: number) => {
    'worklet';
    const rest = restingOffset(at, range);
    // Keeps the reaction below from reporting the short way to the resting place.
    reportedAt.set(rest);
    offset.set(withTiming(rest, { duration: SNAP_MS }));
    scheduleOnRN(rested, valueAtOffset(rest, range));
  };

  useAnimatedReaction(
    () => offset.get(),
    (now) => {
      if (Math.abs(now - reportedAt.get()) < (step * PX_PER_UNIT) / 2) return;
      reportedAt.set(now);
      scheduleOnRN(moved, valueAtOffset(now, range));
    },
  );

  useImperativeHandle(ref, () => ({ moveTo: (value) => settle((value - min) * PX_PER_UNIT) }));

  const pan = Gesture.Pan()
    .activeOffsetX([-6, 6])
    // A swipe up or down scrolls the page.
    .failOffsetY([-14, 14])
    .onBegin(() => {
      'worklet';
      cancelAnimation(offset);
      dragStart.set(offset.get());
    })
    .onUpdate(({ translationX }) => {
      'worklet';
      offset.set(Math.min(lastOffset(range), Math.max(0, dragStart.get() - translationX)));
    })
    .onEnd(({ velocityX }) => {
      'worklet';
      scheduleOnRN(swallowClick);
      offset.set(
        withDecay(
          { velocity: -velocityX, velocityFactor: 0.45, deceleration: 0.985, clamp: [0, lastOffset(range)] },
          (finished) => {
            'worklet';
            if (finished) settle(offset.get());
          },
        ),
      );
    })
    .onFinalize((_, dragged) => {
      'worklet';
      if (!dragged) settle(offset.get());
    });

  const place = useAnimatedStyle(() => ({ transform: [{ translateX: -offset.get() }] }));
  const band = useAnimatedStyle(() => {
    const from = (Math.min(max, Math.max(min, highlightFrom ?? min)) - min) * PX_PER_UNIT;
    const width = Math.abs(offset.get() - from);
    return { left: Math.min(from, offset.get()), width, opacity: width < 1 ? 0 : 1 };
  });

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View style={styles.ruler}>
        <Animated.View style={[styles.scale, place]}>
          {highlightFrom !== null && (
            <Animated.View style={[styles.band, { backgroundColor: fade(tint, 0.18) }, band]} />
          )}
          <Ticks {...{ centre, range, majorEvery, dark }} />
        </Animated.View>
        <View style={[styles.needle, { backgroundColor: ink.needle }]} />
        {unitLabel ? <AppText style={[styles.unit, { color: ink.unit }]}>{unitLabel}</AppText> : null}
      </View>
    </GestureDetector>
  );
}

const tickAt = (value: number, min: number): number => Math.round((value - min) * 2);

interface TicksProps extends Pick<ScaleProps, 'range' | 'majorEvery' | 'dark'> {
  centre: ReadableStore<number>;
}

/** The ticks near the needle. */
function Ticks({ centre, range, majorEvery, dark }: TicksProps) {
  const near = useStore(centre);
  const reach = Math.ceil(useWindowDimensions().width / 2 / TICK_GAP) + SPARE_TICKS;
  return ticksBetween(near - reach, near + reach, range, majorEvery).map((tick) => (
    <TickMark key={tick.index} {...tick} dark={dark} />
  ));
}

/** Uses `memo`, since a fast scale renders its ticks many times. */
const TickMark = memo(function TickMark({ index, size, label, dark }: Tick & { dark: boolean }) {
  const ink = dark ? INK.dark : INK.light;
  const left = index * TICK_GAP;
  return (
    <>
      <View style={[styles.tick, TICKS[size], { left, backgroundColor: ink[size] }]} />
      {label !== undefined && (
        <AppText style={[styles.label, { left: left - LABEL / 2, color: ink.label }]}>{label}</AppText>
      )}
    </>
  );
});

const INK = {
  light: {
    half: 'rgba(15,23,42,0.26)',
    whole: 'rgba(15,23,42,0.50)',
    major: 'rgba(15,23,42,0.75)',
    label: 'rgba(15,23,42,0.55)',
    unit: 'rgba(15,23,42,0.45)',
    needle: '#0f172a',
  },
  dark: {
    half: 'rgba(255,255,255,0.30)',
    whole: 'rgba(255,255,255,0.55)',
    major: 'rgba(255,255,255,0.80)',
    label: 'rgba(255,255,255,0.55)',
    unit: 'rgba(255,255,255,0.45)',
    needle: '#ffffff',
  },
} as const;

const BASELINE = 18;
const LABEL = 60;

const TICKS = StyleSheet.create({
  half: { width: 1.2, marginLeft: -0.6, height: 16 },
  whole: { width: 1.2, marginLeft: -0.6, height: 28 },
  major: { width: 2, marginLeft: -1, height: 44 },
});

const styles = StyleSheet.create({
  ruler: { height: 90, overflow: 'hidden' },
  // The ticks reach out of this view. If it were as wide as the whole scale, it could measure forty thousand points.
  scale: { position: 'absolute', top: 0, bottom: 0, left: '50%', width: 1 },
  band: { position: 'absolute', bottom: BASELINE, height: 40, borderRadius: 3 },
  tick: { position: 'absolute', bottom: BASELINE, borderRadius: 1 },
  label: {
    position: 'absolute',
    bottom: 0,
    width: LABEL,
    height: BASELINE,
    fontSize: 11,
    lineHeight: BASELINE,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  needle: {
    position: 'absolute',
    left: '50%',
    marginLeft: -1.25,
    bottom: BASELINE,
    width: 2.5,
    height: 56,
    borderRadius: 1.5,
    pointerEvents: 'none',
  },
  unit: {
    position: 'absolute',
    top: 0,
    right: 8,
    fontSize: 12,
    fontFamily: AppFonts.bold,
    pointerEvents: 'none',
  },
});
