/*
 * Draws a glass outline and two lines of water as SVG, the lower line thinner and fainter. The
 * paths use a 24-unit view box, so shape and strokes scale together with `size`.
 */
import Svg, { Path } from 'react-native-svg';

import { HYDRATION_COLORS } from '@/lib/water/hydration';

/** A glass of water. */
export function QuickWaterIcon({ size = 32, color = HYDRATION_COLORS.plain }) {
  const line = { stroke: color, fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Path d="M7 5 H17 L15.5 19 Q12 20 8.5 19 Z" {...line} strokeWidth={1.8} />
      <Path d="M8.2 13.5 Q10.1 12.3 12 13.5 T15.8 13.5" {...line} strokeWidth={1.4} opacity={0.8} />
      <Path d="M9 16 Q12 16.8 15 16" {...line} strokeWidth={1} opacity={0.35} />
    </Svg>
  );
}
