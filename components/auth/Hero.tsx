import { Dimensions, Image, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';
import type { EdgeInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';

import { RotatingFeature } from '@/components/auth/RotatingFeature';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { AppFonts, type Palette } from '@/constants/theme';

/** For low windows. Decided once: turning the phone or opening the keyboard changes nothing. */
const COMPACT = Dimensions.get('window').height < 740;

interface Props {
  subtitle: string;
  features?: readonly string[];
  colors: Palette;
  insets: Pick<EdgeInsets, 'top'>;
}

/** The head of the sign-in screen: logo, name and what the app is for, over a slow play of light. */
export function Hero({ subtitle, features = [], colors, insets }: Props) {
  return (
    <BrandGradient
      diagonal
      colors={[colors.gradientStart, colors.gradientEnd]}
      style={[styles.hero, { paddingTop: insets.top + (COMPACT ? 2 : 24) }]}
    >
      {glows.map((glow, index) => (
        <Glow key={index} {...glow} />
      ))}
      <Image source={require('@/assets/images/logo-plain.png')} style={styles.logo} aria-hidden />
      <AppText role="heading" aria-level={1} style={styles.name}>
        Zuruvuz
      </AppText>
      {subtitle ? <AppText style={styles.subtitle}>{subtitle}</AppText> : null}
      {features.length > 0 && <RotatingFeature phrases={features} />}
    </BrandGradient>
  );
}

interface GlowPlace {
  size: number;
  color: string;
  place: ViewStyle;
  /** One way of its drift, there and back without end. */
  ms: number;
  from: { opacity: number; x: number; y: number };
  to: { opacity: number; x: number; y: number };
}

const glows: GlowPlace[] = [
  {
    size: 240,
    color: '#c7d2fe',
    place: { top: -80, left: -70 },
    ms: 9000,
    from: { opacity: 0.22, x: -28, y: -20 },
    to: { opacity: 0.38, x: 28, y: 20 },
  },
  {
    size: 230,
    color: '#fbcfe8',
    place: { bottom: -60, right: -60 },
    ms: 12000,
    from: { opacity: 0.36, x: 30, y: 22 },
    to: { opacity: 0.2, x: -30, y: -22 },
  },
  {
    size: 300,
    color: '#ffffff',
    place: { top: -20, left: 30 },
    ms: 15000,
    from: { opacity: 0.05, x: -15, y: -22 },
    to: { opacity: 0.15, x: 15, y: 22 },
  },
];

const keyframe = ({ opacity, x, y }: GlowPlace['from']) => ({
  opacity,
  transform: [{ translateX: x }, { translateY: y }],
});

const drifts = glows.map(({ from, to }) => ({ from: keyframe(from), to: keyframe(to) }));
const easeInOutQuad = cubicBezier(0.455, 0.03, 0.515, 0.955);

function Glow({ size, color, place, ms, from, to }: GlowPlace) {
  const still = useReducedMotion();
  const drift = drifts[glows.findIndex((glow) => glow.to === to)];
  return (
    <Animated.View
      style={[
        styles.glow,
        place,
        still
          ? keyframe(from)
          : {
              animationName: drift,
              animationDuration: ms,
              animationTimingFunction: easeInOutQuad,
              animationDirection: 'alternate',
              animationIterationCount: 'infinite',
            },
      ]}
    >
      <Svg width={size} height={size} aria-hidden>
        <Defs>
          <RadialGradient id={`glow${size}`}>
            <Stop offset="0" stopColor={color} />
            <Stop offset="0.5" stopColor={color} stopOpacity={0.75} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={size / 2} cy={size / 2} r={size / 2} fill={`url(#glow${size})`} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', overflow: 'hidden', paddingHorizontal: 24, paddingBottom: COMPACT ? 42 : 50 },
  glow: { position: 'absolute', pointerEvents: 'none' },
  logo: {
    width: COMPACT ? 50 : 58,
    height: COMPACT ? 50 : 58,
    borderRadius: COMPACT ? 12 : 14,
    boxShadow: '0 6px 16px rgba(30,20,80,0.35)',
  },
  name: {
    marginTop: 8,
    fontSize: COMPACT ? 26 : 30,
    fontFamily: AppFonts.xBold,
    color: '#ffffff',
    textShadowColor: 'rgba(30,20,80,0.3)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  subtitle: {
    marginTop: 2,
    fontSize: 14,
    fontFamily: AppFonts.medium,
    textAlign: 'center',
    color: 'rgba(255,255,255,0.88)',
  },
});
