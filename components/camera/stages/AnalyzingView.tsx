/*
 * Lays out what is known about a meal while its analysis is still running. The recognition text is
 * parsed on each render into names, portion, calories and macros, and a part appears once its
 * value is there, so the column fills up as the text grows. The remaining props pass through to
 * the progress part, which picks one of three displays from the phase of the request. Nothing here
 * starts or stops a request.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CollapsibleFoodName } from '@/components/camera/CollapsibleFoodName';
import { CameraColors } from '@/components/camera/look';
import { AiWait } from '@/components/camera/stages/AiWait';
import { readFirstLook } from '@/components/camera/stages/first-look';
import { MacroCards } from '@/components/camera/stages/MacroCards';
import { NutritionParsingStream } from '@/components/camera/stages/NutritionParsingStream';
import { NutritionTips, type Tip } from '@/components/camera/stages/NutritionTips';
import { StageColumn } from '@/components/camera/stages/StageColumn';
import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';
import {
  COMPACT_CONTENT_GAP,
  PARSE_STREAM_ROWS,
  PARSE_STREAM_TIP_LINES,
  SMALL_SCREEN,
  type Square,
} from '@/constants/camera-layout';
import { useTexts } from '@/hooks/useTexts';
import type { RecognitionState } from '@/lib/food-recognition/types';

interface Props extends Pick<
  RecognitionState,
  'recognitionText' | 'processingText' | 'resourceWaitSince' | 'step2Phase'
> {
  /** The square of the window that the photo moves to. Null without a photo. */
  photo: Square | null;
  /** Whether the photo has arrived there. */
  photoMoved: boolean;
  /** Whether the result has arrived and the card is about to replace this view. */
  done: boolean;
  tips: readonly Tip[];
}

/** The findings of the first look at the photo, and the progress of the full analysis. */
export function AnalyzingView({ recognitionText, processingText, photo, photoMoved, ...progress }: Props) {
  const t = useTexts();
  const { bottom } = useSafeAreaInsets();
  // An unknown text is an empty string and unknown calories are null. The checks below compare
  // with exactly these, so an estimate of 0 kcal is still shown.
  const { names, portion, calories, macros } = readFirstLook(recognitionText);
  // The column starts below the place the photo moves to, not where it was taken: a target at y
  // 100 with size 200 gives 300 plus the gap. Changed names remount the heading through its key,
  // so state kept for the old names is dropped. The glow is kept for real names, not for the
  // fallback texts, and waits until the photo has arrived if there is one.
  return (
    <StageColumn
      top={photo ? photo.y + photo.size + COMPACT_CONTENT_GAP : undefined}
      bottom={bottom + 10}
      style={styles.column}
    >
      <CollapsibleFoodName
        key={names}
        text={names || processingText || t.analyzingNutrition}
        moreLabel={t.showAllItems}
        lessLabel={t.collapse}
        glow={names !== ''}
        glowStart={!photo || photoMoved}
      />
      {(calories !== null || portion !== '') && (
        <View style={styles.estimate}>
          {calories !== null && (
            <AppText weight="bold" style={styles.calories}>
              ~{calories}
              <AppText style={styles.unit}> kcal</AppText>
            </AppText>
          )}
          {portion !== '' && (
            <AppText size="small" numberOfLines={2} style={styles.portion}>
              {portion}
            </AppText>
          )}
        </View>
      )}
      {macros && <MacroCards grams={macros} estimated />}
      <Progress {...progress} withPhoto={photo !== null} />
    </StageColumn>
  );
}

interface ProgressProps extends Pick<Props, 'step2Phase' | 'resourceWaitSince' | 'done' | 'tips'> {
  withPhoto: boolean;
}

/** Shows the actual state of the request: waiting for a free AI, uploading, or being analysed. */
function Progress({ step2Phase, resourceWaitSince, done, tips, withPhoto }: ProgressProps) {
  const t = useTexts();
  // The queue is checked first, because a queued request with a photo would otherwise also match
  // the upload case below.
  if (step2Phase === 'queued') {
    return (
      <>
        <AiWait since={resourceWaitSince} />
        {tips.length > 0 && (
          <View style={styles.tips}>
            {/* If the tip does not fit below this line, it wraps into a second column, which is cut off. */}
            <View style={styles.line} />
            <NutritionTips tips={tips} lines={PARSE_STREAM_TIP_LINES} style={styles.tip} />
          </View>
        )}
      </>
    );
  }
  // With a photo, any phase other than queued or analysing counts as uploading. Without one there
  // is nothing to upload, so the same phase goes straight to the parsing stream.
  if (withPhoto && step2Phase !== 'analyzing') {
    return (
      <Live>
        <View style={styles.uploading}>
          <ActivityIndicator aria-hidden size="small" color={CameraColors.lightAccent} />
          <AppText size="small" style={styles.portion}>
            {t.uploadingPhoto}
          </AppText>
        </View>
      </Live>
    );
  }
  return (
    <NutritionParsingStream
      done={done}
      tips={tips}
      rows={PARSE_STREAM_ROWS}
      tipLines={PARSE_STREAM_TIP_LINES}
    />
  );
}

/**
 * In the tips box the thin line takes the first place, so a tip that is too tall wraps as a whole
 * and is hidden by the overflow instead of being cut through the middle. This needs the shrinking,
 * the wrapping and the hidden overflow together.
 */
const styles = StyleSheet.create({
  column: { gap: SMALL_SCREEN ? 6 : 12 },
  tips: {
    alignSelf: 'stretch',
    flexShrink: 1,
    flexWrap: 'wrap',
    marginTop: SMALL_SCREEN ? 3 : 11,
    overflow: 'hidden',
  },
  line: { width: '100%', height: 1 },
  tip: { width: '100%' },
  estimate: { alignItems: 'center' },
  calories: {
    fontSize: SMALL_SCREEN ? 30 : 36,
    lineHeight: SMALL_SCREEN ? 34 : 42,
    color: CameraColors.lightAccent,
  },
  unit: { fontSize: 16 },
  portion: { textAlign: 'center', color: CameraColors.muted },
  uploading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 14 },
});
