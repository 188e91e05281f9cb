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
  /** What the AI has answered to the user's own words; the review follows below it. */
  answer?: string;
}

/** Shows an estimate as the card and has it reviewed. The data of a label that was scanned before are gone with it. */
export function showCard(
  state: RunState,
  { food, analysis, advice, answer = '', ...file }: NewCard,
  more?: Partial<RecognitionState>,
): void {
  state.estimate = null;
  state.card = { ...file, review: startReview(state, { food, analysis, advice, answer }) };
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
