import { nameIn } from '@/lib/nutrition-parser/meal';
import { PER_100, WHOLE, YOURS } from '@/lib/nutrition-parser/portion-eaten';
import { type JsonRecord, printable } from '@/lib/utils/json';

/** A piece of a reply's data with the words before it. */
export interface Told {
  before: string;
  foods: JsonRecord[];
}

const SUGGESTED = new RegExp(
  [
    '\\b(?:next time|tomorrow|instead|try|consider|suggest\\w*|recommend\\w*|alternatives?|swap|idea|would (?:only |just )?be|could (?:have|eat))\\b',
    '\\b(?:lighter|healthier|better) (?:choice|option)|下次|明天|建议|推荐|不如|换成|试试|替代|可以[选吃考换]|更.{1,3}的选择',
  ].join('|'),
  'i',
);
/** 仅供参考 says only that the numbers are estimates. */
const REFERENCE = /\bfor (?:reference|comparison)\b|(?<!仅供?)参考|对比|比较/i;
const SHARE = /\b(?:half|quarter|slices?|share)\b|半|一[块片角]|你吃/i;

const SENTENCE_END = /\n|(?<=[。！？!?])|(?<=\.)\s/;
/** No sentence that leads to data is longer. */
const LONGEST = 300;

/** The sentence that leads to the data, without the marks of Markdown. */
const leadOf = ({ before }: Told): string =>
  before
    .slice(-LONGEST)
    .replace(/```(?:json)?|[*_#[\]]/gi, ' ')
    .split(SENTENCE_END)
    .map((sentence) => sentence.trim())
    .findLast(Boolean) ?? '';

/** Whether the text speaks of the food, perhaps by one word of its name only. */
function speaksOf(text: string, food: JsonRecord): boolean {
  const name = nameIn(food).toLowerCase();
  const words = name.match(/\p{Script=Han}{1,2}(?!\p{Script=Han})|[a-z]{3,}/gu) ?? [];
  return words.some((word) => text.toLowerCase().includes(word));
}

/** Whether the data are of a food that the reply proposes. */
function isSuggested(piece: Told, at: number, told: readonly Told[]): boolean {
  const lead = leadOf(piece);
  const clause = lead.split(/[,，;；]/).findLast((part) => SUGGESTED.test(part));
  if (!clause || YOURS.test(clause)) return false;
  const isNamed = piece.foods.some((food) => speaksOf(clause, food));
  if (at > 0) return isNamed || !/[.。!！?？]$/.test(lead);
  // Before the first data there may as well be advice on what was eaten.
  return /[:：]$/.test(lead) && (isNamed || told.some((other) => YOURS.test(leadOf(other))));
}

/** Of several pieces of data those that tell what was eaten, not what else there is, or how much 100 g would have. */
export function eatenOf(told: readonly Told[]): JsonRecord[][] {
  const own = told
    .map(({ before, foods }) => ({ before, foods: foods.filter((food) => !SUGGESTED.test(nameIn(food))) }))
    .filter(({ foods }) => foods.length > 0)
    .filter((piece, at, all) => !isSuggested(piece, at, all));
  const labels = own.map((piece) =>
    [leadOf(piece), ...piece.foods.flatMap((food) => [nameIn(food), printable(food.portion)])].join(' '),
  );
  const isReference = (piece: Told, at: number) =>
    PER_100.test(labels[at]) ||
    (at > 0 && REFERENCE.test(leadOf(piece))) ||
    // The whole pizza beside somebody's half
    (WHOLE.test(labels[at]) &&
      own.some(
        ({ foods }, other) => other !== at && SHARE.test(labels[other]) && speaksOf(labels[at], foods[0]),
      ));
  const eaten = own.filter((piece, at) => !isReference(piece, at));
  return (eaten.length > 0 ? eaten : own).map(({ foods }) => foods);
}
