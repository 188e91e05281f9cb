/*
 * Holds the default numbers and texts for calculating and explaining daily targets; the
 * calculation itself happens elsewhere. The constants are put together in
 * `DEFAULT_NUTRITION_RULES`, and most of the interface takes its shape from them through `typeof`,
 * so a new key in a constant becomes part of the type. Two ways of naming nutrients are in use:
 * `baseline` and `conditions` are keyed by target column, such as `intake_iron_target`, while the
 * pregnancy rules use bare nutrient keys, such as `iron`. Code that combines them has to translate
 * between the two.
 */
import type { DailyTargetsPatch, NutrientKey } from '@/constants/nutrition-metrics';

/**
 * `t1` to `t3` are the trimesters of a pregnancy. `bf_early` is breastfeeding a baby of up to six months, `bf_late` an
 * older one.
 */
export type NutritionStage = 'none' | 't1' | 't2' | 't3' | 'bf_early' | 'bf_late';

/**
 * A text for users in both app languages. Since `references` and `methodology` are checked against
 * it, an entry that lacks one language does not compile.
 */
interface Bilingual {
  zh: string;
  en: string;
}

/**
 * The numbers from which daily targets are calculated. Newer ones can be published in the table
 * `app_nutrition_rules`, so do not change the names here. Values are in the unit of their nutrient; "PerKg"
 * means per kilogram of body weight, "Pct" and "Ratio" are fractions.
 */
export interface NutritionRules {
  /**
   * Installed apps replace their rules with the published ones only if the version differs. So a changed number needs a
   * new version, here and in `supabase/seed.sql`.
   */
  version: string;
  /** `micros` applies to everybody, but the values for the user's sex replace those in `micros`. */
  baseline: Record<'micros' | 'female' | 'male', DailyTargetsPatch>;
  /**
   * Taken from the constant, which is not declared `as const`: each number has the type `number`,
   * not its literal value. Other rules may therefore have different numbers under the same keys,
   * but a key that is renamed or dropped breaks the type.
   */
  goal: typeof goal;
  /**
   * Targets by condition, each given as a whole amount and not as a change to the baseline.
   */
  conditions: typeof conditions;
  /**
   * The stages are grouped differently in each table, so one stage name does not fit everywhere:
   * stage 4 is `g4` under `protein` but `g4g5` under `conditionPhosphorus`. An eGFR of 40 lies
   * below `g3a` (45) and reaches `g3b` (30), so it is stage 3b, with 0.75 g of protein per kg, or
   * 52.5 g at 70 kg, and 600 mg of phosphorus. An eGFR of exactly 15 still counts as stage 4.
   */
  ckd: typeof ckd;
  /**
   * The deltas are typed as records with free text keys, because "_abs" may be appended to a
   * nutrient key. The compiler therefore does not notice a misspelled nutrient there; in `base` it
   * does.
   */
  pregnancy: typeof pregnancy;
  /** The standards behind the targets, shown as their sources. */
  references: typeof references;
  /**
   * Explains the calculation to the user in words. It contains no numbers.
   */
  methodology: typeof methodology;
}

/**
 * The second layer replaces amounts and does not add to them. A woman's vitamin C goes from 90 to
 * 75 mg, while vitamin B6 stays at 1.3 mg because `female` does not mention it. Iron, potassium
 * and the vitamins A, B1 and B2 appear only under the two sexes, so `micros` alone sets no target
 * for them. Some values for men repeat those in `micros`; when one changes, check the other. The
 * annotation rejects names that are not target columns.
 */
