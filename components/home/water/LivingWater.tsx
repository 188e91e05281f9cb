/*
 * Draws the moving water of the cup as SVG shapes, stacked from back to front. `useWaterMotion`
 * turns the day's status into one set of shared values, and `LivingWater` spreads that set over
 * the small parts below it. Each part reads the values it needs inside `useAnimatedProps`, so a
 * frame changes the shapes without a new React rendering. The order in the JSX is the order of
 * drawing: water inside the glass, then `children`, then the drop and the sparks.
 */
import type { ReactNode } from 'react';
import Animated, { useAnimatedProps } from 'react-native-reanimated';
import { Circle, Ellipse, Path, Rect } from 'react-native-svg';

import {
  behind,
  type Bubble,
  bubbleAt,
  shimmerX,
  sparkAt,
  surfaceOf,
  wavePath,
} from '@/components/home/water/cup-motion';
import { useWaterMotion, type WaterMotion } from '@/components/home/water/useWaterMotion';
import { CupLayer, InGlass, type WaterColors } from '@/components/ui/cup-parts';
import { CUP_CENTER_X } from '@/lib/water/cup-geometry';
import type { HydrationStatus } from '@/lib/water/hydration';

/**
 * `animatedProps` works only on components wrapped like this. They are made once for the module,
 * because a new component type at each rendering would mount the shapes again.
 */
const AnimatedPath = Animated.createAnimatedComponent(Path);
const AnimatedRect = Animated.createAnimatedComponent(Rect);
const AnimatedCircle = Animated.createAnimatedComponent(Circle);
const AnimatedEllipse = Animated.createAnimatedComponent(Ellipse);

const WHITE = '#ffffff';
const GOLD = '#fde68a';

/**
 * `x` is also the React key, so no two bubbles may share it.
 */
const BUBBLES: Bubble[] = [
  { x: 24, speed: 0.045, offset: 0.1, r: 1.5 },
  { x: 40, speed: 0.06, offset: 0.55, r: 2.1 },
  { x: 54, speed: 0.075, offset: 0.8, r: 1.3 },
];
/**
 * The order counts: the index goes to `sparkAt`, which lights a later spark after the earlier
 * ones.
 */
const SPARKS = [
  { x: 26, y: 10 },
  { x: 40, y: 4 },
  { x: 54, y: 10 },
];

export interface WaterProps {
  /** Null while the day loads. */
  status: HydrationStatus | null;
  colors: WaterColors;
  inFront: boolean;
  /** Whether the user prefers reduced motion */
  still: boolean;
  /** Drawn in front of the water, but behind the drop and the sparks */
  children: ReactNode;
}

export function LivingWater({ status, colors, inFront, still, children }: WaterProps) {
  const motion = useWaterMotion({ status, inFront, still });
  return (
    <>
      <InGlass colors={colors}>
        {(fill) => (
          <>
            <Waves {...motion} fill={fill} light={colors[0]} />
            <Shimmer {...motion} />
            {BUBBLES.map((bubble) => (
              <CupBubble key={bubble.x} bubble={bubble} {...motion} />
            ))}
            <Ripple {...motion} />
          </>
        )}
      </InGlass>
      {children}
      <CupLayer>
        <Drop {...motion} color={colors[0]} />
        {SPARKS.map((place, index) => (
          <SparkDot key={place.x} {...place} index={index} spark={motion.spark} />
        ))}
      </CupLayer>
    </>
  );
}

/**
 * Ties the props of a part to the names in `WaterMotion`, so that renaming a value there fails to
 * compile here.
 */
type Part<Name extends keyof WaterMotion> = Pick<WaterMotion, Name>;

function Waves({
  level,
  phase,
  amplitude,
  fill,
  light,
}: Part<'level' | 'phase' | 'amplitude'> & { fill: string; light: string }) {
  // Both functions read the shared values directly: the library does not notice values that are read in a called
  // function.
  const front = useAnimatedProps(() => ({
    d: wavePath({ surface: surfaceOf(level.get()), amplitude: amplitude.get(), phase: phase.get() }),
  }));
  // The same wave passed through `behind`. It is drawn first, so the front wave covers it where
  // they overlap.
  const back = useAnimatedProps(() => ({
    d: wavePath(behind({ surface: surfaceOf(level.get()), amplitude: amplitude.get(), phase: phase.get() })),
  }));
  return (
    <>
      <AnimatedPath animatedProps={back} fill={light} opacity={0.5} />
      <AnimatedPath animatedProps={front} fill={fill} />
    </>
  );
}

function Shimmer({ level, phase }: Part<'level' | 'phase'>) {
  // The bar is 1.4 high and begins 0.6 above the surface, so 0.8 of it lies in the water. At a
  // level of 0.02 or less it is hidden.
  const props = useAnimatedProps(() => ({
    x: shimmerX(phase.get()),
    y: surfaceOf(level.get()) - 0.6,
    opacity: level.get() > 0.02 ? 0.85 : 0,
  }));
  return <AnimatedRect animatedProps={props} width={16} height={1.4} rx={0.7} fill={WHITE} />;
}

function CupBubble({ bubble, level, phase }: Part<'level' | 'phase'> & { bubble: Bubble }) {
  // The opacity from `bubbleAt` multiplies with the fixed `fillOpacity`: 0.7 appears as 0.56.
  const props = useAnimatedProps(() => bubbleAt(bubble, phase.get(), surfaceOf(level.get())));
  return <AnimatedCircle animatedProps={props} r={bubble.r} fill={WHITE} fillOpacity={0.8} />;
}

function Ripple({ level, rippleR, rippleOpacity }: Part<'level' | 'rippleR' | 'rippleOpacity'>) {
  // The ring is flattened to look level with the water: a radius of 10 gives a height radius of
  // 2.8. A radius of 1 would give 0.28, which is raised to 0.5.
  const props = useAnimatedProps(() => ({
    cy: surfaceOf(level.get()),
    rx: rippleR.get(),
    ry: Math.max(0.5, rippleR.get() * 0.28),
    opacity: rippleOpacity.get(),
  }));
  return (
    <AnimatedEllipse animatedProps={props} cx={CUP_CENTER_X} fill="none" stroke={WHITE} strokeWidth={1.2} />
  );
}

function Drop({ dropY, color }: Part<'dropY'> & { color: string }) {
  // The drop shows only below -50, as y grows downwards: at -50 it is hidden, at -49 it is fully
  // visible.
  const props = useAnimatedProps(() => ({ cy: dropY.get(), opacity: dropY.get() > -50 ? 1 : 0 }));
  return <AnimatedCircle animatedProps={props} cx={CUP_CENTER_X} r={3} fill={color} />;
}

function SparkDot({ index, x, y, spark }: Part<'spark'> & { index: number; x: number; y: number }) {
  const props = useAnimatedProps(() => sparkAt(index, y, spark.get()));
  return <AnimatedCircle animatedProps={props} cx={x} fill={GOLD} />;
}
