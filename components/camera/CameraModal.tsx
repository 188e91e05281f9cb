/*
 * Slides the food camera in over a black overlay and layers its parts by stage. The parent owns
 * the stage, and results go back to it through callbacks in the props. The two viewfinders follow
 * `stage` itself, while the overlay and the press shield follow the `displayedStage` derived from
 * it. Spoken and typed text share one input, opened either to describe a meal or to correct one.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';

import { CameraInputSheet } from '@/components/camera/CameraInputSheet';
import { LabelCamera } from '@/components/camera/LabelCamera';
import { PhotoCamera } from '@/components/camera/PhotoCamera';
import { StageOverlay } from '@/components/camera/stages/StageOverlay';
import { useCameraAccess } from '@/components/camera/useCameraAccess';
import { useDisplayedStage } from '@/components/camera/useDisplayedStage';
import { useMealInput } from '@/components/camera/useMealInput';
import { usePhotoRoom } from '@/components/camera/usePhotoRoom';
import { Overlay } from '@/components/ui/Overlay';
import { PressShield } from '@/components/ui/PressShield';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { AlwaysDark } from '@/hooks/useTheme';
import type { CameraProps } from '@/lib/food-recognition/types';

/**
 * The screen of the food camera, from the viewfinder to the recorded meal. The recognition's `stage` decides what is
 * shown.
 */
export function CameraModal({ onBack, ...props }: CameraProps & { onBack: () => void }) {
  const t = useTexts();
  const { visible, stage, onCancelLabelScan } = props;
  // During 'label_camera', closing the overlay cancels the label scan, so `onBack` runs only in
  // the other stages.
  return (
    <Overlay
      black
      visible={visible}
      onClose={stage === 'label_camera' ? onCancelLabelScan : onBack}
      label={t.quickRecognition}
    >
      <Animated.View entering={SlideInDown.duration(250)} style={styles.screen}>
        <AlwaysDark>
          <Camera {...props} />
        </AlwaysDark>
      </Animated.View>
    </Overlay>
  );
}

function Camera(props: CameraProps) {
  const { stage } = props;
  const { displayedStage, handoverDone } = useDisplayedStage(stage);
  const access = useCameraAccess();
  // Held here because `PhotoCamera` unmounts when the stage leaves 'idle'. The choice is thus
  // still there when the viewfinder returns.
  const [expanded, setExpanded] = useState(false);
  // The normal frame is only the starting value. Later changes to the room do not move
  // `captureFrame`; a capture does.
  const { normal } = usePhotoRoom();
  // The square where the photo was taken or cropped. The photo stays there while it is recognised.
  const [captureFrame, setCaptureFrame] = useState(normal.frame);

  // The purpose picks the receiver: text begun with `speak('correct')` goes to `onCorrectFood`,
  // text begun with `type('describe')` to `onTextInput`.
  const input = useMealInput(stage, (text, purpose) =>
    purpose === 'correct' ? props.onCorrectFood(text) : props.onTextInput(text),
  );

  // `displayedStage` is the key of `PressShield`, so each change of it mounts a new shield instead
  // of updating the old one.
  return (
    <>
      {/* The font size is limited, because these texts only have the space around the viewfinder. */}
      <TextLimit>
        {stage === 'idle' && (
          <PhotoCamera
            {...access}
            expanded={expanded}
            onExpand={() => setExpanded(!expanded)}
            inputMode={input.mode}
            onSpeak={() => input.speak('describe')}
            onType={() => input.type('describe')}
            userId={props.userId}
            onCapture={(uri, width, height, frame) => {
              // Stored as well as passed on, because `StageOverlay` needs the frame after the
              // viewfinder that reported it is gone.
              setCaptureFrame(frame);
              props.onCapture(uri, width, height, frame);
            }}
            onApplyFavorite={props.onApplyFavorite}
            onClose={props.onClose}
          />
        )}
        {stage === 'label_camera' && (
          <LabelCamera
            {...access}
            onScanLabel={props.onScanLabel}
            onCancelLabelScan={props.onCancelLabelScan}
          />
        )}
      </TextLimit>
      <StageOverlay
        {...props}
        displayedStage={displayedStage}
        handoverDone={handoverDone}
        captureFrame={captureFrame}
        onCorrectionVoice={() => input.speak('correct')}
        onCorrectionKeyboard={() => input.type('correct')}
      />
      <PressShield key={displayedStage} />
      <CameraInputSheet
        inputMode={input.mode}
        isListening={input.listening}
        textDraft={input.draft}
        onTextChange={input.edit}
        onTextSubmit={input.submit}
        onVoiceStart={() => input.speak()}
        onVoiceStop={input.stop}
        onDismiss={input.close}
      />
    </>
  );
}

/**
 * Content that reaches past the screen's edges is clipped.
 */
const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: '#000000', overflow: 'hidden' } });
