/*
 * Fills the place of the nutrient rows while the goal or the day's totals load, with grey blocks
 * where icon, name and bar will be.
 */
import { StyleSheet, View } from 'react-native';

import { fade, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** A placeholder of three rows in the size of the real ones. */
export function LoadingTargets() {
  // The bar uses the plain track colour, and the blocks a fainter placeholder colour.
  const { placeholder, track } = useColors();
  const block = { backgroundColor: fade(placeholder, 0.25) };
  return (
    <View testID="loading" style={styles.rows}>
      {[0, 1, 2].map((row) => (
        <View key={row} style={styles.row}>
          <View style={styles.name}>
            <View style={[styles.icon, block]} />
            <View style={[styles.label, block]} />
          </View>
          <View style={[styles.bar, { backgroundColor: track }]} />
        </View>
      ))}
    </View>
  );
}

/**
 * Height 32, name width 100, gap 6 and bar height 22 repeat the measures of NutrientBarRow. Keep
 * them equal, or the card jumps when the real rows replace these.
 */
const styles = StyleSheet.create({
  rows: { marginTop: Space.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, height: 32 },
  name: { width: 100, flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 18, height: 18, borderRadius: 5 },
  label: { width: 64, height: 10, borderRadius: 5 },
  bar: { flex: 1, height: 22, borderRadius: 11 },
});
