import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';

import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** One line (or, with `multiline`, a paragraph) of text entry. The `aria-label` falls back to the placeholder. */
export function TextField({ style, ...props }: TextInputProps & { ref?: Ref<TextInput> }) {
  const colors = useColors();
  return (
    <TextInput
      allowFontScaling={false}
      aria-label={props.placeholder}
      placeholderTextColor={colors.placeholder}
      selectionColor={colors.tint}
      {...props}
      style={[
        styles.field,
        { color: colors.text, borderColor: colors.border, backgroundColor: colors.inputBackground },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 12,
    fontSize: 16,
    fontFamily: AppFonts.regular,
  },
});
