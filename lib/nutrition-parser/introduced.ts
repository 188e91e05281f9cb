import { amountIn, CALORIES } from '@/lib/nutrition-parser/amount';
import { nameIn } from '@/lib/nutrition-parser/meal';
import { DAY_SO_FAR, PER_100, PORTION, WHOLE, YOURS } from '@/lib/nutrition-parser/portion-eaten';
import { type JsonRecord, printable } from '@/lib/utils/json';
import { sum } from '@/lib/utils/sum';

/** The foods in one piece of a reply's data, with the text before it. */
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
/** Words that introduce a comparison. 仅供参考 only marks estimates, and 比较清淡 only means that a food is light. */
const REFERENCE = /\bfor (?:reference|comparison)\b|\bcompared\b|(?<!仅供?)参考|[对相]比|[作为]比较/i;
/** Introduces another food: "If it had cheese:", but not "If I see it right, this is a sandwich:" */
const IF_IT_WERE = /^(?:and |or )?if\b[^,]*:$|^(?:如果|要是)[^，,]*[:：]$/i;
/** Introduces the totals of the day: "Your day so far:", but not a whole sentence about the day */
const OF_THE_DAY = new RegExp(`(?:${DAY_SO_FAR.source})[^.。!！]*$`, 'i');
const SUM = /\b(?:total|(?:al)?together|all)\b|[一总]共|[合总]计|加起来/i;
const SHARE = /\b(?:half|quarter|slices?|share)\b|半|一[块片角]|[你您]吃/i;

const SENTENCE_END = /\n|(?<=[。！？!?])|(?<=\.)\s/;
/** Number of characters before the data in which the sentence that introduces them is searched */
const LONGEST = 300;

/** The sentence that introduces the data, without Markdown. */
const leadOf = ({ before }: Told): string =>
  before
    .slice(-LONGEST)
    .replace(/```(?:json)?|[*_#[\]]/gi, ' ')
    .split(SENTENCE_END)
    .map((sentence) => sentence.trim())
    .findLast(Boolean) ?? '';

/** Data without a portion get "100 g" if they are introduced like "Values per 100 g, as printed on the package:". */
export function withPortionOfLead(piece: Told): Told {
  const lead = leadOf(piece);
  if (!PER_100.test(lead) || PORTION.test(lead)) return piece;
  const portionOf = ({ portion, serving_size }: JsonRecord) => printable(portion) || printable(serving_size);
  return { ...piece, foods: piece.foods.map((food) => ({ ...food, portion: portionOf(food) || '100 g' })) };
}

/** Whether the text mentions the food by at least one word of its name. */
function speaksOf(text: string, food: JsonRecord): boolean {
  const name = nameIn(food).toLowerCase();
  const words = name.match(/\p{Script=Han}{1,2}(?!\p{Script=Han})|[a-z]{3,}/gu) ?? [];
  return words.some((word) => text.toLowerCase().includes(word));
}

/** Whether the data describe a food that the reply only suggests. */
function isSuggested(piece: Told, at: number, told: readonly Told[]): boolean {
  const lead = leadOf(piece);
  const clause = lead.split(/[,，;；]/).findLast((part) => SUGGESTED.test(part));
  if (!clause || YOURS.test(clause)) return false;
  const isNamed = piece.foods.some((food) => speaksOf(clause, food));
  if (at > 0) return isNamed || !/[.。!！?？]$/.test(lead);
  // The text before the first data may also be advice on the food that was eaten.
  return /[:：]$/.test(lead) && (isNamed || told.some((other) => YOURS.test(leadOf(other))));
}

const labelOf = (piece: Told): string =>
  [leadOf(piece), ...piece.foods.flatMap((food) => [nameIn(food), printable(food.portion)])].join(' ');

/** Whether `piece` is the whole food and `other` the share eaten, such as a pizza and the user's half. */
const isWholeOf = (piece: Told, other: Told): boolean =>
  other !== piece && SHARE.test(labelOf(other)) && speaksOf(labelOf(piece), other.foods[0]);

const energyOf = (foods: readonly JsonRecord[]): number => sum(foods.map((food) => amountIn(food, CALORIES)));

/** Whether the data are the sum of all others. A small difference is allowed, because the AI may have rounded. */
function isSum(piece: Told, told: readonly Told[]): boolean {
  const foods = told.flatMap((other) => other.foods);
  const rest = energyOf(foods) - energyOf(piece.foods);
  return foods.length > 2 && SUM.test(labelOf(piece)) && Math.abs(rest - energyOf(piece.foods)) < rest / 50;
}

/**
 * Selects the data on the food eaten. Suggestions are left out. Comparisons and values per 100 g are only used if there
 * is nothing else.
 */
export function eatenOf(told: readonly Told[]): JsonRecord[][] {
  const own = told
    .map(({ before, foods }) => ({ before, foods: foods.filter((food) => !SUGGESTED.test(nameIn(food))) }))
    .filter(({ foods }) => foods.length > 0)
    .filter((piece, at, all) => !isSuggested(piece, at, all));
  const isReference = (piece: Told, at: number) =>
    PER_100.test(labelOf(piece)) ||
    OF_THE_DAY.test(leadOf(piece)) ||
    (at > 0 && (REFERENCE.test(leadOf(piece)) || IF_IT_WERE.test(leadOf(piece)))) ||
    (WHOLE.test(labelOf(piece)) && own.some((other) => isWholeOf(piece, other)));
  const eaten = own.filter((piece, at) => !isReference(piece, at));
  return (eaten.length > 0 ? eaten : own).map((piece, _, all) =>
    isSum(piece, all) ? piece.foods.map((food) => ({ ...food, food_name: 'Total' })) : piece.foods,
  );
}
