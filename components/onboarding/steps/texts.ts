/**
 * Holds the Chinese and English words for most onboarding pages, one table per page or shared
 * control. Components pass a table to `useTexts` and read plain strings from it by key. Words in
 * braces, such as `{count}`, are placeholders: they must be spelled the same in both languages and
 * be filled in before the text is shown. Numbers and formulas written out in a text do not follow
 * the calculations, so both have to be changed together. Some texts, like `aboutOtherBody` here,
 * contain line breaks that structure them.
 */
export const genderTexts = {
  title: { zh: '你的性别是？', en: "What's your gender?" },
  subtitle: { zh: '用于更精准的营养和代谢计算', en: 'Used for metabolic and nutrition calculations' },
  male: { zh: '男', en: 'Male' },
  female: { zh: '女', en: 'Female' },
  other: { zh: '其他', en: 'Other' },
  aboutOther: { zh: '关于「其他」的计算方式', en: "How we calculate for 'Other'" },
  aboutOtherBody: {
    zh: '我们尊重你的选择，同时保证建议准确：\n• BMI：与性别无关，所有人使用同一公式。\n• BMR（基础代谢）：取 Mifflin-St Jeor 公式男女参考值的中间值；如有 Apple Health 的体脂数据，则改用与性别无关、以瘦体重计算的 Katch-McArdle 公式。\n• 其他目标（维生素、矿物质）：取男女参考摄入量的中间值。\n通常误差低于 4%，不影响日常营养管理。想更精确，可在 Apple Health 中记录体脂率。',
    en: 'We respect your choice and keep the guidance accurate:\n• BMI: does not depend on sex. One formula for everyone.\n• BMR (basal metabolism): the midpoint of the male and female values of the Mifflin-St Jeor formula. With body-fat data from Apple Health, we use the sex-neutral Katch-McArdle formula, based on lean body mass.\n• Other targets (vitamins, minerals): the midpoint of the male and female reference intakes.\nThe typical error stays under 4% and does not affect daily nutrition management. To be more precise, log your body-fat percentage in Apple Health.',
  },
  duration: {
    zh: '全部设置过程约 3–5 分钟，感谢您的耐心。',
    en: 'The whole setup takes about 3–5 minutes. Thanks for your patience.',
  },
};

/**
 * The two warnings differ in strength: `whyUnavailable` explains why fasting and keto cannot be
 * chosen, while `caution` only advises against losing weight.
 */
export const goalTexts = {
  title: { zh: '你的主要目标是什么？', en: "What's your primary goal?" },
  subtitle: { zh: '选择最符合你当前需求的模式', en: 'Choose the mode that fits you best' },
  unavailable: { zh: '不可用', en: 'N/A' },
  whyUnavailable: {
    zh: '孕期 / 哺乳期不可用。断食和生酮饮食在此阶段存在医学风险，请在孕期结束后再考虑此模式。',
    en: 'Not available during pregnancy or breastfeeding. Fasting and keto protocols carry medical risks at this stage. Revisit after delivery.',
  },
  caution: {
    zh: '⚠️ 孕期或哺乳期不建议执行减重计划。建议孕期 / 哺乳期结束后再重新调整你的目标模式。',
    en: '⚠️ Weight loss is not recommended during pregnancy or breastfeeding. We suggest revisiting your goal after delivery or weaning.',
  },
};

/**
 * `select` has the same words as in `lossTexts`, but the tables are independent, so a change here
 * does not reach the other.
 */
export const birthdayTexts = {
  title: { zh: '你的出生年份？', en: 'When were you born?' },
  subtitle: {
    zh: '大致年份即可，用于计算年龄和代谢率',
    en: 'Approximate is fine — used to calculate age and metabolic rate',
  },
  select: { zh: '点击选择', en: 'Tap to select' },
};

/** Texts for a value that can be typed instead of picked. */
export const quickEditTexts = {
  quickEdit: { zh: '快速编辑', en: 'Quick Edit' },
  done: { zh: '完成', en: 'Done' },
  unit: { zh: '单位', en: 'Unit' },
};

