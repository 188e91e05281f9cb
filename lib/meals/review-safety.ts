import type { AppLocale } from '@/constants/i18n/locale';
import { getSystemPrompt } from '@/lib/ai-system-prompt';

/**
 * A meal's review is asked for without a prompt, so what the AI must always heed goes before the context. What follows
 * tells of the user.
 */
export const withSafety = (context: string, locale: AppLocale): string =>
  [getSystemPrompt('safety', locale), context].filter(Boolean).join('\n\n');
