import { createContext, useContext } from 'react';

/** Functions that convert values to positions in the drawing, and the edges of its plot. */
export interface Scales {
  x: (value: number) => number;
  y: (value: number) => number;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export const ScalesContext = createContext<Scales | null>(null);

/** Returns the scales of the surrounding `ChartFrame`. */
export function useScales(): Scales {
  const scales = useContext(ScalesContext);
  if (!scales) throw new Error('A part of a chart belongs in a ChartFrame.');
  return scales;
}
