import { GLASS_ML } from '@/constants/drinks/drink';
import { parseJson } from '@/lib/utils/json';
import { balancedEnd, pickField } from '@/lib/utils/json-finder';
import { findLooseObject, readLooseObject } from '@/lib/utils/loose-json';
import { markdownToText } from '@/lib/utils/markdown-text';
import { round } from '@/lib/utils/round';
import { withoutThoughts } from '@/lib/utils/thoughts';

const FENCE = '```';

/** Cuts out each block from `opening` to the next fence, with the line breaks before it and the blanks after it. */
function removeBlocks(text: string, opening: string): string {
  const kept: string[] = [];
  let from = 0;
  for (;;) {
    const open = text.indexOf(opening, from);
    const close = open < 0 ? -1 : text.indexOf(FENCE, open + opening.length);
    if (close < 0) break;
    let before = open;
    while (before > from && /[\r\n]/.test(text[before - 1])) before--;
    kept.push(text.slice(from, before));
    from = close + FENCE.length;
    while (from < text.length && /\s/.test(text[from])) from++;
  }
  return kept.join('') + text.slice(from);
}

function removeFirstObject(text: string): string | null {
  const start = text.indexOf('{');
  const end = start < 0 ? -1 : balancedEnd(text, start);
  if (end < 0 || parseJson(text.slice(start, end)) === undefined) return null;
  return text.slice(0, start) + text.slice(end);
}

/** Headings that the prompts ask for. They are neither shown nor read aloud. */
const SECTION_LABELS = [
  /\*\*Part\s*\d+[:\s].*\*\*\s*/gi,
  /\*\*第[一二三四五六七八九十\d]+部分[：:].*\*\*\s*/g,
  /\*\*饮食建议[：:]\s*\*\*\s*/g,
  /\*\*Dietary\s+Advice[:\s]*\*\*\s*/gi,
];

/** The prose of a reply, without data blocks and section labels. */
export function stripJSONBlock(reply: string): string {
  let text = removeBlocks(removeBlocks(reply, `${FENCE}json`), FENCE);
  for (let pass = 0; pass < 3; pass++) {
    const rest = removeFirstObject(text);
    if (rest === null) break;
    text = rest;
  }
  return SECTION_LABELS.reduce((prose, label) => prose.replace(label, ''), text).trim();
}

/** The start of a data object, but not of a remark in braces */
const OBJECT = /\{\s*(?:["'“}]|\w+\s*:|$)/;

/** The prose of a reply. The reply may still be arriving, or have broken off in the middle of its data. */
export function withoutData(reply: string): string {
  const unwrapped = withoutThoughts(reply).replace(/```(?:markdown|md|text)\b([^]*?)(?:```|$)/gi, '$1');
  // Every second piece was inside a fence. The last fence may not be closed.
  const prose = unwrapped.split(FENCE).filter((_, index) => index % 2 === 0);
  let rest = stripJSONBlock(prose.join('\n\n'));
  const kept: string[] = [];
  for (let object = OBJECT.exec(rest); object; object = OBJECT.exec(rest)) {
    // The objects may be in a list, whose brackets are removed, too.
    kept.push(rest.slice(0, object.index).replace(/[[,]\s*$/, ''));
    rest = rest.slice(readLooseObject(rest, object.index).end).replace(/^\s*\]/, '');
  }
  return [...kept, rest].join('').trim();
}

/** Keys for the text in a reply that has nothing but data */
const WORDS = [
  ...['recommendation', 'recommend', 'advice', 'dietary_advice', 'review', 'body', 'content', 'suggestion'],
  ...['comment', 'notes', 'message', 'summary'],
];

const readable = (reply: string, isArriving: boolean): string =>
  markdownToText(withoutData(reply) || pickField(findLooseObject(reply), WORDS), isArriving);

/** The text of an AI reply as it is shown and read aloud. The reply may be cut off, or have been cleaned before. */
export const readableReply = (reply: string): string => readable(reply, false);

/** Like `readableReply`, for a reply that is still arriving. A table's last row is left out if it may be headings. */
export const readableSoFar = (reply: string): string => readable(reply, true);

const ML_PER_OUNCE = 29.574;

const DRINK = '(?:喝了?|饮了?|补充了?)';
const WATER = '(?:水|开水|温水|凉水|矿泉水|纯净水)';
// The digits must not be the end of a longer number: "1.5盎司" is not 5 ounces.
const WHOLE = '(?<!\\d|\\d\\.)(\\d+)';

const WATER_PHRASES: [phrase: RegExp, mlEach: number][] = [
  [new RegExp(`${DRINK}\\s*(\\d+)\\s*(?:(?:ml|毫升)\\s*)?${WATER}`, 'i'), 1],
  [new RegExp(`${WHOLE}\\s*盎司\\s*(?:的\\s*)?${WATER}`), ML_PER_OUNCE],
  [/(?:drank?|had|drink)\s+(\d+)\s*(?:oz|ounces?)\s*(?:of\s+)?water/i, ML_PER_OUNCE],
  [new RegExp(`${DRINK}\\s*(\\d+)\\s*杯\\s*${WATER}`), GLASS_ML],
];

/** The millilitres of plain water that the user says they drank. Null when the sentence has no such amount. */
export function detectWaterIntake(utterance: string): number | null {
  for (const [phrase, mlEach] of WATER_PHRASES) {
    const match = phrase.exec(utterance);
    if (!match) continue;
    const ml = round(Number(match[1]) * mlEach);
    return Number.isSafeInteger(ml) ? ml : null;
  }
  return null;
}
