import { useColorScheme } from '@/hooks/useTheme';

/**
 * A colour for shapes, with its shades for text in the light and the dark theme. The `light` shade is also a background
 * for white text.
 */
export interface Tone {
  shape: string;
  light: string;
  dark: string;
}

export const GREEN: Tone = { shape: '#22c55e', light: '#15803d', dark: '#22c55e' };
export const LIME: Tone = { shape: '#84cc16', light: '#4d7c0f', dark: '#84cc16' };
export const YELLOW: Tone = { shape: '#eab308', light: '#a16207', dark: '#eab308' };
const ORANGE: Tone = { shape: '#f97316', light: '#c2410c', dark: '#f97316' };
export const RED: Tone = { shape: '#ef4444', light: '#b91c1c', dark: '#f87171' };

export const BURNED: Tone = { shape: '#6366f1', light: '#4f46e5', dark: '#a5b4fc' };
export const EATEN = ORANGE;
/** Tone of a balance that is neither good nor bad. */
export const UNJUDGED: Tone = { shape: '#0ea5e9', light: '#0369a1', dark: '#38bdf8' };

/** The tone of a day's balance. `deficit` is how many kcal more were burned than eaten. */
export function balanceTone(deficit: number): Tone {
  if (deficit > 100) return GREEN;
  if (deficit > 0) return LIME;
  if (deficit > -100) return YELLOW;
  if (deficit > -300) return ORANGE;
  return RED;
}

/** The shade for text in the current theme. */
export const useInk = (tone: Tone): string => tone[useColorScheme() === 'dark' ? 'dark' : 'light'];
