/*
 * Shows a message on a coloured banner whose shadow and inner overlay pulse together, as both use
 * the same timing. The type chooses the colour and whether the announcement is urgent. With
 * reduced motion the animations are left out and the static styles remain.
 */
import { StyleSheet } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';
import { fade, Radius } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  message: string;
  type?: 'error' | 'success';
}

/**
 * One way takes 1.4 seconds and the way back plays in reverse, so a full pulse lasts 2.8 seconds.
 */
const pulse = {
  animationDuration: 1400,
  animationTimingFunction: cubicBezier(0.455, 0.03, 0.515, 0.955),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

/**
 * Starts at the opacity that the static glow style has, so the resting look equals the low point
 * of the pulse.
 */
const glowPulse = { from: { opacity: 0.25 }, to: { opacity: 0.65 } };

/** An error or a confirmation. It glows softly so that users notice it, and screen readers read it out. */
export function MessageBanner({ message, type = 'error' }: Props) {
  // The type doubles as a key of the palette, so a new type needs a colour of the same name.
  const color = useColors()[type];
  const still = useReducedMotion();
  // Both shadows have the same offsets and differ only in blur and opacity, so the shadow swells
  // without moving.
  const [low, high] = [`0 4px 7px ${fade(color, 0.18)}`, `0 4px 16px ${fade(color, 0.5)}`];
  const shadowPulse = { from: { boxShadow: low }, to: { boxShadow: high } };
  return (
    <Live urgent={type === 'error'}>
      <Animated.View
        style={[
          styles.banner,
          { backgroundColor: fade(color, 0.93), borderColor: fade(color, 0.4), boxShadow: low },
          !still && { ...pulse, animationName: shadowPulse },
        ]}
      >
        <Animated.View
          style={[styles.glow, { backgroundColor: color }, !still && { ...pulse, animationName: glowPulse }]}
        />
        <AppText tone="onAccent" weight="bold" style={styles.text}>
          {message}
        </AppText>
      </Animated.View>
    </Live>
  );
}

/**
 * The overlay lies inside the border of width 1, so its radius is smaller by 1 to follow the inner
 * corner.
 */
const styles = StyleSheet.create({
  banner: { borderWidth: 1, borderRadius: Radius.row, paddingVertical: 10, paddingHorizontal: 14 },
  glow: { ...StyleSheet.absoluteFill, borderRadius: Radius.row - 1, opacity: 0.25, pointerEvents: 'none' },
  text: {
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.35)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
