import Animated, { type SharedValue, useAnimatedProps, useSharedValue } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const AnimatedPath = Animated.createAnimatedComponent(Path);

/** Dash offset per millisecond. */
const SPEED = 0.15625;
/** A dash covers a whole wave, and so does the gap after it. */
const DASH = 200;

/** Each runs ahead of the one above, so that the button is never empty. */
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

/** White waves that scroll sideways. With reduced motion they stand still and whole. */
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
    // Wider than the waves by their round ends, and stretched to the height of the button's words.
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
