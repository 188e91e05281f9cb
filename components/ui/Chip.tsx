import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { BRAND, fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  label: string;
  /** A second, smaller line, such as the same amount in another unit. */
  detail?: string;
  icon?: IconName;
  /** Undefined for a chip that is a plain button. */
  selected?: boolean;
  onPress: () => void;
  /** `radio` if one chip of the group can be selected, `checkbox` if several can. */
  role?: 'radio' | 'checkbox';
  /** The look of a selected chip: filled, with a white label, or outlined on a faint tint. */
  look?: 'filled' | 'outlined';
  /** Replaces the brand's colours. */
  color?: string;
  disabled?: boolean;
}

/** A small choice among others in a row. */
export function Chip({
  label,
  detail,
  icon,
  selected,
  onPress,
  role = 'radio',
  look = 'filled',
  color,
  disabled = false,
}: Props) {
  const colors = useColors();
  const accent = color ?? colors.tint;
  const filled = selected && look === 'filled';
  const outlined = selected && look === 'outlined';
  const shade = filled ? colors.onAccent : colors.text;
  return (
    <Pressable
      role={selected === undefined ? 'button' : role}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={4}
      style={({ pressed }) => [
        styles.chip,
        { backgroundColor: colors.inputBackground, borderColor: colors.border },
        filled && { backgroundColor: accent, borderColor: 'transparent' },
        outlined && { backgroundColor: fade(accent, 0.12), borderColor: accent },
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      <Reach y={5.5} />
      {filled && !color && <BrandGradient colors={BRAND} style={styles.fill} />}
      {icon && <Icon name={icon} size={14} color={outlined ? accent : shade} />}
      <View style={styles.words}>
        <AppText size="small" weight={selected ? 'semiBold' : 'medium'} style={{ color: shade }}>
          {label}
        </AppText>
        {detail && (
          <AppText style={[styles.detail, { color: filled ? colors.onAccent : colors.icon }]}>
            {detail}
          </AppText>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 37,
    paddingVertical: 5,
    paddingHorizontal: 13,
    borderWidth: 1.5,
    borderRadius: 20,
  },
  // The gradient also lies under the border.
  fill: { position: 'absolute', top: -1.5, bottom: -1.5, left: -1.5, right: -1.5, borderRadius: 20 },
  words: { flexShrink: 1, alignItems: 'center' },
  detail: { fontSize: 11, lineHeight: 14 },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.45 },
});
