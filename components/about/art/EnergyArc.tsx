/*
 * Draws two arcs on the same circle, a full track and a shorter accent arc above it, with arc()
 * supplying both paths.
 */
import Svg, { Circle, Defs, Path } from 'react-native-svg';

import { arc } from '@/components/about/art/geometry';
import { Diagonal } from '@/components/about/art/palette';

const CENTRE = { x: 44, y: 44 };
/**
 * Shared by both arcs so that they overlap exactly. The track spans 45 to 315, 270 degrees; the
 * accent ends at 261, and 216 / 270 is 0.8.
 */
const stroke = { fill: 'none', strokeWidth: 7, strokeLinecap: 'round' } as const;

/** A gauge at 80 %, open to the right. */
export function EnergyArc({ accent, track }: { accent: string; track: string }) {
  return (
    <Svg aria-hidden width={88} height={88}>
      <Defs>
        <Diagonal
          id="energyGrad"
          colors={[
            [0, accent, 0.55],
            [1, accent],
          ]}
        />
      </Defs>
      <Path d={arc(CENTRE, 34, 45, 315)} stroke={track} {...stroke} />
      <Path d={arc(CENTRE, 34, 45, 261)} stroke="url(#energyGrad)" {...stroke} />
      <Circle cx={44} cy={44} r={3} fill={accent} fillOpacity={0.25} />
    </Svg>
  );
}
