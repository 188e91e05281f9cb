import { withoutDenials } from '@/lib/nutrition/not-eaten';
import { ASKS } from '@/lib/ravo/answer-words';
import { saysMoreThanAnswer, saysMoreThanGoodbye } from '@/lib/ravo/more';
import { plain } from '@/lib/ravo/sentence';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

/* Recognises goodbyes, orders to delete something, and words about food that was eaten, all without the AI. */

const TRAILING = /[。！!.,，\s]+$/;
const FAREWELL =
  /^(?:再见|拜拜|拜了|下次见|回见|bye|goodbye|see\s*you|晚安|good\s*night|我先走了|就这样吧|没事了|没什了|没有了|结束吧|结束|end|quit|exit)$/i;
/** In characters. A longer sentence that contains "bye" is about something else. */
const LONGEST_FAREWELL = 14;

export function isGoodbyeIntent(words: string): boolean {
  return (
    FAREWELL.test(words.trim().replace(TRAILING, '')) ||
    (words.length <= LONGEST_FAREWELL && /再见|拜拜|bye/i.test(words) && !saysMoreThanGoodbye(words))
  );
}

/** Whether a goodbye may also answer the question 还吃了别的吗？ ("Did you eat anything else?") */
export const endsAnswer = (words: string): boolean =>
  /^(?:没有了|就这样吧)$/.test(words.trim().replace(TRAILING, ''));

const EATING = new RegExp(
  `(?<![好爱])[吃喝](?!饱|药)|${SPOKEN_NUMBER}(?:[只碗杯份盘碟片块根条颗瓶罐盒包串口]|个(?!问题|人|月|小时|星期))|[早午晚][餐饭]|夜宵|加餐`,
);
/**
 * Whether the words say that something was eaten. Only Chinese is recognised, like the goodbyes in `endsAnswer`. If the
 * AI's answer asks about eating, any words but a plain yes or no are enough: 牛肉面 – 还吃了别的吗？
 */
export const tellsOfEating = (words: string, answer = ''): boolean =>
  EATING.test(words) || (saysMoreThanAnswer(words) && /[吃喝][^。！]*[吗？?]/.test(answer));

const DELETE = /删|撤销|取消.{0,4}记录|不要.{0,4}记录了|\bdelete\b|\bundo\b.*record/is;
/** These words may also describe how a food was prepared, so they count only at the beginning of a sentence. */
const TAKE_OFF = /^\s*(?:请|帮我|please |(?:can|could) you )*(?:把.*)?(?:去掉|移除|remove\b)/is;

export const isDeleteIntent = (words: string): boolean => DELETE.test(words) || TAKE_OFF.test(words);

const ANOTHER_DAY = /\b(?:yesterday|last night|tomorrow)\b|昨[天晚]|前天|明[天早晚]/;
const TODAY = /\b(?:today|this morning|just)\b|今[天早晚]|早上|刚/;
const OPENING = '^\\s*(?:(?:maybe|later|tonight|today|then|so)\\W+)*';
/**
 * Food that is not eaten yet: "Should I have pasta?", "I will have pasta" and 晚饭想吃面, but not "I want to log my
 * lunch"
 */
const NOT_YET = new RegExp(
  [
    `${OPENING}(?:should|shall|can|could|may) i (?:eat|have|drink)\\b`,
    `${OPENING}i(?:'ll| will| might| may| want| plan|(?:'m| am) (?:going|planning|about|thinking))\\b(?! (?:to )?(?:log|record|add|save|track)\\b)`,
    '^\\s*(?:今[天晚]|[早中下]午|[早中午晚][上饭餐]|等[会下]儿?|待会儿?)*我?(?:(?:[能该想要]|可能|可以|应该)[^记]{0,3}[吃喝](?!了)|正要|打算|准备)',
  ].join('|'),
);

/** `sentence` must come from `plain`. */
export const isOfAnotherDay = (sentence: string): boolean =>
  ANOTHER_DAY.test(sentence) && !TODAY.test(sentence);

/** Whether the food in a sentence was eaten on another day, or is not eaten yet. */
export function isNotOfToday(words: string): boolean {
  const sentence = plain(words);
  return NOT_YET.test(sentence) || isOfAnotherDay(sentence);
}

const TOMORROW = /\btomorrow\b|明[天早晚]/;
/** Words that ask only at the beginning of a sentence: "is rice healthy", but not "a can of soup" */
const BEGINS_TO_ASK =
  /^(?:is|are|was|were|does|did|do|can|could|should|would|will|may|any|give me|recommend|suggest)\b(?! (?:of|it|so|that|like|be)\b)/;
/** `withoutDenials` leaves "…" in place of a denial: 米饭剩了一半没吃 reads 米饭剩了一半… */
const EATEN = /\b(?:ate|had|drank|eaten|drunk|grabbed)\b|[吃喝][了过完的](?!什么|啥)|剩.*…/;
/** Orders to record something. "Did you record it?" is none. */
const ORDERS = /(?<!\bdid you )\b(?:log|record|add|save|track)\b|记(?!得|录?[了过])|帮我加/;
/** Leftovers of yesterday's meal are eaten today. */
const LEFT_OVER = /\bleft ?overs?\b|剩/;
const AMOUNT = /(?:^|…)(?:\W*(?:just|only|an?|some|\d+|two|three|four|five)\b|\s*[只就一两二三四五六几半\d])/;
/** Question words that ask nothing, as in 除了苹果什么都没吃 and 没吃多少 */
const NO_QUESTION = /什么(?=[都也])|(?<=没[吃喝])多少/g;

/** Whether a sentence says that something was not eaten: "I didn't eat the fries" */
export function deniesFood(words: string): boolean {
  const sentence = plain(words);
  return withoutDenials(sentence) !== sentence;
}

/**
 * Whether a food in the AI's answer may be one that the user has eaten. Almost any words may mean a food, even "three".
 * Questions, plans and denials count only if they also say that something was eaten or is to be recorded.
 */
export function userIntentSuggestsFood(words: string): boolean {
  const sentence = plain(words).trim();
  const asks = ASKS.test(sentence.replace(NO_QUESTION, ' ')) || BEGINS_TO_ASK.test(sentence);
  const isPlanned = (clause: string) => NOT_YET.test(clause) || TOMORROW.test(clause);
  const clauses = sentence.split(/[,.!;?]|\bbut\b/).filter((clause) => clause.trim());
  if (!asks && !clauses.some(isPlanned) && !deniesFood(sentence)) return sentence !== '';
  const isEaten = (clause: string) =>
    EATEN.test(clause) && (!asks || LEFT_OVER.test(clause) || !isNotOfToday(clause));
  return (
    clauses
      .filter((clause) => !isPlanned(clause))
      // "I didn't have breakfast so I ate a banana" denies the breakfast, but not the banana.
      .map(withoutDenials)
      .some((clause) => isEaten(clause) || ORDERS.test(clause) || (!asks && AMOUNT.test(clause)))
  );
}
