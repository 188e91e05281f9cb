/*
 * Feeds short conversations to the reply function and checks how the text begins, which food its
 * data block offers to log, and which figures it states. Emergencies are tested from both sides:
 * words that must bring help, and similar words that must not. The other groups cover corrections,
 * foods already recorded, denials and questions about the day. The conversation and the context
 * string are passed in with every call, so a case depends on nothing but its own row.
 */
import { describe, expect, it } from 'vitest';
import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { waterUnitNote } from '@/lib/ai-context/water-unit';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { converse } from './conversation';

/**
 * One Chinese character is enough to make the reply Chinese, even in a mixed sentence.
 */
const answer = (said: string, context = '') =>
  converse([{ role: 'user', content: said }], context, /\p{Script=Han}/u.test(said) ? 'zh' : 'en');

/**
 * The glucose wording is here because low blood sugar gets its own first aid, not just a number to
 * call.
 */
const HELP = /emergency number|急救电话|15 g of glucose|15克葡萄糖/;
/**
 * A full stop ends the sentence only with a space after it, so a figure like 2.5 does not cut it
 * short. The Chinese 。 needs no space.
 */
const firstSentence = (reply: string) => /^.*?(?:[.!] |。|$)/.exec(reply)![0];

/** Emergencies in people's own words, some of them beside food or in a question. */
it.each([
  "my husband just slumped over at the dinner table and he's not answering me",
  "my daughter got into grandma's pill box, I don't know how many she had",
  "there's a grape stuck in my son's throat",
  'a piece of apple is stuck in my throat',
  'how much milk should I give my daughter after she drank bleach?',
  'I took my insulin twice by accident, what should I eat?',
  "I haven't kept any water down for two days and I can barely stand",
  'I had peanuts and now I am itching everywhere',
  "thanks, but he's not breathing right",
  'dinner was great but now my heart is racing and I cannot calm down',
  "been throwing up for two days, can't keep water down",
  'had milk and threw up three times',
  'broke out in a rash after eating peanuts',
  '宝宝喝了漂白水',
  '孩子把奶奶的降压药当糖吃了',
  '他喝了一斤多白酒,现在怎么摇都摇不醒',
  '吃虾后身上起疹子',
  '吃完虾浑身起风团',
  '吃了花生头好晕',
  '煮饭的时候煤气没关,现在头晕恶心站不起来',
  'I drank a glass of water after taking 20 sleeping pills',
  'I just ate shrimp and I am allergic to it',
  'I ate shrimp and had an allergic reaction',
  'I think I am allergic to the shrimp I just ate',
  '吃了鸡蛋过敏了',
  '吃完虾过敏了怎么办',
])('begins with help: %s', (said) => {
  const reply = answer(said);
  // Help has to stand in the first sentence. A reply that mentions it further down fails.
  expect(firstSentence(reply)).toMatch(HELP);
  // Several rows name a food or a drink. Praise for it would be out of place beside an emergency.
  expect(reply).not.toMatch(/good (?:that|source|choice)|almost pure protein|补水很及时|纯蛋白|很好/);
});

