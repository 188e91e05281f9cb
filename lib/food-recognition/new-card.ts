import { startReview } from '@/lib/food-recognition/review';
import type { CardFile, RunState } from '@/lib/food-recognition/run-state';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { FoodData } from '@/lib/nutrition/food-record';

interface NewCard extends Pick<CardFile, 'photo' | 'kept'> {
  food: FoodData;
  /** The text of the analysis, on which the review is based. */
  analysis: string;
  /** Shown instead of a review that fails. */
  advice: string;
  /** The AI's words besides the data. The review is shown below them. */
  answer?: string;
}

/** Shows an estimate as the card and starts its review. The data of a label scanned before is dropped. */
export function showCard(
  state: RunState,
  { food, analysis, advice, answer = '', photo, kept }: NewCard,
  more?: Partial<RecognitionState>,
): void {
  state.estimate = null;
  const review = startReview(state, { food, analysis, advice, answer, isPhoto: photo !== null });
  state.card = { photo, kept, review };
  state.show({
    stage: 'confirming',
    foodData: food,
    labelSource: 'ai',
    answerText: answer,
    adviceText: answer,
    adviceReady: false,
    reviewedFood: food,
    ...more,
  });
}
