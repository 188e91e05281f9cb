import type { AppLocale } from './i18n/locale';

/**
 * What the target means: a daily budget ("normal"), an amount to reach ("benefit") or an upper limit ("limit").
 * "gi" is the day's average glycaemic index.
 */
export type MetricType = 'normal' | 'benefit' | 'limit' | 'gi';

type MetricLine = readonly [
  key: string,
  nameZh: string,
  nameEn: string,
  unit: string,
  type: MetricType,
  defaultTarget: number,
];

/** The nutrients that every food record has. */
const CORE = [
  ['calories', '热量', 'Calories', 'kcal', 'normal', 2000],
  ['protein', '蛋白质', 'Protein', 'g', 'benefit', 60],
  ['carbs', '净碳水', 'Net Carbs', 'g', 'normal', 250],
  ['fat', '脂肪', 'Fat', 'g', 'normal', 65],
  ['fiber', '膳食纤维', 'Fiber', 'g', 'benefit', 25],
  ['water', '饮水', 'Water', 'ml', 'benefit', 2000],
  ['gi', '平均GI', 'Avg GI', '', 'gi', 55],
  ['vitamin_b1', '维生素B1', 'Vitamin B1', 'mg', 'benefit', 1.2],
  ['vitamin_b2', '维生素B2', 'Vitamin B2', 'mg', 'benefit', 1.3],
  ['vitamin_b6', '维生素B6', 'Vitamin B6', 'mg', 'benefit', 1.5],
  ['vitamin_c', '维生素C', 'Vitamin C', 'mg', 'benefit', 90],
  ['vitamin_d2', '维生素D2', 'Vitamin D2', 'μg', 'benefit', 15],
  ['vitamin_k2', '维生素K2', 'Vitamin K2', 'μg', 'benefit', 120],
  ['calcium', '钙', 'Calcium', 'mg', 'benefit', 1000],
  ['folic_acid', '叶酸', 'Folic Acid', 'μg', 'benefit', 400],
  ['cholesterol', '胆固醇', 'Cholesterol', 'mg', 'limit', 300],
  ['purine', '嘌呤', 'Purine', 'mg', 'limit', 400],
  ['iron', '铁', 'Iron', 'mg', 'benefit', 18],
  ['dha', 'DHA', 'DHA', 'mg', 'benefit', 250],
  ['vitamin_b12', '维生素B12', 'Vitamin B12', 'μg', 'benefit', 2.4],
  ['vitamin_d3', '维生素D3', 'Vitamin D3', 'μg', 'benefit', 15],
  ['magnesium', '镁', 'Magnesium', 'mg', 'benefit', 400],
  ['zinc', '锌', 'Zinc', 'mg', 'benefit', 10],
  ['potassium', '钾', 'Potassium', 'mg', 'benefit', 3500],
  ['selenium', '硒', 'Selenium', 'μg', 'benefit', 55],
  ['coq10', '辅酶Q10', 'CoQ10', 'mg', 'benefit', 100],
] as const satisfies readonly MetricLine[];

/** Nutrients that were added later. Foods and older rows may lack them, which counts as 0. */
const LATER = [
  ['sodium', '钠', 'Sodium', 'mg', 'limit', 2300],
  ['phosphorus', '磷', 'Phosphorus', 'mg', 'benefit', 700],
  ['copper', '铜', 'Copper', 'μg', 'benefit', 900],
  ['iodine', '碘', 'Iodine', 'μg', 'benefit', 150],
  ['manganese', '锰', 'Manganese', 'mg', 'benefit', 2.3],
  ['chromium', '铬', 'Chromium', 'μg', 'benefit', 35],
  ['molybdenum', '钼', 'Molybdenum', 'μg', 'benefit', 45],
  ['chloride', '氯', 'Chloride', 'mg', 'benefit', 2300],
  ['vitamin_a', '维生素A', 'Vitamin A', 'μg', 'benefit', 700],
  ['vitamin_e', '维生素E', 'Vitamin E', 'mg', 'benefit', 15],
  ['vitamin_k1', '维生素K1', 'Vitamin K1', 'μg', 'benefit', 90],
  ['vitamin_b3', '烟酸B3', 'Niacin (B3)', 'mg', 'benefit', 16],
  ['vitamin_b5', '泛酸B5', 'Pantothenic Acid (B5)', 'mg', 'benefit', 5],
  ['vitamin_b7', '生物素B7', 'Biotin (B7)', 'μg', 'benefit', 30],
  ['saturated_fat', '饱和脂肪', 'Saturated Fat', 'g', 'limit', 20],
  ['monounsaturated_fat', '单不饱和脂肪', 'Monounsaturated Fat', 'g', 'benefit', 25],
  ['polyunsaturated_fat', '多不饱和脂肪', 'Polyunsaturated Fat', 'g', 'benefit', 15],
  ['trans_fat', '反式脂肪', 'Trans Fat', 'g', 'limit', 2],
  ['sugars', '总糖', 'Sugars', 'g', 'limit', 50],
  ['added_sugars', '添加糖', 'Added Sugars', 'g', 'limit', 25],
  ['sugar_alcohols', '糖醇', 'Sugar Alcohols', 'g', 'normal', 30],
  ['caffeine', '咖啡因', 'Caffeine', 'mg', 'limit', 400],
  ['alcohol', '酒精', 'Alcohol', 'g', 'limit', 0],
] as const satisfies readonly MetricLine[];

