import type { ReactNode } from 'react';
import Svg from 'react-native-svg';

interface Props {
  color: string;
  size: number;
  /** Of the lines */
  width?: number;
  children: ReactNode;
}

/** A small drawing of lines with round ends, on a canvas of 24 by 24. The words beside it tell what it means. */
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
