/*
 * Draws the update icon as a vector that scales with `size` and takes all its shades from one
 * `color`, by varying the opacity.
 */
import Svg, { Circle, Path } from 'react-native-svg';

import { TOP_NOTICE_FG } from '@/components/overlays/TopNoticeBanner';

/** An arrow that points up, in a circle: the icon for a newer version. */
export function UpdateBadgeIcon({ size = 20, color = TOP_NOTICE_FG }: { size?: number; color?: string }) {
  // Shared by the arrow and the line under it. The second path sets `strokeOpacity` in addition,
  // which makes it fainter than the arrow.
  const line = { stroke: color, strokeWidth: 1.9, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
      <Circle
        cx={12}
        cy={12}
        r={11}
        fill={color}
        fillOpacity={0.12}
        stroke={color}
        strokeOpacity={0.4}
        strokeWidth={1.2}
      />
      <Path d="M12 15V7.5M8.5 11L12 7.5L15.5 11" {...line} />
      <Path d="M8.5 17.6H15.5" {...line} strokeOpacity={0.5} />
    </Svg>
  );
}
