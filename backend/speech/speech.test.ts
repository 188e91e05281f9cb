/*
 * Exercises the speech endpoints over real HTTP and then the audio and sentence helpers directly.
 * One backend and one signed-in account are started before the first test and shared by the rest.
 * `post` sends a request, with an empty bearer token unless one is given, and `payloads` unpacks
 * the event stream that comes back. The last HTTP test also scripts the replies through the
 * backend's dev address, so its orders and calls must stay in sequence.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { startTestBackend, type Person, type TestBackend } from '../testing';
import { hum, pcmOfWav, resample, wav } from './audio';
import { spokenSentences } from './synthesis';

let server: TestBackend;
let ann: Person;
beforeAll(async () => {
  server = await startTestBackend();
  ann = await server.person();
});
afterAll(() => server.close());

// The app's base address for speech ends in /tts already, so the address for whole files is /tts/tts.
const post = (path: string, body: object, token = '') =>
  fetch(`${server.url}/tts/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: JSON.stringify(body),
  });
/**
 * Each event ends with a blank line, so the split leaves an empty last piece, which `slice` drops:
 * "data: a\n\ndata: [DONE]\n\n" gives "a" and "[DONE]".
 */
const payloads = (text: string) =>
  text
    .split('\n\n')
    .slice(0, -1)
    .map((event) => event.replace(/^data: /, ''));

describe('speech', () => {
  it('speaks for people who are signed out', async () => {
    const answer = await post('tts', { text: '你好，世界。', voice: 'v_edge_xx', format: 'wav' });
    expect([answer.status, answer.headers.get('content-type')]).toEqual([200, 'audio/wav']);
    const file = Buffer.from(await answer.arrayBuffer());
    // In a WAV header with 44 bytes, offset 24 holds the sample rate and offset 40 the number of
    // data bytes.
    expect(file.readUInt32LE(24)).toBe(24000);
    expect(file.readUInt32LE(40)).toBe(file.length - 44);
    expect(file.length).toBeGreaterThan(10000);

    // A text that looks like a command-line option must be spoken like any other.
    const events = payloads(
      await (await post('tts/stream', { text: '--help', voice: 'v_cosy_en_emma' })).text(),
    );
    // The end mark is not JSON, so it has to be taken off before the events are parsed.
    expect(events.pop()).toBe('[DONE]');
    const samples = events.map((event) => Buffer.from(JSON.parse(event).pcm, 'base64'));
    // Samples take two bytes, so an odd length would mean that one was cut in half between events.
    expect(samples.every((piece) => piece.length > 0 && piece.length % 2 === 0)).toBe(true);

    expect((await post('tts', { text: 'x'.repeat(5001) })).status).toBe(400);
    expect((await post('tts/stream', { text: '' })).status).toBe(400);
  });

  it('talks sentence by sentence, and only with people who have an account', async () => {
    const body = {
      messages: [{ role: 'user', content: '我刚吃了一根香蕉' }],
      locale: 'zh',
      promptKey: 'ravo',
    };
    const stranger = await post('ravo/voice', body);
    expect(stranger.status).toBe(401);
    // Even the refusal arrives as an event, so a reader of the stream can handle it.
    expect(payloads(await stranger.text())[0]).toMatch(/^\{"error":/);

    const events = payloads(await (await post('ravo/voice', body, ann.token)).text());
    expect(events.pop()).toBe('[DONE]');
    const found = events.map((event) => JSON.parse(event) as Record<string, string>);
    const texts = found.flatMap(({ text }) => text ?? []);
    expect(texts.length).toBeGreaterThan(1);
    // Each text repeats the one before and adds to it. `slice(1)` shifts the positions by one, so
    // `texts[index]` is the predecessor of `text`.
    texts.slice(1).forEach((text, index) => expect(text.startsWith(texts[index])).toBe(true));
    expect(found.filter(({ seos }) => seos)).toHaveLength(texts.length);
    const { final } = found.at(-1)!;
    expect(final).toMatch(/```json/);
    // The closing event holds the full spoken text, a blank line and then the fenced JSON.
    expect(final.split('\n\n```')[0]).toBe(texts.at(-1));
  });

  it('declines a turn when told so, and leaves a refusal to the chat function', async () => {
    const order = (script: object) =>
      fetch(`${server.url}/__dev/ai`, {
        method: 'POST',
        headers: { 'x-zuruvuz-dev': '1' },
        body: JSON.stringify(script),
      });
    const talk = async () => payloads(await (await post('ravo/voice', { messages: [] }, ann.token)).text());
    await order({ mode: 'voice', fallback: 'no voice' });
    expect((await talk())[0]).toBe('{"fallback":"no voice"}');
    await order({ mode: 'voice', quota: true });
    // The voice turn answers a used-up quota with a fallback only; the chat call after it must
    // still get the refusal itself.
    expect((await talk())[0]).toMatch(/fallback/);
    const chat = await ann.client.functions.invoke('chat', { body: { messages: [], stream: true } });
    expect(chat.data).toMatchObject({ quota_exceeded: true, endpoint: 'ravo' });
  });
});

describe('sound', () => {
  it('lasts as long as the text, fades at both ends and survives its file', () => {
    const pcm = hum('你好世界吗');
    // One second is 24000 samples of two bytes, so 48000 bytes. Five characters last 1 s, a single
    // one 0.4 s, and 500 stop at 20 s.
    expect(pcm.length / 48000).toBeCloseTo(1, 3);
    expect(hum('a').length / 48000).toBeCloseTo(0.4, 3);
    expect(hum('长'.repeat(500)).length / 48000).toBeCloseTo(20, 3);
    expect([pcm.readInt16LE(0), pcm.readInt16LE(pcm.length - 2)]).toEqual([0, 0]);
    expect(pcmOfWav(wav(pcm)).equals(pcm)).toBe(true);
    expect(resample(Buffer.alloc(22050 * 2), 22050, 24000)).toHaveLength(48000);
  });

  it.each([
    ['香蕉不错，约112千卡。运动前吃！', ['香蕉不错，约112千卡。', '运动前吃！']],
    ['It has 3.5 g. Good?\n\nYes', ['It has 3.5 g.', 'Good?', 'Yes']],
    ['… 。', []],
  ])('cuts %j into sentences', (text, sentences) => {
    expect(spokenSentences(text)).toEqual(sentences);
  });
});