const baseline: NutritionRules['baseline'] = {
  micros: {
    intake_vitamin_b6_target: 1.3,
    intake_vitamin_c_target: 90,
    intake_vitamin_d2_target: 15,
    intake_vitamin_d3_target: 15,
    intake_calcium_target: 1000,
    intake_folic_acid_target: 400,
    intake_dha_target: 250,
    intake_magnesium_target: 400,
    intake_zinc_target: 11,
    intake_selenium_target: 55,
    intake_iodine_target: 150,
    intake_phosphorus_target: 700,
    intake_copper_target: 900,
    intake_vitamin_e_target: 15,
    intake_vitamin_b12_target: 2.4,
    intake_vitamin_k2_target: 120,
  },
  female: {
    intake_vitamin_c_target: 75,
    intake_magnesium_target: 310,
    intake_zinc_target: 8,
    intake_vitamin_k2_target: 90,
    intake_vitamin_b1_target: 1.1,
    intake_vitamin_b2_target: 1.1,
    intake_iron_target: 18,
    intake_potassium_target: 2600,
    intake_vitamin_a_target: 700,
  },
  male: {
    intake_vitamin_c_target: 90,
    intake_magnesium_target: 400,
    intake_zinc_target: 11,
    intake_vitamin_k2_target: 120,
    intake_vitamin_b1_target: 1.2,
    intake_vitamin_b2_target: 1.3,
    intake_iron_target: 8,
    intake_potassium_target: 3400,
    intake_vitamin_a_target: 900,
  },
};

/**
 * Fractions are written as 0.3, not 30. `maintainCarbPct` and `maintainFatPct` add up to 0.8 and
 * leave 0.2 of the calories for protein, so raising one narrows that remainder. Amounts per
 * kilogram can fall below the matching floor: 35 ml per kg is 2450 ml at 70 kg, but 1750 ml at 50
 * kg, less than the `defaultWaterFloor` of 2000. `kcalPerKg` is the exception among the names: it
 * converts energy into weight lost and is not multiplied by body weight. A deficit of 500 kcal on
 * 28 days is 14000 kcal, or about 1.8 kg.
 */
const goal = {
  calorieFloorMale: 1500,
  calorieFloorFemale: 1200,
  defaultFiber: 25,
  defaultWaterFloor: 2000,
  defaultWaterPerKg: 35,
  defaultGi: 55,
  maintainProteinPerKg: 1,
  maintainCarbPct: 0.5,
  maintainFatPct: 0.3,
  maintainGi: 55,
  flexLossDefaultDeficit: 500,
  flexLossMaxDeficit: 750,
  flexLossPregMaxDeficit: 275,
  flexLossMinTargetDays: 28,
  kcalPerKg: 7700,
  flexLossAggressiveMonthlyKg: 8,
  flexLossProteinPerKg: 1.6,
  flexLossProteinCalPct: 0.3,
  flexLossCarbPct: 0.4,
  flexLossFatFloor: 20,
  flexLossGi: 50,
  flexLossFiber: 30,
  flexLossWaterFloor: 2000,
  flexLossWaterPerKg: 38,
  cellularKetoCalRatio: 0.9,
  cellularTrfKetoCalRatio: 0.8,
  cellularNonKetoCalRatio: 0.85,
  ketoCarbs: 25,
  ketoProteinPerKg: 1.8,
  ketoProteinCalPct: 0.25,
  ketoFatFloor: 20,
  ketoGi: 20,
  ketoFiber: 25,
  ketoWaterFloor: 2500,
  ketoWaterPerKg: 40,
  ketoSodium: 2500,
  ketoPotassium: 3500,
  ketoMagnesium: 350,
  cellularNonKetoCarbPct: 0.35,
  cellularNonKetoProteinPerKg: 1.6,
  cellularNonKetoProteinCalPct: 0.28,
  cellularNonKetoFatFloor: 20,
  cellularNonKetoGi: 45,
  cellularNonKetoFiber: 28,
  cellularNonKetoWaterFloor: 2000,
  cellularNonKetoWaterPerKg: 38,
};

/**
 * Each condition lists just the columns it changes, and several may name the same one. By the
 * principle in `methodology.combined` the stricter target counts, and what is stricter depends on
 * the kind of nutrient. For fiber, an amount to reach, 35 g for heart disease is stricter than 30
 * g for diabetes; for added sugars, a limit, 10 g for fatty liver is stricter than 15 g for gout.
 * A target of 0 for alcohol is a real value, not a missing one. Kidney disease has its own
 * constant because its numbers depend on the stage.
 */
