/*
 * Shows a chip for each sample state of the food camera and opens the stage overlay in that state.
 * A chip merges its sample into one `RecognitionState`, which is spread into the overlay, and the
 * overlay's callbacks write back to the same state. So the card can be renamed, scaled and
 * confirmed without a camera or a server. Closing puts `START` back, which also drops the fields
 * that the sample had set.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { StageOverlay } from '@/components/camera/stages/StageOverlay';
import { usePhotoRoom } from '@/components/camera/usePhotoRoom';
import { Chip } from '@/components/ui/Chip';
import { Overlay } from '@/components/ui/Overlay';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { useLanguage } from '@/hooks/useTexts';
import { AlwaysDark } from '@/hooks/useTheme';
import { scaleFood } from '@/lib/food-recognition/portion';
import { START } from '@/lib/food-recognition/run-state';
import type { CameraProps, RecognitionState } from '@/lib/food-recognition/types';
import { foodWith, type FoodData } from '@/lib/nutrition/food-record';

/**
 * Draws a plate with food on it as an SVG data URI, so no image file is needed. The encoding is
 * required: a bare `#` from a colour would end the data part of the URI.
 */
const picture = (plate: string, food: string) =>
  'data:image/svg+xml,' +
  encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect width="9" height="9" fill="#b98d5f"/>` +
      `<circle cx="4.5" cy="4.5" r="4" fill="${plate}"/><circle cx="4.5" cy="4.5" r="2.6" fill="${food}"/></svg>`,
  );
const photo = picture('#f5f2ec', '#7fae54');

/**
 * Three lines that follow the name of the dish, so a recognition text built with it has four
 * lines. The numbers contain thousands separators.
 */
const SUMMARY = '约1,250g，一大碗\n蛋白质约38g 碳水约92g 脂肪约21g\n约1,250千卡';

/**
 * The ordinary case, though its portion has a line break and some of its values have decimals.
 */
const rice = foodWith({
  name: '宫保鸡丁盖浇饭',
  portion: '约 420g\n1 碗（米饭、鸡丁、花生）',
  totalWeightG: 420,
  calories: 655,
  protein: 38.2,
  carbs: 82.5,
  fat: 20.4,
  fiber: 5.1,
  water: 260,
  gi: 62,
  vitaminC: 14.25,
  sodium: 1180,
});
/**
 * Takes its nutrition values from `rice`. Only the name and the items differ, and the last item
 * has a count but no weight.
 */
const salad: FoodData = {
  ...rice,
  name: 'Grilled salmon salad with avocado, soft-boiled eggs, cherry tomatoes and a honey mustard dressing',
  items: [
    { name: 'Grilled salmon fillet with the skin left on', count: 1, weightG: 180 },
    { name: 'Soft-boiled eggs', count: 2, weightG: 110 },
    { name: 'Cherry tomatoes', count: 12 },
  ],
};
const nothing = foodWith({ name: 'Water', portion: '' });
/**
 * Gives each field of `NUTRITION_METRICS` the same huge value, to test the width of the numbers.
 * The spread comes last, so it wins over a field of the same name set above it.
 */
const enormous = foodWith({
  name: '超级加倍全家桶豪华套餐（含炸鸡、薯条、汉堡、可乐、冰淇淋、沙拉以及赠送的玉米浓汤）',
  portion: '',
  totalWeightG: 8000,
  ...Object.fromEntries(NUTRITION_METRICS.map(({ field }) => [field, 123456.78])),
});

const REVIEW = {
  zh: '蛋白质很足，约占今天目标的三分之二；钠偏高，晚餐建议少放酱油。',
  en: 'Plenty of protein: about two thirds of your target for today. It is salty, so go easy on soy sauce tonight. ',
};

/**
 * The two pictures have different colours, so one can see which of them a stage draws.
 */
const seen: Partial<RecognitionState> = { previewUri: photo, backgroundImage: picture('#fff', '#e0883f') };
/**
 * `foodData` and `reviewedFood` start as the same object. Renaming or scaling replaces only
 * `foodData`, so `reviewedFood` keeps the food as it was at first.
 */
const card = (food: FoodData): Partial<RecognitionState> => ({
  ...seen,
  stage: 'confirming',
  foodData: food,
  reviewedFood: food,
});

/**
 * The keys are the labels of the chips, and 'meal type' is also compared by name when a chip is
 * pressed, so renaming it there alone would stop its review. `satisfies` checks each entry against
 * the state type but keeps the exact keys.
 */
const STATES = {
  recognizing: { stage: 'recognizing', previewUri: photo },
  'recognizing, busy': { stage: 'recognizing', previewUri: photo, resourceWaitSince: 0 },
  analyzing: {
    ...seen,
    stage: 'analyzing',
    step2Phase: 'analyzing',
    recognitionText: `宫保鸡丁盖浇饭\n${SUMMARY}`,
  },
  'analyzing, long name': {
    ...seen,
    stage: 'analyzing',
    step2Phase: 'analyzing',
    recognitionText: `${salad.name}\n${SUMMARY}`,
  },
  'analyzing, uploading': { stage: 'analyzing', previewUri: photo, step2Phase: 'uploading' },
  'analyzing, queued': {
    ...seen,
    stage: 'analyzing',
    step2Phase: 'queued',
    recognitionText: `宫保鸡丁盖浇饭\n${SUMMARY}`,
  },
  'analyzing a text': { stage: 'analyzing', step2Phase: 'analyzing', recognitionText: 'Understanding...' },
  card: {
    ...card(rice),
    inference: { vendor: 'Zuruvuz', model: 'N1', kb: true },
    correctionText: '炒饭 → 盖浇饭',
  },
  'card, told in words': {
    ...card(rice),
    answerText: 'This can be life-threatening: call your local emergency number now.',
  },
  'card, long name': card(salad),
  'card, nothing in it': card(nothing),
  'card, enormous': card(enormous),
  'card, failed label': { ...card(rice), error: 'Could not extract nutrition data from label' },
  'card, label': { ...card(rice), labelSource: 'label' },
  'reading a label': { stage: 'label_scanning' },
  'meal type': { ...card(rice), stage: 'selecting_meal' },
  recording: { stage: 'recording' },
  success: { stage: 'success', successText: `${rice.name}，655 kcal` },
  'not food': {
    stage: 'error',
    errorKind: 'not_food',
    error: 'No food detected. Try to focus more closely on your food when taking or choosing a photo.',
  },
  'answer in words': {
    stage: 'error',
    errorKind: 'answer',
    error: 'This can be life-threatening: call your local emergency number now.',
  },
  error: {
    stage: 'error',
    error: 'Sorry, Zuruvuz AI is currently busy. We sincerely apologize for any inconvenience.',
  },
} satisfies Record<string, Partial<RecognitionState>>;

/** Every stage of the food camera in several states. The card can be scaled, and the review arrives in pieces. */
export function StageSamples() {
  const [state, setState] = useState<RecognitionState>(START);
  const language = useLanguage();
  const { normal } = usePhotoRoom();
  // Merges into the state that is current when the update runs. The review's timers depend on
  // this: they call a `show` from an earlier render and would otherwise undo changes made since
  // then.
  const show = (next: Partial<RecognitionState>) => setState((current) => ({ ...current, ...next }));
  const close = () => setState(START);
  const nothingHappens = () => {};

  /** Simulates a review that arrives in pieces. Each update has the whole text so far. */
  const review = (pieces = 1) => {
    // Piece n shows the first n × 24 characters. The English text has 108 characters, so four
    // copies make 432, which is exactly 18 × 24. The Chinese text is shorter and is complete by
    // piece 6, after which only `adviceReady` still changes.
    show({ adviceText: REVIEW[language].repeat(4).slice(0, pieces * 24), adviceReady: pieces === 18 });
    // The first piece appears at once and 17 more follow at 120 ms each, so the review takes about
    // two seconds. Only the advice fields are written, so the stage can change in the meantime.
    if (pieces < 18) setTimeout(() => review(pieces + 1), 120);
  };
  // The intersection with `Record` permits names that `CameraProps` lacks, while the names it does
  // have are still checked against its types.
  const actions = {
    onClose: close,
    onSkip: close,
    onRetry: close,
    onCapture: nothingHappens,
    onTextInput: nothingHappens,
    onScanLabel: nothingHappens,
    onCancelLabelScan: nothingHappens,
    onCorrectionVoice: nothingHappens,
    onCorrectionKeyboard: nothingHappens,
    onCorrectFood: (name: string) => state.foodData && show({ foodData: { ...state.foodData, name } }),
    // Scales the food that is shown now, so repeated adjustments multiply: a factor of 2 followed
    // by 0.5 gives the first amount again, apart from rounding.
    onAdjust: (factor: number) => state.foodData && show({ foodData: scaleFood(state.foodData, factor) }),
    onStartLabelScan: () => show({ stage: 'label_scanning' }),
    // Changes only the label source. The food and its values stay as they are.
    onRevertLabel: () => show({ labelSource: 'ai' }),
    // The meal type is asked for while the review is still arriving, so both run at the same time.
    onConfirm: () => {
      show({ stage: 'selecting_meal' });
      review();
    },
    onSelectMeal: () => show({ stage: 'success', successText: state.foodData?.name }),
  } satisfies Partial<CameraProps> & Record<string, unknown>;

  return (
    <View style={styles.row}>
      {Object.entries(STATES).map(([name, next]) => (
        <Chip
          key={name}
          label={name}
          onPress={() => {
            show(next);
            // This sample skips `onConfirm`, so its review has to be started here. The pause shows
            // the stage without any advice first. The timer passes no argument, so `pieces` begins
            // at 1.
            if (name === 'meal type') setTimeout(review, 1500);
          }}
        />
      ))}
      <Overlay visible={state.stage !== 'idle'} onClose={close} label="Food camera">
        <AlwaysDark>
          <StageOverlay
            {...state}
            {...actions}
            visible
            locale={language}
            displayedStage={state.stage}
            handoverDone={false}
            captureFrame={normal.frame}
          />
        </AlwaysDark>
      </Overlay>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
