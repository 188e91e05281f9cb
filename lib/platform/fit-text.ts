import type { TextProps } from 'react-native';

/**
 * Props for a one-line text that shrinks to fit. `smallest` is the lowest scale, 1 being the full size. Android ignores
 * it and shrinks down to 4 points, so use this only for short texts.
 */
export const useFitText = (smallest: number): TextProps => ({
  numberOfLines: 1,
  adjustsFontSizeToFit: true,
  minimumFontScale: smallest,
});
