/*
 * Draws the square around a photo during analysis, with a breathing border, a sweeping beam, a
 * dash that circles the edge and four bright corners. One shared value, `progress`, moves and
 * scales the whole square between its two places, so the decorations inside need no knowledge of
 * the move. The border, corners and beam run on declarative keyframes, while the dash is advanced
 * frame by frame in a worklet. With reduced motion the decorations stand still or are left out,
 * but the move between the two places remains.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cubicBezier,
  Easing,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Rect } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';

import { CameraColors, VIEWFINDER_RADIUS } from '@/components/camera/look';
import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import type { Square } from '@/constants/camera-layout';
import { fade } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const LIGHT = '#c7d2fe';
const BEAM_H = 84;
const LINE = 2.5;
/**
 * The time for one lap of the dash, whatever the size of the square.
 */
const LAP_MS = 2400;
const MOVE = { duration: 420, easing: Easing.out(Easing.cubic) };

const AnimatedRect = Animated.createAnimatedComponent(Rect);

interface Props {
  /** The square where the photo was taken. */
  frame: Square;
  /** The square that the photo moves to in `compactMode`, to make room for the texts below it. */
  compact: Square;
  /**
   * Switching this animates in both directions. A frame that mounts with true still starts at
   * `frame` and then moves.
   */
  compactMode: boolean;
  /** The photo inside the frame. Without one the frame is transparent. */
  imageUri?: string;
  /**
   * Called when the move to `compact` has run to its end, not after the way back or an interrupted
   * move.
   */
  onCompactDone?: () => void;
}

/** The animated frame around the photo that the AI is analysing. */
export function ScanningFrame({ frame, compact, compactMode, imageUri, onCompactDone }: Props) {
  const still = useReduceMotion();
  const progress = useSharedValue(0);
  // Gives the effect the latest `onCompactDone` without making it a dependency. Otherwise a new
  // callback from the parent would restart the move.
  const arrived = useEffectEvent(() => onCompactDone?.());
  useEffect(() => {
    // The animation's callback runs on the UI thread, so it gets this function to schedule on the
    // JavaScript thread, where React code has to run.
    const tell = () => arrived();
    progress.set(
      withTiming(compactMode ? 1 : 0, MOVE, (finished) => {
        'worklet';
        // `finished` is false when a newer animation has replaced this one. The check of
        // `compactMode` keeps the first run, from 0 to 0, silent.
        if (finished && compactMode) scheduleOnRN(tell);
      }),
    );
  }, [compactMode, progress]);

  // Scaling keeps the center in place, so the shifts below are distances between centers. From x
  // 45, y 200, size 300 to x 105, y 100, size 180, `grown` is -0.4, `dx` is 60 - 60 = 0 and `dy`
  // is -100 - 60 = -160.
  const grown = compact.size / frame.size - 1;
  const dx = compact.x - frame.x + (compact.size - frame.size) / 2;
  const dy = compact.y - frame.y + (compact.size - frame.size) / 2;
  const place = useAnimatedStyle(() => {
    const p = progress.get();
    // The translations come before the scale, so they count in window points and are not shrunk
    // with the square.
    return { transform: [{ translateX: p * dx }, { translateY: p * dy }, { scale: 1 + p * grown }] };
  });

  return (
    <Animated.View
      aria-hidden
      style={[styles.frame, { left: frame.x, top: frame.y, width: frame.size, height: frame.size }, place]}
    >
      {imageUri && (
        <View style={[styles.clip, styles.photo]}>
          <Image source={{ uri: imageUri }} contentFit="cover" style={StyleSheet.absoluteFill} />
        </View>
      )}
      <Animated.View style={[styles.border, !still && breathe(0.35, 0.95)]} />
      {!still && <Beam side={frame.size} />}
      {!still && <Chase side={frame.size} />}
      <Animated.View style={[StyleSheet.absoluteFill, !still && breathe(1, 0.5)]}>
        {CORNERS.map((corner, index) => (
          <View key={index} style={[styles.corner, corner]} />
        ))}
      </Animated.View>
    </Animated.View>
  );
}

/**
 * Fades from one opacity to the other in 1.2 seconds and back again. The border starts dim and the
 * corners start bright, so one brightens while the other fades.
 */
const breathe = (from: number, to: number) =>
  ({
    animationName: { from: { opacity: from }, to: { opacity: to } },
    animationDuration: 1200,
    animationTimingFunction: cubicBezier(0.45, 0, 0.55, 1),
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  }) as const;

