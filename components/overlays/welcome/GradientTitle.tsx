import { useWindowDimensions } from 'react-native';
import Svg, { Defs, LinearGradient, Stop, Text } from 'react-native-svg';

import { AppFonts } from '@/constants/theme';

/** The largest font size, up to a limit, at which the title fits the window's width. */
const titleSize = (length: number, zh: boolean, width: number): number =>
  zh ? Math.min(34, (0.95 * width) / (0.74 * length)) : Math.min(40, (0.95 * width) / (0.58 * length));

/** One centred line, drawn as SVG because ordinary text cannot have a gradient. */
export function GradientTitle({ text, zh }: { text: string; zh: boolean }) {
  const { width } = useWindowDimensions();
  const size = titleSize(text.length, zh, width);
  return (
    <Svg width={width} height={1.6 * size} aria-hidden>
      <Defs>
        <LinearGradient id="welcomeTitle" x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#ffffff" />
          <Stop offset="0.55" stopColor="#fbe9ff" />
          <Stop offset="1" stopColor="#fde68a" />
        </LinearGradient>
      </Defs>
      <Text
        x={width / 2}
        y={1.05 * size}
        textAnchor="middle"
        fontFamily={AppFonts.xBold}
        fontSize={size}
        fill="url(#welcomeTitle)"
      >
        {text}
      </Text>
    </Svg>
  );
}
