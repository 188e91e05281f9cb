/*
 * Sorts the nutrients into titled groups, with the names and units that a meal's details need.
 * `group` looks up each key in the central metric table while the module loads and lays the
 * shorter names over the result, so units are never repeated here. The order of the keys in each
 * call is the order of the fields. A new nutrient has to be added to a group by hand: the compiler
 * rejects an unknown key but does not report one that is left out or listed twice.
 */
import { getMetric, type NutrientKey } from '@/constants/nutrition-metrics';

/**
 * One nutrient, ready for display. It is unrelated to the exported type of the same name in
 * `nutrition-metrics`, which is a union of camel-case names.
 */
interface NutrientField {
  /** Column in the tables of meals and supplements */
  col: NutrientKey;
  en: string;
  zh: string;
  /**
   * Empty for the GI, which has no unit.
   */
  unit: string;
}

/**
 * The titles are given per group, while everything in `fields` is derived from the nutrient keys.
 */
interface NutrientGroup {
  titleEn: string;
  titleZh: string;
  fields: readonly NutrientField[];
}

/** Names that differ from those in the rest of the app: three nutrients have to fit on a line. */
const SHORT_NAMES: Partial<Record<NutrientKey, { zh?: string; en?: string }>> = {
  water: { zh: '水分' },
  gi: { zh: 'GI', en: 'GI' },
  saturated_fat: { en: 'Saturated' },
  monounsaturated_fat: { zh: '单不饱和', en: 'Monounsaturated' },
  polyunsaturated_fat: { zh: '多不饱和', en: 'Polyunsaturated' },
  sugars: { en: 'Total Sugars' },
  vitamin_a: { zh: '维生素 A' },
  vitamin_c: { zh: '维生素 C' },
  vitamin_d2: { zh: '维生素 D2' },
  vitamin_d3: { zh: '维生素 D3' },
  vitamin_e: { zh: '维生素 E' },
  vitamin_k1: { zh: '维生素 K1' },
  vitamin_k2: { zh: '维生素 K2' },
  vitamin_b1: { zh: 'B1 硫胺', en: 'B1 Thiamine' },
  vitamin_b2: { zh: 'B2 核黄', en: 'B2 Riboflavin' },
  vitamin_b3: { zh: 'B3 烟酸', en: 'B3 Niacin' },
  vitamin_b5: { zh: 'B5 泛酸', en: 'B5 Pantothenic' },
  vitamin_b6: { zh: 'B6', en: 'B6' },
  vitamin_b7: { zh: 'B7 生物素', en: 'B7 Biotin' },
  vitamin_b12: { zh: 'B12', en: 'B12' },
  coq10: { zh: 'CoQ10' },
};

/**
 * For example, the key `sugars` becomes the column `sugars` with the English name "Total Sugars"
 * from the short names, and the Chinese name and the unit "g" from the metric table.
 */
const group = (titleEn: string, titleZh: string, ...keys: readonly NutrientKey[]): NutrientGroup => ({
  titleEn,
  titleZh,
  fields: keys.map((col) => {
    // `getMetric` has no null case. The type of `keys` guarantees that an entry exists; an unknown
    // key would throw here, while the module loads.
    const { label, labelEn, unit } = getMetric(col);
    // The short names must be spread last to win. An entry may replace just one language: `water`
    // gets another Chinese name but keeps "Water". Spreading `undefined`, for a nutrient without
    // an entry, adds nothing.
    return { col, en: labelEn, zh: label, unit, ...SHORT_NAMES[col] };
  }),
});

/** All nutrients in the order of a meal's details. */
export const MEAL_NUTRIENT_GROUPS: readonly NutrientGroup[] = [
  group('Macros', '基础', 'calories', 'protein', 'carbs', 'fat', 'fiber', 'water', 'gi'),
  group(
    'Fats',
    '脂肪细分',
    'saturated_fat',
    'monounsaturated_fat',
    'polyunsaturated_fat',
    'trans_fat',
    'cholesterol',
    'dha',
  ),
  group('Sugars', '糖类', 'sugars', 'added_sugars', 'sugar_alcohols'),
  group(
    'Minerals',
    '电解质 / 矿物质',
    'sodium',
    'chloride',
    'potassium',
    'calcium',
    'magnesium',
    'phosphorus',
    'iron',
    'zinc',
    'copper',
    'iodine',
    'manganese',
    'chromium',
    'molybdenum',
    'selenium',
  ),
  group(
    'Vitamins',
    '维生素',
    'vitamin_a',
    'vitamin_c',
    'vitamin_d2',
    'vitamin_d3',
    'vitamin_e',
    'vitamin_k1',
    'vitamin_k2',
    'vitamin_b1',
    'vitamin_b2',
    'vitamin_b3',
    'vitamin_b5',
    'vitamin_b6',
    'vitamin_b7',
    'vitamin_b12',
    'folic_acid',
  ),
  group('Other', '其他', 'caffeine', 'alcohol', 'purine', 'coq10'),
];
