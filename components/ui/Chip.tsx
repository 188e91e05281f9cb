import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { texts } from '@/components/ui/texts';
import { fmt } from '@/constants/i18n';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  label: string;
  /** A second, smaller line: the same amount in another unit. */
  detail?: string;
  icon?: IconName;
  /** Nothing at all for a chip that is no choice but a button. */
  selected?: boolean;
  onPress: () => void;
  /** One of several (radio), or any number of them (checkbox). */
  role?: 'radio' | 'checkbox';
  /** How the selected one stands out: filled, with white words, or outlined on a faint tint. */
  look?: 'filled' | 'outlined';
  /** In place of the brand's colours. */
  color?: string;
  disabled?: boolean;
  /** Adds a button that takes the chip away. */
  onRemove?: () => void;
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
  onRemove,
}: Props) {
  const colors = useColors();
  const t = useTexts(texts);
  const accent = color ?? colors.tint;
  const filled = selected && look === 'filled';
  const outlined = selected && look === 'outlined';
  const shade = filled ? colors.onAccent : colors.text;
  return (
    <View
      style={[
        styles.chip,
        { backgroundColor: colors.inputBackground, borderColor: colors.border },
        filled && { backgroundColor: accent, borderColor: 'transparent' },
        outlined && { backgroundColor: fade(accent, 0.12), borderColor: accent },
        disabled && styles.disabled,
      ]}
    >
      {filled && !color && <BrandGradient style={styles.fill} />}
      <Pressable
        role={selected === undefined ? 'button' : role}
        aria-checked={selected}
        aria-disabled={disabled}
        disabled={disabled}
        onPress={onPress}
        hitSlop={4}
        style={({ pressed }) => [styles.choice, onRemove && styles.beside, pressed && styles.pressed]}
      >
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
      {onRemove && (
        <IconButton
          icon="times"
          size={13}
          color={filled ? colors.onAccent : colors.icon}
          label={fmt(t.remove, { what: label })}
          disabled={disabled}
          onPress={onRemove}
          style={styles.remove}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', borderWidth: 1.5, borderRadius: 20 },
  // Beneath the border, too.
  fill: { position: 'absolute', top: -1.5, bottom: -1.5, left: -1.5, right: -1.5, borderRadius: 20 },
  choice: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingVertical: 5,
    paddingHorizontal: 13,
  },
  beside: { paddingRight: 4 },
  words: { flexShrink: 1, alignItems: 'center' },
  detail: { fontSize: 11, lineHeight: 14 },
  remove: { width: 28, height: 34, marginRight: 4 },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.45 },
});
