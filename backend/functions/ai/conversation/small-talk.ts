import type { Bilingual } from '../locale';
import { ALLERGY_SIGNS, ASKS, BODY_PARTS, isAboutOthers, SWALLOWED } from '../reading/clauses';
import type { Message } from '../reading/message';

const GREETS =
  /^\W*(?:hi|hello|hey|(?:good )?(?:morning|afternoon|evening)|how|what|who)\b|^(?:你好|您好|早|嗨|嘿|在吗|你是谁)|[下晚]午?好/i;
/** Words of small talk. A message that has no other words is answered as small talk. */
const PLEASANTRIES =
  /\b(?:thanks?|thx|cheers|hi|hello|hey|good(?:bye)?|morning|afternoon|evening|night|bye|see|talk|later|tomorrow|soon|ok(?:ay)?|yes(?:,? please)?|yeah|no(?= thanks|\W*(?:$|that|nothing))|(?<=\bthat(?:['’]?s| is| was) )all|nothing else|who|there|alright|sure|great|cool|nice|perfect|awesome|got it|sorry|sounds|yesterday|ha(?:ha)+|lol|how|what['’]s up|are|you(?:['’]re|r)?|i(?:['’]m| am)?|that(?:['’]s)?|it|this|was|is|really|very|so|much|a lot|the|best|helped|helpful|(?<=your )help|funny|kind|fine|well|today|ravo|and|to|for|love)\b|谢谢你?|感谢|多谢|辛苦|你好|您好|早上|下午|晚上|早安|晚安|再见|拜拜|明天见|是谁|不?对|错|昨天|不用|没事|知道|明白|收到|有用|有帮助|厉害|有趣|好玩|挺?好喝|在吗|最近|怎么样|真的?|[好是那嗯哈嘿嗨太很棒你您了呀啊哦呢吧的啦吗早行哟]|不?[，,]?没有?了|就这样/gi;
export const isPleasantry = (said: string) => !/[\w\p{Script=Han}]/u.test(said.replace(PLEASANTRIES, ''));

/** Matches the first phrase of a message, such as "Yes," and 好的，. */
const OPENING = /^(?!(?:i|you|today|tomorrow)\b)[^,.!，。！]*?(?:[,.!，。！]|\band\b)\s*(?=.)/i;
export const withoutOpening = (said: string) =>
  said.replace(OPENING, (opening) => (isPleasantry(opening) ? '' : opening));

const GLAD =
  /\b(?:happy|proud|glad|excited|delicious|yummy|yay|woo+hoo+|hoo?ray|ha(?:ha)+|lol|awesome|so good|great(?! (?:pain|deal))|good news|birthday)\b|开心|高兴|太[好棒]|真棒|好吃|耶|哈哈|笑死|正常|达标|骄傲|恭喜|生日/i;
const TURNS = /\b(?:not|no|never|but)\b|n['’]t\b|[不没]|但/i;

/** Whether a message is good news, without any word that could mean the opposite. */
export const isGoodNews = (said: string) =>
  GLAD.test(said) &&
  ![TURNS, BODY_PARTS, ALLERGY_SIGNS, SWALLOWED, ASKS].some((sign) => sign.test(said)) &&
  !isAboutOthers(said);

/** The answer to thanks, small talk and good news. Null for all other messages. */
export function answerSmallTalk({ text, foods }: Message): Bilingual | null {
  if (isPleasantry(text))
    return GREETS.test(text)
      ? [
          '你好，我在。告诉我你刚吃了什么，或者问我今天怎么吃更好。',
          'Hello, I am here. Tell me what you just ate, or ask me how to eat better today.',
        ]
      : ['好的，随时来找我。', 'I am here whenever you need me.'];
  if (!isGoodNews(text) || foods.length > 0) return null;
  return ['真为你高兴，继续这样就好。', 'That is good to hear. Keep it up!'];
}
