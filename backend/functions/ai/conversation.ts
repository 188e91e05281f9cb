import { adviceOn, analysisOf } from './analysis';
import { figure, pick, sentences, type Locale, type Two } from './locale';
import { fencedJson, namedMeal, type Meal } from './meal';
import { dayOf, reviewMeal } from './meal-review';

export interface Turn {
  role: string;
  content: string;
}

interface Topic {
  about: RegExp;
  says: Two;
}

/** The first topic that matches gives the answer, so the specific ones come first. */
const TOPICS: readonly Topic[] = [
  {
    // The app's own question when the user talks about the day's evaluation.
    about: /营养评价|the above review/i,
    says: [
      '下一餐选半盘蔬菜、一掌心的鱼或豆腐，再加小半碗粗粮，今天先避开甜饮和重口的汤。饭后散步二十分钟，血糖会更平稳。',
      'For your next meal take half a plate of vegetables, a palm of fish or tofu and a little whole grain, and leave sweet drinks and salty soups for today. A twenty-minute walk afterwards keeps your blood sugar steady.',
    ],
  },
  {
    about: /supplement|vitamin|magnesium|omega|补充剂|保健品|维生素|鱼油|镁/i,
    says: [
      '先看相互作用：在吃抗凝药、甲状腺药或抗生素的话，先问医生。维生素D和鱼油随餐，镁放在晚上，铁和钙错开两小时；剂型选温和好吸收的，比如甘氨酸镁，剂量别超过标签。',
      'First the interactions: if you take blood thinners, thyroid medicine or antibiotics, ask your doctor. Take vitamin D and fish oil with a meal, magnesium in the evening, and keep iron two hours apart from calcium. Choose gentle forms such as magnesium glycinate, and stay within the dose on the label.',
    ],
  },
  {
    about: /sleep|insomnia|tired|睡|失眠|熬夜|困|疲/i,
    says: [
      '想睡得好，晚餐在睡前三小时吃完，下午两点后不碰咖啡和浓茶。晚上饿了就喝杯温牛奶或吃半根香蕉。',
      'For better sleep, finish dinner three hours before bed and stop coffee by two in the afternoon. If you get hungry late, warm milk or half a banana is enough.',
    ],
  },
  {
    about: /blood sugar|glucose|sugar|sweet|diabet|血糖|糖|甜/i,
    says: [
      '控糖先从饮料下手，一杯甜饮常常就超过一天的添加糖上限。吃饭时先吃菜和蛋白质，最后吃主食，血糖会更平稳。',
      'Start with what you drink: one sweet drink often holds more added sugar than a whole day should. At meals, eat vegetables and protein first and starch last, and your blood sugar stays steadier.',
    ],
  },
  {
    about: /protein|muscle|蛋白|肌肉|增肌/i,
    says: [
      '蛋白质分到三餐最有效，每餐一掌心的鱼、肉、豆腐，或者两个鸡蛋。运动后一两小时内吃够，肌肉恢复得更好。',
      'Protein works best spread over three meals: a palm of fish, meat or tofu, or two eggs each time. After exercise, have some within an hour or two to help your muscles recover.',
    ],
  },
  {
    about: /salt|sodium|blood pressure|盐|钠|血压/i,
    says: [
      '盐大多藏在酱料、汤和加工食品里，少喝汤、少蘸酱，比炒菜少放盐更管用。提味可以用醋、柠檬和香料，多吃蔬菜对血压也有帮助。',
      'Most salt hides in sauces, soups and processed food, so cutting those does more than the salt shaker. Season with vinegar, lemon and herbs; more vegetables help your blood pressure as well.',
    ],
  },
  {
    about: /weight|fat loss|diet|slim|减肥|减重|体重|瘦|减脂/i,
    says: [
      '减重不用饿，每天少吃三到五百千卡、蛋白质和蔬菜吃够，就能稳稳地瘦。每周看平均体重，别被一两天的起伏影响。',
      'You need not go hungry to lose weight: 300 to 500 kcal less a day, with plenty of protein and vegetables, works steadily. Look at your weekly average rather than at single days.',
    ],
  },
  {
    about: /water|hydrat|drink|thirst|喝水|饮水|补水|口渴/i,
    says: [
      '多数人一天喝一点五到两升就够，分成小杯、每小时喝一点最好。尿液是淡黄色，说明喝得正好。',
      'Most people do well with one and a half to two litres a day, in small glasses spread over the hours. Pale yellow urine tells you that it is enough.',
    ],
  },
  {
    about: /exercise|workout|run|jog|gym|运动|跑步|健身|锻炼/i,
    says: [
      '运动前一小时吃点好消化的，比如一根香蕉；运动后补水，再吃一份蛋白质加主食。从每天快走三十分钟开始，比偶尔猛练更有用。',
      'An hour before exercise, eat something easy such as a banana; afterwards drink water and have protein with some starch. Thirty minutes of brisk walking a day does more than a rare hard session.',
    ],
  },
  {
    about: /breakfast|早餐|早饭/i,
    says: [
      '好的早餐有三样：蛋白质、全谷物和一份水果，比如鸡蛋、燕麦加苹果。这样到中午都不容易饿，也少想吃甜的。',
      'A good breakfast has three parts: protein, whole grain and fruit, such as egg, oatmeal and an apple. It keeps you full until noon and takes the edge off sweet cravings.',
    ],
  },
  {
    about: /dinner|lunch|supper|eat|meal|snack|hungry|晚餐|午餐|晚饭|午饭|吃什么|吃点|加餐|饿/i,
    says: [
      '可以这样搭配：半盘蔬菜，四分之一鱼、鸡肉或豆腐，四分之一粗粮。想加餐就选水果、无糖酸奶或一小把坚果。',
      'Try this plate: half vegetables, a quarter fish, chicken or tofu, and a quarter whole grain. For a snack, go for fruit, plain yogurt or a small handful of nuts.',
    ],
  },
  {
    about: /^\s*(hi|hello|hey|你好|您好|嗨|在吗)/i,
    says: [
      '你好，我在。告诉我你刚吃了什么，或者问我今天怎么吃更好。',
      'Hello, I am here. Tell me what you just ate, or ask me how to eat better today.',
    ],
  },
];

