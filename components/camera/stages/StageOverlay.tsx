import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TOP_BAR } from '@/components/camera/look';
import { ScanningFrame } from '@/components/camera/ScanningFrame';
import { AnalyzingView } from '@/components/camera/stages/AnalyzingView';
import { readFirstLook } from '@/components/camera/stages/first-look';
import { FoodMosaic } from '@/components/camera/stages/FoodMosaic';
import { FoodPicture } from '@/components/camera/stages/FoodPicture';
import { LabelScanningView } from '@/components/camera/stages/LabelScanningView';
import { MealChoiceView } from '@/components/camera/stages/MealChoiceView';
import { NutritionCardView } from '@/components/camera/stages/NutritionCardView';
import type { Tip } from '@/components/camera/stages/NutritionTips';
import { RecognizingView } from '@/components/camera/stages/RecognizingView';
import { ErrorView, RecordingView, SuccessView } from '@/components/camera/stages/ResultViews';
import { useNutritionTips } from '@/components/camera/stages/useNutritionTips';
import { RoundButton } from '@/components/camera/TopBar';
import { compactFrame, type Square } from '@/constants/camera-layout';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import type { CameraProps, RecognitionStage } from '@/lib/food-recognition/types';
import { inertProps } from '@/lib/platform/inert';

export interface StageOverlayProps extends CameraProps {
  /** The stage whose view is shown. It stays at 'analyzing' for a moment before the card appears. */
  displayedStage: RecognitionStage;
  /** Whether the analysis has its result and is about to be replaced by the card. */
  handoverDone: boolean;
  /** The square of the window where the photo was taken or cropped. */
  captureFrame: Square;
  /** Called to open the input sheet for a correction. */
  onCorrectionVoice: () => void;
  onCorrectionKeyboard: () => void;
}

/** The views of all stages after the photo was taken, up to the recorded meal. */
export function StageOverlay(props: StageOverlayProps) {
  // The tips are loaded when the camera opens, because the first analysis already shows them.
  const tips = useNutritionTips();
  const { displayedStage } = props;
  const [way, setWay] = useState({ stage: displayedStage, fresh: false, compact: false });
  if (way.stage !== displayedStage) {
    const fresh = way.stage === 'analyzing' && displayedStage === 'confirming';
    setWay({ stage: displayedStage, fresh, compact: false });
  }
  if (props.stage === 'idle' || props.stage === 'label_camera') return null;
  return (
    <View style={styles.overlay}>
      <Background {...props} onCompactDone={() => setWay({ ...way, compact: true })} />
      <StageView {...props} tips={tips} photoMoved={way.compact} />
      <Card {...props} fresh={way.fresh} />
      <Close {...props} />
    </View>
  );
}

interface BackgroundProps extends Pick<
  StageOverlayProps,
  'stage' | 'displayedStage' | 'backgroundImage' | 'previewUri' | 'captureFrame'
> {
  onCompactDone: () => void;
}

function Background(props: BackgroundProps) {
  const { stage, displayedStage, backgroundImage, previewUri, captureFrame, onCompactDone } = props;
  const { top } = useSafeAreaInsets();
  const pictured = stage === 'analyzing' || stage === 'confirming' || stage === 'selecting_meal';
  const analysing = displayedStage === 'analyzing';
  return (
    <>
      {(stage === 'recognizing' || (stage === 'analyzing' && !backgroundImage)) && <FoodMosaic />}
      {backgroundImage && pictured && <FoodPicture uri={backgroundImage} />}
      {previewUri && (displayedStage === 'recognizing' || analysing) && (
        <ScanningFrame
          imageUri={previewUri}
          frame={captureFrame}
          compact={compactFrame(top)}
          compactMode={analysing}
          onCompactDone={onCompactDone}
        />
      )}
    </>
  );
}

interface StageViewProps extends StageOverlayProps {
  tips: readonly Tip[];
  /** Whether the photo has moved up to make room. */
  photoMoved: boolean;
}

