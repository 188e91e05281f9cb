/*
 * Draws a fork and a knife side by side and lets them cross at intervals. Timers move one shared
 * progress value from 0 to 1 and back, and both animated styles derive from it, so the two halves
 * stay in step.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { useColors } from '@/hooks/useTheme';

const FIRST_WIGGLE_MS = 5_000;
const WIGGLE_EVERY_MS = 30_000;

const FORK = 'M8 3 V25 M3.5 3 V8.5 C3.5 12.5 12.5 12.5 12.5 8.5 V3';
const KNIFE = 'M9.5 3 V25 M9.5 3 C5 6 4 11.5 4.5 16 H9.5';

/** A fork and a knife. They cross now and then to draw attention to the button. */
export function CutleryIcon() {
  const progress = useSharedValue(0);
  // The shift comes before the rotation, so it runs along the row and not along the tilted fork.
  // At progress 1 the fork is 3 to the right and turned by 45 degrees, with the knife as its
  // mirror image.
  const fork = useAnimatedStyle(() => ({
    transform: [{ translateX: 3 * progress.get() }, { rotate: `${45 * progress.get()}deg` }],
  }));
  const knife = useAnimatedStyle(() => ({
    transform: [{ translateX: -3 * progress.get() }, { rotate: `${-45 * progress.get()}deg` }],
  }));

  useEffect(() => {
    // One run takes 350 + 150 + 400 = 900 ms and ends at 0, long before the next one starts.
    const wiggle = () =>
      progress.set(
        withSequence(withTiming(1, { duration: 350 }), withDelay(150, withTiming(0, { duration: 400 }))),
      );
    // Both timers start on mounting, so the icon moves after 5, 30 and 60 seconds, and so on.
    const first = setTimeout(wiggle, FIRST_WIGGLE_MS);
    const further = setInterval(wiggle, WIGGLE_EVERY_MS);
    return () => {
      clearTimeout(first);
      clearInterval(further);
    };
  }, [progress]);

  return (
    <View style={styles.row}>
      <Animated.View style={fork}>
        <Stroke d={FORK} />
      </Animated.View>
      <Animated.View style={[styles.overlap, knife]}>
        <Stroke d={KNIFE} />
      </Animated.View>
    </View>
  );
}

function Stroke({ d }: { d: string }) {
  const { onAccent } = useColors();
  return (
    <Svg width={16} height={28} viewBox="0 0 16 28" aria-hidden>
      <Path
        d={d}
        stroke={onAccent}
        strokeWidth={2.2}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, overlap: { marginLeft: -2 } });
