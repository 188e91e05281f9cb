/*
 * Drives `startRavoVoice` with a fake gateway and a fake audio player, while the event reader, the
 * playlist and the speaker are the real ones. A test pushes pieces of the answer through `send`;
 * the sounds come out in `door.playing`, and the callbacks are logged in `told`. Sounds are plain
 * texts throughout, so a test can compare what is heard with what was sent. The fakes share module
 * state, which `beforeEach` renews in part, and a sound ends only when a test or a stop ends it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { startRavoVoice } from '@/lib/ravo/voice-gateway';
import { speaker, stop } from '@/lib/speech/speaker';

/**
 * Vitest moves the `vi.mock` calls above the imports, so what their factories use has to be
 * hoisted too.
 */
const door = vi.hoisted(() => ({
  /** The sounds that are playing, each with its text and a function that ends it */
  playing: [] as { said: string; end: () => void }[],
}));
vi.mock('@/lib/ai-service/session', () => ({ ensureAccessToken: async () => {} }));
vi.mock('@/lib/http/access-token', () => ({ getUserAccessToken: () => 'held' }));
vi.mock('@/lib/platform/keep-awake', () => ({ allowSleep() {}, keepAwake() {} }));
vi.mock('@/lib/speech/session', () => ({ PLAYBACK_AUDIO_MODE: 'doNotMix' }));
vi.mock('@/lib/platform/files', () => ({
  // The sounds in these tests are texts behind the 44 bytes of a WAV header.
  files: {
    // Returns the sound's text in place of a file location, and the player below receives it as
    // its source.
    writeCache: (_name: string, bytes: Uint8Array) => new TextDecoder().decode(bytes.subarray(44)),
    releaseCache() {},
  },
}));
vi.mock('@/lib/platform/audio-player', () => ({
  setAudioMode: async () => {},
  createAudioPlayer(said: string) {
    let settle = (_end: object) => {};
    // Serves as stop and release too. Calling it twice does no harm, since a promise settles only
    // once.
    const end = () => {
      door.playing = door.playing.filter((sound) => sound.end !== end);
      settle({ success: true, data: 'ended' });
    };
    const play = () =>
      new Promise((resolve) => {
        settle = resolve;
        door.playing.push({ said, end });
      });
    return { play, stop: end, release: end };
  },
}));

/** Sends a piece of the gateway's answer. */
let send: (text: string) => Promise<void>;
let close: () => Promise<void>;
let aborted: boolean;
/**
 * The blank line completes a server-sent event; until it arrives, the reader holds the data back.
 */
const event = (data: object) => `data: ${JSON.stringify(data)}\n\n`;
const sound = (text: string) => event({ pcm: btoa(text) });

beforeEach(() => {
  door.playing = [];
  aborted = false;
  vi.stubGlobal('fetch', async (_url: string, { signal }: RequestInit) => {
    signal?.addEventListener('abort', () => (aborted = true));
    // The short wait lets the reader and the player act on a piece before the test looks at the
    // result.
    const settled = () => new Promise<void>((resolve) => setTimeout(resolve, 5));
    const body = new ReadableStream({
      // Runs while the stream is being constructed, so `send` and `close` belong to this request
      // before the response is returned.
      start(controller) {
        send = (text) => {
          controller.enqueue(new TextEncoder().encode(text));
          return settled();
        };
        close = () => {
          controller.close();
          return settled();
        };
      },
    });
    return new Response(body);
  });
});
afterEach(stop);

async function begin() {
  const told: string[] = [];
  const note = (name: string) => (text?: string) =>
    void told.push(text === undefined ? name : `${name} ${text}`);
  const turn = startRavoVoice(
    { messages: [{ role: 'user', content: 'Hello' }] },
    {
      onText: note('text'),
      onAudioStart: note('sound'),
      onFinal: note('final'),
      onDone: note('done'),
      onError: note('error'),
      onFallback: note('fallback'),
    },
  );
  await vi.waitFor(() => expect(send).toBeDefined());
  // `send` may still be the one from an earlier turn, which satisfies the check above at once.
  // This pause lets the new request replace it.
  await new Promise((resolve) => setTimeout(resolve, 5));
  return { told, turn };
}
const heard = () => door.playing.map(({ said }) => said);

it('plays the first sentence while the next are still being made', async () => {
  const { told } = await begin();
  await send(event({ text: 'One.' }) + sound('on'));
  // The event that ends the sentence is cut in the middle of its JSON, so nothing may play yet.
  await send(`${sound('e.')}data: {"se`);
  expect([told, heard()]).toEqual([['text One.'], []]);
  await send('os":true}\n\n');
  expect([told.at(-1), heard()]).toEqual(['sound', ['one.']]);
  // No event ends the second sentence; the end of the reply has to do that. The connection also
  // stays open, so only "[DONE]" finishes the turn.
  await send(sound('two.') + event({ final: 'One. Two.' }) + 'data: [DONE]\n\n');
  expect([told.at(-1), heard()]).toEqual(['final One. Two.', ['one.']]);
  door.playing[0].end();
  await vi.waitFor(() => expect(heard()).toEqual(['two.']));
  door.playing[0].end();
  await vi.waitFor(() => expect(told.at(-1)).toBe('done'));
  expect(speaker.get()).toBeNull();
});

it('shows the rest of a reply that was silenced, and nothing of one that was stopped', async () => {
  const first = await begin();
  await send(sound('one.') + event({ seos: true }));
  // This stops the speaker, not the turn: later sound is dropped, but the text and `onDone` still
  // come.
  stop();
  await send(sound('two.') + event({ seos: true }) + event({ final: 'One. Two.' }));
  await close();
  expect([first.told, heard()]).toEqual([['sound', 'final One. Two.', 'done'], []]);

  const second = await begin();
  await send(sound('one.') + event({ seos: true }));
  second.turn.stop();
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect([second.told, heard(), aborted]).toEqual([['sound'], [], true]);
});

it('leaves the turn to others when the gateway declines it', async () => {
  const { told } = await begin();
  // The late text arrives in the same piece as the refusal and must still be ignored.
  await send(event({ fallback: 'busy' }) + event({ text: 'late' }) + 'data: [DONE]\n\n');
  expect([told, aborted]).toEqual([['fallback busy'], true]);
});
