/*
 * Draws a white outline of a fork and a knife, scaled from a 28 by 28 grid to the requested size.
 */
import Svg, { Path } from 'react-native-svg';

/**
 * The middle tine runs on down to y 25 as the handle.
 */
const FORK = 'M9.5 3 V25 M6 3 V9.5 Q6 13 9.5 13 Q13 13 13 9.5 V3';
const KNIFE = 'M19 25 V3 Q23.5 7 22.5 15.5 H19';

/** Stands in for a meal's photo. */
export function CutleryIcon({ size = 44 }: { size?: number }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 28 28" aria-hidden>
      <Path
        d={`${FORK} ${KNIFE}`}
        fill="none"
        stroke="#ffffff"
        strokeOpacity={0.85}
        strokeWidth={1.8}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
