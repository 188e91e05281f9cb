/*
 * Runs the AI service's calls against a test server or a stub and checks what is sent, what the
 * caller gets and which toasts appear. A test queues the server's answers first, since they are
 * used up in the order of the requests, then makes the call and looks at the requests the server
 * has seen. The token, the session, the toasts and the server are shared, so beforeEach resets
 * them to a signed-out session and an unreadable token.
 */
import { afterAll, beforeEach, describe, expect, it, vi } from 'vitest';

import * as ai from '@/lib/ai-service';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import { supabase } from '@/lib/supabase';

/**
 * vi.hoisted runs before the imports above, so the server is already up when the service's modules
 * load. That is also why its starter is imported inside the callback.
 */
const server = await vi.hoisted(async () => (await import('@/lib/ai-service/test-server')).startTestServer());
afterAll(() => server.close());

/**
 * The payload's exp is in seconds, hence the division by 1000. The serial makes two tokens with
 * the same time left differ.
 */
const tokenFor = (secondsLeft: number, serial = 1) =>
  `h.${btoa(JSON.stringify({ sub: 'u1', exp: Date.now() / 1000 + secondsLeft, serial }))}.s`;

const session = vi.spyOn(supabase.auth, 'getSession');
const holdSession = (token: string | null) =>
  session.mockResolvedValue({
    data: { session: token ? { access_token: token } : null },
    error: null,
  } as Awaited<ReturnType<typeof supabase.auth.getSession>>);

const toasts: string[] = [];
NetToast._subscribe(({ message }) => toasts.push(message));

beforeEach(() => {
  server.reset();
  toasts.length = 0;
  kv.remove('app_language');
  holdSession(null);
  session.mockClear();
  ai.setAiServiceAccessToken('opaque');
  vi.useRealTimers();
});

/** Analyses a photo, with named arguments for those that matter here. */
const analyse = ({ path, onRetry }: { path?: string; onRetry?: () => void }) => {
  const texts = ['sys', '', '', '', 'en', undefined, undefined] as const;
  return ai.sendChatWithImage(
    [],
    'AAAA',
    undefined,
    'u1',
    undefined,
    ...texts,
    undefined,
    path,
    true,
    onRetry,
  );
};

const busy = { model_busy: true, retry_after_ms: 1 };

describe('the access token', () => {
  // The limit lies a minute before the expiry: 70 s left keeps the token, 59 s has it replaced.
  // One whose payload cannot be decoded is kept without a look at the session.
  it.each([
    ['expires in over a minute', tokenFor(70), 0],
    ['expires within a minute', tokenFor(59), 1],
    ['cannot be read', 'a.%%.c', 0],
    ['is missing', null, 1],
  ])('that %s', async (_, token, reads) => {
    ai.setAiServiceAccessToken(token);
    holdSession('renewed');
    await ai.ensureAccessToken();
    expect(session).toHaveBeenCalledTimes(reads);
    expect(ai.getUserAccessToken()).toBe(reads ? 'renewed' : token);
  });

  it('stays when the session does not answer within 3 s, or the user signs out meanwhile', async () => {
    vi.useFakeTimers();
    const old = tokenFor(1);
    ai.setAiServiceAccessToken(old);
    // This promise never settles, so only the time limit of 3 s can end the wait.
    session.mockReturnValueOnce(new Promise(() => {}));
    const waiting = ai.ensureAccessToken();
    await vi.advanceTimersByTimeAsync(3_000);
    await waiting;
    expect(ai.getUserAccessToken()).toBe(old);

    holdSession('renewed');
    const renewing = ai.ensureAccessToken();
    // The sign-out falls between the start of the renewal and its end. The token that arrives
    // afterwards must not be stored, and the bearer falls back to the public key.
    ai.setAiServiceAccessToken(null);
    await renewing;
    expect(ai.authBearer()).toBe('public-key');
  });

  it('is renewed once when the server refuses it, and kept', async () => {
    // Both have 600 s left, so it is the 401 and not the expiry that leads to the renewal.
    const [old, renewed] = [tokenFor(600), tokenFor(600, 2)];
    ai.setAiServiceAccessToken(old);
    holdSession(renewed);
    server.json({}, 401);
    server.json({ success: true, message: 'hi' });
    expect(await ai.sendChatMessage([], '', 'u1', 'Ann', 'en')).toMatchObject({ message: 'hi' });
    expect(server.seen.map(({ headers }) => headers.authorization)).toEqual([
      `Bearer ${old}`,
      `Bearer ${renewed}`,
    ]);
    expect(ai.getUserAccessToken()).toBe(renewed);
  });
});

