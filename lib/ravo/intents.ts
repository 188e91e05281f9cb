import { MEAL_TYPES, matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import { besides, plain } from '@/lib/ravo/sentence';

/* What somebody wants, as far as the app answers it without the AI. */

/** Latin words count whole: "yesterday" is no yes. */
const either = (latin: string[], chinese: string) => `\\b(?:${latin.join('|')})\\b|${chinese}`;

const YES = either(
  [
    ...['yes', 'ok', 'okay', 'sure', 'record', 'right', 'yeah', 'yea', 'yep', 'yup', 'log', 'save', 'add'],
    ...['please do', 'go ahead', 'do (?:it|that|so)', 'no problem', 'of course', 'correct'],
    ...['absolutely', 'definitely'],
    'sounds (?:good|great)',
  ],
  '没问题|没错|当然|需要|记录|确认|可以|[是好对嗯行要记]',
);
const NO = either(
  ['no', 'nope', 'nah', 'not', "don'?t", 'do not', 'cancel', 'skip'],
  '不[用要]?了?|取消|算了|别记了|[否别]',
);
/** What people add to such an answer without saying more */
const ADDED = either(
  [
    ...["(?:it|that|this)(?:'?s| is| was)?", 'them', 'i (?:did|would|(?:had|ate) it)'],
    ...['please', 'thanks', 'thx', 'thank you', 'need', 'actually', 'um', 'uh', 'oh'],
    ...['for', 'as', 'an?', 'my', 'the', 'to', 'under', 'make', 'put', 'just', 'now', 'then', 'so', 'well'],
  ],
  '谢谢|一下|帮我|这[个条]?|(?<!好)吃的|[的吧呀啊哦请它就算当作为到先]',
);

/** Whoever says more may ask something, or correct what was offered. */
const saysOnly = (words: string, ...known: string[]) =>
  besides(new RegExp(known.join('|'), 'g'), plain(words)) === '';
const has = (words: string, known: string) => new RegExp(known).test(plain(words));

export const isConfirmation = (words: string): boolean => has(words, YES) && saysOnly(words, YES, ADDED);
export const isDenial = (words: string): boolean => has(words, NO) && saysOnly(words, NO, YES, ADDED);

/** "Yes, but two bowls": the food may be offered anew. */
export const correctsOffer = (words: string): boolean => has(words.trim(), `^(?:${YES}|${NO})`);

/** The meal that somebody names, and nothing else. `asked`: Ravo has proposed one, which a no may precede. */
export function mealAlone(words: string, asked: boolean): MealType | null {
  const answer = asked ? plain(words).replace(/^(?:(?:no|nope|nah)\b|不是?[,\s])/, '') : words;
  const named = matchMealTypeFromText(answer);
  // Unasked, "a coffee" is one more thing that was drunk.
  if (!asked && (named === 'beverage' || named === 'supplement')) return null;
  const rest = MEAL_TYPES.reduce((text, { matchPattern }) => text.replace(matchPattern, ' '), answer);
  return saysOnly(rest, YES, ADDED) ? named : null;
}

const TRAILING = /[。！!.,，\s]+$/;
const FAREWELL =
  /^(?:再见|拜拜|拜了|下次见|回见|bye|goodbye|see\s*you|晚安|good\s*night|我先走了|就这样吧|没事了|没什了|没有了|结束吧|结束|end|quit|exit)$/i;
/** A longer sentence with such a word is about something else. */
const LONGEST_FAREWELL = 14;

export function isGoodbyeIntent(words: string): boolean {
  return (
    FAREWELL.test(words.trim().replace(TRAILING, '')) ||
    (words.length <= LONGEST_FAREWELL && /再见|拜拜|bye/i.test(words))
  );
}

const DELETE = /删除|撤销|取消.{0,4}记录|不要.{0,4}记录了|\bdelete\b|\bundo\b.*record/is;
/** These may also tell how a food was prepared, so only an order that begins with them counts. */
const TAKE_OFF = /^\s*(?:请|帮我|please |(?:can|could) you )*(?:把.*)?(?:去掉|移除|remove\b)/is;

export const isDeleteIntent = (words: string): boolean => DELETE.test(words) || TAKE_OFF.test(words);

const EATING = new RegExp(
  [
    '[吃喝]|早餐|午餐|晚餐|宵夜|加餐|下午茶|记录|帮我记|记一下|加一份|来一份',
    // Tired people leave out the I.
    "\\b(?:ate|had|drank)\\b|i'?m eating|i'?m drinking|eaten|drink",
    'meal|breakfast|lunch|dinner|snack|supper|record|log this|log it|log my|add to log',
  ].join('|'),
  'i',
);

/** Whether the words may tell of something that was eaten, so that its food can be offered for the day's meals. */
export const userIntentSuggestsFood = (words: string): boolean => EATING.test(words);

const ANOTHER_DAY = /\b(?:yesterday|last night|tomorrow)\b|昨[天晚]|前天|明[天早晚]/;
const TODAY = /\b(?:today|this morning|just)\b|今[天早晚]|早上|刚/;
/** As in "Should I have pasta?" and "I will have pasta" */
const NOT_YET =
  /^\s*(?:(?:should|shall|can|could|may) i|i(?:'ll| will| want to| plan to)) (?:eat|have|drink)\b|^\s*我?(?:[能该想要]|可以|应该|打算|准备)[^记]{0,3}[吃喝](?!了)/;

/** Whether the food of a sentence belongs to another day than today, or to none. */
export function isNotOfToday(words: string): boolean {
  const sentence = plain(words);
  return NOT_YET.test(sentence) || (ANOTHER_DAY.test(sentence) && !TODAY.test(sentence));
}
