import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { AppFonts, fade, Notices, Radius } from '@/constants/theme';
import { useTextScale } from '@/hooks/useTextScale';
import { useColorScheme } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';

interface Props {
  label: string;
  chosen: boolean;
  onPress: () => void;
  /** `radio` if one of several chips can be chosen, `checkbox` for any number of them */
  role: 'radio' | 'checkbox';
  look: 'blue' | 'green';
  /** Shown above the label */
  icon?: (color: string) => ReactNode;
  /** Whether the chip shares its row evenly with the others */
  wide?: boolean;
  /** Whether the label is smaller and can wrap, for longer words in a narrow chip */
  small?: boolean;
  /** Whether a press gives no haptic feedback */
  quiet?: boolean;
}

/** A small card that can be chosen. */
export function ChoiceChip(props: Props) {
  const { label, chosen, onPress, role, look, icon, wide = false, small = false, quiet = false } = props;
  const c = useTokens();
  const dark = useColorScheme() === 'dark';
  const selected =
    look === 'blue'
      ? { surface: c.selSurface, text: c.accentText }
      : { surface: fade(c.selBorder, dark ? 0.12 : 0.08), text: dark ? c.selBorder : Notices.good.text };
  const Label = wide && !small ? FitText : AppText;
  // With large text, long words would be shrunk below their usual size if all chips had the same width.
  const byWord = useTextScale() > 1 && !small;
  return (
    <Pressable
      role={role}
      aria-checked={chosen}
      onPress={() => {
        if (!quiet) haptic('selection');
        onPress();
      }}
      style={({ pressed }) => [
        styles.chip,
        c.cardShadow,
        { backgroundColor: chosen ? selected.surface : c.surface },
        wide && styles.wide,
        wide && byWord && styles.byWord,
        pressed && styles.pressed,
      ]}
    >
      {icon?.(chosen ? ACCENT : c.sub)}
      <Label style={[styles.label, small && styles.small, { color: chosen ? selected.text : c.text }]}>
        {label}
      </Label>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: Radius.card,
  },
  wide: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0, minHeight: 48, paddingHorizontal: 6 },
  pressed: { opacity: 0.78 },
  byWord: { flexBasis: 'auto' },
  label: { fontSize: 14, lineHeight: 20, fontFamily: AppFonts.bold },
  small: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
