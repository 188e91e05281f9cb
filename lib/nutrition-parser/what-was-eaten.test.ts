/*
 * Checks that a reply holding several sets of figures yields the values of what was eaten. REPLIES
 * groups the cases by the kind of trap, such as figures for 100 g, totals, salt, and meals that
 * were only planned or imagined. Each case pairs a reply with the fields expected of the food, or
 * with null if there is none to record. The loop at the end turns every group into tests that run
 * the whole extraction, so a failure may come from any step of the parser.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { extractFoodData, type FoodData } from '@/lib/nutrition-parser';

// Silences console.log during the tests. `void` matters: Vitest runs a function returned from
// beforeEach as a cleanup step, and the mock is itself a function.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

/**
 * Wraps a value in a fenced JSON block. The line breaks around it keep the fences on lines of
 * their own when a block is put straight after a sentence, as in `Yours:${sandwich}If it had
 * cheese:`.
 */
const json = (value: unknown) => `\n\`\`\`json\n${JSON.stringify(value)}\n\`\`\`\n`;
/**
 * A block with only a name and calories, for cases in which the text around it decides whether it
 * counts.
 */
const block = (food_name: string, calories: number) => json({ food_name, calories });
/**
 * The weight in the portion is what makes figures for 100 g convertible: 116 kcal × 2.5 = 290 and
 * 2.6 g × 2.5 = 6.5 g of protein. The case that replaces it with a bare "1 bowl" has nothing to
 * scale by and expects 116.
 */
const rice = { food_name: 'Rice', portion: '1 bowl (250 g)' };
/**
 * Eaten in every case that uses it. With the soup it makes 350 + 120 = 470, while the 450 of a
 * version with cheese and the 1450 of the day so far must not be added.
 */
const sandwich = block('Sandwich', 350);
/**
 * The same sandwich in Chinese, so that the Chinese wording for "if" and "so far today" is tested
 * with equal numbers.
 */
const 三明治 = block('三明治', 350);

