import type { MetricEntry } from '@/constants/nutrition-metrics';
import { CALORIES, jsonKeys, sodiumInSalt, valueIn } from '@/lib/nutrition-parser/amount';
import { LABELS_IN_TEXT, readLabel } from '@/lib/nutrition-parser/labels';
import { energyKey, isOfNutrient, withEnergy } from '@/lib/nutrition-parser/nutrient-energy';
import { withoutOnePiece } from '@/lib/nutrition-parser/pieces';
import {
  DAY_SO_FAR,
  OF_THE_DAY,
  PER_100,
  PORTION,
  PORTION_SIZE,
  withoutOtherAmounts,
} from '@/lib/nutrition-parser/portion-eaten';
import { FOR_100 } from '@/lib/nutrition-parser/serving-size';
import { UNIT_WORDS } from '@/lib/nutrition/printed-amount';
import type { JsonRecord } from '@/lib/utils/json';

const DIGITS = '\\d[\\d.,]{0,12}';
const AMOUNT = `(?:<\\s*)?${DIGITS}(?:\\s*[-–~]\\s*${DIGITS})?\\s*(?:${UNIT_WORDS})(?![a-z])`;
/** A number without a unit counts only between a colon and the end of the clause. */
const BARE = `(?<=[:：]\\s{0,3})${DIGITS}(?=\\s*(?:[,，、]|$))`;
const TOKEN = new RegExp(`(?<label>${LABELS_IN_TEXT})|${AMOUNT}|${BARE}`, 'gi');

// The point after a list number such as "1." does not end a sentence.
const SENTENCE_END = /\n|[。；;!?！？]|(?<!^\s{0,4}\d{1,2})\.(?=\s|$)/m;
const LIST_MARK = /^\s*(?:[-*•+]|\d+[.)])\s+/;
const ENERGY = /(?:cals?|calories|kJ|kilojoules|卡|卡路里|千焦)$/i;
/** Calories with decimals are ignored in sentences: they were computed, perhaps for a share of the food. */
const COMPUTED = /^\D*\d+\.\d{1,2}(?!\d)/;

type Metrics = readonly Pick<MetricEntry, 'field'>[];

/** A label or an amount in a sentence */
interface Token {
  text: string;
  index: number;
  end: number;
  /** The nutrients that a label names. Undefined for an amount */
  metrics?: Metrics;
  /** The nutrients to which an amount belongs, once they are known */
  of?: Metrics;
}

/** Finds the energy values that belong to single nutrients: "Protein: 30 g (120 kcal)" */
function energiesOfNutrients(sentence: string, tokens: Token[], isNamed: boolean) {
  const found = tokens.flatMap((token, at) => {
    const amount = tokens.slice(Math.max(0, at - 2), at).findLast(({ of }) => of);
    if (!amount?.of || token.metrics || token.of || !ENERGY.test(token.text)) return [];
    const between = sentence.slice(tokens[at - 1].end, token.index);
    return isOfNutrient(amount.text, between, token.text) ? [{ token, nutrient: amount.of[0] }] : [];
  });
  // A single energy value after other words belongs to the food: "Your cola has 35 g sugar (140 kcal)."
  return isNamed && found.length === 1 ? [] : found;
}

