import type { AppLocale } from '@/constants/i18n/locale';
import { formatMemoryContext } from '@/lib/ai-context/memory-context';
import { buildProfileContext } from '@/lib/ai-context/profile-context';
import { getRecentMealsContext } from '@/lib/ai-context/recent-meals';
import { cached, clearSections } from '@/lib/ai-context/section-cache';
import { timeContext } from '@/lib/ai-context/time-context';
import { readHealthContext, readIntakeContext } from '@/lib/ai-context/today';
import { formatHealthTrend, formatNutritionTrend } from '@/lib/ai-context/trends';
import { getRecentOutputHistory } from '@/lib/records/activity';
import { getProfileForContext } from '@/lib/records/goal';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import { getAIMemories } from '@/lib/records/memories';
import { getSupplementContextString } from '@/lib/records/supplement-doses';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** Texts that the caller passes are not read again, even if they are empty or null. */
export interface AIContextInput {
  userId: string | null | undefined;
  locale: AppLocale;
  /** How long a text stays in the cache after it was read; 0 disables the cache. */
  cacheTtlMs?: number;
  /** The days of meals to include, counting today */
  mealDays?: number;
  /** The number of past days that the averages cover */
  trendDays?: number;
  profile?: ProfileRow | null;
  profileContext?: string | null;
  memoryContext?: string | null;
  nutritionContext?: string | null;
  healthContext?: string | null;
}

/** The sections in the order in which the AI reads them */
const SECTIONS = [
  'profile',
  'memory',
  'supplements',
  'meals',
  'nutrition',
  'health',
  'trend',
  'healthTrend',
] as const;
type Section = (typeof SECTIONS)[number];

export interface AIContext {
  /** The texts without headings; empty if there is no data */
  raw: Record<Section, string>;
  /** The texts with their headings */
  parts: Record<Section | 'time', string>;
  /** All parts in one text, to append to a system prompt */
  systemSuffix: string;
}

const wrap = (heading: string, text: string) => text && `\n\n${heading}\n${text}`;

/**
 * Builds texts for the AI with everything that the app knows about the user. Create a new builder for each request. For
 * the analysis of a single meal use the shorter `MealReviewContext`.
 */
export class AIContextBuilder {
  constructor(private readonly input: AIContextInput) {}

  static clearAll = clearSections;

  /** Sections set to false are left out and not read. */
  async build(wanted: Partial<Record<Section | 'time', boolean>> = {}): Promise<AIContext> {
    const { locale, mealDays = 7, trendDays = 7 } = this.input;
    const sources = this.sources();
    const texts = await Promise.all(
      SECTIONS.map(async (section) => [section, wanted[section] === false ? '' : await sources[section]()]),
    );
    const raw = Object.fromEntries(texts) as Record<Section, string>;
    const time = timeContext(new Date(), locale);
    const parts = {
      profile: wrap('[User Profile]', raw.profile),
      memory: wrap('[User Memory — Long-term facts]', raw.memory),
      supplements: wrap('[Current Supplements]', raw.supplements),
      meals: wrap(`[Recent Meals — last ${mealDays} days, today first]`, raw.meals),
      // The first line of this text is already its heading.
      nutrition: raw.nutrition && `\n\n${raw.nutrition}`,
      health: wrap('[Health Data]', raw.health),
      trend: wrap(`[Past ${trendDays}-day Nutrition Avg]`, raw.trend),
      healthTrend: wrap(`[Past ${trendDays}-day Health Avg]`, raw.healthTrend),
      time: wanted.time === false ? '' : wrap(time.heading, time.text),
    };
    return { raw, parts, systemSuffix: Object.values(parts).join('') };
  }

  /** Functions that return each section's text: passed by the caller, cached, or read now */
  private sources(): Record<Section, () => string | Promise<string>> {
    const { userId, locale, cacheTtlMs: ttlMs = 60_000, mealDays = 7, trendDays = 7, ...given } = this.input;
    const read = (key: string, produce: (userId: string) => Promise<string>) =>
      userId ? cached({ userId, key, ttlMs }, () => produce(userId)) : '';
    const unlessGiven = (text: string | null | undefined, source: () => string | Promise<string>) => () =>
      text === undefined ? source() : (text ?? '');

    return {
      profile: unlessGiven(given.profileContext, () =>
        given.profile === undefined
          ? read('profile', async (id) => buildProfileContext(await getProfileForContext(id)))
          : buildProfileContext(given.profile),
      ),
      memory: unlessGiven(given.memoryContext, () =>
        read('memory', async (id) => formatMemoryContext((await getAIMemories(id)).data)),
      ),
      supplements: () => read('supplements', getSupplementContextString),
      meals: () => read(`meals:${mealDays}:${locale}`, (id) => getRecentMealsContext(id, mealDays, locale)),
      nutrition: unlessGiven(given.nutritionContext, () => read('nutrition', readIntakeContext)),
      health: unlessGiven(given.healthContext, () => read('health', readHealthContext)),
      trend: () =>
        read(`trend:${trendDays}`, async (id) =>
          formatNutritionTrend((await getRecentNutritionHistory(id, trendDays)).data),
        ),
      healthTrend: () =>
        read(`healthTrend:${trendDays}`, async (id) =>
          formatHealthTrend((await getRecentOutputHistory(id, trendDays)).data),
        ),
    };
  }
}
