/*
 * Runs the AI context builder against the test bench and checks the texts it builds, the tables it
 * requests and when the cache answers instead. Before each test a user signs in, the date is
 * frozen and `fetch` is watched. `asked` turns the recorded requests into table names and empties
 * the record, so a bare call just discards what came before. The cache is shared between builders,
 * so a new builder still finds what an earlier one has read.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import type { AIContextInput } from '@/lib/ai-context/builder';

let bench: Bench;
let modules: typeof import('@/lib/ai-context/builder') &
  typeof import('@/lib/ai-service') &
  typeof import('@/lib/tab-events');
let user: string;
let requests: { mock: { calls: unknown[][] } };

beforeAll(async () => {
  bench = await startBench();
  modules = {
    ...(await import('@/lib/ai-context/builder')),
    ...(await import('@/lib/ai-service')),
    ...(await import('@/lib/tab-events')),
  };
});
afterAll(() => bench.close());

beforeEach(async () => {
  // Only `Date` is faked, so real requests and timers go on while the tests move the clock by
  // hand.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-05T12:00:00') });
  user = await bench.signIn({ gender: 'female', height: 165 });
  // The spy passes requests on and only records them. It starts after the sign-in, whose requests
  // would otherwise be counted.
  requests = vi.spyOn(globalThis, 'fetch');
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  bench.clearFaults();
});

const builder = (more: Partial<AIContextInput> = {}) =>
  new modules.AIContextBuilder({ userId: user, locale: 'en', ...more });

/** The tables that were requested since the last call */
function asked(): string[] {
  // A request to any other address becomes an empty name and stays in the list, so an empty list
  // means no request at all.
  const tables = requests.mock.calls.map(([url]) => /rest\/v1\/(\w+)/.exec(String(url))?.[1] ?? '');
  requests.mock.calls.length = 0;
  return [...new Set(tables)].sort();
}

const memory = (content: string) =>
  bench.sql(
    `insert into public.ai_memories (user_id, content, category, source, confidence) values ($1, $2, 'general', 'ai', 1)`,
    [user, content],
  );

it('puts all that is known beneath headings, in their order', async () => {
  await memory('Runs on weekends');
  await modules.createTodayNutrition(user);
  await bench.sql(
    `insert into public.meal_records (user_id, date, food_name, calories, source) values ($1, '2027-03-05', 'Rice', 230, 'ai_chat'), ($1, '2027-03-05', 'Slow jogging', 90, 'slow_jogging')`,
    [user],
  );
  const { raw, systemSuffix } = await builder().build();
  // Neighbouring sections must be exactly one blank line apart, so the jogging row would break the
  // match if it were listed as a meal. Only the intake is matched loosely, which is why the health
  // and trend texts are checked separately below.
  expect(systemSuffix).toMatch(
    new RegExp(
      [
        '^',
        '\\[User Profile\\]\nUser profile: Gender: female. Height: 165 cm.',
        '\\[User Memory — Long-term facts\\]\n- Runs on weekends',
        '\\[Recent Meals — last 7 days, today first\\]\nToday \\(2027-03-05\\): Rice ~230kcal',
        "User's today intake:\n- Calories[^]+",
        '\\[Current Time\\]\n3/5/2027 Friday 12:00 PM$',
      ].join('\n\n'),
    ),
  );
  expect(raw.nutrition).toMatch(/^User's today intake/);
  expect(raw.health + raw.trend + raw.healthTrend + raw.supplements).toBe('');
});

it('reads nothing for what is given, be it empty, or not wanted', async () => {
  await builder().build();
  expect(asked()).toHaveLength(8);
  // Only undefined leads to a read, so null and empty texts count as given. The cache is off
  // because the build above has just filled it for this user.
  const given = { profile: null, healthContext: '', memoryContext: null, cacheTtlMs: 0 };
  const { raw, parts } = await builder(given).build({ nutrition: false, time: false });
  expect(asked()).toEqual([
    'daily_input_history',
    'daily_output',
    'daily_output_history',
    'meal_records',
    'user_supplements',
  ]);
  expect([raw.profile, raw.health, raw.memory, parts.nutrition, parts.time].join('')).toBe('');
  // Without a user, `read` returns an empty text before it reaches the cache or a table.
  await builder({ userId: null }).build();
  expect(asked()).toEqual([]);
});

it('keeps what it read for a minute, each language and user by itself, until something is logged', async () => {
  await builder().build();
  asked();
  vi.setSystemTime(Date.now() + 59_000);
  expect((await builder().build()).parts.time).toContain('12:00 PM');
  expect(asked()).toEqual([]);
  // Only the key of the meals contains the language, so the other sections still come from the
  // cache.
  await builder({ locale: 'zh' }).build();
  expect(asked()).toEqual(['meal_records']);

  // Now 61 seconds have passed since the first build, just over the default of 60.
  vi.setSystemTime(Date.now() + 2000);
  await builder().build();
  expect(asked()).toContain('profiles');

  // Past days and memories have not changed, so they stay in the cache.
  modules.emitAppEvent(modules.APP_EVENT_MEALS_CHANGED);
  await builder().build();
  // The clock has not moved since the last build, so it is the event that made these texts out of
  // date.
  expect(asked()).toEqual(['daily_input', 'meal_records']);

  // On a new day, all texts are out of date.
  modules.emitAppEvent(modules.APP_EVENT_DAY_CHANGED);
  await builder().build();
  expect(asked()).toContain('daily_input_history');
});

it('keeps no answer that was asked for before the user left', async () => {
  // Not awaited, so that the cache is cleared while the reads are still under way.
  const late = builder().build();
  modules.AIContextBuilder.clearAll();
  await late;
  asked();
  await builder().build();
  // The user and the time are the same, so a late answer that had been stored would have made this
  // request unnecessary.
  expect(asked()).toContain('profiles');
});
