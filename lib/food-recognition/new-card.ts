import { startReview } from '@/lib/food-recognition/review';
import type { CardFile, RunState } from '@/lib/food-recognition/run-state';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { FoodData } from '@/lib/nutrition/food-record';

interface NewCard extends Pick<CardFile, 'photo' | 'kept'> {
  food: FoodData;
  /** What the review is made of. */
  analysis: string;
  /** Stands in for a review that fails. */
  advice: string;
  /** What the AI says beside the data; the review follows below it. */
  answer?: string;
}

/** Shows an estimate as the card and has it reviewed. The data of a label that was scanned before are gone with it. */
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
