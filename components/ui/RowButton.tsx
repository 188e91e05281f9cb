import { Pressable, StyleSheet, View, type ViewProps } from 'react-native';

import { fade } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /** Everything the row says, for screen readers. */
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** For a row that opens and closes content in place. */
  expanded?: boolean;
}

/**
 * Makes a whole row one button. Rendered first in the row, it lies beneath the rest, so that the row's other
 * buttons are its siblings: screen readers do not find a button inside a button.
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
      style={({ pressed }) => [styles.whole, pressed && { backgroundColor: fade(text, 0.06) }]}
    />
  );
}

/**
 * For the row's texts and icons. Above a `RowButton` they pass touches on to it, and screen readers skip them.
 * A row that is only sometimes a button says so in `button`.
 */
export function OverButton({ button = true, style, ...props }: ViewProps & { button?: boolean }) {
  return <View {...props} aria-hidden={button} style={[button && styles.through, style]} />;
}

const styles = StyleSheet.create({
  // Cards clip their content, so the focus ring is drawn inside the row.
  whole: { ...StyleSheet.absoluteFill, outlineOffset: -3 },
  through: { pointerEvents: 'none' },
});
