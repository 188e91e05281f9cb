/** Separates two clauses. A question mark stays with its clause, and the comma in 1,200 separates nothing. */
const BETWEEN =
  /(?<=[?？])|(?:,(?!(?<=\d,)\d)|[;!，。；！\n])+|\.(?!\d)|(?<!\b(?:no|any)thing )\bbut\b|\b(?:because|while)\b|\band (?=(?:i|my|he|she|we|they|it|now|then)\b)/i;
export const clausesOf = (said: string) =>
  said.split(BETWEEN).filter((clause) => /\w|\p{Script=Han}/u.test(clause));

/** Matches a question or a wish. "Can't keep water down" is neither. */
export const ASKS =
  /[?？]|^\W*(?:what|which|how|when|why|should|shall|can(?!['’]t)|could|may|is|are|does|do|will|would|tell|give|suggest|recommend|analy[sz]e|briefly)\b|\b(?:i|we)(?: want| need| would like|['’]d like| plan|(?: am|['’]m|['’]re) (?:trying|thinking|looking))\b|[吗呢啥]|什么|怎么|怎样|如何|多少|能不能|可不可以|可以|应该|要不要|会不会|好不好|哪|想|帮我|推荐|建议|分析/i;
/** The first signs of an allergic shock */
export const ALLERGY_SIGNS =
  /\b(?:hives|rash|(?<=feel(?:ing)? )sick|itch\w*|hoarse|dizz\w+|nause\w+|vomit\w*|thr[eo]w(?:ing)? up)\b|风团|疹|痒|肿|哑(?!铃)|吐(?![司鲁])|恶心|呼吸/i;
/**
 * Parts of the human body, which no description of a meal contains. Pork belly and chicken legs are food, "my belly" is
 * not.
 */
export const BODY_PARTS =
  /\b(?:throat|lips?|face|chest|stomach|tummy|eyes?|heart|breath\w*|body|(?<=\b(?:my|his|her|their) )(?:tongue|skin|belly|head|arms?|legs?)|blood(?! (?:pressure|sugar|test)))\b|头[^，。；！？]{0,2}[晕昏痛疼]|(?<![猪牛羊鸡鸭鹅鱼垫])(?:脸|嘴|唇|舌|胃|肚子(?!.{0,2}饿)|血(?![压糖脂]))|喉|嗓|胸口|皮肤|身上|全身|浑身|眼睛|心慌/i;
/** Says that somebody swallowed something, which need not be food. */
export const SWALLOWED = /\b(?:drank|swallow(?:ed|ing)|inhaled|took (?!a ))|[喝吞]了|误[吃喝服]/i;

const SOMEBODY = {
  en: 'son|daughter|baby|toddler|kids?|child(?:ren)?|husband|wife|partner|(?:boy|girl)?friend|m[ou]m|mother|dad|father|grand\\w+|brother|sister|neighbou?r|colleague',
  zh: '孩子|宝宝|儿子|女儿|老公|丈夫|老婆|妻子|爱人|爸|妈|爷爷|奶奶|外公|外婆|哥|姐|弟|妹|朋友|同事|[他她]',
};
const WITH_ZH = '(?<![和跟陪与](?:我们?的?)?)';
export const OTHER_PEOPLE = new RegExp(
  [
    `(?<!\\b(?:with|for|from|by|to) (?:my |our |the |a |some )?)\\b(?:${SOMEBODY.en})\\b(?!['’]s)|\\b(?:he|she|they)\\b`,
    `${WITH_ZH}(?:${SOMEBODY.zh})(?!的|做|家|给我)`,
  ].join('|'),
  'i',
);
/** Says that somebody else ate something. Baby carrots and a kids' meal may still be the user's own. */
const THEIR_MEAL = new RegExp(
  [
    // Anybody else, such as "my 2 year old" or "the dog", but not "this morning"
    `^\\W*(?:(?:and|so|then|today|yesterday|this \\w+) )?(?:my|our|the|his|her|their) (?:[\\w'’-]+ ){1,4}(?<!\\b(?:day|morning|afternoon|evening|night|time|week|family) )(?:ate|eats|is eating|drank|drinks|is drinking)\\b`,
    `\\b(?:${SOMEBODY.en}|he|she|they) (?:\\w+ ){0,2}?(?:ate|eats?|eat(?:en|ing)|had|has|having|drank|dr[iu]nk(?:s|ing)?|swallowed)\\b`,
    `${WITH_ZH}(?:${SOMEBODY.zh})(?!饼|家)(?:把我们?的)?[^我]{0,6}[吃喝]`,
  ].join('|'),
  'i',
);
const MYSELF = new RegExp(
  `\\b(?:i|we|(?:gave|made|cooked|brought|bought|let) me)\\b|我(?!们?的|们?(?:[^，吃喝]{0,4}的)?(?:${SOMEBODY.zh}))`,
  'i',
);

/** Whether a clause is about somebody else, like "my son fell" and unlike "I fell over my son". */
export const isAboutOthers = (clause: string) =>
  OTHER_PEOPLE.test(clause) && !MYSELF.test(clause) && !ASKS.test(clause);
const isTheirMeal = (clause: string) => THEIR_MEAL.test(clause) && !MYSELF.test(clause) && !ASKS.test(clause);

const without = (isLeftOut: (clause: string) => boolean) => (said: string) => {
  const clauses = clausesOf(said);
  return clauses.some(isLeftOut) ? clauses.filter((clause) => !isLeftOut(clause)).join(', ') : said;
};
/** A message without the clauses about what others ate: a son's apple does not count as the user's. */
export const withoutMealsOfOthers = without(isTheirMeal);

/** A question, a wish or a plan, such as "should I have pasta", "I wanted fries" and 晚饭想吃面 */
const NOT_YET = new RegExp(
  [
    '[?？吗]|\\btomorrow\\b|明[天早晚]|\\b(?:want|wanted|hoping|hoped)\\b',
    "(?:\\b(?:will|should|shall|can|could|may|might|(?:going|about|planning|like) to)|['’]ll) (?:i |we )?(?:eat|have|drink)\\b",
    '(?:[想要能会]|(?<!不应?)该|可以|打算|准备)[^，。没不记]{0,3}[吃喝](?!了)',
  ].join('|'),
  'i',
);
export const EATEN =
  /\b(?:ate|had|drank|eaten|log|record|add)\b|[吃喝][了过完到]|(?<![想要能以该])[吃喝]的|记|帮我加/i;
/** A message without the clauses about food that is only planned, wished for or asked about. */
export const withoutPlans = without((clause) => NOT_YET.test(clause) && !EATEN.test(clause));

/** A message without any clause about other people, such as a son's allergy. */
export const withoutOtherPeople = without(isAboutOthers);
