import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { Button } from '@/components/ui/Button';
import { Explanation } from '@/components/ui/Explanation';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  /** The card has the data of a label. */
  scanned: boolean;
  onScan: () => void;
  onUndo: () => void;
}

/** Takes the nutrients from the food's package, or goes back to the AI's estimate. */
export function LabelScanButtons({ scanned, onScan, onUndo }: Props) {
  const t = useTexts();
  if (scanned) {
    return (
      <Button
        small
        kind="outline"
        icon="undo"
        label={t.undoLabelScan}
        onPress={onUndo}
        style={[styles.pill, styles.undo]}
      />
    );
  }
  return (
    <View style={styles.row}>
      <Button
        small
        kind="outline"
        icon="barcode"
        label={t.scanLabelSupplement}
        onPress={onScan}
        style={styles.pill}
      />
      <Explanation about={t.scanLabel} info={{ title: t.labelScanInfoTitle, body: t.labelScanInfoBody }} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingRight: 8 },
  pill: {
    flex: 1,
    minHeight: 44,
    borderRadius: 22,
    borderStyle: 'dashed',
    borderColor: fade(CameraColors.lightAccent, 0.6),
  },
  undo: { flex: 0 },
});
