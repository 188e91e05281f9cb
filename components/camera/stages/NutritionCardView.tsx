import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CameraColors } from '@/components/camera/look';
import { CorrectionPanel } from '@/components/camera/stages/CorrectionPanel';
import { FoodSummary } from '@/components/camera/stages/FoodSummary';
import { LabelScanButtons } from '@/components/camera/stages/LabelScanButtons';
import { MacroCards } from '@/components/camera/stages/MacroCards';
import { NutrientGrids } from '@/components/camera/stages/NutrientGrids';
import { ServingButtons } from '@/components/camera/stages/ServingButtons';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { CAMERA_WIDTH } from '@/constants/camera-layout';
import { fmt } from '@/constants/i18n';
import { fade, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps, Inference } from '@/lib/food-recognition/types';
import type { FoodData } from '@/lib/nutrition/food-record';

interface Props extends Pick<
  CameraProps,
  | 'correctionText'
  | 'failedCorrection'
  | 'error'
  | 'labelSource'
  | 'inference'
  | 'onAdjust'
  | 'onCorrectFood'
  | 'onStartLabelScan'
  | 'onRevertLabel'
  | 'onConfirm'
> {
  food: FoodData;
  onCorrectionVoice: () => void;
  onCorrectionKeyboard: () => void;
}

/** What the AI made of the meal, to be checked, corrected and recorded. */
export function NutritionCardView({
  food,
  correctionText,
  failedCorrection,
  error,
  labelSource,
  inference,
  onAdjust,
  onCorrectFood,
  onStartLabelScan,
  onRevertLabel,
  onConfirm,
  onCorrectionVoice,
  onCorrectionKeyboard,
}: Props) {
  const t = useTexts();
  const { top, bottom } = useSafeAreaInsets();
  // Each new card starts with a closed panel, unless there is a correction to be sent again.
  const [correcting, setCorrecting] = useState(failedCorrection ? food : null);
  const open = correcting === food;
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={StyleSheet.absoluteFill}
      contentContainerStyle={[styles.page, { paddingTop: top + 6, paddingBottom: bottom + 32 }]}
    >
      {/* In one block, since a closed panel would leave the page's gap twice. */}
      <View>
        <FoodSummary food={food} open={open} onToggle={() => setCorrecting(open ? null : food)} />
        <AnimatedCollapse expanded={open}>
          <CorrectionPanel
            key={food.name}
            name={failedCorrection || food.name}
            correctionText={correctionText}
            onCorrect={(name) => {
              setCorrecting(null);
              onCorrectFood(name);
            }}
            onVoice={onCorrectionVoice}
            onKeyboard={onCorrectionKeyboard}
          />
        </AnimatedCollapse>
      </View>
      {error !== '' && (
        <View role="alert" style={styles.error}>
          <Icon name="exclamation-circle" size={15} color={CameraColors.errorText} />
          <AppText size="small" style={styles.errorText}>
            {error}
          </AppText>
        </View>
      )}
      <MacroCards grams={food} />
      <NutrientGrids food={food} />
      <ServingButtons onAdjust={onAdjust} />
      <LabelScanButtons scanned={labelSource === 'label'} onScan={onStartLabelScan} onUndo={onRevertLabel} />
      <Button label={t.recordMeal} onPress={onConfirm} />
      {inference && labelSource === 'ai' && <InferenceNote {...inference} />}
    </ScrollView>
  );
}

function InferenceNote({ vendor, model, kb }: Inference) {
  const t = useTexts();
  const parts = [fmt(t.inferenceBy, { vendor }), model, kb ? t.inferenceKbOn : t.inferenceKbOff];
  return (
    <AppText size="caption" style={styles.note}>
      {parts.filter(Boolean).join(' · ')}
    </AppText>
  );
}

const styles = StyleSheet.create({
  page: { alignSelf: 'center', width: CAMERA_WIDTH, paddingHorizontal: 16, gap: 12 },
  error: {
    flexDirection: 'row',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: Radius.row,
    borderWidth: 1,
    borderColor: fade(CameraColors.error, 0.45),
    backgroundColor: 'rgba(50,12,18,0.8)',
  },
  errorText: { flexShrink: 1, color: CameraColors.errorText },
  note: { textAlign: 'center', color: CameraColors.muted },
});
