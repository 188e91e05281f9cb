/**
 * Holds the Chinese and English words for the onboarding questions about health: pregnancy,
 * earlier weight, conditions, kidney values, diet and the safety confirmation. Each entry pairs
 * `zh` with `en`, and a component passes a whole table to `useTexts` and reads the words for the
 * current language by key. A new entry therefore needs both languages, and a renamed key must be
 * changed where it is read.
 */
export const pregnancyTexts = {
  title: { zh: '目前是孕期或哺乳期吗？', en: 'Are you pregnant or breastfeeding?' },
  subtitle: {
    zh: 'Zuruvuz 会为你调整营养目标和 AI 建议',
    en: 'Zuruvuz will adjust your nutrition targets and AI advice',
  },
  none: { zh: '无', en: 'None' },
  pregnant: { zh: '孕期', en: 'Pregnant' },
  breastfeeding: { zh: '哺乳期', en: 'Breastfeeding' },
  selectDate: { zh: '选择日期', en: 'Select date' },
  dueDate: { zh: '预产期', en: 'Due Date' },
  fetuses: { zh: '胎数', en: 'Number of Fetuses' },
  single: { zh: '单胎', en: 'Single' },
  twins: { zh: '双胎', en: 'Twins' },
  multiples: { zh: '多胎', en: 'Multiples' },
  complications: { zh: '孕期并发症（可跳过）', en: 'Pregnancy Complications (optional)' },
  birthDate: { zh: '宝宝出生日期', en: "Baby's Birth Date" },
  feeding: { zh: '喂养方式', en: 'Feeding Type' },
  exclusive: { zh: '纯母乳', en: 'Exclusive' },
  mixed: { zh: '混合', en: 'Mixed' },
  formula: { zh: '奶粉', en: 'Formula' },
  postpartum: { zh: '产后健康状况（可选）', en: 'Postpartum Health Conditions (optional)' },
};

/**
 * WeightWheelModal labels its wheels with `t[name]`, so `hundreds`, `tens`, `ones` and `tenths`
 * must match the names in its WHEELS table. Kilograms use the last three, pounds the first three.
 */
export const formerWeightTexts = {
  title: { zh: '孕前体重', en: 'Pre-pregnancy Weight' },
  useWheel: { zh: '用滚轮选择', en: 'Use wheel picker' },
  hundreds: { zh: '百位', en: 'Hundreds' },
  tens: { zh: '十位', en: 'Tens' },
  ones: { zh: '个位', en: 'Ones' },
  tenths: { zh: '小数位', en: 'Tenths' },
};

/**
 * The subtitle tells users that their answers go into the AI's memory, so it has to change if that
 * does.
 */
export const conditionsTexts = {
  title: { zh: '你有以下健康状况吗？', en: 'Any health conditions?' },
  subtitle: {
    zh: '写入 AI 记忆，让 Zuruvuz 全程了解你的健康状况',
    en: 'Saved to AI memory so Zuruvuz stays aware of your health profile',
  },
  none: { zh: '以下病症都没有', en: 'I have none of these' },
};

/**
 * The keys G1 to G5 are the KDIGO stages of kidney function. G3 exists only as G3a and G3b, so a
 * lookup with a plain `G3` finds nothing. The example eGFR of 89 would fall in G2.
 */
export const kidneyTexts = {
  disclaimer: {
    zh: 'Zuruvuz 的建议不能代替医疗建议，请以你的肾内科主治医生的指导为准。',
    en: "Zuruvuz does not give medical advice. Your nephrologist's guidance always comes first. Ask your doctor before you change your diet.",
  },
  title: { zh: '肾功能检测值（可选）', en: 'Kidney Lab Values (optional)' },
  subtitle: {
    zh: '填写后 Zuruvuz 将基于 KDIGO 指南科学调整营养目标',
    en: 'Zuruvuz will tailor your nutrition targets using KDIGO 2024 guidelines',
  },
  egfrExample: { zh: '例：89', en: 'e.g. 89' },
  acrExample: { zh: '例：61', en: 'e.g. 61' },
  unknown: { zh: '不知道', en: "Don't know" },
  G1: { zh: '肾功能正常', en: 'Normal kidney function' },
  G2: { zh: '轻度下降', en: 'Mildly decreased' },
  G3a: { zh: '轻中度下降', en: 'Mildly to moderately decreased' },
  G3b: { zh: '中重度下降', en: 'Moderately to severely decreased' },
  G4: { zh: '重度下降', en: 'Severely decreased' },
  G5: { zh: '肾衰/透析阶段', en: 'Kidney failure / dialysis' },
  water: {
    zh: '饮水无需限制，保持充足水化对肾脏有益',
    en: 'No fluid restriction — adequate hydration benefits kidneys',
  },
  protein: { zh: '蛋白质目标无需调整', en: 'Protein target: no adjustment needed' },
  dialysis: {
    zh: '透析会增加蛋白质需求，具体的量请由医生决定',
    en: 'Dialysis raises the need for protein: let your doctor set the amount',
  },
};

/**
 * The subtitle promises that the AI respects the choices, which holds only as long as they reach
 * it.
 */
export const dietaryTexts = {
  title: { zh: '有饮食限制或偏好吗？', en: 'Any dietary restrictions or preferences?' },
  subtitle: {
    zh: '多选。AI 推荐食物时会严格遵守这些设置。',
    en: 'Multi-select. AI will respect these when recommending food.',
  },
  none: { zh: '无特殊限制', en: 'No restrictions' },
};

/**
 * There are two sets of words: the `stop` entries refuse the mode and point to another goal, and
 * the rest ask for consent. `{condition}` is a placeholder to be filled with a name and must stay
 * in both languages.
 */
export const safetyTexts = {
  stopTitle: { zh: '⚠️ 无法继续此模式', en: '⚠️ Cannot proceed' },
  stopSubtitle: {
    zh: '根据你的健康状况，细胞修复对你不安全，请选择其他目标。',
    en: 'Based on your health conditions, Cellular Repair is not safe. Please choose a different goal.',
  },
  stop: {
    zh: '{condition}：断食或生酮有严重健康风险。',
    en: '{condition}: Fasting or keto carries serious health risks.',
  },
  switchMode: { zh: '选择其他目标', en: 'Choose a different goal' },
  title: { zh: '安全确认', en: 'Safety Confirmation' },
  subtitle: {
    zh: '根据你的健康状况，开始前需了解以下风险：',
    en: 'Based on your conditions, please review these risks before proceeding:',
  },
  clear: {
    zh: '未发现明显禁忌症，仍建议在医生知晓下开始。',
    en: 'No major contraindications found. Still recommend your doctor is aware.',
  },
  consent: { zh: '知情同意（全部勾选方可继续）', en: 'Informed Consent (all required)' },
  consent1: {
    zh: '我已阅读并理解上述健康风险',
    en: 'I have read and understand the health risks above',
  },
  consent2: {
    zh: '开始前我将告知主治医生（如有相关慢性病）',
    en: 'I will inform my doctor before starting (if applicable)',
  },
  consent3: {
    zh: '如出现严重不适，我会立即停止并就医',
    en: 'If I experience severe discomfort, I will stop and seek care',
  },
};