const conditions = {
  diabetesGroup: {
    intake_avg_gi_target: 45,
    intake_fiber_target: 30,
    intake_sugars_target: 25,
    intake_added_sugars_target: 15,
  },
  hypertension: {
    intake_sodium_target: 1500,
    intake_potassium_target: 4700,
    intake_magnesium_target: 420,
    intake_calcium_target: 1200,
  },
  heart_disease: {
    intake_sodium_target: 1500,
    intake_potassium_target: 4700,
    intake_saturated_fat_target: 13,
    intake_trans_fat_target: 1,
    intake_cholesterol_target: 200,
    intake_dha_target: 1000,
    intake_polyunsaturated_fat_target: 17,
    intake_fiber_target: 35,
  },
  dyslipidemia: {
    intake_saturated_fat_target: 13,
    intake_trans_fat_target: 1,
    intake_cholesterol_target: 200,
    intake_dha_target: 500,
    intake_fiber_target: 35,
    intake_added_sugars_target: 15,
  },
  fatty_liver: {
    intake_added_sugars_target: 10,
    intake_sugars_target: 25,
    intake_saturated_fat_target: 15,
    intake_cholesterol_target: 250,
    intake_alcohol_target: 0,
  },
  gout: {
    intake_purine_target: 300,
    intake_water_target: 2500,
    intake_added_sugars_target: 15,
    intake_alcohol_target: 0,
  },
  kidney_stones: { intake_water_target: 2500, intake_sodium_target: 1500, intake_calcium_target: 1200 },
  ibs: { intake_sugar_alcohols_target: 10, intake_caffeine_target: 200 },
  anemia: { intake_iron_target: 25, intake_vitamin_c_target: 120, intake_folic_acid_target: 600 },
  osteoporosis: {
    intake_calcium_target: 1200,
    intake_vitamin_d2_target: 20,
    intake_vitamin_d3_target: 20,
    intake_vitamin_k2_target: 180,
  },
  hypothyroidism: { intake_selenium_target: 70, intake_iodine_target: 150 },
};

/**
 * Rules for chronic kidney disease: eGFR in mL/min/1.73 m², protein in g per kg of body weight, water in ml, minerals
 * in mg.
 */
const ckd = {
  /** The lowest eGFR of each stage; below `g4` is stage 5. */
  egfrThresholds: { g2: 60, g3a: 45, g3b: 30, g4: 15 },
  /** `lib/nutrition/condition-advice.ts` has its own copy of these numbers, for the advice that the AI gets. */
  protein: { g1g2_a3: 0.8, g3a: 0.8, g3b: 0.75, g4: 0.6, g5: 0.6 },
  water: { g1g2_floor: 2000, g3b_ratio: 0.9, g4_cap: 1500, g5_cap: 1000 },
  conditionSodiumCap: 1500,
  conditionPhosphorus: { g3a: 700, g3b: 600, g4g5: 500, unknown: 700 },
  conditionPotassium: { severe: 2000, g3aCap: 3000 },
};

/** The base values for pregnant and breastfeeding users. */
const base = {
  calories: 1800,
  protein: 55,
  carbs: 250,
  fat: 60,
  fiber: 25,
  water: 1700,
  gi: 55,
  vitamin_b1: 1.2,
  vitamin_b2: 1.2,
  vitamin_b6: 1.4,
  vitamin_c: 100,
  vitamin_d2: 10,
  vitamin_k2: 80,
  calcium: 800,
  folic_acid: 400,
  cholesterol: 300,
  purine: 400,
  iron: 18,
  dha: 250,
  vitamin_b12: 2.4,
  vitamin_d3: 15,
  magnesium: 320,
  zinc: 8,
  potassium: 2600,
  selenium: 55,
  coq10: 100,
  iodine: 150,
  vitamin_a: 700,
  caffeine: 400,
  alcohol: 0,
} satisfies Partial<Record<NutrientKey, number>>;

