/*
 * Provides dairy and plant milks as one flat list of 240 ml cups, grouped by kind. Values are
 * layered, and the later one wins: first the defaults of listDrinks, then COW for the dairy lines,
 * then what the line itself states. The list also feeds coffee.ts, which looks up the milk for
 * each of its options by drink id while it loads. Renaming such an id, for example `milk_2pct`,
 * still compiles but leaves that option without its cup.
 */
import { type DrinkGroup, type DrinkPreset, listDrinks } from './drink';

/**
 * `categoryId` is the table key, not part of the drink's id. Since it is a plain string, the
 * compiler does not check it against MILK_CATEGORIES.
 */
export type MilkPreset = DrinkPreset & { categoryId: string };

/**
 * These ids name groups and must match the table keys. The milk options of coffee.ts have ids of
 * their own: `whole` is a group here, an option there, and the drink itself is `whole_325`.
 */
export const MILK_CATEGORIES: readonly DrinkGroup[] = [
  { id: 'whole', name: { zh: '全脂', en: 'Whole Milk' } },
  { id: 'reduced', name: { zh: '低脂', en: 'Reduced Fat' } },
  { id: 'lactose_free', name: { zh: '无乳糖', en: 'Lactose-Free' } },
  { id: 'flavored', name: { zh: '调味奶', en: 'Flavored' } },
  { id: 'plant', name: { zh: '植物奶', en: 'Plant-Based' } },
  { id: 'chinese', name: { zh: '中式品牌', en: 'Chinese Brands' } },
];

/**
 * Shared by the dairy lines outside `chinese`. It must be spread before a line's own values:
 * chocolate milk sets gi 45, which would fall back to 30 if COW came last. Plant milks leave it
 * out and state their own protein and gi. TypeScript does not report unknown fields that arrive
 * through a spread, so a misspelt name here would go unnoticed.
 */
const COW = { protein: 8, gi: 30, vitaminB2: 0.4, vitaminD2: 2.5 };

/** Cups of 240 ml. */
// prettier-ignore
export const MILK_PRESETS: readonly MilkPreset[] = listDrinks(240, {
  whole: [
    ['whole_325', '全脂牛奶', 'Whole Milk 3.25%', { ...COW, calories: 150, carbs: 12, fat: 8, calcium: 276, iron: 0.1, potassium: 322, phosphorus: 205, sodium: 105, saturatedFat: 4.6 }],
  ],
  reduced: [
    ['milk_2pct', '2%牛奶', '2% Milk', { ...COW, calories: 120, carbs: 12, fat: 5, calcium: 293, iron: 0.1, potassium: 342, phosphorus: 224, sodium: 115, saturatedFat: 3.1 }],
    ['milk_1pct', '1%牛奶', '1% Milk', { ...COW, calories: 100, carbs: 12, fat: 2.5, calcium: 305, iron: 0.1, potassium: 366, phosphorus: 232, sodium: 107, saturatedFat: 1.5 }],
    ['skim', '脱脂牛奶', 'Skim Milk', { ...COW, calories: 80, carbs: 12, fat: 0, calcium: 299, iron: 0.1, potassium: 382, phosphorus: 247, sodium: 103, saturatedFat: 0.1 }],
  ],
  lactose_free: [
    ['lf_whole', '无乳糖全脂', 'Lactose-Free Whole', { ...COW, calories: 150, carbs: 12, fat: 8, calcium: 276, iron: 0.1, potassium: 322, phosphorus: 205, sodium: 105, saturatedFat: 4.6 }],
    ['lf_2pct', '无乳糖2%', 'Lactose-Free 2%', { ...COW, calories: 120, carbs: 12, fat: 5, calcium: 293, iron: 0.1, potassium: 342, phosphorus: 224, sodium: 115, saturatedFat: 3.1 }],
  ],
  flavored: [
    ['chocolate', '巧克力牛奶', 'Chocolate Milk', { ...COW, calories: 190, carbs: 26, fat: 5, gi: 45, calcium: 285, iron: 0.6, potassium: 422, phosphorus: 255, sodium: 165, saturatedFat: 3.1 }],
    ['strawberry', '草莓牛奶', 'Strawberry Milk', { ...COW, calories: 190, carbs: 28, fat: 5, gi: 45, calcium: 285, potassium: 342, phosphorus: 224, sodium: 115, saturatedFat: 3.1 }],
  ],
  plant: [
    ['soy_plain', '原味豆浆', 'Soy Milk Plain', { calories: 80, protein: 7, carbs: 4, fat: 4, gi: 30, calcium: 300, iron: 1, potassium: 290, phosphorus: 125, sodium: 90, saturatedFat: 0.5 }],
    ['soy_sweet', '甜豆浆', 'Soy Milk Sweetened', { calories: 110, protein: 7, carbs: 12, fat: 4, gi: 45, calcium: 300, iron: 1, potassium: 290, phosphorus: 125, sodium: 90, saturatedFat: 0.5 }],
    ['oat', '燕麦奶', 'Oat Milk', { calories: 120, protein: 3, carbs: 16, fat: 5, fiber: 2, gi: 45, vitaminD2: 2.5, calcium: 350, potassium: 355, phosphorus: 215, sodium: 100, saturatedFat: 0.5 }],
    ['almond', '杏仁奶', 'Almond Milk', { calories: 30, protein: 1, carbs: 1, fat: 2.5, gi: 25, vitaminD2: 2.5, calcium: 450, potassium: 160, phosphorus: 22, sodium: 170, saturatedFat: 0.2 }],
    ['coconut_milk', '椰奶', 'Coconut Milk', { calories: 45, protein: 0, carbs: 1, fat: 4, gi: 25, vitaminD2: 2.5, calcium: 460, potassium: 45, sodium: 45, saturatedFat: 4 }],
  ],
  chinese: [
    ['yonghe_plain', '永和原味豆浆', 'Yonghe Plain Soy', { calories: 55, protein: 5, carbs: 2, fat: 3, gi: 30, calcium: 30, iron: 0.8, potassium: 200, phosphorus: 70, sodium: 7, saturatedFat: 0.5 }],
    ['yonghe_sweet', '永和甜豆浆', 'Yonghe Sweet Soy', { calories: 90, protein: 5, carbs: 10, fat: 3, gi: 45, calcium: 30, iron: 0.8, potassium: 130, phosphorus: 50, sodium: 7, saturatedFat: 0.5 }],
    ['vitasoy', '维他奶', 'Vitasoy', { calories: 110, protein: 6, carbs: 12, fat: 4, gi: 40, calcium: 40, iron: 0.5, potassium: 374, phosphorus: 85, sodium: 158, saturatedFat: 0.6 }],
  ],
});