/**
 * Feet and inches have names of their own because a height in these units consists of two numbers,
 * and `height` names the whole.
 */
export const heightTexts = {
  title: { zh: '你的身高是多少？', en: 'How tall are you?' },
  subtitle: {
    zh: '用于计算 BMI 和每日基础代谢率',
    en: 'Used to calculate BMI and basal metabolic rate',
  },
  height: { zh: '身高', en: 'Height' },
  feet: { zh: '英尺', en: 'Feet' },
  inches: { zh: '英寸', en: 'Inches' },
};

/**
 * StepWeight uses `weight` as the name of the text field and of the ruler, and also to begin the
 * card's label, as in "Weight: 65 kg". It should stay a bare noun without a colon, which the label
 * adds itself.
 */
export const weightTexts = {
  title: { zh: '你目前的体重？', en: "What's your current weight?" },
  subtitle: {
    zh: '用于计算 BMI、TDEE 和每日营养目标',
    en: 'Used to calculate BMI, TDEE, and daily nutrition targets',
  },
  weight: { zh: '体重', en: 'Weight' },
};

/**
 * Only the heading is here. The names of the activity levels are not part of this table.
 */
export const activityTexts = {
  title: { zh: '你的日常活动水平？', en: 'How active are you?' },
  subtitle: {
    zh: '用于估算 TDEE，HealthKit 数据会动态修正',
    en: 'Used for TDEE estimate; HealthKit data corrects it dynamically',
  },
};

/**
 * StepWaterUnit shows `ml` and `oz` as the options and the `about` texts below them. The cups are
 * typical sizes and not a conversion: 8 fl oz are about 237 ml, not 250.
 */
export const waterUnitTexts = {
  title: { zh: '记录饮水用什么单位？', en: 'How do you measure water?' },
  subtitle: { zh: '可以在设置中随时修改', en: 'Can be changed anytime in settings' },
  ml: { zh: '毫升 (ml)', en: 'ml (milliliters)' },
  aboutMl: { zh: '更精确，适合计量型用户 · 250ml / 杯', en: 'More precise · 250 ml per cup' },
  oz: { zh: '液量盎司 (fl oz)', en: 'fl oz (fluid ounces)' },
  aboutOz: { zh: '美式单位 · 8 oz / 杯', en: 'US units · 8 fl oz per cup' },
};

/**
 * The two `about` texts say where a unit is common. The table has no entries for the unit names
 * themselves.
 */
export const glucoseUnitTexts = {
  title: { zh: '血糖显示单位？', en: 'Blood glucose unit?' },
  subtitle: {
    zh: '影响 Track 页和 AI 对话中的血糖数值显示',
    en: 'Affects glucose values shown in Track and AI chat',
  },
  aboutMmol: {
    zh: '国际标准，中国 / 欧洲 / 澳大利亚常用',
    en: 'International standard · China / Europe / Australia',
  },
  aboutMgDl: { zh: '美国 / 部分亚洲国家使用', en: 'Used in the US and some Asian countries' },
};

/**
 * As on the diet page, the subtitle is what tells users that they can choose more than one.
 */
export const focusTexts = {
  title: { zh: '你最想改善哪些方面？', en: 'What would you like to focus on?' },
  subtitle: {
    zh: '多选，AI 将针对你的关注点优化建议',
    en: 'Multi-select. AI will tailor advice to your focus.',
  },
};

/**
 * `method` ends with a dot and a space on purpose, so that `methodMore` can follow it directly,
 * and trimming it would run the two together. The English headings put `{count}` in brackets or
 * after the noun's plural, so they read well for any number, including 1.
 */
