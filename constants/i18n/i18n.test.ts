/*
 * Checks that the Chinese and English text tables stay in step, and pins down how the lookup and
 * formatting helpers treat odd input. Both tables are flattened once into pairs of path and text,
 * which the first tests compare. Most checks collect the offending paths and compare that list
 * with the known exceptions, so a failure names the texts to look at.
 */
import { describe, expect, it } from 'vitest';

import { fmt, formatReadTime, getI18n } from '@/constants/i18n';
import { account } from './zh/account';
import { common } from './zh/common';
import { food } from './zh/food';
import { health } from './zh/health';
import { misc } from './zh/misc';

/** Every text of a table by its path, in order: "homeTour.steps.goal.title". */
function flatten(value: unknown, path = ''): [string, string][] {
  if (typeof value === 'string') return [[path, value]];
  // A text function is called with a placeholder as its argument, so that its result can be
  // compared like a plain template.
  if (typeof value === 'function') return [[path, String(value('{time}'))]];
  // Arrays pass through here too, with the index as key, which gives paths such as
  // "foodDB.0.unit".
  return Object.entries(value as object).flatMap(([key, inner]) =>
    flatten(inner, path ? `${path}.${key}` : key),
  );
}
/**
 * Sorted, because word order may differ between the languages.
 */
const placeholders = (text: string) => text.match(/\{\w+\}/g)?.sort() ?? [];

const zh = flatten(getI18n('zh'));
const en = new Map(flatten(getI18n('en')));

describe('the two tables', () => {
  it('carry the same members in the same order', () => {
    expect([...en.keys()]).toEqual(zh.map(([key]) => key));
  });

  it('name no member in two areas', () => {
    // getI18n spreads the areas into one object, where a repeated name would silently replace the
    // earlier text.
    const names = [common, account, food, health, misc].flatMap((part) => Object.keys(part));
    expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
  });

  it('ask for the same values in both languages', () => {
    // `en.get(key)!` relies on equal paths in both tables, which the first test checks.
    const differing = zh
      .filter(([key, text]) => String(placeholders(text)) !== String(placeholders(en.get(key)!)))
      .map(([key]) => key);
    expect(differing).toEqual(['foodEquivFormat']); // English has no counting unit
    const repeated = zh.filter(([, text]) => new Set(placeholders(text)).size < placeholders(text).length);
    expect(repeated).toEqual([]);
  });

  it('have no empty text but the Chinese counters that English lacks', () => {
    expect(zh.filter(([, text]) => !text)).toEqual([]);
    const empty = [...en].filter(([, text]) => !text).map(([key]) => key);
    expect(empty.filter((key) => !/^foodDB\.\d+\.unit$/.test(key))).toEqual(['yearSuffix']);
  });

  it('hold English only on the English side', () => {
    // The range covers Chinese characters but not full-width punctuation.
    const chinese = [...en].filter(([, text]) => /[\u3400-\u9fff]/.test(text)).map(([key]) => key);
    expect(chinese).toEqual(['loginLangToggle']);
  });

  it('keep the blanks and breaks that the screens rely on', () => {
    const t = getI18n('en');
    expect(t.greeting).toBe('Hello, ');
    expect(t.tdeeInfoExerciseSplitWorkoutOnly).toMatch(/^ {2}\S/);
    expect(t.mealNutrientRow).toBe('Protein {p}g  Carbs {c}g  Fat {f}g');
    expect(t.cameraTips.split('\n')).toHaveLength(4);
    // An opening line, one blank line, then exactly three bullets with no line break after the
    // last.
    expect(t.supplementInfoBody).toMatch(/^[^\n]+\n(\n• .+){3}$/);
    expect(t.cameraTips.split('\n')[3]).toContain('{{pencil}}');
    expect(t.ravoClosePromptBody('04:59')).toBe(
      '04:59 remaining. Keep to resume before it expires; end will clear it now.',
    );
  });
});

it.each([
  ['en', 'Home'],
  ['zh', '首页'],
  ['system', '首页'],
  ['en-US', '首页'],
  [undefined, '首页'],
])('getI18n(%s) gives the table with %s', (locale, home) => {
  expect(getI18n(locale).tabHome).toBe(home);
});

// Values are filled in one after another, so a value that contains "{b}" is filled only if `b`
// comes later. "$&" must stay literal, which a plain `replace` would not ensure.
it.each([
  ['已超 {n} {unit}', { n: 12.5, unit: 'g' }, '已超 12.5 g'],
  ['{n} 步', {}, '{n} 步'],
  ['{a}{a}', { a: 1 }, '11'],
  ['{a}', { a: '{b}', b: 'x' }, 'x'],
  ['{a}', { b: 'x', a: '{b}' }, '{b}'],
  ['{name}!', { name: '$& $1' }, '$& $1!'],
] as [string, Record<string, string | number>, string][])('fmt(%j, %j)', (template, values, text) => {
  expect(fmt(template, values)).toBe(text);
});

// The first run of digits is kept as text, so "05" keeps its zero. Empty, 0 and null give an empty
// text.
it.each([
  ['8 minutes', 'en', false, '8 min read'],
  [12, 'zh', true, '12 分钟观看'],
  ['soon', 'en', false, 'soon'],
  ['05', 'en', false, '05 min read'],
  ['', 'en', false, ''],
  [0, 'zh', false, ''],
  [null, 'zh', false, ''],
] as const)('formatReadTime(%j, %s, %s)', (value, locale, video, text) => {
  expect(formatReadTime(value, locale, video)).toBe(text);
});
