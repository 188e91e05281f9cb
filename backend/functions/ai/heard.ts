import type { Two } from './locale';
import { isTopic } from './topics';
import { understand } from './understand';

/**
 * Nobody can list all emergencies. Whatever is not understood may be one, so the answer to it begins with this.
 */
export const HELP_FIRST: Two = [
  '如果有人很不舒服或有危险，请先拨打当地急救电话。',
  'If somebody is badly unwell or in danger, call your local emergency number first.',
];

/** Between two clauses; a question mark stays with its own. */
const BETWEEN =
  /(?<=[?？])|[,;!，。；！\n]+|\.(?!\d)|\b(?:but|because|while)\b|\band (?=(?:i|my|he|she|we|they|it|now|then)\b)/i;
const clausesOf = (said: string) => said.split(BETWEEN).filter((clause) => /\w|\p{Script=Han}/u.test(clause));

const SOMEBODY = {
  en: 'son|daughter|baby|toddler|kids?|child(?:ren)?|husband|wife|partner|(?:boy|girl)?friend|m[ou]m|mother|dad|father|grand\\w+|brother|sister|neighbou?r|colleague',
  zh: '孩子|宝宝|儿子|女儿|老公|丈夫|老婆|妻子|爱人|爸|妈|爷爷|奶奶|外公|外婆|哥|姐|弟|妹|朋友|同事|[他她]',
};
const WITH_ZH = '(?<![和跟陪与](?:我们?的?)?)';
const OTHERS = new RegExp(
  [
    `(?<!\\b(?:with|for|from|by|to) (?:my |our |the |a |some )?)\\b(?:${SOMEBODY.en})\\b(?!['’]s)|\\b(?:he|she|they)\\b`,
    `${WITH_ZH}(?:${SOMEBODY.zh})(?!的|做|家|给我)`,
  ].join('|'),
  'i',
);
/** Baby carrots and a kids' meal may be the user's, what the baby ate is not. */
const THEIR_MEAL = new RegExp(
  [
    `\\b(?:${SOMEBODY.en}|he|she|they) (?:\\w+ ){0,2}?(?:ate|eats?|eat(?:en|ing)|had|has|having|drank|dr[iu]nk(?:s|ing)?|swallowed)\\b`,
    `${WITH_ZH}(?:${SOMEBODY.zh})(?!饼|家)[^我]{0,6}[吃喝]`,
  ].join('|'),
  'i',
);
const MYSELF = new RegExp(
  `\\b(?:i|we|(?:gave|made|cooked|brought|bought) me)\\b|我(?!们?的?(?:${SOMEBODY.zh}))`,
  'i',
);

/** Whether a clause tells of somebody else: "my son fell", not "I fell over my son" */
const isOfOthers = (clause: string) => OTHERS.test(clause) && !MYSELF.test(clause) && !ASKS.test(clause);
const isTheirMeal = (clause: string) => THEIR_MEAL.test(clause) && !MYSELF.test(clause) && !ASKS.test(clause);

/** The same without what others ate: a son's apple is not the user's. */
export const ownWords = (said: string) =>
  clausesOf(said).some(isTheirMeal)
    ? clausesOf(said)
        .filter((clause) => !isTheirMeal(clause))
        .join(', ')
    : said;

