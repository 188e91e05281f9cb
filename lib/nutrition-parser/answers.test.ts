/*
 * Feeds written replies to `extractFoodData` and compares the food it returns with what a reader
 * would take from the same text. The replies range from fenced data, intact or damaged, to tables
 * and free prose in several languages. They sit in one table, grouped by kind, and a loop at the
 * end turns each entry into a test of its own. Nothing is carried from one entry to the next, so
 * an entry can be added, moved or removed alone. The expected values are the specification: where
 * two readings of a reply are possible, the entry settles which one counts.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { extractFoodData, type FoodData } from '@/lib/nutrition-parser';

// Keeps log output out of the test report. Vitest runs a function returned from `beforeEach` as a
// cleanup step, and a spy is itself a function, so `void` makes sure that nothing is returned.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

/**
 * Puts the text in a closed block tagged "json", with the fences on lines of their own. Entries
 * about the fence itself spell it out instead: no tag, a tag in capitals, or no closing fence. The
 * closing fence matters for the result. Data that stops at `"fat": 1` inside a closed block keeps
 * fat 1, but without the closing fence the number may have been cut off, so fat is expected to be
 * 0. For the same reason an open block that ends in `"calories": 35` gives null, while 350
 * followed by a comma is complete and counts.
 */
const json = (text: string) => `\`\`\`json\n${text}\n\`\`\``;

