import { MEAL_TYPES } from '@/constants/meal-types';
import { WILLING } from '@/lib/ravo/answer-words';
import { besides, plain } from '@/lib/ravo/sentence';

/*
 * The app answers a simple yes, no or order by itself, but the sentence may say more: "yes, and my throat feels tight".
 * These lists hold the words of a simple answer. If anything else is left, the AI gets the sentence, too. A missing
 * word only costs an AI request, but one too many could cost a life.
 */

const word = (latin: string) => `\\b(?:${latin})\\b`;

/** "I'm not well" does not agree, and 我不行了 does not decline. */
const WELL = `(?<!(?:\\bnot|n't|\\bnever)\\b[^,.!]*|\\bno )${word(
  'ok|okay|good|great|fine|well|perfect|right|correct|alright|all right|sure(?: thing)?|nice|cool',
)}|(?<!不)[好行对]`;
const ANSWER = [
  WELL,
  // Agreeing and refusing
  word(
    'yes|yeah|yea|ya|yep|yup|mm+|hm+|uh|huh|um|oh|of course|absolutely|definitely|certainly|exactly|sounds|works',
  ),
  word(
    "no|nope|nah|not|never ?mind|cancel|skip|pass|(?:forget|leave) it|rather|bother|(?:don't|no) worr(?:y|ies)",
  ),
  word(
    'please|thanks?|thank you|a lot|very|much|ravo|go (?:ahead|for it)|(?:can|could|will|would) you|you can',
  ),
  // What to do with the food, and when
  word('(?:record|log|save|add|track)(?:g?ed)?(?! me\\b)|put (?:it|that) (?:down|in)|diary|today|meal|food'),
  word(
    "(?:didn'?t|haven'?t) (?:eat|eaten|had)|ate|drank|(?:asking|curious|wondering)|already|now|later|this time",
  ),
  // Words that any sentence may contain
  word("i(?:'m|'d|'ll)?|me|my|you|we|let(?:'s)?|it(?:'s)?|that(?:'s)?|this|them|one|all|an?|the"),
  word('to|for|as|in|of|under|and|but|so|then|if|just|only|though|anyway|actually|really'),
  word("am|is|was|be|do|don'?t|did|will|would|had|want|need(?:ed)?|necessary|think|guess|say|like"),
  '不好意思|[是嗯要的了啊呀吧嘛呗哈哦哒滴嘞啦呢呃哎诶噢]|可以|当然|需要|确[认定]|必须|来吧|辛苦|应该',
  '[不无][用需必]|[不别否]|算了|跳过|取消|免了|用不着|没有?必要|没事|没关系|没吃|暂时|这[次样]|以后再说|问问',
  '(?:记录?|存|加|[算放])(?:一下|[下上进起去来住入到成为])*过?|帮[我忙]?(?=[^,.!]{0,3}[记存加删])|麻烦|拜托|多?谢谢?',
  '[我你您它请把给就那都先还再也想这个条餐份里]|自己|一下|已经?|今天|食物',
].join('|');

/** Drinks are left out: "Yes. Coffee." reports another drink. */
const MEAL = MEAL_TYPES.filter(({ type }) => type !== 'beverage' && type !== 'supplement')
  .map(({ matchPattern }) => matchPattern.source)
  .join('|');

const ORDER = '\\b(?:delete|remove|undo)\\b|删[除掉]?|去掉|移除|撤销';
/**
 * An order to delete and the name of the thing to delete. Only a short name counts, and none that begins a new thought.
 */
const DELETE = [
  `(?:\\b(?:delete|remove|undo)\\b)(?: (?:the|my|that|this|last|all)\\b)*(?: (?!i\\b|i'|my\\b)[a-z]+)?`,
  `把[^\\s,.!]{1,6}?(?=${ORDER})`,
  `(?:${ORDER})(?:[吃喝]了)?(?:\\d+[^\\s\\d]{2})?(?:(?!${MEAL})[^\\s,.!?我]{1,2})?`,
].join('|');

const holdsMore = (known: string[], sentence: string) =>
  besides(new RegExp(known.join('|'), 'g'), sentence) !== '';

const withoutName = (words: string, food: string) => {
  const sentence = plain(words).replace(WILLING, ' ');
  return food ? sentence.replaceAll(food.toLowerCase(), ' ') : sentence;
};

/** Whether an answer to an offer says more than yes, no or a meal type. `food` is the name of the offered food. */
export const saysMoreThanAnswer = (words: string, food = ''): boolean =>
  holdsMore([ANSWER, MEAL, ORDER], withoutName(words, food));

/** Whether an order to delete something says anything else, too. */
export const saysMoreThanDelete = (words: string): boolean => holdsMore([DELETE, ANSWER, MEAL], plain(words));

/** Whether a short sentence with a goodbye says anything else, too. */
export const saysMoreThanGoodbye = (words: string): boolean =>
  holdsMore(['再见|拜拜|(?:good ?)?bye|for now|later|\\?', ANSWER], plain(words));

const OTHER_RECORD = new RegExp(
  `${MEAL}|\\b(?:last|record|entry|everything|all|yesterday|water)\\b|记录|所有|全部|昨|水(?!果)`,
);

/**
 * What the user wants to delete while a food is on offer: the offer itself, a part of it, or another food that was
 * recorded before. The offered food is not recorded yet.
 */
export function deleted(words: string, food = ''): 'offer' | 'part' | 'other' {
  const clauses = withoutName(words, food).split(/[,.!;]/);
  const order = clauses.find((clause) => new RegExp(ORDER).test(clause)) ?? words;
  if (!holdsMore([ANSWER, ORDER], order)) return 'offer';
  return OTHER_RECORD.test(order) ? 'other' : 'part';
}
