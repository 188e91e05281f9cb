/*
 * Maps each nutrient field to the names under which replies mention it, in English and Chinese,
 * split by the place where a name may appear: JSON keys, table cells or running text. The record
 * type demands an entry for every nutrient field except `gi`, so adding a field without its words
 * does not compile. Order matters in the lists of JSON keys: `net_carbs` stands before `carbs`, so
 * a record with 30 and 40 under these keys counts as 30. Plain vitamin D names belong to
 * `vitaminD2`, while D3 has names of its own.
 */
import type { NutrientField } from '@/constants/nutrition-metrics';

/**
 * Take care when adding a word, because names overlap. 糖 is part of 添加糖 and 糖醇, and 脂肪 is part of
 * 饱和脂肪, so a short name found inside a longer one says nothing about the nutrient. One label can
 * also stand under two fields: 维生素K is a cell label of both `vitaminK1` and `vitaminK2`. The
 * `text` list of `vitaminK1` leaves it out, so in running text it belongs to `vitaminK2` alone.
 * Set `text` whenever a cell label is too short or too ambiguous for prose, as 酒 is for alcohol,
 * and repeat in it the labels that should still count there.
 */
interface NutrientWords {
  /** Keys in a JSON reply. The first one present counts. */
  json: readonly string[];
  /** Labels that fill a cell of a Chinese table */
  cell: readonly string[];
  /** Labels in running text, if they differ from `cell`: there a bare "B1" would be found in too many words. */
  text?: readonly string[];
  /** Other names that models use in data, tables and text */
  also?: readonly string[];
}

/**
 * The names of each nutrient in replies. Numbers are not converted, even if the key has another unit (`copper_mg`):
 * models mix up the units in the keys more often than the numbers.
 */
