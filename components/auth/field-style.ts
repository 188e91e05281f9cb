import type { TextInputProps, TextStyle, ViewStyle } from 'react-native';

import { AppFonts, type Palette } from '@/constants/theme';

/** The rounded box around an entry. Its inside stays where it is when the outline grows. */
export function fieldOutline(colors: Pick<Palette, 'tint' | 'border' | 'inputBackground'>, focused: boolean) {
  const borderWidth = focused ? 2 : 1.5;
  return {
    flexDirection: 'row',
    alignItems: 'center',
    height: 52,
    borderRadius: 14,
    backgroundColor: colors.inputBackground,
    borderColor: focused ? colors.tint : colors.border,
    borderWidth,
    paddingHorizontal: 16 - borderWidth,
    boxShadow: `0 3px 10px ${focused ? `${colors.tint}29` : 'rgba(0,0,0,0.03)'}`,
  } satisfies ViewStyle;
}

/** The text inside. The outline shows the focus, so it has no ring of its own. */
export const fieldText: TextStyle = {
  flex: 1,
  minWidth: 0,
  height: '100%',
  padding: 0,
  fontSize: 16,
  fontFamily: AppFonts.regular,
  outlineStyle: 'solid',
  outlineWidth: 0,
};

export const emailEntry: TextInputProps = {
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'email',
};

export const codeEntry = (zh: boolean): TextInputProps => ({
  'aria-label': zh ? '6 位验证码' : 'Six-digit code',
  inputMode: 'numeric',
  autoComplete: 'one-time-code',
});
