/** "per 100 g", "每100克", "/100 ml" */
export const PER_100 = /(?:\bper|每|\/|\bin)\s*100\s*(?:grams?|g|ml|克|毫升)/i;
/** Phrases for everything that the user has eaten today */
export const DAY_SO_FAR =
  /\b(?:day|today)(?:.s)? (?:so far|total)|\b(?:so far|total(?: for)?) today|到目前为止|今[天日][累合总]计/i;
/** Words that refer to the user's day or goals, not to this meal */
export const OF_THE_DAY =
  /target|goal|\baim\b|daily|per day|a day|remaining|left|目标|剩|每天|每日|全天|一天|建议摄入/i;
/** The word "your" before a food, but not in phrases such as "your next meal" */
const YOUR_FOOD = '\\byour\\b(?! (?:next|goals?|body|health|weight|diet|day))';
/** Phrases for the share that the user has eaten */
export const YOURS = new RegExp(
  [
    `${YOUR_FOOD}|\\byou (?:only |just )?(?:ate|had|drank)\\b|你(?!可以|应该|最好|不妨|下次).{0,2}[吃喝的]`,
    // 您的 alone does not count, because it is also in phrases such as 根据您的描述.
    '您只?[吃喝](?:了|的(?:[一那]?半|那))|您的(?:份|[一那]?半|那份)',
  ].join('|'),
  'i',
);
export const PORTION = new RegExp(
  `\\bportion|\\bserving|\\btotal\\b|本份|每份|一份|整份|\\/\\s*份|合计|总计|${YOURS.source}`,
  'i',
);

/** "portion (250 g)" */
export const PORTION_SIZE = /(portions?|servings?|份)\s*[(（][^)）]{0,100}[)）]/gi;

/** The part of an amount that is for the portion eaten: the 94 kcal in "52 kcal/100 g (94 kcal per serving)". */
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
export const WHOLE = /\b(?:whole|entire)\b|[整一][个张份只盘]/i;
const HUNDRED = /\b100\s*(?:g|grams?|ml|克|毫升)/i;
const CLAUSE_END = /(?<=[，。；;\n]|[.,]\s)|(?= (?:and|but|so|while) your?\b)/;
const SENTENCE_END = /[。\n]$|\.\s$/;
/** An amount of energy. The group holds the unit if it follows the number. */
export const ENERGY = /\d\s*(kcal|calories|kJ|千卡|大卡|千焦)|(?:calories|energy|热量|能量)\D{0,5}\d/i;
/** The position after a number that ends a text */
const LAST_NUMBER = /(?<=\d)(?=[.。]?\s*$)/;

/**
 * Removes amounts that are not for the portion eaten: "Each dumpling has 42 kcal" if the text also has the total, and
 * "The whole pizza has 1,100 kcal" if it also has the user's share.
 */
export function withoutOtherAmounts(text: string): string {
  const clauses = text.split(CLAUSE_END);
  const isMore = (clause: string) =>
    // "Per 100 g:" is a heading for the lines below it.
    !/[:：]\s*$/.test(clause) && (WHOLE.test(clause) || HUNDRED.test(clause) || PER_100.test(clause));
  const hasShare = clauses.some((clause) => YOURS.test(clause) && !isMore(clause));
  const hasTotal = ALL_PIECES.test(text);
  const [rest, others]: string[][] = [[], []];
  // The rest of a sentence belongs to the same amount.
  let isOther = false;
  for (const clause of clauses) {
    if (YOURS.test(clause) || ALL_PIECES.test(clause)) isOther = false;
    else if ((hasShare && isMore(clause)) || (hasTotal && ONE_PIECE.test(clause))) isOther = true;
    (isOther ? others : rest).push(clause);
    if (SENTENCE_END.test(clause)) isOther = false;
  }
  const told = rest.join('');
  if (ENERGY.test(rest.filter((clause) => !OF_THE_DAY.test(clause)).join(''))) return told;
  // The user's share may lack the unit: "The whole pizza has 1,100 kcal, your half 550."
  const [, unit] = ENERGY.exec(others.join('')) ?? [];
  return unit && LAST_NUMBER.test(told) ? told.replace(LAST_NUMBER, ` ${unit}`) : text;
}
