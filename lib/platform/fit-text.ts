import type { TextProps } from 'react-native';

/**
 * Props for a text of one line that shrinks to fit. `smallest` is the least share of its size in the browser only:
 * Android's text ignores it and goes down to 4 points, so hand in short texts.
 */
export const useFitText = (smallest: number): TextProps => ({
  numberOfLines: 1,
  adjustsFontSizeToFit: true,
  minimumFontScale: smallest,
});
