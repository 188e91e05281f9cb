import { isDrinkItem } from '@/constants/meal-types';
import { besides } from '@/lib/ravo/sentence';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

/* Removes phrases that say when or where somebody drank. They do not change what was drunk. */

/** Words that are never part of such a phrase: with them, the sentence begins to say something else. */
const NEW_THOUGHT = [
  'and|but|or|then|plus|with|without|if|not|no|is|are|was|were|be|do|did|does|have|has|can|could|may|should|will|would',
  'i|he|she|his|her|they|their|who|which|how|what|enough|too|total|all|case',
  // Foods are listed since "after my burger" is otherwise built like "after my run".
  'steak|burger|pizza|pasta|noodles|rice|salad|soup|sandwich|chicken|fish|eggs?|bread|toast|cake|fruits?',
  'water|had|having|drank|drunk|drink|drinking|ate|eat|eating|eaten',
  'yesterday|tomorrow|last|every|each|(?:days?|weeks?|months?|years?)|\\w+days?',
].join('|');
const WORDS = `(?: (?!(?:${NEW_THOUGHT})\\b)(?:[\\w':-]|\\.(?=\\w))+){1,5}`;
const WHEN = `(?:(?:right|just|shortly) )?(?:after|before|between|during|while|when|at|around)(?: i(?: was)?(?! had))?${WORDS}`;
const WHERE = `(?:in|on)${WORDS}`;
const ENGLISH_TIMES = [
  `${SPOKEN_NUMBER} ?(?:minutes?|hours?) ago`,
  'this (?:afternoon|evening)|tonight|in the (?:morning|afternoon|evening)',
  'with (?:my )?(?:breakfast|lunch|dinner|meal)',
].join('|');
/** A phrase counts only if no other subject follows, who may have done the drinking: "after the run Tom drank …" */
const inEnglish = (phrases: string) =>
  new RegExp(`\\b(?:${phrases})(?=\\s*(?:$|[,.!;]|i\\b|today\\b|this\\b|${ENGLISH_TIMES}))`, 'g');
/**
 * The phrases that may be removed, by the verb of the sentence. The first match counts, and later entries allow fewer
 * phrases: "I had a glass of water on my desk" may not mean drinking, and "a glass of water at the airport costs 2
 * dollars" does not.
 */
const AFTER_VERB: [verb: RegExp, phrases: RegExp][] = [
  [/\b(?:drank|finished|downed)\b/, inEnglish(`${ENGLISH_TIMES}|${WHEN}|${WHERE}`)],
  [/\b(?:had|log|record|add)\b/, inEnglish(`${ENGLISH_TIMES}|${WHEN}`)],
  [/^/, inEnglish(ENGLISH_TIMES)],
];

const FOOD = '吃喝饮粥肉锅饺饼糕堡';
/** Characters in words for people, and the commonest family names */
const PERSON =
  '我他她它您你爸妈爷奶婆叔伯舅姨姑哥姐弟妹儿女子孩娃宝妻夫太嫂孙亲友人们师生狗猫同教领客医小老阿王李张刘陈杨赵黄吴林徐朱胡郭何罗郑';
const DAY = '昨明周天期次每年';
const DOUBT = '如等没不别要想么删掉取应该前后';
/**
 * One character of something that the user has done. Characters for food, other people, other days and doubt are
 * excluded.
 */
const DONE = `(?:小时|公[里园]|[^\\s,.!?;、公${FOOD}${PERSON}${DAY}${DOUBT}])`;
const CHINESE = [
  '今天|今[早晚]|早[上晨]|[上中下]午|傍晚|晚上|刚[刚才]?',
  `${SPOKEN_NUMBER}点(?:半|多|${SPOKEN_NUMBER}分)?`,
  `吃[完过了]?[早午晚]?饭(?:[之以]?[后前]|的?时候?)?`,
  '早起|起[床来]|睡醒|醒来|下[班课]|放学',
  `在[^\\s,.!?;、${FOOD}]{1,6}`,
  `(?<![${FOOD}])${DONE}{1,6}?(?:[之以]?[后前]|的?时候?|期?间)`,
  `${DONE}{0,4}[回到]${DONE}{1,4}`,
  `${DONE}{1,3}完${DONE}{0,3}`,
].join('|');
const BEFORE_DRINKING = new RegExp(`(?:${CHINESE})[,\\s]*(?=我?(?:[刚又还也就]|刚[刚才])?[喝饮][了完掉])`);
/** The most Chinese phrases to remove from a sentence. 早上起床后在家 has three. */
const MOST = 4;

/** Words for everyday circumstances. Any others may be a reason for concern: "after taking 20 sleeping pills". */
const EVERYDAY = new RegExp(
  [
    `${SPOKEN_NUMBER}|\\b(?:after|before|during|while|when|with|at|around|in|on|to|i|was|my|the|this|just|ago|[ap]m|km)\\b`,
    '\\b(?:minutes?|hours?|morning|afternoon|evening|tonight|breakfast|lunch|dinner|meal|run|walk|workout|gym|yoga)\\b',
    '\\b(?:work(?:ing)?|office|home|way|going|bed|woke|up)\\b',
    '[今早晨上中下午傍晚天刚才点分钟小时之以前后完的了我在跑会房]|时候|散?步|运动|健身|起[床来]|睡|醒|吃?饭|公[司里]|办公室|家|[上下]班|开|回来',
  ].join('|'),
  'g',
);

/**
 * Returns the sentence without these phrases, and whether all of them are everyday ones. A phrase that names a drink
 * stays.
 */
export function withoutCircumstances(sentence: string): { rest: string; isEveryday: boolean } {
  let isEveryday = true;
  const drop = (phrase: string) => {
    if (isDrinkItem(phrase)) return phrase;
    isEveryday &&= besides(EVERYDAY, phrase) === '';
    return '';
  };
  const [, english] = AFTER_VERB.find(([verb]) => verb.test(sentence))!;
  let rest = sentence.replace(english, drop);
  for (let count = 0; count < MOST; count++) rest = rest.replace(BEFORE_DRINKING, drop);
  return { rest, isEveryday };
}
