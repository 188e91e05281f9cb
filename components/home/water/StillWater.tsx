/*
 * Puts the two waves on the screen as plain SVG paths, using the same wave functions and the same
 * half-transparent back wave as the animated cup.
 */
import { Path } from 'react-native-svg';

import { behind, CALM, surfaceOf, wavePath } from '@/components/home/water/cup-motion';
import { InGlass, type WaterColors } from '@/components/ui/cup-parts';

/** Draws the first picture of `LivingWater` without the animation library. */
export function StillWater({ level, colors }: { level: number; colors: WaterColors }) {
  // Level 0 puts the surface at y 129.5, and level 1 at 16.
  const front = { surface: surfaceOf(level), amplitude: CALM, phase: 0 };
  return (
    <InGlass colors={colors}>
      {(fill) => (
        <>
          <Path d={wavePath(behind(front))} fill={colors[0]} opacity={0.5} />
          <Path d={wavePath(front)} fill={fill} />
        </>
      )}
    </InGlass>
  );
}
