/* Patterns for answers to Ravo's offer to record a meal. They expect a sentence that comes from `plain`. */

const any = (...patterns: string[]) => new RegExp(patterns.join('|'));
/** Matches whole Latin words only. */
const word = (latin: string) => `\\b(?:${latin})\\b`;
const HAN = '\\u4e00-\\u9fff';
/** Matches Chinese words unless a longer word begins with them, as in 好吃 and 对虾. */
const apart = (chinese: string) =>
  `(?:${chinese})(?=[^${HAN}]|$|[的了啊呀吧嘛呗哈哦哒滴嘞啦呢谢请帮麻给就记])`;

/** Filler words before the answer */
export const LEAD =
  /^(?:(?:um+|uh(?!\W?huh)|oh|ah|hm+|well|so(?=\W+\w)|let's|i (?:think|guess))\b[^a-z]*|[呃哦啊哎额那就,]+)+/;
/** Phrases that sound like a no or a question, but agree */
export const WILLING = /\b(?:no problem|why not\b\??|(?:don'?t|do not) forget(?: to)?)|没问题|没错|别忘了?/g;

const STORE = 'record|log|save|add|track';
const SAYS_NO = `(?:${word('no|nope|nah')}\\W*)?`;
const THANKS = `(?:${word('thanks?|thank you')}\\W*)?`;
/** Says that nothing else was eaten, as in "No, that's all." Only the words after it answer the offer. */
export const NOTHING_ELSE = any(
  ...[
    "that(?:'?s| is| was) (?:all|it|everything)(?! (?:right|good|fine|ok|okay|set)\\b)(?: i (?:had|ate|drank))?",
    "nothing (?:else|more)|i (?:didn'?t|did not) (?:have|eat|drink) anything else",
    'just (?:that|water|(?:the|an?|some) [a-z]+)(?=\\W*$)',
  ].map((all) => `^${SAYS_NO}${THANKS}(?:i (?:think|guess) )?${word(all)}\\W*${THANKS}`),
  '^(?:(?:不|没有?)[\\s,。]+)?(?:没有?(?:别的|其[他它]的?)?了|就这(?:些|样|么多)了?(?=吧?[\\s.!。]*$))[吧\\s,.!。]*(?:谢谢?你?[\\s.!。]*$)?',
);
/** Polite words before an order to record. "I'm fine" alone refuses, but "I'm fine, just log it" does not. */
export const BEFORE_ORDER = any(
  `^${SAYS_NO}(?:${word(
    "(?:i'?m|i am|we're|it'?s|it is|that'?s) (?:fine|good|ok|okay|great|all ?right)|thanks?|thank you|please|just|so|then|and|yes|yeah|ok|okay|sure|go ahead|you can|(?:can|could|would|will) you",
  )}\\W*)+(?=${word(STORE)})`,
  '^(?:不用?[\\s,]*)?(?:(?:我?没事|没关系|我很好|不用谢|谢谢?你?)[的了\\s,.!。]*)+(?=(?:[请你就那]|麻烦|帮我)*(?:记|存|加[上进]))',
);
/** The order to record the offered food, anywhere in the sentence */
export const ORDER = any(
  word(`(?:${STORE}) (?:it|that|this|them|everything|(?:the |my )?(?:meal|food))`),
  `^(?:${STORE})(?: please)?[\\s.!]*$`,
  `(?:^|[^${HAN}]|[我你要请就都样烦])${apart('(?:记录?|存|加(?=[上进]))(?:一下|[下上进起去来住入到成为这一个餐顿])*')}`,
);
/** Words that agree, whatever follows them */
export const YES = any(
  `^${word('yes|ok|okay|sure(?! is)|yeah|yea|ya|yep|yup|of course|certainly|absolutely|definitely')}`,
  `^${word('please do|go for it|do (?:it|that|so)|mm+\\W?hm+|uh\\W?huh|sounds (?:good|great)|that would be')}`,
  // These words also begin other sentences, such as "Right now" and "I would like some rice", so a pause or the end
  // must follow.
  `^${word("(?:that's )?(?:right|correct)|fine|great|good|perfect|all? ?right|i (?:do|would)|i'd like that|so")}(?=\\W*$|[,.!]| (?:then|thank))`,
  `^(?!对了)${apart('(?:[是好对行嗯要]|可以|当然|需要|确[认定]|必须|来吧)+')}`,
  word('go ahead'),
  '^(?:please|would you)(?: please)?[\\s.!]*$',
  ORDER.source,
);

const NOT = "(?:\\b(?:no|not|never)|(?:do|did|does|is|was|have|had|ca|wo|would)n'?t)";
export const NO = any(
  // "No sugar in it" and 不辣 refuse nothing.
  "^(?:no|nope|nah)(?=\\W*(?:$|(?:no|i|i'm|it's|that's|we|you|please|thanks?|thank|not|don't|never|sorry|maybe|leave|just)\\b))",
  `^(?:[不否别]+|不是|不行|不可以)(?:[了吧啊呀的]|[^${HAN}]*(?:$|[不没别我谢先算这]))`,
  "\\b(?:no|not|don'?t)[\\s.!]*$",
  `^${word("not (?:now|today|yet|really|this|needed)|it's (?:ok|okay|fine)|i'm (?:good|ok|okay|fine)")}`,
  word('cancel|skip|pass|never ?mind|forget it|leave it|rather not'),
  '取消|算了|跳过|免了|用不着',
  // The food need not be recorded, was not eaten, is recorded already, or the user was only asking.
  `${NOT} (?:[a-z']+ ){0,2}${word(`${STORE}|need|want|bother|think so|necessary|(?:eat|eaten|had) (?:it|that)`)}`,
  `[不别无].{0,3}(?:记(?!得)|${apart('[用要必]')})|没.{0,2}必要|(?:^|[我还都])${apart('没[吃喝]')}`,
  word(
    `already (?:${STORE})[a-z]*|(?:${STORE})[a-z]+ (?:it |that |this )?already|just (?:asking|curious|wondering)`,
  ),
  '记录?过|已经?.{0,3}记(?!住)|问问',
);
/** Other reservations, which are neither a yes nor a clear no */
export const HESITATES = any(
  `${NOT}\\b`,
  word('but|later|(?:next|another) time|wait|hold on|stop'),
  '[不没别无但等]|下次|回头|待会|以后',
  // Somebody other than Ravo will record the food: "my wife will log it", "OK, I'll log it myself"
  `\\b(?:he|she|they|m[ou]m|dad|(?:my|our|the|his|her) [a-z]+)(?:'ll| will| can| could| should| is going to) (?:(?!you\\b)[a-z]+ )?${word(STORE)}`,
  `\\blet (?!me\\b|us\\b)[a-z]+ (?:[a-z]+ )?${word(STORE)}`,
  word(`(?:${STORE}|do|enter) (?:it|that|this|them) (?:[a-z]+ )?(?:myself|on my own|by hand|manually)`),
  '自己[来会去]*(?:记|存|加[上进])|自己来(?=[\\s.!。]*$)|(?<![你您])会(?:自动|帮我|替我)*记(?![得住])|让(?!你|我记)[^\\s,。]{1,5}记',
);

const CLAUSE = '(?:^|[,.!]|\\b(?:and|but|so|then|yes|yeah|ok|okay|sure|right)\\b)\\s*';
/** Questions, also without a question mark, since recognisers may leave it out */
export const ASKS = any(
  CLAUSE + word('how|what|which|who|when|where|why|tell me|do (?:i|we|they|you)'),
  CLAUSE + word('(?:is|are|was|does|did|can|could|should) (?:i|it|that|this|there|they|we|you)'),
  '[?吗]|什么|怎么|多少|[哪啥]|^[^没]*呢$|告诉我|推荐',
);

/** Mentions of another amount or another food */
export const CHANGES = any(
  '\\d',
  word('two|three|four|five|six|seven|eight|nine|ten|half|only|instead|also|too|plus|with|without|and an?'),
  word('(?:another|one more)(?! time)'),
  word("(?:it|that|this)(?:'s| is| was) (?:an?|some|not)"),
  word('i (?:had|ate|drank) (?!(?:it|that|this|all)\\b)[a-z]+'),
  `^no\\W+(?:it|that|this)(?:'s| is| was) (?!ok|fine|all|already)`,
  '[二两三四五六七八九十半]|一(?![下起定共餐顿])|只[有吃喝]|[还又也][有吃喝]|太[多少高低大]|^不[是对]?[,\\s]+是',
);

/** Words that may surround the name of a meal in an answer that says nothing else, such as "it was lunch" */
export const AROUND_MEAL = new RegExp(
  [
    word("it|that|this|'s|is|was|should be|i|had|ate|would|'d|say|said|as|for|under|in|my|an?|the|just"),
    word('actually|probably|make|change|call|put|to|please'),
    '应该|可能|大概|其实|[这是算当作做放改说到为成在里的吧呀就我吃]',
  ].join('|'),
  'g',
);
