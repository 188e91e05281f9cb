/*
 * Draws a white runner in one of two nearly equal poses and lets it bob at jogging pace. Runner
 * reads the session's beat and turns it into a phase, RunnerFigure picks the pose from that phase,
 * and RunnerSVG draws it. The bobbing comes from useBeat, which runs on its own timing and does
 * not read the phase.
 */
import { View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Ellipse, Path } from 'react-native-svg';

import { useBeat } from '@/components/jogging/useBeat';
import { type ReadableStore, useStore } from '@/lib/utils/store';

const WHITE = '#ffffff';
const LIMB = { stroke: WHITE, strokeLinecap: 'round', fill: 'none' } as const;

/** One of the two poses of a step. They differ only slightly. */
export function RunnerSVG({ pose, mirror }: { pose: 'a' | 'b'; mirror: boolean }) {
  // Pose b moves the curve of the torso right by one unit, so it ends at x = 32 instead of 31.
  // Head, arms and legs stay where they are.
  const shift = pose === 'b' ? 1 : 0;
  return (
    <View aria-hidden style={mirror && { transform: [{ scaleX: -1 }] }}>
      <Svg width={49} height={110} viewBox="0 0 66 148">
        <Ellipse cx={36} cy={14} rx={13} ry={14} fill={WHITE} />
        <Path d={`M35 27 Q${37 + shift} 54 ${31 + shift} 80`} {...LIMB} strokeWidth={17} />
        <Path d="M28 40 Q14 36 7 18" {...LIMB} strokeWidth={11} />
        <Path d="M38 42 Q50 48 58 63" {...LIMB} strokeWidth={11} />
        <Path d="M32 78 Q24 112 8 140" {...LIMB} strokeWidth={13} />
        <Path d="M32 78 Q50 108 58 140" {...LIMB} strokeWidth={13} />
      </Svg>
    </View>
  );
}

interface Props {
  /** Changes at each step. The two figures always have opposite values. */
  beatPhase: 0 | 1;
  mirror: boolean;
  active: boolean;
}

export function RunnerFigure({ beatPhase, mirror, active }: Props) {
  // Down and back take 116.55 + 216.45 = 333 ms together, which is one step at about 180 steps a
  // minute.
  const step = useBeat(active, { outMs: 116.55, backMs: 216.45, restMs: 300 });
  // A positive translateY points down, so the figure dips by 6 at the peak of the beat.
  const bob = useAnimatedStyle(() => ({ transform: [{ translateY: 6 * step.get() }] }));
  return (
    <Animated.View style={bob}>
      <RunnerSVG pose={active && beatPhase !== 0 ? 'b' : 'a'} mirror={mirror} />
    </Animated.View>
  );
}

/** Subscribes to the session's beat itself, so that a step renders only this figure. */
export function Runner({ beat, mirror, active }: { beat: ReadableStore<0 | 1> } & Omit<Props, 'beatPhase'>) {
  const phase = useStore(beat);
  // The mirrored runner gets the opposite phase. While active, phase 0 gives it pose b and the
  // other runner pose a.
  return <RunnerFigure beatPhase={mirror ? (phase === 0 ? 1 : 0) : phase} mirror={mirror} active={active} />;
}