/** Each view gets only the props that it shows, so that the card is not rendered again while the review arrives. */
function StageView(props: StageViewProps) {
  const { displayedStage, previewUri } = props;
  const { top } = useSafeAreaInsets();
  switch (displayedStage) {
    case 'recognizing':
      return (
        <RecognizingView
          processingText={props.processingText}
          resourceWaitSince={props.resourceWaitSince}
          photo={previewUri ? props.captureFrame : null}
        />
      );
    case 'analyzing':
      return (
        <TextLimit>
          <AnalyzingView
            recognitionText={props.recognitionText}
            processingText={props.processingText}
            resourceWaitSince={props.resourceWaitSince}
            step2Phase={props.step2Phase}
            photo={previewUri ? compactFrame(top) : null}
            photoMoved={props.photoMoved}
            done={props.handoverDone}
            tips={props.tips}
          />
        </TextLimit>
      );
    case 'label_scanning':
      return <LabelScanningView />;
    case 'selecting_meal':
      return (
        <MealChoiceView
          review={
            props.reviewedFood === props.foodData
              ? { text: props.adviceText, ready: props.adviceReady }
              : props.answerText
                ? { text: props.answerText, ready: true }
                : null
          }
          onSelectMeal={props.onSelectMeal}
        />
      );
    case 'recording':
      return <RecordingView />;
    case 'success':
      return <SuccessView successText={props.successText} onClose={props.onClose} />;
    case 'error':
      return (
        <ErrorView
          error={props.error}
          errorKind={props.errorKind}
          onRetry={props.onRetry}
          onClose={props.onClose}
        />
      );
    default:
      return null;
  }
}

/** `fresh` is true for a card that comes straight from an analysis. A light then points out its parts. */
function Card({ stage, displayedStage, foodData, fresh, ...props }: StageOverlayProps & { fresh: boolean }) {
  if (stage !== 'confirming' || !foodData) return null;
  const renamed = props.correctionText !== '' || readFirstLook(props.recognitionText).names === '';
  return (
    <Prepared shown={displayedStage === 'confirming'}>
      <NutritionCardView
        food={foodData}
        shown={displayedStage === 'confirming'}
        tour={fresh ? (renamed ? 'name first' : 'parts') : null}
        answerText={props.answerText}
        correctionText={props.correctionText}
        failedCorrection={props.failedCorrection}
        error={props.error}
        labelSource={props.labelSource}
        inference={props.inference}
        onAdjust={props.onAdjust}
        onCorrectFood={props.onCorrectFood}
        onStartLabelScan={props.onStartLabelScan}
        onRevertLabel={props.onRevertLabel}
        onConfirm={props.onConfirm}
        onCorrectionVoice={props.onCorrectionVoice}
        onCorrectionKeyboard={props.onCorrectionKeyboard}
      />
    </Prepared>
  );
}

/**
 * Renders its children before they are shown, so that they appear at once. `Activity` would not do: it waits until the
 * analysis in front has nothing left to render.
 */
function Prepared({ shown, children }: { shown: boolean; children: ReactNode }) {
  const [begun, setBegun] = useState(shown);
  useEffect(() => {
    // The timer moves the rendering into a separate task, because the time until the card appears is already running.
    const timer = setTimeout(() => setBegun(true));
    return () => clearTimeout(timer);
  }, []);
  if (!begun && !shown) return null;
  return (
    <View {...(!shown && inertProps)} style={[StyleSheet.absoluteFill, !shown && styles.hidden]}>
      {children}
    </View>
  );
}

/** The close button. On the card it returns to the viewfinder, elsewhere it closes the camera. */
function Close({ displayedStage, onSkip, onClose }: StageOverlayProps) {
  const t = useTexts();
  const { top } = useSafeAreaInsets();
  if (displayedStage === 'recording') return null;
  return (
    <View style={[styles.close, { top: top + TOP_BAR.top }]}>
      <RoundButton
        icon="times"
        label={t.close}
        onPress={displayedStage === 'confirming' ? onSkip : onClose}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: '#000000', overflow: 'hidden' },
  hidden: { opacity: 0 },
  close: { position: 'absolute', left: TOP_BAR.side },
});
