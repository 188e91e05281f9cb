/*
 * Provides brewed and bottled teas as one flat list, grouped by kind. listDrinks gives each drink
 * its table key as `categoryId`, a serving of 240 ml, and gi 0 unless the line states one, which
 * here only the sweetened bottled teas do. Bottled teas are also counted per 240 ml, not per
 * bottle. Some of their ids return in beverages.ts with figures for a whole bottle: `mk_green_tea`
 * has 80 calories here and 160 for 500 ml there. An id therefore identifies a drink only together
 * with its list.
 */
import { type DrinkGroup, type DrinkPreset, listDrinks } from './drink';

/**
 * Each line states its caffeine, and the herbal teas give an explicit 0. Other nutrients that a
 * line omits are missing from the object, so code that adds them up must treat undefined as
 * nothing.
 */
export type TeaPreset = DrinkPreset & { categoryId: string };

/**
 * The ids must equal the keys of the table below, since `categoryId` is the only link from a tea
 * to its group. A new group needs an entry in both places, and the compiler reports neither a
 * missing nor a misspelt one. The order here matches that of the table, so groups and drinks run
 * in step.
 */
export const TEA_CATEGORIES: readonly DrinkGroup[] = [
  { id: 'green', name: { zh: '绿茶', en: 'Green Tea' } },
  { id: 'black', name: { zh: '红茶', en: 'Black Tea' } },
  { id: 'oolong', name: { zh: '乌龙茶', en: 'Oolong Tea' } },
  { id: 'puerh', name: { zh: '普洱茶', en: "Pu'erh Tea" } },
  { id: 'herbal', name: { zh: '花草茶', en: 'Herbal Tea' } },
  { id: 'commercial', name: { zh: '市售瓶装', en: 'Commercial Bottled' } },
];

/** Cups of 240 ml. */
// prettier-ignore
export const TEA_PRESETS: readonly TeaPreset[] = listDrinks(240, {
  green: [
    ['longjing', '龙井', 'Longjing', { calories: 2, caffeine: 30, potassium: 20 }],
    ['biluochun', '碧螺春', 'Biluochun', { calories: 2, caffeine: 30, potassium: 20 }],
    ['maojian', '毛尖', 'Maojian', { calories: 2, caffeine: 30, potassium: 20 }],
    ['sencha', '煎茶', 'Sencha', { calories: 2, caffeine: 30, vitaminC: 4, potassium: 20 }],
    ['matcha', '抹茶', 'Matcha', { calories: 5, protein: 1, carbs: 1, caffeine: 70, vitaminC: 2, iron: 0.3, potassium: 55, phosphorus: 7 }],
    ['jasmine_green', '茉莉绿茶', 'Jasmine Green Tea', { calories: 2, caffeine: 25, potassium: 20 }],
  ],
  black: [
    ['english_breakfast', '英式早餐茶', 'English Breakfast', { calories: 2, caffeine: 50, potassium: 90 }],
    ['earl_grey', '伯爵红茶', 'Earl Grey', { calories: 2, caffeine: 50, potassium: 90 }],
    ['keemun', '祁门红茶', 'Keemun', { calories: 2, caffeine: 50, potassium: 90 }],
    ['lapsang_souchong', '正山小种', 'Lapsang Souchong', { calories: 2, caffeine: 50, potassium: 90 }],
    ['darjeeling', '大吉岭红茶', 'Darjeeling', { calories: 2, caffeine: 50, potassium: 90 }],
  ],
  oolong: [
    ['tieguanyin', '铁观音', 'Tieguanyin', { calories: 2, caffeine: 40, potassium: 30 }],
    ['dahongpao', '大红袍', 'Da Hong Pao', { calories: 2, caffeine: 40, potassium: 30 }],
    ['dongding', '冻顶乌龙', 'Dong Ding', { calories: 2, caffeine: 40, potassium: 30 }],
  ],
  puerh: [
    ['raw_puerh', '生普', "Raw Pu'erh", { calories: 2, caffeine: 35, potassium: 90 }],
    ['ripe_puerh', '熟普', "Ripe Pu'erh", { calories: 2, caffeine: 35, potassium: 90 }],
  ],
  herbal: [
    ['chrysanthemum', '菊花茶', 'Chrysanthemum', { calories: 2, caffeine: 0, vitaminC: 3, potassium: 20 }],
    ['rose', '玫瑰花茶', 'Rose Tea', { calories: 2, caffeine: 0, vitaminC: 2, potassium: 20 }],
    ['chamomile', '洋甘菊', 'Chamomile', { calories: 2, caffeine: 0, calcium: 5, potassium: 20 }],
    ['peppermint', '薄荷茶', 'Peppermint', { calories: 2, caffeine: 0, vitaminC: 1, calcium: 7, potassium: 20 }],
    ['rooibos', '路易波士茶', 'Rooibos', { calories: 2, caffeine: 0, calcium: 4, iron: 0.1, potassium: 20 }],
  ],
  commercial: [
    ['ol_oolong', '东方树叶乌龙', 'Oriental Leaf Oolong', { calories: 0, caffeine: 35, potassium: 30 }],
    ['ol_jasmine', '东方树叶茉莉', 'Oriental Leaf Jasmine', { calories: 0, caffeine: 25, potassium: 20 }],
    ['suntory_oolong', '三得利乌龙茶', 'Suntory Oolong', { calories: 0, caffeine: 30, potassium: 30 }],
    ['uni_ice_tea', '统一冰红茶', 'Uni-President Ice Tea', { calories: 90, carbs: 22, gi: 65, caffeine: 15, potassium: 35, phosphorus: 62, sodium: 50 }],
    ['mk_green_tea', '康师傅绿茶', 'Master Kong Green Tea', { calories: 80, carbs: 20, gi: 63, caffeine: 10, potassium: 20, phosphorus: 62, sodium: 50 }],
    ['lipton_iced', '立顿冰茶', 'Lipton Iced Tea', { calories: 90, carbs: 23, gi: 65, caffeine: 20, potassium: 35, phosphorus: 62, sodium: 50 }],
    ['arizona_green', '亚利桑那绿茶', 'Arizona Green Tea', { calories: 70, carbs: 18, gi: 60, caffeine: 8, potassium: 20, phosphorus: 62, sodium: 50 }],
    ['pure_leaf', 'Pure Leaf无糖', 'Pure Leaf Unsweetened', { calories: 0, caffeine: 45, potassium: 90 }],
    ['honest_green', 'Honest绿茶', 'Honest Tea Green', { calories: 35, carbs: 9, gi: 40, caffeine: 36, potassium: 20, phosphorus: 62, sodium: 50 }],
  ],
});