/** Replies as models write them, with the food that a person would read from them. */
const ANSWERS: Record<string, [reply: string, read: Partial<FoodData> | null][]> = {
  thoughts: [
    [`<think>Rice, too? ${json('{"calories":900}')}</think>\n${json('{"calories":203}')}`, { calories: 203 }],
    [`<think>${'热量：900千卡\n'.repeat(3000)}</think>\n热量：203千卡`, { calories: 203 }],
    ['<think>Perhaps {"calories": 900}, or', null],
  ],
  'data that is not quite JSON': [
    [json('{"food_name":"Egg","calories":78,"protein":6.3,}'), { name: 'Egg', calories: 78, protein: 6.3 }],
    [
      json('{"calories": 78, // one large egg\n "protein": 6.3 /* cooked */}'),
      { calories: 78, protein: 6.3 },
    ],
    [json("{'food_name': 'Shepherd's pie', 'calories': 420}"), { name: "Shepherd's pie", calories: 420 }],
    [json('{food_name: "Egg", calories: 78, fat: 5.3}'), { name: 'Egg', calories: 78, fat: 5.3 }],
    [json('{"calories": 78\n "protein": 6.3\n "fat": 5}'), { calories: 78, protein: 6.3, fat: 5 }],
    [json('{"food_name":"Ramen","calories": 1,250,"sodium": 2,300}'), { calories: 1250, sodium: 2300 }],
    [json('{"calories": 78 kcal, "protein": 6.3 g}'), { calories: 78, protein: 6.3 }],
    [json('{“food_name”: “鸡蛋”, “calories”: 78}'), { name: '鸡蛋', calories: 78 }],
    ['```\n{"calories": 78, "fat": 5,}\n```', { calories: 78, fat: 5 }],
    ['```JSON\n{"calories": 78, "fat": 5}\n```', { calories: 78, fat: 5 }],
    [json('{"calories": 350, "protein": 12, "fat": 1'), { calories: 350, protein: 12, fat: 1 }],
    [
      'Nice!\n```json\n{"food_name":"Pasta","calories": 350, "protein": 12, "fat": 1',
      { calories: 350, protein: 12, fat: 0 },
    ],
    ['```json\n{"food_name":"Pasta","calories": 35', null],
    [
      '```json\n{"food_name":"Pasta","calories": 350, "ingredients": ["flour", "toma',
      { name: 'Pasta', calories: 350 },
    ],
  ],
  'numbers as text': [
    [json('{"calories":"78 kcal","protein":"6.3 g"}'), { calories: 78, protein: 6.3 }],
    [
      json('{"calories":"about 200-250 kcal","fat":"<1 g","fiber":"trace"}'),
      { calories: 225, fat: 0, fiber: 0 },
    ],
    [json('{"calories":"850 kJ (203 kcal)"}'), { calories: 203 }],
    [json('{"calories":"850 kJ"}'), { calories: 203 }],
    [
      json('{"calories":"1.250 kcal","sodium":"1.250 mg","protein":"12,5 g"}'),
      { calories: 1250, sodium: 1250, protein: 12.5 },
    ],
    [json('{"calories":"1 250 kcal","iron":"1.250 mg"}'), { calories: 1250, iron: 1.25 }],
    [
      json('{"calories":"约520大卡","protein":"28克","sodium":"1.2克"}'),
      { calories: 520, protein: 28, sodium: 1200 },
    ],
    [json('{"calories":"per 100 g: 52 kcal","sugars":"per 100 g: 5 g"}'), { calories: 52, sugars: 5 }],
    [json('{"calories":"52 kcal/100 g (94 kcal per serving)"}'), { calories: 94 }],
    [json('{"calories":"120千卡/份","sugars":"0.5g/份"}'), { calories: 120, sugars: 0.5 }],
    [json('{"calories":"unknown","protein":"12 g"}'), null],
    [
      json('{"calories":203,"calcium":"10% DV","iron":"2 mg (11% DV)"}'),
      { calories: 203, calcium: 0, iron: 2 },
    ],
    [
      json('{"calories":{"value":203,"unit":"kcal"},"protein":{"amount":"5","unit":"g"}}'),
      { calories: 203, protein: 5 },
    ],
    [json('{"calories":"0 kcal","water":"250 ml"}'), { calories: 0, water: 250, isWaterOnly: true }],
  ],
  'hostile data': [
    [json('{"calories":5,"weight_g":[{"toString":1}]}'), { calories: 5 }],
    [json('{"per_100g":{"calories":5},"total_weight_g":{"valueOf":1,"toString":1}}'), { calories: 5 }],
    [json('{"per_serving":{"calories":5},"servings_eaten":[{"toString":1}]}'), { calories: 5 }],
    [json('{"calories":{"value":{"toString":1}}}'), null],
    [json('{"calories":{"value":5,"unit":[{"toString":1}]}}'), { calories: 5 }],
  ],
  'other names': [
    [
      json('{"calories":203,"carbohydrates":30,"total_fat":7,"dietary_fibre":4}'),
      { carbs: 30, fat: 7, fiber: 4 },
    ],
    [json('{"name":"Toast","energy_kj":850,"sodium_g":1.2}'), { calories: 203, sodium: 1200 }],
    [
      json('{"Calories":203,"Total Fat (g)":7,"Saturated Fat":"2 g","Vitamin C (mg)":12}'),
      { calories: 203, fat: 7, saturatedFat: 2, vitaminC: 12 },
    ],
    [
      json('{"foodName":"Toast","totalCalories":203,"proteinGrams":5,"saturatedFat":2}'),
      { name: 'Toast', calories: 203, protein: 5, saturatedFat: 2 },
    ],
    [
      json('{"食物名称":"米饭","热量":"232千卡","碳水化合物":"50.6g"}'),
      { name: '米饭', calories: 232, carbs: 50.6 },
    ],
    [json('{"kcal":203,"carbs_total":30,"sugar":4}'), { calories: 203, sugars: 4 }],
  ],
  'nested data': [
    [
      json('{"food_name":"Toast","nutrition":{"calories":203,"protein":5}}'),
      { name: 'Toast', calories: 203, protein: 5 },
    ],
    [
      json('{"food":{"name":"Toast","nutrients":{"energy":"203 kcal","fat":"7 g"}}}'),
      { name: 'Toast', calories: 203, fat: 7 },
    ],
    [
      json('{"name":"Muesli","per_100g":{"calories":380,"fat":6},"per_serving":{"calories":171,"fat":2.7}}'),
      { name: 'Muesli', calories: 171, fat: 2.7 },
    ],
    [
      json('{"name":"Muesli","nutrition":{"per_100g":{"calories":380},"portion":{"calories":171}}}'),
      { name: 'Muesli', calories: 171 },
    ],
    [json('{"success":true,"data":[{"food_name":"Egg","calories":78}]}'), { name: 'Egg', calories: 78 }],
    [
      json(
        '{"food_name":"Egg","nutrients":[{"name":"Calories","amount":78,"unit":"kcal"},{"name":"Protein","amount":"6.3 g"}]}',
      ),
      { name: 'Egg', calories: 78, protein: 6.3 },
    ],
  ],
  'units in words, or beside the number': [
    [
      'A banana has 105 calories, 27 grams of carbohydrates, 1.3 grams of protein.',
      { calories: 105, carbs: 27, protein: 1.3 },
    ],
    [
      'That makes 520 kilocalories with 28 grams of protein and 900 milligrams of sodium.',
      { calories: 520, protein: 28, sodium: 900 },
    ],
    ['Energy: 850 kilojoules, fat: 7 grams', { calories: 203, fat: 7 }],
    [json('{"name":"Toast","energy":1500,"energy_unit":"kJ","fat":7}'), { calories: 359, fat: 7 }],
    [json('{"name":"Toast","calories":1500,"caloriesUnit":"kJ"}'), { calories: 359 }],
    [json('{"name":"Toast","energy":1500,"unit":"kJ"}'), { calories: 359 }],
    [
      json('{"name":"Toast","calories":203,"calories_unit":"kcal","sodium":1.2,"sodium_unit":"g"}'),
      { calories: 203, sodium: 1200 },
    ],
  ],
  'the portion eaten beside another amount': [
    ['米饭每100克约116千卡。你吃了150克，约174千卡。', { calories: 174 }],
    [
      '米饭每100克116千卡，蛋白质2.6克。\n你吃了150克，约174千卡，蛋白质3.9克。',
      { calories: 174, protein: 3.9 },
    ],
    ['Rice has 116 kcal per 100 g. You ate 150 g, about 174 kcal.', { calories: 174 }],
    ['Per 100 g: 116 kcal, 2.6 g protein. Your 150 g come to 174 kcal.', { calories: 174 }],
    ['The whole pizza has 1,100 kcal, your half 550 kcal.', { calories: 550 }],
    ['The whole pizza has 1,100 kcal, your half 550.', { calories: 550 }],
    ['The whole pizza is about 1,100 calories. Your half is 550 calories.', { calories: 550 }],
    ['Your half has 550 kcal, the whole pizza 1,100 kcal.', { calories: 550 }],
    ['整个披萨约1100千卡，你吃了一半，约550千卡。', { calories: 550 }],
    ['整个披萨1100千卡，你的一半550千卡。', { calories: 550 }],
    [json('{"whole_pizza":{"calories":1100},"your_half":{"calories":550}}'), { calories: 550 }],
    ['米饭每100克116千卡，你吃了150克，约174千卡', { calories: 174 }],
    [
      'Rice has 116 kcal per 100 g, so your 150 g have 174 kcal and 3.9 g protein.',
      { calories: 174, protein: 3.9 },
    ],
    ['你吃了150克米饭，米饭每100克116千卡。', { calories: 116 }],
    ['你吃的半个披萨大约550大卡，整个披萨是1100大卡。', { calories: 550 }],
    ['| | Whole pizza | Your half |\n|---|---|---|\n| Calories | 1100 | 550 |', { calories: 550 }],
    ['- Whole pizza: 1,100 kcal\n- Your half: 550 kcal', { calories: 550 }],
    ['100 g of rice has 116 kcal. You had 150 g, so about 174 kcal.', { calories: 174 }],
    ['一个披萨1100大卡，你吃了一半就是550大卡。', { calories: 550 }],
    ['米饭每100克约116千卡。您吃了150克，约174千卡。', { calories: 174 }],
    ['根据您的描述，整个披萨约1100千卡。步行30分钟可消耗150千卡。', { calories: 1100 }],
    [
      'Per 100 g:\n- Calories: 116 kcal\n- Protein: 2.6 g\n\nYour portion (320 g):\n- Calories: 371 kcal\n- Protein: 8.3 g',
      { calories: 371, protein: 8.3 },
    ],
    // In these replies "your" does not stand for a share.
    ['Your whole pizza has 1,100 kcal and 40 g protein.', { calories: 1100, protein: 40 }],
    ['Your bowl has 520 kcal, 28 g of it protein.', { calories: 520 }],
  ],
  'one piece and several': [
    ['Each dumpling has about 45 kcal, so 8 come to roughly 360', { calories: 360 }],
    [
      'Each has 45 calories, 2 g protein, so your 8 dumplings have 340-380. Enjoy!',
      { calories: 360, protein: 0 },
    ],
    ['一个鸡蛋约72千卡，三个就是216千卡', { calories: 216 }],
    ['一个鸡蛋约72千卡，含蛋白质6克，三个鸡蛋约216千卡，蛋白质18克。', { calories: 216, protein: 18 }],
    ["Each cookie has 50 kcal. You ate 4, so that's 200 kcal.", { calories: 200 }],
    ['一片面包约80千卡，你吃了两片，约160千卡。', { calories: 160 }],
    // The later numbers here are not for pieces of the same food, or not for those of this meal.
    ['Each slice has 285 kcal. You had 2 slices. A walk burns 150 kcal.', { calories: 285 }],
    ['A burger has 500 kcal. You had 4. Your daily goal is 2,000 kcal.', { calories: 500 }],
    ['每个饺子约45千卡。两个鸡蛋约156千卡。', { calories: 45 }],
    ['Each cookie has 80 kcal, 3 g of fat and 10 g of carbs.', { calories: 80, fat: 3 }],
    ['Each bar has 210 kcal, so 3 bars a week make 630 kcal.', { calories: 210 }],
    ['One cookie has 80 kcal; two would be 160 kcal.', { calories: 80 }],
    ['Each slice has 285 kcal, so 8 slices make 2,280 kcal. You had 2 slices.', { calories: 285 }],
    ['一份米饭约232千卡，两个鸡蛋约156千卡。', { calories: 232 }],
    ['一个汉堡约500千卡，10个俯卧撑只消耗5千卡。', { calories: 500 }],
    ['- 一个鸡蛋：78千卡\n- 两个鸡蛋：156千卡', { calories: 234 }],
  ],
  'the energy of each nutrient': [
    [
      'Protein: 30 g (120 kcal)\nCarbs: 60 g (240 kcal)\nFat: 18 g (162 kcal)\nTotal: 525 kcal',
      { calories: 525, protein: 30, carbs: 60, fat: 18 },
    ],
    [
      '- 🥩 Protein: 30 g (120 kcal)\n- 🍞 Carbs: 60 g (23%, 240 kcal)\n  - Sugar: 10 g (40 kcal)',
      { calories: 360, carbs: 60 },
    ],
    ['蛋白质30克（约120千卡）、碳水60克（240千卡）和脂肪18克（162千卡）', { calories: 522 }],
    [
      '| Protein | 30 g (120 kcal) |\n| Fat | 18 g (162 kcal) |\n| Total | 283 kcal |',
      { calories: 283, fat: 18 },
    ],
    [
      '| Macro | Grams | Calories |\n|---|---|---|\n| Protein | 30 | 120 |\n| Carbs | 60 | 240 |\n| Total | | 365 |',
      { name: 'AI识别的食物', calories: 365, protein: 30, carbs: 60 },
    ],
    ['Your cola has 35 g sugar (140 kcal). A walk of 30 minutes burns 150 kcal.', { calories: 140 }],
    ['30 g protein (350 kcal), well done! A walk burns 100 kcal.', { calories: 350, protein: 30 }],
    ['Small: 20 g carbs (150 kcal)\nLarge: 40 g carbs (300 kcal)', { calories: 150 }],
    ['- Egg: 6 g protein (78 kcal)\n- Toast: 4 g protein (120 kcal)', { calories: 198, protein: 10 }],
  ],
  'what is not of this meal': [
    [
      json(
        '{"food":{"name":"Soup","calories":120},"remaining_today":{"calories":900},"daily_goal":{"calories":1800}}',
      ),
      { name: 'Soup', calories: 120 },
    ],
    [
      json('{"food":{"name":"Cola","calories":140},"suggestion":{"name":"Tea","calories":1}}'),
      { name: 'Cola', calories: 140 },
    ],
    ['Each slice has 285 kcal and 12 g protein, so that makes 570 kcal in total.', { calories: 570 }],
    ['每个饺子约42千卡。你吃了10个，一共420千卡，蛋白质18克。', { calories: 420, protein: 18 }],
    ['For weight loss, aim for meals of 400-500 kcal with 30 g of protein.', null],
  ],
  'several foods of one meal': [
    [json('[{"name":"Egg","calories":78},{"name":"Egg","calories":78}]'), { calories: 156 }],
    [
      `Egg:\n${json('{"food_name":"Egg","calories":78,"protein":6}')}\nToast:\n${json('{"food_name":"Toast","calories":120,"protein":4}')}`,
      { name: 'Egg, Toast', calories: 198, protein: 10 },
    ],
    [
      json('[{"name":"鸡蛋","calories":78,"fat":5},{"name":"吐司","calories":120,"fat":2}]'),
      { name: '鸡蛋、吐司', calories: 198, fat: 7 },
    ],
    [
      json('{"foods":[{"name":"Egg","calories":"78 kcal"},{"name":"Toast","calories":"120 kcal"}]}'),
      { calories: 198 },
    ],
    [
      json(
        '{"meal":"Breakfast","foods":[{"name":"Egg","calories":78},{"name":"Toast","calories":120}],"total":{"calories":198,"protein":10}}',
      ),
      { calories: 198, protein: 10 },
    ],
    [
      `${json('{"food_name":"Egg","calories":78}')}\n${json('{"food_name":"Toast","calories":120}')}\n${json('{"food_name":"Total","calories":198}')}`,
      { calories: 198 },
    ],
    [
      `${json('{"food_name":"Egg","calories":78}')}\nCorrected:\n${json('{"food_name":"Egg","calories":155}')}`,
      { name: 'Egg', calories: 155 },
    ],
    ['{"food_name":"Egg","calories":78}\n{"food_name":"Toast","calories":120}', { calories: 198 }],
    [
      '| Food | Calories | Protein |\n|---|---|---|\n| Egg | 78 | 6 g |\n| Toast | 120 | 4 g |',
      { name: 'Egg, Toast', calories: 198, protein: 10 },
    ],
    [
      '| 食物 | 热量(kcal) | 蛋白质(g) |\n|---|---|---|\n| 鸡蛋 | 78 | 6 |\n| 吐司 | 120 | 4 |\n| **合计** | **198** | **10** |',
      { calories: 198, protein: 10 },
    ],
    ['- Egg: 78 kcal, 6 g protein\n- Toast: 120 kcal, 4 g protein', { calories: 198, protein: 10 }],
    ['- 鸡蛋：78千卡\n- 吐司：120千卡\n- 总计：198千卡', { calories: 198 }],
  ],
  tables: [
    ['| 热量 | 850 kJ (203 kcal) |', { calories: 203 }],
    ['热量 | 850 kJ (203 kcal)\n蛋白质 | 5 g', { calories: 203, protein: 5 }],
    ['| 热量 | 203 kcal / 850 kJ |', { calories: 203 }],
    [
      '| 项目 | 每100g | 本份 |\n|---|---|---|\n| 热量 | 380 kcal | 171 kcal |\n| 脂肪 | 6 g | 2.7 g |',
      { calories: 171, fat: 2.7 },
    ],
    ['| 项目 | 本份(45g) | 每100g |\n|---|---|---|\n| 热量 | 171 | 380 |', { calories: 171 }],
    [
      '| Nutrient | Per 100 g | Per serving (45 g) |\n|:--|--:|--:|\n| Energy | 1590 kJ / 380 kcal | 716 kJ / 171 kcal |\n| Fat | 6 g | 2.7 g |\n| – of which saturates | 1 g | 0.5 g |',
      { calories: 171, fat: 2.7, saturatedFat: 0.5 },
    ],
    [
      '| Nutrient | Amount | % DV |\n|---|---|---|\n| Calories | 203 kcal | 10% |\n| Sodium | 300 mg | 13% |',
      { calories: 203, sodium: 300 },
    ],
    ['| Nutrient | % DV | Amount |\n|---|---|---|\n| Calories | 10% | 203 kcal |', { calories: 203 }],
    [
      '| 营养素 | 含量 |\n|---|---|\n| 🔥 热量 | 约200~250 kcal |\n| 钠 | 1.250 mg |\n| 脂肪 | <1 g |',
      { calories: 225, sodium: 1250, fat: 0 },
    ],
    ['| 能量 | 203千卡 |\n| 总脂肪 | 7g |\n| 饱和脂肪酸 | 2g |', { calories: 203, fat: 7, saturatedFat: 2 }],
    ['| 热量 (Calories) | 203 kcal |\n| 蛋白质 (Protein) | 5 g |', { calories: 203, protein: 5 }],
    ['| Sodium | 1.2 g |\n| Calories | 203 |', { calories: 203, sodium: 1200 }],
    [
      '| | Calories | Protein |\n|---|---|---|\n| Per 100 g | 120 | 5 g |\n| Your portion (320 g) | 384 | 16 g |',
      { name: 'AI识别的食物', portion: '320 g', calories: 384, protein: 16 },
    ],
    [
      '| 项目 | 热量 |\n|---|---|\n| 您的份量（320克） | 384千卡 |\n| 每100克 | 120千卡 |',
      { name: 'AI识别的食物', portion: '320克', calories: 384 },
    ],
    [
      '| | Calories |\n|---|---|\n| Whole pizza | 1100 |\n| Your portion | 550 |',
      { name: 'Whole pizza', calories: 550 },
    ],
    ['| | Calories |\n|---|---|\n| Portion 1 | 300 |\n| Portion of rice (100 g) | 116 |', { calories: 416 }],
    [
      '| 热量 Energy | 203 kcal |\n| 蛋白质 Protein | 5 g |\n| Vitamin C 维生素C | 12 mg |',
      { calories: 203, protein: 5, vitaminC: 12 },
    ],
    [
      '| 食物 Food | 热量 Energy |\n|---|---|\n| 米饭 Rice | 232 |\n| 酒 Wine | 120 |',
      { calories: 352, alcohol: 0 },
    ],
  ],
  prose: [
    [
      'This bowl has about 520 kcal, with 28 g of protein, 60 g carbs and 15 g fat.',
      { calories: 520, protein: 28, carbs: 60, fat: 15 },
    ],
    ['这份午餐热量约520千卡，含28克蛋白质、15克脂肪。', { calories: 520, protein: 28, fat: 15 }],
    [
      '**Calories:** 203\n**Protein:** 5 g\n**Saturated fat:** 2 g\n**Fat:** 7 g',
      { calories: 203, protein: 5, saturatedFat: 2, fat: 7 },
    ],
    ['热量：200-250千卡\n饱和脂肪：2g\n脂肪：7g', { calories: 225, saturatedFat: 2, fat: 7 }],
    ['能量：850千焦（203千卡），蛋白质：5克', { calories: 203, protein: 5 }],
    ['Energy: 850 kJ / 203 kcal', { calories: 203 }],
    ['Per 100 g: 380 kcal, 6 g fat\nPer serving: 171 kcal, 2.7 g fat', { calories: 171, fat: 2.7 }],
    ['每100克热量380千卡；本份热量171千卡', { calories: 171 }],
    ['热量 (calories)：203 kcal；protein 蛋白质：5g', { calories: 203, protein: 5 }],
    ['Calories: 203 kcal. That leaves 1,200 kcal of your daily target.', { calories: 203 }],
    ['I can see no food here. Your daily goal is 2,000 kcal.', null],
    ['照片里没有食物。你今天还剩1200千卡。', null],
    ['What a lovely sunset!', null],
  ],
  'whatever comes': [
    [
      'Your latte (350 ml) comes to roughly 190 calories, 10 g fat, 18 g sugar and 12 g of protein.',
      { calories: 190, fat: 10, sugars: 18, protein: 12 },
    ],
    [
      '### Nutrition\n- Calories: ~450 kcal\n- Protein: 25g\n- Carbs: 50g\n- Fat: 15g\n- Fiber: 6g',
      { calories: 450, protein: 25, carbs: 50, fat: 15, fiber: 6 },
    ],
    [
      '### 营养成分\n- 热量：约450千卡\n- 蛋白质：25g\n- 碳水化合物：50g\n- 脂肪：15g',
      { calories: 450, protein: 25, carbs: 50, fat: 15 },
    ],
    ['1. Egg (50 g) – 78 kcal\n2. Toast (30 g) – 80 kcal\n\n**Total: 158 kcal**', { calories: 158 }],
    ['1. 鸡蛋一个约78千卡\n2. 吐司一片约80千卡\n\n合计约158千卡', { calories: 158 }],
    [
      json(
        '{"dish":"Pad Thai","estimated_calories":"~650","macros":{"protein_g":25,"carbs_g":80,"fat_g":22}}',
      ),
      { name: 'Pad Thai', calories: 650, protein: 25, carbs: 80, fat: 22 },
    ],
    [
      json(
        '{"food_name":"Pad Thai","calories":650,"macros":{"protein":25,"carbs":80,"fat":22},"micronutrients":{"sodium_mg":1200}}',
      ),
      { calories: 650, protein: 25, carbs: 80, fat: 22, sodium: 1200 },
    ],
    [
      json(
        '{"food_name":"Milk","portion":"250 ml","nutrition_per_100ml":{"calories":64,"protein":3.3},"nutrition_total":{"calories":160,"protein":8.3}}',
      ),
      { calories: 160, protein: 8.3 },
    ],
    [
      json(
        '{"items":[{"name":"Rice","count":1,"calories":232},{"name":"Chicken","count":1,"calories":165}]}',
      ),
      { calories: 397 },
    ],
    [
      json(
        '{"items":[{"name":"Rice","calories":232},{"name":"Chicken","calories":165}],"total_calories":397,"total_protein":"35g"}',
      ),
      { calories: 397, protein: 35 },
    ],
    [
      '| | Per 100g | Per 30g serving |\n|---|---|---|\n| Energy (kJ) | 1600 | 480 |\n| Energy (kcal) | 380 | 114 |\n| Fat (g) | 6.0 | 1.8 |\n| Salt (g) | 0.5 | 0.15 |',
      { calories: 114, fat: 1.8 },
    ],
    [
      '| 营养成分 | 每100克 | NRV% |\n|---|---|---|\n| 能量 | 1590千焦 | 19% |\n| 蛋白质 | 8.0克 | 13% |\n| 钠 | 300毫克 | 15% |',
      { calories: 380, protein: 8, sodium: 300 },
    ],
    [
      '| 食品名称 | 牛肉面 |\n| 食品份量 | 约500g |\n| 热量 | 520 kcal |\n| 蛋白质 | 28 g |\n| GI | 55-70 |\n| 可能加糖 | 否 |',
      { name: '牛肉面', portion: '约500g', calories: 520, protein: 28, gi: 63 },
    ],
    ['A banana: 105 kcal | 27 g carbs | 1.3 g protein', { calories: 105, carbs: 27, protein: 1.3 }],
    ['Sorry, the image is too dark to tell.', null],
    ['Kalorien: 250 kcal', { calories: 250 }],
    ['一杯拿铁约190千卡，钙240毫克。', { calories: 190, calcium: 240, iron: 0 }],
    ['热量：520kcal，其中脂肪提供180kcal。蛋白质28g', { calories: 520, protein: 28 }],
    ['This has 500 kcal. To burn 500 kcal you would need to run for 45 minutes.', { calories: 500 }],
    [
      'This salad has 320 kcal, 5 g of saturated fat and 20 g total fat. An adult needs 2000 kcal a day.',
      { calories: 320, saturatedFat: 5, fat: 20 },
    ],
    [
      json(
        '{"food_name":"Soup","calories":120.5,"sodium":"1,2 g","potassium":"0.4g","vitamin_c":"12 mg (13% DV)"}',
      ),
      { calories: 121, sodium: 1200, potassium: 400, vitaminC: 12 },
    ],
    [
      json('{\n  "food_name": "Soup", # tomato\n  "calories": 120,\n  "protein": None,\n  "ok": True\n}'),
      { name: 'Soup', calories: 120, protein: 0 },
    ],
    [json('{"food_name":"Soup","calories":"120-ish","fat":"3g-5g"}'), { calories: 120, fat: 4 }],
    [
      json('{"food_name":"Beer","calories":"between 140 and 160 kcal","alcohol":"14 g"}'),
      { calories: 150, alcohol: 14 },
    ],
    [json('{"food_name":"Beer","calories":"140 to 160"}'), { calories: 150 }],
    [
      json(
        '{"nutrition_facts":{"serving_size":"45 g","calories":171,"total_carbohydrate":{"amount":30,"unit":"g"}}}',
      ),
      { calories: 171, carbs: 30, portion: '45 g' },
    ],
    ['I ate too: "calories": 300, "protein": 20', { calories: 300, protein: 20 }],
    ['The sandwich contains 1,046 kJ (250 kcal).', { calories: 250 }],
    ['每份（45克）含热量171大卡、脂肪2.7克；每100克含热量380大卡、脂肪6克', { calories: 171, fat: 2.7 }],
    [
      json('{"food_name":"豆浆","calories":{"per_100ml":31,"total":93},"protein":{"per_100ml":3,"total":9}}'),
      { calories: 93, protein: 9 },
    ],
    [
      json('{"food_name":"Cola Zero","calories":"<1 kcal","caffeine":"32 mg","water":330}'),
      { calories: 0, caffeine: 32 },
    ],
    ['- Toast – 80 kcal – 4 g protein\n- Egg – 78 kcal – 6 g protein', { calories: 158, protein: 10 }],
    ['520 kcal and 30 g protein', { calories: 520, protein: 30 }],
  ],
};

