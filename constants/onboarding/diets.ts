/**
 * Supplies the diets, intolerances, allergies and religious food rules a user can choose, along
 * with the headings that sort them. Each option points to its heading by key instead of repeating
 * the heading's text. The type of that key is derived from the list of headings, so the headings
 * have to be changed first: an option with a group that is not listed does not compile.
 */
export const DIETARY_GROUPS = [
  { key: 'plant', zh: '🌱 植物性饮食', en: '🌱 Plant-Based' },
  { key: 'lifestyle', zh: '🥗 饮食方式', en: '🥗 Lifestyle Diets' },
  { key: 'medical', zh: '🏥 医疗 / 健康', en: '🏥 Medical / Health' },
  { key: 'allergy', zh: '🚫 食物过敏', en: '🚫 Food Allergies' },
  { key: 'religious', zh: '✡️ 宗教 / 文化', en: '✡️ Religious / Cultural' },
] as const;

/**
 * Comes out as 'plant' | 'lifestyle' | 'medical' | 'allergy' | 'religious'. This depends on the
 * `as const` above; without it each key would widen to string, and a misspelled group would
 * compile.
 */
export type DietaryGroup = (typeof DIETARY_GROUPS)[number]['key'];

interface DietaryOption {
  /**
   * A plain string, so the compiler catches neither a misspelled key nor one that is used twice.
   */
  key: string;
  zh: string;
  en: string;
  group: DietaryGroup;
}

/**
 * Options of one group stand side by side, and the groups follow the order of DIETARY_GROUPS.
 * 'celiac' and 'gluten_free' are separate choices: the Chinese text of the first says that gluten
 * is strictly forbidden.
 */
export const DIETARY_OPTIONS: readonly DietaryOption[] = [
  {
    key: 'flexitarian',
    zh: '弹性素食（灵活饮食）',
    en: 'Flexitarian / Semi-Vegetarian',
    group: 'plant',
  },
  { key: 'pescatarian', zh: '鱼素（含鱼虾）', en: 'Pescatarian', group: 'plant' },
  { key: 'lacto_ovo_vegetarian', zh: '蛋奶素', en: 'Lacto-Ovo Vegetarian', group: 'plant' },
  { key: 'lacto_vegetarian', zh: '奶素（不含蛋）', en: 'Lacto-Vegetarian', group: 'plant' },
  { key: 'ovo_vegetarian', zh: '蛋素（不含奶）', en: 'Ovo-Vegetarian', group: 'plant' },
  { key: 'vegan', zh: '纯素', en: 'Vegan', group: 'plant' },
  { key: 'paleo', zh: '旧石器饮食', en: 'Paleo', group: 'lifestyle' },
  { key: 'keto_diet', zh: '生酮饮食', en: 'Ketogenic (Keto)', group: 'lifestyle' },
  { key: 'low_fodmap', zh: '低FODMAP', en: 'Low-FODMAP', group: 'lifestyle' },
  { key: 'celiac', zh: '乳糜泻（麸质严格禁止）', en: 'Celiac Disease', group: 'medical' },
  { key: 'gluten_free', zh: '无麸质', en: 'Gluten-Free', group: 'medical' },
  { key: 'lactose_intolerance', zh: '乳糖不耐受', en: 'Lactose Intolerance', group: 'medical' },
  { key: 'diabetic_diet', zh: '糖尿病饮食（低GI）', en: 'Diabetic Diet (Low-GI)', group: 'medical' },
  { key: 'nut_allergy', zh: '坚果过敏', en: 'Nut Allergy', group: 'allergy' },
  { key: 'shellfish_allergy', zh: '贝类/海鲜过敏', en: 'Shellfish Allergy', group: 'allergy' },
  { key: 'soy_allergy', zh: '大豆过敏', en: 'Soy Allergy', group: 'allergy' },
  { key: 'egg_allergy', zh: '鸡蛋过敏', en: 'Egg Allergy', group: 'allergy' },
  { key: 'wheat_allergy', zh: '小麦过敏', en: 'Wheat Allergy', group: 'allergy' },
  { key: 'halal', zh: '清真', en: 'Halal', group: 'religious' },
  { key: 'kosher', zh: '犹太洁食', en: 'Kosher', group: 'religious' },
];
