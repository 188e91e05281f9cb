/*
 * Plays a single burst of coloured dots and reports when it has ended. One shared value runs from
 * 0 to 1, and each dot derives its position, size and opacity from it, so the dots stay in step
 * without rendering again. The parent mounts the component to start a burst and removes it in
 * onDone.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/**
 * The colours also serve as React keys, so they must differ. Eight of them at steps of 45 degrees
 * fill the circle, and a ninth dot would cover the first.
 */
const COLORS = ['#f59e0b', '#10b981', '#3b82f6', '#ec4899', '#8b5cf6', '#ef4444', '#22c55e', '#f97316'];
const BURST_MS = 1200;
/**
 * Distance from the centre to a dot's final position, in layout units.
 */
const REACH = 110;

/** Eight dots that fly apart once. Touches go through them. */
export function CelebrationBurst({ onDone }: { onDone: () => void }) {
  // Progress of the burst, shared by the dots: 0 is the centre and 1 the full reach.
  const way = useSharedValue(0);
  useEffect(() => {
    way.set(
      withTiming(1, { duration: BURST_MS, easing: Easing.out(Easing.quad) }, (finished) => {
        'worklet';
        // The callback runs on the UI thread, so onDone has to be scheduled on the React Native
        // thread. If the animation is cancelled, finished is false and onDone isn't called.
        if (finished) scheduleOnRN(onDone);
      }),
    );
    // The burst runs once for each mount, whatever the parent renders meanwhile.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return (
    <View aria-hidden style={styles.layer}>
      {COLORS.map((color, index) => (
        <Dot key={color} color={color} angle={(index * Math.PI) / 4} way={way} />
      ))}
    </View>
  );
}

function Dot({ color, angle, way }: { color: string; angle: number; way: SharedValue<number> }) {
  // The end point of this dot. At 45 degrees, x and y are both about 78.
  const [x, y] = [Math.cos(angle) * REACH, Math.sin(angle) * REACH];
  // A dot grows to 1.6 times its size at 40% of the way, then shrinks, and fades out over the last
  // 30%. These are shares of the distance, not of the time: with the easing, 70% of the way is
  // reached after about 540 of the 1200 ms.
  const style = useAnimatedStyle(() => ({
    opacity: interpolate(way.get(), [0, 0.7, 1], [1, 1, 0]),
    transform: [
      { translateX: x * way.get() },
      { translateY: y * way.get() },
      { scale: interpolate(way.get(), [0, 0.4, 1], [0.4, 1.6, 0.4]) },
    ],
  }));
  return <Animated.View style={[styles.dot, { backgroundColor: color }, style]} />;
}

/**
 * The layer covers its parent without taking up space in the layout, and centring it makes the
 * dots start from the middle.
 */
const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dot: { position: 'absolute', width: 14, height: 14, borderRadius: 7 },
});
