import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  Pressable,
  StyleSheet,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Radius, Space, TextSizes } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface ButtonProps {
  label: string;
  onPress: () => void;
  icon?: IconName;
  disabled?: boolean;
  /** Shows a spinner in place of the icon and takes no presses. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

type Kind = 'filled' | 'outline' | 'plain' | 'danger';

/** The app's button: filled with the accent colour, outlined, bare text, or red for what cannot be undone. */
export function Button({ kind = 'filled', ...props }: ButtonProps & { kind?: Kind }) {
  const colors = useColors();
  const looks: Record<Kind, { box: ViewStyle; text: string }> = {
    filled: { box: { backgroundColor: colors.tint }, text: colors.onAccent },
    outline: { box: { borderWidth: 1, borderColor: colors.border }, text: colors.text },
    plain: { box: {}, text: colors.tint },
    danger: { box: { backgroundColor: colors.error }, text: colors.onAccent },
  };
  return <Frame {...props} color={looks[kind].text} style={[looks[kind].box, props.style]} />;
}

/** The main step of a screen, on the brand gradient (or on two or more colours of its own). */
export function GradientButton({
  colors,
  ...props
}: ButtonProps & { colors?: readonly [string, string, ...string[]] }) {
  const { onAccent } = useColors();
  return (
    <Frame {...props} color={onAccent}>
      <BrandGradient colors={colors} style={StyleSheet.absoluteFill} />
    </Frame>
  );
}

function Frame({
  label,
  onPress,
  icon,
  disabled = false,
  busy = false,
  style,
  labelStyle,
  color,
  children,
}: ButtonProps & { color: string; children?: ReactNode }) {
  const off = disabled || busy;
  return (
    <Pressable
      role="button"
      aria-disabled={off}
      aria-busy={busy}
      disabled={off}
      onPress={onPress}
      style={({ pressed }) => [styles.frame, style, pressed && styles.pressed, disabled && styles.disabled]}
    >
      {children}
      {busy ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        icon && <Icon name={icon} size={16} color={color} />
      )}
      <AppText style={[styles.label, { color }, labelStyle]}>{label}</AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: {
    minHeight: 48,
    paddingHorizontal: 20,
    // Less than the least height needs: Chinese letters stand taller, and buttons side by side must not differ.
    paddingVertical: 10,
    borderRadius: Radius.control,
    overflow: 'hidden',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.s,
  },
  label: { ...TextSizes.label, textAlign: 'center', flexShrink: 1 },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
});
