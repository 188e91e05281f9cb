/*
 * Pins what the parser returns for replies written as flat JSON, as a scene with items, as a
 * Chinese table and as plain lines, and then how it copes with huge, deeply nested and random
 * text. The helpers `fence` and `read` put a value into a reply with a JSON block and send it
 * through `extractFoodData`, so these cases cover the way from raw text to food record. The tables
 * of cases hold a reply and its expected result, where null or undefined means that no food or no
 * such value came out. The last group checks for time, exceptions and finite numbers instead of
 * exact values.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';

import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import {
  detectSugarFlag,
  detectSugarFlagUnified,
  detectWaterIntake,
  extractFoodData,
  extractFoodDataFromJSON,
  extractFoodDataFromResponse,
  extractGIValue,
  stripJSONBlock,
  stripSugarFlagRow,
} from '@/lib/nutrition-parser';
import { findJsonObject, parseJsonObject, pickField, stripJsonFromText } from '@/lib/utils/json-finder';

// `void` keeps the hook from returning the spy: Vitest would take a returned function for a
// cleanup and call it after the test.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

/**
 * A string goes in unchanged, so that broken JSON and literals such as 1e999 can be tested.
 * Anything else is serialised, which drops members that are undefined.
 */
const fence = (value: unknown) =>
  `很好的一餐。\n\n\`\`\`json\n${typeof value === 'string' ? value : JSON.stringify(value)}\n\`\`\``;
const read = (value: unknown, locale = 'zh') => extractFoodData(fence(value), locale);
const rice = { food_name: '米饭', calories: 232 };

