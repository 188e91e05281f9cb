/*
 * Draws three gender icons, each as a single SVG path on a canvas that `Drawing` sets up with the
 * colour, size and line width.
 */
import type { ReactNode } from 'react';
import Svg, { Path } from 'react-native-svg';

interface Props {
  color: string;
  size?: number;
}

/** An icon on a canvas of 40 by 40 units. Its lines have the same width at every size. */
function Drawing({ color, size = 40, width, children }: Props & { width: number; children: ReactNode }) {
  // The canvas is scaled by size / 40, so the line width is scaled the other way first: 2.5 at
  // size 20 becomes 5 units, drawn as 2.5.
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 40 40"
      fill="none"
      stroke={color}
      strokeWidth={(width * 40) / size}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden
    >
      {children}
    </Svg>
  );
}

/**
 * Two half circles, because an arc that ends where it starts is not drawn.
 */
const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}A${r} ${r} 0 1 1 ${x + r} ${y}A${r} ${r} 0 1 1 ${x - r} ${y}Z`;

export const GenderIconMale = (props: Props) => (
  <Drawing {...props} width={2.5}>
    <Path d={`${circle(16.5, 23.5, 9.5)}M23.5 16.5L33 7M25 7H33V15`} />
  </Drawing>
);

export const GenderIconFemale = (props: Props) => (
  <Drawing {...props} width={2.5}>
    <Path d={`${circle(20, 15, 9.5)}M20 24.5V36M14.5 30.5H25.5`} />
  </Drawing>
);

export const GenderIconNonbinary = (props: Props) => (
  <Drawing {...props} width={2.2}>
    <Path d={`${circle(20, 20, 7)}M15 15L7 7M7 13V7H13M25 15L33 7M27 7H33V13M20 27V36.5M15.5 32H24.5`} />
  </Drawing>
);
