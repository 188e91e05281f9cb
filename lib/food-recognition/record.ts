import { getI18n } from '@/constants/i18n';
import type { MealType } from '@/constants/meal-types';
import type { CardFile, RunState } from '@/lib/food-recognition/run-state';
import { keepMealReview } from '@/lib/meals/meal-review';
import { NetToast } from '@/lib/net-toast';
import { type FoodData, isPossibleFood } from '@/lib/nutrition/food-record';
import { updateChatMessageFoodRecorded } from '@/lib/records/chat-history';
import { logMeal } from '@/lib/today/log-meal';
import type { Done } from '@/lib/utils/result';
import { withTimeout } from '@/lib/utils/wait';

/** Recording a meal waits at most this long for its photo and chat message to be stored. */
const PHOTO_MS = 8_000;

interface Meal {
  userId: string;
  food: FoodData;
  mealType: MealType;
  card: CardFile;
}

/**
 * Records the card as it is at this moment. The recording continues when the camera closes or takes a new photo, but
 * then no longer changes the screen.
 */
export async function recordCard(state: RunState, mealType: MealType): Promise<void> {
  const { card, host, runs, show, store, userId } = state;
  const { stage, foodData: food } = store.get();
  if (!userId || !food || !card || !['confirming', 'selecting_meal'].includes(stage)) return;

  const t = getI18n(host.locale);
  const run = runs.begin();
  show({ stage: 'recording', error: '' });
  const result = await storeMeal({ userId, food, mealType, card });
  if (!result.success) {
    console.log('[useFoodRecognition] selectMealType error:', result.error);
    // Details of an error are only shown if they are about the food itself. Others, such as "HTTP 500", are only
    // logged.
    const error = isPossibleFood(food) ? t.recordFailed : result.error;
    if (run.isCurrent()) show({ stage: 'error', error });
    else NetToast.error(`${food.name}: ${error}`);
  } else if (run.isCurrent()) {
    show({ stage: 'success', successText: `${food.name}，${food.calories} kcal` });
  }
}

async function storeMeal({ userId, food, mealType, card }: Meal): Promise<Done> {
  const { kept, review } = card;
  await withTimeout(PHOTO_MS, kept.stored);

  // A review of other amounts is not stored. The meal gets its own review when the user asks for one.
  const fits = review.food === food;
  const reviewed = review.finished;
  const logged = await logMeal(userId, {
    source: 'ai_chat',
    mealType,
    foodName: food.name,
    foodPortion: food.portion.replace(/[\r\n]+/g, ' · '),
    foodData: food,
    aiMessageId: kept.messageId,
    imagePath: kept.imagePath,
    mealReview: (fits && reviewed && review.text.trim()) || null,
  });
  if (!logged.success) return logged;
  if (fits && !reviewed) keepMealReview(userId, logged.data.id, review.whole);
  if (kept.messageId) void updateChatMessageFoodRecorded(kept.messageId);
  return { success: true };
}
