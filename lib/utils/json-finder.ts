import { isRecord, type JsonRecord, parseJson } from '@/lib/utils/json';

/**
 * Finds the JSON data in a language model's reply. All functions take time proportional to the length of the text,
 * whatever it contains. They search by `indexOf`, because a regular expression may start again at each blank or brace.
 */

const FENCE = '```';

/**
 * Returns the position after the last brace of the object that opens at `start`, or -1 when the object never closes.
 */
export function balancedEnd(text: string, start: number): number {
  let depth = 0;
  let inString = false;
  for (let i = start; i < text.length; i++) {
    const char = text[i];
    if (char === '\\') i++;
    else if (char === '"') inString = !inString;
    else if (inString) continue;
    else if (char === '{') depth++;
    else if (char === '}' && --depth === 0) return i + 1;
  }
  return -1;
}

/** The trimmed content of the first fenced block with exactly this tag; "" when there is none. */
export function fencedText(text: string, tag: string): string {
  const open = text.indexOf(FENCE + tag);
  if (open < 0) return '';
  const from = open + FENCE.length + tag.length;
  const close = text.indexOf(FENCE, from);
  return close < 0 ? '' : text.slice(from, close).trim();
}

/** The text of the first complete JSON object, looked for inside the first fenced block when there is one. */
export function findJsonObject(text: string | null | undefined): string | null {
  if (!text) return null;
  const place = fencedText(text, '').replace(/^json/i, '').trim() || text;
  const start = place.indexOf('{');
  if (start < 0) return null;
  const end = balancedEnd(place, start);
  if (end < 0) return null;
  const found = place.slice(start, end);
  return parseJson(found) === undefined ? null : found;
}

export function parseJsonObject(text: string | null | undefined): JsonRecord | null {
  const found = findJsonObject(text);
  const value = found === null ? null : parseJson(found);
  return isRecord(value) ? value : null;
}

/** Returns the first of the named members that is a text with more than blanks, trimmed, or "" when there is none. */
export function pickField(record: JsonRecord | null | undefined, names: readonly string[]): string {
  for (const name of names) {
    const value = record?.[name];
    if (typeof value === 'string' && value.trim()) return value.trim();
  }
  return '';
}

/** Returns the text without the object that `findJsonObject` finds and without the marks of fenced blocks. */
export function stripJsonFromText(text: string | null | undefined): string {
  if (!text) return '';
  const found = findJsonObject(text);
  const rest = found === null ? text : text.replace(found, () => '');
  return rest
    .replace(/```json/gi, '')
    .replaceAll(FENCE, '')
    .trim();
}
