import { createContext, type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions } from 'react-native';

const LARGEST = 1.3;

const TextScale = createContext(1);

/** Lets texts grow with the system's font size, up to a limit that the layouts can take. */
export function TextScaleProvider({ children }: { children: ReactNode }) {
  const { fontScale } = useWindowDimensions();
  return <TextScale value={Math.min(Math.max(fontScale, 1), LARGEST)}>{children}</TextScale>;
}

/** Limits the growth of the texts inside to `max` times their size, where the layout has no more room. */
export function TextLimit({ max = 1, children }: { max?: number; children: ReactNode }) {
  return <TextScale value={Math.min(useTextScale(), max)}>{children}</TextScale>;
}

/** The factor by which texts are enlarged here. */
export const useTextScale = (): number => useContext(TextScale);

/**
 * Scales the font size and the line height of a style. The native scaling does not fit: on Android
 * `maxFontSizeMultiplier` does not limit `lineHeight`.
 */
export function useScaledText(style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  const scale = useTextScale();
  if (scale === 1) return style;
  const { fontSize, lineHeight, ...others } = StyleSheet.flatten(style);
  return {
    ...others,
    ...(fontSize && { fontSize: fontSize * scale }),
    ...(lineHeight && { lineHeight: lineHeight * scale }),
  };
}
