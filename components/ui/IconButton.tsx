import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { Icon, type IconName } from '@/components/ui/Icon';
import { useColors } from '@/hooks/useTheme';

interface Props {
  icon: IconName;
  /** What the button does, for those who cannot see the glyph. */
  label: string;
  onPress: () => void;
  size?: number;
  color?: string;
  disabled?: boolean;
  /** How far the touch area reaches beyond the glyph. */
  hitSlop?: number;
  style?: StyleProp<ViewStyle>;
}

export function IconButton({ icon, label, onPress, size = 18, color, disabled, hitSlop = 10, style }: Props) {
  const colors = useColors();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={onPress}
      style={({ pressed }) => [styles.button, style, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <Icon name={icon} size={size} color={color ?? colors.placeholder} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.4 },
});
