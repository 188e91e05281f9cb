import type { AppLocale } from '@/constants/i18n/locale';
import { buildStaticMemoryContent } from '@/lib/ai-context/goal-memory-text';
import { getRecentMealsContext } from '@/lib/ai-context/recent-meals';
import { cached } from '@/lib/ai-context/section-cache';
import { formatMemoryContext } from '@/lib/ai-context/memory-context';
import { readIntakeContext } from '@/lib/ai-context/today';
import { type AIMemory, getAIMemories } from '@/lib/records/memories';
import type { ProfileRow } from '@/lib/tables/profile-row';

interface Props {
  userId: string;
  locale: AppLocale;
  /** How long the texts stay in the cache. By default each build reads them again. */
  cacheTtlMs?: number;
  /** The text about the day's intake, if the caller already has it */
  nutritionContext?: string | null;
  /** Whether to include the AI's memories of the user, such as an allergy mentioned in a conversation */
  withMemories?: boolean;
  /**
   * Provides illnesses and allergies when no memory has them: right after the set-up, or when the memories cannot be
   * read
   */
  profile?: ProfileRow | null;
}

const goalIn = (memories: AIMemory[]) => memories.find(({ source }) => source === 'goal')?.content ?? '';

const factsIn = (memories: AIMemory[]) =>
  formatMemoryContext(memories.filter(({ source }) => source !== 'goal'));

/** Builds the text about the user for the analysis or review of a meal: the goal and the day so far. */
export class MealReviewContext {
  constructor(private readonly props: Props) {}

  /** Leaves out sections without data and those that cannot be read. */
  async build(): Promise<string> {
    const { userId, locale, cacheTtlMs: ttlMs = 0, nutritionContext, withMemories, profile } = this.props;
    const read = (name: string, produce: () => Promise<string>) =>
      cached({ userId, key: `mealReview:${name}`, ttlMs }, produce);
    let memories: ReturnType<typeof getAIMemories> | undefined;
    const fromMemories = async (tell: (list: AIMemory[]) => string) =>
      tell((await (memories ??= getAIMemories(userId))).data);
    const [remembered, facts, intake, meals] = await Promise.all([
      read('medical', () => fromMemories(goalIn)),
      withMemories ? read('medical:facts', () => fromMemories(factsIn)) : '',
      nutritionContext === undefined ? read('nutrition', () => readIntakeContext(userId)) : nutritionContext,
      read(`meals:${locale}`, () => getRecentMealsContext(userId, 1, locale)),
    ]);
    const goal = remembered || (profile ? buildStaticMemoryContent(profile, null) : '');
    return [
      goal && `[User Goal & Conditions]\n${goal}`,
      facts && `[User Memory — Long-term facts]\n${facts}`,
      intake,
      meals && `[Today's Meals]\n${meals}`,
    ]
      .filter(Boolean)
      .join('\n\n');
  }
}
