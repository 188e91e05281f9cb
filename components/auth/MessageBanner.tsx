import { StyleSheet } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { AppFonts, type Palette } from '@/constants/theme';

interface Props {
  message: string;
  type?: 'error' | 'success';
  colors: Pick<Palette, 'error' | 'success'>;
}

const breath = {
  animationDuration: 1400,
  animationTimingFunction: cubicBezier(0.455, 0.03, 0.515, 0.955),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

const haloPulse = { from: { opacity: 0.25 }, to: { opacity: 0.65 } };

/** An error or a confirmation, softly glowing so that it is not missed. Screen readers say it at once. */
export function MessageBanner({ message, type = 'error', colors }: Props) {
  const still = useReducedMotion();
  const color = type === 'error' ? colors.error : colors.success;
  const [dim, bright] = [`0 4px 7px ${color}2e`, `0 4px 16px ${color}80`];
  const shadowPulse = { from: { boxShadow: dim }, to: { boxShadow: bright } };
  return (
    <Animated.View
      role="alert"
      aria-live={type === 'error' ? 'assertive' : 'polite'}
      style={[
        styles.banner,
        { backgroundColor: `${color}ee`, borderColor: `${color}66`, boxShadow: dim },
        !still && { ...breath, animationName: shadowPulse },
      ]}
    >
      <Animated.View
        style={[styles.halo, { backgroundColor: color }, !still && { ...breath, animationName: haloPulse }]}
      />
      <AppText style={styles.text}>{message}</AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: { borderWidth: 1, borderRadius: 12, paddingVertical: 10, paddingHorizontal: 14 },
  halo: { ...StyleSheet.absoluteFill, borderRadius: 11, opacity: 0.25, pointerEvents: 'none' },
  text: {
    fontSize: 14,
    lineHeight: 20,
    fontFamily: AppFonts.bold,
    textAlign: 'center',
    color: '#ffffff',
    textShadowColor: 'rgba(0,0,0,0.35)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
