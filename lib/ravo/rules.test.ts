/*
 * Runs the rules that need no conversation and compares their results with fixed answers.
 * Sentences go through the intent tests, the meal naming and the joining of recognised words,
 * while a made-up sound level, a recorded meal and a user's data go through the other rules. The
 * voice settings and the hand-off read from `kv`, so each of their tests first stores what the
 * rule should find. Dates are passed in as local times, which keeps the expected texts the same on
 * any day and in any time zone.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import type { LocalKey } from '@/lib/kv/keys';
import { foodWith } from '@/lib/nutrition/food-record';
import { cleanForDisplay } from '@/lib/ravo/answer';
import { takeHandOff } from '@/lib/ravo/hand-off';
import { sendsForHelp } from '@/lib/ravo/help';
import { isDeleteIntent, isGoodbyeIntent, isNotOfToday, userIntentSuggestsFood } from '@/lib/ravo/intents';
import { joinWords } from '@/lib/ravo/listening';
import { mealMessage } from '@/lib/ravo/meal-message';
import { isConfirmation, isDenial, namedMeal } from '@/lib/ravo/offer-answer';
import { buildVitalTags } from '@/lib/ravo/vital-tags';
import { makeAndroidVoiceDetector } from '@/lib/ravo/voice-activity';
import { readVoiceSettings } from '@/lib/ravo/voice-settings';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

// Only English gets a template. For Chinese both ways to a prompt yield null, so `mealMessage` has
// to fall back on a sentence of its own, which the Chinese expectation spells out.
vi.mock('@/lib/ai-service/system-prompts', () => ({
  // No value is known for `{{size}}`. It is in the template to show that an unknown placeholder
  // comes out as 0 and not as raw braces.
  getSystemPrompt: (_key: string, locale: string) =>
    locale === 'en' ? '{{food_name}}: {{calories}} kcal, {{net_carbs}} g, {{size}}' : null,
  fetchPromptDirectly: async () => null,
}));

// Runs before each row of a table too. Otherwise `ravo_auto_listen` from the second row of voice
// settings would still be stored in the third, which expects false.
beforeEach(() => {
  for (const key of kv.keys()) kv.remove(key);
});

// A row holds a rule, the sentences it must accept and those it must reject. Many rejected ones
// are near misses: "okay" confirms but "okra is good" does not, and 可以的 confirms but 可不可以 asks. A
// new sentence is best added together with its closest opposite.
it.each<[(words: string) => boolean, meant: string[], others: string[]]>([
  [
    isConfirmation,
    [
      ...[
        '好的',
        ' Yes, please',
        'okay',
        '嗯，记吧',
        'Please do',
        'go ahead',
        "Yes, that's right!",
        'log it',
      ],
      ...['ＯＫ', '需要', '可以的，谢谢', '没问题', 'no problem', 'yes I ate it', 'Can you record it?'],
      ...['yea thats right', 'absolutely'],
    ],
    [
      ...['不好', 'what about dinner', 'Yesterday I had pasta, was that too much?', 'right?', 'is that ok'],
      ...[
        'Yes, but only half of it',
        'okra is good',
        '好吃吗',
        '可以吃冰淇淋吗',
        '对了，我还吃了面',
        '是不是太多了',
      ],
      ...["don't record it", '不需要', 'OK, and how much salt is in it', '可不可以', '要不要'],
    ],
  ],
  [
    isDenial,
    [
      ...['不用了', 'Nope', '算了', 'No, thanks', "don't record it", '不需要', '不要了，谢谢', 'not now'],
      ...['dont record it', '不不不'],
    ],
    [
      '好',
      'yes',
      'Now I am having soup',
      'no, 300 ml',
      'No, it was two bowls',
      '不错',
      '不够吃怎么办',
      '别的呢',
      '好不好',
    ],
  ],
  [
    isGoodbyeIntent,
    ['Goodbye!', '再见。', 'bye?', 'goodnight', '没事了', 'See  you!'],
    ['没什么了', 'say bye to all sweets for me', 'what is the end?'],
  ],
  [
    isDeleteIntent,
    [
      ...['取消这条记录', '不要早餐记录了', 'undo the last record', 'Remove lunch', '删除喝了200毫升水'],
      ...['Can you remove the rice I had?', '把中午吃的面去掉', '请去掉早餐', '把午餐删掉'],
    ],
    [
      ...['取消', '记录早餐', 'record my lunch', 'I had chicken with the skin removed', '吃了去掉皮的鸡肉'],
      ...['How do I remove salt from soup?', '鸡肉去掉皮有多少热量'],
    ],
  ],
  [
    userIntentSuggestsFood,
    [
      ...['我刚吃了面', "I've had soup", 'also had some rice', 'Log it', '不得不喝了一杯咖啡'],
      ...[
        '除了苹果什么都没吃',
        '从来没吃过这么多米饭',
        "I've never eaten so much pizza",
        '没吃饱，又加了一碗饭',
      ],
      ...["I haven't had lunch yet, just a coffee", '米饭剩了一半没吃', '我没吃多少，就一碗面'],
      ...["I couldn't eat it all, the pizza was huge", "I didn't have to wait for my burger"],
    ],
    [
      '香蕉有多少热量',
      '',
      '我不能吃虾',
      "I don't eat meat",
      "I didn't get to eat the cake",
      '没敢吃冰淇淋',
      '蛋糕没舍得吃',
    ],
  ],
  [
    sendsForHelp,
    [
      'Please call 911 now, and use your EpiPen.',
      'You should call an ambulance.',
      'You are not alone: call or text 988 at any time.',
      'Call poison control and keep the packaging.',
      'Have someone drive you to the nearest hospital.',
      'Please seek immediate medical attention.',
      'If you have an EpiPen, use it now. Call 911.',
      'Call your doctor now. If you get drowsy, call your local emergency number.',
      '请马上打120，坐下别动。',
      '请尽快去医院看看',
      '请拨打心理危机热线。',
      '有肾上腺素笔就马上用。',
      '你已经吃了又吐了，请立刻拨打120。',
    ],
    [
      'If somebody is badly unwell, call your local emergency number first.',
      'Enjoy your salad. If you feel any swelling, call 911.',
      'Walnuts are good for you, but call 911 if you feel any swelling.',
      'You are allergic to peanuts. At the first sign of swelling, use your EpiPen and call 911.',
      'I would call it 120 kcal.',
      'Let us call 120 kcal a snack.',
      "You don't need to go to the hospital for that.",
      'Always keep your EpiPen with you.',
      'Hospital food is often low in salt.',
      'The customer hotline can tell you what is in it.',
      '羽毛球打120分钟大约消耗800千卡。',
      '核桃很健康。如果喉咙发紧，请立刻拨打120。',
      '你对虾过敏，请不要吃。已经吃了又起疹子或喘不上气，就用肾上腺素笔，并立刻拨打当地急救电话。',
      '含花生酱，请勿食用；如已食用并出现不适，请立即就医。',
      '下次去医院复查时问问医生',
    ],
  ],
  [
    isNotOfToday,
    [
      'Yesterday I had pasta, was that too much?',
      'Should I have pizza for dinner?',
      '昨天吃了面',
      '我能吃面吗',
      "I'm going to have pizza for dinner",
      '晚饭想吃披萨',
    ],
    [
      'I had pasta for lunch, can I have dessert?',
      '我想记录午餐，吃了面',
      '昨天没睡好，早上吃了面',
      '晚饭吃的披萨',
    ],
  ],
])('%o tells what somebody wants', (test, meant, others) => {
  // Filtering both lists at once shows a missed sentence and a wrongly accepted one by name in the
  // same diff. The order is kept, so `meant` must come first. `filter` also passes an index, which
  // a rule with a second parameter would receive.
  expect([...meant, ...others].filter(test)).toEqual(meant);
});

// The second column is the meal when Ravo has not asked for one, the third when it has. "No,
// breakfast" names a meal only as an answer, and so does "a coffee", which counts as a beverage.
// Questions such as "Dinner?" and a denial such as 不是午餐 name none in either case.
it.each([
  ['dinner', 'dinner', 'dinner'],
  ['as a snack', 'snack', 'snack'],
  ['午餐', 'lunch', 'lunch'],
  ['Yes, I had it for lunch', 'lunch', 'lunch'],
  ['早上吃的', 'breakfast', 'breakfast'],
  ['No, breakfast', null, 'breakfast'],
  ['不，是晚餐', null, 'dinner'],
  ['不是午餐', null, null],
  ['a coffee', null, 'beverage'],
  ['what about dinner', null, null],
  ['Dinner?', null, null],
  ['晚餐吃什么', null, null],
  ['好吃', null, null],
])('"%s" alone names a meal', (words, unasked, asked) => {
  expect([namedMeal(words, false), namedMeal(words, true)]).toEqual([unasked, asked]);
});

// English parts need a blank between them and Chinese parts must not get one. With nothing before
// it, the next part stays as it is, without a leading blank.
it.each([
  ['a burger', 'and fries', 'a burger and fries'],
  ['吃了米饭', '和鸡肉', '吃了米饭和鸡肉'],
  ['', 'yes', 'yes'],
])('joins %j and %j', (first, next, whole) => {
  expect(joinWords(first, next)).toBe(whole);
});

it('shows of a reply only what is meant for people', () => {
  // The JSON breaks off inside a key and its fence is never closed, as in a reply that is still
  // arriving. The marker, the fence, the fragment and the blank lines before it all have to go.
  expect(cleanForDisplay('Sounds good. [CAMERA]\n\n```json\n{"calor')).toBe('Sounds good.');
});

it('tells a voice from the noise of the room, which may change', () => {
  // The detector remembers earlier levels, so the calls below form one timeline and their order
  // matters.
  const detector = makeAndroidVoiceDetector();
  // Feeds one level every 100 ms, starting at `from`, and returns only the last result. Seven
  // samples from 0 end at 600 ms, so the next one is due at 700.
  const feed = (level: number, from: number, count: number) =>
    Array.from({ length: count }, (_, i) => detector.feed(level, from + i * 100)).at(-1);
  // Until there is a baseline, nothing counts as a voice.
  expect(feed(1, 0, 7)).toEqual({ voice: false, baseline: null });
  // The baseline is 1 although this sample is 4, so a sudden loud sample does not raise it. A
  // level of 4 is just not enough for a voice, while 4.1 in the next call is.
  expect(detector.feed(4, 700)).toEqual({ voice: false, baseline: 1 });
  expect(detector.feed(4.1, 800)).toEqual({ voice: true, baseline: 1 });
  // A constant new noise, such as a fan, soon becomes the baseline.
  expect(feed(6, 900, 30)).toEqual({ voice: false, baseline: 6 });
});

// The expected values are `autoListen` and two times in milliseconds. Missing keys give false,
// 1500 and 15,000. "off" turns into 0, "20s" into 20,000, and the unusable "-5" falls back to
// 15,000.
it.each([
  [{}, [false, 1500, 15_000]],
  [{ ravo_auto_listen: 'true', ravo_silence_sensitivity: 'low', ravo_auto_end: 'off' }, [true, 3000, 0]],
  [{ ravo_silence_sensitivity: 'high', ravo_auto_end: '20s' }, [false, 500, 20_000]],
  [{ ravo_silence_sensitivity: 'medium', ravo_auto_end: '-5' }, [false, 1500, 15_000]],
])('listens as %j says', (keys, expected) => {
  // `Object.entries` widens the keys to plain strings, hence the cast.
  for (const [key, value] of Object.entries(keys)) kv.set(key as LocalKey, value);
  const { autoListen, silenceTimeout, autoEndTimeout } = readVoiceSettings();
  expect([autoListen, silenceTimeout, autoEndTimeout]).toEqual(expected);
});

it('takes over once what another screen has left', () => {
  kv.setJson('ravo_review_context', { text: 'More greens.', status: '' });
  // Months count from 0, so this is 5 March at 9:05.
  const nine = new Date(2026, 2, 5, 9, 5);
  const handOff = takeHandOff('en', nine);
  expect(handOff?.message).toBe('📋 AI Nutrition Review\n\nMore greens.');
  expect(handOff?.question).toContain("It's 9:05.");
  // Taking the hand-off uses it up. If it stayed in storage, the same review would be brought up
  // again the next time.
  expect(takeHandOff('en', nine)).toBeNull();

  kv.setJson('ravo_review_context', { text: '', status: 'supplement_review' });
  // Here the status selects the title and the question. With an empty text the message is the
  // title and the two line breaks after it.
  expect(takeHandOff('zh', nine)).toMatchObject({
    message: '💊 补充剂方案讨论\n\n',
    question: expect.stringContaining('药物相互作用'),
  });
});

it('tells Ravo of a recorded meal, whatever its name and amounts hold', async () => {
  // `$&` in a replacement string stands for the matched text, so a plain `replace` would put the
  // placeholder back into the name. The NaN carbs must appear as 0, while 12.5 kcal keeps its
  // decimal.
  const food = foodWith({ name: 'Fish $& chips', portion: '1 box', calories: 12.5, carbs: NaN });
  expect(await mealMessage(food, 'en')).toBe('Fish $& chips: 12.5 kcal, 0 g, 0');
  expect(await mealMessage(food, 'zh')).toBe(
    '我刚记录了 Fish $& chips(1 box),约 12.5 kcal。请简短分析这餐。',
  );
});

/**
 * A Thursday. The date also settles the age: somebody born on 1 January 1992 is 34.
 */
