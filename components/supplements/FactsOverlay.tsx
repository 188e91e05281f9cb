import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { fade } from '@/constants/theme';

const ROWS = ['Vitamin D', 'Calcium', 'Magnesium', 'Zinc'];
/** The drawing shrinks when the viewfinder's side is shorter than this, in points. */
const LEAST_SIDE = 290;

/**
 * A faint drawing of the label's panel, as it should lie in the viewfinder. It is the same in every language.
 */
export function FactsOverlay({ color, side }: { color: string; side: number }) {
  const width = 0.72 * Math.max(side, LEAST_SIDE);
  const scale = Math.min(1, side / LEAST_SIDE);
  const line = { backgroundColor: fade(color, 0.55) };
  const text = { color: fade(color, 0.75) };
  const row = (left: string, right: string) => (
    <View key={left} style={styles.row}>
      <AppText style={[styles.text, text]}>{left}</AppText>
      <AppText style={[styles.text, text]}>{right}</AppText>
    </View>
  );
  return (
    <View
      aria-hidden
      style={[styles.panel, { width, borderColor: fade(color, 0.55), transform: [{ scale }] }]}
    >
      <AppText weight="xBold" style={[styles.title, text]}>
        Supplement Facts
      </AppText>
      <View style={[styles.thick, line]} />
      {row('Serving Size', 'X capsules')}
      <View style={[styles.thin, line]} />
      {row('Amount Per Serving', '%DV')}
      <View style={[styles.thick, line]} />
      {ROWS.map((name) => row(name, '—'))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { padding: 12, gap: 5, borderWidth: 1, borderRadius: 6 },
  title: { fontSize: 18, lineHeight: 23 },
  thick: { height: 4 },
  thin: { height: 1 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  text: { fontSize: 11, lineHeight: 15 },
});
