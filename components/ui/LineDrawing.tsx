import type { ReactNode } from 'react';
import Svg from 'react-native-svg';

interface Props {
  color: string;
  size: number;
  /** Line width on the canvas of 24 by 24 */
  width?: number;
  children: ReactNode;
}

/**
 * A small drawing of lines with round ends, on a canvas of 24 by 24. Screen readers skip it, so a text has to say the
 * same.
 */
export function LineDrawing({ color, size, width = 1.8, children }: Props) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={width}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden
    >
      {children}
    </Svg>
  );
}
