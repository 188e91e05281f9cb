/*
 * Table-driven tests of `findFoods`, with English and Chinese messages side by side. The first
 * table checks names and weights through a helper that flattens a result into one string. The
 * second checks which names are reported as unlisted, and the third checks water alone.
 */
import { describe, expect, it } from 'vitest';
import { findFoods } from './find-foods';

/**
 * Water goes last wherever it was said, and zero is left out: "2 glasses of water and an apple"
 * gives "apple 180, water 500".
 */
const found = (text: string) => {
  const { foods, waterMl } = findFoods(text);
  return [
    ...foods.map(({ name, grams }) => `${name[1]} ${grams}`),
    ...(waterMl ? [`water ${waterMl}`] : []),
  ].join(', ');
};

describe('understanding', () => {
  // Expected numbers are the count times the weight of a unit, measure or portion. One and a half
  // apples are 1.5 × 180 = 270, two tablespoons of yogurt 2 × 15 = 30, and "a little" is a fifth
  // of a portion, so 一点牛奶 is 0.2 × 250 = 50.
  it.each([
    ['两个鸡蛋和一杯牛奶', 'egg 100, milk 250'],
    ['Two boiled eggs, oatmeal and black coffee', 'egg 100, oatmeal 250, coffee 240'],
    ['三文鱼150g，青菜', 'salmon 150, vegetables 150'],
    ['a 330 ml can of cola', 'cola 330'],
    ['二两米饭', 'rice 100'],
    ['half a pizza', 'pizza 100'],
    ['one and a half apples, 2 1/2 bananas', 'apple 270, banana 300'],
    ['一个半苹果，米饭两碗半', 'apple 270, rice 500'],
    ['一半苹果，一个半熟鸡蛋，一杯半糖奶茶', 'apple 90, egg 50, milk tea 500'],
    ['十二个饺子', 'dumplings 240'],
    ['two cans of Diet Coke, 一杯无糖奶茶', 'sugar-free cola 660, sugar-free milk tea 500'],
    ['two slices of bread', 'bread 60'],
    ['红烧牛肉面一碗', 'beef noodles 500'],
    ['鸡蛋 200克鸡肉', 'egg 50, chicken 200'],
    ['喝了500毫升水', 'water 500'],
    ['2 glasses of water and an apple', 'apple 180, water 500'],
    // Numbers in words and in other notations
    ['一百五十克米饭，俩鸡蛋', 'rice 150, egg 100'],
    ['两三个鸡蛋，一两杯咖啡，一两米饭', 'egg 150, coffee 480, rice 50'],
    ['一斤半牛肉和一点五升牛奶', 'beef 750, milk 1500'],
    ['Twelve eggs and fifteen dumplings', 'egg 600, dumplings 300'],
    ['half a dozen eggs, 1,5 bananas, ½ apple', 'egg 300, banana 180, apple 90'],
    ['two hundred and fifty grams of rice, 1,200 ml of milk', 'rice 250, milk 1200'],
    ['２个鸡蛋，３００ｇ牛肉', 'egg 100, beef 300'],
    ['二十多个饺子，100多克牛肉，两杯半水', 'dumplings 400, beef 100, water 625'],
    ['two more eggs, half my burger, a quarter of a pizza', 'egg 100, burger 100, pizza 50'],
    ['two large glasses of milk and 两大块蛋糕', 'milk 500, cake 160'],
    // Names and days that begin or end with a number
    ['三鲜饺子，千层蛋糕，八宝粥', 'dumplings 200, cake 80, congee 300'],
    ['周五牛肉面，下午三点半两个包子', 'beef noodles 500, stuffed bun 200'],
    ['中午十一点牛肉面，半夜一点汉堡', 'beef noodles 500, burger 200'],
    ['12:30 rice, a 7-Eleven coffee, at 7 oatmeal', 'rice 200, coffee 240, oatmeal 250'],
    // Less than a portion
    ['A coffee with a splash of milk', 'coffee 240, milk 20'],
    ['2 tablespoons of yogurt and a teaspoon of oats', 'yogurt 30, oatmeal 5'],
    ['a bite of my cake and a sip of cola', 'cake 20, cola 20'],
    ['咖啡加一点牛奶', 'coffee 240, milk 50'],
    ['一勺酸奶，两小勺燕麦，少许坚果', 'yogurt 15, oatmeal 10, nuts 6'],
    ['蛋糕只吃了一口', 'cake 20'],
    ['吃了口蛋糕，喝了几口可乐', 'cake 20, cola 60'],
    ["a few bites of my husband's burger, slice of pizza", 'burger 60, pizza 100'],
    ['coffee with milk, quite a bit of rice', 'coffee 240, milk 50, rice 200'],
    ['吃了牛排喝了两杯红酒', 'steak 150'],
    // A clock time, a part of a longer word and an oil are not taken for food.
    ['早上8点吃了鸡蛋', 'egg 50'],
    ['pineapple, watermelon, 水果, 鱼油', ''],
  ])('%s', (text, expected) => {
    // Compares the whole string, so an extra food, a missing one or a different order fails too.
    // An empty string means that neither food nor water was found.
    expect(found(text)).toBe(expected);
  });
});

// An empty second column means that nothing may be reported: illnesses, symptoms and small talk
// beside a food must not pass for unknown dishes.
it.each([
  ['I had a Big Mac and fries for lunch', 'Big Mac'],
  ['Two Big Macs with fries', 'Big Macs'],
  ['rice, kimchi, 2 eggs', 'kimchi'],
  ['我和朋友吃了火锅和米饭', '火锅'],
  ['早饭：鸡蛋、小笼包，一杯豆浆', '小笼包, 豆浆'],
  ['三明治、四季豆和米饭', '三明治, 四季豆'],
  ['cake, just a bite', ''],
  // Words beside a food that name no other food
  ['I have diabetes, high blood pressure and just ate a banana', ''],
  ['I had rice and went home, tired', ''],
  ['Is pizza all right with diabetes and gout?', ''],
  ['I am allergic to shrimp and pollen', ''],
  ['Thanks, the chicken was great', ''],
  ['吃了米饭，肚子疼', ''],
  ['喝了两杯水，头好晕', ''],
])('%s: does not know "%s"', (text, names) => {
  expect(findFoods(text).unlisted.join(', ')).toBe(names);
});

// A number without a unit is read by its size: 250水 is 250 ml, while 3水 means three glasses, 3 ×
// 250 = 750. A stated volume overrides the usual size of the container, so a 500毫升 bottle counts
// once as 500.
it.each([
  ['我喝了250水', 250],
  ['我喝了1500水', 1500],
  ['I drank 500 water', 500],
  ['300 of water', 300],
  ['喝了3水', 750],
  ['喝了250毫升水', 250],
  ['喝了3杯水', 750],
  ['喝了一大杯水', 250],
  ['I had a big glass of water', 250],
  ['喝了一瓶水', 500],
  ['I finished two bottles of water', 1000],
  ['喝了一瓶500毫升的矿泉水', 500],
  ['我喝了点水', 250],
  ['喝了一口水', 20],
  ['I drank 1,200 ml of water', 1200],
  ['喝了4升水', 4000],
  ['喝了两杯温开水', 500],
  ['a bottle of mineral water', 500],
])('reads the water of "%s"', (words, ml) => {
  // `foods: []` matches only an empty array, so water must not be listed as a food as well. Other
  // properties, such as `unlisted`, are not compared here.
  expect(findFoods(words)).toMatchObject({ foods: [], waterMl: ml });
});