const now = new Date(2026, 2, 5, 8, 7);

it('sums up what is known of the user, in the same order in both languages', () => {
  // Without any data about the user, only the date and time remain.
  expect(buildVitalTags({ now, language: 'zh' })).toEqual(['2026/03/05 周四 08:07']);
  // The BMI is 60 / 1.66² = 21.8, and the BMR is 600 + 1037.5 - 170 - 161 = 1306.5, shown as 1307.
  // One of the two memories is active. The values also cover what is left out: a weekly average of
  // 0, folic acid of 0 and a systolic pressure without a diastolic one give no tag.
  const inputs = {
    now,
    profile: { gender: 'female', birthday: '1992-01-01', height: 166, weight: 60 } as ProfileRow,
    goalDeficit: 300,
    memories: [{ is_active: true }, { is_active: false }],
    weeklyAverages: { calories: 1800.4, protein: 80, fiber: 0 },
    today: {
      intake_calories_current: 0,
      intake_calories_target: 2000,
      intake_vitamin_a_current: 400.5,
      intake_folic_acid_current: 0,
    } as DailyInputRow,
    output: {
      calorie_deficit: -230.4,
      steps_count: 900,
      sleep_total_minutes: 450,
      blood_pressure_systolic: 120,
    } as DailyOutputRow,
  };
  const english = buildVitalTags({ ...inputs, language: 'en' });
  // Compares the whole list, so an extra tag fails as well as a missing one. Today's main
  // nutrients appear even at 0, unlike the weekly averages and vitamins.
  expect(english).toEqual([
    '2026/03/05 Thu 08:07',
    ...['F', '34y', '166cm', '60kg', 'BMI 21.8', 'BMR 1307kcal', 'Goal 300kcal/d', 'AI Memory 1'],
    ...['7d avg cal 1800', '7d avg P 80g', 'Intake 0/2000 kcal', 'Protein 0.0g', 'Carbs 0.0g', 'Fat 0.0g'],
    ...['Fiber 0.0g', 'Water 0ml', 'Deficit -230 kcal', 'Steps 900', 'Sleep 7h30m', 'VitA 401μg'],
  ]);
  // A tag that is added or dropped in only one language makes the lengths differ.
  expect(buildVitalTags({ ...inputs, language: 'zh' })).toHaveLength(english.length);

  const expecting = { ...inputs.profile, reproductive_mode: 'pregnant' } as ProfileRow;
  // The tags are joined because `toContain` looks for a whole element in an array. "Goal" would
  // never equal "Goal 300kcal/d", and the check would pass even with the goal present.
  expect(buildVitalTags({ ...inputs, profile: expecting, language: 'en' }).join()).not.toContain('Goal');

  const output = { calorie_deficit: null, blood_glucose_latest: 171 } as DailyOutputRow;
  expect(buildVitalTags({ now, language: 'en', output })).toContain('Glucose 171 mg/dL');
  // 171 mg/dL divided by 18 is 9.5 mmol/L. Without a `glucoseUnit`, as in the line above, the
  // value stays in mg/dL.
  expect(buildVitalTags({ now, language: 'zh', output, glucoseUnit: 'mmol/L' })).toContain('血糖 9.5 mmol/L');
  const today = { intake_water_current: 473.2 } as DailyInputRow;
  // 473.2 ml divided by about 29.57 ml per ounce is 16.
  expect(buildVitalTags({ now, language: 'en', today, waterUnit: 'oz' })).toContain('Water 16oz');
});