// The groups run in the order written. Many entries settle which of several amounts counts. The
// portion eaten wins over the amount per 100 g or for the whole dish: 1,100 kcal for a pizza and
// 550 for "your half" give 550. Foods of one meal are added up, 78 + 120 = 198, and a row with the
// total is not added again. A stated total also wins over the sum of its parts: protein with 120
// kcal and fat with 162 make 282, but the table says 283, and 283 is expected.
for (const [kind, cases] of Object.entries(ANSWERS)) {
  it.each(cases)(`${kind}: %j`, (reply, read) => {
    // The language is "en" for the Chinese replies too. The expected names do not follow it: two
    // foods are joined by "、" or by a comma as in their own text, and a food without a name is
    // still "AI识别的食物". Calories are expected as whole kilocalories: 850 kJ / 4.184 = 203.2, so
    // 203, and 120.5 becomes 121. A range counts as its middle, so 200-250 gives 225. A point can
    // separate thousands or decimals, depending on the nutrient: "1.250 mg" is 1250 for sodium but
    // 1.25 for iron.
    const food = extractFoodData(reply, 'en');
    // Only the fields named in the entry are compared, so a wrong value in another field goes
    // unnoticed. That is why some entries name a field with 0: "10% DV" must not become an amount
    // of calcium, and the row "酒 Wine" must not be read as alcohol. Null means that the reply
    // describes no food with known energy, such as a daily goal alone, or calories "unknown"
    // beside 12 g of protein. Energy of 0 is known, though: "0 kcal" with 250 ml of water is
    // expected to give a food, marked as water only.
    if (read) expect(food).toMatchObject(read);
    else expect(food).toBeNull();
  });
}
