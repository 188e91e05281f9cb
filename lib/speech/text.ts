/** Marks that end a sentence. `cut` needs marks of one character. */
const SENTENCE_END = /[。！？!?]|\.(?!\d)/g;
/** Marks at which `splitForStream` cuts. A shorter piece can play sooner. */
const PAUSE = /[。！？!?…；;\n]|\.(?=[ \n\t]|$)/g;
const SHORTEST_PIECE = 8;

/** The text without its markdown, as it is read aloud. */
export const cleanForTTS = (text: string): string =>
  text
    .replace(/[*_`]|~~/g, '')
    .replace(/^\s*#{1,6}\s+/gm, '')
    .replace(/^\s*[-+•]\s+/gm, '')
    .replace(/^\s*\d+\.\s+/gm, '')
    .replace(/\[([^\]]*)\]\([^)]*\)/g, '$1')
    .replace(/\s{2,}/g, ' ')
    .trim();

function cut(text: string, ends: RegExp) {
  const pieces: string[] = [];
  let start = 0;
  for (const { index } of text.matchAll(ends)) {
    pieces.push(text.slice(start, index + 1));
    start = index + 1;
  }
  return { pieces, rest: text.slice(start) };
}

const trimmed = (pieces: string[]): string[] => pieces.map((piece) => piece.trim()).filter(Boolean);

/** The complete sentences of a text that is still growing, and the `rest`, which may continue. */
export const cutSentences = (text: string) => cut(text, SENTENCE_END);

export function splitSentences(text: string): string[] {
  const { pieces, rest } = cut(text, SENTENCE_END);
  return trimmed([...pieces, rest]);
}

/** Cuts a text into pieces that are synthesised one by one. */
export function splitForStream(text: string): string[] {
  const { pieces, rest } = cut(text, PAUSE);
  const merged: string[] = [];
  for (const piece of trimmed([...pieces, rest])) {
    const last = merged.length - 1;
    if (last >= 0 && merged[last].length < SHORTEST_PIECE) merged[last] += ` ${piece}`;
    else merged.push(piece);
  }
  return merged.length > 0 ? merged : [text];
}
