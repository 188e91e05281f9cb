/*
 * Collects what the AI is told about the user for an analysis, a correction or a review. Each of
 * them starts from today's nutrition context and adds texts that the host supplies. With a prompt,
 * the parts are joined into the single `system` text; without one, they travel in fields of their
 * own. Only a correction waits for a prompt to be fetched.
 */
import type { AppLocale } from '@/constants/i18n/locale';
import { fetchPromptDirectly, getSystemPrompt } from '@/lib/ai-system-prompt';
import type { RunState } from '@/lib/food-recognition/run-state';
import { withSafety } from '@/lib/meals/review-safety';
import { dayOf } from '@/lib/today/day';
import { withTimeout } from '@/lib/utils/wait';

const PROMPT = 'quick_food_image';
const PROMPT_MS = 4_000;

/** The part of an analysis request that describes the user. Without `system` the server adds its own prompt. */
export interface AnalysisContext {
  system?: string;
  nutritionContext?: string;
  healthContext?: string;
}

const todayContext = ({ userId }: RunState): Promise<string> => dayOf(userId ?? '').readNutritionContext();

/**
 * Empty parts are dropped, so an empty list means that there is nothing to tell, and
 * `analysisContext` then leaves out the heading.
 */
const userContext = async (state: RunState): Promise<string[]> =>
  [await todayContext(state), state.host.healthContext, state.host.mealReviewContext].filter(Boolean);

/**
 * `mealReviewContext` is not passed on here, because `AnalysisContext` has no field for it. An
 * empty text becomes undefined.
 */
const withoutPrompt = async (state: RunState): Promise<AnalysisContext> => ({
  nutritionContext: (await todayContext(state)) || undefined,
  healthContext: state.host.healthContext || undefined,
});

export const reviewContext = async (state: RunState): Promise<string> =>
  withSafety(
    [await todayContext(state), state.host.mealReviewContext].filter(Boolean).join('\n\n'),
    state.host.locale,
  );

export async function analysisContext(state: RunState): Promise<AnalysisContext> {
  const prompt = getSystemPrompt(PROMPT, state.host.locale);
  if (!prompt) return withoutPrompt(state);
  const context = await userContext(state);
  return { system: context.length > 0 ? `${prompt}\n\n[User Context]\n${context.join('\n')}` : prompt };
}

const correctionLine = (text: string, locale: AppLocale) =>
  locale === 'en'
    ? `[User Correction] User identifies this food as: ${text}. Please re-analyze the image based on this correction.`
    : `[用户更正] 用户认为这道菜是：${text}。请基于这个更正重新分析图片。`;

/**
 * Returns the context for an analysis with the user's correction. The correction is sent even when there is no prompt.
 */
export async function correctionContext(state: RunState, text: string): Promise<AnalysisContext> {
  const { locale } = state.host;
  const line = correctionLine(text, locale);
  const prompt =
    getSystemPrompt(PROMPT, locale) ?? (await withTimeout(PROMPT_MS, fetchPromptDirectly(PROMPT, locale)));
  if (!prompt) return { ...(await withoutPrompt(state)), system: line };
  // The correction is the last line, after the user's context, so the list is never empty here.
  return { system: `${prompt}\n\n${[...(await userContext(state)), line].join('\n')}` };
}
