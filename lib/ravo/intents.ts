import { plain } from '@/lib/ravo/sentence';

/* What somebody wants, as far as the app answers it without the AI. */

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

const DELETE = /删|撤销|取消.{0,4}记录|不要.{0,4}记录了|\bdelete\b|\bundo\b.*record/is;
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
/** As in "Should I have pasta?", "I will have pasta" and 晚饭想吃面 */
const NOT_YET =
  /^\s*(?:(?:should|shall|can|could|may) i|i(?:'ll| will|(?: want| plan|(?:'m| am) (?:going|planning|about)) to)) (?:eat|have|drink)\b|^\s*(?:今[天晚]|[早中下]午|[早中午晚][上饭餐]|等[会下]儿?|待会儿?)*我?(?:[能该想要]|可以|应该|打算|准备)[^记]{0,3}[吃喝](?!了)/;

/** `sentence` is in its plain form. */
export const isOfAnotherDay = (sentence: string): boolean =>
  ANOTHER_DAY.test(sentence) && !TODAY.test(sentence);

/** Whether the food of a sentence belongs to another day than today, or to none. */
export function isNotOfToday(words: string): boolean {
  const sentence = plain(words);
  return NOT_YET.test(sentence) || isOfAnotherDay(sentence);
}
