import { createContext, type ReactNode, type Ref, useContext } from 'react';
import { Text, type TextProps, type TextStyle } from 'react-native';

import { AppFonts, type Palette, TextSizes } from '@/constants/theme';
import { useScaledText, useTextScale } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';

/** The theme colour of each tone. `muted` is for secondary texts, `faint` for texts that hardly need reading. */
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
  /** Whether the text is italic. There is no bold italic, and Chinese texts stay upright. */
  italic?: boolean;
  /** Breaks a short centred text into lines of about the same length. */
  balanced?: boolean;
}

/** Whether the text is inside another `AppText`, whose typeface, size and colour it then takes over. */
const Nested = createContext(false);

/** Finds Chinese characters. Android would slant them in an italic text, and they are not designed for that. */
const CHINESE = /[\u3400-\u9fff]/;

/**
 * The text without its bullets, or undefined if it has none. Screen readers would say "bullet" before each entry of a
 * list.
 */
const unbulleted = (text: ReactNode) =>
  typeof text === 'string' && text.includes('• ') ? text.replace(/^• /gm, '') : undefined;

/** Shows all text of the app. It grows with the system's font size, up to the limit of the surrounding `TextLimit`. */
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
 * Line breaking in browsers. As on Android, no single word or character is left on the last line of a paragraph. The
 * shorthand `textWrap` would also let texts of a single line wrap.
 */
const wrap = {
  balanced: { textWrapStyle: 'balance' } as TextStyle,
  paragraph: { textWrapStyle: 'pretty' } as TextStyle,
};