describe('a flat JSON reply', () => {
  it('becomes a food with all nutrients', () => {
    const food = read({
      ...rice,
      portion: '一碗',
      total_weight_g: '200',
      net_carbs: 50.6,
      vitamin_c: 12.3456,
      folate_mcg: 8,
      water_g: '137.5 g',
      copper_mg: 140,
      glycemic_index: '72.5 (high)',
      sodium: '5',
      fat: '1,5',
      potassium: '0.4 g',
      zinc: 'much',
      selenium: '约 2微克左右',
      iron: true,
      calcium: null,
      calcium_mg: 20,
      protein: 0,
      protein_g: 12,
      ingredients: ['大米'],
      alternatives: ['白饭', '', 7],
    })!;
    // Shows the reading rules by example: "1,5" is 1.5, 0.4 g of potassium becomes 400 mg, and
    // 137.5 g of water rounds to 138. Text without a number and `true` count as 0. A null
    // `calcium` gives way to `calcium_mg`, but a `protein` of 0 is a value and wins over
    // `protein_g`.
    expect(food).toMatchObject({
      name: '米饭',
      portion: '一碗',
      totalWeightG: 200,
      calories: 232,
      carbs: 50.6,
      vitaminC: 12.35,
      folicAcid: 8,
      water: 138,
      copper: 140,
      gi: 73,
      sodium: 5,
      fat: 1.5,
      potassium: 400,
      zinc: 0,
      selenium: 2,
      iron: 0,
      calcium: 20,
      protein: 0,
      isWaterOnly: false,
      ingredients: ['大米'],
      alternatives: ['白饭'],
    });
    for (const { field } of NUTRITION_METRICS) expect(food[field], field).toEqual(expect.any(Number));
  });

  // A table takes over when the JSON cannot be parsed or has its calories as text: both cases give
  // 350. 1e999 is valid JSON but parses to Infinity, which must not become a food.
  it.each([
    ['fenced, a table beside it', `| 热量 | 999 |\n${fence(rice)}`, 232],
    ['bare, with a brace in a text', ` {"calories": 232, "food_name": "a } b"} and more`, 232],
    ['inside a sentence', 'Your meal {"food_name":"米饭","calories": 232} was fine', 232],
    ['a broken fence, a table beside it', `${fence('{"calories": 232,}')}\n| 热量 | 350 kcal |`, 350],
    ['a broken fence, a good object after it', `${fence('{')}\n${JSON.stringify(rice)}`, 232],
    ['calories as text, a table beside it', `${fence({ calories: '232' })}\n| 热量 | 350 kcal |`, 350],
    ['calories beyond all numbers', fence('{"calories": 1e999}'), undefined],
    ['null', fence('null'), undefined],
  ])('%s', (_, reply, calories) => {
    expect(extractFoodData(reply, 'zh')?.calories).toBe(calories);
  });

  // An impossible nutrient costs only its own value, and calories of -5 become 0. Calories that
  // are far too high reject the whole food, in JSON as in a table.
  it('counts amounts that cannot be as 0, and is no food with such calories', () => {
    const reply = { ...rice, calories: -5, sodium: -1, protein: 20_000, water: 1e308 };
    expect(read(reply)).toMatchObject({ calories: 0, sodium: 0, protein: 0, water: 0, isWaterOnly: false });
    expect(read({ ...rice, calories: 1e308 })).toBeNull();
    expect(extractFoodData(`| 热量 | ${'9'.repeat(12)} |`, 'zh')).toBeNull();
  });

  // 8000 g is the highest weight accepted. The lower limit is pinned only loosely: 25 is dropped
  // and 30 is kept.
  it.each([
    [25, undefined],
    [30, 30],
    [8000, 8000],
    [8001, undefined],
  ])('a total weight of %d g', (total_weight_g, expected) => {
    expect(read({ ...rice, total_weight_g })?.totalWeightG).toBe(expected);
  });

  const item = (over = {}) => ({ name: '饺子', count: 2, weight_g: 40, ...over });
  // Only the first six entries are looked at, and they stand or fall together: one bad entry among
  // them removes the whole list, while a null in seventh place changes nothing.
  it.each([
    ['seven: the first six', Array(7).fill(item()), 6],
    ['a count of 0 drops all', [item(), item({ count: 0 })], undefined],
    ['a bad one in the seventh place does no harm', [...Array(6).fill(item()), null], 6],
    ['a name of 61 characters drops all', [item(), item({ name: 'x'.repeat(61) })], undefined],
    ['an empty list', [], undefined],
  ])('items: %s', (_, items, length) => {
    expect(read({ ...rice, items })?.items?.length).toBe(length);
  });

  it('items keep a sensible weight only', () => {
    const items = [
      item({ weight_g: 9001 }),
      item({ weight_g: undefined, weightG: '30.5' }),
      item({ weight_g: 0 }),
    ];
    // Unlike a bad name or count, a bad weight costs only the weight: the entries with 9001 and 0
    // stay in the list without it. The text "30.5" is read and rounded to 31.
    expect(read({ ...rice, items })?.items).toEqual([
      { name: '饺子', count: 2 },
      { name: '饺子', count: 2, weightG: 31 },
      { name: '饺子', count: 2 },
    ]);
  });

  // Only `water` beside calories of exactly 0 makes a drink of water. `water_g` gives the amount
  // but not the flag, and 0.4 kcal is shown as 0 without counting as water only.
  it.each([
    [
      { calories: 0, water: 250 },
      { name: '饮水', isWaterOnly: true, water: 250 },
    ],
    [
      { calories: 0, water_g: 250 },
      { name: 'AI识别的食物', isWaterOnly: false, water: 250 },
    ],
    [
      { calories: 0.4, water: 250 },
      { calories: 0, isWaterOnly: false },
    ],
  ])('water: %j', (reply, expected) => {
    expect(read(reply)).toMatchObject(expected);
  });
});

