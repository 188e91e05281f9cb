/*
 * Draws a short light that travels around the edge of the parent view. The layout gives the size,
 * the size gives the outline, and once the view has settled a timer starts a single progress value
 * from 0 to 1. The three strokes of the ring derive their position and opacity from that value.
 * When a run ends, the caller is told, and if a gap is set, a raised run counter starts the next
 * one.
 */
import { useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { Easing, useAnimatedProps, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';

import { baseOpacity, glowOpacity, lapMs, outlineOf } from '@/components/camera/glow';
import { CameraColors } from '@/components/camera/look';
import { whenSettled } from '@/components/camera/when-settled';
import { useReduceMotion } from '@/hooks/useReduceMotion';

/** The pause before the first glow, counted from when the view stands still. */
export const GLOW_AFTER_LOAD_MS = 1500;

const AnimatedRect = Animated.createAnimatedComponent(Rect);

interface Props {
  /** How far the ring extends beyond its parent, in points. */
  insetX?: number;
  insetY?: number;
  radius?: number;
  /**
   * Rounds within one run. `onDone` is called after the last of them, not after each.
   */
  laps?: number;
  start?: boolean;
  /**
   * Called at the end of each completed run, so more than once when the light repeats.
   */
  onDone?: () => void;
  /** The pause between repeated runs. Without it the light runs only once. */
  repeatGapMs?: number;
  afterLoadMs?: number;
}

/**
 * A light that runs around its parent view and is otherwise invisible. With reduced motion it never runs, so nothing
 * may wait for `onDone`.
 */
export function GlowRing({
  insetX = 14,
  insetY = 8,
  radius = 16,
  laps = 1,
  start = true,
  onDone,
  repeatGapMs,
  afterLoadMs = GLOW_AFTER_LOAD_MS,
}: Props) {
  const still = useReduceMotion();
  // Gives the gradient an id of its own, so that several rings on one screen do not refer to each
  // other's gradient.
  const id = useId();
  const box = useRef<View>(null);
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [run, setRun] = useState(0);
  const progress = useSharedValue(0);
  const outline = outlineOf(size, radius);
  const { length, dash } = outline;
  // The length depends on the measured size, so nothing is drawn or started before the first
  // layout.
  const runs = start && !still && length > 0;

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const differs = Math.abs(layout.width - size.width) > 1 || Math.abs(layout.height - size.height) > 1;
    if (layout.width > 0 && layout.height > 0 && differs) setSize(layout);
  };

  // Held in a ref because the timer is set after a run, outside the effect below, and must still
  // be cleared on unmount.
  const repeat = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(repeat.current), []);
  const finish = useEffectEvent(() => {
    onDone?.();
    clearTimeout(repeat.current);
    // Raising `run` triggers the effect below again. With a gap of 3000, the second run starts
    // about 3 s after the first has ended.
    if (repeatGapMs !== undefined) repeat.current = setTimeout(() => setRun(run + 1), repeatGapMs);
  });
  const light = useEffectEvent(() => {
    const done = () => finish();
    // Without this step a repeated run would animate from 1 to 1 and the light would not move.
    progress.set(0);
    progress.set(
      withTiming(1, { duration: lapMs(length) * laps, easing: Easing.linear }, (finished) => {
        'worklet';
        // The callback runs on the UI thread, so `done` has to be scheduled on the React Native
        // thread. An interrupted animation reports false and then neither calls `onDone` nor
        // repeats.
        if (finished) scheduleOnRN(done);
      }),
    );
  });

  useEffect(() => {
    if (!runs || !box.current) return;
    let wait: ReturnType<typeof setTimeout>;
    // Only the first run waits for `afterLoadMs`, because later ones already had their gap. The
    // cleanup ends both the watching and the timer, whichever is pending.
    const stopWatching = whenSettled(box.current, () => {
      wait = setTimeout(() => light(), run === 0 ? afterLoadMs : 0);
    });
    return () => {
      stopWatching();
      clearTimeout(wait);
    };
  }, [runs, laps, afterLoadMs, run]);

  // A negative offset moves the dash forward along the outline. With a length of 300, 2 laps and a
  // progress of 0.5 the offset is -300, exactly one full round.
  const segment = useAnimatedProps(() => ({
    strokeDashoffset: -length * laps * progress.get(),
    opacity: glowOpacity(progress.get(), laps),
  }));
  // The same movement as the segment, but wider and fainter, which looks like a glow around it.
  const halo = useAnimatedProps(() => ({
    strokeDashoffset: -length * laps * progress.get(),
    opacity: 0.35 * glowOpacity(progress.get(), laps),
  }));
  const base = useAnimatedProps(() => ({ opacity: baseOpacity(progress.get()) }));

  const shape = {
    x: 2,
    y: 2,
    width: outline.width,
    height: outline.height,
    rx: outline.radius,
    fill: 'none',
  };
  // Dash and gap add up to the outline's length, so exactly one piece is visible. With a length of
  // 300 and a dash of 60 the gap is 240.
  const moving = { ...shape, strokeLinecap: 'round', strokeDasharray: [dash, length - dash] } as const;
  return (
    <View
      ref={box}
      aria-hidden
      collapsable={false}
      onLayout={measure}
      style={[styles.box, { left: -insetX, right: -insetX, top: -insetY, bottom: -insetY }]}
    >
      {runs && (
        <Svg width={size.width} height={size.height}>
          <Defs>
            <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
              <Stop offset="0" stopColor={CameraColors.lightAccent} />
              <Stop offset="0.5" stopColor="#ffffff" />
              <Stop offset="1" stopColor="#c084fc" />
            </LinearGradient>
          </Defs>
          <AnimatedRect {...shape} stroke={`url(#${id})`} strokeWidth={1} animatedProps={base} />
          <AnimatedRect {...moving} stroke="#c4b5fd" strokeWidth={6} animatedProps={halo} />
          <AnimatedRect {...moving} stroke={`url(#${id})`} strokeWidth={2} animatedProps={segment} />
        </Svg>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { position: 'absolute', pointerEvents: 'none' } });