export const NUTRIENT_WORDS: Record<Exclude<NutrientField, 'gi'>, NutrientWords> = {
  calories: {
    json: ['calories', 'calories_kcal', 'energy_kcal', 'energy'],
    cell: ['热量'],
    also: ['kcal', 'calorie', 'total energy', '能量', '总热量', '总能量', '卡路里'],
  },
  protein: { json: ['protein', 'protein_g'], cell: ['蛋白质'], also: ['proteins', '蛋白'] },
  carbs: {
    json: ['net_carbs', 'net_carbs_g', 'carbs', 'carbohydrates_g', 'carbohydrate_g'],
    cell: ['净碳水', '碳水化合物', '碳水'],
    also: [
      'carbohydrates',
      'carbohydrate',
      'total carbohydrate',
      'total carbohydrates',
      'total carbs',
      'carbs total',
      'carb',
      '净碳水化合物',
      '总碳水化合物',
    ],
  },
  fat: { json: ['fat', 'fat_g', 'total_fat_g'], cell: ['脂肪'], also: ['fats', 'total fats', '总脂肪'] },
  fiber: {
    json: ['fiber', 'fiber_g', 'dietary_fiber_g'],
    cell: ['膳食纤维', '纤维'],
    also: ['fibre', 'dietary fibre', 'dietary fiber', 'total fiber'],
  },
  water: { json: ['water', 'water_g'], cell: ['水分'], also: ['water content', 'moisture', '含水量'] },
  vitaminB1: {
    json: ['vitamin_b1', 'vitamin_b1_mg', 'thiamine_mg'],
    cell: ['维生素B1', 'VB1', 'B1'],
    text: ['维生素B1', 'VB1'],
    also: ['thiamin', 'thiamine'],
  },
  vitaminB2: {
    json: ['vitamin_b2', 'vitamin_b2_mg', 'riboflavin_mg'],
    cell: ['维生素B2', 'VB2', 'B2'],
    text: ['维生素B2', 'VB2'],
    also: ['riboflavin'],
  },
  vitaminB6: {
    json: ['vitamin_b6', 'vitamin_b6_mg'],
    cell: ['维生素B6', 'VB6', 'B6'],
    text: ['维生素B6', 'VB6'],
  },
  vitaminC: {
    json: ['vitamin_c', 'vitamin_c_mg', 'ascorbic_acid_mg'],
    cell: ['维生素C', 'VC', '维C'],
    also: ['维他命C'],
  },
  vitaminD2: {
    json: ['vitamin_d2', 'vitamin_d2_mcg', 'vitamin_d_mcg'],
    cell: ['维生素D', '维生素D2', 'VD', 'VD2'],
    also: ['vitamin d'],
  },
  vitaminK2: { json: ['vitamin_k2', 'vitamin_k2_mcg'], cell: ['维生素K', '维生素K2', 'VK', 'VK2'] },
  calcium: { json: ['calcium', 'calcium_mg'], cell: ['钙'] },
  folicAcid: {
    json: ['folic_acid', 'folic_acid_mcg', 'folate_mcg'],
    cell: ['叶酸'],
    also: ['folate', 'folic acid', 'vitamin b9'],
  },
  cholesterol: { json: ['cholesterol', 'cholesterol_mg'], cell: ['胆固醇'] },
  purine: { json: ['purine', 'purine_mg'], cell: ['嘌呤'] },
  iron: { json: ['iron', 'iron_mg'], cell: ['铁'] },
  dha: { json: ['dha', 'dha_mg'], cell: ['DHA'] },
  vitaminB12: {
    json: ['vitamin_b12', 'vitamin_b12_mcg'],
    cell: ['维生素B12', 'VB12', 'B12'],
    text: ['维生素B12', 'VB12'],
  },
  vitaminD3: { json: ['vitamin_d3', 'vitamin_d3_mcg'], cell: ['维生素D3', 'VD3'] },
  magnesium: { json: ['magnesium', 'magnesium_mg'], cell: ['镁'] },
  zinc: { json: ['zinc', 'zinc_mg'], cell: ['锌'] },
  potassium: { json: ['potassium', 'potassium_mg'], cell: ['钾'] },
  selenium: { json: ['selenium', 'selenium_mcg'], cell: ['硒'] },
  coq10: { json: ['coq10', 'coq10_mg'], cell: ['辅酶Q10', 'CoQ10'] },
  sodium: { json: ['sodium', 'sodium_mg'], cell: ['钠'], also: ['钠含量'] },
  phosphorus: { json: ['phosphorus', 'phosphorus_mg'], cell: ['磷'] },
  copper: { json: ['copper', 'copper_mg'], cell: ['铜'] },
  iodine: { json: ['iodine', 'iodine_mcg'], cell: ['碘'] },
  manganese: { json: ['manganese', 'manganese_mg'], cell: ['锰'] },
  chromium: { json: ['chromium', 'chromium_mcg'], cell: ['铬'] },
  molybdenum: { json: ['molybdenum', 'molybdenum_mcg'], cell: ['钼'] },
  chloride: { json: ['chloride', 'chloride_mg'], cell: ['氯'] },
  vitaminA: { json: ['vitamin_a', 'vitamin_a_mcg', 'vitamin_a_iu'], cell: ['维生素A', 'VA'] },
  vitaminE: { json: ['vitamin_e', 'vitamin_e_mg'], cell: ['维生素E', 'VE'] },
  vitaminK1: {
    json: ['vitamin_k1', 'vitamin_k1_mcg'],
    cell: ['维生素K', '维生素K1', 'VK1'],
    text: ['维生素K1', 'VK1'],
    also: ['vitamin k'],
  },
  vitaminB3: {
    json: ['vitamin_b3', 'vitamin_b3_mg', 'niacin_mg'],
    cell: ['维生素B3', 'VB3', '烟酸', '烟碱酸'],
    text: ['维生素B3', 'VB3', '烟酸'],
    also: ['niacin'],
  },
  vitaminB5: {
    json: ['vitamin_b5', 'vitamin_b5_mg', 'pantothenic_acid_mg'],
    cell: ['维生素B5', 'VB5', '泛酸'],
    also: ['pantothenic acid'],
  },
  vitaminB7: {
    json: ['vitamin_b7', 'vitamin_b7_mcg', 'biotin_mcg'],
    cell: ['维生素B7', 'VB7', '生物素', '生物 素'],
    text: ['维生素B7', 'VB7', '生物素'],
    also: ['biotin'],
  },
  saturatedFat: {
    json: ['saturated_fat', 'saturated_fat_g'],
    cell: ['饱和脂肪'],
    also: ['saturated', 'saturates', 'saturated fats', 'saturated fatty acids', '饱和脂肪酸'],
  },
  monounsaturatedFat: {
    json: ['monounsaturated_fat', 'monounsaturated_fat_g'],
    cell: ['单不饱和脂肪', '单一不饱和脂肪'],
    also: ['monounsaturates', 'monounsaturated', '单不饱和脂肪酸'],
  },
  polyunsaturatedFat: {
    json: ['polyunsaturated_fat', 'polyunsaturated_fat_g'],
    cell: ['多不饱和脂肪', '多元不饱和脂肪'],
    also: ['polyunsaturates', 'polyunsaturated', '多不饱和脂肪酸'],
  },
  transFat: { json: ['trans_fat', 'trans_fat_g'], cell: ['反式脂肪', '转基因脂肪', '反式脂肪酸'] },
  sugars: {
    json: ['sugars', 'sugars_g', 'total_sugars_g'],
    cell: ['总糖', '糖'],
    also: ['sugar', 'total sugar', 'total sugars', '糖分', '糖类'],
  },
  addedSugars: {
    json: ['added_sugars', 'added_sugars_g'],
    cell: ['添加糖', '额外糖分'],
    also: ['added sugar'],
  },
  sugarAlcohols: { json: ['sugar_alcohols', 'sugar_alcohols_g'], cell: ['糖醇'], also: ['polyols'] },
  caffeine: { json: ['caffeine', 'caffeine_mg'], cell: ['咖啡因', '咖啡碱'] },
  alcohol: { json: ['alcohol', 'alcohol_g'], cell: ['酒精', '乙醇', '酒'], text: ['酒精', '乙醇'] },
};
