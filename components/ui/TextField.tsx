import { useState, type Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';

import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** One line (or, with `multiline`, a paragraph) of text entry. The `aria-label` falls back to the placeholder. */
export function TextField({ style, ...props }: TextInputProps & { ref?: Ref<TextInput> }) {
  const colors = useColors();
  const [focused, setFocused] = useState(false);
  return (
    <TextInput
      allowFontScaling={false}
      aria-label={props.placeholder}
      placeholderTextColor={colors.placeholder}
      selectionColor={colors.tint}
      {...props}
      onFocus={(event) => {
        setFocused(true);
        props.onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        props.onBlur?.(event);
      }}
      style={[
        styles.field,
        {
          color: colors.text,
          borderColor: focused ? colors.tint : colors.border,
          backgroundColor: colors.inputBackground,
        },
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
    // The border shows the focus; the browser's own ring would be cut off by lists.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