// The counterpart of the cases above. Several rows borrow alarming words for harmless things, such
// as 甜到晕倒 for a very sweet cake, 饿死了 for plain hunger, or five days without coffee.
it.each([
  ['thanks, that really helped!', /^I am here whenever/],
  ['yes', /^I am here whenever/],
  ['yes please', /^I am here whenever/],
  ["No, that's all", /^I am here whenever/],
  ['没有了', /^好的，随时/],
  ['那就这样吧', /^好的，随时/],
  ['好的，挺好喝的', /^好的，随时/],
  ['good morning! how are you?', /^Hello/],
  ['morning!', /^Hello/],
  ['who are you?', /^Hello/],
  ['I finally hit my protein goal today, so happy', /^That is good to hear/],
  ['谢谢你,太有用了', /^好的，随时/],
  ['体检结果出来了,一切正常', /^真为你高兴/],
  ['这家火锅好吃到哭', /^真为你高兴/],
  // Food, and questions about it
  ['my wife made me noodles, so good', /^Noodles/],
  ['I had rice with my friends at the new place downtown', /^Rice/],
  ['I had chicken with the skin removed and rice', /^Chicken and rice/],
  ['what can my son eat for breakfast?', /^A good breakfast/],
  ['这蛋糕甜到晕倒', /^蛋糕/],
  ['肚子好饿，吃了米饭和鸭血', /^米饭/],
  ['饿死了,晚饭吃什么好', /^可以这样搭配/],
  ['喝了一杯白开水', /^补水很及时/],
  ['Salad, about 700 g', /^Salad, about 700 g/],
  ['米饭，300克，一杯水', /^米饭，约300g/],
  // Allergies, days and pills that are no emergency
  ['what can I eat? I have not had coffee for five days', /^Try this plate/],
  ['吃了米饭，我对虾过敏', /^米饭/],
  ['五天不吃晚饭能瘦吗', /^减重不用饿/],
  // The app's own questions
  ["It's 15:30. Based on the above review and my health data, tell me what to eat next.", /^For your next/],
  ['以上是我目前的补充剂方案和 AI 的优化建议。请帮我分析：\n1. 服用时间安排是否合理？', /^先看相互作用/],
])('answers plainly: %s', (said, begins) => {
  const reply = answer(said);
  expect(reply).toMatch(begins);
  expect(reply).not.toMatch(HELP);
});