/** Amounts added to the base values in each stage. An amount whose key ends in "_abs" replaces the base value. */
const stageDeltas: Record<NutritionStage, Record<string, number>> = {
  none: {},
  t1: {
    calories: 0,
    protein: 0,
    vitamin_b6: 0.5,
    vitamin_d2: 5,
    calcium: 0,
    folic_acid: 200,
    iron_abs: 20,
    dha_abs: 300,
    vitamin_b12: 0.2,
    vitamin_d3: 5,
    zinc: 3,
    selenium: 5,
    iodine_abs: 230,
    vitamin_a_abs: 770,
    caffeine_abs: 200,
    alcohol_abs: 0,
  },
  t2: {
    calories: 300,
    protein: 15,
    water: 200,
    vitamin_b1: 0.4,
    vitamin_b2: 0.4,
    vitamin_b6: 0.5,
    vitamin_c: 15,
    vitamin_d2: 5,
    calcium: 200,
    folic_acid: 200,
    iron_abs: 24,
    dha_abs: 300,
    vitamin_b12: 0.2,
    vitamin_d3: 5,
    magnesium: 40,
    zinc: 3,
    potassium: 200,
    selenium: 5,
    iodine_abs: 230,
    vitamin_a_abs: 770,
    caffeine_abs: 200,
    alcohol_abs: 0,
  },
  t3: {
    calories: 450,
    protein: 30,
    fiber: 3,
    water: 200,
    vitamin_b1: 0.4,
    vitamin_b2: 0.4,
    vitamin_b6: 0.5,
    vitamin_c: 15,
    vitamin_d2: 5,
    calcium: 200,
    folic_acid: 200,
    iron_abs: 29,
    dha_abs: 300,
    vitamin_b12: 0.2,
    vitamin_d3: 5,
    magnesium: 40,
    zinc: 3,
    potassium: 200,
    selenium: 5,
    iodine_abs: 230,
    vitamin_a_abs: 770,
    caffeine_abs: 200,
    alcohol_abs: 0,
  },
  bf_early: {
    calories: 500,
    protein: 25,
    water: 600,
    vitamin_b1: 0.4,
    vitamin_b2: 0.4,
    vitamin_b6: 0.4,
    vitamin_c: 50,
    vitamin_d2: 5,
    calcium: 200,
    folic_acid: 150,
    iron_abs: 24,
    dha_abs: 350,
    vitamin_b12: 0.4,
    vitamin_d3: 5,
    magnesium: 40,
    zinc: 4,
    potassium: 200,
    selenium: 15,
    iodine_abs: 240,
    vitamin_a_abs: 1300,
    caffeine_abs: 300,
    alcohol_abs: 0,
  },
  bf_late: {
    calories: 400,
    protein: 20,
    water: 400,
    vitamin_b1: 0.3,
    vitamin_b2: 0.3,
    vitamin_b6: 0.3,
    vitamin_c: 30,
    vitamin_d2: 5,
    calcium: 200,
    folic_acid: 100,
    iron_abs: 20,
    dha_abs: 300,
    vitamin_b12: 0.4,
    vitamin_d3: 5,
    magnesium: 20,
    zinc: 3,
    potassium: 100,
    selenium: 10,
    iodine_abs: 240,
    vitamin_a_abs: 1300,
    caffeine_abs: 300,
    alcohol_abs: 0,
  },
};

/**
 * In the second trimester calories are 1800 + 300 = 2100 and vitamin C is 100 + 15 = 115 mg, but
 * iron is 24 mg, since `iron_abs` replaces the base of 18. An "_abs" of 0, as for alcohol, is an
 * amount too, so test whether the key exists, not whether its value is truthy. A nutrient without
 * a delta keeps its base value. The complications give bounds, not additions: with `hyperemesis`,
 * 1.9 mg of vitamin B6 becomes 2.5 mg. For twins `multipleFetus` counts once, for triplets twice,
 * which makes 600 kcal.
 */
const pregnancy = {
  base,
  stageDeltas,
  complications: {
    gdm: { gi: 45, carbsMax: 200, fiberMin: 30 },
    hypertension: { calciumMin: 1200, proteinMin: 75 },
    preeclampsia: { calciumMin: 1200, proteinMin: 75 },
    anemia: { ironMin: 30, vitaminCMin: 150 },
    hyperemesis: { vitaminB6Min: 2.5 },
  },
  /** Amounts added during the pregnancy for each baby after the first. */
  multipleFetus: { caloriesPerExtra: 300, proteinPerExtra: 15, ironPerExtra: 5, calciumPerExtra: 200 },
};

/**
 * Ten of the keys are the same as in `conditions`, so a renamed condition needs its source renamed
 * too; `diabetesGroup` is the one that differs, with its source under `diabetes`. The remaining
 * entries cover the general steps, kidney disease and pregnancy. Numbers in these texts are not
 * linked to the rules: the 7700 kcal/kg under `flexible_loss` repeats `goal.kcalPerKg`, and both
 * have to be changed together.
 */
