const POLITE_ORDER =
  /^\s*(?:(?:can|could|will|would) you\b|你?(?:能不能|能|可不可以|可以)(?=帮我|不|别))(.*?)[吗?\s]*$/s;

/** Asks without a question mark, as 好不好 does, but not 不用不用. */
const YES_OR_NO = /(?<!不)([^不\s])不\1/g;

/**
 * A sentence in one form, whether typed or recognised, with full-width figures or curly apostrophes. "Can you log it?"
 * asks nothing: it reads "log it".
 */
export const plain = (words: string): string =>
  words
    .normalize('NFKC')
    .replaceAll('’', "'")
    .toLowerCase()
    .replace(POLITE_ORDER, '$1')
    .replace(YES_OR_NO, '$&?');

/**
 * What a sentence says besides the known words. A question mark counts; other signs and blanks do not, since
 * recognisers leave them out.
 */
export const besides = (known: RegExp, sentence: string): string =>
  sentence.replace(known, ' ').replace(/[^\p{L}\p{N}?]+/gu, '');
