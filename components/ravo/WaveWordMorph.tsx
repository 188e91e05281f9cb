import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { FabWaves } from '@/components/ravo/FabWaves';
import { AppText } from '@/components/ui/AppText';
import { fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

const MOVE = { duration: 820, easing: Easing.bezier(0.45, 0, 0.15, 1) };
/** How long the waves, "RAVO" and "AI" stay. */
const STAY_MS = [4_000, 1_700, 1_700];

const clamped = (value: number, from: number[], to: number[]) => {
  'worklet';
  return interpolate(value, from, to, Extrapolation.CLAMP);
};

/** How a layer looks at `phase`: whole when `phase` is `at`, flattened into a line before and after. */
function layerAt(phase: number, at: number) {
  'worklet';
  const d = phase - at;
  return {
    opacity: clamped(d, [-0.44, -0.18, 0.26, 0.42], [0, 1, 1, 0]),
    scaleX: clamped(d, [-0.44, 0, 0.42], [0.18, 1, 0.18]),
    scaleY: clamped(d, [-0.44, 0, 0.42], [0.06, 1, 0.06]),
  };
}

/** The waves, then "RAVO", then "AI". Each flattens into a line of light, from which the next one grows. */
export function WaveWordMorph({ width, height }: { width: number; height: number }) {
  const { onAccent } = useColors();
  // `phase` is 0 for the waves, 1 for "RAVO", 2 for "AI", and 3 for the waves again.
  const phase = useSharedValue(0);
  useEffect(() => {
    // A timer handles the pauses, because a delayed animation would run on every frame meanwhile.
    let timer: ReturnType<typeof setTimeout>;
    const stay = (at: number, ms: number) => {
      timer = setTimeout(() => {
        phase.set(at);
        phase.set(withTiming(at + 1, MOVE));
        const next = (at + 1) % STAY_MS.length;
        stay(next, MOVE.duration + STAY_MS[next]);
      }, ms);
    };
    stay(0, STAY_MS[0]);
    return () => clearTimeout(timer);
  }, [phase]);

  const waves = useAnimatedStyle(() => {
    const [first, last] = [layerAt(phase.get(), 0), layerAt(phase.get(), 3)];
    const { opacity, scaleY } = last.opacity > first.opacity ? last : first;
    return { opacity, transform: [{ scaleY }] };
  });
  const beam = useAnimatedStyle(() => {
    const part = phase.get() % 1;
    return {
      opacity: clamped(part, [0.24, 0.44, 0.6, 0.76], [0, 1, 1, 0]),
      transform: [{ scaleX: clamped(part, [0.24, 0.5, 0.76], [0.32, 1.1, 0.42]) }],
    };
  });

  return (
    <View style={{ width: width * 1.2, height }}>
      <Animated.View style={[styles.layer, waves]}>
        <FabWaves
          width={width}
          height={height}
          isHidden={() => {
            'worklet';
            return phase.get() > 0.5 && phase.get() < 2.55;
          }}
        />
      </Animated.View>
      <Animated.View style={[styles.layer, beam]}>
        <LinearGradient
          colors={[fade(onAccent, 0), onAccent, fade(onAccent, 0)]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.beam, { width: width * 1.14, backgroundColor: fade(onAccent, 0.95) }]}
        />
      </Animated.View>
      <Word phase={phase} at={1}>
        <AppText tone="onAccent" weight="xBold" style={{ fontSize: 12, letterSpacing: 1.5 }}>
          RAVO
        </AppText>
      </Word>
      <Word phase={phase} at={2}>
        <AppText tone="onAccent" weight="xBold" style={{ fontSize: 15, letterSpacing: 2 }}>
          AI
        </AppText>
      </Word>
    </View>
  );
}

function Word({ phase, at, children }: { phase: SharedValue<number>; at: number; children: ReactNode }) {
  const style = useAnimatedStyle(() => {
    const { opacity, scaleX } = layerAt(phase.get(), at);
    return { opacity, transform: [{ scaleX }, { scaleY: clamped(scaleX, [0.18, 1], [0.65, 1]) }] };
  });
  return <Animated.View style={[styles.layer, style]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    // The words are wider than the waves.
    left: -10,
    right: -10,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  beam: { height: 2, borderRadius: 1 },
});
