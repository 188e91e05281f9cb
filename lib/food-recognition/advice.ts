import { withoutData } from '@/lib/nutrition-parser';
import { pickField } from '@/lib/utils/json-finder';
import { findLooseObject } from '@/lib/utils/loose-json';
import { markdownToText } from '@/lib/utils/markdown-text';

/** Shorter texts are no advice. */
export const SHORTEST_ADVICE = 8;

const FIELDS = ['advice', 'dietary_advice', 'recommendation', 'recommend', 'comment', 'notes', 'suggestion'];

/** The advice beside the data of an analysis, else the one within it; may be empty. */
export function extractAdvice(reply: string): string {
  const beside = markdownToText(withoutData(reply));
  return beside.length < SHORTEST_ADVICE ? markdownToText(pickField(findLooseObject(reply), FIELDS)) : beside;
}
