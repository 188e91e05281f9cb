/*
 * Checks how nutrition tips and system prompts are fetched, kept in `kv` and read back when the
 * server or the stored data fails. A fake `fetch` answers from `answers` and notes each request in
 * `requests`, so a test can check both what was kept and how many requests that took. Each test
 * begins with an empty store and a server that fails every request, and first sets what the phone
 * and the server hold.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { fetchPromptDirectly, getSystemPrompt, initPromptCache } from '@/lib/ai-service/system-prompts';
import { kv } from '@/lib/kv';
import {
  getCachedTips,
  getLocalTipsInfo,
  fetchServerTipsVersion,
  syncNutritionTips,
} from '@/lib/nutrition/tips';

/** The server's answers by the beginning of "table?query". All other requests fail. */
let answers: Record<string, unknown>;
/**
 * Holds failed requests too, so a count covers every attempt, answered or not.
 */
let requests: string[];

beforeEach(() => {
  [answers, requests] = [{}, []];
  for (const key of kv.keys()) kv.remove(key);
  for (const method of ['log', 'warn'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  vi.stubGlobal('fetch', async (url: string) => {
    const request = decodeURIComponent(url.split('/rest/v1/')[1]);
    requests.push(request);
    // The first key that fits wins, so no key may also begin a request meant for another. The
    // question mark in `nutrition_tips?` keeps it from answering for `nutrition_tips_meta`.
    const known = Object.keys(answers).find((start) => request.startsWith(start));
    return known ? Response.json(answers[known]) : Response.json({ message: 'down' }, { status: 500 });
  });
});
afterEach(() => {
  // `restoreAllMocks` puts back the console, but a stubbed global needs its own call.
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

describe('tips', () => {
  const tip = { zh: '多喝水', en: 'Drink water' };

  it('are fetched again only for another version, or when none are here', async () => {
    answers = { nutrition_tips_meta: { version: 7 }, 'nutrition_tips?': [{ ...tip, sort_order: 1 }] };
    expect(await syncNutritionTips()).toEqual([tip]);
    expect(getLocalTipsInfo()).toEqual({ version: 7, count: 1 });
    await syncNutritionTips();
    // The first sync asks for the version and the list, the second only for the version: 2 + 1 =
    // 3.
    expect(requests).toHaveLength(3);
    // Version 7 is still stored and equals the server's, so only the missing list can cause the
    // new fetch.
    kv.remove('nutrition_tips_cache');
    expect(await syncNutritionTips()).toEqual([tip]);
    expect(await fetchServerTipsVersion()).toBe(7);
  });

  it.each([
    ['an empty list', { nutrition_tips_meta: { version: 8 }, 'nutrition_tips?': [] }],
    ['no list', { nutrition_tips_meta: { version: 8 } }],
    ['no server', {}],
  ])('stay as they are with %s', async (_, server) => {
    // The phone holds version 7 while the server offers 8 or nothing. The number must stay 7 along
    // with the old list: with 8 stored, the next sync would see no difference and keep the old
    // tips.
    kv.setJson('nutrition_tips_cache', [tip]);
    kv.set('nutrition_tips_version', '7');
    answers = server;
    expect(await syncNutritionTips()).toEqual([tip]);
    expect(getLocalTipsInfo()).toEqual({ version: 7, count: 1 });
  });

  it('are none on a device that holds nothing readable', () => {
    // Valid JSON, but not a list, so it counts as no tips.
    kv.set('nutrition_tips_cache', '{"a":1}');
    expect(getCachedTips()).toEqual([]);
    expect(getLocalTipsInfo()).toEqual({ version: null, count: 0 });
  });
});

describe('prompts', () => {
  // `ravo` has version 2 on both sides and is left out of the second request. `supplement` has a
  // text but no stored version, so it is asked for again, and its empty answer must not replace
  // "works".
  it('are fetched where the version changed, past a language that fails', async () => {
    kv.set('system_prompt_v_ravo_en', '2');
    kv.set('system_prompt_c_supplement_en', 'works');
    answers = {
      'system_prompts?locale=eq.en&select': [
        { key: 'ravo', version: 2 },
        { key: 'evaluation', version: 4 },
        { key: 'supplement', version: 1 },
      ],
      'system_prompts?locale=eq.en&key=in.(evaluation,supplement)&select=key,version,content': [
        { key: 'evaluation', version: 4, content: 'Evaluate' },
        { key: 'supplement', version: 1, content: '' },
      ],
    };
    await initPromptCache();
    // The versions and the contents for English, plus the failed request for Chinese.
    expect(requests).toHaveLength(3);
    expect([getSystemPrompt('evaluation', 'en'), getSystemPrompt('supplement', 'en')]).toEqual([
      'Evaluate',
      'works',
    ]);
    expect(getSystemPrompt('evaluation', 'zh')).toBeNull();
  });

  it('can be had at once, and are kept', async () => {
    answers = { 'system_prompts?key=eq.ravo&locale=eq.zh': [{ version: 1, content: '你好' }] };
    expect(await fetchPromptDirectly('ravo', 'zh')).toBe('你好');
    expect(getSystemPrompt('ravo', 'zh')).toBe('你好');
    // Only the Chinese prompt has an answer, so this request gets status 500 and must end in null,
    // not in an error.
    expect(await fetchPromptDirectly('ravo', 'en')).toBeNull();
  });
});
