/*
 * Builds the scrolling card on which a food is checked, corrected, rescaled and recorded. The food
 * and the texts come from the parent, and the buttons report back through callbacks, so the card
 * never changes the food itself. It keeps only which food's correction panel is open and the
 * position of a guiding light. That light moves through five numbered steps: each ring calls
 * `glow.next` when it is done, which leads to the ring of the following step.
 */
import { useState, type ComponentProps } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GlowRing } from '@/components/camera/GlowRing';
import { CameraColors } from '@/components/camera/look';
import { CorrectionPanel } from '@/components/camera/stages/CorrectionPanel';
import { FoodSummary } from '@/components/camera/stages/FoodSummary';
import { LabelScanButtons } from '@/components/camera/stages/LabelScanButtons';
import { MacroCards } from '@/components/camera/stages/MacroCards';
import { NutrientGrids } from '@/components/camera/stages/NutrientGrids';
import { ServingButtons } from '@/components/camera/stages/ServingButtons';
import { useGlowSequence } from '@/components/camera/useGlowSequence';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { CAMERA_WIDTH } from '@/constants/camera-layout';
import { fmt } from '@/constants/i18n';
import { fade, Radius } from '@/constants/theme';
import { useKeyboardCover } from '@/hooks/useKeyboardCover';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps, Inference } from '@/lib/food-recognition/types';
import type { FoodData } from '@/lib/nutrition/food-record';

interface Props extends Pick<
  CameraProps,
  | 'answerText'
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
  /**
   * The object's identity counts, not just its content. The parent has to pass the same object
   * until the food really changes, because a new object with equal values closes an open
   * correction panel.
   */
  food: FoodData;
  /** False while the card is prepared behind the analysis. */
  shown: boolean;
  /**
   * A light that points out the parts of the card once. With 'name first' it starts at the name, because the analysis
   * has changed it. Null for no light.
   */
  tour: 'name first' | 'parts' | null;
  /**
   * This callback and the next go straight to CorrectionPanel as `onVoice` and `onKeyboard`. The
   * card itself does nothing when they fire, so the panel stays open.
   */
  onCorrectionVoice: () => void;
  onCorrectionKeyboard: () => void;
}

