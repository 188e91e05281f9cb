import { Text, type TextProps } from 'react-native';

import { AppFonts } from '@/constants/theme';

/** All text of the app: its typeface, and no scaling by the system's font size. */
export function AppText({ style, ...props }: TextProps) {
  return <Text allowFontScaling={false} {...props} style={[{ fontFamily: AppFonts.regular }, style]} />;
}
