/*
 * Puts a caption, a slider and the current value on one line. The parent owns the value and gets
 * changes through `onChange`. Both texts are hidden from screen readers, because the slider itself
 * carries them as its label and value.
 */
import { StyleSheet, View } from 'react-native';

import { AmountSlider } from '@/components/ui/AmountSlider';
import { AppText } from '@/components/ui/AppText';
import type { SliderRange } from '@/components/ui/slider-values';
import { Space, Status } from '@/constants/theme';
import { useTextScale } from '@/hooks/useTextScale';
import { useTexts } from '@/hooks/useTexts';

interface Props extends SliderRange {
  value: number;
  onChange: (value: number) => void;
  /** The value with its unit. */
  display: string;
}

/** A slider for amounts that have no button. */
export function AmountSliderRow({ display, ...slider }: Props) {
  const t = useTexts();
  // The value column grows with the text size, from 56 at scale 1 to 84 at 1.5. Its width does not
  // depend on the digits, so the slider keeps its length while it is dragged.
  const textScale = useTextScale();
  return (
    <View style={styles.row}>
      <AppText aria-hidden size="small" tone="muted">
        {t.quickRecordCustom}
      </AppText>
      <View style={styles.slider}>
        <AmountSlider {...slider} label={t.quickRecordCustom} valueText={display} color={Status.good} />
      </View>
      <AppText aria-hidden size="small" weight="semiBold" style={[styles.value, { width: 56 * textScale }]}>
        {display}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  slider: { flex: 1 },
  value: { textAlign: 'right', fontVariant: ['tabular-nums'] },
});
