/*
 * Runs the record-keeping functions of the AI service against a test bench with a database. Rows
 * go in partly through the service and partly by plain SQL. The checks then look at what the
 * service returns or at what the tables hold. Each test works as a freshly signed-in user at a
 * fixed time, so rows left by earlier tests do not show up in queries by user. Several tests make
 * chosen requests fail or arrive late, to pin down what must survive that.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import type { ProfileRow } from '@/lib/tables/profile-row';

let bench: Bench;
let ai: typeof import('@/lib/ai-service');
let user: string;

// The service is loaded here, once the bench has started. The `typeof import` above supplies only
// its type and loads nothing.
beforeAll(async () => {
  bench = await startBench();
  ai = await import('@/lib/ai-service');
});
afterAll(() => bench.close());

beforeEach(async () => {
  // Only `Date` is faked. Real timers keep running, which the test with a delayed write needs for
  // its `setTimeout`. The time has no zone and so is local. At noon, the local and the UTC date
  // agree in nearly all time zones.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-05T12:00:00') });
  user = await bench.signIn();
});
afterEach(() => {
  bench.clearFaults();
  vi.useRealTimers();
});

/**
 * Adds a row for the current user by SQL, past the service. Values are bound, but the table and
 * column names become part of the statement, so they must be literal names from the tests.
 */
const insert = (table: string, row: Record<string, unknown>) => {
  const names = Object.keys(row);
  // `$1` is the user, so the row's own values start at `$2`: a date and a step count give `$2,$3`.
  // `Object.keys` and `Object.values` share one order, which keeps names and values paired.
  const marks = names.map((_, i) => `$${i + 2}`).join();
  return bench.sql(`insert into public.${table} (user_id, ${names.join()}) values ($1, ${marks})`, [
    user,
    ...Object.values(row),
  ]);
};

describe('the memory of profile and goal', () => {
  const profile = {
    gender: 'female',
    reproductive_mode: 'pregnant',
    due_date: '2027-06-13',
    fetus_count: 2,
    health_conditions: ['gout', 'new_disease'],
    dietary_restrictions: ['vegan', 'halal'],
  } as Partial<ProfileRow> as ProfileRow;
  // Of these fields only the type reaches the texts below, and it appears there as "maintain". The
  // target weight of 0 and the fasting hours must not show up.
  const goal = {
    goal_type: 'cellular_repair',
    fasting_protocol: '16:8',
    eating_start: '12:00',
    target_weight: 0,
  };
  // Reads active rows only. A replaced memory that stayed active would appear as a second element
  // and fail the comparisons.
  const stored = () =>
    bench.sql<{ id: number; content: string; content_display: string }>(
      'select id, content, content_display from public.ai_memories where user_id = $1 and is_active',
      [user],
    );

  it('tells the AI in English and the user in a table', async () => {
    await insert('user_goals', goal);
    await ai.syncStaticMemory(user, profile, 'en');
    const [memory] = await stored();
    // The due date is 100 days away. Counted back from 280 days, this is day 180, or 25 weeks and
    // 5 days, hence week 26. The condition that the app does not know must still be passed on.
    expect(memory.content.split('\n')).toEqual([
      expect.stringMatching(
        /^Status: PREGNANT \(week 26, 2nd trimester, due 2027-06-13\), twins\. DIETARY .*new_disease/,
      ),
      'Dietary restrictions: vegan, halal',
      'Active goal: type maintain',
    ]);
    expect(memory.content_display.split('\n')).toEqual([
      'Conditions|Gout, new_disease',
      'Dietary|Vegan, Halal',
      'Status|Pregnant',
      'Due date|2027-06-13',
      'Gestation|Week 26 (2nd trimester)',
      'Fetus count|Twins',
      'Goal|Maintain & Optimize',
    ]);
  });

  it('is replaced when something changed, and written once otherwise', async () => {
    await ai.syncStaticMemory(user, profile, 'en');
    const [first] = await stored();
    await ai.syncStaticMemory(user, profile, 'en');
    // The comparison includes the id, so deleting the row and writing an equal one would fail here
    // too.
    expect(await stored()).toEqual([first]);
    await ai.syncStaticMemory(user, profile, 'zh');
    // The language alone counts as a change: the English content stays the same while the text for
    // the user is written anew. The id may differ.
    expect(await stored()).toEqual([
      {
        id: expect.any(Number),
        content: first.content,
        content_display: expect.stringContaining('孕周|第 26 周'),
      },
    ]);
  });

  it('survives whatever read or write fails', async () => {
    await insert('user_goals', goal);
    await ai.syncStaticMemory(user, profile, 'en');
    const before = await stored();
    for (const fault of [
      { method: 'GET', path: 'user_goals' },
      { method: 'GET', path: 'ai_memories' },
      { method: 'POST', path: 'ai_memories' },
    ]) {
      bench.fault({ ...fault, status: 500 });
      // A third fetus makes a new text due, so an unchanged row is the result of the fault and not
      // of equal content. With the failing POST, the old memory must still be active, so it may
      // not be removed before its successor is stored.
      await ai.syncStaticMemory(user, { ...profile, fetus_count: 3 }, 'en');
      expect(await stored()).toEqual(before);
      bench.clearFaults();
    }
  });
});

