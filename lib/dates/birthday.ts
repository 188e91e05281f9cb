export type HalfYear = 'first' | 'second';

export interface ParsedBirthday {
  year: number;
  half: HalfYear;
  /** Whether the exact day is known, not just the half-year. */
  isPrecise: boolean;
  /** The stored text; empty when no birthday was given. */
  preciseDate: string;
}

/** The wheel starts here when no birthday was given. */
const START_YEAR = 1990;

/** A half-year is stored as the day in its middle: 1 April or 1 October. */
export const buildApproxDate = (year: number, half: HalfYear): string =>
  `${year}-${half === 'first' ? '04' : '10'}-01`;

export function parseBirthday(value: string): ParsedBirthday {
  const [year, month, day] = value.split('-');
  const isApprox = day === '01' && (month === '04' || month === '10');
  return {
    year: Number.parseInt(year, 10) || START_YEAR,
    half: Number(month) > 6 ? 'second' : 'first',
    isPrecise: value !== '' && !isApprox,
    preciseDate: value,
  };
}
