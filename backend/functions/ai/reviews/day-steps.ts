import type { Locale } from '../locale';
import type { Person } from '../person/traits';

export type Watched =
  | 'calories'
  | 'protein'
  | 'fiber'
  | 'water'
  | 'sodium'
  | 'addedSugars'
  | 'potassium'
  | 'phosphorus'
  | 'alcohol'
  | 'caffeine';

export type Side = 'over' | 'behind';

const OVER_LIMIT = {
  zh: '这一项医生给你定了上限，今天余下的时间少碰；如果常常超，告诉你的医生。',
  en: 'Your doctor has set a limit for this: have as little of it as you can for the rest of the day, and tell them if this happens often.',
};

/** What to do for the rest of the day, for each finding. */
const STEPS: Partial<Record<`${Watched} ${Side}`, { zh: string; en: string }>> = {
  'calories over': {
    zh: '接下来选清淡的：一份蔬菜加一点{瘦肉|豆腐}，主食减半。',
    en: 'Keep the rest of the day light: vegetables with a little lean protein, and half the usual starch.',
  },
  'calories behind': {
    zh: '别跳过下一餐，主食、蛋白质和蔬菜都要有，吃够才有精神。',
    en: 'Do not skip your next meal: some grain, protein and vegetables will keep your energy up.',
  },
  'protein behind': {
    zh: '下一餐加一份{鱼|鸡胸肉|豆腐}，差距就能补上大半。',
    en: '{Fish|chicken|tofu} with vegetables at your next meal will close most of the gap.',
  },
  'fiber behind': {
    zh: '加一大份绿叶菜，或者来一个带皮的苹果。',
    en: 'Add a large serving of greens, or an apple with its skin.',
  },
  'water behind': {
    zh: '每小时喝一杯水，分次喝更容易补上。',
    en: 'A glass of water every hour will get you back on track.',
  },
  'sodium over': {
    zh: '今天余下的饭菜少盐少酱，用醋、柠檬和香料来提味。',
    en: 'Go easy on salt and sauces for the rest of the day, and season with vinegar, lemon and herbs.',
  },
  'addedSugars over': {
    zh: '甜饮和甜点今天先到这里，想吃甜的就选水果。',
    en: 'That is enough sweet drinks and desserts for today; have fruit if you want something sweet.',
  },
  'alcohol over': {
    zh: '酒精会传给宝宝，请别再喝了；已经喝了的，告诉你的医生就好。',
    en: 'Alcohol reaches your baby, so please have no more, and tell your doctor that you have had some.',
  },
  'caffeine over': {
    zh: '今天别再喝咖啡、浓茶和能量饮料了。',
    en: 'Have no more coffee, strong tea or energy drinks today.',
  },
  'water over': OVER_LIMIT,
  'protein over': OVER_LIMIT,
  'potassium over': OVER_LIMIT,
  'phosphorus over': OVER_LIMIT,
};

/** Steps that replace those above for people with weak kidneys, without food that they have to limit. */
const KIDNEY_STEPS: typeof STEPS = {
  'calories over': {
    zh: '接下来吃清淡些，份量小一点就好。',
    en: 'Keep the rest of the day light, with smaller portions.',
  },
  'calories behind': {
    zh: '别跳过下一餐：米饭、面条和植物油能补足能量，又不增加多少蛋白质。',
    en: 'Do not skip your next meal: rice, noodles and vegetable oil give you energy with little protein.',
  },
  'fiber behind': { zh: '来一个带皮的苹果。', en: 'Have an apple with its skin.' },
  'sodium over': {
    zh: '今天余下的饭菜少盐少酱，用醋提味，不要用低钠盐。',
    en: 'Go easy on salt and sauces for the rest of the day. Season with vinegar, and don’t use salt substitutes.',
  },
};

/** The step for people who should still eat although the day is nearly over. */
const EAT_NOW = {
  zh: '晚一点也没关系，现在就吃些东西，比如{面包|酸奶|水果}。',
  en: 'Have something to eat now, even if it is late, such as {bread|yogurt|fruit}.',
};
/** The same step with food that is low in potassium and phosphorus. */
const EAT_NOW_WITH_WEAK_KIDNEYS = {
  zh: '晚一点也没关系，现在就吃些东西，比如一片面包。',
  en: 'Have something to eat now, even if it is late, such as a slice of bread.',
};
const TOMORROW = {
  zh: '时间不早了，今晚不用硬补，明天从早餐重新开始就好。',
  en: 'It is late, so don’t try to catch up tonight; start fresh at breakfast.',
};

/** What to do about a finding in the time that is left of the day. */
export const stepFor = (finding: `${Watched} ${Side}`, person: Person, locale: Locale): string =>
  ((person.has('kidneys') && KIDNEY_STEPS[finding]) || STEPS[finding])?.[locale] ?? '';

/** What to do late in the day about something that is still missing. */
export function lateStep(shouldEat: boolean, person: Person, locale: Locale): string {
  if (!shouldEat) return TOMORROW[locale];
  return (person.has('kidneys') ? EAT_NOW_WITH_WEAK_KIDNEYS : EAT_NOW)[locale];
}