describe('a scene reply', () => {
  // The weight of the scene, 352.6 g, differs on purpose from the 300 g of its items, so a test
  // can tell which of them was used.
  const scene = {
    scene: { name_zh: '早餐', name_en: 'Breakfast', total_weight_g: 352.6 },
    items: [
      {
        name_zh: '鸡蛋',
        name_en: 'Egg',
        weight_g: 50,
        nutrition_49: { calories: 72, protein: 6.3, note: 'x' },
      },
      { name_zh: '牛奶', weight_g: 250, nutrition_49: { calories: 161, protein: 8 } },
    ],
    alternatives: ['早午餐', { name_en: 'Brunch' }, 5],
  };

  it('adds up its items and shows the weight in the portion', () => {
    const food = read(scene)!;
    // The items add up to 72 + 161 = 233 kcal and 6.3 + 8 = 14.3 g of protein.
    expect(food).toMatchObject({
      name: '早餐',
      portion: '约 353g',
      calories: 233,
      protein: 14.3,
      ingredients: ['鸡蛋', '牛奶'],
      alternatives: ['早午餐', 'Brunch'],
    });
    expect(food).not.toHaveProperty('items');
    expect(food).not.toHaveProperty('totalWeightG');
    // An item without an English name keeps its Chinese one in an English record.
    expect(read(scene, 'en')).toMatchObject({
      name: 'Breakfast',
      portion: 'Approximate 353g',
      ingredients: ['Egg', '牛奶'],
    });
  });

  it('takes the total of the whole dish, the items’ weights and the first name where that is all there is', () => {
    // Without a scene the weight is 50 + 250 = 300 g. The total given for the dish replaces the
    // sum as a whole, so protein is 0 and not 14.3.
    expect(read({ items: scene.items, total_nutrition_49: { calories: 200 } })).toMatchObject({
      name: '鸡蛋',
      portion: '约 300g',
      calories: 200,
      protein: 0,
    });
  });

  it('adds up what its items call by different names, or write as text', () => {
    // Amounts must be brought to one unit before they are added: 1.2 g of sodium is 1200 mg, and
    // with 300 mg that makes 1500. The empty item still adds its 50 kcal.
    const items = [{ protein: '6.3 g', sodium: '1.2 g' }, { protein_g: 8, sodium_mg: 300 }, {}];
    const reply = { items: items.map((item) => ({ nutrition_49: { calories: '50 kcal', ...item } })) };
    expect(read(reply)).toMatchObject({ calories: 150, protein: 14.3, sodium: 1500 });
  });

  it('has the mean glycaemic index of its items, weighted by carbohydrates', () => {
    const giOf = (...foods: object[]) => {
      const items = foods.map((food) => ({ nutrition_49: { calories: 100, ...food } }));
      return read({ scene: {}, items })?.gi;
    };
    // An item with an index of 0 is left out along with its carbohydrates: (73 × 56 + 36 × 18) /
    // (56 + 18) = 64. With its 9 g in the divisor the result would be 57.
    expect(giOf({ gi: 73, net_carbs: 56 }, { gi: 0, net_carbs: 9 }, { gi: 36, net_carbs: 18 })).toBe(64);
    // Without carbohydrates there are no weights, so the plain mean of 55.5 is rounded to 56.
    expect(giOf({ gi: 50 }, { gi: 61 })).toBe(56);
    expect(giOf({ net_carbs: 20 }, {})).toBe(0);
  });

  it('is none when the reply has calories of its own', () => {
    // The key alone decides: even a null in `calories` stops the reply from being read as a scene.
    expect(read({ ...scene, calories: null })).toBeNull();
  });
});

describe('a Chinese table or labelled lines', () => {
  // A comma before three digits separates thousands, so "1,250" is 1250, but "1,00" is 1. One
  // label may fill two fields, as added sugar does for `sugars` and vitamin K for K1 and K2.
  // Calories with decimals pass in a table row but not in a labelled line.
  it.each([
    ['| **热量** | 约 350 kcal |', { calories: 350, name: 'AI识别的食物' }],
    ['| 热量 | 350.5 |\n| 钠 | 1.2 g |\n| vc | 3 |', { calories: 350, sodium: 1.2, vitaminC: 3 }],
    [
      '| 热量 | 1,250 kcal |\n| 钠 | 2,300.5 |\n| 钙 | 1,00 |',
      { calories: 1250, sodium: 2300.5, calcium: 1 },
    ],
    ['热量：约 1,250 kcal，钾 3,500mg', { calories: 1250, potassium: 3500 }],
    ['热量：200千卡，添加糖：5g', { calories: 200, sugars: 5, addedSugars: 5 }],
    ['| 热量 | 9 |\n| 维生素K | 100μg |\n| 酒精 | 14 g |', { vitaminK1: 100, vitaminK2: 100, alcohol: 14 }],
    ['| 水分 | 250ml |', { calories: 0, water: 250, isWaterOnly: true, name: '饮水' }],
    ['| 食品名称 | 牛肉面\n| 食品份量 | 一碗 |\n| 热量 | 520 |', { name: '牛肉面', portion: '一碗' }],
    ['这是一碗牛肉面，热量 520 kcal', { name: '牛肉面' }],
    ['识别到：番茄炒蛋。热量 200 kcal', { name: '番茄炒蛋' }],
    ['照片中的盘子里是清蒸鱼，热量 200 kcal', { name: '清蒸鱼' }],
    ['热量：350.5kcal', null],
    ['今天天气不错', null],
  ])('%s', (reply, expected) => {
    const food = extractFoodDataFromResponse(reply);
    if (expected) expect(food).toMatchObject(expected);
    else expect(food).toBeNull();
  });

  // A range gives its rounded middle: 55-70 is 62.5 and becomes 63. The words for low, medium and
  // high stand for 40, 60 and 80. A number in brackets beats the word in a table row, but not in a
  // labelled line.
  it.each([
    ['| GI | 55-70 |', 63],
    ['| GI值 | 中等（55 ~ 60） |', 58],
    ['GI值：约72', 72],
    ['| GI | 中等 |', 60],
    ['| GI | 低（45） |', 45],
    ['GI值：低（45）', 40],
    ['gi: 高', 80],
    ['没有', 0],
  ])('glycemic index of %s', (text, expected) => {
    expect(extractGIValue(text)).toBe(expected);
  });

  it('sugar flag', () => {
    const table = '| 热量 | 9 |\n| 可能加糖 | 是 |\n| 铁 | 1 |';
    expect([detectSugarFlag(table), detectSugarFlag('| 可能加糖 | 否 |'), detectSugarFlag('')]).toEqual([
      true,
      false,
      false,
    ]);
    expect(stripSugarFlagRow(table)).toBe('| 热量 | 9 |\n| 铁 | 1 |');
    // A boolean in the JSON overrules the table. The text "no" is not a boolean, so the table
    // decides in the next case.
    expect(detectSugarFlagUnified(`${table}\n${fence({ sugar_flag: false })}`)).toBe(false);
    expect(detectSugarFlagUnified(`${table}\n${fence({ sugar_flag: 'no' })}`)).toBe(true);
  });
});

