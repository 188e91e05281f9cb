import { isDrinkItem } from '@/constants/meal-types';
import { SPOKEN_NUMBER } from '@/lib/ravo/spoken-number';

/* When and where somebody drank: it changes nothing about what they drank. */

/** None of these belongs to such a phrase: from here on the sentence says something else. */
const NEW_THOUGHT = [
  'and|but|or|then|plus|with|without|if|not|no|is|are|was|were|be|do|did|does|have|has|can|could|may|should|will|would',
  'i|he|she|his|her|they|their|who|which|how|what|enough|too|total|all|case',
  'water|had|having|drank|drunk|drink|drinking|ate|eat|eating|eaten',
  'yesterday|tomorrow|last|every|each|(?:days?|weeks?|months?|years?)|\\w+days?',
].join('|');
const WORDS = `(?: (?!(?:${NEW_THOUGHT})\\b)[\\w':.-]+){1,5}`;
const WHEN = `(?:(?:right|just|shortly) )?(?:after|before|between|during|while|when|at|around)(?: i(?: was)?(?! had))?${WORDS}`;
const WHERE = `(?:in|on)${WORDS}`;
const ENGLISH_TIMES = [
  `(?:${SPOKEN_NUMBER}|a few) ?(?:minutes?|hours?) ago`,
  'this (?:afternoon|evening)|tonight|in the (?:morning|afternoon|evening)',
  'with (?:my )?(?:breakfast|lunch|dinner|meal)',
].join('|');
/** Followed by another subject, it may be somebody else's: "after the run Tom drank …" */
const inEnglish = (phrases: string) =>
  new RegExp(`\\b(?:${phrases})(?=\\s*(?:$|[,.!;]|i\\b|today\\b|this\\b|${ENGLISH_TIMES}))`, 'g');
const ANY = inEnglish(`${ENGLISH_TIMES}|${WHEN}|${WHERE}`);
/** "I had a glass of water on my desk" tells of no drinking. */
const ONLY_TIMES = inEnglish(`${ENGLISH_TIMES}|${WHEN}`);

const FOOD = '吃喝饮';
/** By whom somebody is known, and the commonest family names */
const PERSON =
  '我他她它您你爸妈爷奶婆叔伯舅姨姑哥姐弟妹儿女子孩娃宝妻夫太嫂孙亲友人们师生狗猫同教领客医小老阿王李张刘陈杨赵黄吴';
const DAY = '昨明周天期次每';
const DOUBT = '如等没不别要想么删掉取应该';
/** Nothing that somebody else did, or on another day, or not at all */
const DONE = `(?:小时|公[里园]|[^\\s,.!?;、公${FOOD}${PERSON}${DAY}${DOUBT}])`;
const CHINESE = [
  '今天|今[早晚]|早[上晨]|[上中下]午|傍晚|晚上|刚[刚才]?',
  `${SPOKEN_NUMBER}点(?:半|${SPOKEN_NUMBER}分)?`,
  `吃[完过了]?[早午晚]?饭(?:[之以]?[后前]|的?时候?)?`,
  '早起|起床|睡醒|醒来|下[班课]|放学|[回到]家',
  `在[^\\s,.!?;、${FOOD}]{1,6}`,
  `${DONE}{1,6}?(?:[之以]?[后前]|的?时候?)`,
  `${DONE}{1,3}完${DONE}{0,3}`,
].join('|');
const BEFORE_DRINKING = new RegExp(
  `(?:(?:${CHINESE})[,\\s]*){1,4}(?=我?(?:[刚又还也就]|刚[刚才])?[喝饮][了完掉])`,
  'g',
);

/** The sentence without them. One that names a drink stays. */
export function withoutCircumstances(sentence: string): string {
  const drop = (phrase: string) => (isDrinkItem(phrase) ? phrase : ' ');
  return sentence.replace(/\bhad\b/.test(sentence) ? ONLY_TIMES : ANY, drop).replace(BEFORE_DRINKING, drop);
}
