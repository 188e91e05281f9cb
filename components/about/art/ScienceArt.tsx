/*
 * Draws four hexagons with a circle on every corner, surrounded by a ring of 48 ticks, with a
 * pulse line behind them and a tick badge at the lower right. The hexagon centres pass through
 * corners, which feeds both the outlines and the corner circles, so lines and circles always meet.
 * Outlines are painted before the circles, whose card-coloured border separates them from the
 * lines.
 */
import Svg, { Circle, Defs, Line, Path } from 'react-native-svg';

import { type Point, pointAt } from '@/components/about/art/geometry';
import { Diagonal, Glow, GREEN, paletteOf, SKY } from '@/components/about/art/palette';

const CENTRE = { x: 100, y: 100 };
/**
 * The distance between opposite flat sides of a hexagon with radius 17, about 29.4. It has to
 * follow the radius used in corners.
 */
const ACROSS = 17 * Math.sqrt(3);
/**
 * The first entry must be the CENTRE object itself: the fill is chosen by identity, so an equal
 * copy of the point would lose the tinted middle.
 */
const HEXAGONS: Point[] = [
  CENTRE,
  { x: 100, y: 49 },
  { x: 100 - ACROSS, y: 74.5 },
  { x: 100 + ACROSS, y: 74.5 },
];
/**
 * Starting at -90 puts the first corner at the top, so the hexagons stand on a point. flatMap
 * passes this function an index as well; a second parameter added here would receive it.
 */
const corners = (centre: Point) =>
  Array.from({ length: 6 }, (_, corner) => pointAt(centre, 17, 60 * corner - 90));
const outline = (centre: Point) =>
  `M${corners(centre)
    .map(({ x, y }) => `${x} ${y}`)
    .join(' L')} Z`;

/** A drawing of a molecule inside a measuring dial. */
export function ScienceArt({ size = 178, dark = false }: { size?: number; dark?: boolean }) {
  const { start, end, line, card } = paletteOf(dark);
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 200 200">
      <Defs>
        <Diagonal
          id="sca_brand"
          colors={[
            [0, start],
            [1, end],
          ]}
        />
        <Diagonal
          id="sca_edge"
          colors={[
            [0, start],
            [1, SKY],
          ]}
        />
        <Glow
          id="sca_glow"
          colors={[
            [0, start, dark ? 0.22 : 0.14],
            [1, start, 0],
          ]}
        />
      </Defs>
      <Circle cx={100} cy={94} r={70} fill="url(#sca_glow)" />
      <Circle cx={100} cy={100} r={88} fill="none" stroke={line} strokeWidth={1} />
      <Circle cx={100} cy={100} r={72} fill="none" stroke="url(#sca_brand)" strokeWidth={1.6} />
      {Array.from({ length: 48 }, (_, tick) => {
        // Ticks are 7.5 degrees apart, so every fourth falls on a multiple of 30, which gives
        // twelve major ones.
        const major = tick % 4 === 0;
        // The outer ends all lie on radius 84 and the inner end sets the length: 8 for a major
        // tick, 4.5 for a minor one. The order of the array matches the names on the left.
        const [outer, inner] = [84, major ? 76 : 79.5].map((radius) => pointAt(CENTRE, radius, tick * 7.5));
        return (
          <Line
            key={tick}
            x1={outer.x}
            y1={outer.y}
            x2={inner.x}
            y2={inner.y}
            // SVG draws no gradient on horizontal or vertical lines, so the ticks have plain colours.
            stroke={major ? start : line}
            strokeWidth={major ? 1.4 : 0.9}
            strokeLinecap="round"
            opacity={major ? 0.9 : 0.7}
          />
        );
      })}
      <Path
        d="M48 128 H72 L80 116 L88 140 L96 122 L104 128 H152"
        fill="none"
        stroke={SKY}
        strokeWidth={1.6}
        strokeLinecap="round"
        strokeLinejoin="round"
        opacity={0.55}
      />
      {HEXAGONS.map((centre, index) => (
        <Path
          key={index}
          d={outline(centre)}
          fill={centre === CENTRE ? 'url(#sca_brand)' : 'none'}
          fillOpacity={0.1}
          stroke="url(#sca_edge)"
          strokeWidth={2}
          strokeLinejoin="round"
          opacity={0.95}
        />
      ))}
      {HEXAGONS.flatMap(corners).map(({ x, y }, node) => (
        <Circle key={node} cx={x} cy={y} r={3.2} fill="url(#sca_brand)" stroke={card} strokeWidth={1.2} />
      ))}
      <Circle cx={150} cy={150} r={15} fill={GREEN} stroke={card} strokeWidth={2.4} />
      <Path
        d="M143.6 150.4 l4.4 4.4 l8.4 -9.2"
        fill="none"
        stroke="#ffffff"
        strokeWidth={2.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