describe('days of activity', () => {
  const past = async (date: string) =>
    (
      await bench.sql('select * from public.daily_output_history where user_id = $1 and date = $2', [
        user,
        date,
      ])
    )[0];

  it('with different fields are archived together, each keeping what it knew', async () => {
    await insert('daily_output_history', { date: '2027-03-01', sleep_total_minutes: 420 });
    const rows = [
      { user_id: user, date: '2027-03-01', steps_count: 1000, sleep_total_minutes: null },
      { user_id: user, date: '2027-03-02', steps_count: 2000, heart_rate_avg: 70 },
    ];
    // The two rows have different keys. The null for sleep in the first must not erase the 420
    // minutes already archived, and the second day has no archived row yet.
    expect(await ai.batchArchiveDailyOutput(rows)).toEqual({ success: true });
    expect(await past('2027-03-01')).toMatchObject({ steps_count: 1000, sleep_total_minutes: 420 });
    expect(await past('2027-03-02')).toMatchObject({ heart_rate_avg: 70 });
    bench.fault({ path: 'daily_output_history', status: 500 });
    expect(await ai.batchArchiveDailyOutput(rows)).toMatchObject({ success: false });
  });

  it('in both tables are merged, the live weight winning', async () => {
    await insert('daily_output_history', { date: '2027-03-03', steps_count: 500, body_weight: 60 });
    await insert('daily_output', { date: '2027-03-03', steps_count: 9, body_weight: 61, hrv_avg: 40 });
    // The balance was computed without the day's meals, so this is no real deficit.
    await insert('daily_output', {
      date: '2027-03-04',
      steps_count: 7,
      tdee_total: 2100,
      calorie_deficit: 2100,
    });
    await insert('daily_output', { date: '2027-03-05', steps_count: 1, body_weight: 62 });
    // For March 3, the archive wins with 500 steps over 9, the live table wins with a weight of 61
    // over 60, and the heart rate variability comes from the only table that has it. Today's row
    // is left out, as `toMatchObject` also compares the length of arrays.
    expect(await ai.getRecentOutputHistory(user, 7)).toMatchObject({
      success: true,
      data: [
        { date: '2027-03-04', steps_count: 7, tdee_total: 2100, calorie_deficit: null },
        { date: '2027-03-03', steps_count: 500, body_weight: 61, hrv_avg: 40 },
      ],
    });
    // Unlike the history above, this series runs from old to new and includes today. March 4 has
    // no weight and gets no entry.
    expect((await ai.getBodyWeightSeries(user, 7)).data).toEqual([
      { date: '2027-03-03', weight: 61 },
      { date: '2027-03-05', weight: 62 },
    ]);
  });

  it('take the weight of today, whether they exist yet or not', async () => {
    // A weight of 0 is refused. The next call finds no row for today, and the last one finds a row
    // whose 300 steps it must leave alone.
    expect(await ai.recordTodayWeight(user, 0)).toBe(false);
    expect(await ai.recordTodayWeight(user, 60.5)).toBe(true);
    await ai.upsertTodayOutput(user, { steps_count: 300 });
    expect(await ai.recordTodayWeight(user, 60.2)).toBe(true);
    expect(await ai.getTodayOutput(user)).toMatchObject({ data: { steps_count: 300, body_weight: 60.2 } });
  });

  it('keep the steps that arrive while the first weight of the day is noted', async () => {
    // The delay of 300 ms leaves a gap in which the steps arrive after about 100 ms. By then the
    // request for the weight is under way, so it must cope with a row that was not there when it
    // began.
    bench.fault({ method: 'POST', path: 'daily_output?', delayMs: 300 });
    const noted = ai.recordTodayWeight(user, 60);
    await new Promise((resolve) => setTimeout(resolve, 100));
    await insert('daily_output', { date: '2027-03-05', steps_count: 4000 });
    expect(await noted).toBe(true);
    expect(await ai.getTodayOutput(user)).toMatchObject({ data: { steps_count: 4000, body_weight: 60 } });
  });
});

