import { useEffect, useState } from 'react';

import type { AppLocale } from '@/constants/i18n';
import type { FoodRecognition } from '@/lib/food-recognition/types';
import { createFoodRecognition } from '@/lib/food-recognition/unit';
import { useStore } from '@/lib/utils/store';

/**
 * The state and the actions of the food recognition for one camera. `healthContext` and `mealReviewContext`
 * are texts for the AI about the user's health and earlier meals. The calling component renders again with
 * each piece of a review.
 */
export function useFoodRecognition(
  userId: string | null | undefined,
  userName?: string,
  locale: AppLocale = 'zh',
  healthContext = '',
  mealReviewContext = '',
): FoodRecognition {
  const [held, setHeld] = useState(() => ({ userId, unit: createFoodRecognition(userId) }));
  // A new user gets a new unit. Late answers for the previous user only reach the old one.
  if (held.userId !== userId) setHeld({ userId, unit: createFoodRecognition(userId) });

  const { unit } = held;
  useEffect(
    () => unit.setHost({ userName, locale, healthContext, mealReviewContext }),
    [unit, userName, locale, healthContext, mealReviewContext],
  );
  useEffect(() => unit.listen(), [unit]);
  return { ...useStore(unit.store), ...unit.actions };
}
