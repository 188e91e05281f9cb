/*
 * Chooses health warnings by a person's traits, in two ways. `cautionFor` searches what somebody
 * said for risky food and drink, while `mealCaution` works from the measured amounts in a meal.
 * Both give null when nothing applies, so that the caller can go on with its usual answer. The
 * text on retinol serves both ways, and the limit and text for water are exported for the review
 * of a meal.
 */
import { figure, listOf, pick, sentences, type Bilingual, type Locale } from '../locale';
import type { Person, Trait } from './traits';

interface Caution {
  who: Trait;
  /**
   * Leave out the `g` flag here: `test` would then remember its position in the shared pattern and
   * could miss a match in the next message.
   */
  about: RegExp;
  /**
   * Chinese first, then English.
   */
  says: Bilingual;
}

/** Vitamin A as retinol, in μg a day. From this amount on it can harm an unborn child. */
export const RETINOL_LIMIT = 3000;

/**
 * Given both when somebody mentions a source of vitamin A and when a meal's amount reaches
 * `RETINOL_LIMIT`.
 */
export const RETINOL: Bilingual = [
  '孕期维生素A过量会伤害胎儿：含视黄醇的补充剂和动物肝脏先停下，今天就联系医生或助产士。蔬菜里的胡萝卜素是安全的。',
  'Too much vitamin A can harm your baby: stop taking supplements with retinol, don’t eat liver, and call your doctor or midwife today. The carotene in vegetables is safe.',
];

/** Water in ml a day. This much can dilute the salt in the blood. */
export const WATER_LIMIT = 5000;

/**
 * Used when an entry has no calories and its water reaches `WATER_LIMIT`.
 */
export const TOO_MUCH_WATER: Bilingual = [
  '这么多水会把血里的盐冲淡，先别再喝了，渴了再小口喝。出现头痛、恶心、犯迷糊或抽筋，立刻拨打当地急救电话。',
  'So much water can thin the salt in your blood: drink no more for now, and later only when you are thirsty. With a headache, nausea, confusion or cramps, call your local emergency number at once.',
];

/** Warnings for people with a trait who mention something that is risky for them. The first that fits is given. */
const CAUTIONS: readonly Caution[] = [
  {
    who: 'pregnant',
    about:
      /vitamin a\b|retino|(?<!fatty )\bliver\b|维生素\s*a(?![a-z])|维a|视黄醇|[猪鸡鸭鹅牛羊]肝|动物肝|鱼肝油/i,
    says: RETINOL,
  },
  {
    who: 'pregnant',
    about: /\b(?:alcohol|wine|beer|whisky|vodka|cocktail|champagne)\b|喝酒|[红白啤黄]酒|葡萄酒|鸡尾酒/i,
    says: [
      '孕期没有安全的饮酒量，请换成无酒精的。已经喝了也别慌，告诉你的医生就好。',
      'No amount of alcohol is safe in pregnancy, so choose something without it. If you have already had some, don’t panic, just tell your doctor.',
    ],
  },
  {
    who: 'pregnant',
    about:
      /sushi|sashimi|\braw\b|\brare\b|smoked (?:salmon|fish|trout)|\bbrie\b|camembert|blue cheese|soft cheese|烟熏三文鱼|软奶酪|unpasteuri[sz]ed|shark|swordfish|king mackerel|刺身|寿司|生鱼片|生蚝|溏心|生鸡蛋|鲨鱼|剑鱼/i,
    says: [
      '孕期别吃生的、烟熏的或没熟透的鱼、肉、蛋和软奶酪，也避开鲨鱼、剑鱼这类高汞鱼；熟透的三文鱼或鳕鱼就很好。吃过以后发烧或不舒服，请联系医生。',
      'During pregnancy, avoid raw, smoked or undercooked fish, meat and eggs, soft cheese, and fish high in mercury such as shark and swordfish{; well-cooked salmon or cod is fine}. If you have eaten some and get a fever, call your doctor.',
    ],
  },
  {
    who: 'pregnant',
    about: /\bcoffee\b|caffeine|espresso|latte|cappuccino|energy drink|咖啡|拿铁|浓茶|能量饮料/i,
    says: [
      '孕期每天咖啡因别超过200毫克，大约两小杯咖啡；茶、可乐和巧克力里的也算。',
      'During pregnancy, stay below 200 mg of caffeine a day, about two small cups of coffee; tea, cola and chocolate count, too.',
    ],
  },
  {
    who: 'kidneys',
    about: /star ?fruit|carambola|杨桃/i,
    says: [
      '肾不好的人一口杨桃也不能吃：它的毒素排不出去。吃过以后打嗝不止、犯迷糊或呕吐，立刻拨打当地急救电话。',
      'With weak kidneys, never eat star fruit: your body cannot get rid of its toxin. If you have had some and get hiccups, confusion or vomiting, call your local emergency number.',
    ],
  },
  {
    who: 'limitsPotassium',
    about:
      /banana|potato|tomato|spinach|avocado|orange|coconut water|dried fruit|\bnuts?\b|salt substitute|potassium|香蕉|土豆|薯条|番茄|西红柿|菠菜|牛油果|橙|椰子水|果干|坚果|低钠盐|钾/i,
    says: [
      '这类食物含钾多，而你的钾需要限制：吃不吃、吃多少，按医生根据验血定的量来，也不要用低钠盐。',
      'This is high in potassium, which you have to limit: stick to the amount your doctor has set from your blood tests, and don’t use salt substitutes.',
    ],
  },
  {
    who: 'bloodThinner',
    about:
      /spinach|kale|broccoli|greens|vitamin k|fish oil|ginkgo|cranberry|grapefruit|菠菜|羽衣甘蓝|西兰花|青菜|维生素\s*k|鱼油|银杏|蔓越莓|西柚/i,
    says: [
      '你在用抗凝药：绿叶菜每天吃差不多的量，不要忽多忽少；加任何补充剂之前先问医生。',
      'You take a blood thinner: eat about the same amount of greens every day, and ask your doctor before you add any supplement.',
    ],
  },
];

