import { startReview } from '@/lib/food-recognition/review';
import type { RunState } from '@/lib/food-recognition/run-state';
import { foodCardToReviewJson } from '@/lib/meals/food-card';
import { type FoodData, foodWith } from '@/lib/nutrition/food-record';

/** Shows a favourite as a card, to be scaled, corrected and recorded like one that was just analysed. */
export function showFavorite(state: RunState, stored: FoodData, imagePath: string | null): void {
  // The row may hold fewer nutrients than a card shows.
  const food = foodWith(stored);
  const { preselectedMealType } = state;
  state.reset();
  state.preselectedMealType = preselectedMealType;
  state.estimate = food;
  state.card = {
    photo: null,
    kept: { imagePath, messageId: null, stored: Promise.resolve() },
    review: startReview(state, foodCardToReviewJson(food), ''),
  };
  state.show({ stage: 'confirming', recognitionText: food.name, foodData: food });
}
