/*
 * Holds the views for the end of a meal entry: saving, saved, and stopped without a card. They
 * share StageColumn and one style sheet, keep no state and leave each decision to the callbacks
 * they are given. What has happened is put into Live.
 */
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { StageColumn } from '@/components/camera/stages/StageColumn';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps } from '@/lib/food-recognition/types';

/**
 * Takes no props and offers no button, so the user cannot leave from here; the parent has to
 * replace the view when the saving ends. The spinner is hidden from screen readers, because the
 * text beside it says the same.
 */
export function RecordingView() {
  const t = useTexts();
  return (
    <StageColumn>
      <ActivityIndicator aria-hidden size="large" color={CameraColors.accent} />
      <Live>
        <AppText size="title">{t.recording}</AppText>
      </Live>
    </StageColumn>
  );
}

export function SuccessView({ successText, onClose }: Pick<CameraProps, 'successText' | 'onClose'>) {
  const t = useTexts();
  return (
    <StageColumn>
      <Icon name="check-circle" size={64} color={CameraColors.success} />
      <Live>
        <AppText size="headline" style={styles.recorded}>
          {t.recorded}
        </AppText>
      </Live>
      <AppText balanced size="body" style={[styles.text, styles.meal]}>
        {successText}
      </AppText>
      <View style={styles.buttons}>
        <Button label={t.done} onPress={onClose} style={styles.main} />
      </View>
    </StageColumn>
  );
}

/**
 * `errorKind` selects the icon, the text colour and the label of the main button, while `error` is
 * the message in each case.
 */
type ErrorProps = Pick<CameraProps, 'error' | 'errorKind' | 'onRetry' | 'onClose'>;

/**
 * Explains why there is no card. With an `errorKind` it is not a failure, and sending the same photo or words again
 * would not help.
 */
export function ErrorView({ error, errorKind, onRetry, onClose }: ErrorProps) {
  const t = useTexts();
  // Needs an entry for each possible `errorKind`, or the main button would have no label. Only the
  // label differs: retaking the photo, going back and trying again all call `onRetry`, so the
  // parent has to tell these cases apart.
  const wayOn = { not_food: t.retakePhoto, answer: t.back };
  return (
    <StageColumn>
      {errorKind ? (
        <View style={styles.badge}>
          <Icon
            name={errorKind === 'answer' ? 'comment' : 'camera'}
            size={30}
            color={CameraColors.lightAccent}
          />
        </View>
      ) : (
        <Icon name="exclamation-circle" size={48} color={CameraColors.error} />
      )}
      <ScrollView style={styles.told}>
        <Live urgent>
          <AppText
            balanced
            size="body"
            style={[styles.text, { color: errorKind ? CameraColors.text : CameraColors.errorText }]}
          >
            {error}
          </AppText>
        </Live>
      </ScrollView>
      <View style={styles.buttons}>
        <Button label={errorKind ? wayOn[errorKind] : t.retry} onPress={onRetry} style={styles.main} />
        <Button kind="outline" label={t.close} onPress={onClose} style={styles.second} />
      </View>
    </StageColumn>
  );
}

/**
 * `told` has `flexGrow` 0, because a ScrollView would otherwise take all free height and push the
 * buttons away from a short message. The buttons wrap: with minimum widths of 120 and 100 and a
 * gap of 12, they need at least 232 to stand side by side.
 */
const styles = StyleSheet.create({
  text: { textAlign: 'center' },
  recorded: { color: CameraColors.success },
  meal: { color: CameraColors.lightAccent },
  // The text scrolls, because an answer may be longer than the screen.
  told: { flexGrow: 0, flexShrink: 1, alignSelf: 'stretch' },
  badge: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: fade(CameraColors.accent, 0.35),
    backgroundColor: fade(CameraColors.accent, 0.16),
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 8 },
  main: { minWidth: 120 },
  second: { minWidth: 100, backgroundColor: CameraColors.glass },
});