/** Reads the amounts in a sentence. The label of an amount stands before it or directly after it. */
function readSentence(sentence: string): { name: string; food: JsonRecord } {
  const tokens = [...sentence.matchAll(TOKEN)].map(({ 0: text, index, groups }): Token => ({
    ...{ text, index, end: index + text.length },
    metrics: groups?.label ? readLabel(text)?.metrics : undefined,
  }));
  const food: JsonRecord = {};
  const take = (at: number, metrics: Metrics) => {
    const token = tokens[at];
    token.of = metrics;
    // "850 kJ (203 kcal)" is one amount.
    const next = tokens.slice(at + 1).find(({ metrics: label }) => label)?.index;
    const text = token.text + sentence.slice(token.end, next).split(/[,，、]/, 1)[0];
    for (const metric of metrics)
      if (metric.field !== 'calories' || !COMPUTED.test(text)) food[jsonKeys(metric)[0]] ??= text;
  };

  for (const [at, { metrics, index, end }] of tokens.entries()) {
    if (!metrics) continue;
    const [before, after] = [tokens[at - 1], tokens[at + 1]];
    if (
      before &&
      !before.metrics &&
      !before.of &&
      /^\s*(?:of|total|的)?\s*$/.test(sentence.slice(before.end, index))
    )
      take(at - 1, metrics);
    else if (after && !after.metrics && /^[^,，、]{0,30}$/.test(sentence.slice(end, after.index)))
      take(at + 1, metrics);
  }
  const name = sentence.slice(0, tokens[0]?.index).replace(LIST_MARK, '');
  if (!food.calories) {
    for (const { token, nutrient } of energiesOfNutrients(sentence, tokens, /\p{L}/u.test(name))) {
      token.of = [nutrient];
      food[energyKey(nutrient)] ??= token.text;
    }
    const energy = tokens.findIndex(({ metrics, of, text }) => !metrics && !of && ENERGY.test(text));
    if (energy >= 0) take(energy, [CALORIES]);
  }
  // The match may only begin at the first of several such characters, or a long run of them would be slow.
  return { name: name.replace(/(?<![\s:：(（~约-])[\s:：(（~约-]+$/, '').trim(), food };
}

const SALT = /(?:(?<![a-z])salt|盐) ?[:：]? ?(\d[\d.,]* ?(?:g|克))(?![a-z])/gi;
const withSodium = (text: string) =>
  text.replace(SALT, (_, amount) => `sodium ${Math.round(sodiumInSalt(amount) ?? 0)} mg`);

/** A line with the sum of other lines: "Total: 198 kcal", but not "Total fat: 8 g" */
const TOTAL_LINE =
  /^[^\S\r\n]*(?:(?:grand |meal )?total(?: calories| energy)?\s*[:：]|合计|总计|总共|一共|总热量)/im;
/** A line about one food: "Egg: 78 kcal", but not "Adding an egg gives 78 kcal more" or "Per serving: 78 kcal" */
const ITEM_LINE = /^(?!per\b|each\b|每)[^:：.。]{1,40}[:：]/i;
/** Start of a line about a food that was not eaten */
const NOT_EATEN = /^(?:if|planned)\b|^(?:如果|计划)/i;
const PORTION_LINE = /^[^\S\r\n]*(?:portion|serving size|(?:食[品用])?份量)\s*[:：]\s*(.*)/im;

/**
 * Reads the foods from running text: a single one, or one from each line of a list. Lines without list marks count as a
 * list only if there is a total, because they may also be the sizes of one food.
 */
export function foodsInText(text: string): JsonRecord[] {
  /** The values for the portion, and those for 100 g */
  const told: JsonRecord[] = [{}, {}];
  const listed: JsonRecord[] = [];
  let isHundred = false;
  const meal = withSodium(text);
  const hasTotal = TOTAL_LINE.test(meal);
  for (const sentence of withoutOtherAmounts(withoutOnePiece(meal)).split(SENTENCE_END)) {
    if (!/\d/.test(sentence) && !PORTION.test(sentence)) continue;
    if (OF_THE_DAY.test(sentence)) continue;
    if (PER_100.test(sentence)) isHundred = true;
    else if (PORTION.test(sentence)) isHundred = false;
    const { name, food } = readSentence(sentence.replace(PER_100, '').replace(PORTION_SIZE, '$1'));
    const item = withEnergy(food);
    if (DAY_SO_FAR.test(name) || (listed.length > 0 && NOT_EATEN.test(name))) continue;
    const isListed =
      LIST_MARK.test(sentence) || (hasTotal && ITEM_LINE.test(sentence) && !TOTAL_LINE.test(sentence));
    if (/\p{L}/u.test(name) && item.calories && !isHundred && isListed)
      listed.push({ ...item, food_name: name });
    else told[Number(isHundred)] = { ...food, ...told[Number(isHundred)] };
  }
  const [eaten, hundred] = told.map(withEnergy);
  const isFor100 = valueIn(eaten, CALORIES) === undefined && valueIn(hundred, CALORIES) !== undefined;
  const one = isFor100
    ? { ...hundred, ...eaten, [FOR_100]: true, portion: PORTION_LINE.exec(meal)?.[1] }
    : eaten;
  if (listed.length === 0) return [one];
  return valueIn(one, CALORIES) === undefined ? listed : [...listed, { ...one, food_name: 'Total' }];
}
