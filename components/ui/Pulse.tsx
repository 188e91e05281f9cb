/*
 * Draws two green outlines on and just outside the edge of its parent, which blink and then remove
 * themselves. One shared value drives both rings, and a separate timer ends them. With reduced
 * motion the value stays at 1, so the rings stand still for the same time.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { Radius, Status } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const BEAT_MS = 350;
/**
 * Has to stay even. Each beat goes one way, up or back down, so 12 beats make six pulses that end
 * at 0; an odd number would end at full opacity and the rings would vanish abruptly.
 */
const BEATS = 12;

/** Two rings that pulse around a card after a tap on a reminder. A new `key` starts them again. */
export function Pulse() {
  const still = useReduceMotion();
  const pulse = useSharedValue(still ? 1 : 0);
  useEffect(() => {
    if (!still) pulse.set(withRepeat(withTiming(1, { duration: BEAT_MS }), BEATS, true));
  }, [pulse, still]);

  const [over, setOver] = useState(false);
  useEffect(() => {
    // 12 × 350 ms = 4.2 seconds from mounting, just when the last beat has faded.
    const timer = setTimeout(() => setOver(true), BEATS * BEAT_MS);
    return () => clearTimeout(timer);
  }, []);

  const inner = useAnimatedStyle(() => ({ opacity: pulse.get() }));
  const outer = useAnimatedStyle(() => ({ opacity: pulse.get() * 0.45 }));
  if (over) return null;
  return (
    <>
      <Animated.View style={[styles.inner, inner]} />
      <Animated.View style={[styles.outer, outer]} />
    </>
  );
}

const styles = StyleSheet.create({
  inner: {
    ...StyleSheet.absoluteFill,
    borderRadius: Radius.card,
    borderWidth: 3,
    borderColor: Status.good,
    boxShadow: `0 0 28px ${Status.good}`,
    pointerEvents: 'none',
  },
  outer: {
    position: 'absolute',
    top: -4,
    left: -4,
    right: -4,
    bottom: -4,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: '#4ade80',
    boxShadow: '0 0 40px #4ade80',
    pointerEvents: 'none',
  },
});
