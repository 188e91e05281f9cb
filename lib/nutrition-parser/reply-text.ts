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

/** Headings that the prompts ask for; nobody wants to read or hear them. */
const SECTION_LABELS = [
  /\*\*Part\s*\d+[:\s].*\*\*\s*/gi,
  /\*\*第[一二三四五六七八九十\d]+部分[：:].*\*\*\s*/g,
  /\*\*饮食建议[：:]\s*\*\*\s*/g,
  /\*\*Dietary\s+Advice[:\s]*\*\*\s*/gi,
];

/** The prose of a reply, for the eye and the ear: no data blocks, no section labels. */
export function stripJSONBlock(reply: string): string {
  let text = removeBlocks(removeBlocks(reply, `${FENCE}json`), FENCE);
  for (let pass = 0; pass < 3; pass++) {
    const rest = removeFirstObject(text);
    if (rest === null) break;
    text = rest;
  }
  return SECTION_LABELS.reduce((prose, label) => prose.replace(label, ''), text).trim();
}

/** Opens data, not a remark in braces. */
const OBJECT = /\{\s*(?:["'“}]|\w+\s*:|$)/;

/** The prose of a reply, also of one that still arrives or broke off in the middle of its data. */
export function withoutData(reply: string): string {
  const unwrapped = withoutThoughts(reply).replace(/```(?:markdown|md|text)\b([^]*?)(?:```|$)/gi, '$1');
  // Every other piece stands within a fence, the last one perhaps without its end.
  const prose = unwrapped.split(FENCE).filter((_, index) => index % 2 === 0);
  let rest = stripJSONBlock(prose.join('\n\n'));
  const kept: string[] = [];
  for (let object = OBJECT.exec(rest); object; object = OBJECT.exec(rest)) {
    // A list may stand around the objects.
    kept.push(rest.slice(0, object.index).replace(/[[,]\s*$/, ''));
    rest = rest.slice(readLooseObject(rest, object.index).end).replace(/^\s*\]/, '');
  }
  return [...kept, rest].join('').trim();
}

/** Under which an answer that is nothing but data has its words */
const WORDS = [
  ...['recommendation', 'recommend', 'advice', 'dietary_advice', 'review', 'body', 'content', 'suggestion'],
  ...['comment', 'notes', 'message', 'summary'],
];

const readable = (reply: string, isArriving: boolean): string =>
  markdownToText(withoutData(reply) || pickField(findLooseObject(reply), WORDS), isArriving);

/**
 * What people read and hear of any reply of the AI: no data, no marks of Markdown. It may be cut off, or have been
 * cleaned before.
 */
export const readableReply = (reply: string): string => readable(reply, false);

/** The same of a reply that still arrives. The last row of a table is left out while it may be one of headings. */
export const readableSoFar = (reply: string): string => readable(reply, true);

const ML_PER_OUNCE = 29.574;

const DRINK = '(?:喝了?|饮了?|补充了?)';
const WATER = '(?:水|开水|温水|凉水|矿泉水|纯净水)';
// Not the end of a longer number: "1.5盎司" is no 5.
const WHOLE = '(?<!\\d|\\d\\.)(\\d+)';

const WATER_PHRASES: [phrase: RegExp, mlEach: number][] = [
  [new RegExp(`${DRINK}\\s*(\\d+)\\s*(?:(?:ml|毫升)\\s*)?${WATER}`, 'i'), 1],
  [new RegExp(`${WHOLE}\\s*盎司\\s*(?:的\\s*)?${WATER}`), ML_PER_OUNCE],
  [/(?:drank?|had|drink)\s+(\d+)\s*(?:oz|ounces?)\s*(?:of\s+)?water/i, ML_PER_OUNCE],
  [new RegExp(`${DRINK}\\s*(\\d+)\\s*杯\\s*${WATER}`), GLASS_ML],
];

/** Millilitres of plain water that somebody says to have drunk, or null when the sentence names none. */
export function detectWaterIntake(utterance: string): number | null {
  for (const [phrase, mlEach] of WATER_PHRASES) {
    const match = phrase.exec(utterance);
    if (!match) continue;
    const ml = round(Number(match[1]) * mlEach);
    return Number.isSafeInteger(ml) ? ml : null;
  }
  return null;
}
