import { useState, type ReactNode, type Ref } from 'react';
import {
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { Live } from '@/components/ui/Live';
import { texts } from '@/components/ui/texts';
import { AppFonts, fade, Radius, Space } from '@/constants/theme';
import { useScaledText } from '@/hooks/useTextScale';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  /** Shown above the field. Without a label the field is named by its `aria-label` or its placeholder. */
  label?: string;
  /** Shown below the field unless there is an error. */
  hint?: string;
  error?: string | null;
  icon?: IconName;
  /** Controls at the ends of the field: a region to choose, a button that clears. */
  before?: ReactNode;
  after?: ReactNode;
  /** Makes the field less high, for a row above a list. */
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
}

/**
 * The app's one text entry: a line, with `multiline` a paragraph, with `secureTextEntry` a password that
 * can be shown.
 */
export function TextField({
  label,
  hint,
  error,
  icon,
  before,
  after,
  compact = false,
  style,
  inputStyle,
  secureTextEntry = false,
  ...input
}: Props) {
  const colors = useColors();
  const t = useTexts(texts);
  const [focused, setFocused] = useState(false);
  const [revealed, setRevealed] = useState(false);
  const borderWidth = focused ? 2 : 1.5;
  const text = useScaledText([
    styles.input,
    { color: colors.text },
    input.multiline && styles.paragraph,
    inputStyle,
  ]);
  return (
    <View style={[styles.field, style]}>
      {label && (
        <AppText aria-hidden weight="medium" style={styles.label}>
          {label}
        </AppText>
      )}
      <View
        style={[
          styles.box,
          compact && styles.compact,
          {
            backgroundColor: colors.inputBackground,
            borderColor: error ? colors.error : focused ? colors.tint : colors.border,
            borderWidth,
            // Keeps the content in place when the border becomes thicker.
            paddingHorizontal: 16 - borderWidth,
            boxShadow: `0 3px 10px ${focused ? fade(colors.tint, 0.16) : 'rgba(0,0,0,0.03)'}`,
          },
        ]}
      >
        {icon && <Icon name={icon} size={16} color={colors.icon} style={styles.icon} />}
        {before}
        <TextInput
          allowFontScaling={false}
          aria-label={label ?? input.placeholder}
          placeholderTextColor={colors.placeholder}
          selectionColor={colors.tint}
          {...input}
          aria-invalid={Boolean(error)}
          secureTextEntry={secureTextEntry && !revealed}
          onFocus={(event) => {
            setFocused(true);
            input.onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            input.onBlur?.(event);
          }}
          style={text}
        />
        {secureTextEntry && (
          <IconButton
            icon={revealed ? 'eye' : 'eye-slash'}
            label={revealed ? t.hidePassword : t.showPassword}
            onPress={() => setRevealed(!revealed)}
            style={styles.eye}
          />
        )}
        {after}
      </View>
      {error ? (
        <Live urgent>
          <AppText size="small" tone="error">
            {error}
          </AppText>
        </Live>
      ) : (
        hint && (
          <AppText size="small" tone="muted">
            {hint}
          </AppText>
        )
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: Space.s },
  label: { fontSize: 14 },
  box: { flexDirection: 'row', alignItems: 'center', minHeight: 52, borderRadius: Radius.control },
  // Leaves 44 points inside the border, the height that a finger needs.
  compact: { minHeight: 48 },
  icon: { width: 18, marginRight: 10, textAlign: 'center' },
  input: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    padding: 0,
    fontSize: 16,
    fontFamily: AppFonts.regular,
    // The border shows the focus, so the field has no ring of its own.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  paragraph: { minHeight: 96, paddingVertical: 13, lineHeight: 22, textAlignVertical: 'top' },
  eye: { width: 32, height: 44, marginRight: -6 },
});