type CamelCase<S extends string> = S extends `${infer Head}_${infer Tail}`
  ? `${Head}${Capitalize<CamelCase<Tail>>}`
  : S;

type CoreNutrientKey = (typeof CORE)[number][0];
type LaterNutrientKey = (typeof LATER)[number][0];
export type NutrientKey = CoreNutrientKey | LaterNutrientKey;

/** The names of the nutrients in the app's own records: `vitaminB1`, `folicAcid`. */
export type CoreNutrientField = CamelCase<CoreNutrientKey>;
export type LaterNutrientField = CamelCase<LaterNutrientKey>;
export type NutrientField = CoreNutrientField | LaterNutrientField;

type ColumnStem = Exclude<NutrientKey, 'gi'> | 'avg_gi';
/** Columns of the day's row. */
export type CurrentColumn = `intake_${ColumnStem}_current`;
export type TargetColumn = `intake_${ColumnStem}_target`;
export type NutritionValues = Record<CurrentColumn | TargetColumn, number>;

/** New targets for a day. Those that the patch lacks stay as they are. */
export type DailyTargetsPatch = Partial<Record<TargetColumn, number>>;

export interface MetricEntry {
  key: NutrientKey;
  field: NutrientField;
  /** The Chinese name */
  label: string;
  /** The English name */
  labelEn: string;
  unit: string;
  type: MetricType;
  /** 1 for the seven most important nutrients. */
  tier: 1 | 2;
  currentField: CurrentColumn;
  targetField: TargetColumn;
  defaultTarget: number;
}

/** The 49 nutrients. Every list of them keeps this order. */
export const NUTRITION_METRICS: readonly MetricEntry[] = [...CORE, ...LATER].map(
  ([key, label, labelEn, unit, type, defaultTarget], index) => {
    const stem: ColumnStem = key === 'gi' ? 'avg_gi' : key;
    return {
      key,
      field: key.replace(/_(.)/g, (_, letter: string) => letter.toUpperCase()) as NutrientField,
      label,
      labelEn,
      unit,
      type,
      tier: index < 7 ? 1 : 2,
      currentField: `intake_${stem}_current`,
      targetField: `intake_${stem}_target`,
      defaultTarget,
    };
  },
);

export const NUTRITION_METRIC_COUNT = NUTRITION_METRICS.length;
export const CORE_METRICS = NUTRITION_METRICS.slice(0, CORE.length);
export const LATER_METRICS = NUTRITION_METRICS.slice(CORE.length);

/** The nutrients' names in one language, by key. */
export const getNutrientLabels = (locale: AppLocale) =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key, label, labelEn }) => [key, locale === 'en' ? labelEn : label]),
  ) as Record<NutrientKey, string>;

/** All nutrients except the GI, which is a mean over the day and not a sum. */
export const SUMMED_METRICS = NUTRITION_METRICS.filter((metric) => metric.key !== 'gi');

/** True for nutrients that are stored without decimals. */
export const isWholeNumber = (key: NutrientKey): boolean =>
  key === 'calories' || key === 'water' || key === 'gi';

const byKey = new Map<string, MetricEntry>(NUTRITION_METRICS.map((metric) => [metric.key, metric]));
const byTarget = new Map<string, MetricEntry>(
  NUTRITION_METRICS.map((metric) => [metric.targetField, metric]),
);

/** The metric of a known nutrient. The functions below also take other texts, and return null for them. */
export const getMetric = (key: NutrientKey): MetricEntry => byKey.get(key)!;

export function getMetricFields(key: string): Pick<MetricEntry, 'currentField' | 'targetField'> | null {
  const metric = byKey.get(key);
  return metric ? { currentField: metric.currentField, targetField: metric.targetField } : null;
}

export const metricKeyForTargetField = (column: string): NutrientKey | null =>
  byTarget.get(column)?.key ?? null;

export const getMetricType = (key: string): MetricType | null => byKey.get(key)?.type ?? null;

/** The nutrient's column in meal records and other tables of single foods. */
export const getMealRecordColumn = (key: string): NutrientKey | null => byKey.get(key)?.key ?? null;

/** A new record of a day without intake, with the default targets. */
export function getDefaultNutritionData(): NutritionValues {
  return Object.fromEntries(
    NUTRITION_METRICS.flatMap((metric) => [
      [metric.currentField, 0],
      [metric.targetField, metric.defaultTarget],
    ]),
  ) as NutritionValues;
}
