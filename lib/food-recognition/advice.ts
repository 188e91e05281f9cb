import { withoutChatter } from '@/lib/food-recognition/chatter';
import { withoutData, withoutDataRows } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';
import { pickField } from '@/lib/utils/json-finder';
import { findLooseObject } from '@/lib/utils/loose-json';
import { markdownToText } from '@/lib/utils/markdown-text';

/** Shorter texts are no advice. */
export const SHORTEST_ADVICE = 8;

const FIELDS = ['advice', 'dietary_advice', 'recommendation', 'recommend', 'comment', 'notes', 'suggestion'];

/** A few sentences, without headings and the marks of lists. */
const sentencesOf = (markdown: string): string =>
  markdownToText(markdown.replace(/^[ \t]*#{1,6}[ \t].*$/gm, '')).replace(/^[ \t]*• /gm, '');

/** The advice beside the data of an analysis, else the one within it; may be empty. */
export function extractAdvice(reply: string, food?: FoodData): string {
  const beside = sentencesOf(withoutChatter(withoutDataRows(withoutData(reply)), food));
  if (beside.length >= SHORTEST_ADVICE) return beside;
  return sentencesOf(withoutChatter(pickField(findLooseObject(reply), FIELDS), food));
}