/** The nutrition card: the result of the analysis, which the user checks, corrects and records. */
export function NutritionCardView({
  food,
  shown,
  tour,
  answerText,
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
  const covered = useKeyboardCover();
  // The food whose correction panel is open. The panel of a new card is closed, unless a correction failed and can be
  // sent again.
  const [correcting, setCorrecting] = useState(failedCorrection ? food : null);
  // Comparing with the current food closes the panel without an effect. If it was opened for food
  // A and the parent then passes food B, `correcting` still holds A, the comparison fails and the
  // panel folds in the same render.
  const open = correcting === food;
  // The entries of `available` stand in the order of steps 1 to 5: items, macronutrients, nutrient
  // grids, serving buttons, label scan. A food without items has no first step, and a card already
  // read from a label has no fifth. With 'name first' nothing starts by itself; the ring around
  // the name calls `glow.begin` when it has finished.
  const glow = useGlowSequence({
    available: [Boolean(food.items?.length), true, true, true, labelSource !== 'label'],
    armed: tour !== null,
    autoStart: tour === 'parts',
  });
  // Returns false for any step but the current one, which React draws as nothing, so at most one
  // of the five rings is mounted. The first ring keeps GlowRing's own `afterLoadMs`, and the later
  // ones get 0. The numbers passed to this function must match the order of `available`.
  const glowAt = (
    step: number,
    ring: Pick<ComponentProps<typeof GlowRing>, 'insetX' | 'insetY' | 'radius'>,
  ) =>
    glow.step === step && (
      <GlowRing {...ring} laps={2} afterLoadMs={glow.isFirst ? undefined : 0} onDone={glow.next} />
    );
  // `covered` replaces the zero `bottom` of `absoluteFill`, so the list ends above the keyboard
  // and its last button can still be scrolled into view. 'handled' lets a button react to the
  // first tap while the keyboard is open. `food.name` is the key of the panel and of the name's
  // ring, so a new name mounts both afresh, with no typed text or half-run light left over.
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[StyleSheet.absoluteFill, { bottom: covered }]}
      contentContainerStyle={[styles.page, { paddingTop: top + 6, paddingBottom: bottom + 32 }]}
    >
      {/* Summary and panel share a view, because a closed panel would otherwise add a second gap. */}
      <View>
        <FoodSummary
          food={food}
          shown={shown}
          open={open}
          nameGlow={
            tour === 'name first' && (
              <GlowRing key={food.name} insetX={2} insetY={2} radius={16} laps={3} onDone={glow.begin} />
            )
          }
          itemsGlow={glowAt(1, { insetX: 2, insetY: 2, radius: 15 })}
          onToggle={() => setCorrecting(open ? null : food)}
        />
        <AnimatedCollapse expanded={open}>
          <CorrectionPanel
            key={food.name}
            name={failedCorrection || food.name}
            correctionText={correctionText}
            onCorrect={(name) => {
              // Closes the panel at once, without waiting for the outcome. The parent may keep the
              // same food object while it works, and then the comparison in `open` would leave the
              // panel unfolded.
              setCorrecting(null);
              onCorrectFood(name);
            }}
            onVoice={onCorrectionVoice}
            onKeyboard={onCorrectionKeyboard}
          />
        </AnimatedCollapse>
      </View>
      {/* The answer may be urgent advice, so it is shown on the card and not only with the review. */}
      {answerText !== '' && (
        <Live>
          {shown && (
            <AppText size="body" style={styles.answer}>
              {answerText}
            </AppText>
          )}
        </Live>
      )}
      {error !== '' && (
        <Live urgent>
          <View style={styles.error}>
            <Icon name="exclamation-circle" size={15} color={CameraColors.errorText} />
            <AppText size="small" style={styles.errorText}>
              {error}
            </AppText>
          </View>
        </Live>
      )}
      <View>
        <MacroCards grams={food} />
        {glowAt(2, { insetX: 5, insetY: 5, radius: 18 })}
      </View>
      <View>
        <NutrientGrids food={food} />
        {glowAt(3, { insetX: 2, insetY: 2, radius: 15 })}
      </View>
      <ServingButtons onAdjust={onAdjust} glow={glowAt(4, { insetX: 6, insetY: 6, radius: 14 })} />
      <LabelScanButtons
        scanned={labelSource === 'label'}
        glow={glowAt(5, { insetX: 2, insetY: 2, radius: 21 })}
        onScan={onStartLabelScan}
        onUndo={onRevertLabel}
      />
      <Button label={t.recordMeal} onPress={onConfirm} />
      {inference && labelSource === 'ai' && <InferenceNote {...inference} />}
    </ScrollView>
  );
}

/**
 * Names the source of an estimate. The card shows it only while `labelSource` is 'ai', so values
 * read from a label do not carry the note.
 */
function InferenceNote({ vendor, model, kb }: Inference) {
  const t = useTexts();
  // An empty `model` is filtered out before joining, so no doubled separator appears: three parts
  // give two dots, two parts give one. The last part is present either way, because `kb` chooses
  // between two texts.
  const parts = [fmt(t.inferenceBy, { vendor }), model, kb ? t.inferenceKbOn : t.inferenceKbOff];
  return (
    <AppText size="caption" style={styles.note}>
      {parts.filter(Boolean).join(' · ')}
    </AppText>
  );
}

/**
 * `gap` separates the direct children of the page, so the parts that are left out, such as an
 * empty error, leave no hole. `flexShrink` on the error text makes a long message wrap beside the
 * icon instead of running out of the row.
 */
const styles = StyleSheet.create({
  page: { alignSelf: 'center', width: CAMERA_WIDTH, paddingHorizontal: 16, gap: 12 },
  answer: {
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: Radius.row,
    color: CameraColors.text,
    backgroundColor: CameraColors.panel,
  },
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
