/*
 * Draws the stacked sine waves inside the orb and keeps them moving. A state change eases the
 * shared height and speed to new targets, the frame callback adds to a common phase at the current
 * speed, and each OrbWave rebuilds its path from phase and height. With reduced motion the phase
 * stands still, but the height still changes.
 */
import { useEffect } from 'react';
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Path } from 'react-native-svg';

import { getColors } from '@/components/ravo/look';
import { type Wave, wavePath, WAVES } from '@/components/ravo/orb/shapes';
import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { RavoState } from '@/lib/ravo/types';

const AnimatedPath = Animated.createAnimatedComponent(Path);

const STRENGTHS: Record<RavoState, { amp: number; speed: number }> = {
  idle: { amp: 1, speed: 1 },
  preparing: { amp: 0.4, speed: 0.6 },
  listening: { amp: 1.5, speed: 1.8 },
  thinking: { amp: 0.8, speed: 2.5 },
  speaking: { amp: 1.3, speed: 1.4 },
};
const waveAmpSpeed = (state: RavoState) => STRENGTHS[state];

/** The waves of the orb: high and quick while somebody speaks. */
export function OrbWaves({ state }: { state: RavoState }) {
  const still = useReduceMotion();
  // A running sum instead of elapsed time multiplied by speed: a change of speed then alters only
  // the pace from here on and does not make the waves leap.
  const phase = useSharedValue(0);
  const amp = useSharedValue(1);
  const speed = useSharedValue(1);
  useEffect(() => {
    const next = waveAmpSpeed(state);
    amp.set(withTiming(next.amp, { duration: 350 }));
    speed.set(withTiming(next.speed, { duration: 350 }));
  }, [state, amp, speed]);

  useDecorativeFrame((ms) => {
    'worklet';
    // `ms` is the time since the last frame: 20 ms at speed 2.5 adds 0.05.
    phase.set(phase.get() + (ms / 1000) * speed.get());
  }, !still);

  const colors = getColors(state);
  return WAVES.map((wave) => (
    <OrbWave key={wave.y} wave={wave} stroke={colors[wave.color]} phase={phase} amp={amp} />
  ));
}

interface OrbWaveProps {
  wave: Wave;
  stroke: string;
  phase: SharedValue<number>;
  amp: SharedValue<number>;
}

function OrbWave({ wave, stroke, phase, amp }: OrbWaveProps) {
  // Reads the shared values inside the worklet, so a new frame changes the path without rendering
  // the component again.
  const animatedProps = useAnimatedProps(() => ({ d: wavePath(wave, phase.get(), amp.get()) }));
  return (
    <AnimatedPath
      animatedProps={animatedProps}
      stroke={stroke}
      strokeWidth={wave.width}
      strokeOpacity={wave.opacity}
      strokeLinecap="round"
      fill="none"
    />
  );
}
