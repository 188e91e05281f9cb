/*
 * Runs the streamed chat reply and the daily evaluation against a test server and checks what the
 * callbacks hear, what is returned and what was sent. Answers are scripted in pieces that often
 * break in the middle of an event, since the network does not keep to event borders. Toasts are
 * gathered in a shared list, which is emptied before each test along with the server's state. The
 * last tests cover the splitting of a finished evaluation and the ageing of the server's copy.
 */
import { afterAll, beforeEach, describe, expect, it, vi } from 'vitest';

import * as ai from '@/lib/ai-service';
import type { EvaluationNutrition } from '@/lib/ai-service';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';

/**
 * Started in `vi.hoisted`, which runs before the imported modules are evaluated.
 */
const server = await vi.hoisted(async () => (await import('@/lib/ai-service/test-server')).startTestServer());
afterAll(() => server.close());

const toasts: string[] = [];
NetToast._subscribe(({ message }) => toasts.push(message));
// Keeps the log lines of `streamSSE` out of the test output.
vi.spyOn(console, 'log').mockImplementation(() => {});

beforeEach(() => {
  server.reset();
  // Emptied in place, because the subscriber above goes on pushing to this same array.
  toasts.length = 0;
  // The expected messages below are the English ones.
  kv.set('app_language', 'en');
  ai.setAiServiceAccessToken('opaque');
});

describe('a streamed reply', () => {
  // Collects what `onDelta` gets. As that is the whole reply so far, two pieces A and B appear as
  // `A` and `AB`.
  const review = async () => {
    const texts: string[] = [];
    const reply = await ai.sendMealReviewStream('{}', '', 'en', 'u1', (text) => texts.push(text));
    return { texts, reply };
  };

  it('grows event by event', async () => {
    // The second event is cut within `data:` and again within its JSON, and its line ends with
    // CRLF. The note, the event without a blank, the empty piece and `[DONE]` must add nothing.
    server.stream(
      'data: {"t":"A"}\n\nda',
      'ta: {"t":"',
      'B"}\r\n: note\ndata:{"t":"no blank"}\ndata: {"t":""}\n',
      'data: [DONE]\n',
    );
    expect(await review()).toEqual({ texts: ['A', 'AB'], reply: { success: true, message: 'AB' } });
    expect(server.seen[0]).toMatchObject({ method: 'POST', path: '/functions/v1/chat' });
    expect(server.seen[0].headers).toMatchObject({ authorization: 'Bearer opaque' });
    // Unlike the photo uploads, this call sends the bearer token without an `apikey`.
    expect(server.seen[0].headers).not.toHaveProperty('apikey');
    expect(server.bodies()).toEqual([
      { meal_review: true, stream: true, mealFood: '{}', mealContext: '', locale: 'en', userId: 'u1' },
    ]);
  });

  it('shows nothing of a thought, also before its end has arrived', async () => {
    // Both tags are split between pieces. Nothing is reported until the closing tag is complete,
    // and the blank line after it is dropped too.
    const pieces = ['<th', 'ink>Hm. {"calories": 9}', '</thi', 'nk>\n\nA', 'B'];
    server.stream(...pieces.map((t) => `data: ${JSON.stringify({ t })}\n`));
    expect(await review()).toEqual({ texts: ['A', 'AB'], reply: { success: true, message: 'AB' } });
  });

  it('ends with the server’s error, whatever comes after it', async () => {
    // `C` comes in a piece of its own, so the error must also hold for later pieces.
    server.stream('data: {"t":"A"}\ndata: {"error":"gave up"}\ndata: {"t":"B"}\n', 'data: {"t":"C"}\n');
    expect(await review()).toEqual({ texts: ['A'], reply: { success: false, error: 'gave up' } });
  });

  const quota = {
    quota_exceeded: true,
    endpoint: 'ravo',
    current: 5,
    limit: 5,
    message_en: 'Enough for today',
  };
  // The columns are the body, the status, the expected reply and the number of toasts. Only the
  // used-up allowance gives a toast, and its reply keeps the server's fields.
  it.each([
    [quota, 200, { success: false, error: 'Enough for today', ...quota }, 1],
    [
      { model_busy: true },
      429,
      { error: 'AI is busy right now, please try again shortly.', model_busy: true },
      0,
    ],
    [{ error: 'no user' }, 401, { error: 'no user' }, 0],
    ['an HTML page', 502, { error: 'The answer was empty' }, 0],
  ])('that is none: %j', async (body, status, reply, notices) => {
    server.json(body, status);
    expect(await review()).toEqual({ texts: [], reply: { success: false, ...reply } });
    expect(toasts).toHaveLength(notices);
  });

  it('that breaks off is a failure, with a toast', async () => {
    // The text is sent first and the connection destroyed 20 ms later, so the failure follows a
    // piece already shown.
    server.answers.push((res) => {
      res.writeHead(200).write('data: {"t":"A"}\n');
      setTimeout(() => res.destroy(), 20);
    });
    expect(await review()).toEqual({ texts: ['A'], reply: { success: false, error: 'Network error' } });
    expect(toasts).toEqual(['Network connection failed']);
  });

  it('that takes longer than 90 s is cut, its text so far stays with the caller', async () => {
    // Only these two timers are faked, so promises and streams still run by themselves.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const piece = new TextEncoder().encode('data: {"t":"A"}\n');
    // Never closed, so nothing but the time limit can end the reading.
    const endless = new ReadableStream({ start: (stream) => stream.enqueue(piece) });
    vi.stubGlobal('fetch', async () => new Response(endless));
    // Not awaited yet: the reply cannot settle before the clock has been moved on.
    const reading = review();
    await vi.advanceTimersByTimeAsync(90_000);
    expect(await reading).toEqual({
      texts: ['A'],
      reply: { success: false, error: 'Request timed out, please try again later' },
    });
    expect(toasts).toEqual(['Request timed out']);
    // The tests that follow need the real `fetch` and timers again.
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });
});

