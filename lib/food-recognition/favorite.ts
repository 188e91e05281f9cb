import { showCard } from '@/lib/food-recognition/new-card';
import type { RunState } from '@/lib/food-recognition/run-state';
import { foodCardToReviewJson } from '@/lib/meals/food-card';
import { type FoodData, foodWith } from '@/lib/nutrition/food-record';

/** Shows a favourite meal as a card, which can be scaled, corrected and recorded like a new analysis. */
export function showFavorite(state: RunState, stored: FoodData, imagePath: string | null): void {
  // The stored row may have fewer nutrients than a card shows.
  const food = foodWith(stored);
  const { preselectedMealType } = state;
  state.reset();
  state.preselectedMealType = preselectedMealType;
  const kept = { imagePath, messageId: null, stored: Promise.resolve() };
  const card = { food, photo: null, kept, analysis: foodCardToReviewJson(food), advice: '' };
  showCard(state, card, { recognitionText: food.name });
  state.estimate = food;
}
