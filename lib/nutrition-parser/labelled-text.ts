import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { CALORIES, jsonKeys, sodiumInSalt, valueIn } from '@/lib/nutrition-parser/amount';
import { withoutBeside } from '@/lib/nutrition-parser/beside';
import { type Label, LABELS_IN_TEXT, readLabel } from '@/lib/nutrition-parser/labels';
import {
  ALL_PIECES,
  PER_100,
  PORTION,
  PORTION_SIZE,
  withoutOtherAmounts,
} from '@/lib/nutrition-parser/portion-eaten';
import { FOR_100, gramsIn } from '@/lib/nutrition-parser/serving-size';
import { UNIT_WORDS } from '@/lib/nutrition/printed-amount';
import type { JsonRecord } from '@/lib/utils/json';

const DIGITS = '\\d[\\d.,]{0,12}';
const AMOUNT = `(?:<\\s*)?${DIGITS}(?:\\s*[-–~]\\s*${DIGITS})?\\s*(?:${UNIT_WORDS})(?![a-z])`;
/** After a colon a number needs no unit when nothing follows it. */
const BARE = `(?<=[:：]\\s{0,3})${DIGITS}(?=\\s*(?:[,，、]|$))`;
const TOKEN = new RegExp(`(?<label>${LABELS_IN_TEXT})|${AMOUNT}|${BARE}`, 'gi');

// The point behind the number of a list ends nothing.
const SENTENCE_END = /\n|[。；;!?！？]|(?<!^\s{0,4}\d{1,2})\.(?=\s|$)/m;
/** Not of this meal, but of the person's day */
const OF_THE_DAY =
  /target|goal|\baim\b|daily|per day|a day|remaining|left|目标|剩|每天|每日|全天|一天|建议摄入/i;
const LIST_MARK = /^\s*(?:[-*•+]|\d+[.)])\s+/;
const ENERGY_LABEL = { metrics: NUTRITION_METRICS.filter(({ key }) => key === 'calories'), isSalt: false };
const ENERGY = /(?:cals?|calories|kJ|kilojoules|卡|卡路里|千焦)$/i;
/** Calories with decimals in a sentence were computed, for a share of the food perhaps. */
const COMPUTED = /^\D*\d+\.\d{1,2}(?!\d)/;

