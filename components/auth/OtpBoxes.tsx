import type { Ref } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { codeFieldProps } from '@/components/auth/field-props';
import { texts } from '@/components/auth/texts';
import { AppText } from '@/components/ui/AppText';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { CODE_LENGTH, codeDigits } from '@/lib/auth/code-digits';
import { staysOnSubmit } from '@/lib/platform/keyboard';

interface Props {
  ref?: Ref<TextInput>;
  value: string;
  onChangeText: (code: string) => void;
  /** Called by the keyboard's enter key. */
  onSubmit: () => void;
}

/**
 * Six boxes for a one-time code. They only show the digits of one transparent text field that lies over all of
 * them, so that the keyboard, pasting and the system's autofill work as in any other field.
 */
export function OtpBoxes({ ref, value, onChangeText, onSubmit }: Props) {
  const t = useTexts(texts);
  return (
    <View style={styles.row}>
      {Array.from({ length: CODE_LENGTH }, (_, index) => (
        <Box key={index} digit={value[index]} current={index === value.length} />
      ))}
      <TextInput
        ref={ref}
        autoFocus
        {...codeFieldProps}
        aria-label={t.sixDigitCode}
        value={value}
        onChangeText={(text) => onChangeText(codeDigits(text, value))}
        onSubmitEditing={onSubmit}
        {...staysOnSubmit}
        importantForAutofill="yes"
        caretHidden
        style={styles.input}
      />
    </View>
  );
}

function Box({ digit, current }: { digit?: string; current: boolean }) {
  const { tint, border, inputBackground } = useColors();
  return (
    <View
      aria-hidden
      style={[
        styles.box,
        { backgroundColor: inputBackground, borderColor: digit ? fade(tint, 0.4) : border },
        current && { borderWidth: 2, borderColor: tint, boxShadow: `0 3px 8px ${fade(tint, 0.18)}` },
      ]}
    >
      <AppText weight="bold" style={styles.digit}>
        {digit}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: Space.s },
  box: {
    flex: 1,
    maxWidth: 52,
    height: 56,
    borderWidth: 1.5,
    borderRadius: Radius.row,
    alignItems: 'center',
    justifyContent: 'center',
  },
  digit: { fontSize: 24 },
  input: {
    ...StyleSheet.absoluteFill,
    // Android hides fully transparent views from screen readers and autofill.
    opacity: 0.01,
    // With a text this small at the left edge, a touch anywhere puts the caret after the last digit.
    fontSize: 1,
  },
});
