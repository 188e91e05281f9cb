/*
 * Tests the list of memories against the bench's database, and the prompt and the parsing of
 * replies without it. Both modules are loaded after the bench has started and merged into
 * `memory`. Each test gets a new user, so rows of earlier tests do not count and no table has to
 * be emptied. `know` writes rows past the list under test, and `stored` reads them back the same
 * way, so the expectations do not depend on what a list holds in its own store.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import type { ChatMessage } from '@/lib/ai-service/chat';

let bench: Bench;
let memory: typeof import('@/lib/memory/memories') & typeof import('@/lib/memory/extraction');
let user: string;

beforeAll(async () => {
  bench = await startBench();
  memory = { ...(await import('@/lib/memory/memories')), ...(await import('@/lib/memory/extraction')) };
});
afterAll(() => bench.close());
beforeEach(async () => {
  // `extract` logs its outcome, which would clutter the test output.
  vi.spyOn(console, 'log').mockReturnValue();
  user = await bench.signIn();
});
afterEach(() => {
  vi.restoreAllMocks();
  bench.clearFaults();
});

/**
 * The source also begins the content: `know(1)` stores "ai fact 1", and `know(1, 'goal')` stores
 * "goal fact 1".
 */
const know = (count: number, source = 'ai') =>
  bench.sql(
    `insert into public.ai_memories (user_id, content, content_display, category, source, confidence)
     select $1, $3 || ' fact ' || n, 'x', 'general', $3, 1 from generate_series(1, $2) n`,
    [user, count, source],
  );
const stored = () =>
  bench.sql<{ content: string; category: string; source: string; confidence: number }>(
    `select content, category, source, confidence::float from public.ai_memories where user_id = $1 order by id`,
    [user],
  );
/**
 * An answer follows each text, so three texts give six messages, of which the three from the user
 * count towards `LEAST_MESSAGES`.
 */
const said = (...texts: string[]): ChatMessage[] =>
  texts.flatMap((content) => [
    { role: 'user', content },
    { role: 'assistant', content: 'I see.' },
  ]);

describe('typed memories', () => {
  it('are added and deleted, and stand first', async () => {
    await know(1);
    const list = memory.createMemories(user);
    await list.loadMemories();
    expect(await list.addMemory('喜欢喝茶', '喜欢喝茶', 'dietary')).toBe(true);
    const [tea, other] = list.store.get().memories;
    expect(tea).toMatchObject({ content: '喜欢喝茶', source: 'manual', category: 'dietary', confidence: 1 });
    // The context follows the order of the store, where `insert` puts a new memory in front.
    expect(list.getMemoryContext()).toBe('- 喜欢喝茶\n- ai fact 1');
    expect(await list.removeMemory(other.id)).toBe(true);
    expect(await stored()).toHaveLength(1);
  });

  it('are refused beyond thirty, also before the list was read', async () => {
    // 29 facts and one goal make thirty, so the goal takes a place too. The new list has loaded
    // nothing and must read the server before it can refuse.
    await know(29);
    await know(1, 'goal');
    expect(await memory.createMemories(user).addMemory('one more', 'one more', 'general')).toBe(false);
    expect(await stored()).toHaveLength(30);
  });
});

