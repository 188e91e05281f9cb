/*
 * Offers one of two actions depending on where the card's data comes from: scanning a label, with
 * an explanation beside it, or undoing that scan. It keeps no state, so the switch happens when
 * the parent changes the flag.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { Button } from '@/components/ui/Button';
import { Explanation } from '@/components/ui/Explanation';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  /** Whether the card shows the data of a scanned label. */
  scanned: boolean;
  /**
   * Drawn over the scan button inside its wrapper, so it does not reach the explanation and is
   * gone once a label is scanned.
   */
  glow: ReactNode;
  onScan: () => void;
  onUndo: () => void;
}

/** The button that scans the food's label for its nutrients, or returns to the AI's estimate. */
export function LabelScanButtons({ scanned, glow, onScan, onUndo }: Props) {
  const t = useTexts();
  // This early return must stay below the hook, which has to run on every render.
  if (scanned) {
    return (
      <Button small kind="outline" icon="undo" label={t.undoLabelScan} onPress={onUndo} style={styles.pill} />
    );
  }
  return (
    <View style={styles.row}>
      <View style={styles.scan}>
        <Button
          small
          kind="outline"
          icon="barcode"
          label={t.scanLabelSupplement}
          onPress={onScan}
          style={styles.pill}
        />
        {glow}
      </View>
      <Explanation about={t.scanLabel} info={{ title: t.labelScanInfoTitle, body: t.labelScanInfoBody }} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingRight: 8 },
  scan: { flex: 1 },
  pill: {
    minHeight: 44,
    borderRadius: 22,
    borderStyle: 'dashed',
    borderColor: fade(CameraColors.lightAccent, 0.6),
  },
});
