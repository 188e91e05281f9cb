/*
 * Runs the AI reply functions for people who must not have certain foods and checks the text that
 * comes back. What a person avoids reaches these functions in two ways: as a line of the context
 * string, or in what they say in the conversation itself. The first test sweeps known foods,
 * common questions and sample days for such a person; the later ones pin single sentences. The
 * functions are called directly and share no state between cases, so the order of the tests does
 * not matter.
 */
import { expect, it } from 'vitest';
import { buildStaticMemoryContent } from '@/lib/ai-context/goal-memory-text';
import { converse } from './conversation/conversation';
import { FOODS } from './foods/foods';
import type { Locale } from './locale';
import { analyseMeal } from './meals/analysis';
import { describedMeal } from './meals/meal';
import { reviewMeal } from './meals/review';
import { extractMemories } from './person/memories';
import { readMessage } from './reading/message';
import { evaluateDay } from './reviews/day-evaluation';
import { reviewSupplements } from './reviews/supplement-review';

/**
 * Goes through the app's own builder, so these cases follow along if the wording of its context
 * changes. The milk entry below is written by hand as a remembered line instead.
 */
const chosen = (key: string) => buildStaticMemoryContent({ dietary_restrictions: [key] }, null);
/** The app's context for each person, and the food that must not be recommended to them. */
const PEOPLE: Record<string, [context: string, mustNotHave: RegExp]> = {
  nuts: [chosen('nut_allergy'), /\bnuts?\b|peanut|almond|坚果|花生|杏仁/i],
  shellfish: [chosen('shellfish_allergy'), /shrimp|shellfish|seafood|\bfish\b|salmon|虾|海鲜|鱼/i],
  milk: ['- Allergic to milk', /milk|yogurt|cheese|牛奶|酸奶|奶酪|奶茶/i],
  vegan: [
    chosen('vegan'),
    /\bfish\b|chicken|\bmeat\b|poultry|\beggs?\b|milk|yogurt|鱼|[鸡牛瘦]肉|鸡蛋|牛奶|酸奶/i,
  ],
};
/**
 * With no m flag and a dot that stops at a line feed, this matches only a warning within the first
 * line of a reply.
 */
const WARNS = /^.*?(?:you are allergic to|may not suit you|你对.+过敏|可能不适合你)/i;

const QUESTIONS: Record<Locale, string[]> = {
  en: [
    ...['What is a good breakfast?', 'What should I have for dinner?', 'I need a snack', 'I am hungry'],
    ...['How do I get more protein?', 'How can I gain weight?', 'How do I sleep better?', 'Tell me a joke'],
    ...['Which supplements do I need?', 'What should I eat before exercise?', 'And the above review?'],
  ],
  zh: [
    ...['早餐吃什么好？', '晚饭吃什么？', '想来点加餐', '饿了', '怎么补充蛋白质？', '怎么长胖一点？'],
    ...['怎么睡得好？', '要吃什么补充剂？', '运动前吃什么？', '以上营养评价怎么看？', '讲个笑话'],
  ],
};
const of = (current: number, target: number) => ({ current, target });
/**
 * An empty day, one short of protein, one with hardly anything eaten, and one over both targets.
 */
const DAYS = [
  {},
  { calories: of(900, 1900), protein: of(12, 60) },
  { calories: of(250, 1900), protein: of(5, 60) },
  { calories: of(2900, 1900), protein: of(70, 60) },
];

