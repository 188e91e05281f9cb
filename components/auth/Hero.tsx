/*
 * Draws the logo, name, subtitle and rotating phrases over a gradient with three soft glows. The
 * glows table describes each light, and Glow turns an entry into an SVG circle with an endless
 * animation. With reduced motion each glow rests in its first state.
 */
import { useId } from 'react';
import { Dimensions, Image, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';

import { RotatingFeature } from '@/components/auth/RotatingFeature';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { FLOATING_SHADOW } from '@/constants/theme';

/**
 * Whether to use the compact layout for low windows. Read once, so that turning the phone or opening the keyboard does
 * not change the layout.
 */
const COMPACT = Dimensions.get('window').height < 740;

interface Props {
  /** Nothing is shown for an empty text. */
  subtitle: string;
  /**
   * Passed on to RotatingFeature; an empty list when left out.
   */
  features?: readonly string[];
}

/** The top of the sign-in screen: logo, name and purpose of the app on a gradient with slowly moving glows. */
export function Hero({ subtitle, features = [] }: Props) {
  // The inset becomes padding, so the gradient reaches behind the status bar while the content
  // starts below it. An inset of 47 gives 71 in a high window and 49 in a compact one.
  const { top } = useSafeAreaInsets();
  return (
    <BrandGradient diagonal style={[styles.hero, { paddingTop: top + (COMPACT ? 2 : 24) }]}>
      {glows.map((glow) => (
        <Glow key={glow.size} {...glow} />
      ))}
      <Image source={require('@/assets/images/logo-plain.png')} style={styles.logo} aria-hidden />
      <AppText role="heading" aria-level={1} tone="onAccent" weight="xBold" style={styles.name}>
        Zuruvuz
      </AppText>
      {subtitle !== '' && (
        <AppText tone="onAccent" weight="medium" style={styles.subtitle}>
          {subtitle}
        </AppText>
      )}
      <RotatingFeature phrases={features} />
    </BrandGradient>
  );
}

/**
 * Builds one keyframe. Both ends of a drift list the same transforms in the same order, so they
 * blend into each other directly. Positive values move right and down.
 */
const state = (opacity: number, translateX: number, translateY: number) => ({
  opacity,
  transform: [{ translateX }, { translateY }],
});

interface GlowProps {
  /**
   * The diameter. Also serves as the React key, so no two glows may have the same size.
   */
  size: number;
  color: string;
  /**
   * Negative offsets place a glow partly outside the hero, which cuts it off with its hidden
   * overflow.
   */
  place: ViewStyle;
  /** The glow moves between these two states without end; `ms` is the time for one way. */
  drift: { from: ReturnType<typeof state>; to: ReturnType<typeof state> };
  ms: number;
}

/**
 * The times differ so that the pattern seldom repeats: there and back takes 18, 24 and 30 seconds,
 * which line up again only after 360. The second glow starts bright and fades while the other two
 * brighten.
 */
const glows: GlowProps[] = [
  {
    size: 240,
    color: '#c7d2fe',
    place: { top: -80, left: -70 },
    drift: { from: state(0.22, -28, -20), to: state(0.38, 28, 20) },
    ms: 9000,
  },
  {
    size: 230,
    color: '#fbcfe8',
    place: { bottom: -60, right: -60 },
    drift: { from: state(0.36, 30, 22), to: state(0.2, -30, -22) },
    ms: 12000,
  },
  {
    size: 300,
    color: '#ffffff',
    place: { top: -20, left: 30 },
    drift: { from: state(0.05, -15, -22), to: state(0.15, 15, 22) },
    ms: 15000,
  },
];

/**
 * Slows down at both ends, so that a glow turns round gently.
 */
const easeInOutQuad = cubicBezier(0.455, 0.03, 0.515, 0.955);

function Glow({ size, color, place, drift, ms }: GlowProps) {
  const still = useReducedMotion();
  // Gives each gradient an id of its own. With a shared id, a circle could be filled with the
  // gradient of another glow.
  const shade = useId();
  // Alternating plays each second run backwards, so the glow does not jump from the last state to
  // the first.
  const moving = {
    animationName: drift,
    animationDuration: ms,
    animationTimingFunction: easeInOutQuad,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  } as const;
  // The colour is full at the centre, 0.75 opaque halfway and gone at the rim, so the circle shows
  // no edge. A size of 240 gives a centre and radius of 120.
  return (
    <Animated.View style={[styles.glow, place, still ? drift.from : moving]}>
      <Svg width={size} height={size} aria-hidden>
        <Defs>
          <RadialGradient id={shade}>
            <Stop offset="0" stopColor={color} />
            <Stop offset="0.5" stopColor={color} stopOpacity={0.75} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={size / 2} cy={size / 2} r={size / 2} fill={`url(#${shade})`} />
      </Svg>
    </Animated.View>
  );
}

/**
 * The glows ignore touches and lie behind the logo and texts because they are rendered before
 * them.
 */
const styles = StyleSheet.create({
  hero: { alignItems: 'center', overflow: 'hidden', paddingHorizontal: 24, paddingBottom: COMPACT ? 42 : 50 },
  glow: { position: 'absolute', pointerEvents: 'none' },
  logo: {
    width: COMPACT ? 50 : 58,
    height: COMPACT ? 50 : 58,
    borderRadius: COMPACT ? 12 : 14,
    boxShadow: FLOATING_SHADOW,
  },
  name: {
    marginTop: 8,
    fontSize: COMPACT ? 26 : 30,
    textShadowColor: 'rgba(30,20,80,0.3)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  subtitle: { marginTop: 2, fontSize: 14, textAlign: 'center', opacity: 0.88 },
});