export const previewTexts = {
  title: { zh: '你的专属方案', en: 'Your Personalized Plan' },
  tailored: { zh: '为你调整的 {count} 项', en: 'Tailored for you ({count})' },
  tailoredNote: {
    zh: '根据你的身体数据、目标和健康状况算出，与通用推荐值不同',
    en: 'Computed from your body data, goal and health conditions — different from the general recommendation',
  },
  standard: { zh: '通用营养基线 {count} 项', en: 'Standard baselines ({count})' },
  standardNote: {
    zh: '按你的性别年龄采用通用推荐量，未因你的状况额外调整',
    en: 'General recommendations for your age and sex — not adjusted for your conditions',
  },
  eatingWindow: { zh: '进食窗口', en: 'Eating window' },
  dailyGap: { zh: '每日热量缺口', en: 'Daily gap' },
  conditions: { zh: '已记录健康状况', en: 'Health conditions noted' },
  diets: { zh: '饮食限制', en: 'Dietary restrictions' },
  method: {
    zh: '以上建议基于综合算法，依据 WHO、CDC、ADA、AHA 等国际权威标准 · ',
    en: 'These targets use a combined, safety-first algorithm based on WHO, CDC, ADA, AHA and other international standards · ',
  },
  methodMore: { zh: '点击查看依据', en: 'Tap for details' },
  closing: {
    zh: 'AI 将根据以上设置优化每日饮食建议。你随时可以从"我的"页面重新设置。',
    en: 'AI will personalize daily food advice based on these settings. Re-run from your Profile anytime.',
  },
};

/**
 * The keys `baseline`, `conditions`, `combined` and `pregnancy` return in `methodNotes`, where
 * null means that there is no extra note. Renaming one of them here means renaming it there too.
 */
export const methodTexts = {
  title: { zh: '营养目标的制定依据', en: 'How Your Targets Are Determined' },
  baseline: { zh: '个性化基线', en: 'Personalized baseline' },
  conditions: { zh: '健康状况调整', en: 'Condition-based adjustments' },
  combined: { zh: '多重状况综合', en: 'Combining multiple conditions' },
  pregnancy: { zh: '孕期 / 哺乳', en: 'Pregnancy & breastfeeding' },
  standards: { zh: '依据标准', en: 'Standards' },
  gotIt: { zh: '知道了', en: 'Got it' },
};

/** Notes that the page adds to the explanations in the nutrition rules. */
export const methodNotes = {
  baseline: {
    zh: '数值适用于成人；之后体重变化不会自动改变目标，重新设定目标时才会更新。',
    en: 'The values are for adults. They stay the same when your weight changes, until you set your goal again.',
  },
  conditions: null,
  combined: null,
  pregnancy: {
    zh: '疾病的限制此时不再生效，请由医生为你设定。',
    en: 'Limits for health conditions do not apply then, so ask your doctor for yours.',
  },
};

/**
 * The Chinese `toLose` and `toGain` already contain the minus or plus sign, so `{amount}` has to
 * come without one. `{weekly}` and `{weight}` have no unit beside them and must bring their own,
 * whereas `{calories}` is followed by kcal. `and` is a separator for the names in `{concerns}`,
 * and its English form needs the space after the comma. In `limit`, 6 kg and 13 lb are fixed words
 * (6 × 2.2 ≈ 13), so another limit needs a new text.
 */
