/*
 * Draws a fixed portrait from vector shapes, clipped to a circle. The shapes use a grid of 46 by
 * 46 units, which the view box scales to the wanted size. Gradients and the clip are defined first
 * and then referred to by ids that belong to this one instance.
 */
import { useId } from 'react';
import Svg, { Circle, Defs, Ellipse, G, ClipPath, LinearGradient, Path, Stop } from 'react-native-svg';

import { BRAND } from '@/constants/theme';

/** The portrait shown with messages of the clinic. */
export function DietitianAvatar({ size = 46 }: { size?: number }) {
  // In the browser, ids must be unique on the whole page.
  const id = useId();
  // Definition and reference both get their id here, so they cannot drift apart. A part name alone
  // would clash as soon as two portraits are on a page.
  const named = (part: string) => `${part}-${id}`;
  // Despite its name, this also serves as the reference for the clip path.
  const fill = (part: string) => `url(#${named(part)})`;
  // Later shapes cover earlier ones, so their order matters: the large dark shape lies behind the
  // face, the fringe on top of it.
  return (
    <Svg width={size} height={size} viewBox="0 0 46 46" aria-hidden>
      <Defs>
        <LinearGradient id={named('ground')} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={BRAND[0]} />
          <Stop offset="1" stopColor={BRAND[1]} />
        </LinearGradient>
        <LinearGradient id={named('top')} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#57d9ab" />
          <Stop offset="1" stopColor="#2bb98a" />
        </LinearGradient>
        <ClipPath id={named('round')}>
          <Circle cx={23} cy={23} r={23} />
        </ClipPath>
      </Defs>
      <G clipPath={fill('round')}>
        <Circle cx={23} cy={23} r={23} fill={fill('ground')} />
        <Path d="M12.5 31 Q10.5 9 23 8.5 Q35.5 9 33.5 31 Z" fill="#3b2a2a" />
        <Path d="M8 46 Q9 34.5 19 33 H27 Q37 34.5 38 46 Z" fill={fill('top')} />
        <Path d="M19.6 28 H26.4 V33 Q23 36.6 19.6 33 Z" fill="#eebf9d" />
        <Ellipse cx={23} cy={21.5} rx={7.6} ry={8.6} fill="#f8d3b5" />
        <Path d="M15 21 Q15.4 12 23 12 Q30.6 12 31 21 Q28.6 15.8 21.5 15.6 Q17 16 15 21 Z" fill="#3b2a2a" />
        <Circle cx={20} cy={21.8} r={1} fill="#2c2020" />
        <Circle cx={26} cy={21.8} r={1} fill="#2c2020" />
        <Path
          d="M20.2 25.6 Q23 28 25.8 25.6"
          stroke="#b4574a"
          strokeWidth={1.1}
          strokeLinecap="round"
          fill="none"
        />
        <Path d="M28.6 41 Q28.4 37.2 32.4 37 Q32.4 41 28.6 41 Z" fill="#e3fbe9" />
      </G>
    </Svg>
  );
}
