const POLITE_ORDER =
  /^\s*(?:(?:can|could|will|would) you\b|你?(?:能不能|能|可不可以|可以)(?=帮我|不|别))(.*?)[吗?\s]*$/s;

/** Chinese yes-or-no questions such as 好不好, which need no question mark. 不用不用 is none. */
const YES_OR_NO = /(?<!不)([^不\s])不\1/g;

/**
 * Brings typed and recognised sentences into one form: lower case, half-width figures, straight apostrophes. A polite
 * request becomes an order: "Can you log it?" reads "log it".
 */
export const plain = (words: string): string =>
  words
    .normalize('NFKC')
    .replaceAll('’', "'")
    .toLowerCase()
    .replace(POLITE_ORDER, '$1')
    .replace(YES_OR_NO, '$&?');

/**
 * The rest of a sentence without the `known` words. Question marks stay. Other punctuation and blanks go, since
 * recognisers leave them out.
 */
export const besides = (known: RegExp, sentence: string): string =>
  sentence.replace(known, ' ').replace(/[^\p{L}\p{N}?]+/gu, '');
