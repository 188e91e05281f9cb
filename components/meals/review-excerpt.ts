import { graphemes } from '@/lib/utils/text-width';

const LONGEST = 130;
const CUT = 128;

/** Matches a sentence with its closing mark. The point in "25.5" does not end a sentence. */
const SENTENCE = /(?:\d\.(?=\d)|[^。！？.!?])+[。！？.!?]*/g;

/** The first two sentences of a review, or as much of them as a card has room for. */
export function reviewExcerpt(review: string): string {
  const sentences = (review.match(SENTENCE) ?? []).map((sentence) => sentence.trim()).filter(Boolean);
  const text = sentences.slice(0, 2).join(' ');
  if (text.length <= LONGEST) return text;
  let cut = '';
  for (const character of graphemes(text)) {
    if (cut.length + character.length > CUT) break;
    cut += character;
  }
  return `${cut}…`;
}
