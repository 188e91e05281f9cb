/*
 * Provides canned and bottled drinks, each tagged with the group it is sold under. The table is
 * keyed by group id. listDrinks flattens it in table order and writes the key into each drink as
 * `categoryId`, and the closing map renames that field to `brandId`. A line's own values win over
 * the defaults of 330 ml and gi 0, so the lines under `sparkling`, which give only calories, come
 * out as 330 ml with gi 0. Nutrients count for the size of their own line, so a changed
 * `servingMl` needs changed nutrients too.
 */
import { type DrinkGroup, type DrinkPreset, listDrinks } from './drink';

/**
 * The map takes `categoryId` out of each drink before it adds `brandId`, so no drink here carries
 * both. Code shared with the juices, milks and teas, which keep `categoryId`, has to allow for the
 * other name.
 */
export type BeveragePreset = DrinkPreset & { brandId: string };

/**
 * Each id must equal a key of the table below, because a drink points to its group only through
 * `brandId`. Both are plain strings to the compiler, so a misspelt key would still build and leave
 * its drinks without a group. Not every group is a maker: `energy`, `herbal`, `dairy`, `sports`
 * and `sparkling` sort by kind of drink. Group ids are unique only within this list, as `herbal`
 * is a tea category too.
 */
export const BEVERAGE_BRANDS: readonly DrinkGroup[] = [
  { id: 'coca_cola', name: { zh: '可口可乐', en: 'Coca-Cola' } },
  { id: 'pepsi', name: { zh: '百事', en: 'PepsiCo' } },
  { id: 'genki', name: { zh: '元気森林', en: 'Genki Forest' } },
  { id: 'oriental', name: { zh: '东方树叶', en: 'Oriental Leaf' } },
  { id: 'master_kong', name: { zh: '康师傅', en: 'Master Kong' } },
  { id: 'uni', name: { zh: '统一', en: 'Uni-President' } },
  { id: 'energy', name: { zh: '功能饮料', en: 'Energy' } },
  { id: 'herbal', name: { zh: '凉茶', en: 'Herbal Tea' } },
  { id: 'dairy', name: { zh: '乳饮料', en: 'Dairy' } },
  { id: 'sports', name: { zh: '运动饮料', en: 'Sports' } },
  { id: 'sparkling', name: { zh: '气泡水', en: 'Sparkling' } },
];

