import { Text, type TextProps, type TextStyle } from 'react-native';

import { AppFonts } from '@/constants/theme';

/**
 * All text of the app: its typeface, and no scaling by the system's font size.
 * `balanced` gives a short centred text lines of about one length, with no word left alone.
 */
export function AppText({ style, balanced = false, ...props }: TextProps & { balanced?: boolean }) {
  return (
    <Text
      allowFontScaling={false}
      textBreakStrategy={balanced ? 'balanced' : undefined}
      {...props}
      style={[{ fontFamily: AppFonts.regular }, balanced && balancedInBrowser, style]}
    />
  );
}

const balancedInBrowser = { textWrap: 'balance' } as TextStyle;