/** Replies with values for several foods or amounts, and the values of the food that was eaten. */
const REPLIES: Record<string, [reply: string, eaten: Partial<FoodData> | null][]> = {
  'figures for 100 g': [
    [json({ ...rice, nutrition_per_100g: { calories: 116, protein: 2.6 } }), { calories: 290, protein: 6.5 }],
    [json({ ...rice, calories: 290, nutrition_per_100g: { calories: 116 } }), { calories: 290 }],
    [json({ ...rice, portion: '1 bowl', nutrition_per_100g: { calories: 116 } }), { calories: 116 }],
    [json({ ...rice, calories: '116 kcal/100 g' }), { calories: 290 }],
    [json({ name: 'Cola', portion: '330 ml', per_100ml: { calories: 42 } }), { calories: 139 }],
    [
      json({
        items: [
          { name: 'Rice', weight_g: 200, per_100g: { calories: 116 } },
          { name: 'Tofu', weight_g: 150, per_100g: { calories: 100 } },
        ],
      }),
      { calories: 382 },
    ],
    [
      '| 项目 | 每100克 |\n|---|---|\n| 食品份量 | 30克 |\n| 脂肪 | 20克 |\n| 热量 | 500 |',
      { calories: 150, fat: 6 },
    ],
    ['Portion: 250 g\nPer 100 g: 116 kcal, 2.6 g protein', { calories: 290, protein: 6.5 }],
    ['份量：250克\n每100克热量：116千卡', { calories: 290 }],
    // The table's values are for its own portion, not for 100 g.
    ['米饭每100克约116千卡。\n\n| 食品份量 | 约400g |\n| 热量 | 520 kcal |', { calories: 520 }],
  ],
  'a serving and the total': [
    [
      json({ name: 'Cookies', serving: { calories: 310 }, servings_eaten: 4, total: { calories: 1240 } }),
      { name: 'Cookies', calories: 1240 },
    ],
    [json({ name: 'Crisps', per_serving: { calories: 150 }, total: { calories: 900 } }), { calories: 150 }],
    [
      json({
        foods: [
          { name: 'Egg', calories: 78 },
          { name: 'Toast', calories: 120 },
        ],
        total_nutrition: { calories: 198 },
      }),
      { name: 'Egg, Toast', calories: 198 },
    ],
  ],
  'lines and their total': [
    ['鸡蛋：78千卡\n吐司：120千卡\n合计：198千卡', { name: '鸡蛋、吐司', calories: 198 }],
    ['Persimmon: 78 kcal\nToast: 120 kcal\nTotal: 198 kcal', { calories: 198 }],
    [
      'Total: 198 kcal\nEgg: 78 kcal, 6 g protein\nToast: 120 kcal, 4 g protein\n\nNuts would add 180 kcal.',
      { name: 'Egg, Toast', calories: 198, protein: 10 },
    ],
    ['一份米饭：232千卡\n一个鸡蛋：78千卡\n合计：310千卡', { name: '一份米饭、一个鸡蛋', calories: 310 }],
    ['Per serving: 150 kcal\nTotal: 900 kcal', { calories: 150 }],
    ['Small: 150 kcal\nMedium: 220 kcal\nLarge: 300 kcal', { calories: 150 }],
    ['Total fat: 10 g\nCalories: 350 kcal\nTotal carbohydrate: 40 g', { calories: 350, fat: 10, carbs: 40 }],
  ],
  salt: [
    [json({ calories: 120, salt: '1.04 g' }), { sodium: 416 }],
    [json({ calories: 120, salt_g: 1.04 }), { sodium: 416 }],
    [json({ calories: 120, sodium: 400, salt: '1.5 g' }), { sodium: 400 }],
    [
      json([
        { name: 'Fries', calories: 365 },
        { name: 'Salt', calories: 0, amount: '1 g' },
      ]),
      { calories: 365 },
    ],
    [
      '| | Per 100 g | Portion |\n|---|---|---|\n| Energy | 380 kcal | 114 kcal |\n| Salt | 4 g | 1.2 g |',
      { sodium: 480 },
    ],
    ['Energy 250 kcal, fat 12 g, salt 1.1 g', { fat: 12, sodium: 440 }],
    ['盐焗鸡150克约250千卡。', { calories: 250, sodium: 0 }],
  ],
  'what was not eaten': [
    [
      json({ breakfast: { name: 'Egg', calories: 78 }, planned_lunch: { name: 'Pasta', calories: 600 } }),
      { calories: 78 },
    ],
    [json({ 早餐: { 名称: '鸡蛋', 热量: 78 }, 计划: { 名称: '面条', 热量: 600 } }), { calories: 78 }],
    [json({ planned_lunch: { name: 'Pasta', calories: 600 } }), { calories: 600 }],
    [`Yours:${sandwich}If it had cheese:${block('Cheese sandwich', 450)}`, { calories: 350 }],
    [`你的三明治：${三明治}如果加芝士：${block('芝士三明治', 450)}`, { calories: 350 }],
    [`If you ate it all:${sandwich}And the soup:${block('Soup', 120)}`, { calories: 470 }],
    ['- Sandwich: 350 kcal\n- If it had cheese: 450 kcal', { calories: 350 }],
    [`${sandwich}Your day so far:${block('Today', 1450)}`, { calories: 350 }],
    [`Your day so far is balanced.${sandwich}${block('Soup', 120)}`, { calories: 470 }],
    [`${三明治}今天到目前为止：${block('今日', 1450)}`, { calories: 350 }],
    ['- Sandwich: 350 kcal\n\nYour day so far: 1,450 kcal, 60 g protein', { calories: 350, protein: 0 }],
    [
      '| Calories | 350 kcal |\n\n### Your day so far\n\n| Calories | 1450 kcal |\n| Fat | 55 g |',
      { calories: 350, fat: 0 },
    ],
    ['| | This meal | Today total |\n|---|---|---|\n| Calories | 350 | 1450 |', { calories: 350 }],
    ['Lunch has 520 kcal, which brings your day total to 1,450 kcal.', { calories: 520 }],
    ['Your day so far: 1,450 kcal', null],
  ],
};

// Other sums behind the expected values: two items of 200 g and 150 g give 232 + 150 = 382 kcal,
// 330 ml at 42 kcal per 100 ml gives 138.6, rounded to 139, and 1.04 g of salt gives 416 mg of
// sodium, which is 400 mg per gram.
for (const [kind, cases] of Object.entries(REPLIES)) {
  // %j prints the reply as JSON, which keeps its line breaks escaped and the test name on one
  // line.
  it.each(cases)(`${kind}: %j`, (reply, eaten) => {
    // The language is 'en' even for the Chinese replies, so they have to be understood without a
    // hint from the caller.
    const food = extractFoodData(reply, 'en');
    // toMatchObject compares only the fields that a case names. A value that must not leak in has
    // to be listed, as `protein: 0` is where the protein belongs to the whole day.
    if (eaten) expect(food).toMatchObject(eaten);
    else expect(food).toBeNull();
  });
}
