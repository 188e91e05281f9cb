import type { AppLocale } from '@/constants/i18n';
import { MealReviewContext } from '@/lib/ai-context/meal-review-context';
import { sendMealReviewStream } from '@/lib/ai-service';
import { callTable } from '@/lib/http/table';
import { foodCardToReviewJson, mealRowToFoodCardData } from '@/lib/meals/food-card';
import { withSafety } from '@/lib/meals/review-safety';
import { readableReply } from '@/lib/nutrition-parser';
import type { MealRecordRow } from '@/lib/records/meals';
import { createStore, useStore } from '@/lib/utils/store';

type MealId = MealRecordRow['id'];

/** The reviews written since the app started. The meal rows on the screens may not contain them yet. */
const written = createStore<Readonly<Record<MealId, string>>>({});

type Reviewed = Pick<MealRecordRow, 'id' | 'meal_review'>;

/** The AI's review of a meal, or an empty string if there is none. */
export function useMealReview({ id, meal_review }: Reviewed): string {
  const reviews = useStore(written);
  // Earlier versions stored the AI's raw reply.
  return reviews[id] ?? readableReply(meal_review ?? '');
}

async function saveMealReview(userId: string, id: MealId, review: string): Promise<void> {
  written.set((reviews) => ({ ...reviews, [id]: review }));
  await callTable('PATCH', 'meal_records', {
    query: { id: `eq.${id}`, user_id: `eq.${userId}` },
    body: { meal_review: review },
    silent: true,
    label: 'saveMealReview',
  });
}

interface Request {
  meal: MealRecordRow;
  userId: string;
  locale: AppLocale;
}

/** The reviews that are being written. Opening a meal again meanwhile must not send a second request. */
const running = new Map<MealId, Promise<string>>();

function follow(id: MealId, review: Promise<string>): Promise<string> {
  const followed = review.finally(() => running.delete(id));
  running.set(id, followed);
  return followed;
}

/** Asks the AI for a review and returns its text, which is empty if none arrived. */
export const requestMealReview = (request: Request): Promise<string> =>
  running.get(request.meal.id) ?? follow(request.meal.id, write(request));

/** Stores the review that was still being written when its meal was recorded. */
export function keepMealReview(userId: string, id: MealId, review: Promise<string>): void {
  const save = (text: string) => {
    if (text) void saveMealReview(userId, id, text);
    return text;
  };
  void follow(id, review.then(save));
}

async function write({ meal, userId, locale }: Request): Promise<string> {
  let text = '';
  const food = foodCardToReviewJson(mealRowToFoodCardData(meal));
  const context = await new MealReviewContext({ userId, locale, withMemories: true }).build();
  const reply = await sendMealReviewStream(food, withSafety(context, locale), locale, userId, (soFar) => {
    text = readableReply(soFar);
  });
  // An incomplete review is shown but not stored, so that the next one replaces it.
  if (reply.success && text) void saveMealReview(userId, meal.id, text);
  return text;
}
