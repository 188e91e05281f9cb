/*
 * Judges a meal by fixed thresholds and words the results in Chinese and English. `remarksOn`
 * builds two ordered lists of a condition with its two texts, and `linesFor` turns them into lines
 * for the locale. The order carries meaning, because `reviewMeal` shows just the first line of
 * each list. Both lists end with a condition of `true`, so there is an entry that fits any meal.
 */
import { figure, linesFor, type Line, type Locale } from '../locale';

/** The nutrients of one meal that a review considers, in the app's units. */
export interface Figures {
  calories: number;
  protein: number;
  fiber: number;
  fat: number;
  sodium: number;
  saturated_fat: number;
  added_sugars: number;
  gi: number;
  carbs: number;
  /**
   * In ml. This and the three amounts below play no part in `remarksOn`; `mealCaution` compares
   * them with what a person has to limit.
   */
  water: number;
  potassium: number;
  phosphorus: number;
  vitamin_a: number;
}

interface Remarks {
  /** What is good about the meal, the most important first. */
  good: string[];
  /** What would make it better, the most important first. */
  better: string[];
}

/** Below this energy a meal counts as a snack or a drink, which may have less protein and fiber than a whole meal. */
const SNACK_KCAL = 250;

export function remarksOn(meal: Figures, locale: Locale): Remarks {
  const n = (value: number) => figure(value, locale);
  // A meal of exactly 250 kcal is no longer a snack. With 12 g of protein, a snack of 200 kcal is
  // praised for it, while a meal of 600 kcal misses the 20 g and is told that protein is low,
  // being under 15 g.
  const snack = meal.calories < SNACK_KCAL;
  // The line on treats stands before the one on moderate calories. A dessert of 400 kcal with 20 g
  // of added sugar and little protein or fiber is therefore called an occasional treat, not a good
  // fit for the day.
  const good: Line[] = [
    [
      meal.protein >= (snack ? 10 : 20),
      `蛋白质有${n(meal.protein)}克，很充足，有助于保持肌肉和饱腹感。`,
      `It has ${n(meal.protein)} g of protein, enough to keep you full and look after your muscles.`,
    ],
    [
      meal.fiber >= (snack ? 3 : 7),
      `膳食纤维有${n(meal.fiber)}克，对肠道和血糖都好。`,
      `Its ${n(meal.fiber)} g of fiber are good for your gut and your blood sugar.`,
    ],
    [meal.added_sugars >= 15, '偶尔享用没有关系。', 'It is fine as an occasional treat.'],
    [
      !snack && meal.calories <= 600 && meal.fat <= 20,
      '热量和脂肪都适中，不会给身体添负担。',
      'Calories and fat are moderate, so it fits well into your day.',
    ],
    [snack, `份量不大，只有${n(meal.calories)}千卡。`, `At ${n(meal.calories)} kcal it is a small portion.`],
    [true, '作为一餐，能量够用。', 'It gives you enough energy for the next few hours.'],
  ];
  // The glycaemic index counts only together with at least 30 g of carbs, since a small amount
  // raises blood sugar little whatever its index. The advice for snacks skips anything up to 30
  // kcal, such as plain tea, which then gets the closing line.
  const better: Line[] = [
    [
      meal.added_sugars >= 15,
      `添加糖有${n(meal.added_sugars)}克，接近或超过一天建议的25克，下次选少糖或无糖的。`,
      `Its ${n(meal.added_sugars)} g of added sugar take up most of the 25 g advised for a day; choose something unsweetened next time.`,
    ],
    [
      meal.sodium >= 900,
      `钠有${n(meal.sodium)}毫克，偏高，少喝汤、少蘸酱，今天其他餐清淡些。`,
      `At ${n(meal.sodium)} mg the sodium is high: leave some of the broth or sauce, and go easy on salt in your other meals.`,
    ],
    [
      meal.saturated_fat >= 9,
      '饱和脂肪偏多，下一餐换成{鱼|豆腐|去皮禽肉}。',
      'Saturated fat is on the high side; choose {fish|tofu|skinless poultry} next.',
    ],
    [
      !snack && meal.protein < 15,
      '蛋白质偏少，加{一个鸡蛋|一块豆腐|一杯牛奶}就补上了。',
      'Protein is low; {an egg|some tofu|a glass of milk} would fix that.',
    ],
    [
      !snack && meal.fiber < 4,
      '膳食纤维不多，再配一份绿叶蔬菜更好。',
      'Fiber is low; add a serving of green vegetables.',
    ],
    [
      meal.gi >= 70 && meal.carbs >= 30,
      '升糖偏快，先吃菜和蛋白质、后吃主食，血糖会更平稳。',
      'It raises blood sugar quickly; eat the vegetables and protein first and the starch last.',
    ],
    [
      snack && meal.calories > 30,
      '配一杯水，离下一餐留出两小时就好。',
      'Have a glass of water with it and leave two hours until your next meal.',
    ],
    [true, '保持这样的搭配就好。', 'Keep putting your meals together like this.'],
  ];
  return { good: linesFor(good, locale), better: linesFor(better, locale) };
}
