import { ANY_AMOUNT, FOUND } from './amounts';
import { ALLERGY_SIGNS, BODY_PARTS } from './clauses';

/** Verbs that are followed by what somebody ate or drank. */
const HAD = '(?:\\b(?:ate|eaten|eating|had|having|drank|drunk|drinking)\\b|[吃喝点][了过完]?)';
const HEAD = new RegExp(`^[\\s\\S]*${HAD}|^[^:：]*[:：]`, 'i');
const SENTENCES = /[.!](?=\s|$)|[。！；;\n]/;
/** Separates the items of a list. "With" does so only before a known food: elsewhere it may mean a dish or company. */
const BETWEEN = new RegExp(
  `[,，、&+]|\\b(?:and|plus|with(?= (?:[a-z]+ ){0,2}${FOUND}))\\b|还有|以及|[和跟配加]`,
  'i',
);
const BEFORE_NAME = new RegExp(
  `^(?:also |then |just |only |[又还再])?(?:${HAD}\\s*)?(?:(?:some|the) |${ANY_AMOUNT})?`,
  'i',
);

/** Pronouns and verbs: with them, words are a sentence and no list. */
const SENTENCE =
  /(?<![a-z])(?:i|i['’]\w+|me|my|we|our|he|she|his|her|it|they|you|your|is|are|am|was|were|be|been|do|does|did|can|could|will|would|should|have|has|went|go|going|felt|feel|got)(?![a-z])|[我你他她]/i;
/** Matches the end of an item that says when, where or why something was eaten. */
const BESIDE =
  /(?<![a-z])(?:this|that|last|not|no|for|at|in|on|to|from|after|before|during|with|without|today|yesterday|tonight|now|then|too|but|because|so|while|kcal|calories|thanks|please)(?![a-z])[\s\S]*|(?:当|作为)[早午晚]?[餐饭][\s\S]*/i;
const NO_FOOD = /ache|pain|[了吗呢吧很没不是想要疼痛饱饿累困卡]|有点|然后|现在|感觉|觉得/i;

const ENGLISH = /^\p{L}[\p{L}'’-]+(?: [\p{L}'’-]+){0,3}$/u;
const CHINESE = /^[\p{Script=Han}a-z]{2,8}$/iu;

function nameIn(item: string): string | null {
  const name = item.trim().replace(BEFORE_NAME, '').replace(BESIDE, '').trim();
  const short = /\p{Script=Han}/u.test(name) ? CHINESE : ENGLISH;
  const isFood =
    ![SENTENCE, NO_FOOD].some((sign) => sign.test(name)) &&
    !ALLERGY_SIGNS.test(item) &&
    !BODY_PARTS.test(item);
  return isFood && short.test(name) ? name : null;
}

function namesIn(sentence: string): string[] {
  const head = HEAD.exec(sentence.slice(0, sentence.indexOf(FOUND)))?.[0] ?? '';
  if (!head && SENTENCE.test(sentence)) return [];
  const names: string[] = [];
  let reached = false;
  for (const item of sentence.slice(head.length).split(BETWEEN)) {
    const name = nameIn(item);
    if (item.includes(FOUND)) reached = true;
    else if (name) names.push(name);
    // This item is not food. If a known food came before it, the list has ended; otherwise it begins after this item.
    else if (reached) break;
    else names.length = 0;
  }
  return names;
}

/**
 * The names in a list of food that are not in the table of foods, such as the falafel in "falafel and fries". `text`
 * has `FOUND` in place of each character of the known foods.
 */
export function unlistedFoodsIn(text: string): string[] {
  // A question may also list other things than food: "Are fries all right with diabetes and gout?"
  if (/[?？吗]/.test(text)) return [];
  return text
    .split(SENTENCES)
    .filter((sentence) => sentence.includes(FOUND))
    .flatMap(namesIn);
}