describe('busy answers', () => {
  // A hint is cut to 6000 ms and may be a numeric string; 0, a missing one and a word give 3000
  // ms. The pinned random value of 0.5 adds 400 ms, so the second attempt starts at exactly wait +
  // 400.
  it.each([
    [10_000, 6_000],
    ['1500', 1_500],
    [0, 3_000],
    [undefined, 3_000],
    ['soon', 3_000],
  ])('with the hint %j are repeated after %d ms and a random part', async (retry_after_ms, wait) => {
    vi.useFakeTimers();
    vi.spyOn(Math, 'random').mockReturnValueOnce(0.5);
    const data = { model_busy: true, retry_after_ms };
    const attempt = vi.fn(
      async () => ({ success: false, errorType: 'parse', error: '', status: 429, data }) as const,
    );
    void ai.withModelBusyRetry(attempt, 2);
    await vi.advanceTimersByTimeAsync(wait + 399);
    expect(attempt).toHaveBeenCalledTimes(1);
    await vi.advanceTimersByTimeAsync(1);
    expect(attempt).toHaveBeenCalledTimes(2);
  });

  it('three in a row end the call; each attempt carries the token of its moment', async () => {
    vi.spyOn(Math, 'random').mockReturnValue(0);
    for (let i = 0; i < 3; i++) server.json(busy, 429);
    let serial = 0;
    // Three attempts have two pauses, so this runs twice and sets token 1 and token 2. Its error
    // must not stop the repetition, and each attempt reads the token anew instead of keeping the
    // first.
    const onRetry = vi.fn(() => {
      ai.setAiServiceAccessToken(`token ${++serial}`);
      throw new Error('a listener that fails');
    });
    const reply = await analyse({ onRetry });
    expect(reply).toEqual({
      success: false,
      error: 'AI is busy right now, please try again shortly.',
      model_busy: true,
    });
    expect(server.seen.map(({ headers }) => headers.authorization)).toEqual([
      'Bearer opaque',
      'Bearer token 1',
      'Bearer token 2',
    ]);
    expect(toasts).toEqual([]);
  });
});

describe('photo calls', () => {
  it('send the path, and the photo itself when the server cannot read the path', async () => {
    server.json({}, 400);
    server.json({ success: true, message: 'ok' });
    const reply = await analyse({ path: 'u1/1_abc.jpg' });
    expect(reply.message).toBe('ok');
    const common = {
      ...{ messages: [], mediaType: 'image/jpeg', system: 'sys', userId: 'u1', locale: 'en' },
      ...{ recognitionData: '', lookupSummary: '', modelNutritionSummary: '', skip_meal_review: true },
    };
    // The 400 makes the call start over with the photo in place of the path, and await_step1 goes
    // away together with the path.
    expect(server.bodies()).toEqual([
      { ...common, image_path: 'u1/1_abc.jpg', await_step1: true },
      { ...common, image: 'AAAA' },
    ]);
  });

  it('without a path a 400 is an ordinary failure', async () => {
    server.json({}, 400);
    expect(await ai.recognizeFoodImage('AAAA')).toEqual({
      success: false,
      error: 'HTTP 400',
      timed_out: false,
    });
    expect(server.bodies()).toEqual([
      { recognizeOnly: true, image: 'AAAA', mediaType: 'image/jpeg', locale: 'zh' },
    ]);
  });
});

