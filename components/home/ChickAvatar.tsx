/*
 * Draws a round avatar from vector shapes in a square of 100 by 100 units, so one set of
 * coordinates serves every size. The gradients are defined first and the shapes refer to them by
 * id. Later shapes cover earlier ones, which is what places the chick inside the egg. The drawing
 * is hidden from screen readers.
 */
import { useId } from 'react';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Stop,
  Text,
} from 'react-native-svg';

import { AppFonts } from '@/constants/theme';

/**
 * Used twice: in a darker colour behind the head as the far wall of the egg, and with the gradient
 * in front of it as the near wall. The jagged upper edge between y 59 and 65 is the crack.
 */
const SHELL =
  'M23 62 L29 59 L35 65 L41 59 L47 65 L53 59 L59 65 L65 59 L71 65 L78 60 C79 80 69 93 50.5 93 C32 93 22 80 23 62 Z';
/**
 * The broken top, with its jagged edge downwards. It is drawn after the head and tilted by 8
 * degrees to the left, so it sits on the chick like a hat.
 */
const CAP = 'M33 24 C33 9 67 9 67 24 L61.5 20.5 L56 26 L50 20.5 L44 26 L38.5 20.5 Z';

/** A chick in its egg, for people without a picture. The shell carries their initial. */
export function ChickAvatar({ letter, size = 68 }: { letter: string; size?: number }) {
  // In the browser, the ids of gradients must be unique on the whole page.
  const id = useId();
  // One id serves all three gradients, since the prefixes tell them apart. The names on the left
  // must keep the order of the list, or shapes would take the wrong fill.
  const [glow, head, shell] = ['glow', 'head', 'shell'].map((part) => `${part}${id}`);
  // At the default size of 68 a unit is 0.68 points, so the letter's font size of 19 becomes about
  // 13. Moving a shape up or down in this list changes what it covers: the letter must stay after
  // the front shell.
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100" aria-hidden>
      <Defs>
        <RadialGradient id={glow} cx="50%" cy="38%" r="60%">
          <Stop offset="0" stopColor="#ffffff" stopOpacity={0.34} />
          <Stop offset="1" stopColor="#ffffff" stopOpacity={0.14} />
        </RadialGradient>
        <RadialGradient id={head} cx="42%" cy="34%" r="68%">
          <Stop offset="0" stopColor="#ffe680" />
          <Stop offset="0.55" stopColor="#ffd94d" />
          <Stop offset="1" stopColor="#f5a623" />
        </RadialGradient>
        <LinearGradient id={shell} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#fffdf7" />
          <Stop offset="0.6" stopColor="#f7edda" />
          <Stop offset="1" stopColor="#e8d8bd" />
        </LinearGradient>
      </Defs>
      <Circle cx={50} cy={50} r={49} fill={`url(#${glow})`} />
      <Ellipse cx={50} cy={88} rx={30} ry={6} fill="#000000" opacity={0.1} />

      <Path d={SHELL} y={-2} fill="#cbb68f" />
      <Path
        d="M66 22 C71 19 74 14 70 11 C68 9.5 65.5 12 67.5 13.5"
        fill="none"
        stroke="#f5b731"
        strokeWidth={2.6}
        strokeLinecap="round"
      />
      <Circle cx={50} cy={42} r={24} fill={`url(#${head})`} />
      <G fill="#ffb3a0" opacity={0.75}>
        <Circle cx={36.5} cy={45} r={3.6} />
        <Circle cx={63.5} cy={45} r={3.6} />
      </G>
      <G fill="#3b2f2f">
        <Circle cx={41.5} cy={38} r={3.3} />
        <Circle cx={58.5} cy={38} r={3.3} />
      </G>
      <G fill="#ffffff">
        <Circle cx={42.6} cy={36.8} r={1.1} />
        <Circle cx={59.6} cy={36.8} r={1.1} />
      </G>
      <Path d="M45.5 43 H54.5 L50 49 Z" fill="#f07f1f" />
      <Path d="M45.5 43 Q50 40.6 54.5 43 L50 45.6 Z" fill="#ff9838" />
      <G transform="rotate(-8 50 18)">
        <Path d={CAP} fill={`url(#${shell})`} stroke="#e0cfae" strokeWidth={0.6} strokeLinejoin="round" />
      </G>

      <Path d={SHELL} fill={`url(#${shell})`} />
      <G fill="none" strokeLinecap="round">
        <Path d="M29 70 C29.5 77 32 82 35.5 85.5" stroke="#ffffff" strokeWidth={2.6} opacity={0.9} />
        <Path d="M71 67 L69 71.5 L71.5 74.5 M66 66 L65 69" stroke="#d8c39c" strokeWidth={0.9} />
      </G>
      <Text
        x={50}
        y={86.5}
        textAnchor="middle"
        fontFamily={AppFonts.bold}
        fontSize={19}
        fontWeight="bold"
        fill="#a9834f"
      >
        {letter}
      </Text>
    </Svg>
  );
}
