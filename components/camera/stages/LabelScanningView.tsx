/*
 * Fills the stage while a label is being read, with an icon, a spinner and two texts. It takes no
 * props and cannot end itself, so the parent must replace it.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { LabelScanIcon } from '@/components/camera/LabelScanIcon';
import { CameraColors } from '@/components/camera/look';
import { StageColumn } from '@/components/camera/stages/StageColumn';
import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';
import { useTexts } from '@/hooks/useTexts';

export function LabelScanningView() {
  const t = useTexts();
  // Just the title is in the live region. The spinner is hidden from screen readers, because the
  // title already tells them the same.
  return (
    <StageColumn>
      <LabelScanIcon />
      <ActivityIndicator aria-hidden size="large" color={CameraColors.accent} style={styles.spinner} />
      <Live>
        <AppText balanced size="title" style={styles.text}>
          {t.scanningLabel}
        </AppText>
      </Live>
      <AppText balanced size="small" tone="muted" style={styles.text}>
        {t.scanningLabelHint}
      </AppText>
    </StageColumn>
  );
}

const styles = StyleSheet.create({ spinner: { marginTop: 4 }, text: { textAlign: 'center' } });
