import { useEffect, useState } from 'react';

import type { AppLocale } from '@/constants/i18n';
import { MealReviewContext } from '@/lib/ai-context/meal-review-context';
import { readLiveHealthContext } from '@/lib/health/live-context';
import type { ProfileRow } from '@/lib/tables/profile-row';

interface Props {
  userId: string | undefined;
  profile: ProfileRow | null;
  locale: AppLocale;
  /** Must be a new object for each opening of the camera. */
  opening: object;
  visible: boolean;
}

const NONE = { health: '', review: '' };

/**
 * Loads the context for the AI's analysis and review of a meal. This happens at each opening of the camera, because the
 * day's data changes between meals. Both texts are empty until they have loaded.
 */
export function useMealContexts({ userId, profile, locale, opening, visible }: Props): typeof NONE {
  const [read, setRead] = useState({ opening, texts: NONE });
  useEffect(() => {
    if (!visible || !userId) return;
    let current = true;
    // The day's intake is left out, because each request adds it.
    const known = { userId, profile, locale, nutritionContext: null };
    const review = new MealReviewContext({ ...known, withMemories: true });
    const texts = [readLiveHealthContext(userId), review.build()];
    void Promise.all(texts).then(([health, review]) => {
      if (current) setRead({ opening, texts: { health, review } });
    });
    return () => {
      current = false;
    };
  }, [userId, profile, locale, opening, visible]);
  return read.opening === opening ? read.texts : NONE;
}
