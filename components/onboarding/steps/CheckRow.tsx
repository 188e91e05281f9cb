/*
 * Draws a checkbox row and, built on it, a card for the answer that none of a list applies.
 * Neither keeps state: the tick comes from the props, and a press only calls back to the parent,
 * which has to pass the new state down.
 */
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, Radius } from '@/constants/theme';

interface RowProps {
  label: string;
  checked: boolean;
  /**
   * Gets no new value, so the caller decides what a press changes.
   */
  onPress: () => void;
  /** Colour of the label. By default it has the palette's text colour. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A checkbox with a label. A press anywhere in the row ticks it. */
export function CheckRow({ label, checked, onPress, color, style }: RowProps) {
  const c = useTokens();
  // Later styles win: `style` can override the row's own layout, the pressed opacity comes last,
  // and the ticked colours replace the palette's box colours.
  return (
    <Pressable
      role="checkbox"
      aria-checked={checked}
      onPress={onPress}
      style={({ pressed }) => [styles.row, style, pressed && styles.pressed]}
    >
      <View style={[styles.box, { backgroundColor: c.soft, borderColor: c.sub }, checked && styles.ticked]}>
        {checked && <Icon name="check" size={13} color="#ffffff" />}
      </View>
      <AppText style={[styles.label, { color: color ?? c.text }]}>{label}</AppText>
    </Pressable>
  );
}

interface NoneProps {
  label: string;
  keys: string[];
  setKeys: (keys: string[]) => void;
}

/** The answer that nothing in a list applies. It is ticked while no key is chosen. */
export function NoneCard({ label, keys, setKeys }: NoneProps) {
  const c = useTokens();
  // Derived from the list instead of stored, so the card and the chosen keys cannot contradict
  // each other.
  const checked = keys.length === 0;
  // A press clears the list. Pressing the ticked card sets an empty list again, so it cannot be
  // unticked here; that happens when a key is chosen elsewhere.
  return (
    <CheckRow
      label={label}
      checked={checked}
      color={checked ? c.accentText : c.text}
      onPress={() => setKeys([])}
      style={[styles.card, c.cardShadow, { backgroundColor: checked ? c.selSurface : c.surface }]}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingVertical: 8 },
  card: { minHeight: 56, paddingHorizontal: 16, borderRadius: Radius.setupCard },
  pressed: { opacity: 0.78 },
  box: {
    width: 24,
    height: 24,
    borderRadius: 8,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: { borderColor: ACCENT, backgroundColor: ACCENT },
  label: { flex: 1, fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
});
