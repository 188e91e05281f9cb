/*
 * Draws the two signs that speech is being recorded: a meter of dancing bars and a round button
 * with pulsing rings. The keyframes are built once when the module loads, so a render just decides
 * whether to attach them. Neither component keeps state of its own: the caller passes in whether
 * listening is on, and reduced motion leaves the resting styles in place.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import { texts } from '@/components/camera/texts';
import { Icon } from '@/components/ui/Icon';
import { fade } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';

const TONES = [CameraColors.accent, CameraColors.violet, '#c084fc', CameraColors.lightAccent];
/**
 * The lowest bar height as a share of the full height. It is also the zero point of the opacity
 * scale in `level`.
 */
const LOW = 0.06;

/**
 * Ties brightness to height: 0.06 gives an opacity of 0.22, 0.8 gives about 0.83 and 1 gives 1.
 */
const level = (value: number) => ({
  opacity: 0.22 + (0.78 * (value - LOW)) / (1 - LOW),
  transform: [{ scaleY: value }],
});

/** The bars of the meter. Each one rises and falls at its own speed. */
const BARS = Array.from({ length: 20 }, (_, bar) => {
  // Because 7 * bar modulo 14 is either 0 or 7, the peaks alternate between 0.394 for even bars
  // and 0.8 for odd ones.
  const peak = 0.22 + ((7 * bar + 3) % 14) * 0.058;
  // Bar 0 rises in 140 ms and falls in 180 ms, so its peak sits at 43.75% of a 320 ms cycle. Bar 1
  // needs 187 + 241 = 428 ms, and so the two drift apart.
  const rise = 140 + ((47 * bar) % 360);
  const fall = 180 + ((61 * bar) % 320);
  return {
    tone: TONES[bar % TONES.length],
    dance: {
      animationName: {
        from: level(LOW),
        [`${(100 * rise) / (rise + fall)}%`]: level(peak),
        to: level(LOW),
      },
      animationDuration: rise + fall,
      animationIterationCount: 'infinite',
    } as const,
  };
});

/** An animation that shows that the app is listening. It does not measure the voice. */
export function ListeningMeter({ active }: { active: boolean }) {
  // Without the dance, every bar rests at `level(0.08)`, a little above the lowest point.
  const still = useReduceMotion();
  return (
    <View aria-hidden style={styles.meter}>
      {BARS.map(({ tone, dance }, bar) => (
        <Animated.View
          key={bar}
          style={[styles.bar, { backgroundColor: tone }, level(0.08), active && !still && dance]}
        />
      ))}
    </View>
  );
}

const pulse = {
  animationDuration: 900,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: cubicBezier(0.42, 0, 0.58, 1),
} as const;
const outerPulse = {
  ...pulse,
  animationName: {
    from: { opacity: 0, transform: [{ scale: 1 }] },
    to: { opacity: 0.22, transform: [{ scale: 1.65 }] },
  },
};
/**
 * The scale grows steadily while the opacity dips halfway. Both ends have the 0.28 of
 * `styles.inner`, so the ring does not jump when the pulse starts.
 */
const innerPulse = {
  ...pulse,
  animationName: {
    from: { opacity: 0.28, transform: [{ scale: 1 }] },
    '50%': { opacity: 0.08, transform: [{ scale: 1.14 }] },
    to: { opacity: 0.28, transform: [{ scale: 1.28 }] },
  },
};

export function MicrophoneButton({ listening, onPress }: { listening: boolean; onPress: () => void }) {
  const t = useTexts(texts);
  const still = useReduceMotion();
  // Reduced motion stops just the rings. The icon's color, the button's tint and its label still
  // show that listening is on.
  const moves = listening && !still;
  return (
    <View style={styles.place}>
      <Animated.View style={[styles.ring, styles.outer, moves && outerPulse]} />
      <Animated.View style={[styles.ring, styles.inner, moves && innerPulse]} />
      <Pressable
        role="button"
        aria-label={listening ? t.stopListening : t.startListening}
        onPress={onPress}
        style={({ pressed }) => [styles.button, listening && styles.listening, pressed && styles.pressed]}
      >
        <Icon name="microphone" size={24} color={listening ? CameraColors.error : '#9ca3af'} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  meter: { flexDirection: 'row', gap: 4, height: 48 },
  bar: { flex: 1, borderRadius: 3 },
  place: { height: 96, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', borderRadius: 999, borderWidth: 1.5, borderColor: CameraColors.error },
  outer: { width: 84, height: 84, opacity: 0 },
  inner: { width: 68, height: 68, opacity: 0.28 },
  button: {
    width: 58,
    height: 58,
    borderRadius: 29,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: CameraColors.glassBorder,
    backgroundColor: CameraColors.glass,
  },
  listening: { borderColor: fade(CameraColors.error, 0.5), backgroundColor: fade(CameraColors.error, 0.16) },
  pressed: { opacity: 0.7 },
});
