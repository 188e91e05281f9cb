/*
 * Checks which data blocks of a reply count as eaten when it has several, or a single one with
 * misleading words around it. Prose and blocks are joined into replies, grouped by the reason for
 * the expected result, and a loop at the end runs each group through the extraction. Foods of one
 * meal are added up, while a block that holds their sum, a suggestion, a reference value or an
 * outdated figure must not be added. The wording around a block often decides: the same salad
 * block counts after "And your salad:" but not after "Next time, try a salad:".
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { extractFoodDataFromJSON, type FoodData } from '@/lib/nutrition-parser';

// Keeps console.log quiet during the cases. `void` matters because Vitest treats a function
// returned from `beforeEach` as a cleanup step, and the spy is itself a function.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

/**
 * Builds a fenced data block with blank lines around it, so that the fence starts on its own line
 * even when prose touches it in a template. Fields in `more` are spread last and would replace the
 * name or calories if they had the same key. With { portion: '200 g' }, rice at 232 kcal also gets
 * that portion.
 */
const block = (name: string, calories: number, more: object = {}) =>
  `\n\n\`\`\`json\n${JSON.stringify({ food_name: name, calories, ...more })}\n\`\`\`\n\n`;

/**
 * The two energies differ so that the result shows which blocks were counted: 900 means both, 700
 * only the pizza and 200 only the salad. Counting a sum block of 900 as a further food would give
 * 1800.
 */
const pizza = block('Pizza', 700);
const salad = block('Salad', 200);
/**
 * The same energies under Chinese names, so the expected numbers carry over. Joined names differ,
 * though: these two become 披萨、沙拉, while the English ones are joined with a comma and a space.
 */
const 披萨 = block('披萨', 700);
const 沙拉 = block('沙拉', 200);

