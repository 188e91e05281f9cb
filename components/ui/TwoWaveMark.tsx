import { useEffect } from 'react';
import Animated, {
  Easing,
  useAnimatedProps,
  useDerivedValue,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

const AnimatedPath = Animated.createAnimatedComponent(Path);

type DashOffset = Readonly<SharedValue<number>>;

interface Props {
  width: number;
  height: number;
  color?: string;
  /** For small sizes: the upper wave is heavier, the lower one paler. */
  bold?: boolean;
  lowerOpacity?: number;
  /** Draws each wave in (200 to 0) and wipes it away again (0 to -200). Without them both stand whole. */
  dashOffsets?: readonly [upper: DashOffset, lower: DashOffset];
}

/** The two waves of the logo, on a drawing box of 120 by 40. */
export function TwoWaveMark({
  width,
  height,
  color = '#ffffff',
  bold = false,
  lowerOpacity,
  dashOffsets,
}: Props) {
  const still = useSharedValue(0);
  const [upper, lower] = dashOffsets ?? [still, still];
  const lowerY = bold ? 26 : 25;
  return (
    // Wider than the waves by their round ends, which reach out of the box.
    <Svg
      width={width * 1.05}
      height={height}
      viewBox="-3 0 126 40"
      style={{ marginHorizontal: -width * 0.025 }}
      aria-hidden
    >
      <Wave
        d="M0 20 Q30 5 60 20 T120 20"
        color={color}
        strokeWidth={bold ? 5 : 4}
        opacity={0.95}
        offset={upper}
      />
      <Wave
        d={`M0 ${lowerY} Q30 40 60 ${lowerY} T120 ${lowerY}`}
        color={color}
        strokeWidth={4}
        opacity={lowerOpacity ?? (bold ? 0.65 : 0.75)}
        offset={lower}
      />
    </Svg>
  );
}

function Wave({
  offset,
  opacity,
  color,
  ...path
}: {
  d: string;
  color: string;
  strokeWidth: number;
  opacity: number;
  offset: DashOffset;
}) {
  const animatedProps = useAnimatedProps(() => ({ strokeDashoffset: offset.get() }));
  return (
    <AnimatedPath
      {...path}
      animatedProps={animatedProps}
      stroke={color}
      strokeOpacity={opacity}
      strokeLinecap="round"
      strokeDasharray="200"
      fill="none"
    />
  );
}

/**
 * Dash offsets that sweep across the mark for as long as it is shown, the lower wave ahead of the upper
 * by `lead` of a cycle (behind it when negative). With reduced motion both waves stand whole.
 */
export function useWaveSweep(cycleMs = 2400, lead = 0.08): readonly [DashOffset, DashOffset] {
  const still = useReducedMotion();
  const phase = useSharedValue(0);
  useEffect(() => {
    if (still) return;
    phase.set(withRepeat(withTiming(1, { duration: cycleMs, easing: Easing.linear }), -1));
  }, [phase, still, cycleMs]);
  const upper = useDerivedValue(() => (still ? 0 : 200 - 400 * phase.get()));
  const lower = useDerivedValue(() => (still ? 0 : 200 - 400 * ((phase.get() + lead + 1) % 1)));
  return [upper, lower];
}
