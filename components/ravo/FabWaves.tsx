import Animated, { type SharedValue, useAnimatedProps, useSharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const AnimatedPath = Animated.createAnimatedComponent(Path);

/** Dash offset per millisecond. */
const SPEED = 0.15625;
/** Length of a dash and of the gap after it. Each is as long as a whole wave. */
const DASH = 200;

/** `ahead` shifts the dashes against each other, so that at least one wave is always visible. */
const WAVES = [
  { d: 'M0 16 Q50 4 100 16 T200 16', strokeWidth: 7, strokeOpacity: 0.95, ahead: 0 },
  { d: 'M0 30 Q50 42 100 30 T200 30', strokeWidth: 6, strokeOpacity: 0.6, ahead: 50 },
  { d: 'M0 44 Q50 54 100 44 T200 44', strokeWidth: 5, strokeOpacity: 0.35, ahead: 100 },
];

interface Props {
  width: number;
  height: number;
  /** Whether the user sees the button. */
  inFront?: boolean;
  /** A worklet. While it returns true the waves do not move, since something else is shown in their place. */
  isHidden?: () => boolean;
}

/** White waves that scroll sideways. With reduced motion they are complete and stand still. */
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
    // The view box has room for the waves' round ends, and the drawing is stretched to the given size.
    <Svg width={width * 1.2} height={height} viewBox="-4 0 208 60" preserveAspectRatio="none" aria-hidden>
      {WAVES.map((wave) => (
        <Wave key={wave.d} {...wave} offset={still ? null : offset} />
      ))}
    </Svg>
  );
}

type WaveProps = (typeof WAVES)[number] & { offset: SharedValue<number> | null };

function Wave({ offset, ahead, ...path }: WaveProps) {
  const animatedProps = useAnimatedProps(() => ({ strokeDashoffset: offset ? offset.get() - ahead : 0 }));
  return (
    <AnimatedPath
      {...path}
      animatedProps={animatedProps}
      stroke="#ffffff"
      strokeLinecap="round"
      strokeDasharray={DASH}
      fill="none"
    />
  );
}
