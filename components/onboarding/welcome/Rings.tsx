/*
 * Draws a square emblem of 200 by 200 units around the centre (100, 100) and scales it to the
 * requested size. Two tables describe the rings and the dots, and the main component paints them
 * from back to front: dashed lines, faint tracks, moving arcs, centre, dots and small corner
 * marks. Each arc has its own shared value, which moves a dash along the circle without rendering
 * React again. With reduced motion the arcs stand still, partly on their way.
 */
import { useEffect } from 'react';
import Animated, {
  Easing,
  useAnimatedProps,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Line, Path } from 'react-native-svg';

import { fade, OnDark } from '@/constants/theme';

/**
 * Created once for the module, because a new component type on each render would remount the
 * circles and restart their animation.
 */
const AnimatedCircle = Animated.createAnimatedComponent(Circle);

const PINK = '#f472b6';
const GREEN = '#34d399';
const WHITE = '#ffffff';

interface Ring {
  /**
   * Also the key of the ring, so each ring needs a different colour.
   */
  color: string;
  radius: number;
  /** Width of the faint track */
  track: number;
  stroke: number;
  /** Length of the moving arc, as a share of the ring */
  arc: number;
  /** Duration of one round, in ms */
  cycle: number;
}

/**
 * A track spreads evenly to both sides of its radius: 62 to 82, 47 to 61 and 31 to 41. The tracks
 * therefore do not touch, and a wider track or another radius has to respect the neighbours. The
 * unequal cycles keep the arcs from moving in step.
 */
const RINGS: Ring[] = [
  { color: OnDark.accent, radius: 72, track: 20, stroke: 3.5, arc: 0.68, cycle: 17_300 },
  { color: PINK, radius: 54, track: 14, stroke: 2.8, arc: 0.52, cycle: 16_100 },
  { color: GREEN, radius: 36, track: 10, stroke: 2.2, arc: 0.4, cycle: 5_600 },
];

/**
 * Joined dots get a dashed line to the centre, with their colour as its key, so only one dot per
 * colour may be joined. The dots themselves use x as their key, so no two may share it.
 */
const DOTS = [
  { color: OnDark.accent, x: 165, y: 55, r: 4.5, opacity: 0.85, joined: true },
  { color: OnDark.accent, x: 30, y: 128, r: 3, opacity: 0.6 },
  { color: PINK, x: 42, y: 62, r: 4, opacity: 0.8, joined: true },
  { color: PINK, x: 158, y: 140, r: 3, opacity: 0.55 },
  { color: GREEN, x: 112, y: 176, r: 3.5, opacity: 0.75, joined: true },
  { color: GREEN, x: 88, y: 22, r: 2.5, opacity: 0.5 },
];

/** Three rings around one centre, with a moving arc on each. */
export function Rings({ size }: { size: number }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 200 200" fill="none" aria-hidden>
      {DOTS.filter(({ joined }) => joined).map(({ color, x, y }) => (
        <Line
          key={color}
          x1={x}
          y1={y}
          x2={100}
          y2={100}
          stroke={color}
          strokeOpacity={0.3}
          strokeDasharray="2 3"
        />
      ))}
      {RINGS.map((ring) => (
        <Circle
          key={ring.color}
          cx={100}
          cy={100}
          r={ring.radius}
          stroke={ring.color}
          strokeOpacity={0.1}
          strokeWidth={ring.track}
        />
      ))}
      {RINGS.map((ring) => (
        <Arc key={ring.color} {...ring} />
      ))}
      <Circle cx={100} cy={100} r={18} fill={fade(WHITE, 0.05)} />
      <Circle cx={100} cy={100} r={5} fill={fade(WHITE, 0.25)} />
      {DOTS.map(({ color, x, y, r, opacity }) => (
        <Circle key={`${x}`} cx={x} cy={y} r={r} fill={color} fillOpacity={opacity} />
      ))}
      <Circle cx={16} cy={18} r={6} fill={fade(OnDark.accent, 0.18)} />
      <Path d="M13 19.5H14.5V16.5H17.5V19.5H19" stroke={OnDark.accent} strokeWidth={1} />
      <Circle cx={184} cy={182} r={6} fill={fade(GREEN, 0.18)} />
      <Path d="M181.5 181L184 183.5L186.5 181" stroke={GREEN} strokeWidth={1} />
      <Circle cx={184} cy={18} r={5} fill={fade(PINK, 0.18)} />
      <Circle cx={184} cy={18} r={1.5} fill={PINK} />
    </Svg>
  );
}

/** An arc that grows from the top of its ring, moves around once and disappears at the top. */
function Arc({ color, radius, stroke, arc, cycle }: Ring) {
  const still = useReducedMotion();
  const around = 2 * Math.PI * radius;
  // Progress of one round, from 0 to 1. At 0 no arc would be visible, so the still version stands
  // at 0.6, where the arcs are drawn out.
  const travelled = useSharedValue(still ? 0.6 : 0);
  useEffect(() => {
    if (still) return;
    // Repeats without end and jumps from 1 back to 0. The jump is not noticeable because the arc
    // is off the ring at both values.
    travelled.set(withRepeat(withTiming(1, { duration: cycle, easing: Easing.linear }), -1));
  }, [travelled, still, cycle]);
  const dash = arc * around;
  // The offset slides the dash from just before the start of the circle to just past its end. With
  // radius 72 the circle is about 452 long and the dash 308: the offset runs from 308 through -148
  // at 0.6 to -452. The gap in the dash pattern is as long as the circle, so a second dash never
  // shows.
  const animatedProps = useAnimatedProps(() => ({
    strokeDashoffset: dash - travelled.get() * (dash + around),
  }));
  // A circle's outline starts at the right, so a quarter turn back moves the start of the arc to
  // the top.
  return (
    <AnimatedCircle
      animatedProps={animatedProps}
      cx={100}
      cy={100}
      r={radius}
      transform="rotate(-90 100 100)"
      stroke={color}
      strokeOpacity={0.95}
      strokeWidth={stroke}
      strokeLinecap="round"
      strokeDasharray={`${dash} ${around}`}
    />
  );
}
