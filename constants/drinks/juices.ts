/*
 * Provides juices and similar drinks as one flat list, grouped by kind. listDrinks walks the table
 * in its written order and stamps each drink with the key of its group and a serving of 250 ml. No
 * line gives a size of its own, so all nutrients here count for 250 ml: 200 ml of orange juice
 * have 112 × 200 / 250 = 89.6 calories. The 250 is written out in the call, so a change of
 * GLASS_ML would not reach this table.
 */
import { type DrinkGroup, type DrinkPreset, listDrinks } from './drink';

/**
 * `categoryId` is the table key that listDrinks adds. Nutrients a line leaves out are absent from
 * the object, not 0: `peach` has no `sodium` field, so a sum over the day needs a fallback for it.
 */
export type JuicePreset = DrinkPreset & { categoryId: string };

/**
 * The ids must match the keys of the table below. The compiler sees only strings, so a key without
 * a category here would go unnoticed. Drink ids are unique within this list but not across lists:
 * `strawberry` is also a flavoured milk, so store the kind of drink along with its id.
 */
export const JUICE_CATEGORIES: readonly DrinkGroup[] = [
  { id: 'citrus', name: { zh: '柑橘类', en: 'Citrus' } },
  { id: 'berry', name: { zh: '浆果类', en: 'Berry' } },
  { id: 'tropical', name: { zh: '热带水果', en: 'Tropical' } },
  { id: 'common', name: { zh: '常见水果', en: 'Common Fruits' } },
  { id: 'veggie', name: { zh: '蔬菜汁', en: 'Vegetable' } },
];

/** Glasses of 250 ml. */
// prettier-ignore
export const JUICE_PRESETS: readonly JuicePreset[] = listDrinks(250, {
  citrus: [
    ['orange', '鲜榨橙汁', 'Fresh Orange', { calories: 112, carbs: 26, protein: 2, gi: 50, vitaminC: 62, folicAcid: 30, potassium: 500, phosphorus: 43, sodium: 3 }],
    ['grapefruit', '西柚汁', 'Grapefruit', { calories: 96, carbs: 23, protein: 1, gi: 48, vitaminC: 38, potassium: 405, phosphorus: 38, sodium: 3 }],
    ['lemon_water', '柠檬水', 'Lemon Water', { calories: 25, carbs: 6, gi: 20, vitaminC: 20, potassium: 50, phosphorus: 4 }],
    ['tangerine', '橘子汁', 'Tangerine', { calories: 105, carbs: 25, protein: 1, gi: 45, vitaminC: 50, potassium: 445, phosphorus: 35, sodium: 3 }],
  ],
  berry: [
    ['blueberry', '蓝莓汁', 'Blueberry', { calories: 115, carbs: 28, gi: 53, potassium: 190, phosphorus: 30, sodium: 3 }],
    ['cranberry', '蔓越莓汁', 'Cranberry', { calories: 116, carbs: 30, gi: 52, vitaminC: 10, potassium: 193, phosphorus: 33, sodium: 5 }],
    ['strawberry', '草莓汁', 'Strawberry', { calories: 100, carbs: 24, gi: 40, vitaminC: 42, potassium: 383, phosphorus: 60, sodium: 3 }],
    ['mulberry', '桑葚汁', 'Mulberry', { calories: 110, carbs: 25, gi: 45, iron: 1.8, potassium: 485, phosphorus: 95, sodium: 25 }],
  ],
  tropical: [
    ['mango', '芒果汁', 'Mango', { calories: 128, carbs: 31, gi: 56, vitaminC: 30, potassium: 350, phosphorus: 30, sodium: 3 }],
    ['pineapple', '菠萝汁', 'Pineapple', { calories: 132, carbs: 32, gi: 46, vitaminC: 12, potassium: 325, phosphorus: 20, sodium: 5 }],
    ['coconut', '椰子水', 'Coconut Water', { calories: 46, carbs: 9, gi: 54, potassium: 625, phosphorus: 50, sodium: 263 }],
    ['passion', '百香果汁', 'Passion Fruit', { calories: 63, carbs: 15, gi: 30, vitaminC: 20, potassium: 300, phosphorus: 15, sodium: 6 }],
  ],
  common: [
    ['apple', '苹果汁', 'Apple', { calories: 114, carbs: 28, gi: 44, potassium: 253, phosphorus: 18, sodium: 10 }],
    ['grape', '葡萄汁', 'Grape', { calories: 152, carbs: 37, gi: 55, potassium: 260, phosphorus: 35, sodium: 13 }],
    ['watermelon', '西瓜汁', 'Watermelon', { calories: 75, carbs: 18, gi: 72, vitaminC: 8, potassium: 280, phosphorus: 28, sodium: 3 }],
    ['pomegranate', '石榴汁', 'Pomegranate', { calories: 134, carbs: 33, gi: 35, potassium: 535, phosphorus: 28, sodium: 23 }],
    ['peach', '桃汁', 'Peach', { calories: 110, carbs: 27, gi: 42, vitaminC: 6, potassium: 475, phosphorus: 50 }],
    ['pear', '梨汁', 'Pear', { calories: 118, carbs: 30, gi: 38, potassium: 290, phosphorus: 30, sodium: 3 }],
  ],
  veggie: [
    ['tomato', '番茄汁', 'Tomato', { calories: 42, carbs: 9, protein: 2, gi: 38, vitaminC: 18, potassium: 550, phosphorus: 48, sodium: 673 }],
    ['carrot', '胡萝卜汁', 'Carrot', { calories: 95, carbs: 22, protein: 2, gi: 43, potassium: 730, phosphorus: 105, sodium: 165 }],
    ['celery', '芹菜汁', 'Celery', { calories: 42, carbs: 9, protein: 2, gi: 15, potassium: 650, phosphorus: 60, sodium: 200 }],
    ['beetroot', '甜菜根汁', 'Beetroot', { calories: 87, carbs: 20, protein: 2, gi: 64, folicAcid: 80, iron: 0.8, potassium: 650, phosphorus: 80, sodium: 156 }],
  ],
});
