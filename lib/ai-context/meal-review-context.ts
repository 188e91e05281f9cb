import type { AppLocale } from '@/constants/i18n/locale';
import { getRecentMealsContext } from '@/lib/ai-context/recent-meals';
import { cached } from '@/lib/ai-context/section-cache';
import { readIntakeContext } from '@/lib/ai-context/today';
import { getAIMemories } from '@/lib/records/memories';

interface Props {
  userId: string;
  locale: AppLocale;
  /** How long the texts are kept; without it each build reads them anew. */
  cacheTtlMs?: number;
  /** The day's intake, when the caller has it already */
  nutritionContext?: string | null;
}

async function readGoal(userId: string): Promise<string> {
  const memories = await getAIMemories(userId);
  return memories.data.find(({ source }) => source === 'goal')?.content ?? '';
}

/** What the AI should know of its user when it analyses or reviews a meal: the goal and the day so far. */
export class MealReviewContext {
  constructor(private readonly props: Props) {}

  /** Leaves out what there is none of, or what cannot be read. */
  async build(): Promise<string> {
    const { userId, locale, cacheTtlMs: ttlMs = 0, nutritionContext } = this.props;
    const read = (name: string, produce: () => Promise<string>) =>
      cached({ userId, key: `mealReview:${name}`, ttlMs }, produce);
    const [goal, intake, meals] = await Promise.all([
      read('medical', () => readGoal(userId)),
      nutritionContext === undefined ? read('nutrition', () => readIntakeContext(userId)) : nutritionContext,
      read(`meals:${locale}`, () => getRecentMealsContext(userId, 1, locale)),
    ]);
    return [goal && `[User Goal & Conditions]\n${goal}`, intake, meals && `[Today's Meals]\n${meals}`]
      .filter(Boolean)
      .join('\n\n');
  }
}
