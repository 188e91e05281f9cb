import { isDrinkItem } from '@/constants/meal-types';
import { besides } from '@/lib/ravo/sentence';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';

/* When and where somebody drank: it changes nothing about what they drank. */

/** None of these belongs to such a phrase: from here on the sentence says something else. */
const NEW_THOUGHT = [
  'and|but|or|then|plus|with|without|if|not|no|is|are|was|were|be|do|did|does|have|has|can|could|may|should|will|would',
  'i|he|she|his|her|they|their|who|which|how|what|enough|too|total|all|case',
  // Without a verb, nothing else tells "after my burger" from "after my run".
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
/** Followed by another subject, it may be somebody else's: "after the run Tom drank …" */
const inEnglish = (phrases: string) =>
  new RegExp(`\\b(?:${phrases})(?=\\s*(?:$|[,.!;]|i\\b|today\\b|this\\b|${ENGLISH_TIMES}))`, 'g');
/**
 * The phrases that each verb allows. "I had a glass of water on my desk" may tell of none that was drunk, and "a glass of
 * water at the airport costs 2 dollars" does not.
 */
const AFTER_VERB: [verb: RegExp, phrases: RegExp][] = [
  [/\b(?:drank|finished|downed)\b/, inEnglish(`${ENGLISH_TIMES}|${WHEN}|${WHERE}`)],
  [/\b(?:had|log|record|add)\b/, inEnglish(`${ENGLISH_TIMES}|${WHEN}`)],
  [/^/, inEnglish(ENGLISH_TIMES)],
];

const FOOD = '吃喝饮粥肉锅饺饼糕堡';
/** By whom somebody is known, and the commonest family names */
const PERSON =
  '我他她它您你爸妈爷奶婆叔伯舅姨姑哥姐弟妹儿女子孩娃宝妻夫太嫂孙亲友人们师生狗猫同教领客医小老阿王李张刘陈杨赵黄吴林徐朱胡郭何罗郑';
const DAY = '昨明周天期次每年';
const DOUBT = '如等没不别要想么删掉取应该前后';
/** Nothing that somebody else did, or on another day, or not at all */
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
/** 早上起床后在家 are three. */
const MOST = 4;

/** Whatever else somebody names may be the reason why they drank: "after taking 20 sleeping pills". */
const EVERYDAY = new RegExp(
  [
    `${SPOKEN_NUMBER}|\\b(?:after|before|during|while|when|with|at|around|in|on|to|i|was|my|the|this|just|ago|[ap]m|km)\\b`,
    '\\b(?:minutes?|hours?|morning|afternoon|evening|tonight|breakfast|lunch|dinner|meal|run|walk|workout|gym|yoga)\\b',
    '\\b(?:work(?:ing)?|office|home|way|going|bed|woke|up)\\b',
    '[今早晨上中下午傍晚天刚才点分钟小时之以前后完的了我在跑会房]|时候|散?步|运动|健身|起[床来]|睡|醒|吃?饭|公[司里]|办公室|家|[上下]班|开|回来',
  ].join('|'),
  'g',
);

/** The sentence without them, and whether they are everyday ones. One that names a drink stays. */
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