/** The amounts of a sentence with their labels, which stand before or just behind them. */
function readSentence(sentence: string): { name: string; food: JsonRecord; rest: string } {
  const tokens = [...sentence.matchAll(TOKEN)].map(({ 0: text, index, groups }) => ({
    ...{ text, index, end: index + text.length, taken: false },
    label: groups?.label ? readLabel(text) : undefined,
  }));
  const food: JsonRecord = {};
  const take = (at: number, { metrics, isSalt }: Pick<Label, 'metrics' | 'isSalt'>) => {
    const token = tokens[at];
    token.taken = true;
    // "850 kJ (203 kcal)" is one amount.
    const next = tokens.slice(at + 1).find(({ label }) => label)?.index;
    const text = token.text + sentence.slice(token.end, next).split(/[,，、]/, 1)[0];
    for (const metric of metrics)
      if (metric.field !== 'calories' || !COMPUTED.test(text))
        food[jsonKeys(metric)[0]] ??= isSalt ? sodiumInSalt(text) : text;
  };

  for (const [at, { label, index, end }] of tokens.entries()) {
    if (!label) continue;
    const [before, after] = [tokens[at - 1], tokens[at + 1]];
    if (
      before &&
      !before.label &&
      !before.taken &&
      /^\s*(?:of|total|的)?\s*$/.test(sentence.slice(before.end, index))
    )
      take(at - 1, label);
    else if (after && !after.label && /^[^,，、]{0,30}$/.test(sentence.slice(end, after.index)))
      take(at + 1, label);
  }
  const energy = tokens.findIndex(({ label, taken, text }) => !label && !taken && ENERGY.test(text));
  if (energy >= 0 && !food.calories) take(energy, ENERGY_LABEL);
  const name = sentence.slice(0, tokens[0]?.index).replace(LIST_MARK, '');
  const rest = tokens.filter(({ label, taken }) => !label && !taken).map(({ text }) => text);
  return { name: name.replace(/[\s:：,，(（~约–-]+$/, '').trim(), food, rest: rest.join(' ') };
}

/** "so about 570 kcal", not "so add 200 kcal" */
const SO = '(?:so(?: (?:that is|that makes|about|around|roughly))*|共|所以[是有]?)[\\s~约]*(?=\\d)';
/** A total, not "total fat" */
const SUM = new RegExp(
  `${ALL_PIECES.source}|\\btotals?\\b(?!\\s*(?:fat|carb|sug|prot|fib|sod|sat|chol))|^\\s*(?:sum\\b|${SO})|总[热能]量`,
  'i',
);
/** Before the total that a sentence ends with: "285 kcal each, so 570 kcal" */
const BEFORE_SUM = new RegExp(`[,，]\\s*(?=${SO}|(?:${ALL_PIECES.source})\\D{0,4}\\d)`, 'i');

const THIS = /\bthis\b|这[个是份碗盘杯]/i;
/** No name of a food */
const SERVING = /^(?:per|each|you)\b|\b(?:portion|serving)s?\b|^[每本整]/i;

interface Sentence {
  /** The words before the figures */
  lead: string;
  /** Of the food, where the sentence has a line for itself */
  name: string;
  food: JsonRecord;
  /** What the portion weighs, if the sentence tells it */
  grams?: number;
  isListed: boolean;
  /** Whether it tells the calories of something that it names */
  isItem: boolean;
  isSum: boolean;
  isFor100: boolean;
}

function sentencesIn(text: string): Sentence[] {
  let isFor100 = false;
  // "Rice has 116 kcal per 100 g." is complete, so that the next calories are of another amount.
  let isComplete = false;
  return text.split('\n').flatMap((line) =>
    line.split(SENTENCE_END).flatMap((sentence, _, { length }) => {
      if ((!/\d/.test(sentence) && !PORTION.test(sentence)) || OF_THE_DAY.test(sentence)) return [];
      const parts = sentence
        .split(BEFORE_SUM)
        .map((part) => ({ part, ...readSentence(part.replace(PER_100, '').replace(PORTION_SIZE, '$1')) }));
      const hasEnergy = parts.some(({ food }) => food.calories !== undefined);
      if (PER_100.test(sentence)) [isFor100, isComplete] = [true, hasEnergy];
      else if (PORTION.test(sentence) || (isComplete && hasEnergy)) isFor100 = false;
      const isOfPortion = PORTION.test(sentence) || THIS.test(sentence);
      return parts.map(({ part, name, food, rest }, at) => ({
        lead: name,
        name: LIST_MARK.test(part) || (length === 1 && parts.length === 1 && !SERVING.test(name)) ? name : '',
        food,
        grams: isOfPortion ? gramsIn(part.match(PORTION_SIZE)?.[0] ?? rest) : undefined,
        isListed: LIST_MARK.test(part),
        isItem: name !== '' && food.calories !== undefined,
        isSum: food.calories !== undefined && SUM.test(part),
        isFor100: isFor100 && at === 0,
      }));
    }),
  );
}

/**
 * The foods of running text: one, or each in a line of a list. Lines without the marks of a list are one only where a
 * total follows, since they may as well be the sizes of one food.
 */
export function foodsInText(text: string): JsonRecord[] {
  const all = sentencesIn(withoutOtherAmounts(text));
  const sentences = withoutBeside(
    all,
    ({ lead }) => lead,
    ({ food }) => food.calories !== undefined,
  );
  const hasSum = sentences.some(({ isSum, isFor100 }) => isSum && !isFor100);
  const [eaten, total, hundred]: JsonRecord[] = [{}, {}, {}];
  const listed: JsonRecord[] = [];
  for (const { name, food, isListed, isItem, isSum, isFor100 } of sentences) {
    if (isItem && !isFor100 && !isSum && (isListed || hasSum)) listed.push({ ...food, food_name: name });
    else {
      const told = isFor100 ? hundred : isSum ? total : eaten;
      Object.assign(told, { ...food, ...told });
    }
  }
  const one = { ...eaten, ...total };
  if (listed.length > 0)
    return valueIn(one, CALORIES) === undefined ? listed : [...listed, { ...one, food_name: 'Total' }];
  const weight = sentences.find(({ grams }) => grams)?.grams;
  const isFor100 = valueIn(one, CALORIES) === undefined && valueIn(hundred, CALORIES) !== undefined;
  return [isFor100 ? { ...hundred, ...one, weight, [FOR_100]: true } : { ...one, weight }];
}
