import { MEAL_TYPES, matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import {
  AROUND_MEAL,
  ASKS,
  CHANGES,
  HESITATES,
  LEAD,
  NO,
  ORDER,
  WILLING,
  YES,
} from '@/lib/ravo/answer-words';
import { isOfAnotherDay } from '@/lib/ravo/intents';
import { besides, plain } from '@/lib/ravo/sentence';

/*
 * What somebody answers when Ravo offers to record a meal. There is no end to the ways to agree, so an answer that
 * begins like a yes is one, whatever follows, unless something in it refuses, asks or changes the offer.
 */

const answerIn = (words: string) => plain(words).trim().replace(WILLING, ' ok ').trim().replace(LEAD, '');

/** Null for whatever is neither: the offer then stands. */
function judge(answer: string): 'yes' | 'no' | null {
  if (ASKS.test(answer) || CHANGES.test(answer) || isOfAnotherDay(answer)) return null;
  if (NO.test(answer)) return 'no';
  return YES.test(answer) && !HESITATES.test(answer) ? 'yes' : null;
}

export const isConfirmation = (words: string): boolean => judge(answerIn(words)) === 'yes';
export const isDenial = (words: string): boolean => judge(answerIn(words)) === 'no';

/** Whether words that are neither may tell of another food, or of more of it. A question does if it speaks of a meal. */
export const mayChangeOffer = (words: string): boolean =>
  !ASKS.test(plain(words)) || /\b(?:ate|had|drank)\b|[吃喝][了过]/i.test(words);

const CORRECTS = /^(?:no|not|actually|sorry|i mean|it was|that was)\b|^(?:不|其实|应?该?是|[说搞]错)/;

/** "No, I had pasta" speaks of the food on offer; "and a banana" and most else of one more. */
export const correctsOffer = (words: string): boolean => CORRECTS.test(answerIn(words));

const MEAL = MEAL_TYPES.map(({ matchPattern }) => matchPattern.source).join('|');
const ANY_MEAL = new RegExp(MEAL, 'g');
/** "No, lunch" and "not lunch, dinner" */
const REFUSED_MEAL = new RegExp(
  `^(?:no|nope|nah)\\b|^不[是对]?(?=[,\\s])|(?:\\bnot|不是?)\\s*(?:${MEAL})`,
  'g',
);

const isOnlyMeal = (answer: string) =>
  !ASKS.test(answer) && besides(AROUND_MEAL, answer.replace(ANY_MEAL, ' ')) === '';

/** "Log it" and "as a snack" are about the offer whenever they are said. A bare yes may answer anything else. */
export function isAboutOffer(words: string): boolean {
  const answer = answerIn(words);
  const isOrder = ORDER.test(answer.replace(ANY_MEAL, ' '));
  return isOrder || (matchMealTypeFromText(answer) !== null && isOnlyMeal(answer));
}

/** The meal that an answer names, alone or in a yes. `asked`: Ravo has proposed one. */
export function namedMeal(words: string, asked: boolean): MealType | null {
  const answer = asked ? answerIn(words).replace(REFUSED_MEAL, '') : answerIn(words);
  const named = matchMealTypeFromText(answer);
  // Unasked, "a coffee" is one more thing that was drunk.
  if (!asked && (named === 'beverage' || named === 'supplement')) return null;
  return isOnlyMeal(answer) || judge(answer.replace(ANY_MEAL, ' ')) === 'yes' ? named : null;
}
