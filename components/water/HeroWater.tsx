/*
 * Draws the water inside the glass from the current scene, with the back wave first so that the
 * nearer, translucent ones lie over it. The waves and bubbles follow the store, while the light on
 * the surface runs on its own animation and takes only its height from the scene.
 */
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Circle, Path, Rect } from 'react-native-svg';

import { cupBubbles, type Scene, surfaceOf, waterPolys } from '@/components/water/hero-motion';
import { type ReadableStore, useStore } from '@/lib/utils/store';
import { CUP_FILL_STOPS } from '@/lib/water/cup-geometry';

const AnimatedRect = Animated.createAnimatedComponent(Rect);

const WHITE = '#ffffff';

interface Props {
  scene: ReadableStore<Scene>;
  /** Colour of the wave at the back. */
  color: string;
  moves: boolean;
}

/** Three waves with bubbles, and a light that runs along the surface. */
export function HeroWater({ scene, color, moves }: Props) {
  const now = useStore(scene);
  // An almost empty glass shows no water. This must stay below `useStore`, since hooks have to run
  // on every render.
  if (now.fill < 0.01) return null;
  const [front, middle, back] = waterPolys(now);
  return (
    <>
      <Path d={back} fill={color} />
      <Path d={middle} fill={CUP_FILL_STOPS[1]} opacity={0.45} />
      <Path d={front} fill="#bae6fd" opacity={0.55} />
      <Glint y={surfaceOf(now.fill) - 0.5} moves={moves} />
      {cupBubbles(now).map(({ id, ...bubble }) => (
        <Circle key={id} {...bubble} fill={WHITE} fillOpacity={0.75} />
      ))}
    </>
  );
}

function Glint({ y, moves }: { y: number; moves: boolean }) {
  // The light is 20 wide, so at -30 it spans -30 to -10 and starts left of the origin.
  const x = useSharedValue(-30);
  useEffect(() => {
    if (!moves) return;
    const across = withTiming(80, { duration: 3200, easing: Easing.inOut(Easing.cubic) });
    // Repeats without end and without reversing: after 3.2 seconds at 80 it jumps back to -30.
    // `ReduceMotion.Never` makes it ignore the system setting, so `moves` must already take that
    // setting into account.
    x.set(withRepeat(across, -1, false, undefined, ReduceMotion.Never));
    return () => {
      cancelAnimation(x);
      // The timing starts from the current value, so without this the next run would begin
      // wherever the last one stopped.
      x.set(-30);
    };
  }, [moves, x]);
  const props = useAnimatedProps(() => ({ x: x.get() }));
  return (
    <AnimatedRect animatedProps={props} y={y} width={20} height={1.5} rx={0.75} fill={WHITE} opacity={0.85} />
  );
}