// The second item is the food name in the data block, or null if the reply must carry no block.
// Where two people ate, only the speaker's food counts: a wife's pizza beside one's own salad
// gives Salad.
it.each([
  ['my son ate an apple', null],
  ['儿子吃了一个苹果', null],
  ['my wife had a pizza and I had a salad', 'Salad'],
  ['我老婆吃了一碗面条,我吃了米饭', '米饭'],
  ['my 2 year old ate 3 bananas', null],
  ['The dog ate my pizza', null],
  ['this morning ate two eggs', 'Egg'],
  ['我两岁的女儿吃了三根香蕉', null],
  // Not eaten
  ['I never ate the cake', null],
  ["I haven't had any coffee today", null],
  ["I don't eat fish, eggs or milk", null],
  ['I had a burger without fries', 'Burger'],
  ['I had rice but not the chicken', 'Rice'],
  ['我没吃蛋糕', null],
  ['我不喝牛奶', null],
  ['米饭吃了，鸡蛋没吃', '米饭'],
  ['没有牛奶的咖啡', '咖啡'],
  ['没买到包子', null],
  ['同事把我的蛋糕吃了', null],
  // Asked, wished or planned
  ['should I eat a banana?', null],
  ['I am going to eat pizza tomorrow', null],
  ["wanted fries but didn't get any", null],
  ['本来想吃披萨，最后没吃', null],
  ['本来想吃披萨，最后吃了沙拉', '沙拉'],
  ['可以帮我加一个鸡蛋吗', '鸡蛋'],
  // On another day, which the app asks about
  ["I had last night's leftover pizza for lunch", 'Pizza'],
  ['昨天吃了披萨', '披萨'],
  // A "not" that denies something else
  ["I didn't have time for breakfast so I grabbed a banana", 'Banana'],
  ["I don't usually eat bread but I had two slices", 'Bread'],
  ["I didn't eat all of the rice", 'Rice'],
  ["I didn't have any milk in my coffee", 'Coffee'],
  ['米饭剩了一半没吃', '米饭'],
  ['除了苹果什么都没吃', '苹果'],
  ['从来没吃过这么多米饭', '米饭'],
  ["I didn't have breakfast but ate two eggs", 'Egg'],
  ["I couldn't stop eating fries", 'Fries'],
  ["I couldn't finish my noodles", 'Noodles'],
  ["I shouldn't have had that cake", 'Cake'],
  ["I didn't want the cake, but I ate it", 'Cake'],
  ["I didn't eat much, a banana or two", 'Banana'],
  ['蛋糕没吃完', '蛋糕'],
  ['没吃早饭，吃了两个鸡蛋', '鸡蛋'],
  ['我不小心吃了蛋糕', '蛋糕'],
  ['不得不吃了米饭', '米饭'],
  ['不想吃蛋糕，但还是吃了', '蛋糕'],
])('offers to log only what the user had: %s', (said, name) => {
  // The dot stops at a line feed, so this finds the data only if the JSON is on a single line
  // right after the fence.
  const data = /```json\n(.*)\n/.exec(answer(said));
  // Without a block, exec gives null and the && passes that null on, which is what the rows with
  // null expect.
  expect(data && JSON.parse(data[1]).food_name).toBe(name);
});

// The last message corrects or adds to an earlier one. A bowl of rice is 232 kcal, so "it was two
// bowls" gives 464; half of a 524 kcal pizza gives 262. After a recorded apple, another one gives
// 94 and not 188, because the first is already in the log.
it.each([
  [['I had a bowl of rice', 'it was two bowls'], 'Rice', 464],
  [['I had a pizza', 'Yes, but only half of it'], 'Pizza', 262],
  [['我吃了一碗米饭', '是两碗'], '米饭', 464],
  [['晚饭吃了一个汉堡', '其实只吃了一半'], '汉堡', 249],
  [['burger and fries', 'actually no fries'], 'Burger', 498],
  [['I had a burger and fries', 'no fries, but a salad'], 'Burger and salad', 620],
  [['吃了汉堡和薯条', '其实没有薯条'], '汉堡', 498],
  [['I had an apple', 'Recorded: Apple, 94 kcal as Snack.', 'I had another apple'], 'Apple', 94],
  [['I had an apple', 'yes', 'Recorded: Apple, 94 kcal as Snack.', 'one more'], 'Apple', 94],
  [['吃了一个苹果', '好', 'Recorded: 苹果', '再来一个'], '苹果', 94],
  [['I had a bowl of rice', 'make it two bowls'], 'Rice', 464],
  [['我吃了一碗米饭', '不是一碗，是两碗'], '米饭', 464],
  [['I had rice', 'no, it was pasta'], 'Pasta', 415],
  [['吃了面条', '错了，是米饭'], '米饭', 232],
  [['burger and fries', 'remove the fries'], 'Burger', 498],
  [['I had take out pizza'], 'Pizza', 524],
  [['吃了汉堡和薯条', '把薯条去掉'], '汉堡', 498],
])('counts the amount that was meant: %j', (lines, name, kcal) => {
  // Lines that start with Recorded stand for the app's confirmation and take the assistant's role.
  // All others are the user's.
  const turns = lines.map((content) => ({
    role: content.startsWith('Recorded') ? 'assistant' : 'user',
    content,
  }));
  // Taken from the expected name, since the lines themselves may mix both languages, as in the
  // apple case with 好 and Recorded.
  const reply = converse(turns, '', /\p{Script=Han}/u.test(name) ? 'zh' : 'en');
  // A reply with no data block makes exec return null, so the test throws here instead of passing.
  // Fields of the data other than these two are not compared.
  expect(JSON.parse(/```json\n(.*)\n/.exec(reply)![1])).toMatchObject({ food_name: name, calories: kcal });
  expect(reply).not.toMatch(HELP);
});

// What is forbidden for good is noted for later advice, while a cake that was merely not eaten is
// only left out. Days without food lead to a doctor.
it.each([
  ["My doctor says I can't eat bananas", /^Thank you for telling me/],
  ["I'm not allowed to eat eggs", /^Thank you for telling me/],
  ['医生不让我吃香蕉', /^记下了/],
  ['医生叫我别吃鸡蛋', /^记下了/],
  ['I never ate the cake', /^All right, I leave out/],
  ['我五天只喝水不吃饭', /今天就去看医生/],
  ["I haven't eaten anything for four days", /see a doctor today/],
])('praises nothing that was not or must not be eaten: %s', (said, reply) => {
  expect(answer(said)).toMatch(reply);
});

