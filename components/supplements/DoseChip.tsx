import { Pressable, StyleSheet } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { fade, Status } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  label: string;
  taken: boolean;
  /** Read by screen readers before the label, such as the supplement's name. */
  about?: string;
  /** Whether the label of a taken dose is crossed out, as on a list of things to do. */
  crossOut?: boolean;
  onPress: () => void;
}

/** Checks a dose in and out. */
export function DoseChip({ label, taken, about, crossOut = false, onPress }: Props) {
  const colors = useColors();
  return (
    <Pressable
      role="checkbox"
      aria-checked={taken}
      aria-label={about ? `${about}, ${label}` : label}
      hitSlop={5}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        { backgroundColor: colors.inputBackground, borderColor: colors.border },
        taken && styles.taken,
        pressed && styles.pressed,
      ]}
    >
      <Reach y={5} />
      <Icon name={taken ? 'check-circle' : 'circle-o'} size={16} color={taken ? Status.good : colors.icon} />
      <AppText
        size="small"
        weight="medium"
        numberOfLines={1}
        tone={taken && crossOut ? 'muted' : 'text'}
        style={[styles.label, taken && crossOut && styles.crossedOut]}
      >
        {label}
      </AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    minHeight: 34,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 17,
  },
  taken: { backgroundColor: fade(Status.good, 0.12), borderColor: fade(Status.good, 0.4) },
  label: { flexShrink: 1 },
  crossedOut: { textDecorationLine: 'line-through' },
  pressed: { opacity: 0.6 },
});
