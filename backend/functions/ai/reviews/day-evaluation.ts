import { adaptAdvice } from '../person/avoided-foods';
import { RETINOL, RETINOL_LIMIT, TOO_MUCH_WATER, WATER_LIMIT } from '../person/cautions';
import { LOW_SUGAR, lowSugarIn } from '../person/emergencies';
import {
  capital,
  figure,
  ounces,
  pick,
  readsOunces,
  sentences,
  type Locale,
  type Bilingual,
} from '../locale';
import { readPerson, type Person, type Trait } from '../person/traits';

export interface Intake {
  current: number | null;
  target: number | null;
}

export interface Evaluation {
  status: string;
  recommendation: string;
}

type Watched =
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

const NAMES: Record<Watched, { zh: string; en: string; unit: { zh: string; en: string } }> = {
  calories: { zh: '热量', en: 'calories', unit: { zh: '千卡', en: 'kcal' } },
  protein: { zh: '蛋白质', en: 'protein', unit: { zh: '克', en: 'g' } },
  fiber: { zh: '膳食纤维', en: 'fiber', unit: { zh: '克', en: 'g' } },
  water: { zh: '饮水', en: 'water', unit: { zh: '毫升', en: 'ml' } },
  sodium: { zh: '钠', en: 'sodium', unit: { zh: '毫克', en: 'mg' } },
  addedSugars: { zh: '添加糖', en: 'added sugar', unit: { zh: '克', en: 'g' } },
  potassium: { zh: '钾', en: 'potassium', unit: { zh: '毫克', en: 'mg' } },
  phosphorus: { zh: '磷', en: 'phosphorus', unit: { zh: '毫克', en: 'mg' } },
  alcohol: { zh: '酒精', en: 'alcohol', unit: { zh: '克', en: 'g' } },
  caffeine: { zh: '咖啡因', en: 'caffeine', unit: { zh: '毫克', en: 'mg' } },
};

type Side = 'over' | 'behind';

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

interface Rule {
  key: Watched;
  side: Side;
  /** The share of the target by which the amount may be over or behind before it is mentioned. */
  slack: number;
  /** The rule applies only to people with one of these traits. */
  who?: readonly Trait[];
  /**
   * The rule does not apply to people with this trait: the target is a limit for them, or eating less could harm them.
   */
  unless?: Trait;
}

/** The slack beyond which somebody has hardly eaten. */
const HARDLY = 0.5;

/** The most important rules come first, since only two findings are mentioned. */
const RULES: readonly Rule[] = [
  { key: 'alcohol', side: 'over', slack: 0, who: ['pregnant', 'breastfeeding'] },
  { key: 'caffeine', side: 'over', slack: 0, who: ['pregnant', 'breastfeeding'] },
  { key: 'calories', side: 'behind', slack: HARDLY },
  { key: 'calories', side: 'behind', slack: 0.3, who: ['eatsEnough'] },
  { key: 'potassium', side: 'over', slack: 0, who: ['limitsPotassium'] },
  { key: 'water', side: 'over', slack: 0, who: ['limitsWater'] },
  { key: 'protein', side: 'over', slack: 0, who: ['limitsProtein'] },
  { key: 'phosphorus', side: 'over', slack: 0, who: ['limitsPhosphorus'] },
  { key: 'caffeine', side: 'over', slack: 0 },
  { key: 'calories', side: 'over', slack: 0.08, unless: 'eatsEnough' },
  { key: 'sodium', side: 'over', slack: 0 },
  { key: 'addedSugars', side: 'over', slack: 0 },
  { key: 'protein', side: 'behind', slack: 0.15, unless: 'limitsProtein' },
  { key: 'water', side: 'behind', slack: 0.2, unless: 'limitsWater' },
  { key: 'fiber', side: 'behind', slack: 0.2 },
  { key: 'calories', side: 'behind', slack: 0.3 },
];

const FIRST_MEAL = 7;
const LAST_MEAL = 20;

/** The share of a day's food that people have usually eaten by this time ("YYYY-MM-DD HH:mm"). */
function shareOfDay(localTime: string): number {
  const [, hours, minutes] = / (\d{1,2}):(\d{2})/.exec(localTime) ?? ['', '12', '0'];
  const hour = Number(hours) + Number(minutes) / 60;
  return Math.min(1, Math.max(0, (hour - FIRST_MEAL) / (LAST_MEAL - FIRST_MEAL)));
}