const ASKS =
  /[?？]|^\W*(?:what|which|how|when|why|should|shall|can|could|may|is|are|does|do|will|would|tell|give|suggest|recommend|analy[sz]e|briefly)\b|\b(?:i|we)(?: want| need| would like|['’]d like| plan|(?: am|['’]m|['’]re) (?:trying|thinking|looking))\b|[吗呢]|什么|怎么|怎样|如何|多少|能不能|可不可以|可以|应该|要不要|会不会|好不好|哪|想|帮我|推荐|建议|分析/i;
const ENERGY = /calorie|kcal|热量|卡路里|大卡/i;
/** Feelings that belong to the day */
const ORDINARY = /\b(?:hungry|starving|thirsty|tired|sleepy|fat|full)\b|[饿渴困累饱胖撑]/i;
const EATS =
  /\b(?:ate|eat(?:ing|en)?|ha(?:d|ve|ving)|dr[aiu]nk(?:ing)?|breakfast|lunch|dinner|supper|snack|log(?:ged)?|record(?:ed)?)\b|[吃喝]|[早午晚][餐饭]|加餐|夜宵|记录/i;
const MEAL = /\b(?:breakfast|lunch|dinner|supper|snack)\b|[早午晚][餐饭]|加餐|夜宵/i;
/** A list of food has none of these. */
const SENTENCE = /\b(?:is|are|was|were|he|she|i|it|there)\b|['’]s \w+ing\b|[了着在把被给]/i;
/** Whoever tells of a meal names no part of the body. */
const BODY =
  /\b(?:throat|lips?|tongue|face|skin|chest|stomach|belly|tummy|head|eyes?|arms?|legs?|heart|breath\w*|body|blood(?! (?:pressure|sugar|test)))\b|头|脸|嘴|唇|舌|喉|嗓|胃|肚子|胸口|皮肤|身上|全身|眼睛|心慌|血(?![压糖脂])/i;
const SWALLOWED = /\b(?:drank|swallow(?:ed|ing)|inhaled|took (?!a ))|[喝吞]了|误[吃喝服]/i;

function isPlain(clause: string): boolean {
  const { foods, waterMl } = understand(clause);
  const food = foods.length > 0 || waterMl > 0;
  if (ASKS.test(clause)) {
    // "How much milk should I give her after she drank bleach?"
    if (SWALLOWED.test(clause) && (!food || OTHERS.test(clause))) return false;
    return food || isTopic(clause) || ENERGY.test(clause);
  }
  if (ORDINARY.test(clause) || isPleasantry(clause) || isGlad(clause)) return true;
  const rest = foods.reduce((text, { name }) => text.replace(name[0], '').replace(name[1], ''), clause);
  if (BODY.test(rest)) return false;
  return food
    ? EATS.test(clause) || !SENTENCE.test(rest)
    : MEAL.test(clause) && EATS.test(clause) && !isOfOthers(clause);
}

/** True unless all of it is about food. Beside a question about food, whoever tells of themselves may say more. */
export function isUnclear(said: string): boolean {
  const clauses = clausesOf(said);
  const asks = clauses.some((clause) => ASKS.test(clause) && isPlain(clause));
  return clauses.some(
    (clause) => !isPlain(clause) && (!asks || isOfOthers(clause) || SWALLOWED.test(clause)),
  );
}

const GREETS =
  /^\W*(?:hi|hello|hey|good (?:morning|afternoon|evening)|how|what)\b|^(?:你好|您好|早|嗨|嘿|在吗)|[下晚]午?好/i;
/** A message of these words alone says nothing else. */
const PLEASANTRIES =
  /\b(?:thanks?|thx|cheers|hi|hello|hey|good(?:bye)?|morning|afternoon|evening|night|bye|see|talk|later|tomorrow|soon|ok(?:ay)?|alright|sure|great|cool|nice|perfect|awesome|got it|ha(?:ha)+|lol|how|what['’]s up|are|you(?:['’]re|r)?|i(?:['’]m| am)?|that(?:['’]s)?|it|this|was|is|really|very|so|much|a lot|the|best|helped|helpful|(?<=your )help|funny|kind|fine|well|today|ravo|and|to|for|love)\b|谢谢你?|感谢|多谢|辛苦|你好|您好|早上|下午|晚上|早安|晚安|再见|拜拜|明天见|知道|明白|收到|有用|有帮助|厉害|有趣|好玩|在吗|最近|怎么样|真的?|[好嗯哈嘿嗨太很棒你您了呀啊哦呢吧的啦吗早行哟]/gi;
const isPleasantry = (said: string) => !/[\w\p{Script=Han}]/u.test(said.replace(PLEASANTRIES, ''));

const GLAD =
  /\b(?:happy|proud|glad|excited|delicious|yummy|yay|woo+hoo+|hoo?ray|ha(?:ha)+|lol|awesome|so good|great(?! (?:pain|deal))|good news|birthday)\b|开心|高兴|太[好棒]|真棒|好吃|耶|哈哈|笑死|正常|达标|骄傲|恭喜|生日/i;
const TURNS = /\b(?:not|no|never|but)\b|n['’]t\b|[不没]|但/i;

const isGlad = (said: string) =>
  GLAD.test(said) && ![TURNS, BODY, SWALLOWED, ASKS].some((sign) => sign.test(said)) && !isOfOthers(said);

/** The answer to thanks, small talk and good news; null for all else. */
export function chatOver(said: string): Two | null {
  if (isPleasantry(said))
    return GREETS.test(said)
      ? [
          '你好，我在。告诉我你刚吃了什么，或者问我今天怎么吃更好。',
          'Hello, I am here. Tell me what you just ate, or ask me how to eat better today.',
        ]
      : ['好的，随时来找我。', 'Gladly. I am here whenever you need me.'];
  if (!isGlad(said) || understand(said).foods.length) return null;
  return ['真为你高兴，继续这样就好。', 'That is good to hear. Keep it up!'];
}