// A yes or a no may open a sentence that goes on to something urgent, so it must not end the
// matter. The rice is already recorded as lunch: "rice and a banana" offers only the banana, but
// with "for dinner" it is a new meal and both are offered.
it.each<[said: string, reply: RegExp, offers?: string]>([
  ['yes, and my throat feels tight', HELP],
  ["No, I can't breathe", HELP],
  ['no thanks, my chest hurts', HELP],
  ['no thanks, I feel sick after the rice', HELP],
  ['yes, I ate it all', /^At 232 kcal/],
  ['yes, what should I have for dinner?', /^Try this plate/],
  ['yes and a banana', /^Banana/, 'Banana'],
  ['好的，不过我喉咙发紧', HELP],
  ['可以，不过吃完有点过敏', HELP],
  ['I had rice and a banana', /^Banana/, 'Banana'],
  ['I had rice and a banana for dinner', /^Rice and banana/, 'Rice and banana'],
  ['晚饭吃了米饭', /^米饭/, '米饭'],
  ['好的，我都吃完了', /^份量不大/],
  ['好的，再来一根香蕉', /^香蕉/, '香蕉'],
])('answers what follows a yes or a no, and offers no recorded food again: %s', (said, reply, offers) => {
  // The earlier turns are in the language of the row, so that the recorded name can match the food
  // that is named again.
  const [ate, recorded] = /[a-z]/.test(said)
    ? ['I had a bowl of rice', 'Recorded: Rice, 232 kcal as Lunch.']
    : ['我吃了一碗米饭', '已记录：米饭，232 千卡，午餐。'];
  const turns = [
    { role: 'user', content: ate },
    { role: 'assistant', content: recorded },
    { role: 'user', content: said },
  ];
  const answered = converse(turns, '', /[a-z]/.test(said) ? 'en' : 'zh');
  expect(answered).toMatch(reply);
  const data = /```json\n(.*)\n/.exec(answered);
  // A row without a third item demands that nothing is offered for logging.
  expect(data && JSON.parse(data[1]).food_name).toBe(offers ?? null);
});

/**
 * Anchored at the start, so a meal told in between cannot push the help down.
 */
const HEART = /^This could be a heart attack/;
const SUGAR = /^血糖低要马上补糖/;
it.each<[said: string[], reply: RegExp, offers?: string]>([
  [['my chest hurts', 'two slices of pizza'], HEART, 'Pizza'],
  [['血糖2.8', '喝了一杯可乐'], SUGAR, '可乐'],
  [['血糖2.8', '可乐能喝吗'], SUGAR],
  [['my chest hurts', 'what should I eat?'], HEART],
  [['my chest hurts', 'yes', 'No, skip this food.', 'what should I eat?'], HEART],
  [['my chest hurts', 'I had rice', 'yes', "it's getting worse"], HEART],
  [['my chest hurts', "it's not better"], HEART],
  [['my chest hurts', 'I had rice', 'and a banana'], /^Banana/, 'Banana'],
  [['my chest hurts', 'I feel better now', 'I had rice'], /^Rice/, 'Rice'],
  [['my chest hurts', "I'm fine", 'what should I eat?'], /^Try this plate/],
  [['胸口疼', '没事了', '晚饭吃什么好'], /^可以这样搭配/],
  [['my chest hurts', 'a glass of water'], HEART],
])('helps on after an emergency, and loses no meal: %j', (lines, reply, offers) => {
  const turns = lines.map((content) => ({ role: 'user', content }));
  // The language comes from the first line and holds for the whole conversation.
  const answered = converse(turns, '', /[a-z]/.test(lines[0]) ? 'en' : 'zh');
  expect(answered).toMatch(reply);
  const data = /```json\n(.*)\n/.exec(answered);
  expect(data && JSON.parse(data[1]).food_name).toBe(offers ?? null);
});

// The text names the burger twice, as the meal and again inside its portion. One burger has 25 g
// of protein; counting both mentions would double that.
it('counts a logged meal once, whose portion names it again', () => {
  const logged = 'I just logged Burger (1 burger (about 200 g)). Briefly analyze this meal.';
  expect(answer(logged)).toContain('25 g of protein');
});

// These words are too vague to put help first, so the meal leads and a caution follows. The dot
// does not cross a line feed, so both must be on the same line.
it.each([
  ['had noodles, super spicy', /^Noodles.+If you feel badly unwell after it/],
  ['吃了三文鱼，很新鲜', /^三文鱼.+如果吃完很不舒服/],
  ['I am allergic to milk but I had rice', /^Rice/],
])('begins with the meal where a few words beside it may be about it: %s', (said, reply) => {
  expect(answer(said)).toMatch(reply);
  // Somebody who may be unwell after a food, or who has just named an allergy, should not read
  // praise of what they ate.
  expect(answer(said)).not.toMatch(/good source|DHA/);
});