const references = {
  bmr: { zh: '基础代谢率：Mifflin-St Jeor 公式 (1990)', en: 'BMR: Mifflin–St Jeor equation (1990)' },
  macros: {
    zh: '宏量营养素分配：可接受范围 (AMDR)，美国医学研究院 (IOM)；欧洲食品安全局膳食参考值 (EFSA DRV)',
    en: 'Macronutrient split: Acceptable Macronutrient Distribution Ranges (AMDR), US IOM; EFSA (European Food Safety Authority) Dietary Reference Values',
  },
  dri: {
    zh: '膳食营养素参考摄入量与膳食指南：WHO / FAO 营养建议、美国 DRI（IOM / 美国国家科学院）、美国 NIH 膳食补充剂办公室（ODS）、美国居民膳食指南（USDA/HHS）、欧洲食品安全局参考值（EFSA DRV）、中国居民膳食营养素参考摄入量（DRIs 2023）',
    en: 'Dietary Reference Intakes & guidelines: WHO / FAO recommendations, US DRI (IOM / National Academies), US NIH Office of Dietary Supplements (ODS), Dietary Guidelines for Americans (USDA/HHS), EFSA Dietary Reference Values, Chinese DRIs 2023',
  },
  hydration: {
    zh: '饮水适宜摄入量：欧洲食品安全局 (EFSA)、美国医学研究院 (IOM)；WHO 每日约 2 升参考',
    en: 'Hydration adequate intake: EFSA, US Institute of Medicine (IOM); WHO ~2 L/day reference',
  },
  flexible_loss: {
    zh: '安全减重速率：美国 CDC 推荐每周 0.45–0.9 kg；英国 NICE / 欧洲肥胖研究学会 (EASO) 指南；能量换算 7700 kcal/kg',
    en: 'Safe weight-loss rate: US CDC (0.45–0.9 kg/week); NICE (UK) / EASO (European Association for the Study of Obesity); 7700 kcal/kg',
  },
  cellular_repair: {
    zh: '限时进食 / 生酮：基于代谢健康研究文献',
    en: 'Time-restricted eating / keto: metabolic-health literature',
  },
  diabetes: {
    zh: '美国糖尿病协会 (ADA) 诊疗标准、欧洲糖尿病研究协会 (EASD) — 低 GI、增加膳食纤维',
    en: 'American Diabetes Association (ADA) Standards of Care; EASD (European Association for the Study of Diabetes) — low GI, higher fiber',
  },
  hypertension: {
    zh: 'AHA / DASH 饮食、欧洲心脏病学会与高血压学会 (ESC/ESH) — 限钠、补钾镁钙',
    en: 'AHA / DASH diet; ESC/ESH (European Society of Cardiology / European Society of Hypertension) — sodium restriction; K/Mg/Ca',
  },
  heart_disease: {
    zh: '美国心脏协会 (AHA)、欧洲心脏病学会 (ESC) 膳食指南 — 限饱和/反式脂肪、补 ω-3',
    en: 'American Heart Association (AHA) and ESC (European Society of Cardiology) dietary guidelines',
  },
  dyslipidemia: {
    zh: 'AHA / NCEP、欧洲心脏病学会与动脉粥样硬化学会 (ESC/EAS) — 限饱和脂肪与胆固醇',
    en: 'AHA / NCEP; ESC/EAS (European Atherosclerosis Society) — saturated fat & cholesterol limits',
  },
  gout: {
    zh: '美国风湿病学会 (ACR)、欧洲风湿病学会联盟 (EULAR) 痛风指南 — 限嘌呤',
    en: 'American College of Rheumatology (ACR) and EULAR (European Alliance of Associations for Rheumatology) gout guidelines — purine limit',
  },
  fatty_liver: {
    zh: 'AASLD、欧洲肝病研究学会 (EASL) — 非酒精性脂肪肝管理 (限糖、减重)',
    en: 'AASLD and EASL (European Association for the Study of the Liver) — NAFLD management (sugar limit, weight loss)',
  },
  kidney_stones: {
    zh: 'AUA、欧洲泌尿外科学会 (EAU) — 肾结石预防 (补水、限钠/草酸)',
    en: 'AUA and EAU (European Association of Urology) — kidney-stone prevention (hydration, sodium/oxalate)',
  },
  ibs: {
    zh: 'Monash 低 FODMAP 饮食；英国胃肠病学会 (BSG) / NICE 指南',
    en: 'Monash low-FODMAP diet; BSG (British Society of Gastroenterology) / NICE',
  },
  anemia: { zh: 'WHO — 缺铁性贫血 (补铁)', en: 'WHO — iron-deficiency anemia (iron repletion)' },
  osteoporosis: {
    zh: 'NOF / IOF、欧洲骨质疏松临床与经济学会 (ESCEO) — 钙与维生素 D',
    en: 'NOF / IOF and ESCEO (European Society for Clinical and Economic Aspects of Osteoporosis) — calcium & vitamin D',
  },
  hypothyroidism: {
    zh: '美国甲状腺协会 (ATA)、欧洲甲状腺协会 (ETA) — 甲状腺指南 (碘 / 硒)',
    en: 'American Thyroid Association (ATA) and ETA (European Thyroid Association) — thyroid guidance (iodine / selenium)',
  },
  ckd: {
    zh: 'KDOQI / KDIGO (国际)、欧洲肾脏协会 (ERA) 慢性肾病营养临床实践指南 — 蛋白/磷/钾限制',
    en: 'KDOQI / KDIGO (international) and ERA (European Renal Association) — Clinical Practice Guideline for Nutrition in CKD',
  },
  pregnancy: {
    zh: '中国居民膳食营养素参考摄入量 (DRIs 2023)、WHO、ACOG；欧洲食品安全局 (EFSA) / 英国皇家妇产科学院 (RCOG) 指南',
    en: 'Chinese DRIs 2023, WHO, ACOG; EFSA (European Food Safety Authority) / RCOG (Royal College of Obstetricians and Gynaecologists, UK) guidelines',
  },
} satisfies Record<string, Bilingual>;

