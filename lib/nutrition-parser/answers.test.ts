import { beforeEach, expect, it, vi } from 'vitest';

import { extractFoodData, type FoodData } from '@/lib/nutrition-parser';

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

const json = (text: string) => `\`\`\`json\n${text}\n\`\`\``;

/** Answers as models write them, with what a person reads in them. */
const ANSWERS: Record<string, [reply: string, read: Partial<FoodData> | null][]> = {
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
  'several foods of one meal': [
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
};

for (const [kind, cases] of Object.entries(ANSWERS)) {
  it.each(cases)(`${kind}: %j`, (reply, read) => {
    const food = extractFoodData(reply, 'en');
    if (read) expect(food).toMatchObject(read);
    else expect(food).toBeNull();
  });
}
