import type { Ref } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { codeEntry } from '@/components/auth/entry-kinds';
import { AppText } from '@/components/ui/AppText';
import { AppFonts, type Palette } from '@/constants/theme';
import { useLocale } from '@/hooks/useLocale';
import { CODE_LENGTH, codeDigits } from '@/lib/auth/code-digits';
import { staysOnSubmit } from '@/lib/platform/keyboard';

interface Props {
  ref?: Ref<TextInput>;
  value: string;
  onChangeText: (code: string) => void;
  colors: Palette;
  /** The keyboard's enter key. */
  onSubmit?: () => void;
}

/**
 * Six boxes for a one-time code. One clear text field lies over all of them: a touch opens the keypad,
 * a long one offers to paste, and the system can fill in a code that has arrived.
 */
export function OtpBoxes({ ref, value, onChangeText, colors, onSubmit }: Props) {
  const zh = useLocale() === 'zh';
  return (
    <View style={styles.row}>
      {Array.from({ length: CODE_LENGTH }, (_, index) => (
        <View key={index} aria-hidden style={[styles.box, boxLook(colors, index, value.length)]}>
          <AppText style={[styles.digit, { color: colors.text }]}>{value[index] ?? ''}</AppText>
        </View>
      ))}
      <TextInput
        ref={ref}
        autoFocus
        {...codeEntry(zh)}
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

function boxLook(colors: Palette, index: number, length: number) {
  const current = index === length;
  return {
    backgroundColor: colors.inputBackground,
    borderWidth: current ? 2 : 1.5,
    borderColor: current ? colors.tint : index < length ? `${colors.tint}66` : colors.border,
    boxShadow: `0 3px 8px ${current ? `${colors.tint}2e` : 'rgba(0,0,0,0.04)'}`,
  };
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  box: {
    flex: 1,
    maxWidth: 52,
    height: 56,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  digit: { fontSize: 24, fontFamily: AppFonts.bold },
  input: {
    ...StyleSheet.absoluteFill,
    // Android hides what is wholly transparent from screen readers and from autofill.
    opacity: 0.01,
    // Tiny letters at the left edge: wherever the boxes are touched, the hidden caret goes to the end.
    fontSize: 1,
  },
});