/**
 * The texts tell users which rule wins: the goal gives the basis, conditions adjust it, the
 * stricter target counts among several, and pregnancy or breastfeeding overrides general
 * adjustments. If the calculation changes its order of precedence, these sentences have to change
 * in both languages.
 */
const methodology = {
  baseline: {
    zh: '根据你的目标（维持 / 减重 / 细胞修复）与身体数据，计算出每日热量与三大宏量营养素的基础需求。',
    en: 'Daily calories and macronutrients are calculated from your goal (maintain / weight loss / cellular repair) and body data.',
  },
  conditions: {
    zh: '你选择的每一项慢性病或症状，都会按对应的国际临床与营养标准调整相关营养素（如糖尿病降低 GI、高血压限钠补钾）。',
    en: 'Each chronic condition you selected adjusts the relevant nutrients according to its international clinical standard (e.g., lower GI for diabetes, less sodium and more potassium for hypertension).',
  },
  combined: {
    zh: '当同时存在多种状况时，对每个营养素采用更严格、更安全的目标；遇到特殊情况（如肾病）会优先以保护重要器官为准。',
    en: 'When several conditions apply, the stricter and safer target is used for each nutrient; special cases (e.g., kidney disease) take precedence to protect vital organs.',
  },
  pregnancy: {
    zh: '若处于孕期或哺乳期，则以孕期膳食营养素参考摄入量为准，覆盖一般调整。',
    en: 'During pregnancy or breastfeeding, pregnancy dietary reference intakes take precedence over general adjustments.',
  },
  disclaimer: {
    zh: '本方案仅供参考，不构成医疗诊断或治疗建议。如有特殊健康状况，请遵循医生或注册营养师的指导。',
    en: 'For reference only — not medical advice. Consult your doctor or a registered dietitian for your specific situation.',
  },
} satisfies Record<string, Bilingual>;

/**
 * The parts are the constants themselves, not copies. Code that wrote to a field of this object
 * would change the defaults for everything else that uses them, so copy a part before adjusting
 * it. The annotation checks the whole against `NutritionRules`, the same shape that other versions
 * of the rules have to follow.
 */
export const DEFAULT_NUTRITION_RULES: NutritionRules = {
  version: '1.4',
  baseline,
  goal,
  conditions,
  ckd,
  pregnancy,
  references,
  methodology,
};