/** Cans and bottles as they are sold. */
// prettier-ignore
export const BEVERAGE_PRESETS: readonly BeveragePreset[] = listDrinks(330, {
  coca_cola: [
    ['coke', '可口可乐', 'Coca-Cola', { calories: 139, carbs: 35, gi: 63, phosphorus: 35 }],
    ['coke_zero', '零度可乐', 'Coke Zero', { calories: 0, phosphorus: 35 }],
    ['sprite', '雪碧', 'Sprite', { calories: 133, carbs: 33, gi: 59, sodium: 30 }],
    ['fanta', '芬达橙味', 'Fanta Orange', { calories: 145, carbs: 36, gi: 68, sodium: 40 }],
  ],
  pepsi: [
    ['pepsi', '百事可乐', 'Pepsi', { calories: 140, carbs: 36, gi: 63, phosphorus: 35 }],
    ['pepsi_zero', '百事无糖', 'Pepsi Zero', { calories: 0, phosphorus: 35 }],
    ['7up', '七喜', '7-Up', { calories: 130, carbs: 33, gi: 59, sodium: 30 }],
    ['mirinda', '美年达', 'Mirinda', { calories: 148, carbs: 37, gi: 68, sodium: 40 }],
  ],
  genki: [
    ['genki_peach', '白桃气泡水', 'Peach Sparkling', { servingMl: 480, calories: 0 }],
    ['genki_calamansi', '卡曼橘气泡水', 'Calamansi Sparkling', { servingMl: 480, calories: 0 }],
    ['genki_lychee', '荔枝气泡水', 'Lychee Sparkling', { servingMl: 480, calories: 0 }],
    ['genki_cola', '可乐味气泡水', 'Cola Sparkling', { servingMl: 480, calories: 0 }],
  ],
  oriental: [
    ['ol_green', '绿茶', 'Green Tea', { servingMl: 500, calories: 0, caffeine: 40, potassium: 40 }],
    ['ol_jasmine', '茉莉花茶', 'Jasmine Tea', { servingMl: 500, calories: 0, caffeine: 30, potassium: 40 }],
    ['ol_oolong', '乌龙茶', 'Oolong Tea', { servingMl: 500, calories: 0, caffeine: 35, potassium: 60 }],
    ['ol_black', '红茶', 'Black Tea', { servingMl: 500, calories: 0, caffeine: 45, potassium: 185 }],
  ],
  master_kong: [
    ['mk_black_tea', '冰红茶', 'Iced Black Tea', { servingMl: 500, calories: 165, carbs: 41, gi: 65, potassium: 70, phosphorus: 130, sodium: 105 }],
    ['mk_green_tea', '冰绿茶', 'Iced Green Tea', { servingMl: 500, calories: 160, carbs: 40, gi: 63, potassium: 40, phosphorus: 130, sodium: 105 }],
  ],
  uni: [
    ['uni_green', '绿茶', 'Green Tea', { servingMl: 500, calories: 170, carbs: 42, gi: 65, potassium: 40, phosphorus: 130, sodium: 105 }],
    ['uni_iced_tea', '冰红茶', 'Iced Tea', { servingMl: 500, calories: 175, carbs: 44, gi: 67, potassium: 70, phosphorus: 130, sodium: 105 }],
  ],
  energy: [
    ['redbull', '红牛', 'Red Bull', { servingMl: 250, calories: 112, carbs: 27, caffeine: 80, gi: 70, sodium: 100 }],
    ['monster', 'Monster', 'Monster Energy', { servingMl: 355, calories: 160, carbs: 42, caffeine: 160, gi: 70, sodium: 280 }],
    ['dongpeng', '东鹏特饮', 'Dongpeng', { servingMl: 250, calories: 110, carbs: 28, caffeine: 50, gi: 65, sodium: 150 }],
  ],
  herbal: [
    ['wanglaoji', '王老吉', 'Wong Lo Kat', { servingMl: 310, calories: 145, carbs: 36, gi: 55 }],
    ['jdb', '加多宝', 'JDB', { servingMl: 310, calories: 145, carbs: 36, gi: 55 }],
  ],
  dairy: [
    ['yakult', '养乐多', 'Yakult', { servingMl: 100, calories: 50, carbs: 12, protein: 1, gi: 46 }],
    ['mengniu_milk', '蒙牛纯牛奶', 'Mengniu Milk', { servingMl: 250, calories: 170, carbs: 12, protein: 8, fat: 10, calcium: 250, gi: 27, potassium: 350, phosphorus: 220, sodium: 130, saturatedFat: 6 }],
    ['yili_milk', '伊利纯牛奶', 'Yili Milk', { servingMl: 250, calories: 170, carbs: 12, protein: 8, fat: 10, calcium: 240, gi: 27, potassium: 350, phosphorus: 220, sodium: 130, saturatedFat: 6 }],
  ],
  sports: [
    ['gatorade', '佳得乐', 'Gatorade', { servingMl: 500, calories: 125, carbs: 31, gi: 78, potassium: 65, phosphorus: 50, sodium: 225 }],
    ['pocari', '宝矿力水特', 'Pocari Sweat', { servingMl: 500, calories: 130, carbs: 33, gi: 65, potassium: 100, phosphorus: 50, sodium: 245 }],
  ],
  sparkling: [
    ['perrier', '巴黎水', 'Perrier', { calories: 0 }],
    ['san_pellegrino', '圣培露', 'S.Pellegrino', { calories: 0 }],
  ],
}).map(({ categoryId: brandId, ...drink }) => ({ ...drink, brandId }));