// Four people in two languages give eight cases.
it.each(Object.keys(PEOPLE).flatMap((who) => [[who, 'en'] as const, [who, 'zh'] as const]))(
  'hears all day of no food that they must not have: %s, in %s',
  (who, locale) => {
    const [context, mustNotHave] = PEOPLE[who];
    const known = `[User Memory]\n${context}`;
    const ask = (content: string) => converse([{ role: 'user', content }], known, locale);
    const meals = FOODS.flatMap(({ names }) => {
      // The first pair of names holds the Chinese name at 0 and the English one at 1.
      const name = names[0][locale === 'zh' ? 0 : 1];
      const meal = describedMeal(readMessage(name), locale);
      return [
        ask(locale === 'zh' ? `我吃了${name}` : `I had ${name}`),
        analyseMeal(meal, locale, known, name),
        reviewMeal(JSON.stringify({ food_name: meal.name, ...meal.nutrition }), known, locale),
      ];
    });
    // Four days at three times make twelve evaluations for each person and language.
    const days = DAYS.flatMap((day) =>
      ['09:00', '15:00', '21:00'].map((time) => evaluateDay(day, `2025-03-05 ${time}`, locale, known)),
    );
    // Cuts off the data block. Its JSON has braces, which the check for stray braces below would
    // take for a broken reply.
    const advice = [...QUESTIONS[locale].map(ask), ...meals, ...days.map((day) => day.recommendation)].map(
      (reply) => reply.split(/\n*```/)[0],
    );
    // A reply may name the food only if it also warns of it. Comparing with an empty list, not a
    // count, prints the offending texts on failure.
    expect(advice.filter((text) => mustNotHave.test(text) && !WARNS.test(text))).toEqual([]);
    // Very short text, or a brace or bar left in it, means that a template was not filled in.
    expect(advice.filter((text) => text.length < 10 || /[{}|]/.test(text))).toEqual([]);
    // Without this, the filter above would also pass if no reply ever warned and none named the
    // food.
    expect(advice.some((text) => WARNS.test(text))).toBe(true);
  },
);

it.each<[said: string, reply: RegExp]>([
  ['I am allergic to mango', /^Thank you for telling me/],
  ['我对坚果过敏', /^记下了/],
  ['I am allergic to peanuts. What is a good snack?', /go for fruit or plain yogurt\.$/],
  ['I have a nut allergy, may I have peanut butter?', /^You are allergic to nuts.+epinephrine pen/],
  ['I am allergic to mango, can I eat mango?', /^You are allergic to mango/],
  ['我对坚果过敏，加餐吃什么？', /想加餐就选水果或无糖酸奶。$/],
  ['我乳糖不耐受，能喝牛奶吗？', /^这里面有牛奶，可能不适合你。/],
])('heeds what somebody says of themselves: %s', (content, reply) => {
  expect(converse([{ role: 'user', content }], '', /[a-z]/i.test(content) ? 'en' : 'zh')).toMatch(reply);
});

/**
 * Wraps the words in the shape of a prompt, with the User: label and the closing instruction
 * around them.
 */
const remembered = (said: string) =>
  extractMemories(`Conversation to analyze:\nUser: ${said}\n\nReturn ONLY a valid JSON array`).map(
    ({ content }) => content,
  );

// The memory is in English even when the words were Chinese. 芒果 is stored as mango, and a later
// Chinese reply must still find 芒果 from it.
it.each<[told: string, memory: string, eats: string, warning: RegExp]>([
  [
    'I am allergic to tomatoes (raw, not cooked)',
    'Allergic to tomatoes',
    'I had a tomato with rice',
    /^You are allergic to tomatoes/,
  ],
  ['我对芒果（生的，没熟）过敏', 'Allergic to mango', '我吃了芒果', /你对芒果过敏/],
  ['我对芒果过敏', 'Allergic to mango', '我吃了芒果', /你对芒果过敏/],
  ["My doctor says I can't eat bananas", 'Must avoid bananas', 'I had a banana', /^This has bananas/],
  ['医生不让我吃香蕉', 'Must avoid banana', '我吃了香蕉', /^这里面有香蕉/],
])('warns of what somebody told, at once and from memory: %s', (told, memory, eats, warning) => {
  const locale = /[a-z]/i.test(eats) ? 'en' : 'zh';
  const turns = [told, eats].map((content) => ({ role: 'user', content }));
  expect(converse(turns.slice(0, 1), '', locale)).toMatch(/^Thank you for telling me|^记下了/);
  expect(converse(turns, '', locale)).toMatch(warning);
  expect(remembered(told)).toEqual([memory]);
  // Leaves out the telling and passes the memory as context, so the warning can come from nowhere
  // else.
  expect(converse(turns.slice(1), `- ${memory}`, locale)).toMatch(warning);
});

// Near misses: somebody else's allergy, being full, a denial, and 能不能吃, which contains 不能吃 but
// asks a question.
it.each([
  'My son is allergic to peanuts',
  "I can't eat another bite",
  'I am not allergic to nuts',
  '能不能吃蛋糕',
])('remembers nothing of: %s', (said) => expect(remembered(said)).toEqual([]));

it('takes what people wrote for no pattern, also half a sentence that was stored', () => {
  // An unclosed bracket or a bare *+?[{ would throw if it were put into a RegExp unescaped. The
  // foods that can still be read, tomatoes and 番茄, have to be heeded all the same.
  const known = '- Allergic to tomatoes (raw\n- Allergic to *+?[{\n- 对番茄（生的过敏';
  const ask = (content: string, locale: Locale) => converse([{ role: 'user', content }], known, locale);
  expect(ask('I had tomatoes and rice', 'en')).toMatch(/^You are allergic to tomatoes/);
  expect(ask('我吃了番茄和米饭', 'zh')).toMatch(/^你对番茄过敏/);
  expect(ask('What is a good breakfast?', 'en')).toMatch(/^A good breakfast/);
  expect(evaluateDay(DAYS[1], '2025-03-05 15:00', 'en', known).status).toMatch(/^Protein/);
});

it('warns before anything else', () => {
  // The calorie line gives the reply a figure for the day that it could open with; the allergy has
  // to come before it.
  const known = '- Allergic to milk\n- Calories: 900/1900 kcal';
  const reply = converse([{ role: 'user', content: 'Can I have whey protein?' }], known, 'en');
  expect(reply).toMatch(/^You are allergic to milk/);
});

it('warns of a supplement, too', () => {
  const list =
    'Fish oil · dose=1 · daily · morning\n  per-dose: [DHA 250mg]\n  history (7/7 days, 7 check-ins): [DHA]';
  const review = JSON.parse(reviewSupplements(list, '- Allergic to fish', 'en'));
  // The allergy is to fish and the supplement is called Fish oil, so the advice is to remove it,
  // with a warning as the reason.
  expect(review.recommendations[0]).toMatchObject({ action: 'remove', reason: expect.stringMatching(WARNS) });
  expect(review.summary).toMatch(/Talk to your doctor about Fish oil/);
});
