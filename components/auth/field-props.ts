import type { TextInputProps } from 'react-native';

/** Props that choose the keyboard of a text field and tell the system's autofill what belongs in it. */

export const emailFieldProps: TextInputProps = {
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'email',
};

export const codeFieldProps: TextInputProps = { inputMode: 'numeric', autoComplete: 'one-time-code' };
