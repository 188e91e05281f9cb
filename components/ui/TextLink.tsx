import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { useColors } from '@/hooks/useTheme';
import { useKeptFocus } from '@/lib/platform/kept-focus';

interface Props {
  label: string;
  onPress: () => void;
  icon?: IconName;
  /** `error` is for actions that remove something. */
  tone?: 'accent' | 'muted' | 'error';
  underlined?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A button without a frame, for what is done less often: "Forgot password?", "Use approximate". */
export function TextLink({
  label,
  onPress,
  icon,
  tone = 'accent',
  underlined = false,
  disabled = false,
  style,
}: Props) {
  const colors = useColors();
  const tones = { accent: colors.accentText, muted: colors.icon, error: colors.errorText };
  const color = disabled ? colors.placeholder : tones[tone];
  return (
    <Pressable
      // The link may be disabled only for as long as its action runs, so a disabled link counts as busy.
      ref={useKeptFocus({ disabled: false, busy: disabled })}
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={6}
      style={({ pressed }) => [styles.link, style, pressed && styles.pressed]}
    >
      <Reach x={6} y={6} />
      {icon && <Icon name={icon} size={14} color={color} />}
      <AppText weight="medium" style={[styles.label, { color }, underlined && styles.underlined]}>
        {label}
      </AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 6,
    minHeight: 32,
    paddingHorizontal: 8,
  },
  // Without `minWidth: 0` browsers would let a long word run beyond the edge.
  label: { flexShrink: 1, minWidth: 0, fontSize: 14 },
  underlined: { textDecorationLine: 'underline' },
  pressed: { opacity: 0.6 },
});
