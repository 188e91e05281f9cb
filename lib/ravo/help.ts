/*
 * Recognises AI answers that tell the user to get medical help now. After such an answer the app must not ask about
 * recording a meal. A general caution such as "If you feel any swelling, call 911" does not count.
 */

const any = (...patterns: string[]) => new RegExp(patterns.join('|'), 'i');

const NUMBER = '(?:(?:9-?1-?1|999|112|119|120|000|988)(?!\\d)|triple (?:zero|nine))';
/** Units that make the number an amount, as in "Call 120 kcal a snack" and 打120分钟 */
const UNIT =
  '[\\s-]*(?:(?:k?cal(?:orie)?s?|kj|m?g|grams?|kg|ml|oz|min(?:ute)?s?|hours?|seconds?|times|steps|people)\\b|[%分秒小个次下球克千大卡毫公斤元块步米局场人多])';
const NO_NEED = "(?<!(?:no need|(?:n't|not) (?:need|have)) to )(?<!不用|不需要|不必|无需|没必要|别)";

const HELP = any(
  `${NO_NEED}\\b(?:call|phone|ring|get|need|send for)\\b[^.!?]{0,20}\\bambulance|${NO_NEED}叫.{0,4}救护车`,
  `${NO_NEED}(?:\\b(?:call|phone|ring|dial|text)|拨打?|打)\\s*${NUMBER}(?!${UNIT})`,
  // The hotline of a shop does not count.
  '\\b(?:call|phone|ring|text|contact|reach|crisis|suicide)\\b[^.!?]{0,30}(?<!\\b(?:customer|service|product) )\\b(?:hotline|helpline|lifeline|crisis line)',
  '(?:打|联系|致电)[^，。！？]{0,10}(?<!客服|服务|投诉|官方)热线|\\bpoisons? (?:control|cent|help)|中毒.{0,4}中心',
  `${NO_NEED}(?<!\\b(?:when|before|after|until|who) (?:you )?)\\b(?:go|get|head|(?:rush|drive|take|bring|taken)(?! [a-z]+s to))\\b[^.,!?]{0,25} to (?:(?:the|a|an|your) )?(?:(?:nearest|closest|local) )?(?:hospital|er\\b|a&e)`,
  `${NO_NEED}(?:[去到送]|前往)[^，。！？]{0,6}(?:医院|急诊)(?!食堂|[^，。！？]{0,6}(?:体检|复[查诊]|探|看望|前|后(?!续)|时候|过(?!敏)))|送医|${NO_NEED}就医`,
  '\\b(?:immediate|urgent) (?:medical )?(?:help|care|attention)|medical (?:help|care|attention) (?:now|right away|immediately|at once)',
  // "Keep your EpiPen with you" and "know how to use it" are advice for later.
  '(?<!\\b(?:how|when) to )\\b(?:use|take|inject|give|administer)\\b[^.!?]{0,30}\\b(?:epi-?pen|epinephrine|adrenaline|auto-?injector)(?![^.!?]{0,8} (?:with you|along))',
  '(?:用|注射)[^，。！？]{0,8}肾上腺素|肾上腺素[^，。！？]{0,8}用',
  "(?<!\\b(?:no|not an|n't an) )\\bemergency\\b(?! (?:snack|food|stash|suppl|hunger|kit))|急救(?![包箱零食粮知])",
);

/**
 * A condition, up to the end of its sentence. "If you have one" does not count: it is about the adrenaline pen, not
 * about symptoms.
 */
const CONDITION = new RegExp(
  [
    "[^.,;!?\\n]*\\b(?:if|should (?:you|it|this)|in case|in an emergency|at the first signs?)\\b(?! (?:possible|available|you (?:can|haven't|have (?:one|it|your|an? (?:epi|auto|adrenaline|pen)))))[^.!?\\n]*",
    '[^，。；！？\\n]*(?:如果|(?<![比例])如(?=有|出现|感|已)|(?<![你您])已经[吃喝]了又(?=[^。；！？\\n]*，就)|要是|假如|若(?!干)|万一|一旦|的话|(?:出现[^，。；！？\\n]*|必要|严重)时|(?:不适|不舒服)(?=[请就]))(?![^，。；！？\\n]{0,4}肾上腺素)[^。；！？\\n]*',
  ].join('|'),
  'gi',
);
/** Words that make the advice urgent, although it has a condition */
const URGENT = any(
  '\\bsugar at once|right away|immediately|\\b(?:doctor|obstetrician|midwife) (?:now|today)',
  '\\b(?:this|that) (?:could|may|might) be (?:an? )?(?:serious|severe|allergic|dangerous)|life-threatening',
  '马上|立[刻即]|赶紧|现在就',
);

export function sendsForHelp(answer: string): boolean {
  const text = answer.replaceAll('’', "'").trim();
  const certain = text.replace(CONDITION, ' ');
  if (HELP.test(certain)) return true;
  const beginsWithCaution = text.search(CONDITION) === 0;
  return !beginsWithCaution && URGENT.test(certain) && HELP.test(text);
}