/**
 * The trait and the words must both fit, and one warning is given at most, so the order of
 * `CAUTIONS` settles overlaps. Somebody who limits potassium and also takes a blood thinner gets
 * the text on potassium for "spinach", since that entry stands first.
 */
export const cautionFor = (said: string, person: Person): Bilingual | null =>
  CAUTIONS.find(({ who, about }) => person.has(who) && about.test(said))?.says ?? null;

/**
 * Links a trait to the amount it limits, the name of that amount in both languages and its unit.
 * The unit is only printed, nothing is converted, so it has to match the unit of the meal's
 * figures. The order here is also the order in the sentence.
 */
const LIMITED: readonly (readonly [
  Trait,
  'protein' | 'potassium' | 'phosphorus' | 'water',
  Bilingual,
  string,
])[] = [
  ['limitsProtein', 'protein', ['蛋白质', 'protein'], 'g'],
  ['limitsPotassium', 'potassium', ['钾', 'potassium'], 'mg'],
  ['limitsPhosphorus', 'phosphorus', ['磷', 'phosphorus'], 'mg'],
  ['limitsWater', 'water', ['水', 'water'], 'ml'],
];

/**
 * Only what `mealCaution` reads; the fuller `Figures` of a meal fits this type, too.
 */
type Amounts = Record<'protein' | 'potassium' | 'phosphorus' | 'water' | 'vitamin_a', number>;

/**
 * The comment on a meal for people whom the usual one could harm, since it may recommend more protein or smaller
 * portions. Null for all others.
 */
export function mealCaution(meal: Amounts, person: Person, locale: Locale): string | null {
  // Returns at once, so this urgent warning stands alone, without the lines on limits and regular
  // meals. The limit is for a day, but it is compared with a single meal, and exactly 3000 already
  // counts.
  if (person.has('pregnant') && meal.vitamin_a >= RETINOL_LIMIT) return pick(RETINOL, locale);
  // Amounts of 0 are left out, since a missing value also arrives as 0 and would read as a
  // measured "0 mg". With limits on potassium and water, a meal with 400 mg of potassium and no
  // water lists the potassium alone.
  const limited = LIMITED.filter(([trait, key]) => person.has(trait) && meal[key] > 0).map(
    ([, key, name, unit]) =>
      locale === 'zh'
        ? `${name[0]}${figure(meal[key], locale)}${unit}`
        : `${figure(meal[key], locale)} ${unit} of ${name[1]}`,
  );
  const told = listOf(limited, locale);
  // A part that does not apply is `false` and is filtered out. Both can apply, and then the limits
  // come before the encouragement to eat regularly.
  const lines = [
    limited.length > 0 &&
      (locale === 'zh'
        ? `其中约有${told}，请算进医生给你定的量里。`
        : `It has about ${told}: count that toward the amounts your doctor has set.`),
    person.has('eatsEnough') &&
      (locale === 'zh'
        ? '好好吃饭就对了：三餐按时，中间加一份点心。'
        : 'Eating properly is the right thing to do: regular meals, with a snack in between.'),
  ].filter((line) => line !== false);
  // Null, not an empty text, tells `remarkOn` to go on to its usual remarks.
  return lines.length > 0 ? sentences(lines, locale) : null;
}
