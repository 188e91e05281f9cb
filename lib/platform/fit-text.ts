import type { TextProps } from 'react-native';

/** Props for a text of one line that shrinks to fit, down to the share `smallest` of its size. */
export const useFitText = (smallest: number): TextProps => ({
  numberOfLines: 1,
  adjustsFontSizeToFit: true,
  minimumFontScale: smallest,
});
