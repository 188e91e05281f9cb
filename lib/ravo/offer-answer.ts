import { MEAL_TYPES, matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import {
  AROUND_MEAL,
  ASKS,
  BEFORE_ORDER,
  CHANGES,
  HESITATES,
  LEAD,
  NO,
  NOTHING_ELSE,
  ORDER,
  WILLING,
  YES,
} from '@/lib/ravo/answer-words';
import { isOfAnotherDay } from '@/lib/ravo/intents';
import { besides, plain } from '@/lib/ravo/sentence';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

/*
 * Interprets the user's answer to Ravo's offer to record a meal. There are countless ways to agree, so an answer that
 * begins like a yes counts as one unless something in it refuses, asks or changes the offer.
 */

const answerIn = (words: string) => plain(words).trim().replace(WILLING, ' ok ').trim().replace(LEAD, '');

const isOther = (answer: string) => ASKS.test(answer) || CHANGES.test(answer) || isOfAnotherDay(answer);
const agrees = (answer: string) => YES.test(answer) && !NO.test(answer) && !HESITATES.test(answer);

/** Null for an answer that is neither yes nor no. The offer then stays open. */
function judge(whole: string): 'yes' | 'no' | null {
  const answer = whole.replace(NOTHING_ELSE, '');
  const order = answer.replace(BEFORE_ORDER, '').replace(/\?\s*$/, '');
  if (BEFORE_ORDER.test(answer) && !isOther(order) && agrees(order)) return 'yes';
  if (isOther(whole)) return null;
  if (NO.test(answer)) return 'no';
  return agrees(answer) ? 'yes' : null;
}

export const isConfirmation = (words: string): boolean => judge(answerIn(words)) === 'yes';
export const isDenial = (words: string): boolean => judge(answerIn(words)) === 'no';

const SUITS =
  /^(?:it|that|this|breakfast|lunch|dinner)(?:'?s| is) (?:fine|good|ok|okay|all ?right)(?:,? (?:thanks?|thank you|(?:with|by|for) me))?[\s.!]*$|^就?这样(?:就?[好行]|可以)?[吧啊了]*[\s.!。]*$/;
/**
 * Whether the user accepts the meal type in "Record as Lunch?". "It's fine" agrees here, but refuses an offer to
 * record.
 */
export const suitsMeal = (words: string): boolean => SUITS.test(answerIn(words));

const CORRECTS = new RegExp(
  [
    "^(?:no|nope|nah|not|actually|sorry|i mean|it was|it's|that was|make|change|only|without|remove|delete|take)\\b",
    '\\b(?:only (?:half|one|two|a)|i meant|wrong|instead)\\b',
    '^(?:不|没(?!吃?[早中午晚饭]))|其实|^应?该?是|错|[改换][成为]|去掉|移除|删|只[有吃喝]',
  ].join('|'),
);
const REPEATS = new RegExp(
  [
    `\\b(?:another|again)\\b|${SPOKEN_NUMBER} more\\b|[又再]|第[二三]`,
    // "A second latte", but not "wait a second, it was tea" or "a second ago"
    '\\b(?:a|my|the) (?:second|third) (?!(?:ago|later|time|thought|please|and|but|so|it|i|that|this|the|my|to|was)\\b)[a-z]',
  ].join('|'),
);
const ADDS = /^(?:(?:yes|yeah|ok|okay)\W+)?(?:and|plus|also|i also)\b|还|另外/;

/** Whether the user had the same food again, as in "another one". */
export const repeats = (words: string): boolean => REPEATS.test(answerIn(words));

/**
 * How an answer that is neither yes nor no changes the offer: "No, I had pasta" corrects the food, "and a banana" adds
 * another one. Null when neither is clear.
 */
export function changeOf(words: string): 'corrects' | 'adds' | null {
  const answer = answerIn(words);
  if (CORRECTS.test(answer)) return 'corrects';
  return ADDS.test(answer) || repeats(words) ? 'adds' : null;
}

const MEAL = MEAL_TYPES.map(({ matchPattern }) => matchPattern.source).join('|');
const ANY_MEAL = new RegExp(MEAL, 'g');
/** The refusing part of "No, lunch" and "not lunch, dinner" */
const REFUSED_MEAL = new RegExp(
  `^(?:no|nope|nah)\\b|^不[是对]?(?=[,\\s])|(?:\\bnot|不是?)\\s*(?:${MEAL})`,
  'g',
);

const isOnlyMeal = (answer: string) =>
  !ASKS.test(answer) && besides(AROUND_MEAL, answer.replace(ANY_MEAL, ' ')) === '';

/** Whether the words can only mean the offer, as "Log it" and "as a snack" do. A bare yes may answer anything else. */
export function isAboutOffer(words: string): boolean {
  const answer = answerIn(words);
  const isOrder = ORDER.test(answer.replace(ANY_MEAL, ' '));
  return isOrder || (matchMealTypeFromText(answer) !== null && isOnlyMeal(answer));
}

/** The meal type that an answer names, alone or together with a yes. `asked`: Ravo has proposed a meal type. */
export function namedMeal(words: string, asked: boolean): MealType | null {
  const answer = asked ? answerIn(words).replace(REFUSED_MEAL, '') : answerIn(words);
  const named = matchMealTypeFromText(answer);
  // If Ravo has proposed no meal type, "a coffee" is one more drink.
  if (!asked && (named === 'beverage' || named === 'supplement')) return null;
  return isOnlyMeal(answer) || judge(answer.replace(ANY_MEAL, ' ')) === 'yes' ? named : null;
}
