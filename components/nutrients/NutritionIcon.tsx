/*
 * Draws a nutrient's icon as an SVG: the strokes listed under its key become one path each, all in
 * the same colour, scaled from a 24 by 24 grid to the wanted size.
 */
import Svg, { Path } from 'react-native-svg';

import { DRAWINGS, type Stroke } from '@/components/nutrients/drawings';

interface Props {
  /** The key of a nutrient. Anything else is a plain circle. */
  name: string;
  size?: number;
  color?: string;
}

const OTHER: Stroke[] = [{ path: 'M12 3a9 9 0 1 0 0 18a9 9 0 1 0 0-18z', width: 1.5, fill: 0.1 }];
/**
 * Widened to string keys so that any name can be looked up. The check for an own key matters here:
 * "constructor" would otherwise find an inherited function.
 */
const drawings: Readonly<Record<string, readonly Stroke[]>> = DRAWINGS;

export function NutritionIcon({ name, size = 20, color = '#666' }: Props) {
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      {(Object.hasOwn(drawings, name) ? drawings[name] : OTHER).map(({ path, width, opacity, fill }) => (
        <Path
          key={path}
          d={path}
          stroke={color}
          strokeWidth={width}
          strokeOpacity={opacity}
          strokeLinecap="round"
          strokeLinejoin="round"
          fill={fill ? color : 'none'}
          fillOpacity={fill}
          fillRule="evenodd"
        />
      ))}
    </Svg>
  );
}
