/*
 * Draws three rings around a heart, with twelve coloured dots on the middle ring and an arrow
 * running clockwise along the outer one. Positions on the rings come from pointAt and arc, which
 * share the same angles: 0 is on the right and angles grow clockwise. The rings, the glow and the
 * heart hold their own coordinates, so changing CENTRE alone would move just the dots and the
 * arrow.
 */
import Svg, { Circle, Defs, Path } from 'react-native-svg';

import { arc, pointAt } from '@/components/about/art/geometry';
import { AMBER, Diagonal, Glow, GREEN, paletteOf, PINK, SKY } from '@/components/about/art/palette';

const CENTRE = { x: 130, y: 100 };
/**
 * The angle at which the arrow ends, slightly above the right-hand side. The arc is given 360 +
 * END, that is 348, because arc compares its two angles: 348 - 100 is 248 and selects the long way
 * round, while -12 would select the short one.
 */
const END = -12;
const HEART =
  'M130 124 C118 116.5 107 108.5 107 98.5 C107 91.5 112 87 118.5 87 C125 87 129 92 130 99 ' +
  'C131 92 135 87 141.5 87 C148 87 153 91.5 153 98.5 C153 108.5 142 116.5 130 124 Z';

/**
 * The test for 4 comes first, so dot 0, which divides by both, is large. Dots 0, 4 and 8 get 5.4,
 * dots 3, 6 and 9 get 4, and the rest 3.2.
 */
const sizeOf = (dot: number) => (dot % 4 === 0 ? 5.4 : dot % 3 === 0 ? 4 : 3.2);

/** A drawing of the daily cycle around a heart. */
export function MissionCycleArt({ size = 240, dark = false }: { size?: number; dark?: boolean }) {
  const { start, end, faint } = paletteOf(dark);
  const colors = [GREEN, SKY, AMBER, PINK, start];
  const tip = pointAt(CENTRE, 80, END);
  // A quarter turn on from the radius is the direction of clockwise travel, here 78 degrees. The
  // arrow head reaches 9 forward along it and 6 to either side.
  const heading = END + 90;
  const head = [pointAt(tip, 9, heading), pointAt(tip, 6, heading + 90), pointAt(tip, 6, heading - 90)];
  const ringOpacity = dark ? 0.85 : 0.75;
  return (
    <Svg aria-hidden width={size} height={(size * 200) / 260} viewBox="0 0 260 200">
      <Defs>
        <Diagonal
          id="mca_core"
          colors={[
            [0, start],
            [1, end],
          ]}
        />
        <Diagonal
          id="mca_arc"
          colors={[
            [0, start, ringOpacity],
            [1, end, ringOpacity],
          ]}
        />
        <Glow
          id="mca_glow"
          colors={[
            [0, start, dark ? 0.5 : 0.32],
            [0.55, end, dark ? 0.22 : 0.14],
            [1, end, 0],
          ]}
        />
      </Defs>
      <Circle cx={130} cy={100} r={62} fill="url(#mca_glow)" />
      {[80, 66, 50].map((radius) => (
        <Circle key={radius} cx={130} cy={100} r={radius} fill="none" stroke={faint} strokeWidth={1} />
      ))}
      <Path
        d={arc(CENTRE, 80, 100, 360 + END)}
        fill="none"
        stroke="url(#mca_arc)"
        strokeWidth={2.4}
        strokeLinecap="round"
        opacity={0.9}
      />
      <Path
        d={`M${head.map(({ x, y }) => `${x} ${y}`).join(' L')} Z`}
        fill={dark ? 'rgba(192,132,252,0.55)' : 'rgba(118,75,162,0.5)'}
      />
      {Array.from({ length: 12 }, (_, dot) => {
        // Twelve steps of 30 degrees fill the circle, and -90 puts dot 0 at the top, at (130, 34).
        const { x, y } = pointAt(CENTRE, 66, dot * 30 - 90);
        const color = colors[dot % 5];
        return [
          <Circle key={`halo ${dot}`} cx={x} cy={y} r={sizeOf(dot) + 2.4} fill={color} fillOpacity={0.16} />,
          <Circle key={dot} cx={x} cy={y} r={sizeOf(dot)} fill={color} />,
        ];
      })}
      <Path
        d={HEART}
        fill="url(#mca_core)"
        stroke={dark ? 'rgba(255,255,255,0.35)' : 'rgba(255,255,255,0.5)'}
        strokeOpacity={0.5}
        strokeWidth={1}
      />
      <Circle cx={122} cy={94} r={3.2} fill="#ffffff" fillOpacity={dark ? 0.28 : 0.4} />
    </Svg>
  );
}
