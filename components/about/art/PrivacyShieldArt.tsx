/*
 * Draws a shield with a stack of disks, a padlock in front of it and a round tick badge at the
 * lower right, inside a dotted orbit. Everything lives in a square view box of 200, so size scales
 * width and height alike. Paint order creates the depth: glow and orbit first, then the shield,
 * the disks, the lock and finally the badge. The dark flag changes mostly opacities, while the
 * palette supplies the theme colours.
 */
import Svg, { Circle, Defs, Ellipse, G, Path, Rect } from 'react-native-svg';

import { pointAt } from '@/components/about/art/geometry';
import { Diagonal, Glow, GREEN, paletteOf, SKY } from '@/components/about/art/palette';

/**
 * Shared by the dashed ring and the dots on it, so they stay aligned. Both also use radius 78,
 * which is written out twice and has to change in both places.
 */
const ORBIT = { x: 100, y: 96 };
const SHIELD =
  'M100 30 C114 40 134 45.5 152 46 Q159 46.5 159 54 L159 92 C159 131 135 156 100 170.5 C65 156 41 131 41 92 L41 54 Q41 46.5 48 46 C66 45.5 86 40 100 30 Z';
/**
 * The shield's outline drawn again about 7 to 8 units further in, as a highlight. It is a separate
 * path, so a change to SHIELD's shape has to be repeated here.
 */
const INNER =
  'M100 38.5 C114 47 132 52 148 52.8 Q152 53 152 58 L152 92 C152 126 131 149 100 162.5 C69 149 48 126 48 92 L48 58 Q48 53 52 52.8 C68 52 86 47 100 38.5 Z';
/**
 * Listed from bottom to top, because later disks are painted over earlier ones. The y value is the
 * centre of a disk's upper face, and its wall hangs 12 lower, exactly the spacing, so the wall of
 * the disk at 130 ends on the face at 142. The side value is the wall's opacity, and 0 draws no
 * wall. The value 0.4 also selects the white rim by exact comparison, so changing it on the top
 * disk removes that rim.
 */
const DISKS = [
  { y: 142, opacity: 0.55, side: 0 },
  { y: 130, opacity: 0.75, side: 0.5 },
  { y: 118, opacity: 1, side: 0.4 },
];

/** A drawing of data behind a lock, on a shield. */
export function PrivacyShieldArt({ size = 178, dark = false }: { size?: number; dark?: boolean }) {
  // The card colour fills a disc of radius 18 behind the badge of radius 15, which leaves a border
  // 3 wide that sets the badge off from the shield.
  const { start, end, line, card } = paletteOf(dark);
  const edge = dark ? 0.95 : 0.85;
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 200 200">
      <Defs>
        <Diagonal
          id="psa_shieldGrad"
          colors={[
            [0, start],
            [1, end],
          ]}
        />
        <Diagonal
          id="psa_shieldStroke"
          colors={[
            [0, start, edge],
            [1, end, edge],
          ]}
        />
        <Glow
          id="psa_glow"
          colors={[
            [0, start, dark ? 0.5 : 0.34],
            [0.55, start, dark ? 0.18 : 0.12],
            [1, start, 0],
          ]}
        />
        <Glow
          id="psa_innerGlow"
          colors={[
            [0, '#ffffff', dark ? 0.22 : 0.3],
            [1, '#ffffff', 0],
          ]}
        />
        <Diagonal
          id="psa_diskGrad"
          colors={[
            [0, SKY, 0.95],
            [1, start, 0.9],
          ]}
        />
        <Diagonal
          id="psa_checkGrad"
          colors={[
            [0, '#4ade80'],
            [1, GREEN],
          ]}
        />
      </Defs>
      <Circle cx={100} cy={92} r={86} fill="url(#psa_glow)" />
      <Circle
        cx={ORBIT.x}
        cy={ORBIT.y}
        r={78}
        fill="none"
        stroke={line}
        strokeWidth={1}
        strokeDasharray="2 6"
        opacity={dark ? 0.8 : 0.7}
      />
      {Array.from({ length: 16 }, (_, dot) => {
        // Sixteen dots at 22.5 degrees close the circle. Subtracting 90 starts at the top: dot 0
        // is at (100, 18) and dot 4 at the right, (178, 96).
        const { x, y } = pointAt(ORBIT, 78, dot * 22.5 - 90);
        // Odd dots are small and faint, even ones larger and stronger, so the two kinds alternate;
        // an even count keeps this up where the circle closes.
        const [radius, opacity] = dot % 2 ? [1, dark ? 0.28 : 0.22] : [1.7, dark ? 0.5 : 0.42];
        return <Circle key={dot} cx={x} cy={y} r={radius} fill={start} fillOpacity={opacity} />;
      })}
      <Path
        d={SHIELD}
        fill="url(#psa_shieldGrad)"
        stroke="url(#psa_shieldStroke)"
        strokeWidth={2.5}
        strokeLinejoin="round"
      />
      <Path d={INNER} fill="url(#psa_innerGlow)" />

      <G opacity={0.95}>
        {DISKS.map(({ y, opacity, side }) => (
          <G key={y}>
            {side > 0 && (
              <Path
                d={`M80 ${y} V${y + 12} A20 6.5 0 0 0 120 ${y + 12} V${y} Z`}
                fill={end}
                fillOpacity={side}
              />
            )}
            <Ellipse
              cx={100}
              cy={y}
              rx={20}
              ry={6.5}
              fill="url(#psa_diskGrad)"
              fillOpacity={opacity}
              stroke={side === 0.4 ? 'rgba(255,255,255,0.6)' : 'none'}
            />
          </G>
        ))}
        <Circle cx={92} cy={117} r={1.6} fill={GREEN} />
      </G>

      <G opacity={0.95}>
        <Path
          d="M88 89 V80 A12 12 0 0 1 112 80 V89"
          fill="none"
          stroke="#ffffff"
          strokeWidth={5}
          strokeLinecap="round"
        />
        <Rect x={82} y={88} width={36} height={28} rx={6.5} fill="#ffffff" />
      </G>
      <G fill={dark ? '#6d28d9' : '#5b21b6'}>
        <Circle cx={100} cy={99} r={3.6} />
        <Path d="M98.8 101 L97.4 109 H102.6 L101.2 101 Z" />
      </G>

      <Circle cx={146} cy={148} r={18} fill={card} />
      <Circle cx={146} cy={148} r={15} fill="url(#psa_checkGrad)" />
      <Path
        d="M139.5 148.5 l4.6 4.6 l8.6 -9.4"
        fill="none"
        stroke="#ffffff"
        strokeWidth={3}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
