/*
 * Compares what somebody has eaten and drunk so far with the day's targets, and words the result
 * in Chinese or English. The local time becomes the share of the day's food to expect by now, and
 * `RULES` is tested against it in order of importance, keeping two findings at most. These
 * findings choose the figures to quote, the status line and the advice from `STEPS`. A day without
 * calories and a day without findings leave early with their own texts.
 */
import { capital, figure, ounces, sentences, type Locale } from './locale';

/**
 * Both numbers must be in the same unit, as one is divided by the other. Null counts as 0, and a
 * target of 0 switches off the rules for that nutrient.
 */
export interface Intake {
  current: number | null;
  target: number | null;
}

export interface Evaluation {
  status: string;
  recommendation: string;
}

/**
 * These strings are also the keys looked up in the nutrition data and the first half of the keys
 * of `STEPS`. A new one must be added to `NAMES`, but the compiler does not ask for its step.
 */
type Watched = 'calories' | 'protein' | 'fiber' | 'water' | 'sodium' | 'addedSugars';

const NAMES: Record<Watched, { zh: string; en: string; unit: { zh: string; en: string } }> = {
  calories: { zh: '热量', en: 'energy', unit: { zh: '千卡', en: 'kcal' } },
  protein: { zh: '蛋白质', en: 'protein', unit: { zh: '克', en: 'g' } },
  fiber: { zh: '膳食纤维', en: 'fiber', unit: { zh: '克', en: 'g' } },
  water: { zh: '饮水', en: 'water', unit: { zh: '毫升', en: 'ml' } },
  sodium: { zh: '钠', en: 'sodium', unit: { zh: '毫克', en: 'mg' } },
  addedSugars: { zh: '添加糖', en: 'added sugar', unit: { zh: '克', en: 'g' } },
};

/**
 * "Over" is measured against the whole day's target at any hour, "behind" only against the share
 * expected by now.
 */
type Side = 'over' | 'behind';

/** What to do for the rest of the day, for each finding. */
const STEPS: Partial<Record<`${Watched} ${Side}`, { zh: string; en: string }>> = {
  'calories over': {
    zh: '接下来选清淡的：一份蔬菜加一点瘦肉或豆腐，主食减半。',
    en: 'Keep the rest of the day light: vegetables with a little lean protein, and half the usual starch.',
  },
  'calories behind': {
    zh: '别跳过下一餐，主食、蛋白质和蔬菜都要有，吃够才有精神。',
    en: 'Do not skip your next meal: some grain, protein and vegetables will keep your energy up.',
  },
  'protein behind': {
    zh: '下一餐加一份鱼、鸡胸肉或豆腐，差距就能补上大半。',
    en: 'Fish, chicken or tofu with vegetables at your next meal would close most of the gap.',
  },
  'fiber behind': {
    zh: '加一大份绿叶菜，或者来一个带皮的苹果。',
    en: 'Add a large serving of greens, or an apple with its skin.',
  },
  'water behind': {
    zh: '每小时喝一杯水，分次喝更容易补上。',
    en: 'A glass of water every hour brings you back on course.',
  },
  'sodium over': {
    zh: '今天余下的饭菜少盐少酱，用醋、柠檬和香料来提味。',
    en: 'Go easy on salt and sauces for the rest of the day, and season with vinegar, lemon and herbs.',
  },
  'addedSugars over': {
    zh: '甜饮和甜点今天先到这里，想吃甜的就选水果。',
    en: 'Leave sweet drinks and desserts for today; fruit is the better sweet.',
  },
};

interface Rule {
  key: Watched;
  side: Side;
  /** The share of the target by which the amount may be over or behind before it is mentioned. */
  slack: number;
}

/** The most important first. */
const RULES: readonly Rule[] = [
  { key: 'calories', side: 'over', slack: 0.08 },
  { key: 'sodium', side: 'over', slack: 0 },
  { key: 'addedSugars', side: 'over', slack: 0 },
  { key: 'protein', side: 'behind', slack: 0.15 },
  { key: 'water', side: 'behind', slack: 0.2 },
  { key: 'fiber', side: 'behind', slack: 0.2 },
  { key: 'calories', side: 'behind', slack: 0.3 },
];

/**
 * The expected share rises evenly from 0 at this hour to 1 at `LAST_MEAL`: at 13:30 it is (13.5 -
 * 7) / 13 = 0.5.
 */
const FIRST_MEAL = 7;
const LAST_MEAL = 20;

/** The share of a day's food that people have usually eaten by this time ("YYYY-MM-DD HH:mm"). */
function shareOfDay(localTime: string): number {
  // A text without a time counts as noon, which gives a share of 5 / 13, or about 0.38.
  const [, hours, minutes] = / (\d{1,2}):(\d{2})/.exec(localTime) ?? ['', '12', '0'];
  const hour = Number(hours) + Number(minutes) / 60;
  // Before 7:00 the share stays 0, so nothing can be behind. From 20:00 it is exactly 1, which
  // `evaluateDay` tests for.
  return Math.min(1, Math.max(0, (hour - FIRST_MEAL) / (LAST_MEAL - FIRST_MEAL)));
}

type Nutrition = Partial<Record<string, Partial<Intake>>>;

/**
 * Null, undefined, NaN and negative numbers all become 0, so the callers can divide and compare
 * without checks of their own.
 */
const amount = (value: number | null | undefined) => Math.max(0, Number(value) || 0);

