import { StyleSheet } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';
import { Figure } from '@/components/ui/Figure';

/** One nutrient in a grid with three columns. `value` includes the unit. */
export function NutrientCell({ label, value }: { label: string; value: string }) {
  return (
    <Figure label={`${label}: ${value}`} style={styles.cell}>
      <AppText style={[styles.value, value.length > 9 && styles.long]}>{value}</AppText>
      <AppText style={styles.label}>{label}</AppText>
    </Figure>
  );
}

const styles = StyleSheet.create({
  cell: { width: '33.33%', paddingVertical: 6, alignItems: 'center' },
  value: { fontSize: 16, lineHeight: 21, minHeight: 21, color: CameraColors.text },
  // Smaller letters keep a long value away from the next cell.
  long: { fontSize: 13 },
  label: { fontSize: 11, marginTop: 1, textAlign: 'center', color: CameraColors.muted },
});
