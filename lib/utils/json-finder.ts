import { isRecord, type JsonRecord, parseJson } from '@/lib/utils/json';

/**
 * Finds the JSON data in a language model's reply. Everything here takes time proportional to the text's
 * length, whatever the text: searches use `indexOf`, where a pattern would start again at each blank or
 * brace.
 */

const FENCE = '```';

/** Where the object that opens at `start` ends (just after its last brace), or -1 when it never closes. */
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

/** The first of the named members that holds more than blanks, trimmed; "" when none does. */
export function pickField(record: JsonRecord | null | undefined, names: readonly string[]): string {
  for (const name of names) {
    const value = record?.[name];
    if (typeof value === 'string' && value.trim()) return value.trim();
  }
  return '';
}

/** The text without the object that `findJsonObject` finds and without marks of fences. */
export function stripJsonFromText(text: string | null | undefined): string {
  if (!text) return '';
  const found = findJsonObject(text);
  // A function, since "$&" in a replacement text would have a meaning.
  const rest = found === null ? text : text.replace(found, () => '');
  return rest
    .replace(/```json/gi, '')
    .replaceAll(FENCE, '')
    .trim();
}
