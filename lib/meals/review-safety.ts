import type { AppLocale } from '@/constants/i18n/locale';
import { getSystemPrompt } from '@/lib/ai-system-prompt';

/**
 * Puts the safety rules before the context that describes the user: a request for a meal's review has no system prompt
 * that could contain them.
 */
export const withSafety = (context: string, locale: AppLocale): string =>
  [getSystemPrompt('safety', locale), context].filter(Boolean).join('\n\n');