type Nutrition = Partial<Record<string, Partial<Intake>>>;

const amount = (value: number | null | undefined) => Math.max(0, Number(value) || 0);

interface Words {
  locale: Locale;
  /** Whether amounts of water are given in ounces instead of millilitres. */
  inOunces: boolean;
}

/** "38 of 75 g protein", or "80 g protein (target 75)" when the target is exceeded. */
function versus(nutrition: Nutrition, key: Watched, { locale, inOunces }: Words): string {
  const [current, target] = [amount(nutrition[key]?.current), amount(nutrition[key]?.target)];
  const changed = key === 'water' && inOunces;
  const [had, aim] = [current, target].map((value) => figure(changed ? ounces(value) : value, locale));
  const { zh, en } = NAMES[key];
  const unit = changed ? { zh: '盎司', en: 'oz' } : NAMES[key].unit;
  if (locale === 'zh') return `${zh}${had}/${aim}${unit.zh}`;
  const what = key === 'calories' ? unit.en : `${unit.en} ${en}`;
  return current > target ? `${had} ${what} (target ${aim})` : `${had} of ${aim} ${what}`;
}

function verdict([first, second]: Rule[], locale: Locale): string {
  const name = ({ key }: Rule) => NAMES[key][locale];
  if (locale === 'zh') {
    const is = (side: Side) => (side === 'over' ? '已超目标' : '还差一些');
    const head = `${name(first)}${is(first.side)}`;
    if (!second) return `${head}，其他都正常`;
    return `${head}，${name(second)}${second.side === first.side ? '也是' : is(second.side)}`;
  }
  const standing = { over: 'over target', behind: 'behind' };
  const are = ({ key }: Rule) => (key === 'calories' ? 'are' : 'is');
  if (second?.side === first.side)
    return `${capital(name(first))} and ${name(second)} are ${standing[first.side]}`;
  const head = `${capital(name(first))} ${are(first)} ${standing[first.side]}`;
  return second
    ? `${head}, but ${name(second)} ${are(second)} ${standing[second.side]}`
    : `${head}; the rest is on track`;
}

/** The status and the advice for something that matters more than the day's figures, or null. */
function careFirst(
  nutrition: Nutrition,
  context: string,
  person: Person,
): readonly [Bilingual, Bilingual] | null {
  if (lowSugarIn(context)) return [['先处理低血糖', 'Low blood sugar comes first'], LOW_SUGAR];
  const water = amount(nutrition.water?.current);
  if (water >= WATER_LIMIT && water > amount(nutrition.water?.target) * 1.5)
    return [['水喝得太多了，先停一停', 'Too much water: stop drinking for now'], TOO_MUCH_WATER];
  if (person.has('pregnant') && amount(nutrition.vitaminA?.current) >= RETINOL_LIMIT)
    return [['维生素A过多，请今天联系医生', 'Too much vitamin A: call your doctor today'], RETINOL];
  if (person.has('eatingDisorder'))
    return [
      ['今天也好好吃饭', 'Take care to eat well today, too'],
      [
        '不用盯着数字：下一餐按时吃，主食、蛋白质和蔬菜都要有，中间加一份点心。如果吃东西让你难受，和你的医生或信任的人说说。',
        'Don’t worry about the numbers: have your next meal on time, with grains, protein and vegetables, and a snack in between. If eating is hard for you, talk to your doctor or someone you trust.',
      ],
    ];
  return null;
}

/** Evaluates what has been eaten by this time: two figures, and what to do next. `context` describes the person. */
export function evaluateDay(
  nutrition: Nutrition,
  localTime: string,
  locale: Locale,
  context = '',
): Evaluation {
  const { status, recommendation } = judge(nutrition, localTime, locale, context);
  return { status, recommendation: adaptAdvice({ text: recommendation, known: context }, locale) };
}

