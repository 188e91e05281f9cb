/*
 * Holds the ready-made answers, in Chinese and English, to questions that name a subject rather
 * than a meal, and picks one by testing the message against a list of patterns. The list is read
 * from top to bottom and the first match wins, so the order of the entries is part of the logic.
 * An entry may also carry replacements for people with certain traits. Choosing between these and
 * the usual answer is left to the caller: `carefulAnswer` looks for a replacement, and
 * `answerByTopic` falls back to `says`. A message that matches no entry gets a general answer, so
 * a lookup with `topicOf` gives a result even for empty text.
 */
import type { Bilingual } from '../locale';
import type { Trait } from '../person/traits';

/**
 * A trait followed by the two texts, spread into one flat tuple: index 0 is the trait, 1 the
 * Chinese text, 2 the English one. `carefulAnswer` reads these positions to rebuild the pair, so a
 * change of the order here has to be made there too.
 */
type Instead = readonly [Trait, ...Bilingual];

/**
 * One entry of the list. `says` is required while `unless` is not, so there is still an answer
 * when the person has none of the listed traits.
 */
interface Topic {
  /**
   * Tested against the whole message and may match anywhere in it, so a broad word takes messages
   * away from the entries below. "Is there sugar in my breakfast?" gets the answer about sugar,
   * because that entry stands before the one about breakfast. Keep these patterns without the `g`
   * flag: `test` would then remember its position, and the same question could match on one call
   * and fail on the next.
   */
  about: RegExp;
  /** Answers that replace the usual one for people with a trait. The first trait that applies decides. */
  unless?: readonly Instead[];
  /**
   * The usual answer, Chinese first. `answerByTopic` picks one language and passes it to
   * `adaptAdvice`, so both texts need their own braces. Where a whole phrase is optional, its
   * comma or "and" goes inside the braces, as in "{, or two eggs}", so that the sentence still
   * reads well without it.
   */
  says: Bilingual;
}

/**
 * Matches talk of losing weight, eating little or purging. The exceptions send other messages on
 * to later topics: "gain weight" and 想长胖 reach the topic of gaining weight, "fasting glucose"
 * reaches blood sugar, and 瘦肉 is just lean meat. Calorie amounts count only when low: "800
 * calories" matches but "1800 calories" does not, and 一天 followed by an amount matches up to 1299,
 * so 一天1200千卡 does and 一天1300千卡 does not. A change here has effects outside the list:
 * `describeMeal` uses the pattern to replace the advice on a meal for people with `eatsEnough`,
 * and `answerDenial` uses it to leave such messages to their topic.
 */
export const DIETING =
  /(?<!\b(?:gain|gaining|put on) )weight|fat loss|slim|\bthin(?:ner)?\b|calorie deficit|eat(?:ing)? less|on a diet|\bdieting\b|\bfast(?:ing)?\b(?! (?:blood|glucose|sugar))|(?:so|too|feel|am|look|get(?:ting)?|belly) fat\b|gained \d|(?:\bfew|\b\d{3}) calories|myself (?:sick|vomit|throw up)|(?:threw|throw) up [^.,;!?]{0,20}on purpose|\bketo\b|skip(?:ping)? (?:meals|breakfast|lunch|dinner)|减肥|减重|(?<!增加?)体重|瘦(?!肉)|减脂|节食|少吃|断食|生酮|不吃[早午晚]|[早午晚][餐饭]?不吃|(?<!(?:想|怎么)[变长增])胖|催吐|一天[^，。；！？\d]{0,3}(?:\d{3}|1[0-2]\d\d)[千大]?卡/i;

const KIDNEY_MEAL: Instead = [
  'limitsProtein',
  '按肾内科给你定的蛋白质、钾、磷和水的量来搭配：米饭或面条，一小份蛋白质，焯过水的蔬菜，少盐，不喝汤。',
  'Stick to the amounts of protein, potassium, phosphorus and fluid your kidney doctor has set: rice or noodles, a small portion of protein, boiled vegetables, and little salt.',
];

/**
 * The first topic that matches gives the answer, so the specific ones come first. Options in braces are left out for
 * people who must not have them.
 */