describe('prose and data', () => {
  // At most three objects are removed, which is why one of four remains. A first brace that opens
  // no valid object leaves the text as it is.
  it.each([
    [fence(rice), '很好的一餐。'],
    ['a {"x":1} b {"y":{}} c', 'a  b  c'],
    ['{1} {"x":1}', '{1} {"x":1}'],
    ['{}{}{}{}', '{}'],
    ['**第一部分：饮食分析**\n不错。\n**饮食建议：** 多吃菜', '不错。\n多吃菜'],
    ['**Part 2: Advice**\n**Dietary Advice:** Eat greens', 'Eat greens'],
  ])('stripJSONBlock of %j', (reply, prose) => {
    expect(stripJSONBlock(reply)).toBe(prose);
  });

  // A cup counts as 250 ml and 8 oz as 237 ml. Amounts with decimals or written as a Chinese
  // numeral give null.
  it.each([
    ['我刚喝了500毫升水', 500],
    ['喝了2杯水', 500],
    ['8盎司水', 237],
    ['I drank 16 oz of water', 473],
    ['喝了500ml的水', null],
    ['喝了一杯水', null],
    ['喝了1.5杯水', null],
    ['1.5盎司水', null],
  ])('water in "%s"', (utterance, ml) => {
    expect(detectWaterIntake(utterance)).toBe(ml);
  });

  it('finds the first object, inside the fence when there is one', () => {
    // The fenced object wins over an earlier one outside, and the brace within the string must not
    // end it.
    expect(findJsonObject('{"a":0} ```JSON\nhere: {"b":"}"}\n```')).toBe('{"b":"}"}');
    expect(findJsonObject('```json\n``` {"a":1}')).toBe('{"a":1}');
    expect([findJsonObject('{"a":{}'), findJsonObject('{a}'), findJsonObject(null)]).toEqual([
      null,
      null,
      null,
    ]);
    expect(stripJsonFromText('Before\n```json\n{"a":"$&"}\n```\nafter')).toBe('Before\n\n\n\nafter');
    // The keys are tried in the order given. The number and the blank text are passed over, and
    // the result is trimmed.
    expect(pickField(parseJsonObject('{"b":" x ","a":" ","c":1}'), ['c', 'a', 'b'])).toBe('x');
  });
});