/** Replies with several blocks of data, and the food that the user has eaten. */
const REPLIES: Record<string, [reply: string, eaten: Partial<FoodData> | null][]> = {
  'several foods of one meal': [
    [`Your pizza:${pizza}And your salad:${salad}`, { name: 'Pizza, Salad', calories: 900 }],
    [`A pizza with a salad, a good choice.${pizza}${salad}`, { calories: 900 }],
    [`Nice lunch! The pizza:${pizza}The salad is a healthy side:${salad}`, { calories: 900 }],
    [
      `Pizza is fine now and then.${pizza}I would have guessed less for the salad.${salad}`,
      { calories: 900 },
    ],
    [`I recommend pairing the pizza with greens.${pizza}${salad}`, { calories: 900 }],
    [`以下数据仅供参考。${披萨}以下数据仅供参考。${沙拉}`, { calories: 900 }],
    [`这是你吃的披萨：${披萨}还有沙拉：${沙拉}`, { name: '披萨、沙拉', calories: 900 }],
    [`披萨热量偏高。${披萨}沙拉很健康，建议少放酱。${沙拉}`, { calories: 900 }],
    [`披萨热量偏高。${披萨}沙拉比较清淡：${沙拉}`, { calories: 900 }],
    [`Your pizza:${pizza}The salad, 200 g in total:${salad}`, { calories: 900 }],
  ],
  'the parts and their sum': [
    [`Your pizza:${pizza}Your salad:${salad}In total:${block('Lunch', 900)}`, { calories: 900 }],
    [`披萨：${披萨}沙拉：${沙拉}合计：${block('披萨和沙拉', 900)}`, { name: '披萨、沙拉', calories: 900 }],
    [`All in all:${block('Lunch', 900)}The pizza:${pizza}And the salad:${salad}`, { calories: 900 }],
  ],
  'another food is suggested': [
    [`Pizza is rich.${pizza}Next time, try a salad:${salad}`, { name: 'Pizza', calories: 700 }],
    [`Pizza is rich.${pizza}Next time a salad would be lighter.${salad}`, { name: 'Pizza', calories: 700 }],
    [`Pizza is rich.${pizza}You could have a salad instead:${salad}`, { calories: 700 }],
    [`Pizza is rich.${pizza}A lighter alternative would be a salad.${salad}`, { calories: 700 }],
    [`Pizza is rich.${pizza}For dinner I suggest a salad:${salad}`, { calories: 700 }],
    [`Pizza is rich.${pizza}I'd recommend a salad tomorrow.${salad}`, { calories: 700 }],
    [`Pizza is rich.${pizza}If you want something lighter, consider a salad:${salad}`, { calories: 700 }],
    [`Instead of pizza, try a salad:${salad}Your pizza:${pizza}`, { name: 'Pizza', calories: 700 }],
    [`披萨热量偏高。${披萨}下次可以试试沙拉：${沙拉}`, { name: '披萨', calories: 700 }],
    [`披萨热量偏高。${披萨}建议晚餐吃沙拉：${沙拉}`, { calories: 700 }],
    [`披萨热量偏高。${披萨}可以换成沙拉：${沙拉}`, { calories: 700 }],
    [`披萨热量偏高。${披萨}更健康的选择是沙拉。${沙拉}`, { calories: 700 }],
    [`披萨热量偏高。${披萨}推荐明天吃沙拉：${沙拉}`, { calories: 700 }],
    [`你吃了披萨。不如试试沙拉：${沙拉}`, null],
    [`Pizza is rich.${pizza}A salad would be better for your goals:${salad}`, { calories: 700 }],
    [`披萨热量偏高。${披萨}你可以吃沙拉：${沙拉}`, { calories: 700 }],
    [`Here is your pizza.${pizza}**Healthier swap**${salad}`, { calories: 700 }],
    [`Here is your pizza.${pizza}A salad would only be 200 kcal.${salad}`, { calories: 700 }],
    [`晚餐推荐：${沙拉}你午餐吃的：${披萨}`, { name: '披萨', calories: 700 }],
    [`披萨热量偏高。${披萨}更清淡的替代：沙拉${沙拉}`, { calories: 700 }],
    [`${pizza}${block('Salad (suggestion)', 200)}`, { name: 'Pizza', calories: 700 }],
  ],
  'the same food for reference': [
    [
      `Your bowl of rice:${block('Rice', 232, { portion: '200 g' })}For reference, per 100 g:${block('Rice', 116)}`,
      { calories: 232, portion: '200 g' },
    ],
    [`Your rice:${block('Rice', 232)}Per 100 g it is:${block('Rice', 116)}`, { calories: 232 }],
    [`Per 100 g:${block('Rice', 116)}Your bowl:${block('Rice', 232)}`, { calories: 232 }],
    [`Your rice:${block('Rice', 232)}${block('Rice (per 100 g)', 116)}`, { name: 'Rice', calories: 232 }],
    [
      `Your rice:${block('Rice', 232)}${block('Rice', 116, { portion: 'per 100 g' })}`,
      { name: 'Rice', calories: 232 },
    ],
    [`Your salad:${salad}For comparison, a pizza has:${pizza}`, { name: 'Salad', calories: 200 }],
    [`Your salad:${salad}Compared with that, a pizza has:${pizza}`, { name: 'Salad', calories: 200 }],
    [`你的沙拉：${沙拉}相比之下，披萨有：${披萨}`, { name: '沙拉', calories: 200 }],
    [`你的米饭：${block('米饭', 232)}供参考，每100克：${block('米饭', 116)}`, { calories: 232 }],
    [`你的米饭：${block('米饭', 232)}作为对比，披萨是：${披萨}`, { name: '米饭', calories: 232 }],
    [`The whole pizza:${block('Whole pizza', 1100)}Your half:${block('Half pizza', 550)}`, { calories: 550 }],
    [`整个披萨：${block('整个披萨', 1100)}你吃的一半：${block('半个披萨', 550)}`, { calories: 550 }],
  ],
  'a single block is the food, however it is introduced': [
    [`For reference, here is your pizza:${pizza}`, { calories: 700 }],
    [`Per 100 g:${block('Rice', 116)}`, { calories: 116 }],
    [`Pizza is rich; next time add a salad. Here are the numbers:${pizza}`, { calories: 700 }],
    [`I suggest drinking some water with it. Your pizza:${pizza}`, { calories: 700 }],
    [`I'd recommend more vegetables next time.${pizza}`, { calories: 700 }],
    [`披萨热量偏高，建议下次搭配蔬菜。${披萨}`, { calories: 700 }],
    [`A good choice! Try to eat slowly.${pizza}`, { calories: 700 }],
    [`这顿不错，下次可以少放点盐。以下是营养数据：${披萨}`, { calories: 700 }],
  ],
  'the same food, corrected': [
    [`Your pizza:${pizza}Corrected:${block('Pizza', 800)}`, { name: 'Pizza', calories: 800 }],
    [`披萨：${披萨}更正一下：${block('披萨', 800)}`, { name: '披萨', calories: 800 }],
  ],
};

// The group's key starts the title of its tests, so a failure shows which rule broke as well as
// the reply, which fills the %j.
for (const [kind, cases] of Object.entries(REPLIES)) {
  it.each(cases)(`${kind}: %j`, (reply, eaten) => {
    // The locale is 'en' for the Chinese replies too, so their expected names and separators can't
    // depend on it.
    const food = extractFoodDataFromJSON(reply, 'en');
    // Only the listed fields are compared, so a case with just `calories` accepts whatever name
    // the extraction gives. Null needs its own check, as it has no fields to match: it is expected
    // where the prose says that pizza was eaten but the only block is for a suggested salad, whose
    // 200 kcal must not be recorded.
    if (eaten) expect(food).toMatchObject(eaten);
    else expect(food).toBeNull();
  });
}
