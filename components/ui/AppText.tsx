import { createContext, type ReactNode, type Ref, useContext } from 'react';
import { Text, type TextProps, type TextStyle } from 'react-native';

import { AppFonts, type Palette, TextSizes } from '@/constants/theme';
import { useScaledText, useTextScale } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';

/** What a text's colour says. `muted` is for what is read second, `faint` for what hardly needs reading. */
const TONES = {
  text: 'text',
  muted: 'icon',
  faint: 'placeholder',
  accent: 'accentText',
  onAccent: 'onAccent',
  error: 'errorText',
  success: 'successText',
  warning: 'warningText',
} satisfies Record<string, keyof Palette>;

export type TextTone = keyof typeof TONES;

export interface AppTextProps extends TextProps {
  tone?: TextTone;
  size?: keyof typeof TextSizes;
  weight?: Exclude<keyof typeof AppFonts, 'italic'>;
  /** Has no bold face. Chinese stays upright. */
  italic?: boolean;
  /** Gives a short centred text lines of about one length, with no word left alone. */
  balanced?: boolean;
}

/** A text within another one takes over its look. */
const Nested = createContext(false);

/** An italic face would make Android slant them, which they are not drawn for. */
const CHINESE = /[\u3400-\u9fff]/;

/** Screen readers would say "bullet" before each entry of a list. */
const unbulleted = (text: ReactNode) =>
  typeof text === 'string' && text.includes('• ') ? text.replace(/^• /gm, '') : undefined;

/** All text of the app: its typeface, its colour, and as much of the system's font size as its place allows. */
export function AppText({
  tone,
  size,
  weight,
  italic,
  balanced = false,
  numberOfLines,
  'aria-live': live,
  style,
  children,
  ...props
}: AppTextProps & { ref?: Ref<Text> }) {
  const colors = useColors();
  const nested = useContext(Nested);
  const scale = useTextScale();
  const scaled = useScaledText([
    !nested && { fontFamily: AppFonts.regular, fontSize: 14, color: colors.text },
    size && TextSizes[size],
    tone && { color: colors[TONES[tone]] },
    weight && { fontFamily: AppFonts[weight] },
    italic && !CHINESE.test(String(children)) && { fontFamily: AppFonts.italic },
    wrap[balanced ? 'balanced' : 'paragraph'],
    style,
  ]);
  return (
    <Text
      allowFontScaling={false}
      textBreakStrategy={balanced ? 'balanced' : undefined}
      // Larger texts need more lines for the same words.
      numberOfLines={numberOfLines && numberOfLines > 1 ? Math.round(numberOfLines * scale) : numberOfLines}
      // The text view of react-native drops `aria-live`.
      accessibilityLiveRegion={live === 'off' ? 'none' : live}
      aria-label={unbulleted(children)}
      {...props}
      style={scaled}
    >
      {typeof children === 'string' ? children : <Nested value>{children}</Nested>}
    </Text>
  );
}

/**
 * For browsers. Android breaks paragraphs so that no word or character is left alone on the last line. The
 * shorter `textWrap` would also let texts of a single line wrap.
 */
const wrap = {
  balanced: { textWrapStyle: 'balance' } as TextStyle,
  paragraph: { textWrapStyle: 'pretty' } as TextStyle,
};
