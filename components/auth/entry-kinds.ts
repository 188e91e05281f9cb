import type { TextInputProps } from 'react-native';

/** What the keyboard and the system's autofill need to know of a field. */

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