function Beam({ side }: { side: number }) {
  // Puts the middle of the beam at height `y`. At 0 the beam starts 42 points above the square,
  // and the clipping parent hides that half.
  const at = (y: number) => ({ transform: [{ translateY: y - BEAM_H / 2 }] });
  return (
    <View style={styles.clip}>
      <Animated.View
        style={[
          styles.beam,
          {
            animationName: { from: at(0), to: at(side) },
            animationDuration: 2000,
            animationTimingFunction: cubicBezier(0.37, 0, 0.63, 1),
            animationDirection: 'alternate',
            animationIterationCount: 'infinite',
          },
        ]}
      >
        <LinearGradient
          colors={[fade(LIGHT, 0), fade(LIGHT, 0.22), fade(LIGHT, 0)]}
          locations={[0, 0.72, 1]}
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.beamLine} />
      </Animated.View>
    </View>
  );
}

/** A dash that runs along the frame's edge. */
function Chase({ side }: { side: number }) {
  const offset = useSharedValue(0);
  // A stroke is centered on its path, so the path is inset by 1.75 points. The outer edge of the
  // line then stays half a point inside the drawing.
  const inner = side - LINE - 1;
  // The perimeter of a square whose corners are quarter circles: each corner replaces two radii of
  // straight edge by a quarter of a circle. With a side of 300 and a radius of 24, it is 1186 -
  // 41.2, or about 1145.
  const length = 4 * inner - (8 - 2 * Math.PI) * VIEWFINDER_RADIUS;
  // The dash covers 18% of the edge, but at least 40 points. The gap fills the rest, so the
  // pattern repeats once per lap.
  const dash = Math.max(40, 0.18 * length);
  useDecorativeFrame((ms) => {
    'worklet';
    // 600 ms move the dash by a quarter of the edge. The remainder keeps the offset between
    // -length and 0, and the wrap is invisible because dash and gap together make one full length.
    offset.set((offset.get() - (ms / LAP_MS) * length) % length);
  });
  const animatedProps = useAnimatedProps(() => ({ strokeDashoffset: offset.get() }));
  return (
    <Svg width={side} height={side} style={StyleSheet.absoluteFill}>
      <AnimatedRect
        x={(side - inner) / 2}
        y={(side - inner) / 2}
        width={inner}
        height={inner}
        rx={VIEWFINDER_RADIUS}
        fill="none"
        stroke={LIGHT}
        strokeWidth={LINE}
        strokeLinecap="round"
        strokeDasharray={[dash, Math.max(1, length - dash)]}
        animatedProps={animatedProps}
      />
    </Svg>
  );
}

/**
 * Each corner draws just its two outer borders and sits one point outside the square, over the
 * thinner border.
 */
const CORNERS = [
  { left: -1, top: -1, borderLeftWidth: 3, borderTopWidth: 3, borderTopLeftRadius: VIEWFINDER_RADIUS },
  { right: -1, top: -1, borderRightWidth: 3, borderTopWidth: 3, borderTopRightRadius: VIEWFINDER_RADIUS },
  {
    left: -1,
    bottom: -1,
    borderLeftWidth: 3,
    borderBottomWidth: 3,
    borderBottomLeftRadius: VIEWFINDER_RADIUS,
  },
  {
    right: -1,
    bottom: -1,
    borderRightWidth: 3,
    borderBottomWidth: 3,
    borderBottomRightRadius: VIEWFINDER_RADIUS,
  },
] as const;

const styles = StyleSheet.create({
  frame: { position: 'absolute', pointerEvents: 'none' },
  clip: { ...StyleSheet.absoluteFill, borderRadius: VIEWFINDER_RADIUS, overflow: 'hidden' },
  photo: { backgroundColor: '#000000' },
  border: {
    ...StyleSheet.absoluteFill,
    borderRadius: VIEWFINDER_RADIUS,
    borderWidth: LINE,
    borderColor: CameraColors.accent,
    boxShadow: `0 0 16px ${fade(CameraColors.accent, 0.9)}`,
  },
  beam: { position: 'absolute', left: 0, right: 0, top: 0, height: BEAM_H },
  beamLine: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 2,
    backgroundColor: LIGHT,
    boxShadow: `0 0 9px ${fade(LIGHT, 0.95)}`,
  },
  corner: { position: 'absolute', width: 26, height: 26, borderColor: LIGHT },
});
