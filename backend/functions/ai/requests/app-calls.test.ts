/*
 * Drives whole requests from the app's service functions to the backend on a test bench, and
 * checks what the app makes of the answers. All tests share one bench and one signed-in user, set
 * up before the first of them. Normal answers are checked first; scripted answers then stand in
 * for a busy model, a used-up quota and a broken reply. What one test leaves on the bench, such as
 * a script or a kept evaluation, is there for the next.
 */
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { startBench, type Bench } from '@/backend/test-bench';
import { extractFoodData, stripJSONBlock } from '@/lib/nutrition-parser';
import { parseJsonObject } from '@/lib/utils/json-finder';
import { clearAnswers, scriptAnswer } from './scripted-answers';

/** Calls this backend through the app's own AI service, to see that the two fit together. */
let bench: Bench;
let ai: typeof import('@/lib/ai-service');
let user: string;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  bench = await startBench();
  // The module is loaded here, after the bench has started; the declaration of `ai` above takes
  // only its type.
  ai = await import('@/lib/ai-service');
  user = await bench.signIn();
});
afterAll(() => bench.close());

it('takes a photo from the camera to its card and review', async () => {
  const photo = Buffer.from('a photo of lunch').toString('base64');
  const uploaded = await ai.uploadFoodImage(user, photo);
  if (!uploaded.success) throw new Error(uploaded.error);
  const look = await ai.recognizeFoodImage(photo, 'image/jpeg', 'en', undefined, undefined, uploaded.path);
  expect(look).toMatchObject({ success: true, foodNames: expect.any(String) });
  expect(await ai.searchFoodImage(look.foodNames!)).toMatch(/^data:image\/png/);

  // If the function cannot read the path, the app sends the photo itself in a second call.
  for (const path of [uploaded.path, `${user}/lost.jpg`]) {
    // With the second path the first call gets status 400, and the photo from the arguments has to
    // carry the retry. Both rounds use the same bytes, so both must give the name from the first
    // look.
    const reply = await ai.sendChatWithImage(
      [],
      photo,
      'image/jpeg',
      user,
      'Ann',
      undefined,
      '',
      '',
      '',
      'en',
      undefined,
      undefined,
      undefined,
      path,
    );
    expect(reply).toMatchObject({
      success: true,
      message: expect.stringContaining(`"food_name":"${look.foodNames}"`),
    });
  }
  const texts: string[] = [];
  const review = await ai.sendMealReviewStream('{"calories":520,"protein":28}', '', 'en', user, (text) =>
    texts.push(text),
  );
  // The callback receives the whole text so far and not just the new piece, so its last call
  // equals the final message. More than one call shows that the text came in parts.
  expect(review).toEqual({ success: true, message: texts.at(-1) });
  expect(texts.length).toBeGreaterThan(1);
  const label = await ai.recognizeSupplementLabel(photo, 'image/jpeg', user, 'en');
  expect(label).toMatchObject({
    success: true,
    data: { productRecommended: { servingSize: expect.any(String) } },
  });
});

describe.each(['zh', 'en'] as const)('in %s', (locale) => {
  const photo = Buffer.from('a label').toString('base64');
  const say = (zh: string, en: string) => [{ role: 'user' as const, content: locale === 'zh' ? zh : en }];
  const banana = say('我刚吃了一根香蕉', 'I just had a banana');
  // The keys are the backend's names for the modes: scriptAnswer uses them to reach the same
  // request that the function beside them sends.
  const calls = {
    text_analysis: () => ai.sendChatMessage(banana, '', user, 'Ann', locale, true),
    photo_analysis: () =>
      ai.sendChatWithImageStream([], photo, undefined, user, 'Ann', '', '', '', '', undefined, locale),
    label_scan: () => ai.sendLabelImage([{ base64: photo }], user, locale),
    voice: () =>
      ai.sendChatMessageStream(banana, undefined, user, 'Ann', undefined, locale, 'ravo', '', true),
  };

  it.each(Object.entries(calls))('%s gives a food, or says why not', async (mode, call) => {
    // The normal answer comes before any script is set, so it shows the real reply of the mode.
    const reply = await call();
    const food = extractFoodData(reply.message ?? '', locale);
    expect(food?.calories).toBeGreaterThan(0);
    // The name inside the data and the prose around it must both be in the language of the
    // request.
    expect(/\p{Script=Han}/u.test(food!.name + stripJSONBlock(reply.message!))).toBe(locale === 'zh');

    scriptAnswer(bench.backend, { mode, busyMs: 1, times: 3 });
    const busy = await call();
    expect(busy).toMatchObject({ success: false, model_busy: true, error: expect.any(String) });
    // Busy answers that the call did not use up would otherwise be given to the next call, in
    // place of the quota.
    clearAnswers(bench.backend);
    scriptAnswer(bench.backend, { mode, quota: true });
    expect(await call()).toMatchObject({ success: false, quota_exceeded: true });
    scriptAnswer(bench.backend, { mode, breakAfter: 0 });
    expect(await call()).toMatchObject({ success: false, error: expect.any(String) });
  });

  it('finds lasting facts in a conversation and reviews supplements', async () => {
    const words = say('User: 我对花生过敏', "User: I'm allergic to peanuts");
    // The fact comes back in English whether it was said in Chinese or in English.
    const facts = await ai.sendChatMessage(words, 'x', user, undefined, 'en', false, true);
    expect(JSON.parse(facts.message!)).toMatchObject([{ content: 'Allergic to peanuts' }]);
    const review = await ai.getSupplementRecommendation({ userId: user, suppList: 'None', locale });
    expect(parseJsonObject(review.message)).toMatchObject({ summary: expect.any(String) });
  });
});

it('evaluates a day, keeps the evaluation, and makes a new one once the app calls it stale', async () => {
  const nutrition = { calories: { current: 900, target: 1900 } } as Parameters<
    typeof ai.getDailyEvaluationStream
  >[1];
  const ask = async () => {
    // New mocks for each request keep the chunks of one evaluation out of the next.
    const [onChunk, onMeta, onError] = [vi.fn(), vi.fn(), vi.fn()];
    await ai.getDailyEvaluationStream(
      user,
      nutrition,
      'Ann',
      false,
      null,
      null,
      'en',
      {},
      { onChunk, onMeta, onError },
    );
    // Failures arrive through this callback and not as an exception, so they have to be checked
    // explicitly.
    expect(onError).not.toHaveBeenCalled();
    const text = onChunk.mock.calls.map(([chunk]) => chunk).join('');
    return { parsed: ai.parseEvaluationText(text), meta: onMeta.mock.calls[0][0] };
  };
  const first = await ask();
  // The text put together from the chunks and the metadata must describe the same evaluation.
  expect(first.meta).toMatchObject({ ...first.parsed, fromCache: false });
  // The three requests are equal, so only the kept evaluation and its invalidation can change
  // fromCache: false, true, then false again.
  expect((await ask()).meta.fromCache).toBe(true);
  expect(await ai.invalidateEvaluationCache(user)).toEqual({ success: true });
  expect((await ask()).meta.fromCache).toBe(false);
});
