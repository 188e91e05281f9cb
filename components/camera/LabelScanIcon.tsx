/*
 * Alternates between two line drawings, a nutrition label and an open package, in the same
 * 64-point square. Both lie on top of each other and run the same endless animation with opposite
 * opacities, so one appears as the other goes. With reduced motion only the label is seen.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import Svg, { G, Line, Path, Rect } from 'react-native-svg';

import { CameraColors } from '@/components/camera/look';
import { fade } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';

/** Shows each drawing for 2.2 s and fades to the other one within half a second. */
const crossFade = (from: 0 | 1) =>
  ({
    animationName: {
      '0%': { opacity: from },
      '40.74%': { opacity: from },
      '50%': { opacity: 1 - from },
      '90.74%': { opacity: 1 - from },
      '100%': { opacity: from },
    },
    animationDuration: 5400,
    animationTimingFunction: cubicBezier(0.42, 0, 0.58, 1),
    animationIterationCount: 'infinite',
  }) as const;

/**
 * Both run for 5400 ms. The label is opaque until 2200 ms (40.74%), gone at 2700, stays hidden
 * until 4900 and is back at 5400. The package has the opposite value at each of these points, so
 * they must share duration and keyframes.
 */
const [labelFade, packageFade] = [crossFade(1), crossFade(0)];

/** Shows what to photograph: a nutrition label or an opened package. */
export function LabelScanIcon() {
  // Without animation the static styles apply: the package has opacity 0 and the label keeps its
  // full opacity.
  const still = useReduceMotion();
  return (
    <View aria-hidden style={styles.icon}>
      <Animated.View style={[StyleSheet.absoluteFill, !still && labelFade]}>
        <NutritionLabel />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, styles.hidden, !still && packageFade]}>
        <OpenPackage />
      </Animated.View>
    </View>
  );
}

/**
 * One tint for both drawings. Lighter parts lower their own opacity instead of using another
 * colour.
 */
const ink = fade(CameraColors.accent, 0.75);

/** The rows of the label: their position and the width of the nutrient's name. */
const ROWS = [
  { y: 24, name: 20 },
  { y: 31, name: 16 },
  { y: 38, name: 18 },
  { y: 48, name: 22 },
];

/**
 * Names start at x = 14 and the widest, 22, ends at 36, which leaves 4 units before the values at
 * x = 40. The thin line at y = 44 separates the last row from the first three. The y of a row is
 * also its key and must be unique.
 */
function NutritionLabel() {
  return (
    <Svg width={64} height={64} viewBox="0 0 64 64">
      <Rect x={8} y={6} width={48} height={52} rx={3} stroke={ink} strokeWidth={2} fill="none" />
      <Rect x={8} y={6} width={48} height={10} rx={3} fill={ink} opacity={0.25} />
      <Rect x={14} y={10} width={36} height={3} rx={1.5} fill={ink} />
      <Line x1={8} y1={20} x2={56} y2={20} stroke={ink} strokeWidth={1.5} />
      <Line x1={8} y1={44} x2={56} y2={44} stroke={ink} strokeWidth={1} opacity={0.5} />
      {ROWS.map(({ y, name }) => (
        <G key={y}>
          <Rect x={14} y={y} width={name} height={2.5} rx={1.25} fill={ink} opacity={0.7} />
          <Rect x={40} y={y} width={10} height={2.5} rx={1.25} fill={ink} />
        </G>
      ))}
    </Svg>
  );
}

/**
 * The flaps mirror each other around x = 32, the middle of the view box, and stand on the top edge
 * of the box at y = 22. The bars are centred on the same axis: 16 + 32 / 2 and 22 + 20 / 2 both
 * give 32.
 */
function OpenPackage() {
  const flap = { stroke: ink, strokeWidth: 1.75, strokeLinejoin: 'round', fill: 'none' } as const;
  return (
    <Svg width={64} height={64} viewBox="0 0 64 64">
      <Rect x={8} y={22} width={48} height={36} rx={2} stroke={ink} strokeWidth={2} fill="none" />
      <Path d="M8 22 L8 12 L28 16 L28 22 Z" {...flap} />
      <Path d="M56 22 L56 12 L36 16 L36 22 Z" {...flap} />
      <Rect x={16} y={30} width={32} height={4} rx={2} fill={ink} opacity={0.35} />
      <Rect x={18} y={30} width={28} height={4} rx={2} fill={ink} />
      <Rect x={20} y={39} width={24} height={2.5} rx={1.25} fill={ink} opacity={0.6} />
      <Rect x={22} y={45} width={20} height={2.5} rx={1.25} fill={ink} opacity={0.4} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  icon: { width: 64, height: 64 },
  hidden: { opacity: 0 },
});