it('the chat history holds the newest visible messages, oldest first', async () => {
  const session = '7b0e3f1c-0000-4000-8000-000000000001';
  for (let i = 1; i <= 4; i++) await ai.saveChatMessage(user, 'user', `message ${i}`, session);
  const reply = await ai.saveChatMessage(user, 'assistant', 'hidden', session, '', null, true);
  // All five messages get the same time, so time alone cannot order them. The checks below
  // therefore cover the number of messages and the hidden one, not their order.
  await bench.sql(`update public.ravo_chat_history set created_at = $2 where user_id = $1`, [
    user,
    new Date(),
  ]);
  // Yields false when the history cannot be read, so a failed call cannot pass for an empty list.
  const contents = async () => {
    const history = await ai.getChatHistory(user, 3);
    return history.success && history.data.map(({ content }) => content);
  };
  expect(await contents()).toHaveLength(3);
  expect(await contents()).not.toContain('hidden');
  if (!reply.success || !reply.messageId) throw new Error('no id');
  expect(await ai.updateChatMessageFoodRecorded(reply.messageId)).toEqual({ success: true });
  expect(
    await bench.sql('select food_recorded, image_path from public.ravo_chat_history where id = $1', [
      reply.messageId,
    ]),
  ).toEqual([{ food_recorded: 1, image_path: null }]);
  await ai.hideSessionMessages(user, session);
  expect(await contents()).toEqual([]);
});

it('the AI hears what was eaten lately, day by day', async () => {
  // `more` is spread last and can replace the default source.
  const meal = (date: string, food_name: string, calories: number, more: object = {}) =>
    insert('meal_records', { date, food_name, calories, source: 'ai_chat', ...more });
  await meal('2027-03-05', 'Rice', 232.4, { meal_type: 'lunch' });
  await meal('2027-03-05', 'Latte', 120, { source: 'quick_coffee' });
  await meal('2027-03-05', 'Water', 0, { source: 'quick_water' });
  await meal('2027-03-04', 'Tea', 0, { meal_type: 'afternoon_tea' });
  await meal('2027-03-02', 'Soup', 90);
  // Calories are rounded, 232.4 to 232, and left out when they are 0, as for the tea. Quick coffee
  // gets a label from its source, while quick water is dropped. The soup has no meal type and so
  // no label, and March 3 without meals gets no line.
  expect(await ai.getRecentMealsContext(user, 7, 'en')).toBe(
    'Today (2027-03-05): lunch Rice ~232kcal · coffee Latte ~120kcal\n' +
      'Yesterday (2027-03-04): afternoon_tea Tea\n' +
      '3 days ago (2027-03-02): Soup ~90kcal',
  );
  // One day means today alone.
  expect(await ai.getRecentMealsContext(user, 1, 'zh')).toBe(
    '今天(2027-03-05): 午餐 Rice ~232kcal · 咖啡 Latte ~120kcal',
  );
});

