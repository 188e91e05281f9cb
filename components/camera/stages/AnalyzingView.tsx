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
  /** Where the photo stands, if there is one. */
  photo: Square | null;
  /** It has come to rest there. */
  photoMoved: boolean;
  /** The result is there, and the card is about to take this view's place. */
  done: boolean;
  tips: readonly Tip[];
}

/** What the first look found, above what the full analysis is doing. */
export function AnalyzingView({ recognitionText, processingText, photo, photoMoved, ...progress }: Props) {
  const t = useTexts();
  const { bottom } = useSafeAreaInsets();
  const { names, portion, calories, macros } = readFirstLook(recognitionText);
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

/** Tells what really happens: the request waits for a free AI, is on its way, or is being worked on. */
function Progress({ step2Phase, resourceWaitSince, done, tips, withPhoto }: ProgressProps) {
  const t = useTexts();
  if (step2Phase === 'queued') {
    return (
      <>
        <AiWait since={resourceWaitSince} />
        {tips.length > 0 && (
          <View style={styles.tips}>
            {/* A tip that doesn't fit below this line wraps into a second column, which is cut off. */}
            <View style={styles.line} />
            <NutritionTips tips={tips} lines={PARSE_STREAM_TIP_LINES} style={styles.tip} />
          </View>
        )}
      </>
    );
  }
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