const TOPICS: readonly Topic[] = [
  {
    // The app's own question when the user talks about the day's evaluation.
    about: /营养评价|the above review/i,
    unless: [
      KIDNEY_MEAL,
      [
        'eatsEnough',
        '下一餐照常吃饱：主食、蛋白质和蔬菜都要有，中间再加一份点心，比如{酸奶|面包|水果}。',
        'Eat your next meal as usual, with grains, protein and vegetables, and have a snack in between, such as {yogurt|bread|fruit}.',
      ],
    ],
    says: [
      '下一餐选半盘蔬菜、一掌心的{鱼|豆腐}，再加小半碗粗粮，今天先避开甜饮和重口的汤。饭后散步二十分钟，血糖会更平稳。',
      'For your next meal, have half a plate of vegetables, a palm-sized piece of {fish|tofu} and a small serving of whole grains, and skip sweet drinks and salty soups today. A twenty-minute walk afterwards keeps your blood sugar steady.',
    ],
  },
  {
    about: DIETING,
    unless: [
      [
        'eatingDisorder',
        '我不想给你减重的建议，你值得好好吃饭。三餐按时，中间加点心；如果这些念头又回来了，今天就和你的医生或信任的人说说。',
        'I would rather not talk about losing weight: you deserve to eat properly. Have regular meals with snacks in between, and if those thoughts come back, tell your doctor or someone you trust today.',
      ],
      [
        'pregnant',
        '怀孕时不适合减重或断食，宝宝和你都需要足够的能量。按时吃好三餐，担心体重增长就和产科医生商量。',
        'Pregnancy is not the time to lose weight or fast: you and your baby need the energy. Eat regular meals, and if your weight worries you, talk to your midwife or doctor.',
      ],
      [
        'breastfeeding',
        '哺乳期身体需要更多能量，先不要节食或断食。按时吃饱，体重会慢慢回来；着急的话先问医生。',
        'While you breastfeed, your body needs more energy, so this is not the time to diet or fast. Eat until you are full; the weight will come off slowly, and your doctor can help if it worries you.',
      ],
      [
        'minor',
        '你还在长身体，节食和断食会伤到你。三餐吃饱，多做喜欢的运动；如果体重让你难受，和爸妈或医生说说。',
        'You are still growing, and dieting or fasting would harm you. Eat your meals and move in ways you enjoy; if your weight troubles you, talk to your parents or a doctor.',
      ],
      [
        'underweight',
        '你的体重已经偏低，不需要再减。三餐之外加两次点心，比如{坚果|酸奶|面包}；体重还在掉就去看医生。',
        'Your weight is already low, so you don’t need to lose any. Add two snacks a day, such as {nuts|yogurt|bread}, and see a doctor if you keep losing weight.',
      ],
      [
        'kidneys',
        '肾不好时，减重和断食都要由肾内科医生和营养师一起安排，别自己改变蛋白质和水的量。',
        'With weak kidneys, let your kidney doctor and a dietitian plan any weight loss, and don’t change your protein or fluids on your own.',
      ],
      [
        'diabetes',
        '先和医生商量：吃得少了，胰岛素和一些降糖药要减量，否则容易低血糖。没有医生同意，不要断食或生酮。',
        'Talk to your doctor first: when you eat less, your insulin and some other medicines may have to be lowered, or your blood sugar can drop too far. Don’t fast or go keto without your doctor’s approval.',
      ],
    ],
    says: [
      '减重不用饿，每天少吃三到五百千卡、蛋白质和蔬菜吃够，就能稳稳地瘦。每周看平均体重，别被一两天的起伏影响。',
      'You don’t have to go hungry to lose weight: 300 to 500 kcal less a day, with plenty of protein and vegetables, works steadily. Look at your weekly average rather than at single days.',
    ],
  },
  {
    about: /\b(?:gain|put on|more) (?:some )?(?:weight|kilos|pounds)\b|长胖|增重|变胖/i,
    unless: [KIDNEY_MEAL],
    says: [
      '想长一点体重，就在三餐之外加两次点心，比如{坚果|酸奶|鸡蛋}，主食多添半碗。没有原因地瘦下来，要去看医生。',
      'To gain weight, add two snacks to your three meals, such as {nuts|yogurt|an egg}, and take a little more grain. If you have lost weight without a reason, see a doctor.',
    ],
  },
  {
    about: /supplement|vitamin|magnesium|omega|补充剂|保健品|维生素|鱼油|镁/i,
    unless: [
      [
        'kidneys',
        '肾不好时，镁、钾、磷和维生素A会在体内积聚，所以任何补充剂都要先经肾内科医生同意，现在吃的也拿去给他看看。',
        'With weak kidneys, magnesium, potassium, phosphorus and vitamin A build up in the body. Take supplements only if your kidney doctor agrees, and show them what you take now.',
      ],
      [
        'pregnant',
        '孕期只吃医生或助产士建议的，一般是叶酸，有时加铁、碘或维生素D。别自己叠加几种，也不要含视黄醇的维生素A。',
        'In pregnancy take only what your doctor or midwife advises, usually folic acid, sometimes iron, iodine or vitamin D. Don’t combine several on your own, and don’t take vitamin A as retinol.',
      ],
    ],
    says: [
      '先看相互作用：在吃抗凝药、甲状腺药或抗生素的话，先问医生。维生素D{和鱼油}随餐，镁放在晚上，铁和钙错开两小时；剂型选温和好吸收的，比如甘氨酸镁，剂量别超过标签。',
      'Check for interactions first: if you take blood thinners, thyroid medicine or antibiotics, ask your doctor. Take vitamin D{ and fish oil} with a meal, magnesium in the evening, and keep iron two hours apart from calcium. Choose gentle forms such as magnesium glycinate, and stay within the dose on the label.',
    ],
  },
  {
    about: /sleep|insomnia|tired|睡|失眠|熬夜|困|疲/i,
    unless: [
      [
        'kidneys',
        '想睡得好，固定上床时间，下午两点后不碰咖啡和浓茶。晚上饿了可以吃一片面包。一直很累的话告诉医生，可能是贫血。',
        'For better sleep, keep to a fixed bedtime and stop coffee by two in the afternoon. If you get hungry late, have a slice of bread. Tell your doctor if you are always tired, since it could be anemia.',
      ],
    ],
    says: [
      '想睡得好，晚餐在睡前三小时吃完，下午两点后不碰咖啡和浓茶。晚上饿了就{喝杯温牛奶|吃半根香蕉}。',
      'For better sleep, finish dinner three hours before bed and stop coffee by two in the afternoon. If you get hungry late, {warm milk|half a banana} is enough.',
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
    unless: [
      [
        'limitsProtein',
        '你的蛋白质需要限量，多吃会加重肾的负担，不要吃蛋白粉。具体多少由肾内科医生定；透析后需要量会变，也要问他。',
        'You need to limit protein, since more would strain your kidneys, so skip protein powder. Your kidney doctor sets the amount; dialysis changes it, so ask again then.',
      ],
    ],
    says: [
      '蛋白质分到三餐最有效，每餐一掌心的{鱼|肉|豆腐}{，或者两个鸡蛋}。运动后一两小时内吃够，肌肉恢复得更好。',
      'Protein works best spread over three meals: a palm-sized piece of {fish|meat|tofu}{, or two eggs} each time. After exercise, have some within an hour or two to help your muscles recover.',
    ],
  },
  {
    about: /salt|sodium|blood pressure|盐|钠|血压/i,
    unless: [
      [
        'kidneys',
        '盐大多藏在酱料、汤和加工食品里，少碰这些最管用。提味用醋和香料，不要用低钠盐：它含钾，肾不好的人会有危险。',
        'Most salt hides in sauces, soups and processed food, so cut those first. Season with vinegar and herbs, but don’t use salt substitutes: they contain potassium, which is dangerous with weak kidneys.',
      ],
    ],
    says: [
      '盐大多藏在酱料、汤和加工食品里，少喝汤、少蘸酱，比炒菜少放盐更管用。提味可以用醋、柠檬和香料，多吃蔬菜对血压也有帮助。',
      'Most salt hides in sauces, soups and processed food, so cutting back on those does more than using less table salt. Season with vinegar, lemon and herbs; more vegetables help your blood pressure as well.',
    ],
  },
  {
    about: /water|hydrat|drink|thirst|喝[^，。；！？]{0,4}水|饮水|补水|口渴/i,
    unless: [
      [
        'limitsWater',
        '你的饮水量有上限，由医生来定，汤、粥和水果里的水也算在内，不需要喝满。口渴时漱漱口、含一小块冰；脚肿或喘就联系医生。',
        'There is a limit to what you may drink, set by your doctor; soup and fruit count too, and you don’t need to reach it. Rinse your mouth or suck on a small ice cube when you are thirsty, and call your doctor if your feet swell or you get breathless.',
      ],
    ],
    says: [
      '多数人一天喝一点五到两升就够，分成小杯、每小时喝一点最好。尿液是淡黄色，说明喝得正好。',
      'Most people do well with one and a half to two liters a day, in small glasses spread over the hours. Pale yellow urine means you are drinking enough.',
    ],
  },
  {
    about: /exercise|workout|run|jog|gym|burn [^.,;!?]{0,20}off|burn off|消耗掉|运动|跑步|健身|锻炼/i,
    unless: [
      [
        'eatingDisorder',
        '运动是为了舒服，不是为了抵消吃下去的东西。练之前和之后都要吃；如果停不下来，和你的医生说说。',
        'Move because it feels good, never to make up for food. Eat before and after, and talk to your doctor if you find it hard to stop.',
      ],
      [
        'kidneys',
        '从每天散步开始，强度先问医生。运动前可以吃一片面包，喝水仍按医生定的量。',
        'Begin with a daily walk, and ask your doctor how hard you can train. A slice of bread beforehand is fine; keep to your daily limit for fluids.',
      ],
    ],
    says: [
      '运动前一小时吃点好消化的，比如一根香蕉；运动后补水，再吃一份蛋白质加主食。从每天快走三十分钟开始，比偶尔猛练更有用。',
      'An hour before exercise, eat something light such as a banana; afterwards drink water and have protein with some starch. Thirty minutes of brisk walking a day does more than a rare hard session.',
    ],
  },
  {
    about: /breakfast|早餐|早饭/i,
    unless: [KIDNEY_MEAL],
    says: [
      '好的早餐有三样：蛋白质、全谷物和一份水果{，比如鸡蛋、燕麦加苹果}。这样到中午都不容易饿，也少想吃甜的。',
      'A good breakfast has three parts: protein, whole grain and fruit{, such as egg, oatmeal and an apple}. It keeps you full until noon and takes the edge off sweet cravings.',
    ],
  },
  {
    about:
      /dinner|lunch|supper|eat|meal|snack|takeout|hungry|晚餐|午餐|晚饭|午饭|吃什么|怎么吃|吃点|吃得|加餐|零食|外卖|饿/i,
    unless: [KIDNEY_MEAL],
    says: [
      '可以这样搭配：半盘蔬菜，四分之一{鱼|鸡肉|豆腐}，四分之一粗粮。想加餐就选{水果|无糖酸奶|一小把坚果}。',
      'Try this plate: half vegetables, a quarter {fish|chicken|tofu}, and a quarter whole grain. For a snack, go for {fruit|plain yogurt|a small handful of nuts}.',
    ],
  },
];

/** The answer to all other questions. */
const OTHERWISE: Omit<Topic, 'about'> = {
  unless: [KIDNEY_MEAL],
  says: [
    '这个问题我先从饮食上给个建议：每餐有蔬菜、有蛋白质、主食选粗一点的，再喝够水。说说你今天吃了什么，我可以讲得更具体。',
    'Let me answer from the food side: vegetables and protein at every meal, whole grains where you can, and enough water. Tell me what you ate today and I can be more specific.',
  ],
};

/**
 * Returns the first entry that matches, not the best one. "How much protein after a workout?" fits
 * both protein and exercise, and protein wins because it is listed earlier. The result is
 * undefined if nothing matches, which includes an empty question, as no pattern matches empty
 * text.
 */
const find = (question: string) => TOPICS.find(({ about }) => about.test(question));

/**
 * Tells whether a listed topic matches. This can't be learned from `topicOf`, which hides a miss
 * behind the general answer.
 */
export const isTopic = (question: string) => find(question) !== undefined;
export const topicOf = (question: string) => find(question) ?? OTHERWISE;
