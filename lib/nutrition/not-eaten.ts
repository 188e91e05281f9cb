/*
 * Finds the parts of a Chinese or English text about food that was not eaten. A "not" counts only if it negates the
 * eating itself: in "couldn't stop eating cake" and 蛋糕没吃完, cake was eaten.
 */

const NOT_EN =
  "(?:(?<!\\bwhy )\\b(?:not|never|cannot)|\\b(?:do|did|does|ca|could|should|wo|would|have|has|had|is|are|was|were|must)n['’]?t)";
/** Words that may stand between the negation and the verb */
const TO_EN =
  '(?:(?:been?|able|allowed|supposed|going|like|let(?:ting)?|me|us|to|even|really|actually|ever|usually|normally|often|yet|get|got|feel|end|up|manage|remember|bother|dare) )*';
/** Verbs of eating, but not in a comparison ("never had a better burger") or without food ("didn't have to wait"). */
const EAT_EN =
  '(?:eat(?:en|ing)?|ate|ha(?:ve|d|ving)|dr[iau]nk(?:ing)?|touch(?:ed)?|want(?:ed)?)\\b(?! (?:(?:\\w+ ){0,2}(?:much|more than|all (?:of|the|my)|rest of|whole|better|such|a lot)|(?:it|them) all|(?:time )?to (?!eat|have|drink)\\w+)\\b)';
const ATE_AFTER_ALL_EN = "shouldn['’]?t have (?:eaten|had|drunk)|(?<=should )not have (?:eaten|had|drunk)";
/** The negated food, up to the next statement. The comma in "fish, eggs or milk" does not end it. */
const REST_EN =
  '(?:(?!\\b(?:in my|but|because|except|just|only|instead|ate|had|drank|(?:and|so) (?:i|we|he|she|they|it|then|now|\\w+ an?))\\b)[^.,;!?\\n]|,(?! (?:an?|one|just|only|maybe)\\b)(?=[\\w\\s,]{1,40}\\bor\\b))*';

/** Excludes questions (能不能), double negations (不得不) and exceptions (除了苹果没吃别的: an apple was eaten). */
export const NOT_ZH =
  '(?:(?<![不没][^，。！,.!]?|(?:除|要不是)[^，。！,.!]*)[没不](?!(?<=(.)[没不])\\1)|(?<![特分])别(?=[吃喝碰]))';
const TO_ZH = '(?:有|让|许|准|允许|给|能|可以|该|应该|会|想|敢|爱|喜欢|舍得|来得及|要|再|我|你)*';
const EAT_ZH = '[吃喝碰](?![完光掉饱]|几口|多少|过?[这那]么)';
const ATE_AFTER_ALL_ZH = '不应?该[吃喝][^，。！,.!]*的(?:$|[，。！,.!])';
const REST_ZH = '(?:(?![吃喝就只但却]|因为|所以|而是)[^，。；！？,.;!?\\n])*';
const END_ZH = '[，。；！？,.;!?\\n]';

export const DENIED_EATING: readonly RegExp[] = [
  new RegExp(`(?!${ATE_AFTER_ALL_EN})${NOT_EN} ${TO_EN}${EAT_EN}${REST_EN}`, 'gi'),
  new RegExp(`(?!${ATE_AFTER_ALL_ZH})${NOT_ZH}${TO_ZH}${EAT_ZH}${REST_ZH}`, 'g'),
  // The food comes first: 蛋糕没吃
  new RegExp(
    `(?<=^|${END_ZH})(?![^，]*剩[了下])[^，。；！？,.;!?\\n吃喝]+${NOT_ZH}${TO_ZH}${EAT_ZH}[过了的呢啊]*(?=$|${END_ZH})`,
    'g',
  ),
];

/** Replaces the parts of a text about food that was not eaten by "…". */
export const withoutDenials = (text: string): string =>
  DENIED_EATING.reduce((left, denied) => left.replace(denied, '…'), text);
