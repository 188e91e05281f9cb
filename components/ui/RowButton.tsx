import { Pressable, StyleSheet, View, type ViewProps } from 'react-native';

import { fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /** What the row says, in one go. */
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** Whether what the row opens and closes in place is open. */
  expanded?: boolean;
}

/**
 * Makes a whole row one button. It comes first in the row and lies under its texts, which stand in `OverButton`:
 * so the row's other buttons are beside this one, not in it.
 */
export function RowButton({ label, onPress, disabled, expanded }: Props) {
  const { text } = useColors();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      aria-expanded={expanded}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [StyleSheet.absoluteFill, pressed && { backgroundColor: fade(text, 0.06) }]}
    />
  );
}

/** The row's texts and glyphs. Over a button they let touches through, and are not read out a second time. */
export function OverButton({ button, style, ...props }: ViewProps & { button: boolean }) {
  return <View {...props} aria-hidden={button} style={[button && styles.through, style]} />;
}

const styles = StyleSheet.create({ through: { pointerEvents: 'none' } });