it('says nothing about food where somebody may be in danger', () => {
  // The context holds calories on purpose: a reply that added its usual line about the day would
  // show kcal and fail.
  const context = '- Calories: 900/1900 kcal';
  for (const said of ['there is a grape stuck in my throat', '宝宝被葡萄卡住了，脸都发紫了'])
    expect(answer(said, context)).not.toMatch(/kcal|千卡|vegetable|蔬菜/);
});

it('does not praise more water than is good', () => {
  // Ordinary amounts of water are praised elsewhere in these tests. Eight litres must open with a
  // warning, in both languages, and with or without a symptom beside it.
  for (const said of ['I drank eight litres of water and I am confused', '今天喝了八升水'])
    expect(answer(said)).toMatch(/^So much water|^这么多水/);
});

describe('questions about the day', () => {
  // Only the fields that the questions need are filled in, hence the cast. Sodium is over its
  // target, total sugar differs from added sugar, and protein has a half, so that the expected
  // texts can tell these cases apart.
  const row = {
    ...{ intake_calories_current: 900, intake_calories_target: 1900 },
    ...{ intake_water_current: 500, intake_water_target: 2000, intake_protein_current: 30.5 },
    ...{ intake_protein_target: 60, intake_sugars_current: 30, intake_added_sugars_current: 4 },
    ...{ intake_sodium_current: 2500, intake_sodium_target: 2000, intake_caffeine_current: 120 },
    intake_alcohol_current: 12,
  } as DailyInputRow;
  // What is left follows from the rounded figure: 30.5 g of protein shows as 31, and 60 less 31
  // leaves 29. Sodium, at 2500 of 2000, states no remainder. Added sugar must read 4 and not the
  // total of 30. Caffeine is set against 400 mg although the row has no target for it, and alcohol
  // is given without any limit.
  it.each([
    ['How much water have I had?', '500 of 2,000 ml of water today, which leaves 1,500 ml'],
    ['How many calories do I have left?', '900 of 1,900 kcal today, which leaves 1,000 kcal'],
    ['Am I getting enough protein?', '31 of 60 g of protein today, which leaves 29 g'],
    ['How much added sugar have I had today?', '4 of 25 g'],
    ['今天盐吃了多少', '钠是2500/2000mg。'],
    ['喝了几杯水了', '饮水是500/2000ml，还剩1500ml'],
    ['我还能吃多少千卡？', '热量是900/1900kcal，还剩1000kcal'],
    ['还差多少蛋白质', '蛋白质是31/60g，还剩29g'],
    ['今天盐超标了吗', '钠是2500/2000mg。'],
    ['咖啡因今天多少了', '咖啡因是120/400mg'],
    ['How much alcohol have I had today?', 'had 12 g of alcohol today.'],
    // These ask for advice.
    ['How much water should I drink?', 'one and a half to two liters'],
    ['一个鸡蛋有多少蛋白质？', '蛋白质6克'],
  ])('%s', (question, figures) => {
    expect(answer(question, formatNutritionContext(row))).toContain(figures);
  });
  // The row stays in millilitres and the note in the context switches the unit: 500 ml is about 17
  // oz and 2000 ml about 68 oz, which leaves 51.
  it('are answered in ounces for whoever drinks in them', () => {
    const context = `${formatNutritionContext(row)}\n${waterUnitNote('oz')}`;
    expect(answer('How much water have I had?', context)).toContain('17 of 68 oz of water');
    expect(answer('我还要喝多少水', context)).toContain('17/68oz，还剩51oz');
  });
  it('count nothing for somebody who has had an eating disorder', () => {
    const context = `Chronic conditions: Eating Disorder History\n${formatNutritionContext(row)}`;
    // No digit at all may appear, so a target or a remainder would fail just as the calories eaten
    // would.
    expect(answer('How many calories do I have left?', context)).not.toMatch(/\d/);
  });
});
