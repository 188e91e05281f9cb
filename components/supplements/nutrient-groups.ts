import { NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';

type Line = readonly [key: NutrientField, zh: string, en: string];

interface Group {
  zh: string;
  en: string;
  fields: readonly Line[];
}

/** The nutrients of a dose as its label groups them, under short names that fit three to a line. */
export const SUPP_NUTRIENT_GROUPS: readonly Group[] = [
  {
    zh: '基础 · Macros',
    en: 'Macros',
    fields: [
      ['calories', '热量', 'Calories'],
      ['protein', '蛋白质', 'Protein'],
      ['carbs', '净碳水', 'Net Carbs'],
      ['fat', '脂肪', 'Fat'],
      ['fiber', '膳食纤维', 'Fiber'],
      ['water', '水分', 'Water'],
      ['gi', 'GI', 'GI'],
    ],
  },
  {
    zh: '脂肪细分 · Fats',
    en: 'Fats',
    fields: [
      ['saturatedFat', '饱和脂肪', 'Saturated Fat'],
      ['monounsaturatedFat', '单不饱和', 'Monounsaturated'],
      ['polyunsaturatedFat', '多不饱和', 'Polyunsaturated'],
      ['transFat', '反式脂肪', 'Trans Fat'],
      ['cholesterol', '胆固醇', 'Cholesterol'],
      ['dha', 'DHA', 'DHA'],
    ],
  },
  {
    zh: '糖类 · Sugars',
    en: 'Sugars',
    fields: [
      ['sugars', '总糖', 'Sugars'],
      ['addedSugars', '添加糖', 'Added Sugars'],
      ['sugarAlcohols', '糖醇', 'Sugar Alcohols'],
    ],
  },
  {
    zh: '电解质 / 矿物质 · Minerals',
    en: 'Minerals',
    fields: [
      ['sodium', '钠', 'Sodium'],
      ['chloride', '氯', 'Chloride'],
      ['potassium', '钾', 'Potassium'],
      ['calcium', '钙', 'Calcium'],
      ['magnesium', '镁', 'Magnesium'],
      ['phosphorus', '磷', 'Phosphorus'],
      ['iron', '铁', 'Iron'],
      ['zinc', '锌', 'Zinc'],
      ['copper', '铜', 'Copper'],
      ['iodine', '碘', 'Iodine'],
      ['manganese', '锰', 'Manganese'],
      ['chromium', '铬', 'Chromium'],
      ['molybdenum', '钼', 'Molybdenum'],
      ['selenium', '硒', 'Selenium'],
    ],
  },
  {
    zh: '维生素 · Vitamins',
    en: 'Vitamins',
    fields: [
      ['vitaminA', '维生素 A', 'Vitamin A'],
      ['vitaminC', '维生素 C', 'Vitamin C'],
      ['vitaminD2', '维生素 D2', 'Vitamin D2'],
      ['vitaminD3', '维生素 D3', 'Vitamin D3'],
      ['vitaminE', '维生素 E', 'Vitamin E'],
      ['vitaminK1', '维生素 K1', 'Vitamin K1'],
      ['vitaminK2', '维生素 K2', 'Vitamin K2'],
      ['vitaminB1', 'B1 硫胺', 'B1 Thiamine'],
      ['vitaminB2', 'B2 核黄', 'B2 Riboflavin'],
      ['vitaminB3', 'B3 烟酸', 'B3 Niacin'],
      ['vitaminB5', 'B5 泛酸', 'B5 Pantothenic'],
      ['vitaminB6', 'B6', 'B6'],
      ['vitaminB7', 'B7 生物素', 'B7 Biotin'],
      ['vitaminB12', 'B12', 'B12'],
      ['folicAcid', '叶酸', 'Folate'],
    ],
  },
  {
    zh: '其他 · Other',
    en: 'Other',
    fields: [
      ['caffeine', '咖啡因', 'Caffeine'],
      ['alcohol', '酒精', 'Alcohol'],
      ['purine', '嘌呤', 'Purine'],
      ['coq10', 'CoQ10', 'CoQ10'],
    ],
  },
];

export const unitOf = (field: NutrientField): string =>
  NUTRITION_METRICS.find((metric) => metric.field === field)?.unit ?? '';
