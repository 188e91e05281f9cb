import { createContext, type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions } from 'react-native';

const LARGEST = 1.3;

const TextScale = createContext(1);

/** Lets texts grow with the system's font size, as far as pages hold together. */
export function TextScaleProvider({ children }: { children: ReactNode }) {
  const { fontScale } = useWindowDimensions();
  return <TextScale value={Math.min(Math.max(fontScale, 1), LARGEST)}>{children}</TextScale>;
}

/** Texts in here grow to `max` times their size at the most, since a drawing leaves them no more room. */
export function TextLimit({ max = 1, children }: { max?: number; children: ReactNode }) {
  return <TextScale value={Math.min(useTextScale(), max)}>{children}</TextScale>;
}

/** How many times larger than usual texts are here. */
export const useTextScale = (): number => useContext(TextScale);

/**
 * The style in the size of its place. The native way scales lines further than their letters: on Android
 * `maxFontSizeMultiplier` doesn't hold for `lineHeight`.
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
