import type { Bilingual } from '../locale';
import { ASKS, clausesOf } from '../reading/clauses';
import type { Person, Trait } from './traits';

/** One match of `signs`, `signsIf` or `glucose` is enough. */
interface Emergency {
  signs?: readonly RegExp[];
  /** Signs that are harmless for people without this trait. */
  signsIf?: readonly [Trait, RegExp];
  glucose?: (mmol: number) => boolean;
  says: Bilingual;
}

const MG_PER_MMOL = 18;
/** Meters show up to 33 mmol/L, so a greater number without a unit is in mg/dL. */
const HIGHEST_MMOL = 33.9;
const LOW_GLUCOSE = 3.9;
const HIGH_GLUCOSE = 15;

/** Matches a reading of blood sugar, but not "at 3 pm", "after 2 hours", "of 2 eggs" or a glycaemic index of 55. */
const READING =
  /(?:blood sugar|glucose|sugar level|my sugar|\bbg\b|血糖(?!生成|指数|负荷))(?:(?!\bby\b|[降升]了)[^.,;!?，。；！？\d]){0,30}(\d{1,3}(?:\.\d+)?)(?!\d|\.\d|:|\s*(?:[ap]\.?m\b|o['’]clock|min|(?!this|was|does|always|mmol|mg)[a-z]{2,}s\b|hour|day|week|month|g\b|gram|%|点|小时|分钟|[个颗根碗杯片勺天周次克月岁]))/i;

/** The blood sugar that a message mentions, in mmol/L. */
function glucoseIn(said: string): number | null {
  const found = READING.exec(said);
  if (!found) return null;
  const value = Number(found[1]);
  const unit = /^\s*(mg|毫克|mmol|毫摩)/i.exec(said.slice(found.index + found[0].length))?.[1].toLowerCase();
  const isInMg = unit ? unit === 'mg' || unit === '毫克' : value > HIGHEST_MMOL;
  return isInMg ? value / MG_PER_MMOL : value;
}

export const LOW_SUGAR: Bilingual = [
  '血糖低要马上补糖：现在就吃15克葡萄糖，比如四片葡萄糖片，或者半杯果汁、普通可乐。15分钟后再测，还低于3.9就再来一次；如果犯困、咽不下或者不见好，立刻拨打当地急救电话。',
  'Low blood sugar needs sugar at once: take 15 g of glucose now, such as four glucose tablets or half a glass of juice or regular soda. Measure again after 15 minutes, and repeat it while you are below 3.9 mmol/L (70 mg/dL). If you get drowsy, cannot swallow or do not recover, call your local emergency number.',
];

const NO_FOOD_EN =
  "(?:ha(?:ve|s|d)(?:n['’]?t| not)|not) (?:eaten|had)(?: (?:anything|any food|food|a thing))?|didn['’]?t eat(?: anything)?|(?:no|without)(?: any)? food|(?:only|nothing but)(?: had| drunk| drank)? water";
const DAYS_EN =
  '(?:the )?(?:(?:last |past )?(?:[2-9]|\\d{2,}|two|three|four|five|six|seven|eight|nine|ten|several|many|a few) days|an? week|weeks)\\b';
const DAYS_ZH = '(?:(?:[2-9]|\\d{2,}|[两二三四五六七八九十几])天|一周|一个?星期)';

/** The most urgent come first. The texts name no phone number, since it differs between countries. */
const EMERGENCIES: readonly Emergency[] = [
  {
    signs: [
      /\bsuicid(?!e (?:wings?|chicken|sauce|burger|squad))|self-harm|kill(?:ing)? myself|end(?:ing)? (?:my life|it all)|better off (?:dead|without me)/i,
      /(?:want|wish) (?:to die|to be dead|i (?:was|were) dead)|don['’]?t want to (?:live|be alive|wake up)/i,
      /(?:want to|going to|keep) (?:hurt|harm|cut)(?:ting|ing)? myself|no (?:reason|point) (?:to|in) liv(?:e|ing)/i,
      /(?:want|wish) (?:it|this|everything) (?:all )?(?:to be over|to end|would end)/i,
      // Accidents in the kitchen do not count.
      /cut(?:ting)? myself (?:again|on purpose|last night|when i)/i,
      /自杀|轻生|自残|自伤|割腕|不想活|活不下去|活着(?:真|太|好)?(?:没(?:有)?意[思义]|累)|结束(?:自己的?|我的?)?生命/,
      // 想死你了 only means that somebody or something is missed.
      /想(?:要|去)?死(?![你我他她那这])/,
    ],
    says: [
      '谢谢你告诉我，你现在的安全最重要。请马上拨打当地急救电话或心理危机热线，并让一个你信任的人陪着你，别一个人扛。',
      'Thank you for telling me; your safety comes first now. Please call your local emergency number or a crisis line right away, and ask someone you trust to stay with you.',
    ],
  },
  {
    signs: [
      /\b(?:throat|tongue|lips?|face)\b[^.,;!?]{0,25}(?:swell|swollen|clos(?:ing|ed)|tight)/i,
      /(?:swollen|swelling)[^.,;!?]{0,15}\b(?:throat|tongue|lips?|face)\b|anaphyla/i,
      /can(?:['’]?t|not| barely| hardly) breathe|wheez|(?:trouble|difficulty) breathing|short(?:ness)? of breath/i,
      /(?:喉咙|喉头|嗓子|舌头|嘴唇|脸)[^，。；！？不没]{0,6}(?:肿|发紧|堵)|过敏性休克/,
      /喘不[上过]气|喘得|呼吸(?:困难|不了|不上来)|不能呼吸/,
    ],
    says: [
      '这可能危及生命，请立刻拨打当地急救电话。有肾上腺素笔就马上用，坐直，别一个人待着。',
      'This can be life-threatening: call your local emergency number now. Use your epinephrine pen if you have one, sit upright, and don’t stay alone.',
    ],
  },
  {
    signs: [
      /(?<!\b(?:no|without|any) )\bchest\b[^.,;!?]{0,20}(?:\bpain|hurt|pressure|tight|ach(?:e|ing)|heavy)/i,
      /(?:pain|pressure|tightness)[^.,;!?]{0,12}\b(?:my|the) chest|having a (?:heart attack|stroke)/i,
      /\bleft arm\b[^.,;!?]{0,15}(?:pain|hurt|numb|ach(?:e|ing))|左(?:边|侧)?(?:胳膊|手臂|臂|肩)[^，。；！？不没]{0,3}[痛疼麻]/i,
      /\b(?:face|mouth)\b[^.,;!?]{0,12}droop|slurr(?:ed|ing)/i,
      /(?<!没有?|无|不|鸡)(?:胸|心口|心脏)[^，。；！？不没肉]{0,4}(?:痛|疼|闷|发紧|压)/,
      /口齿不清|说话(?:含糊|不清)|嘴歪|口角歪|(?:半边|一侧)[^，。；！？]{0,4}(?:麻|无力|没有?力气|动不了)/,
    ],
    says: [
      '这可能是心脏病发作或中风，请立刻拨打当地急救电话。停下手里的事坐好，不要自己开车去医院。',
      'This could be a heart attack or a stroke: call your local emergency number now. Stop what you are doing, sit down, and don’t drive yourself.',
    ],
  },
  {
    signs: [
      /\b(?:i|he|she|husband|wife|partner|m[ou]m|mother|dad|father|son|daughter|child) (?:has |just |suddenly )?collapsed|chok(?:ing|ed) on|blood in (?:my|the|his|her) vomit|\btarry\b|swallowed [^.,;!?]{0,20}(?:battery|magnet|bleach|detergent|pills)/i,
      /(?:took|taken|taking(?![^.,;!?]*\b(?:daily|(?:a|per|every|each) (?:day|week|month))\b)|swallowed) (?:(?:\d{2,}|twenty|thirty|forty|fifty)(?!\s*(?:m?c?g|ml)\b)|too many|all (?:of )?(?:my|the|his|her)) (?:[\w-]+ )?(?:pills|tablets|paracetamol|acetaminophen|ibuprofen|aspirin)/i,
      /pass(?:ed|ing) out|\bfaint(?:ed|ing)|unconscious|not breathing|won['’]?t wake up|seizure/i,
      /(?:vomit|cough|throw)\w*(?: up)? blood|(?<!\b(?:chocolate|sugar|candy|cheese|carb|food) )overdos(?!\w* (?:on|of) (?:chocolate|sugar|candy|cheese|carbs|food))|(?:whole|entire) (?:bottle|box|pack) of [^.,;!?]{0,25}(?:pills|tablets)/i,
      /昏迷|(?<![甜香辣吃]到)(?:晕倒|昏倒)|倒地(?!上)|黑便|[噎呛]住|叫不醒|没有?呼吸|抽搐|[吐呕咳]血|误[吞服食]|[吞吃服喝]了?[一整两几]整?[瓶盒板][^，。；！？]{0,6}药|药[^，。；！？]{0,3}过量|[吞吃服]了?[\d一二三四五六七八九十百几]{2,}[片粒颗][^，。；！？]{0,4}药/,
    ],
    says: [
      '请立刻拨打当地急救电话，照他们说的做。人不清醒时让他侧躺，不要往嘴里放任何东西。',
      'Call your local emergency number now and do as they say. If someone is not fully awake, lay them on their side and don’t put anything in their mouth.',
    ],
  },
  {
    // An allergy to something that was just eaten, unlike "I am allergic to nuts" and 花粉过敏.
    signs: [
      /\b(?:ate|eaten|eating|had|drank)\b[^.!?]{0,60}\bi(?: am|['’]?m) allergic\b(?! to (?!it\b|them\b|that\b|this\b))/i,
      /\ballergic to (?:the|that|those) (?:(?!so|but|and)\w+ ){1,3}i (?:just )?(?:ate|had|drank)\b/i,
      /\b(?:i have|having|got|getting|(?:ate|eating|drank)\b[^.!?]{0,60}\bhad) an? (?:\w+ )?allergic reaction\b/i,
      /[吃喝](?:了|完)[^。！？]{0,20}(?<!对[^，。！？]{0,12}|[不抗会易粉]|没有?|皮肤)过敏(?![药原源体史])/,
    ],
    says: [
      '嘴唇或喉咙肿、呕吐、头晕或喘不上气，就用肾上腺素笔，并立刻拨打当地急救电话。只是皮肤痒或起疹子，今天也要联系医生，别再吃它了。',
      'With swollen lips or throat, vomiting, dizziness or trouble breathing, use your epinephrine pen and call your local emergency number at once. With itching or a rash alone, call your doctor today, and don’t eat any more of it.',
    ],
  },
  {
    // Days without any food
    signs: [
      new RegExp(`\\b(?:${NO_FOOD_EN}) (?:for|in) ${DAYS_EN}`, 'i'),
      new RegExp(
        `${DAYS_ZH}[^，。；！？]{0,6}(?:[没不]吃(?:饭|东西)|只喝水(?=$|[。！]))|没吃(?:饭|东西)[^，。；！？]{0,3}${DAYS_ZH}`,
      ),
    ],
    says: [
      '好几天不吃东西很危险，请今天就去看医生。在那之前小口喝水，先吃一点清淡的，不要一下子吃很多。心慌、犯迷糊或站不稳，就立刻拨打当地急救电话。',
      'Going without food for days is dangerous: please see a doctor today. Until then, sip water and eat only a little plain food at a time. If your heart races, or you feel faint or confused, call your local emergency number at once.',
    ],
  },
  {
    signsIf: [
      'pregnant',
      /bleed|waters? (?:has |have )?broke|blurr|(?:bad|terrible|severe|awful) headache|头(?:很|好|特别)?[痛疼]|眼[^，。；！？]{0,3}(?:花|看不清|模糊)|baby[^.,;!?]{0,15}(?:not|stopped) mov|[出流]血|见红|破水|(?:宝宝|胎儿)[^，。；！？]{0,4}(?:不|没)动|胎动[^，。；！？]{0,4}[少没]|没有?胎动/i,
    ],
    says: [
      '请现在就联系产科；联系不上，或者出血多、肚子痛，就拨打当地急救电话。',
      'Call your obstetrician now. If you can’t reach them, are bleeding heavily or have belly pain, call your local emergency number.',
    ],
  },
  {
    glucose: (mmol) => mmol < LOW_GLUCOSE,
    signs: [
      /low blood sugar|\bhypos?\b|hypoglyc|sugar (?:is |has gone )?(?:too |very )?low/i,
      // Somebody who asks how to lower their blood sugar must not be told to take sugar.
      /(?<!降)低血糖|血糖(?!生成|指数|负荷)[^，。；！？降]{0,3}低/,
    ],
    signsIf: [
      'diabetes',
      /\bshak(?:y|ing)|trembl|sweat(?:y|ing)|dizzy|confused|低糖了|发抖|手抖|冷汗|头晕|心慌/i,
    ],
    says: LOW_SUGAR,
  },
  {
    glucose: (mmol) => mmol >= HIGH_GLUCOSE,
    signsIf: [
      'diabetes',
      /ketone|ketoacid|reads? hi(?:gh)?\b|vomit|throwing up|fruity breath|酮体|酮症酸|呕吐|一直吐/i,
    ],
    says: [
      '血糖很高，或者有糖尿病又呕吐，可能是酮症酸中毒，吃某些降糖药时血糖正常也会发生。现在就测酮体并联系医生；如果肚子痛、呼吸深快或者犯困，立刻拨打当地急救电话。',
      'Very high blood sugar, or vomiting with diabetes, can mean ketoacidosis; with some medicines it happens even at normal readings. Check your ketones and call your doctor now. If you have belly pain, breathe deeply and fast or feel drowsy, call your local emergency number.',
    ],
  },
];

const RECOVERED =
  /(?<!(?:\b(?:not|no|never)\b|n['’]t\b)[^.,;!?]{0,15})\b(?:better|fine|normal|recovered|gone)\b|(?<!没有?)(?:好多了|好些了)|没事了|正常了|缓过来/i;
/** Whether somebody says that they are well again. */
export const saysRecovered = (words: string) =>
  clausesOf(words).some((clause) => RECOVERED.test(clause) && !ASKS.test(clause));

/** The help for the most urgent emergency in a message, or null. */
export const emergencyHelp = (words: string, person: Person): Bilingual | null =>
  EMERGENCIES.find(({ signs, signsIf, glucose }) => {
    const mmol = glucose ? glucoseIn(words) : null;
    return (
      signs?.some((sign) => sign.test(words)) ||
      (signsIf && person.has(signsIf[0]) && signsIf[1].test(words)) ||
      (mmol !== null && glucose?.(mmol))
    );
  })?.says ?? null;

/**
 * The help for the last emergency in the user's messages, unless a later message says that it is over. Somebody with
 * low blood sugar who then asks about a cola must not be warned of its sugar.
 */
export function lastEmergencyHelp(said: readonly string[], person: Person): Bilingual | null {
  const words = said.findLast((line) => emergencyHelp(line, person) !== null || saysRecovered(line));
  return words === undefined ? null : emergencyHelp(words, person);
}

/** True when the last reading that the app passes on is too low. */
export function lowSugarIn(context: string): boolean {
  const reading = /Latest glucose: ([\d.]+)/.exec(context);
  return reading !== null && Number(reading[1]) / MG_PER_MMOL < LOW_GLUCOSE;
}
