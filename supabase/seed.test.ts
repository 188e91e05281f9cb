/*
 * Compares what the seeds put into a fresh database with the app's constants and with the lists
 * written here. One database serves all tests, which only read from it. When a nutrient, a prompt
 * or a default voice changes on one side, the test fails until the other side follows.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { OwnedDb } from '@/backend/database/db';
import { openPrepared } from '@/backend/database/prepare';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';

let db: OwnedDb;
beforeAll(async () => {
  db = await openPrepared(null);
});
afterAll(() => db.close());

const rows = <Row = Record<string, unknown>>(text: string) => db.admin((sql) => sql<Row>(text));

it('publishes the rules that the app has built in', async () => {
  expect(await rows('select version, rules from public.app_nutrition_rules')).toEqual([
    { version: DEFAULT_NUTRITION_RULES.version, rules: DEFAULT_NUTRITION_RULES },
  ]);
});

it('gives a new day the targets of the nutrient table', async () => {
  // A default is stored as the text of an expression, so the cast works only while these defaults
  // are plain numbers.
  const columns = await rows<{ name: string; value: number }>(
    `select column_name as name, column_default::float8 as value from information_schema.columns
     where table_name = 'daily_input' and column_name like 'intake%target'`,
  );
  const targets = NUTRITION_METRICS.map(({ key, defaultTarget }) => [
    key === 'gi' ? 'intake_avg_gi_target' : `intake_${key}_target`,
    defaultTarget,
  ]);
  // As objects the two sides may differ in order, but a column or a nutrient that only one of them
  // has still fails.
  expect(Object.fromEntries(columns.map(({ name, value }) => [name, value]))).toEqual(
    Object.fromEntries(targets),
  );
});

it('asks the AI for every nutrient in the unit in which the app reads it', async () => {
  const units: Record<string, RegExp> = {
    kcal: /（千卡）|\(kcal\)/,
    g: /（克）|\(g\)/,
    ml: /（毫升）|\(ml\)/,
    mg: /（毫克）|\(mg\)/,
    μg: /（微克）|\(µg\)/,
    '': /（0 到 100）|\(0 to 100\)/,
  };
  const prompts = await rows<{ content: string }>(
    `select content from public.system_prompts where key = 'quick_food_image'`,
  );
  // One for each language; a pattern above accepts either wording.
  expect(prompts).toHaveLength(2);
  for (const { content } of prompts) {
    for (const { key, unit } of NUTRITION_METRICS) {
      // The prompt uses another name for carbs. The underscore counts as part of a word, so
      // `\bcarbs\b` would not be found inside `net_carbs`.
      const name = key === 'carbs' ? 'net_carbs' : key;
      // In the prompt the unit follows the list of names that it belongs to.
      const behind = new RegExp(`\\b${name}\\b[^（(]*([（(][^）)]*[）)])`).exec(content)?.[1];
      // The expression takes the first bracket after the name: in `protein, fat (g)` both names
      // get `(g)`. If the name or the bracket is missing, `behind` is undefined and the match
      // fails, with the name in the message.
      expect(behind, name).toMatch(units[unit]);
    }
  }
});

it('asks the AI for help first in an emergency, in each prompt that gives advice', async () => {
  const careful = await rows<{ key: string }>(
    `select key from public.system_prompts where content like '%local emergency number%' or content like '%当地急救电话%'
     order by key`,
  );
  const advising = ['evaluation', 'quick_food_image', 'ravo', 'safety', 'supplement'];
  // Each key is expected twice, once per language, and `advising` must be in alphabetical order
  // like the query.
  expect(careful.map(({ key }) => key)).toEqual(advising.flatMap((key) => [key, key]));
  // All these prompts end with the same text, `safety`. It is also used alone, for the review of a meal.
  const [{ same }] = await rows<{ same: boolean }>(
    `select bool_and(prompt.content like '%' || safety.content) as same
     from public.system_prompts prompt join public.system_prompts safety using (locale)
     where safety.key = 'safety' and prompt.key in ('evaluation', 'quick_food_image', 'ravo', 'supplement')`,
  );
  // `bool_and` over no rows is null, so this also fails if the join finds nothing.
  expect(same).toBe(true);
});

it('has each text in both languages', async () => {
  // A prompt with empty content is left out, so its language is then missing from `locales`.
  const prompts = await rows<{ key: string; locales: string[] }>(
    `select key, array_agg(locale order by locale) as locales from public.system_prompts
     where content <> '' group by key order by key`,
  );
  expect(prompts).toEqual(
    [
      'evaluation',
      'food_recognition_step1',
      'quick_food_image',
      'ravo',
      'ravo_meal_recorded',
      'safety',
      'supplement',
      'tts_reminder_prefix',
    ].map((key) => ({ key, locales: ['en', 'zh'] })),
  );
  for (const table of ['nutrition_tips', 'ravo_topics']) {
    const texts = await rows<{ zh: string; en: string }>(`select zh, en from public.${table} where enabled`);
    expect(texts.length, table).toBeGreaterThan(0);
    expect(texts.filter(({ zh, en }) => !zh || !en)).toEqual([]);
    expect(await rows(`select version from public.${table}_meta where id = 1`)).toHaveLength(1);
  }
});

it('offers the default voice of each language first', async () => {
  const voices = await rows<{ id: string; lang: string }>(
    'select id, lang from public.tts_voices where enabled order by sort',
  );
  // Relies on the order by `sort`: `find` returns the first voice of the language.
  const first = (language: string) => voices.find(({ lang }) => lang === language)?.id;
  expect([first('zh'), first('en')]).toEqual(['v_cosy_f', 'v_cosy_en_emma']);
  // The app also requests these two voices by their ids.
  expect(voices.map(({ id }) => id)).toEqual(expect.arrayContaining(['v_edge_xx', 'v_edge_en_f']));
});
