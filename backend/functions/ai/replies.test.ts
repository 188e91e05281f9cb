/*
 * Calls the functions that write replies directly, without a server, and gives their text to
 * extractFoodData, the app's own parser, so that a change of format on one side fails here. Most
 * cases go the same way: a sentence is read into a message, the message becomes a meal, the meal
 * becomes a reply, and the reply is parsed back into numbers. The block runs once for each locale,
 * with input and expectation chosen together. The expected calories and weights come from the food
 * data, so a change there needs a change here.
 */
import { describe, expect, it } from 'vitest';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { extractFoodData } from '@/lib/nutrition-parser';
import { converse } from './conversation/conversation';
import { analyseMeal, firstPhotoResult } from './meals/analysis';
import { readFoodLabel, readSupplementLabel } from './meals/labels';
import { describedMeal, photographedMeal } from './meals/meal';
import { drawFood } from './meals/picture';
import { reviewMeal } from './meals/review';
import { extractMemories } from './person/memories';
import { readMessage } from './reading/message';
import { evaluateDay } from './reviews/day-evaluation';
import { reviewSupplements } from './reviews/supplement-review';

describe.each(['zh', 'en'] as const)('replies in %s', (locale) => {
  // Picks input and expected text by the same locale, so the two cannot drift apart within a test.
  const words = (zh: string, en: string) => (locale === 'zh' ? zh : en);
  // The fenced data block is cut out first, because only the prose has to be in the reader's
  // language. One Han character is enough to count as Chinese, so an English reply may not contain
  // a single one.
  const speaksIt = (text: string) =>
    expect(/\p{Script=Han}/u.test(text.replace(/```[\s\S]*```/, ''))).toBe(locale === 'zh');

  it('gives a meal of several foods as the app reads it', () => {
    const reply = analyseMeal(
      describedMeal(readMessage(words('两个鸡蛋和一碗米饭', '2 eggs and a bowl of rice')), locale),
      locale,
    );
    speaksIt(reply);
    const food = extractFoodData(reply, locale);
    // Two eggs at 50 g a piece make 100 g and the bowl of rice 200 g, which gives the total of 300
    // g. The items keep the order in which they were named.
    expect(food).toMatchObject({
      name: words('鸡蛋和米饭', 'Egg and rice'),
      calories: 376,
      protein: 17.8,
      gi: 73,
      totalWeightG: 300,
      isWaterOnly: false,
      items: [
        { count: 2, weightG: 100 },
        { count: 1, weightG: 200 },
      ],
    });
    // Each metric that the app knows must have its key in the parsed food, so a metric added to
    // the list without a value in the reply fails here.
    for (const { field } of NUTRITION_METRICS) expect(food).toHaveProperty(field);
  });

  it('takes an unknown dish under the person’s own words, and water as water', () => {
    // The name is cut at 40 characters: these 51 become "Grandma’s secret stew with nine kinds
    // of". The English words stay as they are in the Chinese run too, since an unknown dish is not
    // translated.
    const dish = 'Grandma’s secret stew with nine kinds of everything';
    expect(
      extractFoodData(analyseMeal(describedMeal(readMessage(dish), locale), locale), locale),
    ).toMatchObject({
      name: dish.slice(0, 40).trim(),
      calories: 480,
    });
    expect(
      extractFoodData(analyseMeal(describedMeal(readMessage('500 ml water'), locale), locale), locale),
    ).toMatchObject({
      calories: 0,
      water: 500,
      isWaterOnly: true,
    });
  });

  // "And" splits the list into an item without a known food, which becomes the unlisted name, and
  // the fries, which are in the table.
  it('names what it does not know, and offers the rest', () => {
    const said = words('我吃了巨无霸和薯条', 'I had a Big Mac and fries');
    const missing = words('巨无霸', 'Big Mac');
    // Both ways to an analysis, through the conversation and directly, have to name the gap and
    // count the rest alike.
    for (const reply of [
      converse([{ role: 'user', content: said }], '', locale),
      analyseMeal(describedMeal(readMessage(said), locale), locale),
    ]) {
      // The part before the first fence is what the person reads, so the missing dish must be
      // named there and not just inside the data.
      expect(reply.split('```')[0]).toContain(`“${missing}”`);
      const name = words(`薯条（不含${missing}）`, `Fries (without ${missing})`);
      // The calories are those of the fries alone; nothing is estimated for the unlisted dish.
      expect(extractFoodData(reply, locale)).toMatchObject({ name, calories: 371 });
    }
  });

  it('weighs a meal without the water beside it, and takes no diet cola for water', () => {
    const read = (text: string) =>
      extractFoodData(analyseMeal(describedMeal(readMessage(text), locale), locale), locale);
    const salad = read(words('一份沙拉和两杯水', 'A salad and 2 glasses of water'));
    expect(salad).toMatchObject({
      portion: words('1份（约200g）', '1 bowl (about 200 g)'),
      totalWeightG: 200,
    });
    // The two glasses account for 2 × 250 = 500 ml, so a value above 600 shows that the water
    // within the salad is counted as well, although totalWeightG leaves the glasses out.
    expect(salad?.water).toBeGreaterThan(600);
    expect(read(words('无糖可乐', 'diet cola'))).toMatchObject({
      sugars: 0,
      caffeine: 33,
      isWaterOnly: false,
    });
  });

  it('sees the same food in the first look and in the analysis of a photo', () => {
    const names = new Set<string>();
    // Each buffer has other bytes and so stands for another photo.
    for (let i = 0; i < 40; i++) {
      const meal = photographedMeal(Buffer.from(`photo ${i}`), locale);
      const look = firstPhotoResult(meal, locale);
      // The second line keeps its Chinese labels in both locales; only the lines around it may
      // differ.
      expect(look.foodSummary).toMatch(/^[^\n]+\n蛋白质约\d+g 碳水约\d+g 脂肪约\d+g\n\D*\d+[^\n]*$/);
      expect(extractFoodData(analyseMeal(meal, locale), locale)?.name).toBe(look.foodNames);
      names.add(look.foodNames);
    }
    // Without this, a function that gave the same meal for every photo would pass the checks
    // above.
    expect(names.size).toBeGreaterThan(10);
  });

  it('reads labels of food and of supplements', () => {
    const photos = Array.from({ length: 30 }, (_, i) => Buffer.from(`label ${i}`));
    const foods = photos.map((photo) => extractFoodData(readFoodLabel(photo, locale), locale));
    expect(foods.every((food) => food && food.calories > 50 && food.name)).toBe(true);
    // The 30 photos must reach exactly six different labels, so adding or removing a label changes
    // this number and perhaps the number of photos needed.
    expect(new Set(foods.map((food) => food?.name)).size).toBe(6);
    // A supplement label is answered with bare JSON; a fence or a word of prose around it would
    // make JSON.parse throw.
    const plans = photos.map((photo) => JSON.parse(readSupplementLabel(photo, locale)));
    expect(new Set(plans.map((plan) => plan.name)).size).toBe(6);
    const agree = plans.filter(
      (p) => JSON.stringify(p.product_recommended) === JSON.stringify(p.ai_recommended),
    );
    // Both outcomes must occur among the photos: labels whose dose equals the recommended one, and
    // labels where the two differ.
    expect(agree.length).toBeGreaterThan(0);
    expect(agree.length).toBeLessThan(plans.length);
  });

  it('reviews a meal by its numbers and the day’s target', () => {
    const salty = JSON.stringify({
      calories: 520,
      protein: 28,
      fiber: 3,
      sodium: 1450,
      net_carbs: 65,
      gi: 55,
    });
    const review = reviewMeal(salty, '- Calories: 500/2000 kcal (remaining 1500)', locale);
    speaksIt(review);
    // 520 of the day's 2000 kcal is 26%, so the target has to be taken from the context line.
    expect(review).toContain('26%');
    expect(review).toMatch(/1,?450/);
    // Meal data that is not JSON must still lead to a readable answer and not to an exception.
    expect(reviewMeal('no data at all', '', locale).length).toBeGreaterThan(20);
  });

  it('judges the day by the hour', () => {
    // Iron has neither a value nor a target, so each evaluation below also has to cope with nulls.
    const day = (protein: number, sodium = 1200) => ({
      calories: { current: 1240, target: 1900 },
      protein: { current: protein, target: 75 },
      sodium: { current: sodium, target: 2300 },
      iron: { current: null, target: null },
    });
    // At 16:10, 38 of 75 g is about half of the protein and counts as behind; the same 38 g passes
    // at 12:10.
    const afternoon = evaluateDay(day(38), '2025-03-05 16:10', locale);
    expect(afternoon.status).toContain(words('蛋白质还差', 'Protein is behind'));
    expect(afternoon.status.length).toBeLessThanOrEqual(80);
    expect(afternoon.recommendation).toMatch(/38.+75.+1,?240.+1,?900/);
    // At noon the same amount is enough, but an upper limit counts at any hour.
    expect(evaluateDay(day(38), '2025-03-05 12:10', locale).status).not.toContain(words('蛋白质', 'rotein'));
    expect(evaluateDay(day(75, 2900), '2025-03-05 12:10', locale).status).toContain(
      words('钠已超', 'Sodium is over'),
    );
    expect(evaluateDay({}, '2025-03-05 09:00', locale).status).toContain(words('还没有', 'No food'));
  });

  it('describes a food in conversation, once', () => {
    const user = (content: string) => ({ role: 'user', content });
    const ate = user(words('我刚吃了一根香蕉', 'I just had a banana'));
    const reply = converse([ate], '', locale);
    speaksIt(reply);
    expect(extractFoodData(reply, locale)?.calories).toBe(112);
    const said = {
      role: 'assistant',
      content: words('已记录：香蕉，112 千卡，加餐。', 'Recorded: Banana, 112 kcal as Snack.'),
    };
    // The banana was already recorded, so a question about it is answered in prose without a data
    // block.
    const again = converse([ate, said, user(words('香蕉怎么样？', 'So how is a banana?'))], '', locale);
    expect(again).not.toContain('```');
    // After a photo the app sends this message about the logged meal. It must not be logged again.
    const logged = words(
      '我刚记录了 牛肉面(1碗),约 520 kcal。请简短分析这餐。',
      'I just logged Beef noodles (1 bowl), ~520 kcal. Briefly analyze this meal.',
    );
    expect(converse([user(logged)], '', locale)).not.toContain('```');
    const sleep = converse(
      [user(words('怎么睡得好？', 'How can I sleep better?'))],
      '- Calories: 500/2000 kcal',
      locale,
    );
    speaksIt(sleep);
    // Even an answer about sleep quotes the calories from the context, which is the second
    // argument of converse.
    expect(sleep).toMatch(/500.+2,?000/);
  });

  it('takes water that somebody drank as water, and a question about it as a question', () => {
    const replyTo = (zh: string, en: string) =>
      converse([{ role: 'user', content: words(zh, en) }], '', locale);
    const drank = extractFoodData(replyTo('喝了一杯水', 'I drank 250 ml of water'), locale);
    expect(drank).toMatchObject({ water: 250, isWaterOnly: true });
    // The comma groups thousands: it must neither split the number into 1 and 200 nor end the item
    // of a list.
    const much = replyTo('我喝了1,200毫升水', 'I drank 1,200 ml of water');
    expect(extractFoodData(much, locale)?.water).toBe(1200);
    expect(much).not.toMatch(/急救|emergency/);
    const question = replyTo('我今天喝了足够的水吗', 'Have I had enough water today');
    expect(question).not.toContain('```');
  });

  it('reviews supplements by their history and suggests what is missing', () => {
    const block = (name: string, days: number) =>
      `${name} · dose=1 softgel · daily · morning · with meal\n  per-dose: [D3 25μg]\n  history (${days}/7 days, ${days} check-ins): [D3 7d=50.0μg (avg 7.1μg/day)]`;
    const review = (list: string, health = '') => JSON.parse(reviewSupplements(list, health, locale));
    const both = review(`${block('Sunny', 6)}\n\n${block('Fish oil', 2)}`);
    // toMatchObject also compares the length of an array, so there are exactly three entries: 6 of
    // 7 days keeps a supplement, 2 of 7 adjusts it, and one is added.
    expect(both.recommendations).toMatchObject([
      { action: 'keep', name: 'Sunny', dosage: '1 softgel', frequency: 'daily', timeOfDay: 'with_meal' },
      { action: 'adjust', name: 'Fish oil' },
      { action: 'add', timeOfDay: 'before_bed' },
    ]);
    speaksIt(both.status + both.summary);
    expect(review('None').recommendations).toMatchObject([{ action: 'add', timeOfDay: 'with_meal' }]);
    // The same empty list that led to an addition above leads to none once the health data names a
    // kidney disease.
    expect(review('None', 'CKD stage 3').recommendations).toEqual([]);
  });

  it('keeps lasting facts from what the user said, and nothing from what the AI said', () => {
    // The prompt holds three traps: a claim by the AI, a meal that is no lasting fact, and a
    // sample of JSON in the instructions at its end.
    const facts = extractMemories(
      `Conversation to analyze:\nUser: I'm allergic to peanuts, and I don't eat pork.\nAI: You are allergic to fish.\nUser: 我对海鲜过敏\nUser: I had rice today\n\nReturn ONLY a valid JSON array with no other text:\n[{"content_display":"${words('中文事实描述', 'English fact')}"}]`,
    );
    expect(facts.map((fact) => fact.content)).toEqual([
      'Allergic to peanuts',
      'Does not eat pork',
      'Allergic to seafood',
    ]);
    // No locale is passed in, so the language for display can only come from the sample in the
    // prompt, while `content` is English in both runs.
    expect(facts.map((fact) => fact.content_display)).toContain(words('对花生过敏', 'Allergic to peanuts'));
  });
});

it('draws a picture that the app takes for one', () => {
  const picture = drawFood('三文鱼');
  expect(picture.subarray(1, 4).toString()).toBe('PNG');
  expect(picture.toString('base64').length).toBeGreaterThan(4096);
  // The same name must give the same bytes each time, and another name a different picture.
  expect(drawFood('三文鱼').equals(picture)).toBe(true);
  expect(drawFood('披萨').equals(picture)).toBe(false);
});
