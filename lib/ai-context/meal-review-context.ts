import type { AppLocale } from '@/constants/i18n/locale';
import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { getRecentMealsContext } from '@/lib/ai-context/recent-meals';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getAIMemories } from '@/lib/records/memories';

interface Props {
  userId: string;
  locale: AppLocale;
}

/** What the AI should know of its user when it reviews a meal: the goal and the day so far. */
export class MealReviewContext {
  constructor(private readonly props: Props) {}

  /** Leaves out what there is none of, or what cannot be read. */
  async build(): Promise<string> {
    const { userId, locale } = this.props;
    const [memories, day, meals] = await Promise.all([
      getAIMemories(userId),
      getTodayNutrition(userId),
      getRecentMealsContext(userId, 1, locale),
    ]);
    const goal = memories.data.find(({ source }) => source === 'goal')?.content;
    return [
      goal && `[User Goal & Conditions]\n${goal}`,
      day.success && formatNutritionContext(day.data),
      meals && `[Today's Meals]\n${meals}`,
    ]
      .filter(Boolean)
      .join('\n\n');
  }
}
