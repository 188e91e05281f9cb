import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';

import { chevron, CHEVRON_REST } from '@/components/home/deficit/StillChevrons';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const rest = { opacity: CHEVRON_REST };
/** Keyframes of a light that starts at this percentage of the time and is gone a quarter of the time later. */
const light = (from: number) => ({
  '0%': rest,
  [`${from}%`]: rest,
  [`${from + 5}%`]: { opacity: 1 },
  [`${from + 25}%`]: rest,
  '100%': rest,
});
const LIGHTS = [light(0), light(25), light(50)];
const loop = { animationTimingFunction: 'linear', animationIterationCount: 'infinite' } as const;

export interface ChevronsProps {
  color: string;
  inFront: boolean;
}

/** Three chevrons with a light that runs down, as a hint that there is more below. */
export function Chevrons({ color, inFront }: ChevronsProps) {
  const moves = !useReduceMotion() && inFront;
  return (
    <View style={chevron.column}>
      {LIGHTS.map((flash, place) => (
        <Animated.View
          key={place}
          style={[
            chevron.corner,
            { borderColor: color, ...rest },
            moves && { ...loop, animationName: flash, animationDuration: 1500 },
          ]}
        />
      ))}
    </View>
  );
}

const BEAT = {
  '0%': { transform: [{ scale: 0.97 }] },
  '50%': { transform: [{ scale: 1.05 }] },
  '100%': { transform: [{ scale: 0.97 }] },
};

export interface PulseProps {
  running: boolean;
  children: ReactNode;
}

export function Pulse({ running, children }: PulseProps) {
  const moves = !useReduceMotion() && running;
  return (
    <Animated.View style={moves && { ...loop, animationName: BEAT, animationDuration: 2400 }}>
      {children}
    </Animated.View>
  );
}
