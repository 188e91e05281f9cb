/** Digits as labels and tables print them: 1250 or, up to billions, 1,250. The source of a pattern. */
export const PRINTED_DIGITS = '(?:[1-9]\\d{0,2}(?:,\\d{3}){1,3}(?!\\d)|\\d+)';

const WHOLE_PART = new RegExp(PRINTED_DIGITS);

/**
 * The number that a match of the above shows, perhaps with decimals; NaN when there was none. A comma that groups no
 * thousands is a decimal one: 0,4.
 */
export const readPrinted = (match: string | undefined): number =>
  Number(match?.replace(WHOLE_PART, (digits) => digits.replaceAll(',', '')).replace(',', '.'));
