/** Digits as labels and tables print them: 1250 or, up to billions, 1,250. The source of a pattern. */
export const PRINTED_DIGITS = '(?:[1-9]\\d{0,2}(?:,\\d{3}){1,3}(?!\\d)|\\d+)';

/** The number that a match of the above shows; NaN when there was none. */
export const readPrinted = (match: string | undefined): number => Number(match?.replaceAll(',', ''));
