/** "per 100 g", "每100克", "/100 ml" */
export const PER_100 = /(?:\bper|每|\/|\bin)\s*100\s*(?:grams?|g|ml|克|毫升)/i;
export const PORTION = /\bportion|\bserving|\btotal\b|本份|每份|一份|整份|\/\s*份|合计|总计/i;

/** "portion (250 g)" */
export const PORTION_SIZE = /(portions?|servings?|份)\s*[(（][^)）]*[)）]/gi;

/** The part of an amount that tells of the portion eaten: of "52 kcal/100 g (94 kcal per serving)" the second. */
export function eatenIn(amount: string): string {
  if (!PER_100.test(amount)) return amount;
  const parts = amount
    .replace(PORTION_SIZE, '$1')
    .split(/[;；，()（）]|,\s|\s\/\s/)
    .filter((part) => /\d/.test(part));
  return (
    parts.find((part) => PORTION.test(part)) ??
    parts.find((part) => !PER_100.test(part)) ??
    amount.replace(PER_100, ' ')
  );
}

const ALL_PIECES = /\bin total\b|\baltogether\b|[一总]共|合计|总计/i;
const ONE_PIECE = /\beach\b|\bper (?:piece|slice)\b|每[个只片块颗粒枚根]/i;
const CLAUSE_END = /(?<=[，。；;\n]|[.,]\s)/;

/** "Each dumpling has 42 kcal" says nothing of a meal whose total the text tells, too. */
export const withoutSinglePieces = (text: string): string =>
  ALL_PIECES.test(text)
    ? text
        .split(CLAUSE_END)
        .filter((clause) => !ONE_PIECE.test(clause))
        .join('')
    : text;
