import { nameIn } from '@/lib/nutrition-parser/meal';
import { PER_100, WHOLE } from '@/lib/nutrition-parser/portion-eaten';
import { type JsonRecord, printable } from '@/lib/utils/json';

/** A piece of a reply's data with the words before it. */
export interface Told {
  before: string;
  foods: JsonRecord[];
}

const SUGGESTED = new RegExp(
  [
    '\\b(?:next time|tomorrow|instead|try|consider|suggest\\w*|recommend\\w*|alternatives?|could (?:have|eat))\\b',
    '\\b(?:lighter|healthier|better) (?:choice|option)|下次|明天|建议|推荐|不如|换成|试试|更.{1,3}的选择',
  ].join('|'),
  'i',
);
/** 仅供参考 says only that the numbers are estimates. */
const REFERENCE = /\bfor (?:reference|comparison)\b|(?<!仅供?)参考|对比|比较/i;
const SHARE = /\b(?:half|quarter|slices?|share)\b|半|一[块片角]|你吃/i;

const SENTENCE_END = /\n|(?<=[。！？!?])|(?<=\.)\s/;

/** The sentence that leads to the data, without the marks of Markdown. */
const leadOf = (before: string): string =>
  before
    .replace(/```(?:json)?|[*_#[\]]/gi, ' ')
    .split(SENTENCE_END)
    .map((sentence) => sentence.trim())
    .findLast(Boolean) ?? '';

/** Whether the text speaks of the food, perhaps by one word of its name only. */
function speaksOf(text: string, food: JsonRecord): boolean {
  const words =
    nameIn(food)
      .toLowerCase()
      .match(/\p{Script=Han}{1,2}(?!\p{Script=Han})|[a-z]{3,}/gu) ?? [];
  return words.some((word) => text.toLowerCase().includes(word));
}

/** Whether the data are of a food that the reply proposes. Advice on what was eaten may stand before its data, too. */
function isSuggested({ before, foods }: Told, isFirst: boolean): boolean {
  const lead = leadOf(before);
  const leadsOn = /[:：]$/.test(lead);
  const clause = lead.split(/[,，;；]/).findLast((part) => SUGGESTED.test(part));
  if (!clause) return false;
  const isNamed = foods.some((food) => speaksOf(clause, food));
  return isFirst ? isNamed && leadsOn : isNamed || leadsOn;
}

const labelOf = (food: JsonRecord) => `${nameIn(food)} ${printable(food.portion)}`;

/** Of several pieces of data those that tell what was eaten, not what else there is, or how much 100 g would have. */
export function eatenOf(told: readonly Told[]): JsonRecord[][] {
  const own = told
    .map(({ before, foods }) => ({ before, foods: foods.filter((food) => !SUGGESTED.test(nameIn(food))) }))
    .filter((piece, at) => piece.foods.length > 0 && !isSuggested(piece, at === 0));
  const isShare = ({ before, foods }: Told) => SHARE.test(`${leadOf(before)} ${foods.map(labelOf).join()}`);
  const isReference = ({ before, foods }: Told, at: number) => {
    const words = `${leadOf(before)} ${foods.map(labelOf).join()}`;
    if (PER_100.test(words) || (at > 0 && REFERENCE.test(leadOf(before)))) return true;
    const others = own.filter((other) => other.foods !== foods && isShare(other));
    return WHOLE.test(words) && others.some((other) => speaksOf(words, other.foods[0]));
  };
  const eaten = own.filter((piece, at) => !isReference(piece, at));
  return (eaten.length > 0 ? eaten : own).map(({ foods }) => foods);
}
