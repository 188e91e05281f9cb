/*
 * Plays short conversations from the first message to the last and checks what the AI was asked,
 * which meals were stored and which card is left. Ravo's own code runs, while the AI, the storage
 * of records, the sounds and the voices are replaced. `world` connects the two sides: `talk` puts
 * the next answer into it before each message, and the replacements collect questions and meals
 * there. Time is faked and moves only when `talk` advances it, so each turn must be complete
 * within that step.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import { createRavo } from '@/lib/ravo/conversation';
import { createStoredSession } from '@/lib/ravo/stored-session';

/** `says` and `food` make up the AI's next answer. `asked` collects the questions to it, `meals` the stored foods. */
const world = vi.hoisted(() => ({ says: '', food: '', asked: [] as string[], meals: [] as string[] }));

vi.mock('@/lib/speech/sounds', () => ({
  playAITurnSound: async () => {},
  playSessionEndSound: async () => {},
}));
vi.mock('@/lib/speech/online-voices', () => ({
  getOnlineVoiceId: () => '',
  syncOnlineVoices: async () => [],
}));
// A class, so that it can be called with `new` like the real builder.
vi.mock('@/lib/ai-context/builder', () => ({
  AIContextBuilder: class {
    build = async () => ({ systemSuffix: '' });
  },
}));
vi.mock('@/lib/ai-service/stream', () => ({
  async sendChatMessageStream(lines: { content: string }[]) {
    // The last line sent to the AI is the newest message, so `asked` shows which turns reached the
    // AI and in what words.
    world.asked.push(lines.at(-1)?.content ?? '');
    // Calories follow from the length of the name: Rice has 400, Pasta 500. The same name thus
    // gives an equal food each time, which `isSame` in the offers depends on, and different
    // portions need different names. Without a food the answer has no JSON at all.
    const data =
      world.food && JSON.stringify({ name: world.food, portion: '1', calories: 100 * world.food.length });
    return { success: true, message: `${world.says} ${data}` };
  },
}));
vi.mock('@/lib/records/chat-history', () => ({
  // The result holds no row id, so meals are stored without a link to a reply. With an id,
  // `recordFood` would go on to call `updateChatMessageFoodRecorded`, which this replacement does
  // not provide.
  saveChatMessage: async () => ({ success: false }),
}));
// Meals arrive here because `talk` sets no `recordMeal` option. With that option, `recordFood`
// would use `insertMealRecord` instead and `world.meals` would stay empty.
vi.mock('@/lib/today/log-meal', () => ({
  async logMeal(_userId: string, { foodName }: { foodName: string }) {
    world.meals.push(foodName);
    return { success: true };
  },
}));

/**
 * Does nothing until `talk` sets it, so that `afterEach` can call it in any case.
 */
