/*
 * Feeds `mealIn` with analyses that mix data, tables and prose, and checks which words are left
 * for the card. `told` puts the words of a row of `HELP` before one fixed JSON block, and the row
 * holds the expected rest. The last test leaves the JSON out, so the meal itself has to come from
 * the table.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { mealIn } from '@/lib/food-recognition/replies';

// `void` matters: a function returned from `beforeEach` is run as a cleanup, and the spy is itself
// a function.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

/**
 * The tables below agree with these 520 kcal: `FIGURES` states them, and the rows of `FOODS` add
 * up to them, 442 + 78.
 */
const DATA = { food_name: 'Beef Noodles', portion: '1 bowl (500 g)', calories: 520 };
const told = (words: string) => mealIn(`${words}\n\n\`\`\`json\n${JSON.stringify(DATA)}\n\`\`\``, 'en');

const FIGURES = '| Nutrient | Amount |\n|---|---|\n| Calories | 520 kcal |\n| Protein | 28 g (31%) |';
const FOODS =
  '| Food | Portion | Calories |\n|---|---|---|\n| Noodles | 1 bowl | 442 |\n| Egg | 1 | 78 kcal |';

/** Texts besides the data of an analysis, and what the card shows of them. */
const HELP: [words: string, onCard: string][] = [
  [
    `${FIGURES}\n| ⚠️ Allergens | Contains peanuts, and you are allergic |`,
    '⚠️ Allergens: Contains peanuts, and you are allergic',
  ],
  [`${FIGURES}\n| Allergens | Contains peanuts |\n\nEnjoy!`, 'Allergens: Contains peanuts\n\nEnjoy!'],
  [`${FOODS}\n| Allergens | Contains 2 kinds of nuts |`, 'Allergens: Contains 2 kinds of nuts'],
  [
    `${FIGURES}\n| Sodium | 2,300 mg ⚠️ too much for your blood pressure |`,
    'Sodium: 2,300 mg ⚠️ too much for your blood pressure',
  ],
  ['| 热量 | 520千卡 |\n| 过敏原 | 含花生，您对花生过敏 |', '过敏原: 含花生，您对花生过敏'],
  ['| Peanuts | ⚠️ |\n---\n| Beef Noodles | 520 kcal |', 'Peanuts: ⚠️'],
  ['| Contains peanuts, and you are allergic | |', 'Contains peanuts, and you are allergic'],
  [FIGURES, ''],
  [FOODS, ''],
  ['| Food | Portion |\n|---|---|\n| Noodles | 1 bowl |\n| Egg | ~1 large (50 g) |', ''],
  [
    '| 食品名称 | 牛肉面 |\n| 食品份量 | 约500g |\n| 🔥 热量 Energy | 520 kcal |\n| GI | 中等 |\n| 可能加糖 | 否 |\n| 健康评分 | 7/10 |',
    '',
  ],
  ...[
    "Here's the nutritional analysis of your meal:",
    'Sure! Here is the breakdown for one bowl of beef noodles (500 g):',
    'Note: These values are estimates',
    '**Please note:** actual values may vary depending on ingredients and portion size.',
    '### Nutrition Facts',
    '以下是您这餐的营养分析：',
    '注：以上数据为估算值，实际数值可能因食材和做法而异。',
  ].map((line): [string, string] => [line, '']),
  ...[
    'These values are estimates. Do not dose insulin by them alone.',
    "Here's the nutritional analysis of the shrimp noodles:",
    'Your nutrition is below your needs.',
    'Please estimate your portion size.',
    'Actual ingredients may vary.',
    '以上数据仅供参考，请勿仅凭此注射胰岛素。',
    '请注意这份食物的热量。',
  ].map((line): [string, string] => [line, line]),
];

// Both fields are checked because they are made by different code: `answer` by stripping the data,
// `advice` by `extractAdvice`.
it.each(HELP)('beside the data, %j leaves %j for the card', (words, onCard) => {
  expect(told(words)?.answer).toBe(onCard);
  expect(told(words)?.advice).toBe(onCard);
});

it('a meal that is told by a table alone has its warnings, too', () => {
  // Takes the first row of `HELP`, so that row must remain a table of figures with a warning.
  const [[table, warning]] = HELP;
  expect(mealIn(table, 'en')).toMatchObject({ food: { calories: 520, protein: 28 }, answer: warning });
  // With a row per food, the names are joined and the calories added: 442 + 78 = 520.
  const foods = `${FOODS}\n| ⚠️ Allergens | Contains peanuts | |`;
  const food = { name: 'Noodles, Egg', calories: 520 };
  expect(mealIn(foods, 'en')).toMatchObject({ food, answer: '⚠️ Allergens: Contains peanuts' });
});
