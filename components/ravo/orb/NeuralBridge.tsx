/*
 * Draws three curved SVG lines whose dashes travel along them, with colour, strength, pace and
 * direction chosen by the conversation state. NeuralBridge owns a clock in milliseconds and an
 * opacity as shared values and passes both to its lines, which derive their animated props from
 * them without a React render. With reduced motion the frame callback is switched off and the
 * clock stops, while colour and opacity still follow the state.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { BRAND } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { RavoState } from '@/lib/ravo/types';

const AnimatedPath = Animated.createAnimatedComponent(Path);

const WIDTH = 50;
const HEIGHT = 160;
const TOTAL_LEN = 208;
/**
 * One dash of 62.4 and a gap of 145.6 add up to 208, so an offset moved by any multiple of
 * TOTAL_LEN looks the same.
 */
const DASH = `${TOTAL_LEN * 0.3} ${TOTAL_LEN * 0.7}`;
const LINES = [
  { x: 12, bend: 10 },
  { x: 25, bend: -8 },
  { x: 38, bend: 12 },
];

type Flow = 'flow' | 'sweep' | 'reverse';

interface Look {
  color: string;
  opacity: number;
  /**
   * Milliseconds per run of the dashes. It is used as a divisor, so it must not be 0.
   */
  cycle: number;
  flow: Flow;
}

const LOOKS: Record<RavoState, Look> = {
  idle: { color: BRAND[0], opacity: 0.1, cycle: 4000, flow: 'flow' },
  preparing: { color: BRAND[0], opacity: 0.1, cycle: 2000, flow: 'flow' },
  listening: { color: '#f87171', opacity: 0.6, cycle: 2000, flow: 'flow' },
  thinking: { color: '#4ade80', opacity: 0.5, cycle: 1200, flow: 'sweep' },
  speaking: { color: '#4ade80', opacity: 0.6, cycle: 2000, flow: 'reverse' },
};

/** The dash offset of a line at `part` (0 to 1) of its cycle. `side` mirrors the right bridge. */
export function dashOffset(flow: Flow, part: number, side: 1 | -1): number {
  'worklet';
  // Falls from 208 at part 0 to 0 at 0.5 and climbs back to 208, so the dash turns round instead
  // of jumping.
  if (flow === 'sweep') return Math.abs(part - 0.5) * 2 * TOTAL_LEN;
  // Runs from 208 to -208 on the left side, which is two full dash patterns; the wrap from part 1
  // to 0 is therefore invisible.
  const down = side * TOTAL_LEN * (1 - 2 * part);
  return flow === 'flow' ? down : -down;
}

interface BridgeProps {
  direction: 'left' | 'right';
  state: RavoState;
}

/** Animated lines beside the orb that seem to carry the words to Ravo and back. */
export function NeuralBridge({ direction, state }: BridgeProps) {
  const still = useReduceMotion();
  const side = direction === 'left' ? 1 : -1;
  const look = LOOKS[state];
  const time = useSharedValue(0);
  const opacity = useSharedValue(0.1);
  useEffect(() => {
    opacity.set(withTiming(look.opacity, { duration: 300 }));
  }, [look, opacity]);

  useDecorativeFrame((ms) => {
    'worklet';
    time.set(time.get() + ms);
  }, !still);

  return (
    <View aria-hidden style={styles.bridge}>
      <Svg width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        {LINES.map((line, index) => (
          <BridgeLine key={index} {...line} {...{ index, side, look, time, opacity }} />
        ))}
      </Svg>
    </View>
  );
}

interface LineProps {
  x: number;
  bend: number;
  index: number;
  side: 1 | -1;
  look: Look;
  time: SharedValue<number>;
  opacity: SharedValue<number>;
}

function BridgeLine({ x, bend, index, side, look: { color, cycle, flow }, time, opacity }: LineProps) {
  const d = `M${x},0 C${x + bend * side},56 ${x - bend * side},104 ${x},${HEIGHT}`;
  const partNow = () => {
    'worklet';
    // Each line runs 400 ms ahead of the one before: in a cycle of 1200, a third of the way.
    return ((time.get() + 400 * index) % cycle) / cycle;
  };
  const pulse = (part: number) => {
    'worklet';
    // The bracket swings between 0 and 1, so `opacity` is the peak. A whole sine turn per cycle
    // keeps the wrap smooth.
    return opacity.get() * (0.5 + 0.5 * Math.sin(2 * Math.PI * part + index));
  };
  // The wide stroke has no dashes, so the whole curve stays faintly visible between them.
  const glow = useAnimatedProps(() => ({ strokeOpacity: 0.3 * pulse(partNow()) }));
  const dash = useAnimatedProps(() => {
    const part = partNow();
    return { strokeOpacity: pulse(part), strokeDashoffset: dashOffset(flow, part, side) };
  });
  const line = { d, stroke: color, strokeLinecap: 'round', fill: 'none' } as const;
  return (
    <>
      <AnimatedPath {...line} strokeWidth={4} animatedProps={glow} />
      <AnimatedPath {...line} strokeWidth={1.5} strokeDasharray={DASH} animatedProps={dash} />
    </>
  );
}

const styles = StyleSheet.create({ bridge: { width: WIDTH, height: HEIGHT, pointerEvents: 'none' } });