describe('replies', () => {
  it('a used-up allowance is told and handed on as it is', async () => {
    const reply = { success: false, quota_exceeded: true, endpoint: 'supplement_rec', current: 3, limit: 3 };
    server.json(reply);
    const request = { userId: 'u1', suppList: 'None', locale: 'zh' };
    expect(await ai.getSupplementRecommendation(request)).toEqual(reply);
    expect(toasts).toEqual(['今日 补充剂推荐 次数已用完（3/3），UTC 0:00 重置']);
  });

  it('a used-up allowance is told also when it comes as a refusal', async () => {
    server.json({ quota_exceeded: true, endpoint: 'food_image_analysis', current: 9, limit: 9 }, 429);
    expect(await analyse({})).toEqual({ success: false, error: 'HTTP 429', timed_out: false });
    // The toast is Chinese although the call's locale is en, so its language does not come from
    // the call. A 429 without model_busy is not repeated, hence the single request below.
    expect(toasts).toEqual(['今日 食物图片分析 次数已用完（9/9），UTC 0:00 重置']);
    expect(server.seen).toHaveLength(1);
  });

  it('have no thoughts in them', async () => {
    server.json({ success: true, message: '<think>[1]</think>[2]' });
    expect(await ai.sendChatMessage([], '', 'u1', 'Ann', 'en')).toEqual({ success: true, message: '[2]' });
  });

  it('an empty one is a failure; the memory extraction fails without a toast', async () => {
    server.answers.push((res) => void res.writeHead(204).end());
    expect(await ai.sendLabelImage([{ base64: 'AA' }, { base64: 'BB' }], 'u1', 'en')).toEqual({
      success: false,
      error: 'empty response',
    });
    server.json({}, 500);
    await ai.sendChatMessage([{ role: 'user', content: 'x' }], 'sys', 'u1', undefined, 'en', false, true);
    expect(toasts).toEqual([]);
    // The first photo goes out twice, in images and as image. In the second body food_analysis is
    // missing, because a false flag is not sent at all.
    expect(server.bodies()).toEqual([
      {
        ...{
          messages: [],
          images: [{ base64: 'AA' }, { base64: 'BB' }],
          image: 'AA',
          mediaType: 'image/jpeg',
        },
        ...{ userId: 'u1', locale: 'en', labelScan: true },
      },
      {
        ...{ messages: [{ role: 'user', content: 'x' }], system: 'sys', userId: 'u1', locale: 'en' },
        memory_extraction: true,
      },
    ]);
  });

  it('the transcript goes out under the session’s own token, or not at all', async () => {
    // beforeEach has set the token opaque, but this call ignores it and asks the session. Without
    // one, no request is made.
    expect(await ai.sendRavoSummaryEmail('hi', '2025-03-05', 'en')).toEqual({
      ok: false,
      error: 'no access token',
    });
    expect(server.seen).toEqual([]);
    holdSession('own');
    server.json({ ok: false, error: 'no email address bound' });
    // The mail counts as sent unless the answer says ok: false, so an empty object is enough.
    server.json({});
    expect(await ai.sendRavoSummaryEmail('hi', '2025-03-05', 'en')).toEqual({
      ok: false,
      error: 'no email address bound',
    });
    expect(await ai.sendRavoSummaryEmail('hi', '2025-03-05', 'en')).toEqual({ ok: true });
    expect(server.seen[0].headers.authorization).toBe('Bearer own');
  });
});