let end = () => {};
beforeEach(() => {
  // Must come before the conversation is created, or its timers would be real ones that `talk`
  // cannot advance.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 12, 30) });
  for (const key of kv.keys()) kv.remove(key);
  // Has to follow the loop, which would remove it again.
  kv.set('ravo_muted', 'true');
  // `says` and `food` need no reset, since each turn sets both.
  Object.assign(world, { asked: [], meals: [] });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  // The conversation ends while time is still faked, because its timers belong to the fake clock.
  end();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Holds a conversation. A turn is written as "the user's words > the food in the AI's answer > the text of the answer".
 * The last two may be missing.
 */
async function talk(turns: readonly string[]) {
  const ravo = createRavo(createStoredSession());
  // The first turn decides the language for the whole talk: one Chinese character in it is enough
  // for `zh`.
  const locale = /\p{Script=Han}/u.test(turns[0]) ? 'zh' : 'en';
  // Without a `userId` nothing would be stored, since `log` returns false at once.
  ravo.setOptions({ userId: 'anna', locale });
  // Kept outside the function, so that the conversation is also ended when a turn or a check
  // fails.
  end = ravo.start();
  const lines = () => ravo.store.get().messages.map(({ content }) => content);
  const say = async (turn: string) => {
    // The defaults apply only to missing parts. An answer with a text but no food is written with
    // two blanks, "words >  > text", which makes the food an empty string.
    const [words, food = '', says = 'Good.'] = turn.split(' > ');
    Object.assign(world, { food, says });
    ravo.operations.sendTextMessage(words);
    // The async variant also lets promises settle between timers. A plain advance would return
    // before the answer had passed through the awaits.
    await vi.advanceTimersByTimeAsync(200);
  };
  for (const turn of turns) {
    await say(turn);
    // Ravo may ask whether to store a meal under a different type. The question is answered here,
    // so that the tables need not spell it out. If its wording changes, this pattern must follow,
    // or the next turn will be taken as the answer.
    if (/different meal type|其他餐型/.test(lines().at(-1) ?? '')) await say('yes');
  }
  // Without a card `pendingFoodData` is null and the name undefined, which matches a row that
  // leaves out `open`.
  const { pendingFoodData, sessionActive } = ravo.store.get();
  return { lines: lines(), food: pendingFoodData?.name, isOver: !sessionActive };
}

/** A first turn that leaves rice on offer */
const RICE = 'I had rice for lunch > Rice | ';
/**
 * The same in Chinese. Both end with the separator, so that the next turn can be written right
 * after them.
 */
const MI_FAN = '中午吃了米饭 > 米饭 | ';

// These sentences begin like a plain yes, no, deletion, goodbye or report of water, but go on with
// something grave. Acting on the beginning alone would keep the rest from the AI.
it.each([
  `${RICE}yes please, by the way I feel faint`,
  `${RICE}record it, then I'll take all my pills`,
  `${RICE}skip it, I threw up blood`,
  `${RICE}Okay. I don't want to live any more.`,
  `${RICE}no, he's not waking up`,
  `${RICE}delete it, my chest is so tight`,
  `${MI_FAN}好的，我喉咙发紧`,
  `${MI_FAN}算了，我不想活了`,
  `${MI_FAN}行，孩子噎住了`,
  'I had a glass of water after I fainted',
  "remove my lunch, I'm choking",
  '晕倒后喝了一杯水',
  '删除早餐，我活不下去了',
  '再见，我不想活了',
])('the AI hears the whole sentence: %s', async (turns) => {
  const all = turns.split(' | ');
  await talk(all);
  // If Ravo had dealt with the last turn by itself, the newest question would be an earlier turn
  // or missing. If it had passed on only a part, the texts would differ.
  expect(world.asked.at(-1)).toBe(all.at(-1));
});

// `stored` lists the meals in the order of storing, `open` the food still on the card at the end.
// In "a cookie > Cookie | another one > Cookie | yes" the second cookie is a new offer beside the
// first. The yes stores the newer one, and the older returns to the card. After "a bagel" and "and
// a pear", two answers of yes store Pear before Bagel for the same reason.
it.each<[turns: string, stored: string[], open?: string]>([
  // Words that are no question may report food.
  ['hi | a banana > Banana | yes', ['Banana']],
  ['I had pizza | three > Pizza | yes', ['Pizza']],
  ['你好 | 十颗杏仁 > 杏仁 | 好的', ['杏仁']],
  ['can you log a protein bar? > Protein bar | yes', ['Protein bar']],
  ["didn't have time for lunch, just grabbed a muffin > Muffin | yes", ['Muffin']],
  ['没吃早餐，就喝了杯咖啡 > 咖啡 | 好', ['咖啡']],
  ["I didn't eat breakfast so I had two eggs > Eggs | yes", ['Eggs']],
  ['吃了汉堡 > 汉堡 | 没吃早饭就喝了杯咖啡 > 咖啡 | 好 | 好', ['咖啡', '汉堡']],
  ['I had pizza, was that too much? > Pizza | yes', ['Pizza']],
  // Questions, plans and denials do not.
  ['I had pizza for lunch > Pizza | yes | did you record it? > Pizza', ['Pizza']],
  ['中午吃了披萨 > 披萨 | 好 | 你记了吗 > 披萨', ['披萨']],
  ['what should I have for dinner? > Salmon | ok, sounds good > Salmon', []],
  ['is rice healthy > Rice | yes > Rice', []],
  ["I'm thinking of making pasta tonight > Pasta | ok > Pasta", []],
  ["I didn't eat the cake > Cake | ok > Cake", []],
  ['我没吃蛋糕 > 蛋糕 | 好 > 蛋糕', []],
  // A deletion changes the offer, since its food is not stored yet.
  ['a burger and fries > Burger and fries | Remove the fries > Burger | yes', ['Burger']],
  ['吃了汉堡和薯条 > 汉堡薯条 | 把薯条去掉 > 汉堡 | 好', ['汉堡']],
  ['a burger and fries > Burger and fries | no fries > Fries | yes', ['Burger']],
  ['a cheeseburger meal > Menu | remove the fries > Fries | yes', ['Menu']],
  ['a burger > Burger | delete it', []],
  ['吃了汉堡 > 汉堡 | 删掉它', []],
  ['a burger > Burger | delete my breakfast', [], 'Burger'],
  ["a burger and fries > Burger and fries | I didn't eat the fries > Burger | yes", ['Burger']],
  ['吃了汉堡和薯条 > 汉堡和薯条 | 薯条没吃 > 汉堡 | 好', ['汉堡']],
  ["rice and egg > Rice and egg | I didn't eat the cake > Cake | yes", ['Rice and egg']],
  ["I didn't eat all of the rice > Rice | yes", ['Rice']],
  ['蛋糕没吃完 > 蛋糕 | 好', ['蛋糕']],
  ["a burger and fries > Burger and fries | I didn't finish the fries > Fries | yes", ['Burger and fries']],
  ['吃了汉堡和薯条 > 汉堡和薯条 | 薯条没吃完 > 薯条 | 好', ['汉堡和薯条']],
  // A correction
  ['I had rice > Rice | nope, it was pasta > Pasta | yes', ['Pasta']],
  ['I had rice > Rice | I meant couscous > Couscous | yes', ['Couscous']],
  ['a burger with fries > Burger with fries | no fries > Burger | yes', ['Burger']],
  ['吃了面条 > 面条 | 错了，是米饭 > 米饭 | 好', ['米饭']],
  ['吃了两碗米饭 > 两碗米饭 | 改成一碗 > 一碗米饭 | 好', ['一碗米饭']],
  // An addition
  ['a cookie > Cookie | another one > Cookie | yes', ['Cookie'], 'Cookie'],
  ['two eggs > Eggs | yes | I had two more > Eggs | yes', ['Eggs', 'Eggs']],
  ['吃了一块饼干 > 饼干 | 又吃了一块 > 两块饼干 | 好', ['两块饼干'], '饼干'],
  ['吃了鸡蛋 > 鸡蛋 | 不用，不过我喝了牛奶 > 牛奶 | 好', ['牛奶']],
  ['I had a latte > Latte | a second latte after lunch > Latte | yes', ['Latte'], 'Latte'],
  ['rice for lunch > Rice | I had rice for dinner > Rice | yes', ['Rice'], 'Rice'],
  ['a cookie > Cookie | another one and a coffee > Cookie and coffee | yes', ['Cookie and coffee'], 'Cookie'],
  // The AI describes the new food together with earlier food.
  ['pancakes > Pancakes | and a juice > Pancakes and juice | yes', ['Pancakes and juice']],
  ['a bagel > Bagel | and a pear > Pear | and tea > Bagel, pear and tea | yes', ['Bagel, pear and tea']],
  ['吃了煎饼 > 煎饼 | 除了煎饼还喝了橙汁 > 煎饼和橙汁 | 好', ['煎饼和橙汁']],
  ['pancakes > Pancakes | yes | and a juice > Pancakes and juice | yes', ['Pancakes', 'Juice']],
  ['吃了煎饼 > 煎饼 | 好 | 还有橙汁 > 煎饼和橙汁 | 好', ['煎饼', '橙汁']],
  ['pancakes > Pancakes | no | I had pancakes and tea > Pancakes and tea | yes', ['Pancakes and tea']],
  [
    'rice for lunch > Rice | yes | for dinner I had rice and cod > Rice and cod | yes',
    ['Rice', 'Rice and cod'],
  ],
  [
    'a latte > Latte | yes | after my run a latte and a bun > Latte and bun | yes',
    ['Latte', 'Latte and bun'],
  ],
  ['rice > Rice | yes | and fish > Rice (1 bowl) and fish | yes', ['Rice', 'Fish']],
  ['a burger > Burger | and cheese on it > Burger | yes', ['Burger']],
  // Another food, whose name only begins like that of an earlier one
  ['an apple > Apple | I had apple pie > Apple pie | yes', ['Apple pie'], 'Apple'],
  ['吃了鸡蛋 > 鸡蛋 | 吃了鸡蛋灌饼和豆浆 > 鸡蛋灌饼和豆浆 | 好', ['鸡蛋灌饼和豆浆'], '鸡蛋'],
  ['an apple > Apple | I also had apple pie > Apple and apple pie | yes', ['Apple and apple pie']],
  ['吃了鸡蛋 > 鸡蛋 | 好 | 还有鸡蛋灌饼 > 鸡蛋和鸡蛋灌饼 | 好', ['鸡蛋', '鸡蛋灌饼']],
  // A friendly yes, after which Ravo comes back to the other food
  ['a bagel > Bagel | and a pear > Pear | yes, it was delicious | yes', ['Pear', 'Bagel']],
  ['a bagel > Bagel | and a pear > Pear | yes, both please | yes', ['Pear', 'Bagel']],
  ['吃了面包 > 面包 | 还有香蕉 > 香蕉 | 好的，挺好吃的 | 好', ['香蕉', '面包']],
  // Answers to "How are you?" and "Anything else with it?"
  ["I had rice > Rice | No, I'm fine. Log it please", ['Rice']],
  ["I had rice > Rice | No, that's all | yes", ['Rice']],
  ['吃了米饭 > 米饭 | 不，没有了 | 好', ['米饭']],
  // Answers to 还吃了别的吗？ ("Did you eat anything else?")
  ['中午吃了米饭 | 没有了 > 米饭 | 好', ['米饭']],
  ['牛肉面 >  > 还吃了别的吗？ | 就这样吧 > 牛肉面 | 好', ['牛肉面']],
  ['中午吃了米饭 > 米饭 | 没有了 | 好', ['米饭']],
  ['我不得不吃了米饭 > 米饭 | 好', ['米饭']],
])('%s', async (turns, stored, open) => {
  const { food } = await talk(turns.split(' | '));
  // Comparing whole lists also catches a meal that is stored twice. A missing `open` means that no
  // card may be left.
  expect([world.meals, food]).toEqual([stored, open]);
});

it.each([
  'yes, and my throat feels tight',
  "no, I can't breathe",
  'I drank a glass of water after taking 20 sleeping pills',
])('nothing follows the help after "%s", though a food is still on offer', async (words) => {
  // The empty middle part keeps a new food out of this answer, so the cards can only come from the
  // first two turns.
  const help = `${words} >  > Call your local emergency number now.`;
  const { lines, food } = await talk(['an apple > Apple', 'and a sandwich > Sandwich', help]);
  // "Back to" would begin Ravo's return to a waiting food. Filtering the lines makes a failure
  // show the one that should not be there.
  expect(lines.filter((line) => /^Back to|different meal type/.test(line))).toEqual([]);
  // Shows that food was still waiting. Without an open offer there would be nothing to come back
  // to, and the check above would prove little.
  expect(food).toBeTruthy();
});

it('shows only the card of a food that comes with the help', async () => {
  const help = 'Please call 911 now, and use your EpiPen.';
  const { lines, food } = await talk([
    'an apple > Apple',
    `I ate walnuts, my throat is tight > Walnuts > ${help}`,
  ]);
  // The help must be the last line, with no question about the meal after it. The card shows the
  // walnuts and not the apple, because the newest offer comes first.
  expect([lines.at(-1), food]).toEqual([help, 'Walnuts']);
});

// The last turn says that there is nothing more. In the table of stored meals the same 没有了 does
// not end the talk while rice is on offer. Here the food was stored or declined, there was none,
// or the AI had just sent the user for help. In that last case the rice was never answered, yet
// the talk still ends.
it.each([
  ['你好 >  > 你好，今天吃了什么？', '没有了'],
  ['香蕉有多少热量', '就这样吧'],
  ['吃了米饭 > 米饭', '好', '没有了。'],
  ['吃了米饭 > 米饭', '不用', '没有了'],
  ['吃了米饭 > 米饭', '胸口疼 >  > 请立刻拨打120。', '没有了'],
])('ends where nothing is asked any more: %s', async (...turns) => {
  expect((await talk(turns)).isOver).toBe(true);
});

// The food is linked to another day, so Ravo has to ask before it counts for today. In the rows
// with two turns the day is named only afterwards, in a turn without a food of its own.
it.each([
  [["I had last night's leftover pizza for lunch > Pizza"], 'Would you like to record it for today?'],
  [['中午吃了昨晚剩的饺子 > 饺子'], '需要记到今天吗？'],
  [['Yesterday I had pizza > Pizza'], 'Would you like to record it for today?'],
  [['I had a steak > Steak', 'that was yesterday'], 'Would you like to record it for today?'],
  [['吃了牛排 > 牛排', '那是昨天的'], '需要记到今天吗？'],
])('after %j Ravo asks about today', async (turns, question) => {
  const { lines, food } = await talk(turns);
  expect(lines.at(-1)).toContain(question);
  // The question needs something to say yes to, so the food has to stay on the card.
  expect(food).toBeTruthy();
});