describe('the daily evaluation', () => {
  // All callbacks write to one list, so its order shows the order of the calls.
  const evaluate = async () => {
    const heard: unknown[] = [];
    await ai.getDailyEvaluationStream(
      ...(['u1', {} as EvaluationNutrition, 'Ann', true, null, null, 'en', { goalGap: 300 }] as const),
      {
        onChunk: (text) => heard.push(text),
        onMeta: (meta) => heard.push(meta),
        onError: (error) => heard.push(`error ${error}`),
        onDone: () => heard.push('done'),
      },
    );
    return heard;
  };

  it('hands over pieces, goes on after an error and finishes once', async () => {
    // One event may carry several fields, and the chunk is reported before the meta. The error
    // event is cut within its key, and `data:` without a blank counts here.
    server.stream(
      'data:{"chunk":"A","meta":{"status":"fine"}}\ndata: {"er',
      'ror":"x"}\ndata: {"chunk":"B"}\ndata:[DONE]\n',
    );
    // `toEqual` ignores the fields of the meta that are undefined.
    expect(await evaluate()).toEqual(['A', { status: 'fine' }, 'error x', 'B', 'done']);
    expect(server.bodies()[0]).toEqual({
      ...{ userId: 'u1', nutrition: {}, userName: 'Ann', forceRefresh: true, tdee: null, exercise: null },
      ...{ locale: 'en', stream: true, goalGap: 300 },
      localTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/),
    });
  });

  // In the second row the thought spans both fields. They are joined by a blank line, the thought
  // is removed and the rest is split anew into `fine` and `Eat`. The used-up allowance still gives
  // a meta, with nothing in it.
  it.each([
    [
      { status: 'fine', recommendation: 'Eat', fromCache: true },
      200,
      { status: 'fine', recommendation: 'Eat', fromCache: true },
    ],
    [
      { status: '<think>Low', recommendation: 'on fibre.</think>\n\nfine\n\nEat' },
      200,
      { status: 'fine', recommendation: 'Eat' },
    ],
    [{ quota_exceeded: true, silent: true }, 429, {}],
    [{}, 500, 'error http: HTTP 500'],
    [{}, 401, 'error auth: HTTP 401'],
  ])('in one piece: %j with status %d', async (body, status, heard) => {
    server.json(body, status);
    expect(await evaluate()).toEqual([heard, 'done']);
  });

  it('tells of an answer that is no JSON and of a broken connection', async () => {
    server.answers.push((res) => void res.writeHead(200).end('<html>'));
    // The parser's own message varies, so any text is accepted there.
    expect(await evaluate()).toEqual([expect.stringMatching(/^error parse: .+ \(head: <html>\)$/), 'done']);
    // Destroyed before any header was sent, hence status 0.
    server.answers.push((res) => void res.destroy());
    expect(await evaluate()).toEqual(['error network: HTTP 0', 'done']);
  });

  // An advice of blanks does not count as JSON advice, so that text is split at its blank line. A
  // verdict of 90 characters is cut to 80, and a single paragraph is all advice.
  it.each([
    ['On track\n\nEat greens.\n\nSleep.', 'On track', 'Eat greens.\n\nSleep.'],
    ['```json\n{"title":" Good ","advice":"More fish"}\n```', 'Good', 'More fish'],
    ['{"advice":" "}\n\nMore', '{"advice":" "}', 'More'],
    [`${'x'.repeat(90)}\n\nMore`, 'x'.repeat(80), 'More'],
    ['One paragraph', '', 'One paragraph'],
    ['<think>Low\n\non fibre.</think>\n\nOn track\n\nEat greens.', 'On track', 'Eat greens.'],
    [undefined, '', ''],
  ])('splits %j', (text, status, recommendation) => {
    expect(ai.parseEvaluationText(text)).toEqual({ status, recommendation });
  });

  it('marks the server’s copy an hour old, for this user alone', async () => {
    server.answers.push((res) => void res.writeHead(204).end());
    // The `&` and `=` in the id must arrive escaped. Otherwise they would add a second filter and
    // change which rows are marked.
    expect(await ai.invalidateEvaluationCache('u1&user_id=neq.x')).toEqual({ success: true });
    expect(server.seen[0]).toMatchObject({
      method: 'PATCH',
      path: '/rest/v1/daily_evaluation_cache?user_id=eq.u1%26user_id%3Dneq.x',
    });
    const age = Date.now() - Date.parse(String(server.bodies()[0].updated_at));
    // Rounding to minutes leaves room for the time the test itself takes.
    expect(Math.round(age / 60_000)).toBe(60);
  });
});
