/*
 * Gathers the background for an evaluation from the context builder, the active goal and the
 * profile. The builder's raw texts are joined into a few fields, and a field with nothing to say
 * is undefined, not an empty text. Whether the user may eat less is decided once and governs both
 * the warning in the profile text and the calorie gap.
 */
import type { AppLocale } from '@/constants/i18n/locale';
import { AIContextBuilder, type AIContextInput } from '@/lib/ai-context/builder';
import { withStaticMemory } from '@/lib/ai-context/goal-memory-text';
import { waterUnitNote } from '@/lib/ai-context/water-unit';
import type { EvaluationContext } from '@/lib/ai-service/evaluation';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { mayEatLess } from '@/lib/nutrition/eating-less';
import { getActiveGoal } from '@/lib/records/goal';

/** The meals of a whole week are in one list. Without this text the AI takes yesterday's dinner for today's. */
const HOW_TO_READ_MEALS: Record<AppLocale, string> = {
  en: `[How to read the meals above]
Only the items dated "Today" were eaten today, and any statement about what was eaten today must use only those. Items dated "Yesterday" or "N days ago" are past days: use them only to understand recent patterns and to give forward-looking advice (for example "you ate well 2 days ago, so today you can eat lighter"), and never describe a past day's meal as eaten today.`,
  zh: `【上面餐食怎么读】
只有标注「今天」的才是今天吃的，凡是说到今天吃了什么，只能依据这些。标注「昨天/X天前」的是过去的日子，只用来了解近期的规律、给出接下来的建议（例如"前天吃得不错，今天可以少吃一点"），绝不能把过去的餐食说成今天吃的。`,
};

/**
 * Joins the profile text when `mayEatLess` refuses, for example in pregnancy.
 */
const EAT_ENOUGH = 'Do not encourage this user to eat less or to burn off what they have eaten.';

type Input = Pick<AIContextInput, 'locale' | 'profile' | 'healthContext'> & { userId: string };

/** What the AI is told about the user besides the day's figures. */
export async function evaluationContext({ userId, locale, ...known }: Input): Promise<EvaluationContext> {
  // Neither result depends on the other, so both are fetched at once.
  const [{ raw }, goal] = await Promise.all([
    new AIContextBuilder({ userId, locale, ...known }).build({ nutrition: false, time: false }),
    getActiveGoal(userId),
  ]);
  // This needs the profile from the caller; the builder's profile text is not consulted.
  const eatsLess = mayEatLess(known.profile, new Date());
  // The summary of the profile is put before the stored memories unless they already contain it,
  // so conditions are told once and even before they have been saved.
  const memories = [
    withStaticMemory(raw.memory, known.profile, goal.data),
    raw.supplements && `[Current Supplements]\n${raw.supplements}`,
  ];
  const health = [raw.health, raw.healthTrend].filter(Boolean).join('\n');
  // Filtering drops empty texts and the `false` of an unneeded warning before joining, which
  // avoids blank lines. `goalGap` is left out when eating less is ruled out, and also when the
  // goal is missing or its deficit is 0.
  return {
    profileContext:
      [raw.profile, waterUnitNote(), !eatsLess && EAT_ENOUGH].filter(Boolean).join('\n') || undefined,
    healthContext: health || undefined,
    memories: memories.some(Boolean) ? memories.filter(Boolean) : undefined,
    nutritionTrend: raw.trend || undefined,
    goalGap: (eatsLess && goal.data?.daily_deficit) || undefined,
    mealLog: raw.meals ? `${raw.meals}\n\n${HOW_TO_READ_MEALS[locale]}` : undefined,
    systemPrompt: getSystemPrompt('evaluation', locale) ?? undefined,
  };
}
