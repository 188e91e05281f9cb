/** The profile's stored keys in both languages. An unknown key is shown as it is. */
export type Labels = Record<string, { zh: string; en: string }>;

/**
 * Has a name for each key in HEALTH_CONDITION_OPTIONS. Since Labels accepts any string as a key,
 * the compiler reports neither a missing condition nor a misspelled one, so the two have to be
 * kept in step by hand.
 */
export const STATIC_COND_LABEL: Labels = {
  type1_diabetes: { zh: '1型糖尿病', en: 'Type 1 Diabetes' },
  type2_diabetes: { zh: '2型糖尿病', en: 'Type 2 Diabetes' },
  prediabetes: { zh: '糖尿病前期', en: 'Prediabetes' },
  insulin_resistance: { zh: '胰岛素抵抗', en: 'Insulin Resistance' },
  metabolic_syndrome: { zh: '代谢综合征', en: 'Metabolic Syndrome' },
  hypertension: { zh: '高血压', en: 'Hypertension' },
  heart_disease: { zh: '心脏病', en: 'Heart Disease' },
  dyslipidemia: { zh: '血脂异常', en: 'High Cholesterol' },
  hypothyroidism: { zh: '甲状腺功能减退', en: 'Hypothyroidism' },
  pcos: { zh: '多囊卵巢综合征', en: 'PCOS' },
  fatty_liver: { zh: '脂肪肝', en: 'Fatty Liver (NAFLD)' },
  kidney_disease: { zh: '慢性肾病', en: 'Chronic Kidney Disease' },
  kidney_stones: { zh: '肾结石', en: 'Kidney Stones' },
  ibs: { zh: '肠易激综合征', en: 'IBS' },
  gout: { zh: '痛风', en: 'Gout' },
  anemia: { zh: '贫血', en: 'Anemia' },
  osteoporosis: { zh: '骨质疏松', en: 'Osteoporosis' },
  eating_disorder_history: { zh: '进食障碍史', en: 'Eating Disorder History' },
};

/**
 * Uses the same titles as GOAL_MODE_CARDS, so that a goal reads the same in the profile as on the
 * card where it was chosen.
 */
export const STATIC_GOAL_LABEL: Labels = {
  flexible_loss: { zh: '柔性减重', en: 'Flexible Weight Loss' },
  maintain: { zh: '体重和营养均衡', en: 'Maintain & Optimize' },
  cellular_repair: { zh: '细胞修复', en: 'Cellular Repair' },
};

/**
 * Repeats the names in ACTIVITY_LEVELS without their emoji and descriptions.
 */
export const STATIC_ACTIVITY_LABEL: Labels = {
  sedentary: { zh: '久坐为主', en: 'Sedentary' },
  light: { zh: '轻度活跃', en: 'Light' },
  moderate: { zh: '中度活跃', en: 'Moderate' },
  active: { zh: '非常活跃', en: 'Active' },
  very_active: { zh: '极度活跃', en: 'Very Active' },
};

/**
 * Has the same names as FOCUS_AREA_OPTIONS, but without the emoji that is part of each name there.
 */
export const STATIC_FOCUS_LABEL: Labels = {
  energy: { zh: '精力管理', en: 'Energy Management' },
  sleep: { zh: '睡眠质量', en: 'Sleep Quality' },
  skin: { zh: '皮肤健康', en: 'Skin Health' },
  glucose: { zh: '血糖稳定', en: 'Blood Sugar Stability' },
  heart: { zh: '心血管健康', en: 'Cardiovascular Health' },
  gut: { zh: '肠道健康', en: 'Gut Health' },
};

/**
 * Names are often shorter than in DIETARY_OPTIONS: 'flexitarian' loses its addition in brackets.
 * The keys differ, too: 'lactose_free' and 'dairy_free' have a name here although that list does
 * not offer them, so neither table can stand in for the other.
 */
export const STATIC_DIET_LABEL: Labels = {
  flexitarian: { zh: '弹性素食', en: 'Flexitarian' },
  pescatarian: { zh: '鱼素', en: 'Pescatarian' },
  lacto_ovo_vegetarian: { zh: '蛋奶素', en: 'Lacto-Ovo Vegetarian' },
  lacto_vegetarian: { zh: '奶素', en: 'Lacto-Vegetarian' },
  ovo_vegetarian: { zh: '蛋素', en: 'Ovo-Vegetarian' },
  vegan: { zh: '纯素', en: 'Vegan' },
  keto_diet: { zh: '生酮饮食', en: 'Ketogenic' },
  low_fodmap: { zh: '低FODMAP', en: 'Low-FODMAP' },
  gluten_free: { zh: '无麸质', en: 'Gluten-Free' },
  lactose_free: { zh: '无乳糖', en: 'Lactose-Free' },
  dairy_free: { zh: '无乳制品', en: 'Dairy-Free' },
  halal: { zh: '清真', en: 'Halal' },
  kosher: { zh: '洁食', en: 'Kosher' },
};

/**
 * Must stay apart from STATIC_COND_LABEL, since both contain 'hypertension' and 'anemia'. If they
 * were merged, one 'hypertension' would replace the other, and 'Gestational Hypertension' could
 * show up as plain 'Hypertension' or the reverse. For 'infections' and 'mental_health', which can
 * also be answers to the question about the time after birth, the wording here is that of the
 * pregnancy list.
 */
export const STATIC_COMPLICATION_LABEL: Labels = {
  gdm: { zh: '妊娠糖尿病(GDM)', en: 'Gestational Diabetes (GDM)' },
  hypertension: { zh: '妊娠高血压', en: 'Gestational Hypertension' },
  preeclampsia: { zh: '子痫前期', en: 'Preeclampsia' },
  anemia: { zh: '贫血', en: 'Anemia' },
  hyperemesis: { zh: '严重孕吐', en: 'Hyperemesis Gravidarum' },
  sleep_apnea: { zh: '睡眠呼吸障碍', en: 'Sleep Apnea' },
  preterm_labor: { zh: '早产 / 先兆早产', en: 'Preterm Labor / Birth' },
  infections: { zh: '感染（UTI/STD/病毒）', en: 'Infections (UTI, STD, Viral)' },
  pregnancy_loss: { zh: '流产史 / 妊娠丢失', en: 'Miscarriage / Pregnancy Loss' },
  mental_health: { zh: '心理健康（抑郁/焦虑）', en: 'Mental Health (Depression, Anxiety)' },
};

/**
 * The key 'exclusive' refers to breast milk alone, which only the label makes clear.
 */
export const STATIC_FEEDING_LABEL: Labels = {
  exclusive: { zh: '纯母乳', en: 'Exclusive Breastfeeding' },
  mixed: { zh: '混合喂养', en: 'Mixed Feeding' },
  formula: { zh: '配方奶', en: 'Formula Feeding' },
};

/**
 * 'standard' is a kind of keto here. It has nothing to do with the 16:8 fasting protocol, whose
 * label also says 'Standard'.
 */
export const STATIC_KETO_LABEL: Labels = {
  standard: { zh: '标准生酮', en: 'Standard Keto' },
  cyclical: { zh: '循环生酮', en: 'Cyclical Keto' },
};

/**
 * Runs from no experience to the most. The keys are too general to be recognised outside this
 * table, so look them up only for the answer about fasting experience.
 */
export const STATIC_FASTING_EXP_LABEL: Labels = {
  first_time: { zh: '第一次尝试', en: 'First time' },
  some_exp: { zh: '有一点经验', en: 'Some experience' },
  experienced: { zh: '熟练使用者', en: 'Experienced' },
};