describe('a supplement label', () => {
  const scan = (message: unknown, locale = 'en') => {
    server.json({ success: true, message: typeof message === 'string' ? message : JSON.stringify(message) });
    return ai.recognizeSupplementLabel('AAAA', undefined, 'u1', locale);
  };

  it('becomes a name, two plans and the nutrients of a dose', async () => {
    // Unknown choices fall back, vitamins to other and hourly to daily, while teatime is dropped.
    // The label has no second plan, so that one consists of defaults. A comma before three digits
    // groups thousands, as in 1,000, but 0,500 and 1,00 are decimals. Negative amounts and those
    // without a number become 0.
    const label = {
      name: ' Nature Vital C ',
      pill_label_serving: 2,
      suggested_category: 'vitamins',
      product_recommended: {
        serving_size: '2 tablets',
        frequency: 'hourly',
        time_slots: ['noon', 'teatime'],
      },
      per_dose: {
        ...{ vitamin_c: '1,000 mg', calcium: '12,500.5', iron: '18 mg', zinc: -2, sodium: '-2', gi: null },
        ...{ potassium: '0,500 mg', magnesium: '1,00 mg', selenium: 'about .5', iodine: 55, copper: 'none' },
      },
    };
    const result = await scan(`Here it is:\n\`\`\`json\n${JSON.stringify(label)}\n\`\`\``);
    expect(result).toMatchObject({
      success: true,
      data: {
        name: 'Nature Vital C',
        pillLabelServing: '2',
        suggestedCategory: 'other',
        productRecommended: {
          servingSize: '2 tablets',
          frequency: 'daily',
          takeWithMeal: false,
          timeSlots: ['noon'],
        },
        aiRecommended: { servingSize: '1 capsule', frequency: 'daily', timeSlots: ['morning'] },
        nutrition: {
          ...{ vitamin_c: 1000, calcium: 12500.5, iron: 18, zinc: 0, sodium: 0, gi: 0 },
          ...{ potassium: 0.5, magnesium: 1, selenium: 0.5, iodine: 55, copper: 0, alcohol: 0 },
        },
      },
    });
  });

  // Results are in the nutrient's own unit. IU convert by nutrient: 1000 IU of vitamin D3 are 1000
  // / 40 = 25 μg and 30 IU of vitamin E are 30 * 0.67 = 20.1 mg, while vitamin C has no factor and
  // gives 0. A range counts with its lower end. A percentage alone gives 0, and 41.84 kJ / 4.184
  // are 10 kcal.
  it.each([
    ['vitamin_d3', '1000 IU', 25],
    ['vitamin_d3', '25 mcg (1,000 IU)', 25],
    ['vitamin_a', '3000国际单位', 900],
    ['vitamin_d3', '1000–2000 IU', 25],
    ['vitamin_d3', '1000 (IU)', 25],
    ['vitamin_d3', '1000 I.U.', 25],
    ['vitamin_d3', '1000 international units', 25],
    ['iodine', '150 (as potassium iodide)', 150],
    ['iodine', '150 (100% DV)', 150],
    ['vitamin_e', '30 IU', 20.1],
    ['vitamin_c', '500 IU', 0],
    ['calcium', '0.4 g', 400],
    ['calcium', '0,4 g', 400],
    ['iron', '18000\u00b5g', 18],
    ['folic_acid', '0.4毫克', 400],
    ['folic_acid', '667 mcg DFE', 667],
    ['protein', '24g', 24],
    ['calories', '10 Calories', 10],
    ['calories', '41.84 kJ', 10],
    ['zinc', '100% DV', 0],
    ['iodine', '150', 150],
  ])('%s: "%s" is %d of its own unit', async (key, amount, expected) => {
    const result = await scan(JSON.stringify({ name: 'Pill', per_dose: { [key]: amount } }));
    expect(result).toMatchObject({ success: true, data: { nutrition: { [key]: expected } } });
  });

  const notSupplement = expect.stringContaining("doesn't look like a supplement");
  // A placeholder or blank name is refused as no supplement, and the flag does the same even
  // beside a real name. Text without readable JSON gets another reason, and an empty message the
  // general one.
  it.each([
    [{ name: 'N/A' }, notSupplement],
    [{ name: 'NA' }, notSupplement],
    [{ name: 'Unknown product' }, notSupplement],
    [{ name: ' ' }, notSupplement],
    [{ name: 'Zinc', not_a_supplement: true }, notSupplement],
    ['I see no label {', expect.stringContaining("Couldn't recognize")],
    ['', 'Recognition failed'],
  ])('%j fails with its reason', async (message, error) => {
    expect(await scan(message)).toMatchObject({ success: false, error });
  });
});
