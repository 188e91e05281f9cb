import type { JsonRecord } from '@/lib/utils/json';
import { parseJsonObject } from '@/lib/utils/json-finder';

const TOKEN = new RegExp(
  [
    /\s+|(?:\/\/|#).*|\/\*[^]*?(?:\*\/|(?![^]))/, // blanks and comments
    /(?<end>```)/,
    /(?<mark>[{}[\],:])/,
    /"(?<text>[^"\\]*(?:\\[^][^"\\]*)*)"?/,
    /“(?<curly>[^”]*)”?/,
    // An apostrophe ends a text only where the text can end: 'Shepherd's pie'.
    /'(?<single>[^']*(?:'(?!\s*[,:}\]])[^']*)*)'?/,
    /(?<thousands>\d{1,3}(?:,\d{3})+)(?=\s*(?:[,}]|$))/,
    /(?<bare>(?:(?!\/[/*])[^,:{}[\]"“\n`])+)/,
    /[^]/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gym',
);

const SHORTEST_PROSE = 20;
/** Reading stops after this many characters, because longer damaged data is not worth it. */
const LONGEST = 50_000;

const WORDS: Record<string, unknown> = { true: true, false: false, null: null, None: null };

const ESCAPES: Record<string, string> = { n: '\n', t: '\t', r: '\r' };
const unescape = (text: string) => text.replace(/\\([^])/g, (_, char: string) => ESCAPES[char] ?? char);

function bareValue(text: string): unknown {
  const word = text.trim();
  if (word in WORDS) return WORDS[word];
  return word && Number.isFinite(Number(word)) ? Number(word) : word;
}

/**
 * Reads the object that opens at `start` despite the mistakes of language models: comments, missing or extra commas,
 * other quotes, no closing brace. An unclosed object ends where the text or its fenced block does. When the text breaks
 * off in a value, the value is kept only if it is long enough for prose, because an amount may lack digits.
 */
export function readLooseObject(text: string, start: number): { value: JsonRecord; end: number } {
  const value: JsonRecord = {};
  const open: (JsonRecord | unknown[])[] = [value];
  let key: string | undefined;
  const put = (member: unknown) => {
    const top = open[open.length - 1];
    if (Array.isArray(top)) top.push(member);
    else if (key === undefined) key = String(member);
    else {
      if (key !== '__proto__') top[key] = member;
      key = undefined;
    }
  };

  let end = start + 1;
  TOKEN.lastIndex = end;
  const last = Math.min(text.length, start + LONGEST);
  while (open.length > 0 && end < last) {
    const { end: fence, mark, text: quoted, curly, single, thousands, bare } = TOKEN.exec(text)!.groups!;
    if (fence) break;
    end = TOKEN.lastIndex;
    const words = quoted ?? curly ?? single;
    const brokeOff = end === text.length && !/["'”]$/.test(text);
    if (words !== undefined) put(brokeOff && words.length < SHORTEST_PROSE ? null : unescape(words));
    else if (thousands) put(Number(thousands.replaceAll(',', '')));
    else if (bare?.trim() && end < text.length) put(bareValue(bare));
    else if (mark === ',') key = undefined;
    else if (mark === '}' || mark === ']') open.pop();
    else if (mark === '{' || mark === '[') {
      const inner = mark === '{' ? {} : [];
      put(inner);
      open.push(inner);
      key = undefined;
    }
  }
  return { value, end: end < last ? end : text.length };
}

/** Returns the first object of a reply, even if it is damaged, or null when there is none. */
export function findLooseObject(text: string): JsonRecord | null {
  const start = text.indexOf('{');
  return start < 0 ? null : (parseJsonObject(text) ?? readLooseObject(text, start).value);
}
