import type { AppLocale } from '@/constants/i18n/locale';
import { frequencyLabel } from '@/lib/supplements/labels';
import type { UserSupplement } from '@/lib/supplements/model';
import { readableReply } from '@/lib/nutrition-parser';
import { isRecord, printable } from '@/lib/utils/json';
import { stripJsonFromText } from '@/lib/utils/json-finder';
import { findLooseObject } from '@/lib/utils/loose-json';

/** What the AI advises for one supplement. Fields that it left out are "". */
export interface SupplementReviewItem {
  /** The action in the AI's own words, which `actionOf` reads */
  action: string;
  name: string;
  dosage: string;
  frequency: string;
  /** A time slot, or "with_meal" */
  timeOfDay: string;
  subtype: string;
  reason: string;
}

export type ReviewAction = 'keep' | 'adjust' | 'add' | 'remove';

/** The words for each action. The AI is asked to use the first one, but uses others, too. */
const ACTION =
  /(?<remove>remove|stop|discontinue|停|移除)|(?<adjust>adjust|increase|reduce|lower|调整|[加减]量)|(?<keep>keep|continue|保留|继续)/i;

/** The action that a text advises, by the first of these words in it. Without any of them it is "add". */
export function actionOf(text: string): ReviewAction {
  const { remove, adjust, keep } = ACTION.exec(text)?.groups ?? {};
  return (remove && 'remove') || (adjust && 'adjust') || (keep && 'keep') || 'add';
}

export interface SupplementReview {
  status: string;
  summary: string;
  recommendations: SupplementReviewItem[];
}

/** Turns a reply of the AI into what is stored. The recommendations keep all their fields. */
export function parseAIResponse(message: string) {
  const reply = findLooseObject(message);
  if (!Array.isArray(reply?.recommendations)) return { recommendations: [], status: '', summary: message };
  const { recommendations, status, summary } = reply;
  return {
    recommendations: recommendations as unknown[],
    status: printable(status),
    summary: printable(summary) || stripJsonFromText(message),
  };
}

const ITEM_FIELDS = ['action', 'name', 'dosage', 'frequency', 'timeOfDay', 'subtype', 'reason'] as const;

const readable = (value: unknown) => readableReply(printable(value));

/** Reads a stored review. The AI's fields are unchecked, so whatever cannot be shown as text is left out. */
export function readReview(stored: unknown): SupplementReview | null {
  if (!isRecord(stored)) return null;
  const items = Array.isArray(stored.recommendations) ? stored.recommendations.filter(isRecord) : [];
  return {
    status: readable(stored.status),
    summary: readable(stored.summary),
    recommendations: items.map(
      (item) =>
        Object.fromEntries(
          ITEM_FIELDS.map((field) => [field, readable(item[field])]),
        ) as unknown as SupplementReviewItem,
    ),
  };
}

/**
 * Writes a text in capitals except for "μg", which would look like "MG", a thousand times the dose. U+039C is the
 * capital of μ.
 */
export const inCapitals = (text: string): string => text.toUpperCase().replaceAll('\u039cG', 'μg');

const HEADINGS = {
  zh: { intro: '用户想讨论补充剂方案。', list: '当前补充剂:', none: '无', advice: 'AI建议:' },
  en: {
    intro: 'User wants to discuss supplement plan.',
    list: 'Current supplements:',
    none: 'None',
    advice: 'AI advice:',
  },
};

/** The text that Ravo gets when the user wants to talk about their supplements. */
export function discussionText(
  supplements: readonly UserSupplement[],
  review: SupplementReview | null,
  locale: AppLocale,
): string {
  const { intro, list, none, advice } = HEADINGS[locale];
  const taken = supplements.map(
    ({ name, dosage, frequency }) => `${name} ${dosage} (${frequencyLabel(frequency, locale)})`,
  );
  const advised = (review?.recommendations ?? []).map(
    ({ action, name, dosage, reason }) =>
      `${action}: ${[name, dosage].filter(Boolean).join(' ')}${reason && ` — ${reason}`}`,
  );
  return [
    intro,
    list,
    taken.join('\n') || none,
    '',
    advice,
    advised.join('\n'),
    '',
    review?.summary ?? '',
  ].join('\n');
}
