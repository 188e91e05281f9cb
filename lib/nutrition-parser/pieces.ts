import { ENERGY, OF_THE_DAY, PER_100 } from '@/lib/nutrition-parser/portion-eaten';
import { findAmount } from '@/lib/nutrition/printed-amount';
import { readSpoken, SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

const MEASURE = '[个只片块颗粒枚根张条串碗杯份盘瓶罐袋勺]';
const COUNT = [
  '(?<![\\d.,])\\d{1,2}(?![\\d.,%])',
  '\\b(?:two|three|four|five|six|seven|eight|nine|ten|eleven|twelve)\\b',
  `[二两三四五六七八九十]{1,2}(?=${MEASURE})`,
].join('|');
const FIGURE = '\\d[\\d.,]*(?:\\s*[-–~至到]\\s*\\d[\\d.,]*)?';

const ONE = new RegExp(`\\b(?:each|every|per|one|an?)\\b|[一每]${MEASURE}`, 'i');
/** Clauses without the name of the food: "Each has 45 kcal", "45 kcal each". The next clause may name it. */
const EACH = new RegExp(
  `\\beach (?:one |of them )?(?:has|is|contains)\\b|\\beach\\W*$|每${MEASURE}(?:大?约|有|是|含)`,
  'i',
);
/** The energy of several pieces: "so 8 come to roughly 360", "三个鸡蛋约216千卡", but not the next line of a list */
const SEVERAL = new RegExp(
  `^(?!\\s*[-*•+])(\\D{0,30}?)(${COUNT})(\\D{0,40}?)${FIGURE}(?:\\s*(?:k?cal|kJ|千卡|大卡|卡|千焦)|(?<=\\d)[\\s.,。，;；!！]*$)`,
  'i',
);
/**
 * Words beside a number of pieces and their energy that do not name another food. "Would be" counts only after "so":
 * "two would be 160 kcal" is about pieces that were not eaten.
 */
const AROUND = new RegExp(
  [
    '\\b(?:so|and|then|your|the|all|these|of|them|pieces?|come|to|have|are|make|total|equal)\\b',
    '\\b(?:about|roughly|around|approximately)\\b|(?<=\\bso\\b.*)\\b(?:would|will) (?:be|have)\\b',
    `所以|那么?|因此|[您你]的|就|是|[一总]?共|合计|大?约|大概|有|等于|${MEASURE}`,
  ].join('|'),
  'gi',
);
const CLAUSE_END = new RegExp(`(?<=[，。；;\\n]|[.,]\\s)|(?= (?:so|and) (?:${COUNT}))`, 'i');
/** The number of pieces eaten: "You had 2 slices" */
const EATEN = new RegExp(
  `(?:\\byou (?:only |just )?(?:ate|had) (?!an? )|[你您]只?[吃喝]了)(${SPOKEN_NUMBER})`,
  'i',
);

const wordsOf = (text: string): string[] =>
  (text.toLowerCase().match(/[a-z]+|\p{Script=Han}+/gu) ?? []).map((word) => word.replace(/s$/, ''));

/** Whether the energy in `clause` is about `count` times that in `one`. */
function isTimes(clause: string, count: number, one: string): boolean {
  if (OF_THE_DAY.test(clause) || PER_100.test(clause)) return false;
  const [energy, each] = [clause, one].map(
    (text) => findAmount('calories', text.replace(/\.\s*$/, ''))?.most ?? 0,
  );
  return count > 1 && Math.abs(count * each - energy) < energy / 8;
}

/** Whether `clause` has the energy of several pieces of the food for which `one` has that of a single piece. */
function isOfSeveral(clause: string, one: string): boolean {
  const [, before, count, between] = SEVERAL.exec(clause) ?? [];
  if (!count || !isTimes(clause, readSpoken(count), one)) return false;
  const known = wordsOf(one);
  const others = wordsOf(`${before} ${between}`.replace(AROUND, ' ')).filter((word) =>
    /[a-z]/.test(word) ? !known.includes(word) : !one.includes(word),
  );
  return others.length <= Number(EACH.test(one));
}

/**
 * Removes the energy of one piece if that of several follows: in "Each dumpling has about 45 kcal, so 8 come to roughly
 * 360", only the 360 kcal count.
 */
export function withoutOnePiece(text: string): string {
  const clauses = text.split(CLAUSE_END);
  const eaten = EATEN.exec(text)?.[1];
  const kept: string[] = [];
  /** Index in `kept` of the last clause with an energy, and the unit if that is the energy of one piece */
  let last: { at: number; unit?: string } = { at: 0 };
  for (const clause of clauses) {
    const { at: one, unit } = last;
    const isSum =
      unit !== undefined &&
      (eaten ? isTimes(clause, readSpoken(eaten), kept[one]) : isOfSeveral(clause, kept[one]));
    const energy = ENERGY.exec(clause);
    if (isSum) kept.splice(one);
    kept.push(isSum && !energy ? clause.replace(/(?<=\d)(?=\D*$)/, ` ${unit}`) : clause);
    if (isSum || energy) last = { at: kept.length - 1, unit: ONE.test(clause) ? energy?.[1] : undefined };
  }
  return kept.join('');
}
