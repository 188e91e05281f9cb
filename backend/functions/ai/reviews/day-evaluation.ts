/*
 * Turns a day's intake and targets into a short status and a recommendation. `evaluateDay` lets
 * `judge` do this and then adapts the recommendation to the person. `judge` reads the person's
 * traits from the context and tries its cases in order: urgent care, nothing logged, findings from
 * the rules, and a day on track. The rules compare amounts with the target, or with the share of
 * it expected by this time; at most two findings shape the status, the figures and the next steps.
 */
import {
  capital,
  figure,
  ounces,
  pick,
  readsOunces,
  sentences,
  type Bilingual,
  type Locale,
} from '../locale';
import { RETINOL, RETINOL_LIMIT, TOO_MUCH_WATER, WATER_LIMIT } from '../person/cautions';
import { LOW_SUGAR, lowSugarIn } from '../person/emergencies';
import { adaptAdvice } from '../person/suitable-advice';
import { readPerson, type Person, type Trait } from '../person/traits';
import { lateStep, stepFor, type Side, type Watched } from './day-steps';

export interface Intake {
  current: number | null;
  target: number | null;
}

export interface Evaluation {
  status: string;
  recommendation: string;
}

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
  // The time has to follow a space. Without one, noon is assumed, which gives 5/13 or about 0.38.
  const [, hours, minutes] = / (\d{1,2}):(\d{2})/.exec(localTime) ?? ['', '12', '0'];
  const hour = Number(hours) + Number(minutes) / 60;
  // The share grows evenly from 0 at 7:00 to 1 at 20:00 and stays within these limits outside
  // them. At 16:10 it is 9.17/13, about 0.705.
  return Math.min(1, Math.max(0, (hour - FIRST_MEAL) / (LAST_MEAL - FIRST_MEAL)));
}

type Nutrition = Partial<Record<string, Partial<Intake>>>;

/**
 * Null, missing, negative and non-numeric values all become 0, so the comparisons below never meet
 * NaN.
 */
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
  // Water is converted before it is formatted, and both numbers are converted, so they stay
  // comparable.
  const [had, aim] = [current, target].map((value) => figure(changed ? ounces(value) : value, locale));
  const { zh, en } = NAMES[key];
  const unit = changed ? { zh: '盎司', en: 'oz' } : NAMES[key].unit;
  if (locale === 'zh') return `${zh}${had}/${aim}${unit.zh}`;
  // Calories are named by their unit alone: "kcal", not "kcal calories".
  const what = key === 'calories' ? unit.en : `${unit.en} ${en}`;
  return current > target ? `${had} ${what} (target ${aim})` : `${had} of ${aim} ${what}`;
}

/**
 * Puts one or two findings into words; the list must not be empty. Two on the same side share a
 * phrase, as in "Protein and fiber are behind". Opposite sides are contrasted, as in "Sodium is
 * over target, but fiber is behind".
 */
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
  // With a single finding the left side is undefined and never equal, so the code goes on to the
  // form for one.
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
  // The order is the priority: the first case that applies is the one returned.
  if (lowSugarIn(context)) return [['先处理低血糖', 'Low blood sugar comes first'], LOW_SUGAR];
  const water = amount(nutrition.water?.current);
  // Both conditions must hold. With a target of 2000 ml, the intake must reach the limit and also
  // be more than 3000 ml. Without a target, the limit alone decides.
  if (water >= WATER_LIMIT && water > amount(nutrition.water?.target) * 1.5)
    return [['水喝得太多了，先停一停', 'Too much water: stop drinking for now'], TOO_MUCH_WATER];
  if (person.has('pregnant') && amount(nutrition.vitaminA?.current) >= RETINOL_LIMIT)
    return [['维生素A过多，请今天联系医生', 'Too much vitamin A: call your doctor today'], RETINOL];
  // This answer contains no figures, and returning it here keeps the rules from judging the
  // amounts.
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
  // Only the recommendation is adapted; the status stays as `judge` gave it.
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

  // This has to come before the rules, where 0 kcal late in the day would count as far behind. The
  // advice changes at a share of 0.5, which is 13:30.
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
    // For somebody who has to limit water, fiber takes its place, so that the text does not hold
    // up an amount still to be drunk.
    const figures = two('calories', person.has('limitsWater') ? 'fiber' : 'water');
    return {
      status: say('今天还没有记录食物', 'No food logged yet today'),
      recommendation: sentences([say(`目前${figures}。`, `So far: ${figures}.`), next], locale),
    };
  }

  // One matching trait in `who` is enough, while the trait in `unless` rules a person out.
  const applies = ({ key, side, slack, who, unless }: Rule) => {
    if ((who && !who.some((trait) => person.has(trait))) || (unless && person.has(unless))) return false;
    const [current, target] = [amount(nutrition[key]?.current), amount(nutrition[key]?.target)];
    // A target of 0 means that there is no target, except for alcohol.
    if (!target) return key === 'alcohol' && current > 0;
    // Too much is measured against the whole day's target, too little against the share expected
    // by now. At 16:10, protein with a target of 75 g is behind below 75 × (0.705 − 0.15), about
    // 41.6 g. While the share is no larger than the slack, nothing can be behind, so the rule with
    // `HARDLY` cannot apply before 13:30.
    return side === 'over' ? current > target * (1 + slack) : current < target * (share - slack);
  };
  // Calories can match several rules; the first is kept. At 20:00, 600 of 2000 kcal fits both the
  // slack of 0.5 and that of 0.3, and keeping the former lets `shouldEat` see that hardly anything
  // was eaten.
  const found = RULES.filter(applies)
    .filter((rule, i, rules) => rules.findIndex(({ key }) => key === rule.key) === i)
    .slice(0, 2);
  const [worst, second] = found;
  if (!worst) {
    const figures = two('calories', 'protein');
    // This comes before the general praise, which recommends enough water and would contradict a
    // limit. It also goes first for somebody who has the `eatsEnough` trait as well.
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

  // A single finding still gets a second figure: calories, or protein when the finding is calories
  // itself.
  const figures = two(worst.key, second?.key ?? (worst.key === 'calories' ? 'protein' : 'calories'));
  // Tells `lateStep` whether the person should still eat in the evening: after hardly eating, or
  // when somebody with the `eatsEnough` trait is behind on calories or protein.
  const shouldEat = found.some(
    ({ key, side, slack }) =>
      side === 'behind' &&
      (slack === HARDLY || (person.has('eatsEnough') && (key === 'calories' || key === 'protein'))),
  );
  // From 20:00 the share is 1, and what is behind gets the late step instead of its own. Two such
  // findings ask for it with the same arguments, and the `Set` below drops a step that is
  // repeated. Being over target gets its usual step at any hour.
  const steps = found.map(({ key, side }) =>
    side === 'over' || share < 1
      ? stepFor(`${key} ${side}`, person, locale)
      : lateStep(shouldEat, person, locale),
  );
  return {
    status: verdict(found, locale),
    recommendation: sentences(
      [say(`到现在${figures}。`, `You have had ${figures}.`), ...new Set(steps)],
      locale,
    ),
  };
}