export const lossTexts = {
  title: { zh: '设定减重目标', en: 'Set your weight loss goal' },
  subtitle: { zh: 'AI 将为你计算每日安全热量缺口', en: 'AI will calculate your safe daily calorie gap' },
  targetWeight: { zh: '目标体重', en: 'Target Weight' },
  toLose: { zh: '减重跨度 −{amount} {unit}', en: 'Weight to lose: {amount} {unit}' },
  toGain: { zh: '增重跨度 +{amount} {unit}', en: 'Weight to gain: {amount} {unit}' },
  toKeep: { zh: '保持现在的体重', en: 'Keep your current weight' },
  caution: {
    zh: '⚠️ {concerns}：不建议执行减重计划，请先咨询医生。',
    en: '⚠️ {concerns}: weight loss is not recommended. Please talk to a doctor first.',
  },
  and: { zh: '、', en: ', ' },
  limit: {
    zh: '目标体重限定在当前体重 −6 kg（约 −13 lb）以内：小目标更容易坚持，达成后随时回来规划下一个。',
    en: 'Target is limited to within 6 kg (~13 lb) below your current weight — small milestones are easier to stick to. Hit it, then come back and plan the next one.',
  },
  lowest: { zh: '最低体重限制：{weight}（BMI 18.5）', en: 'Min: {weight} (BMI 18.5)' },
  targetDate: { zh: '目标日期', en: 'Target Date' },
  completion: { zh: '目标完成日期', en: 'Completion date' },
  select: { zh: '点击选择', en: 'Tap to select' },
  selectDate: { zh: '选择目标完成日期', en: 'Select target date' },
  cancel: { zh: '取消', en: 'Cancel' },
  weekly: { zh: '每周减重', en: 'Weekly loss' },
  calories: { zh: '每日热量目标', en: 'Daily calories' },
  gap: { zh: '每日热量缺口', en: 'Daily gap' },
  weeklyGain: { zh: '每周增重', en: 'Weekly gain' },
  surplus: { zh: '每日热量盈余', en: 'Daily surplus' },
  cannotWork: {
    zh: '靠少吃达不到这个目标：你每天至少需要摄入 {calories} kcal，而你的消耗并不比这多。',
    en: "Eating less won't get you there: you need at least {calories} kcal a day, and you burn no more than that.",
  },
  tooFast: {
    zh: '您设置的减肥计划过于激进。为避免伤害您的身体，我们建议每周减重不超过 {weekly}。基于您当前的设置，我们将采用这一安全阈值。',
    en: "Your weight-loss plan is too aggressive. To protect your health, we recommend losing no more than {weekly} per week. Based on your current settings, we'll apply this safe threshold.",
  },
  gentle: {
    zh: '💛 温馨提示：孕期 / 哺乳期需要充足营养。为保护您和宝宝的健康，我们已将每周减重控制在 {weekly} 的温和范围内，建议在医生或营养师指导下进行。',
    en: "💛 Gentle reminder: pregnancy / breastfeeding needs ample nutrition. To protect you and your baby, we've kept weekly loss within a gentle {weekly} — please proceed under your doctor's or dietitian's guidance.",
  },
};

/**
 * `if` is a reserved word: `t.if` works, but destructuring it needs another name for the variable.
 * `window` likewise would hide the browser's global of that name. `eating` takes the two ends of
 * the window as `{start}` and `{end}`, while `start` is the label for choosing the first of them.
 */
export const fastingTexts = {
  title: { zh: '选择修复方案', en: 'Choose your protocol' },
  subtitle: { zh: '根据你的经验和生活方式选择', en: 'Choose based on your experience and lifestyle' },
  if: { zh: '间歇性断食', en: 'Intermittent Fasting' },
  keto: { zh: '生酮饮食', en: 'Ketogenic Diet' },
  trf_keto: { zh: 'TRF-Keto（最强组合）', en: 'TRF-Keto (Strongest)' },
  chooseProtocol: { zh: '选择断食方案', en: 'Choose IF protocol' },
  window: { zh: '进食窗口', en: 'Eating Window' },
  start: { zh: '进食开始时间', en: 'Eating window start' },
  eating: { zh: '进食窗口：{start} – {end}', en: 'Eating window: {start} – {end}' },
  ketoType: { zh: '生酮类型', en: 'Keto Type' },
  standard: { zh: '标准生酮', en: 'Standard Keto' },
  cyclical: { zh: '循环生酮', en: 'Cyclical Keto' },
  experience: { zh: '你的经验水平', en: 'Your experience level' },
  first_time: { zh: '第一次尝试', en: 'First time' },
  some_exp: { zh: '有一点经验', en: 'Some experience' },
  experienced: { zh: '熟练使用者', en: 'Experienced' },
};
