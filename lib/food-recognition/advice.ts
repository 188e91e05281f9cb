import { withoutChatter } from '@/lib/food-recognition/chatter';
import { withoutData, withoutDataRows } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';
import { pickField } from '@/lib/utils/json-finder';
import { findLooseObject } from '@/lib/utils/loose-json';
import { markdownToText } from '@/lib/utils/markdown-text';

/** Texts with fewer characters do not count as advice. */
export const SHORTEST_ADVICE = 8;

const FIELDS = ['advice', 'dietary_advice', 'recommendation', 'recommend', 'comment', 'notes', 'suggestion'];

/** Converts Markdown to plain sentences, without headings and bullets. */
const sentencesOf = (markdown: string): string =>
  markdownToText(markdown.replace(/^[ \t]*#{1,6}[ \t].*$/gm, '')).replace(/^[ \t]*• /gm, '');

/** Returns the advice outside the data of an analysis, or else the advice inside the data. May be empty. */
export function extractAdvice(reply: string, food?: FoodData): string {
  const beside = sentencesOf(withoutChatter(withoutDataRows(withoutData(reply)), food));
  if (beside.length >= SHORTEST_ADVICE) return beside;
  return sentencesOf(withoutChatter(pickField(findLooseObject(reply), FIELDS), food));
}
