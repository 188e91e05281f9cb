/*
 * Runs the AI endpoints over HTTP against one test backend, which is started once and shared by
 * the tests. The chat tests run in Chinese and then in English with the same two users, so a row
 * or photo from the first run can still be there in the second. Answers queued through `order` are
 * used up by later calls, which makes the order of calls within a test matter. `events` reads a
 * stream back into its events, so that tests can check content, order and timing.
 */
import { afterAll, afterEach, beforeAll, describe, expect, it } from 'vitest';
import { startTestBackend, type Person, type TestBackend } from '@/backend/testing';
import { extractFoodData, withoutData } from '@/lib/nutrition-parser';

let server: TestBackend;
let ann: Person;
let ben: Person;

/**
 * The default token is read at each call and not when `post` is defined; `ann` has no value until
 * `beforeAll` has run. An undefined token passed on by `chat` selects the default as well.
 */
const post = (path: string, body: unknown, token = ann.token) =>
  fetch(`${server.url}/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: JSON.stringify(body),
  });
const chat = (body: object, token?: string) => post('functions/v1/chat', body, token);
const json = async (answer: Promise<Response>) => (await answer).json();

/**
 * Queues a scripted answer and returns the status: 200 when it was accepted, 400 when a field is
 * unknown.
 */
const order = async (script: object) => {
  const answer = await fetch(`${server.url}/__dev/ai`, {
    method: 'POST',
    headers: { 'x-zuruvuz-dev': '1' },
    body: JSON.stringify(script),
  });
  return answer.status;
};

/** The events of a stream, each with its time of arrival. */
async function events(answer: Response) {
  const found: { at: number; event: Record<string, unknown> }[] = [];
  let text = '';
  const decoder = new TextDecoder();
  for await (const piece of answer.body as unknown as AsyncIterable<Uint8Array>) {
    // With `stream: true` the decoder keeps back a character whose bytes are split between two
    // pieces, which matters for the Chinese texts.
    text += decoder.decode(piece, { stream: true });
    // The part after the last blank line may be incomplete, so it waits for the next piece, and
    // events already found are skipped. JSON escapes line breaks, so a blank line cannot occur
    // inside an event.
    const whole = text.split('\n\n').slice(found.length, -1);
    for (const line of whole)
      found.push({
        at: performance.now(),
        event: line === 'data: [DONE]' ? { done: true } : JSON.parse(line.slice(6)),
      });
  }
  return { text, found: found.map(({ event }) => event), times: found.map(({ at }) => at) };
}

beforeAll(async () => {
  server = await startTestBackend();
  // The first user needs a known address, since the mail test checks the recipient.
  [ann, ben] = [await server.person({ email: 'ann@example.com' }), await server.person()];
});
// An answer left in the queue would otherwise be taken by a call of the next test.
afterEach(() => fetch(`${server.url}/__dev/ai`, { method: 'DELETE', headers: { 'x-zuruvuz-dev': '1' } }));
afterAll(() => server.close());

/**
 * These are the same bytes that the first test uploads, so the stored and the sent photo can be
 * compared.
 */
const image = Buffer.from('a photo').toString('base64');
const user = (content: string) => [{ role: 'user', content }];

describe.each(['zh', 'en'] as const)('chat in %s', (locale) => {
  const words = (zh: string, en: string) => (locale === 'zh' ? zh : en);

  it('looks at a photo twice and sees the same food, sent or stored', async () => {
    // The folder is the user's id; a photo in somebody else's folder is refused, as a test below
    // shows. The language in the name gives each run its own file.
    const path = `${ann.id}/${locale}_abc123.jpg`;
    await fetch(`${server.url}/storage/v1/object/food-images/${path}`, {
      method: 'POST',
      headers: { apikey: server.anonKey, Authorization: `Bearer ${ann.token}`, 'Content-Type': 'image/jpeg' },
      body: Buffer.from('a photo'),
    });
    const look = await json(chat({ recognizeOnly: true, image_path: path, mediaType: 'image/jpeg', locale }));
    // The summary is expected in Chinese in both languages, unlike the message.
    expect(look).toMatchObject({ success: true, foodSummary: expect.stringContaining('蛋白质约') });
    const stored = await json(
      chat({ image_path: path, await_step1: true, messages: [], locale, skip_meal_review: true }),
    );
    const sent = await json(chat({ image, messages: [], locale, skip_meal_review: true }));
    // Apart from where the photo comes from, the two requests ask for the same thing, so the whole
    // answers must agree.
    expect(stored).toEqual(sent);
    expect(stored.inference).toEqual({
      vendor: words('本地演示服务', 'the local demo'),
      model: '',
      kb: false,
    });
    expect(extractFoodData(stored.message, locale)?.name).toBe(look.foodNames);
  });

  it('heeds a correction, reads a description, a label and a supplement', async () => {
    const system = words(
      '…\n[用户更正] 用户认为这道菜是：两个鸡蛋。请基于这个更正重新分析图片。',
      '…\n[User Correction] User identifies this food as: 1.5 apples. Please re-analyze the image based on this correction.',
    );
    const corrected = await json(chat({ image, messages: [], system, locale }));
    // The calories must be those of the corrected food: 144 for two eggs is 72 each, and 141 for
    // 1.5 apples is 94 each.
    expect(extractFoodData(corrected.message, locale)?.calories).toBe(locale === 'zh' ? 144 : 141);

    const described = await json(
      chat({ food_analysis: true, messages: user(words('一碗牛肉面', 'beef noodles')), system: '', locale }),
    );
    expect(extractFoodData(described.message, locale)).toMatchObject({
      name: words('牛肉面', 'Beef noodles'),
      calories: 520,
    });
    // A review of the meal follows, so only urgent advice stands beside the data.
    const photographed = await json(chat({ image, messages: [], system: '', locale }));
    for (const { message } of [described, photographed, corrected]) expect(withoutData(message)).toBe('');
    // Just one of the two alternatives occurs in each language's prompt, so one pattern serves
    // both.
    const nuts = system.replace(/两个鸡蛋|1\.5 apples/, words('坚果', 'nuts'));
    const allergic = `${nuts}\n[User Context]\nDietary restrictions: nut_allergy`;
    const { message: warning } = await json(chat({ image, messages: [], system: allergic, locale }));
    // An allergy warning has to stay beside the data, although the ordinary advice was left out
    // above.
    expect(withoutData(warning)).toMatch(words('你对坚果过敏', 'You are allergic to nuts'));
    const swelling = user(words('吃了虾以后喉咙肿了', 'My throat is swelling after this shrimp'));
    const warned = await json(chat({ food_analysis: true, messages: swelling, system: '', locale }));
    expect(withoutData(warned.message)).toMatch(/急救电话|emergency number/);

    const images = [{ base64: image, mediaType: 'image/jpeg' }];
    const label = await json(chat({ labelScan: true, images, image, messages: [], locale }));
    expect(extractFoodData(label.message, locale)?.portion).toMatch(/\d+ ?g/);
    const supplement = await json(chat({ supplementScan: true, image, messages: [], locale }));
    // The message is itself a JSON text, so it is parsed a second time after the body.
    expect(JSON.parse(supplement.message)).toMatchObject({ not_a_supplement: false });
  });

  it('streams a review and a conversation piece by piece', async () => {
    const mealFood = JSON.stringify({ calories: 520, protein: 28, fiber: 3, sodium: 1450 });
    const review = await chat({ meal_review: true, stream: true, mealFood, mealContext: '', locale });
    expect(review.headers.get('content-type')).toBe('text/event-stream');
    const said = await events(review);
    // The pattern is anchored at both ends: at least two text events, then the end mark, and
    // nothing else in between.
    expect(said.text).toMatch(/^(data: \{"t":"[^\n]+"\}\n\n){2,}data: \[DONE\]\n\n$/);
    // Events are sent 25 ms apart by default, so even two of them take longer than 20 ms. If the
    // reply were held back and sent at once, the times would nearly coincide.
    expect(said.times.at(-1)! - said.times[0]).toBeGreaterThan(20);

    const body = {
      messages: user(words('我刚吃了一根香蕉', 'I just had a banana')),
      promptKey: 'ravo',
      stream: true,
      ravo: true,
      locale,
    };
    const { found } = await events(await chat(body));
    const reply = found.map(({ t }) => t ?? '').join('');
    expect(extractFoodData(reply, locale)).toMatchObject({ name: words('香蕉', 'Banana'), calories: 112 });
    // The last event before the end mark must hold the entire data block, including the blank line
    // before it; the block is not cut up like the prose.
    expect(found.at(-2)?.t).toMatch(/^\n\n```json\n.*\n```$/);
  });

  it('evaluates the day, and again only when it has changed', async () => {
    // At 16:10 about 70% of the day's food is expected. 38 g protein is below the 41.6 g at which
    // the rule for it starts, while 1240 kcal is neither too little nor too much, so the status
    // names protein.
    const nutrition = { calories: { current: 1240, target: 1900 }, protein: { current: 38, target: 75 } };
    const body = {
      nutrition,
      locale,
      localTime: '2025-03-05 16:10',
      forceRefresh: false,
      tdee: null,
      exercise: null,
    };
    const ask = async (change: object = {}) =>
      json(post('functions/v1/daily-evaluation', { ...body, ...change }));
    // A forced refresh skips the cache lookup but still stores its result, which the next call
    // then finds.
    const first = await ask({ forceRefresh: true });
    expect(first).toMatchObject({
      status: expect.stringMatching(words('蛋白质', 'Protein')),
      fromCache: false,
    });
    expect(await ask()).toEqual({ ...first, fromCache: true });
    const stream = await events(await post('functions/v1/daily-evaluation', { ...body, stream: true }));
    // A cached evaluation arrives as one meta event without any chunks.
    expect(stream.found).toEqual([{ meta: { ...first, fromCache: true } }, { done: true }]);

    // This is how the app marks an evaluation as stale.
    const stale = new Date(Date.now() - 3_600_000).toISOString();
    const marked = await fetch(`${server.url}/rest/v1/daily_evaluation_cache?user_id=eq.${ann.id}`, {
      method: 'PATCH',
      headers: {
        apikey: server.anonKey,
        Authorization: `Bearer ${ann.token}`,
        'Content-Type': 'application/json',
      },
      body: JSON.stringify({ updated_at: stale }),
    });
    expect(marked.status).toBe(204);
    const fresh = await events(await post('functions/v1/daily-evaluation', { ...body, stream: true }));
    const text = fresh.found.map(({ chunk }) => chunk ?? '').join('');
    // The figures and the time of day are unchanged, so the new evaluation has the same text; only
    // `evaluatedAt` may differ.
    expect(text).toBe(`${first.status}\n\n${first.recommendation}`);
    expect(fresh.found.at(-2)?.meta).toMatchObject({
      ...first,
      evaluatedAt: expect.any(String),
      fromCache: false,
    });
    // The stored row is fresh but belongs to the day before, so it must not be used.
    expect(await ask({ localTime: '2025-03-06 09:00' })).toMatchObject({ fromCache: false });
  });

  it('reviews supplements and mails a conversation to the caller’s own address', async () => {
    const review = await json(post('functions/v1/supplement-recommendation', { suppList: 'None', locale }));
    expect(JSON.parse(review.message).recommendations).toHaveLength(1);
    const sent = await json(
      post('functions/v1/ravo-summary-email', { summary: 'Hello', date: '2025-03-05', locale }),
    );
    expect(sent).toEqual({ ok: true });
    // The request names no recipient, so this address can only come from the account.
    expect(server.backend.outbox.entries.at(-1)).toMatchObject({
      to: 'ann@example.com',
      locale,
      kind: 'ravo_summary',
    });
  });
});

it('serves nobody without an account, and no photo of another’s folder', async () => {
  const path = `${ann.id}/mine.jpg`;
  await fetch(`${server.url}/storage/v1/object/food-images/${path}`, {
    method: 'POST',
    headers: { apikey: server.anonKey, Authorization: `Bearer ${ann.token}`, 'Content-Type': 'image/jpeg' },
    body: Buffer.from('mine'),
  });
  expect((await chat({ image_path: path, messages: [] })).status).toBe(200);
  // Another user's photo gives the same status as a photo that does not exist.
  expect((await chat({ image_path: path, messages: [] }, ben.token)).status).toBe(400);
  expect((await chat({ image_path: `${ann.id}/none.jpg`, messages: [] })).status).toBe(400);
  // The anonymous key belongs to no user. The id in the body must not count as a sign-in, so each
  // endpoint answers 401.
  for (const name of ['chat', 'daily-evaluation', 'supplement-recommendation', 'ravo-summary-email'])
    expect(
      (await post(`functions/v1/${name}`, { messages: [], userId: ann.id }, server.anonKey)).status,
    ).toBe(401);
});

it('finds a picture for a food', async () => {
  const { success, imageDataUri } = await json(chat({ imageSearch: '三文鱼 food' }));
  expect(success).toBe(true);
  // 4096 base64 characters are 3072 bytes, so an empty or tiny picture fails here.
  expect(imageDataUri).toMatch(/^data:image\/png;base64,.{4096}/);
});

describe('ordered answers', () => {
  const ask = (token?: string) => chat({ food_analysis: true, messages: user('egg'), locale: 'en' }, token);

  it('is busy, over quota and broken when told so, in turn and for whom it was meant', async () => {
    // This answer has neither user nor mode, so it would fit the next call of either user.
    expect(await order({ busyMs: 1500 })).toBe(200);
    await order({ user: ann.id, quota: { current: 5, limit: 5 } });
    await order({ status: 500, mode: 'evaluation' });
    // The answer for this user comes before the one for everybody.
    const quota = await ask();
    expect(quota.status).toBe(200);
    expect(await quota.json()).toMatchObject({
      success: false,
      quota_exceeded: true,
      endpoint: 'food_49nutrient_analysis',
      current: 5,
      limit: 5,
      message_en: expect.any(String),
    });
    // The quota answer was meant for the other user, so this call gets the busy one, which was
    // queued first.
    const busy = await ask(ben.token);
    expect([busy.status, await busy.json()]).toEqual([429, { model_busy: true, retry_after_ms: 1500 }]);
    // What is left in the queue is for evaluations, so this call is answered as usual.
    expect((await ask()).status).toBe(200);
    // The body has no `localTime`, which alone would give 400; the 500 shows that the script is
    // applied first.
    expect((await post('functions/v1/daily-evaluation', {})).status).toBe(500);
    // The field is called `busyMs`. A misspelt one is refused instead of being ignored.
    expect(await order({ busy: 1500 })).toBe(400);
  });

  it('says what it is told, late, for as often as told', async () => {
    await order({ mode: 'text_analysis', reply: 'Only words', delayMs: 120, times: 2 });
    const start = performance.now();
    expect(await json(ask())).toEqual({ success: true, message: 'Only words' });
    // The delay is 120 ms; the limit leaves 5 ms for the inaccuracy of timers.
    expect(performance.now() - start).toBeGreaterThan(115);
    expect((await json(ask())).message).toBe('Only words');
    // The answer was good for two calls, so the third is composed as usual.
    expect((await json(ask())).message).not.toBe('Only words');
    await order({ mode: 'first_step', notFood: true });
    expect(await json(chat({ recognizeOnly: true, image }))).toEqual({ success: false, not_food: true });
    await order({ mode: 'first_step', step1Disabled: true });
    expect(await json(chat({ recognizeOnly: true, image }))).toMatchObject({ step1_disabled: true });
  });

  it('breaks a stream off, or ends it with an error', async () => {
    const talk = () => chat({ messages: user('hello'), stream: true });
    await order({ chunks: ['one ', 'two ', 'three'], chunkMs: 1, breakAfter: 2 });
    const reader = (await talk()).body!.getReader();
    let text = '';
    const read = async (): Promise<void> => {
      const { done, value } = await reader.read();
      text += new TextDecoder().decode(value);
      if (!done) await read();
    };
    // A cut connection makes the reader throw, whereas a stream that ends properly would let
    // `read` return.
    await expect(read()).rejects.toThrow();
    // Both events before the cut must have arrived whole, and no end mark may follow.
    expect(text).toBe('data: {"t":"one "}\n\ndata: {"t":"two "}\n\n');

    await order({ chunks: ['one', { error: 'gave up' }, 'never'], chunkMs: 1 });
    // An error event ends the stream early: the piece after it is not sent, but the end mark still
    // is.
    expect((await events(await talk())).found).toEqual([{ t: 'one' }, { error: 'gave up' }, { done: true }]);
    await order({ busyMs: 10 });
    // A refusal comes before the stream begins, so it has an ordinary HTTP status.
    expect((await talk()).status).toBe(429);
  });
});
