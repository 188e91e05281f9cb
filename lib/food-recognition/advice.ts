import { stripJSONBlock } from '@/lib/nutrition-parser';
import { parseJsonObject, pickField } from '@/lib/utils/json-finder';

/** Shorter texts are no advice. */
export const SHORTEST_ADVICE = 8;

const FIELDS = ['advice', 'dietary_advice', 'recommendation', 'recommend', 'comment', 'notes', 'suggestion'];

/** Plain text: without headings, rules, list marks and emphasis. */
export const stripAdviceMarkdown = (text: string): string =>
  text
    .replace(/^[ \t]*#{1,6} .*$/gm, '')
    .replace(/^[ \t]*([-*_])(?:[ \t]*\1){2,}[ \t]*$/gm, '')
    .replace(/\*\*|__/g, '')
    .replace(/^[ \t]*[-*+][ \t]+/gm, '')
    .replace(/\n{3,}/g, '\n\n')
    .trim();

/** The advice beside the data of an analysis, else the one within it; may be empty. */
export function extractAdvice(reply: string): string {
  const beside = stripAdviceMarkdown(stripJSONBlock(reply));
  return beside.length < SHORTEST_ADVICE
    ? stripAdviceMarkdown(pickField(parseJsonObject(reply), FIELDS))
    : beside;
}
