import { createContext, useContext } from 'react';

/** Where values lie in the drawing, and the edges of its plot. */
export interface Scales {
  x: (value: number) => number;
  y: (value: number) => number;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export const ScalesContext = createContext<Scales | null>(null);

/** For whatever is drawn in a `ChartFrame`. */
export function useScales(): Scales {
  const scales = useContext(ScalesContext);
  if (!scales) throw new Error('A part of a chart belongs in a ChartFrame.');
  return scales;
}
