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
  /** Draws the heavy waves of the app's icon, for small sizes. */
  bold?: boolean;
  lowerOpacity?: number;
  /**
   * Dash offsets that draw each wave in (200 to 0) and wipe it away again (0 to -200). Without them both waves are
   * fully drawn.
   */
  dashOffsets?: readonly [upper: DashOffset, lower: DashOffset];
}

const WAVES = {
  // The view box is wider than the drawing of 120 by 40 points, since the round ends of the waves reach out of it.
  thin: {
    viewBox: '-3 0 126 40',
    beyond: 0.05,
    strokeWidth: 4,
    upper: 'M0 20 Q30 5 60 20 T120 20',
    lower: 'M0 25 Q30 40 60 25 T120 25',
    lowerOpacity: 0.75,
  },
  bold: {
    viewBox: '0 0 120 80',
    beyond: 0,
    strokeWidth: 14,
    upper: 'M8 24 Q34 -8 60 24 T112 24',
    lower: 'M8 56 Q34 24 60 56 T112 56',
    lowerOpacity: 0.75,
  },
};

/** The two waves of the logo. */
export function TwoWaveMark({
  width,
  height,
  color = '#ffffff',
  bold = false,
  lowerOpacity,
  dashOffsets,
}: Props) {
  const waves = WAVES[bold ? 'bold' : 'thin'];
  const still = useSharedValue(0);
  const [upper, lower] = dashOffsets ?? [still, still];
  const { strokeWidth } = waves;
  return (
    <Svg
      width={width * (1 + waves.beyond)}
      height={height}
      viewBox={waves.viewBox}
      style={{ marginHorizontal: (-width * waves.beyond) / 2 }}
      aria-hidden
    >
      <Wave d={waves.upper} color={color} strokeWidth={strokeWidth} opacity={0.95} offset={upper} />
      <Wave
        d={waves.lower}
        color={color}
        strokeWidth={strokeWidth}
        opacity={lowerOpacity ?? waves.lowerOpacity}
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
 * Dash offsets that sweep across the mark for as long as it is shown, the lower wave ahead of the upper by `lead` of a
 * cycle (behind it when negative). With reduced motion both waves are fully drawn.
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
