/*
 * Wraps a text input in an outline that marks focus and gives passwords a button to show them. The
 * parent holds the key of the focused field, so the fields of a screen share one value, while each
 * field keeps its own revealed flag.
 */
import { useState, type Ref } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';

import { fieldOutline, fieldText } from '@/components/auth/field-style';
import { IconButton } from '@/components/ui/IconButton';
import type { Palette } from '@/constants/theme';
import { useLocale } from '@/hooks/useLocale';

interface Props extends TextInputProps {
  /**
   * Not taken out by name below, so it reaches the TextInput with the remaining props.
   */
  ref?: Ref<TextInput>;
  /** This field's name in the focus key that all fields of a screen share. */
  fieldKey: string;
  colors: Palette;
  /**
   * Null while no field has the focus.
   */
  focusedField: string | null;
  setFocusedField: (key: string | null) => void;
}

/** A text field of the sign-in screen; with `secureTextEntry` a password that can be shown. */
export function Field({
  fieldKey,
  colors,
  focusedField,
  setFocusedField,
  secureTextEntry,
  style,
  ...input
}: Props) {
  const zh = useLocale() === 'zh';
  // Starts hidden on each mount. The icon shows the present state and the label names the action:
  // when true, the icon is 'eye' and the label 'Hide password'.
  const [revealed, setRevealed] = useState(false);
  const isPassword = secureTextEntry === true;
  // The order around the spread matters. Props before it are defaults that a caller can replace;
  // those after it win, which is why the focus handlers call the caller's own ones themselves.
  return (
    <View style={fieldOutline(colors, focusedField === fieldKey)}>
      <TextInput
        allowFontScaling={false}
        aria-label={input.placeholder}
        placeholderTextColor={colors.placeholder}
        selectionColor={colors.tint}
        {...input}
        secureTextEntry={isPassword ? !revealed : secureTextEntry}
        onFocus={(event) => {
          setFocusedField(fieldKey);
          input.onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocusedField(null);
          input.onBlur?.(event);
        }}
        style={[fieldText, { color: colors.text }, style]}
      />
      {isPassword && (
        <IconButton
          icon={revealed ? 'eye' : 'eye-slash'}
          label={revealed ? (zh ? '隐藏密码' : 'Hide password') : zh ? '显示密码' : 'Show password'}
          onPress={() => setRevealed(!revealed)}
          style={styles.eye}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  eye: { width: 32, height: 44, marginRight: -6 },
});