it('a review of a meal hears of the goal, the intake and the meals of today, or of what can be read', async () => {
  const { MealReviewContext } = await import('@/lib/ai-context/meal-review-context');
  // Builds a new context for each check, so that no earlier read is reused from the same object.
  const context = () => new MealReviewContext({ userId: user, locale: 'en' }).build();
  expect(await context()).toBe('');
  const memory = { category: 'general', confidence: 1 };
  await insert('ai_memories', { ...memory, source: 'goal', content: 'Lose 5 kg' });
  await insert('ai_memories', { ...memory, source: 'manual', content: 'Likes tea' });
  await insert('meal_records', { date: '2027-03-05', food_name: 'Rice', calories: 230, source: 'ai_chat' });
  await insert('meal_records', { date: '2027-03-04', food_name: 'Soup', source: 'ai_chat' });
  await ai.createTodayNutrition(user);
  expect(await context()).toMatch(
    /^\[User Goal & Conditions\]\nLose 5 kg\n\nUser's today intake:\n[^]+\n\n\[Today's Meals\]\nToday \(2027-03-05\): Rice ~230kcal$/,
  );
  // An allergy that the AI noted in a conversation
  await insert('ai_memories', {
    source: 'ai',
    confidence: 0.9,
    category: 'health_condition',
    content: 'Allergic to milk',
  });
  // Memories typed by the user or noted by the AI appear only on request. The app's own summary is
  // there in both cases, under its own heading.
  const told = new MealReviewContext({ userId: user, locale: 'en', withMemories: true });
  expect(await told.build()).toContain(
    'Lose 5 kg\n\n[User Memory — Long-term facts]\n- Likes tea\n- Allergic to milk\n\nUser',
  );
  expect(await context()).not.toContain('milk');
  bench.fault({ path: 'daily_input', status: 500, times: 2 });
  bench.fault({ path: 'ai_memories', status: 500, times: 2 });
  // With intake and memories unreadable, their sections vanish along with their headings, and the
  // text starts directly with the meals.
  expect(await context()).toMatch(/^\[Today's Meals\].*\n.*Rice ~230kcal$/);

  // An allergy from the profile is included even when the memories cannot be read.
  bench.fault({ path: 'ai_memories', status: 500 });
  const profile = { dietary_restrictions: ['nut_allergy'] } as ProfileRow;
  expect(await new MealReviewContext({ userId: user, locale: 'en', profile }).build()).toMatch(
    /^\[User Goal & Conditions\]\nDietary restrictions: nut_allergy\n/,
  );
});

it('the newest active goal counts', async () => {
  expect(await ai.getActiveGoal(user)).toEqual({ success: false, data: null });
  // The first two goals name no status and must count as active by default. The third is the
  // newest but has ended, so the one from February wins over the one from January.
  await insert('user_goals', { goal_type: 'maintain', created_at: '2027-01-01' });
  await insert('user_goals', { goal_type: 'flexible_loss', created_at: '2027-02-01' });
  await insert('user_goals', { goal_type: 'maintain', created_at: '2027-03-01', status: 'ended' });
  expect(await ai.getActiveGoal(user)).toMatchObject({ data: { goal_type: 'flexible_loss' } });
});

it('the text of the day names 49 nutrients and what is left of the budgets', async () => {
  const day = await ai.createTodayNutrition(user);
  if (!day.success) throw new Error(day.error);
  // The changed figures cover three edge cases: 2100 of 2000 kcal leaves 0 and not -100, 60 - 48.7
  // must read 11.3 without a floating-point tail, and a missing copper target falls back to 900.
  const text = formatNutritionContext({
    ...day.data,
    intake_calories_current: 2100,
    intake_protein_current: 48.7,
    intake_copper_target: null,
  });
  const lines = text.split('\n');
  // One heading and 49 nutrients.
  expect(lines).toHaveLength(50);
  expect(lines.slice(0, 3)).toEqual([
    "User's today intake:",
    '- Calories: 2100/2000 kcal (remaining 0)',
    '- Protein: 48.7/60g (remaining 11.3g)',
  ]);
  expect(lines).toContain('- Avg GI: 0/55');
  expect(lines).toContain('- Copper: 0/900μg');
  expect(lines).toContain('- Alcohol: 0/0g (should be 0 if pregnant/breastfeeding)');
});