const OTHERWISE: Two = [
  '这个问题我先从饮食上给个建议：每餐有蔬菜、有蛋白质、主食选粗一点的，再喝够水。说说你今天吃了什么，我可以讲得更具体。',
  'Here is my view from the food side: vegetables and protein at every meal, whole grains where you can, and enough water. Tell me what you ate today and I can be more specific.',
];

const RECORDED = /recorded|已记录|just logged|already logged|刚记录了/i;

/** True when the conversation says that the app has logged the meal. A data block would log it again. */
function alreadyRecorded(meal: Meal, turns: Turn[], locale: Locale): boolean {
  const names = meal.foods.flatMap(({ food }) => food.names.flatMap((name) => [...name]));
  return turns
    .flatMap(({ content }) => content.split('\n'))
    .filter((line) => RECORDED.test(line))
    .some((line) => {
      const recorded = namedMeal(line, locale);
      return (
        recorded?.foods.some(({ food }) => food.names.some((name) => names.includes(name[0]))) ||
        line.includes(meal.name)
      );
    });
}

function dayLine(context: string, locale: Locale): string {
  const day = dayOf(context, 'Calories');
  if (!day) return '';
  const [had, target] = [figure(day.current, locale), figure(day.target, locale)];
  return locale === 'zh'
    ? `你今天到现在吃了${had}/${target}千卡。`
    : `You are at ${had} of ${target} kcal today.`;
}

/** Somebody who says how much water they drank. Most who speak of water ask about it. */
const DRANK_WATER = /\b(?:drank|had) .*(?:\d|\ban?\b|one|two|three|half).*water|喝[了过完].*水(?!.*[吗？?])/i;

/**
 * The nutritionist's reply. If the last message names a food, the reply describes it and contains its data;
 * else it answers by topic.
 */
export function converse(turns: Turn[], context: string, locale: Locale): string {
  const last = turns.findLast(({ role }) => role === 'user')?.content ?? '';
  const meal = namedMeal(last, locale);
  if (meal?.waterOnly && DRANK_WATER.test(last)) return analysisOf(meal, locale);
  if (meal && !meal.waterOnly) {
    if (alreadyRecorded(meal, turns, locale))
      return reviewMeal(JSON.stringify(meal.nutrition), context, locale);
    const { calories, protein } = meal.nutrition;
    const [kcal, grams] = [figure(calories, locale), figure(protein, locale)];
    const figures =
      locale === 'zh'
        ? `${meal.name}，${meal.portion}，大约${kcal}千卡，蛋白质${grams}克。`
        : `${meal.name}, ${meal.portion}: roughly ${kcal} kcal with ${grams} g of protein.`;
    return `${sentences([figures, adviceOn(meal, locale)], locale)}\n\n${fencedJson(meal)}`;
  }
  const topic = TOPICS.find(({ about }) => about.test(last));
  return sentences([dayLine(context, locale), pick(topic?.says ?? OTHERWISE, locale)], locale);
}