interface Words {
  locale: Locale;
  /** For water, in place of millilitres */
  inOunces: boolean;
}

/** "38 of 75 g protein", or "80 g protein (target 75)" when the target is exceeded. */
function versus(nutrition: Nutrition, key: Watched, { locale, inOunces }: Words): string {
  const [current, target] = [amount(nutrition[key]?.current), amount(nutrition[key]?.target)];
  const changed = key === 'water' && inOunces;
  // Only the displayed figures are converted. The comparison with the target below still uses the
  // original values.
  const [had, aim] = [current, target].map((value) => figure(changed ? ounces(value) : value, locale));
  const { zh, en } = NAMES[key];
  const unit = changed ? { zh: '盎司', en: 'oz' } : NAMES[key].unit;
  if (locale === 'zh') return `${zh}${had}/${aim}${unit.zh}`;
  const what = key === 'calories' ? unit.en : `${unit.en} ${en}`;
  return current > target ? `${had} ${what} (target ${aim})` : `${had} of ${aim} ${what}`;
}

/**
 * Needs at least one finding. With a single one it may say that the rest is fine, because a second
 * match would have been passed in too. Two on the same side are joined, as in "Energy is over
 * target, sodium too".
 */
function verdict([first, second]: Rule[], locale: Locale): string {
  const name = ({ key }: Rule) => NAMES[key][locale];
  if (locale === 'zh') {
    const is = (side: Side) => (side === 'over' ? '已超目标' : '还差一些');
    const head = `${name(first)}${is(first.side)}`;
    if (!second) return `${head}，其他都正常`;
    return `${head}，${name(second)}${second.side === first.side ? '也是' : is(second.side)}`;
  }
  const is = (side: Side) => (side === 'over' ? 'is over target' : 'is behind');
  const head = `${capital(name(first))} ${is(first.side)}`;
  if (!second) return `${head}, the rest is on track`;
  return `${head}, ${name(second)} ${second.side === first.side ? 'too' : is(second.side)}`;
}

/** Evaluates what has been eaten by this time: two figures, and what to do next. */
export function evaluateDay(
  nutrition: Nutrition,
  localTime: string,
  locale: Locale,
  inOunces = false,
): Evaluation {
  const share = shareOfDay(localTime);
  const say = (zh: string, en: string) => (locale === 'zh' ? zh : en);
  const two = (a: Watched, b: Watched) => {
    const [left, right] = [a, b].map((key) => versus(nutrition, key, { locale, inOunces }));
    return say(`${left}，${right}`, `${left} and ${right}`);
  };

  // This must come before the rules. At 8:00 the share is about 0.08, less than the slack of any
  // "behind" rule, so an empty log would otherwise be praised as on track.
  if (!amount(nutrition.calories?.current)) {
    const next =
      share < 0.5
        ? say(
            '早餐选一份蛋白质加全谷物，比如鸡蛋配燕麦，上午更有精神。',
            'Start with protein and whole grains, such as egg with oatmeal, to carry you through the morning.',
          )
        : say(
            '吃过的可以补记一下；还没吃的话，先来一份有主食、蛋白质和蔬菜的正餐。',
            'Add what you have eaten; if you have not, start with a proper meal of grain, protein and vegetables.',
          );
    const figures = two('calories', 'water');
    return {
      status: say('今天还没有记录食物', 'Nothing to eat logged yet today'),
      recommendation: sentences([say(`目前${figures}。`, `So far it is ${figures}.`), next], locale),
    };
  }

  // Filtering keeps the order of `RULES`, so the cut to two drops the least important. At 13:30,
  // 25 of 75 g protein is a ratio of 0.33, below 0.5 - 0.15, and counts as behind; 27 g gives 0.36
  // and does not.
  const found = RULES.filter(({ key, side, slack }) => {
    const target = amount(nutrition[key]?.target);
    // Without a target this is Infinity or NaN; the check for `target > 0` below discards it.
    const ratio = amount(nutrition[key]?.current) / target;
    return target > 0 && (side === 'over' ? ratio > 1 + slack : ratio < share - slack);
  }).slice(0, 2);
  const [first, second] = found;
  if (!first) {
    const figures = two('calories', 'protein');
    return {
      status: say('节奏很好，各项都在目标范围内', 'Right on track today'),
      recommendation: say(
        `到现在${figures}，比例合适。后面照这样吃，每餐有菜有蛋白质，再喝够水就好。`,
        `You have had ${figures}, which fits the hour. Carry on like this: vegetables and protein at each meal, and enough water.`,
      ),
    };
  }

  // A single finding is paired with calories, or with protein if it is about calories itself, so
  // the same figure is not quoted twice.
  const figures = two(first.key, second?.key ?? (first.key === 'calories' ? 'protein' : 'calories'));
  const steps = found.map(({ key, side }) =>
    side === 'behind' && share === 1
      ? say(
          '时间不早了，不用硬补，明天从早餐开始安排就好。',
          'It is late, so do not force the rest; plan for it from breakfast tomorrow.',
        )
      : (STEPS[`${key} ${side}`]?.[locale] ?? ''),
  );
  // After 20:00 two "behind" findings produce the same sentence about tomorrow; the Set keeps it
  // once and leaves the order of the steps unchanged.
  return {
    status: verdict(found, locale),
    recommendation: sentences(
      [say(`到现在${figures}。`, `You have had ${figures}.`), ...new Set(steps)],
      locale,
    ),
  };
}
