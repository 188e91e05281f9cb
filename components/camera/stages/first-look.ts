import { PRINTED_DIGITS, readPrinted } from '@/lib/utils/printed-number';

/**
 * The result of the first look at a photo. Its summary has no fixed form, so everything except the names may be
 * missing.
 */
export interface FirstLook {
  names: string;
  portion: string;
  calories: number | null;
  macros: Record<'protein' | 'carbs' | 'fat', number> | null;
}

/** A comma that separates words, unlike the one in 1,250. */
const COMMA = /，|(?<!\d),|,(?!\d{3}(?!\d))/;

function numberAfter(words: string, line: string): number | null {
  const value = readPrinted(new RegExp(`${words}(${PRINTED_DIGITS})`).exec(line)?.[1]);
  return Number.isNaN(value) ? null : value;
}

/** Reads the names and, from the lines below them, portion, macronutrients and calories. */
export function readFirstLook(text: string): FirstLook {
  const [names = '', portion = '', grams = '', energy = ''] = text.split(/\r?\n/);
  // The summary uses these Chinese words in every language.
  const [protein, carbs, fat] = ['蛋白质', '碳水', '脂肪'].map((word) => numberAfter(`${word}约?`, grams));
  return {
    names: names.trim(),
    portion: portion
      .split(COMMA)
      .map((piece) => piece.trim())
      .filter(Boolean)
      .join(' · '),
    calories: numberAfter('', energy),
    macros: protein === null || carbs === null || fat === null ? null : { protein, carbs, fat },
  };
}
