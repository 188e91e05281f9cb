/** A sentence as both people and recognisers write it: also with full-width figures and curly apostrophes. */
export const plain = (words: string): string => words.normalize('NFKC').replaceAll('’', "'").toLowerCase();

/**
 * What a sentence says besides the known words. A question mark counts; other signs and blanks do not, since
 * recognisers leave them out.
 */
export const besides = (known: RegExp, sentence: string): string =>
  sentence.replace(known, ' ').replace(/[^\p{L}\p{N}?]+/gu, '');
