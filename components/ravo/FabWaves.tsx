import Animated, { useAnimatedProps, useSharedValue, type SharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useColors } from '@/hooks/useTheme';

const AnimatedPath = Animated.createAnimatedComponent(Path);

/** Dash offset per millisecond. */
const SPEED = 0.15625;
const DASH = 200;

interface Props {
  width: number;
  height: number;
  /** Whether the user sees the button. */
  inFront?: boolean;
  /** A worklet. While it returns true the waves do not move, since something else is shown in their place. */
  isHidden?: () => boolean;
}

/** Three white waves that scroll sideways. With reduced motion they stand still and whole. */
export function FabWaves({ width, height, inFront = true, isHidden }: Props) {
  const still = useReduceMotion();
  const offset = useSharedValue(DASH);
  useDecorativeFrame((ms) => {
    'worklet';
    if (isHidden?.()) return;
    const next = offset.get() - ms * SPEED;
    offset.set(next < -DASH ? DASH : next);
  }, inFront && !still);
  return (
    <Svg width={width * 1.2} height={height} viewBox="0 0 200 60" aria-hidden>
      <Wave d="M0 16 Q50 4 100 16 T200 16" strokeWidth={7} strokeOpacity={0.95} offset={offset} lag={0} />
      <Wave d="M0 30 Q50 42 100 30 T200 30" strokeWidth={6} strokeOpacity={0.6} offset={offset} lag={50} />
      <Wave d="M0 44 Q50 54 100 44 T200 44" strokeWidth={5} strokeOpacity={0.35} offset={offset} lag={100} />
    </Svg>
  );
}

function Wave({
  offset,
  lag,
  ...path
}: {
  d: string;
  strokeWidth: number;
  strokeOpacity: number;
  offset: SharedValue<number>;
  lag: number;
}) {
  const { onAccent } = useColors();
  const still = useReduceMotion();
  const animatedProps = useAnimatedProps(() => ({ strokeDashoffset: offset.get() - lag }));
  return (
    <AnimatedPath
      {...path}
      animatedProps={animatedProps}
      stroke={onAccent}
      strokeLinecap="round"
      strokeDasharray={still ? undefined : `${DASH}`}
      fill="none"
    />
  );
}
