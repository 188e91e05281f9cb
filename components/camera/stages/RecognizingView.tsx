/*
 * Tells the user that a photo is being worked on: a status line, a badge with a moving wave and,
 * if the AI's resources are being waited for, a notice about that. It holds no state and follows
 * the recognition state it is given.
 */
import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { AiWait } from '@/components/camera/stages/AiWait';
import { StageColumn } from '@/components/camera/stages/StageColumn';
import { ThinkingWave } from '@/components/camera/ThinkingWave';
import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';
import type { Square } from '@/constants/camera-layout';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { RecognitionState } from '@/lib/food-recognition/types';

interface Props extends Pick<RecognitionState, 'processingText' | 'resourceWaitSince'> {
  /** The square of the window where the photo is shown. Null without a photo. */
  photo: Square | null;
}

/** Shown while a photo is uploaded and its food is identified. */
export function RecognizingView({ processingText, resourceWaitSince, photo }: Props) {
  // With a photo, the column starts 22 below its lower edge: a square at y 100 with size 300 gives
  // a top of 422. Without one, `top` is undefined and StageColumn decides. An empty
  // `processingText` falls back to the general text. The wait is compared with null, so a start
  // time of 0 would still show the notice.
  const t = useTexts();
  return (
    <StageColumn top={photo ? photo.y + photo.size + 22 : undefined}>
      <Live>
        <AppText size="title" style={styles.title}>
          {processingText || t.recognizing}
        </AppText>
      </Live>
      <View style={styles.badge}>
        <ThinkingWave />
        <AppText size="small" weight="medium" style={styles.hint}>
          {t.recognizingHint}
        </AppText>
      </View>
      {resourceWaitSince !== null && <AiWait since={resourceWaitSince} />}
    </StageColumn>
  );
}

const styles = StyleSheet.create({
  title: { textAlign: 'center' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    marginTop: 4,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: fade(CameraColors.accent, 0.3),
    backgroundColor: fade(CameraColors.accent, 0.15),
  },
  hint: { color: CameraColors.lightAccent },
});
