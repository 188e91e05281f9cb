import type { ReactElement } from 'react';
import { LinearGradient, RadialGradient, Stop } from 'react-native-svg';

import { Colors } from '@/constants/theme';

export const GREEN = '#22c55e';
export const SKY = '#0ea5e9';
export const AMBER = '#f59e0b';
export const PINK = '#ec4899';

/** Colours of the illustrations in the light or the dark theme. */
export const paletteOf = (dark: boolean) =>
  dark
    ? {
        start: Colors.dark.gradientStart,
        end: Colors.dark.gradientEnd,
        line: 'rgba(255,255,255,0.28)',
        faint: 'rgba(255,255,255,0.10)',
        surface: '#22252e',
        card: '#181a20',
      }
    : {
        start: Colors.light.gradientStart,
        end: Colors.light.gradientEnd,
        line: 'rgba(20,22,30,0.16)',
        faint: 'rgba(20,22,30,0.07)',
        surface: '#ffffff',
        card: '#ffffff',
      };

type ColorStop = [offset: number, color: string, opacity?: number];

const stops = (colors: ColorStop[]): ReactElement[] =>
  colors.map(([offset, color, opacity = 1]) => (
    <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
  ));

interface Fade {
  /** In the browser the ids of all drawings on a page share one namespace, so each drawing uses its own prefix. */
  id: string;
  colors: ColorStop[];
}

export const Diagonal = ({ id, colors }: Fade) => (
  <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
    {stops(colors)}
  </LinearGradient>
);

export const Sideways = ({ id, colors }: Fade) => (
  <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
    {stops(colors)}
  </LinearGradient>
);

/** A radial gradient from the middle of the shape to its edge. */
export const Glow = ({ id, colors }: Fade) => (
  <RadialGradient id={id} cx="0.5" cy="0.5" r="0.5">
    {stops(colors)}
  </RadialGradient>
);