function judge(nutrition: Nutrition, localTime: string, locale: Locale, context: string): Evaluation {
  const person = readPerson(context);
  const first = careFirst(nutrition, context, person);
  if (first) return { status: pick(first[0], locale), recommendation: pick(first[1], locale) };

  const inOunces = readsOunces(context);
  const share = shareOfDay(localTime);
  const say = (zh: string, en: string) => (locale === 'zh' ? zh : en);
  const two = (a: Watched, b: Watched) => {
    const [left, right] = [a, b].map((key) => versus(nutrition, key, { locale, inOunces }));
    return say(`${left}，${right}`, `${left} and ${right}`);
  };

  if (!amount(nutrition.calories?.current)) {
    const next =
      share < 0.5
        ? say(
            '早餐选一份蛋白质加全谷物，比如鸡蛋配燕麦，上午更有精神。',
            'Start with protein and whole grains, such as egg with oatmeal, to carry you through the morning.',
          )
        : say(
            '吃过的可以补记一下；还没吃的话，先来一份有主食、蛋白质和蔬菜的正餐。',
            'Add what you have eaten. If you have not eaten yet, start with a proper meal of grains, protein and vegetables.',
          );
    const figures = two('calories', person.has('limitsWater') ? 'fiber' : 'water');
    return {
      status: say('今天还没有记录食物', 'No food logged yet today'),
      recommendation: sentences([say(`目前${figures}。`, `So far: ${figures}.`), next], locale),
    };
  }

  const applies = ({ key, side, slack, who, unless }: Rule) => {
    if ((who && !who.some((trait) => person.has(trait))) || (unless && person.has(unless))) return false;
    const [current, target] = [amount(nutrition[key]?.current), amount(nutrition[key]?.target)];
    // A target of 0 means that there is no target, except for alcohol.
    if (!target) return key === 'alcohol' && current > 0;
    return side === 'over' ? current > target * (1 + slack) : current < target * (share - slack);
  };
  const found = RULES.filter(applies)
    .filter((rule, i, rules) => rules.findIndex(({ key }) => key === rule.key) === i)
    .slice(0, 2);
  const [worst, second] = found;
  if (!worst) {
    const figures = two('calories', 'protein');
    if (person.has('kidneys') || person.has('limitsWater'))
      return {
        status: say('今天的节奏不错', 'A good day so far'),
        recommendation: say(
          `到现在${figures}。蛋白质、钾和水都按医生给你定的量来，不用吃满、喝满。`,
          `You have had ${figures}. Stay within the protein, potassium and fluids your doctor has set; there is no need to use them up.`,
        ),
      };
    if (person.has('eatsEnough'))
      return {
        status: say('今天吃得不错', 'You are eating well today'),
        recommendation: say(
          `到现在${figures}。饿了就吃，每餐有菜有蛋白质，中间加一份点心。`,
          `You have had ${figures}. Eat when you are hungry: vegetables and protein at each meal, and a snack in between.`,
        ),
      };
    return {
      status: say('节奏很好，各项都在目标范围内', 'Right on track today'),
      recommendation: say(
        `到现在${figures}，比例合适。后面照这样吃，每餐有菜有蛋白质，再喝够水就好。`,
        `You have had ${figures}, which is right for this time of day. Keep it up: vegetables and protein at each meal, and enough water.`,
      ),
    };
  }

  const figures = two(worst.key, second?.key ?? (worst.key === 'calories' ? 'protein' : 'calories'));
  const own = person.has('kidneys') ? KIDNEY_STEPS : {};
  const eatsNow = found.some(
    ({ key, side, slack }) =>
      side === 'behind' &&
      (slack === HARDLY || (person.has('eatsEnough') && (key === 'calories' || key === 'protein'))),
  );
  const steps = found.map(({ key, side }) => {
    if (side === 'over' || share < 1)
      return (own[`${key} ${side}`] ?? STEPS[`${key} ${side}`])?.[locale] ?? '';
    if (!eatsNow) return TOMORROW[locale];
    return (person.has('kidneys') ? EAT_NOW_WITH_WEAK_KIDNEYS : EAT_NOW)[locale];
  });
  return {
    status: verdict(found, locale),
    recommendation: sentences(
      [say(`到现在${figures}。`, `You have had ${figures}.`), ...new Set(steps)],
      locale,
    ),
  };
}
