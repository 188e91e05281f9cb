/** Source of a pattern for a whole number as labels and tables print it: 1250 or 1,250. */
export const PRINTED_DIGITS = '(?:[1-9]\\d{0,2}(?:,\\d{3}){1,3}(?!\\d)|\\d+)';

const WHOLE_PART = new RegExp(PRINTED_DIGITS);

/**
 * Reads a match of `PRINTED_DIGITS` that may be followed by decimals. Returns NaN without a match. A comma that groups
 * no thousands is a decimal comma: 0,4.
 */
export const readPrinted = (match: string | undefined): number =>
  Number(match?.replace(WHOLE_PART, (digits) => digits.replaceAll(',', '')).replace(',', '.'));
