import { useDerivedValue, useSharedValue } from 'react-native-reanimated';

import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { useReduceMotion } from '@/hooks/useReduceMotion';

/** Dash offset per millisecond. */
const SPEED = 0.15625;
const DASH = 200;
/** The lower wave follows the upper one. */
const LAG = 30;

interface Props {
  width: number;
  height: number;
  /** Whether the user sees the button. */
  inFront?: boolean;
  /** A worklet. While it returns true the waves do not move, since something else is shown in their place. */
  isHidden?: () => boolean;
}

/** The logo's white waves, which scroll sideways. With reduced motion they stand still and whole. */
export function FabWaves({ width, height, inFront = true, isHidden }: Props) {
  const still = useReduceMotion();
  const upper = useSharedValue(DASH);
  const lower = useDerivedValue(() => Math.min(DASH, upper.get() + LAG));
  useDecorativeFrame((ms) => {
    'worklet';
    if (isHidden?.()) return;
    const next = upper.get() - ms * SPEED;
    upper.set(next < -DASH ? DASH : next);
  }, inFront && !still);
  return <TwoWaveMark bold width={width} height={height} dashOffsets={still ? undefined : [upper, lower]} />;
}
