import type { NutrientKey } from '@/constants/nutrition-metrics';

interface NutrientField {
  /** Column in the tables of meals and supplements */
  col: NutrientKey;
  en: string;
  zh: string;
  unit: string;
}

interface NutrientGroup {
  titleEn: string;
  titleZh: string;
  fields: readonly NutrientField[];
}

const group = (
  titleEn: string,
  titleZh: string,
  ...lines: readonly (readonly [NutrientKey, string, string, string])[]
): NutrientGroup => ({
  titleEn,
  titleZh,
  fields: lines.map(([col, en, zh, unit]) => ({ col, en, zh, unit })),
});

/** All nutrients in the order of a meal's details. The names are short enough for three on a line. */
export const MEAL_NUTRIENT_GROUPS: readonly NutrientGroup[] = [
  group(
    'Macros',
    '基础',
    ['calories', 'Calories', '热量', 'kcal'],
    ['protein', 'Protein', '蛋白质', 'g'],
    ['carbs', 'Net Carbs', '净碳水', 'g'],
    ['fat', 'Fat', '脂肪', 'g'],
    ['fiber', 'Fiber', '膳食纤维', 'g'],
    ['water', 'Water', '水分', 'ml'],
    ['gi', 'GI', 'GI', ''],
  ),
  group(
    'Fats',
    '脂肪细分',
    ['saturated_fat', 'Saturated', '饱和脂肪', 'g'],
    ['monounsaturated_fat', 'Monounsaturated', '单不饱和', 'g'],
    ['polyunsaturated_fat', 'Polyunsaturated', '多不饱和', 'g'],
    ['trans_fat', 'Trans Fat', '反式脂肪', 'g'],
    ['cholesterol', 'Cholesterol', '胆固醇', 'mg'],
    ['dha', 'DHA', 'DHA', 'mg'],
  ),
  group(
    'Sugars',
    '糖类',
    ['sugars', 'Total Sugars', '总糖', 'g'],
    ['added_sugars', 'Added Sugars', '添加糖', 'g'],
    ['sugar_alcohols', 'Sugar Alcohols', '糖醇', 'g'],
  ),
  group(
    'Minerals',
    '电解质 / 矿物质',
    ['sodium', 'Sodium', '钠', 'mg'],
    ['chloride', 'Chloride', '氯', 'mg'],
    ['potassium', 'Potassium', '钾', 'mg'],
    ['calcium', 'Calcium', '钙', 'mg'],
    ['magnesium', 'Magnesium', '镁', 'mg'],
    ['phosphorus', 'Phosphorus', '磷', 'mg'],
    ['iron', 'Iron', '铁', 'mg'],
    ['zinc', 'Zinc', '锌', 'mg'],
    ['copper', 'Copper', '铜', 'μg'],
    ['iodine', 'Iodine', '碘', 'μg'],
    ['manganese', 'Manganese', '锰', 'mg'],
    ['chromium', 'Chromium', '铬', 'μg'],
    ['molybdenum', 'Molybdenum', '钼', 'μg'],
    ['selenium', 'Selenium', '硒', 'μg'],
  ),
  group(
    'Vitamins',
    '维生素',
    ['vitamin_a', 'Vitamin A', '维生素 A', 'μg'],
    ['vitamin_c', 'Vitamin C', '维生素 C', 'mg'],
    ['vitamin_d2', 'Vitamin D2', '维生素 D2', 'μg'],
    ['vitamin_d3', 'Vitamin D3', '维生素 D3', 'μg'],
    ['vitamin_e', 'Vitamin E', '维生素 E', 'mg'],
    ['vitamin_k1', 'Vitamin K1', '维生素 K1', 'μg'],
    ['vitamin_k2', 'Vitamin K2', '维生素 K2', 'μg'],
    ['vitamin_b1', 'B1 Thiamine', 'B1 硫胺', 'mg'],
    ['vitamin_b2', 'B2 Riboflavin', 'B2 核黄', 'mg'],
    ['vitamin_b3', 'B3 Niacin', 'B3 烟酸', 'mg'],
    ['vitamin_b5', 'B5 Pantothenic', 'B5 泛酸', 'mg'],
    ['vitamin_b6', 'B6', 'B6', 'mg'],
    ['vitamin_b7', 'B7 Biotin', 'B7 生物素', 'μg'],
    ['vitamin_b12', 'B12', 'B12', 'μg'],
    ['folic_acid', 'Folic Acid', '叶酸', 'μg'],
  ),
  group(
    'Other',
    '其他',
    ['caffeine', 'Caffeine', '咖啡因', 'mg'],
    ['alcohol', 'Alcohol', '酒精', 'g'],
    ['purine', 'Purine', '嘌呤', 'mg'],
    ['coq10', 'CoQ10', 'CoQ10', 'mg'],
  ),
];