describe('a finished conversation', () => {
  const talk = said('Hello', 'I am allergic to peanuts.', 'Thank you');

  it('leaves its lasting facts, once', async () => {
    const list = memory.createMemories(user);
    // Two messages from the user are one too few, so the call returns before it reads the list or
    // asks the AI.
    await list.extractMemoriesFromSession(said('I am allergic to peanuts.', 'Bye'), 'en');
    expect(await stored()).toEqual([]);
    // Two calls at the same time store the facts once.
    await Promise.all([1, 2].map(() => list.extractMemoriesFromSession(talk, 'en')));
    // The first call sets `extracting` before it waits for anything, so the second one returns at
    // once.
    expect(await stored()).toEqual([
      { content: 'Allergic to peanuts', category: 'health_condition', source: 'ai', confidence: 0.9 },
    ]);
    // Another screen, which has not loaded the list yet
    await memory.createMemories(user).extractMemoriesFromSession(talk, 'en');
    // The flag belongs to one list and cannot help here. The new list loads the stored fact first,
    // and `factsIn` then drops the same fact as a duplicate.
    expect(await stored()).toHaveLength(1);
  });

  it('leaves nothing while the known facts cannot be read, or without a free place', async () => {
    // With a failed read `extract` stops before it asks the AI, since facts it does not know of
    // could be stored twice.
    bench.fault({ method: 'GET', path: 'ai_memories', status: 500 });
    await memory.createMemories(user).extractMemoriesFromSession(talk, 'en');
    expect(await stored()).toEqual([]);
    bench.clearFaults();
    await know(30);
    await memory.createMemories(user).extractMemoriesFromSession(talk, 'en');
    expect(await stored()).toHaveLength(30);
  });
});

describe('the reply of the AI', () => {
  const fact = (content: string, more: object = {}) => ({
    content,
    content_display: content,
    category: 'dietary',
    ...more,
  });
  const facts = (items: unknown, places = 30) =>
    memory.factsIn(
      JSON.stringify(items),
      [{ content: 'drinks black coffee' }, { content: 'Runs on weekends' }],
      places,
    );

  it.each([
    ['in a fenced block', '```json\n[]\n```', []],
    ['without a list', '{"content": "Tea"}', null],
    ['in prose', 'Nothing to add.', null],
  ])('%s', (_, reply, expected) => {
    expect(memory.factsIn(reply, [], 30)).toEqual(expected);
  });

  it('is read with care', () => {
    // Three of the six items are dropped: the coffee shares 3 of 4 words with a known fact, one
    // has an empty display text, and 'Tea' is no object. Swimming shares 2 of 4 words with running
    // and stays. Its unknown category becomes 'general' and 1.4 becomes 1, while -0.2 becomes 0
    // and 0 counts as not given.
    expect(
      facts([
        fact('Drinks black coffee daily'),
        fact('Swims on weekends', { category: 'sleep', confidence: 1.4 }),
        fact('No text', { content_display: '' }),
        'Tea',
        fact('Likes tea', { confidence: -0.2 }),
        fact('Cooks at home', { confidence: 0 }),
      ]),
    ).toMatchObject([
      { content: 'Swims on weekends', category: 'general', confidence: 1 },
      { content: 'Likes tea', confidence: 0 },
      { content: 'Cooks at home', confidence: 0.8 },
    ]);
  });

  it('fills the free places, five at most', () => {
    // Seven single letters have no word in common with the known facts, so the limit alone decides
    // how many remain.
    const many = 'abcdefg'.split('').map((letter) => fact(letter));
    expect(facts(many)).toHaveLength(5);
    expect(facts(many, 3)?.map(({ content }) => content)).toEqual(['a', 'b', 'c']);
    expect(facts(many, -1)).toEqual([]);
  });
});

it('tells the AI what is known already, and only the beginning of long messages', () => {
  const known = [
    { content: 'Lose 5 kg', source: 'goal' as const },
    { content: 'Likes tea', source: 'ai' as const },
  ];
  const prompt = memory.extractionPrompt([{ role: 'user', content: 'x'.repeat(800) }], known, 'zh');
  expect(prompt).toContain(
    'anything similar):\nLose 5 kg\n\nExisting extracted memories (do NOT duplicate these):\nLikes tea\n',
  );
  // The line break right after the 500th letter shows that the other 300 were cut off.
  expect(prompt).toContain(`\nUser: ${'x'.repeat(500)}\n\nReturn ONLY`);
  expect(prompt).toContain('"content_display":"中文事实描述"');
  // `[^]*` also matches line breaks, so one pattern finds the substitute texts of both empty
  // sections.
  expect(memory.extractionPrompt([], [], 'en')).toMatch(
    /tracked separately in their profile\)[^]*\n\(none\)\n/,
  );
});
