/*
 * Binds the user's actions to one shared run state, whose store holds the current stage and card.
 * Longer work such as recognition, correction, label scanning and recording goes to functions that
 * receive this state, while short stage changes are made here. A card in confirming moves on to
 * recording, through selecting_meal if no meal type was preselected; label_camera is a side branch
 * that can return to confirming. Several actions check the stage first and do nothing when called
 * from another one.
 */
import { cardOf } from '@/lib/food-recognition/analysis';
import { correctCard, scanLabel } from '@/lib/food-recognition/card-actions';
import { showFavorite } from '@/lib/food-recognition/favorite';
import { recognizePhoto } from '@/lib/food-recognition/photo-run';
import { scaleFood } from '@/lib/food-recognition/portion';
import { recordCard } from '@/lib/food-recognition/record';
import { createRunState, type RecognitionHost } from '@/lib/food-recognition/run-state';
import { recognizeText } from '@/lib/food-recognition/text-run';
import type { RecognitionActions } from '@/lib/food-recognition/types';
import { dayOf } from '@/lib/today/day';

/**
 * Turns a photo or a description into a nutrition card, and the card into a recorded meal. It does not depend on a
 * view, so a meal is still recorded when the camera closes.
 */
export function createFoodRecognition(userId: string | null | undefined) {
  const state = createRunState(userId);
  const { show, store } = state;
  const stage = () => store.get().stage;

  const actions: RecognitionActions = {
    processImage: (uri, width, height, viewfinder) =>
      void recognizePhoto(state, { uri, width, height, viewfinder }),
    processText: (text) => void recognizeText(state, text),
    correctFood: (text) => void correctCard(state, text),
    applyFavorite: (food, imagePath) => showFavorite(state, food, imagePath),
    adjust(factor) {
      const { foodData } = store.get();
      if (foodData) show({ foodData: scaleFood(foodData, factor) });
      // Scaled by the same factor as the shown card, so the two keep describing the same portion.
      if (state.measured) state.measured = scaleFood(state.measured, factor);
    },

    startLabelScan() {
      if (stage() === 'confirming') show({ stage: 'label_camera' });
    },
    cancelLabelScan() {
      if (stage() === 'label_camera') show({ stage: 'confirming' });
    },
    processLabel: (uris) => void scanLabel(state, uris),
    revertToAIEstimate() {
      if (state.estimate) show({ foodData: state.estimate, labelSource: 'ai' });
    },

    confirmRecord() {
      if (stage() !== 'confirming') return;
      if (state.preselectedMealType) actions.selectMealType(state.preselectedMealType);
      else show({ stage: 'selecting_meal' });
    },
    selectMealType: (mealType) => void recordCard(state, mealType),
    setPreselectedMealType(mealType) {
      state.preselectedMealType = mealType;
    },

    retry() {
      const { foodData, errorKind } = store.get();
      if (stage() !== 'error') return;
      // A card still in the store takes priority over repeating the run. Without one, the run is
      // repeated only when no errorKind is set; otherwise everything is reset.
      if (foodData) show({ stage: 'confirming', error: '', errorKind: null });
      else if (state.again && !errorKind) state.again();
      else state.reset();
    },
    skipRecord: () => state.reset(),
    backToCard() {
      // Holds the corrected value itself, not just a flag, so the card can be rebuilt from it
      // below.
      const correcting = stage() === 'analyzing' && state.corrected;
      if (!correcting && stage() !== 'label_scanning' && stage() !== 'selecting_meal') return false;
      state.runs.cancel();
      // Spreading a falsy value adds nothing, so leaving selecting_meal changes only the stage.
      show({ ...(correcting && cardOf(correcting)), stage: 'confirming' });
      return true;
    },
    reset: () => state.reset(),
  };

  return {
    store,
    actions,
    /** Follows the day's events until the returned function is called. */
    listen: () => dayOf(userId ?? '').follow(),
    setHost(host: RecognitionHost) {
      state.host = host;
    },
  };
}