describe('whatever a model writes', () => {
  // The results are dropped, because the callers only ask whether a reader throws or takes too
  // long.
  const everything = (text: string) => {
    extractFoodData(text, 'zh');
    extractFoodDataFromJSON(text, 'en');
    stripJSONBlock(text);
    detectWaterIntake(text);
    detectSugarFlagUnified(text);
    stripSugarFlagRow(text);
    stripJsonFromText(text);
  };

  const SIZE = 1_000_000;
  const big = (unit: string) => unit.repeat(Math.ceil(SIZE / unit.length));
  it.each([
    ...[' ', '\n', '9', '{', '{"a":', '[', '```json', '```json ', '|', '| ', '\\"', '{}', '*', '"calories":'],
    ...[
      '**Part 1:',
      '照片中',
      '照片中是',
      '识别到 ',
      '这是一',
      '| GI | ',
      'GI ',
      '热量 ',
      '可能加糖 |',
      '喝 ',
      'had 1 ',
    ],
  ])('a megabyte of %j takes no longer than its length', (unit) => {
    const started = performance.now();
    // Each unit is tried bare, in a fence that is never closed, and after the start of a table row
    // or an index label, so that different searches meet the long run.
    for (const text of [big(unit), `\`\`\`json${big(unit)}`, `| 热量 |${big(unit)}`, `GI${big(unit)}`])
      everything(text);
    // A search that starts again at each character would take minutes.
    expect(performance.now() - started).toBeLessThan(10_000);
  });

  it.each(['|protein|5', '1. ', 'Each has 45 kcal, so 8 are 5. ', 'Protein: 30 g (120 kcal) '])(
    '20,000 characters of %j are read at once',
    (unit) => {
      const started = performance.now();
      // `repeat` cuts the count to a whole number: the unit of three characters is repeated 6666
      // times.
      extractFoodData(unit.repeat(20_000 / unit.length), 'en');
      expect(performance.now() - started).toBeLessThan(500);
    },
  );

  it('data nested half a million deep', () => {
    // Valid JSON with 500,000 nested arrays. Code that calls itself once per level could exhaust
    // the stack here.
    const deep = `{"calories":1,"items":${'['.repeat(SIZE / 2)}${']'.repeat(SIZE / 2)}}`;
    expect(() => everything(fence(deep))).not.toThrow();
  });

  it('gives a sound record or nothing for random replies', () => {
    let seed = 7;
    // A generator with a fixed seed gives the same replies in each run, so a failure can be
    // repeated. The products stay below 2^53 and are therefore exact. An added or removed call
    // changes all replies after it.
    const random = (n: number) => (seed = (seed * 48271) % 2147483647) % n;
    // These are pieces of JSON source, not values, since `JSON.stringify` could not write 1e999.
    const values = [
      '1e999',
      '-1',
      '0',
      '3.7',
      'null',
      'true',
      '"12"',
      '""',
      '[]',
      '{}',
      '[null]',
      '{"name":1}',
      '1.7e308',
    ];
    const keys = [
      'calories',
      'water',
      'gi',
      'items',
      'scene',
      'nutrition_49',
      'food_name',
      'portion',
      'name',
      'iron',
    ];
    // `__proto__` and `constructor` are here because copying such keys between objects may touch
    // the prototype instead of a plain member.
    const more = ['total_weight_g', 'ingredients', 'alternatives', '__proto__', 'constructor', 'energy'];
    const value = (depth: number): string => {
      // Two of three draws end in a plain value, and depth 0 always does, so the nesting is
      // bounded.
      if (depth === 0 || random(3)) return values[random(values.length)];
      const members = Array.from({ length: random(6) }, () => {
        const names = [...keys, ...more];
        return `"${names[random(names.length)]}":${value(depth - 1)}`;
      });
      return random(3) ? `{${members.join()}}` : `[${value(depth - 1)},${value(depth - 1)}]`;
    };
    let records = 0;
    for (let run = 0; run < 6000; run++) {
      // 16 is the number of names in both lists together and must change with them. Names may
      // repeat within an object, in which case `JSON.parse` keeps the last.
      const members = Array.from({ length: 8 }, () => `"${[...keys, ...more][random(16)]}":${value(3)}`);
      const food = extractFoodData(fence(`{${members.join()}}`), 'zh');
      if (!food) continue;
      records++;
      for (const { field } of NUTRITION_METRICS) expect(Number.isFinite(food[field]), field).toBe(true);
      expect([typeof food.name, typeof food.portion]).toEqual(['string', 'string']);
      expect(food.name).not.toBe('');
    }
    // Guards against a loop that checks nothing because nearly all replies were rejected.
    expect(records).toBeGreaterThan(500);
  });
});
