/*
 * Runs speech, broadcasts and the reply reader against a fake outside world, and checks what is
 * heard and which callback follows. Requests go through a stubbed `fetch`, whose answer carries
 * the last six characters of the text. The fake file cache turns these bytes back into a string,
 * and the fake player lists it as playing. A sound lasts until a test calls `end` or the code
 * stops or releases its player, so each test decides when the next sentence may start. The fakes
 * share `door`, which is largely reset before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import { speakBroadcast } from '@/lib/speech/broadcast';
import { speaker, stop } from '@/lib/speech/speaker';
import { getAvailableVoices, resetSystemVoiceCache, speak } from '@/lib/speech/speech';
import { StreamingEdgeTTS } from '@/lib/speech/streaming-reader';

/**
 * Hoisted because vitest moves the `vi.mock` calls above the imports, and their factories use this
 * object.
 */
const door = vi.hoisted(() => ({
  /** The texts that the gateway was asked to read */
  asked: [] as string[],
  /** The sounds that are playing, each with its text, the newest last */
  playing: [] as { said: string; end: (how?: string) => void }[],
  loaded: [] as string[],
  /** Makes the gateway's answer. */
  gateway: (_path: string, _text: string): Response | Promise<Response> => new Response(),
  phone: { voices: [] as object[], said: [] as object[], end: 'ended' },
  awake: new Set<string>(),
}));

vi.mock('@/lib/ai-service/session', () => ({ readSessionToken: async () => null }));
vi.mock('@/lib/platform/speech-recognizer', () => ({ speechRecognizer: { abort() {} } }));
vi.mock('@/lib/platform/keep-awake', () => ({
  keepAwake: (tag: string) => door.awake.add(tag),
  allowSleep: (tag: string) => door.awake.delete(tag),
}));
vi.mock('@/lib/platform/files', () => ({
  // The sounds in these tests are the ends of their texts.
  files: {
    // Returns the sound's text as its address, which `createAudioPlayer` then gets as `said`. Six
    // bytes from the end work for a bare answer and for a WAV file alike, since the header is in
    // front. The trim removes the padding of `soundOf`.
    writeCache: (_name: string, bytes: Uint8Array) => new TextDecoder().decode(bytes.subarray(-6)).trim(),
    releaseCache() {},
  },
}));
vi.mock('@/lib/platform/audio-player', () => ({
  setAudioMode: async () => {},
  createAudioPlayer(said: string) {
    door.loaded.push(said);
    let settle = (_end: object) => {};
    const end = (how = 'ended') => {
      // Compares the `end` functions, not the texts, so that of two sounds with the same text only
      // this one goes.
      door.playing = door.playing.filter((sound) => sound.end !== end);
      // Settling twice has no effect, so the release that follows a normal end doesn't turn
      // "ended" into "stopped".
      settle(how === 'failed' ? { success: false, error: how } : { success: true, data: how });
    };
    return {
      play: () =>
        new Promise((resolve) => {
          settle = resolve;
          door.playing.push({ said, end });
        }),
      stop: () => end('stopped'),
      release: () => end('stopped'),
    };
  },
}));
vi.mock('@/lib/platform/system-tts', () => ({
  systemTts: {
    getVoices: async () => ({ success: true, data: door.phone.voices }),
    stop() {},
    async speak(text: string, { voice }: { voice?: string }) {
      door.phone.said.push({ text, voice });
      return door.phone.end === 'failed' ? { success: false, error: '' } : { success: true, data: 'ended' };
    },
  },
}));

/** The last six characters of a text stand for its sound. */
const soundOf = (text: string) => text.slice(-6).padStart(6);
/**
 * A stream gets its sound as base64 in one event and then the end mark; other paths get the bare
 * bytes. Six bytes are three whole samples, so `pcmToWav` cuts nothing off.
 */
const speaks = (path: string, text: string) =>
  path.endsWith('/stream')
    ? new Response(`data: ${JSON.stringify({ pcm: btoa(soundOf(text)) })}\n\ndata: [DONE]\n\n`)
    : new Response(soundOf(text));
const refuses = () => new Response('busy', { status: 500 });

const nowPlaying = () => door.playing.map(({ said }) => said);
/**
 * Waits until exactly these sounds play, so an old sound that still runs beside the new one fails
 * the test.
 */
const plays = (...said: string[]) => vi.waitFor(() => expect(nowPlaying()).toEqual(said));
const end = (how?: string) => door.playing[0].end(how);

/** Reads a text. The returned list grows with each callback that is called. */
function read(text: string, options: Parameters<typeof speak>[1] = {}) {
  // The same array is returned at once and filled later, so a test can also see that nothing was
  // reported yet or that a callback came twice.
  const reports: string[] = [];
  const report = (name: string) => () => void reports.push(name);
  const callbacks = { onDone: report('done'), onStopped: report('stopped'), onError: report('error') };
  void speak(text, { ...callbacks, ...options });
  return reports;
}

beforeEach(() => {
  for (const key of kv.keys()) kv.remove(key);
  Object.assign(door, { asked: [], playing: [], loaded: [], gateway: speaks });
  door.phone = { voices: [], said: [], end: 'ended' };
  // The known languages and the warnings already given live in module variables, which would
  // otherwise carry over to the next test.
  resetSystemVoiceCache();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.stubGlobal('fetch', async (url: string, { body, signal }: { body: string; signal: AbortSignal }) => {
    const { text } = JSON.parse(body);
    door.asked.push(text);
    const answer = await door.gateway(url, text);
    // An aborted request rejects even when its answer has come, as with a real `fetch`.
    signal.throwIfAborted();
    return answer;
  });
});

afterEach(() => {
  // Silences a speech that a failed test left behind.
  stop();
  vi.restoreAllMocks();
});

it('reads sentence by sentence, with two made ahead and the next one loaded', async () => {
  const reports = read('This is one. This is two. This is 3rd. This is 4th.', { sentenceStream: true });
  await plays('s one.');
  // The first call of `next` asks for two sentences and hands over one. The call just before the
  // first clip plays tops up with one more, which makes three; the fourth waits for the next clip.
  await vi.waitFor(() => expect(door.asked).toHaveLength(3));
  expect(door.loaded).toEqual(['s one.', 's two.']);
  expect([...door.awake]).toEqual(['tts-playback']);
  for (const next of ['s two.', 's 3rd.', 's 4th.']) {
    end();
    await plays(next);
  }
  expect(reports).toEqual([]);
  end();
  await vi.waitFor(() => expect(reports).toEqual(['done']));
  expect([speaker.get(), door.awake.size]).toEqual([null, 0]);
});

it('a text that was stopped while it was made stays silent when the next one plays', async () => {
  let answer = () => {};
  door.gateway = (path, text) =>
    text === 'First.'
      ? new Promise((resolve) => (answer = () => resolve(speaks(path, text))))
      : speaks(path, text);
  const first = read('First.');
  await vi.waitFor(() => expect(door.asked).toEqual(['First.']));
  stop();
  await vi.waitFor(() => expect(first).toEqual(['stopped']));
  const second = read('Second');
  // The held answer arrives only after the second text has begun, when the first one's signal is
  // already aborted.
  answer();
  await plays('Second');
  end();
  await vi.waitFor(() => expect(second).toEqual(['done']));
  expect([first, door.loaded]).toEqual([['stopped'], ['Second']]);
});

it('a new text takes the place of the old one, and a stop ends it for good', async () => {
  const old = read('A long story. And its end.');
  await plays('story.');
  const late = read('News. More.');
  await plays('News.');
  stop();
  await vi.waitFor(() => expect([old, late]).toEqual([['stopped'], ['stopped']]));
  expect(nowPlaying()).toEqual([]);
});

// Each case fails both ways of reading online: no streamed sentence is heard, then the first sound
// file fails and the rest is not requested. Only then does the phone get the whole text.
it.each<[string, () => Response | Promise<Response>]>([
  ['refused', refuses],
  ['empty', () => new Response('')],
  ['offline', () => Promise.reject(new TypeError('Failed to fetch'))],
])('with a gateway that is %s the phone reads, once', async (_case, gateway) => {
  door.gateway = gateway;
  // The requested `v_cosy_f` is the id of an online voice, which the phone can't use, so the
  // user's stored choice applies.
  kv.set('tts_voice_en', 'en-local');
  const reports = read('One. Two. Three.', { sentenceStream: true, voice: 'v_cosy_f' });
  await vi.waitFor(() => expect(reports).toEqual(['done']));
  expect(door.phone.said).toEqual([{ text: 'One. Two. Three.', voice: 'en-local' }]);
});

it('whole files take over from a stream that fails: the first sentence, then the rest', async () => {
  door.gateway = (path, text) => (path.endsWith('/stream') ? refuses() : speaks(path, text));
  const reports = read('A. B. C.', { sentenceStream: true });
  await plays('A.');
  end();
  await plays('B.C.');
  // Only the last two requests count here, since the refused stream has asked for sentences before
  // them.
  expect(door.asked.slice(-2)).toEqual(['A.', 'B.C.']);
  // One failed clip makes `readFiles` report an error although "A." was heard, so the phone reads
  // the text from its beginning.
  end('failed');
  await vi.waitFor(() => expect(reports).toEqual(['done']));
  expect(door.phone.said).toHaveLength(1);
});

it('says so when nothing can read', async () => {
  door.gateway = refuses;
  door.phone.end = 'failed';
  const reports = read('One.');
  await vi.waitFor(() => expect(reports).toEqual(['error']));
  expect(speaker.get()).toBeNull();
});

it('a phone without a voice for the language reads online, and says so once', async () => {
  const toast = vi.spyOn(NetToast, 'warning').mockImplementation(() => {});
  // The list must not be empty, because a phone that lists no voices is taken to read any
  // language. Here "en" is compared with "fr", and none matches.
  door.phone.voices = [{ identifier: 'a', language: 'en_US' }];
  for (const round of [1, 2]) {
    const reports = read('Bonjour', { provider: 'system', language: 'fr-FR' });
    await plays('onjour');
    end();
    await vi.waitFor(() => expect(reports).toEqual(['done']));
    expect(toast).toHaveBeenCalledTimes(1);
    // Holds only if the phone has said nothing in either round.
    expect(round + door.phone.said.length).toBe(round);
  }
  expect((await getAvailableVoices()).success).toBe(true);
});

it('does nothing for a text of markdown alone', async () => {
  const before = read('Still here.');
  await plays('here.');
  // `speak` returns before `startSpeech`, which would have silenced the text that is being read.
  expect(read('* _ ` # ')).toEqual([]);
  expect([nowPlaying(), before]).toEqual([['here.'], []]);
});

it('a broadcast ends once, also when a newer one takes its place', async () => {
  // With a streaming voice the whole broadcast is one request, so `asked` shows the prefix and the
  // text together.
  kv.setJson('online_voices_cache', [{ id: 'v_1', lang: 'en', stream: true }]);
  const ended: string[] = [];
  void speakBroadcast('Eat greens.', 'en').then(() => ended.push('first'));
  void speakBroadcast('Drink water.', 'en', { prefix: 'Hello, ' }).then(() => ended.push('second'));
  await plays('water.');
  expect([ended, door.asked]).toEqual([['first'], ['Hello, Drink water.']]);
  // Nobody ends the sound of the second broadcast, so its end here comes from the empty one, which
  // silences it. `speak` differs: it leaves the earlier speech alone.
  await speakBroadcast('**', 'en');
  await vi.waitFor(() => expect(ended).toEqual(['first', 'second']));
});

it('reads a reply while it arrives, and leaves out a sentence that fails', async () => {
  door.gateway = (path, text) => (text === 'Bad' ? refuses() : speaks(path, text));
  const onDone = vi.fn();
  const reader = new StreamingEdgeTTS({ language: 'en-US', onDone });
  // The reader takes the place of the current speech when it is made, before it has any text.
  expect(speaker.get()).not.toBeNull();
  reader.feed('Good day. It has 3.');
  await plays('od day');
  // `feed` takes the whole reply so far, not just the new part. "It has 3" was already requested
  // when the "5" arrived, so the number is read in two pieces, and "5 g" follows.
  reader.feed('Good day. It has 3.5 g. Bad. Enjoy');
  reader.finish('Good day. It has 3.5 g. Bad. Enjoy it!');
  expect(door.asked.slice(0, 2)).toEqual(['Good day', 'It has 3']);
  // "Bad" is refused and has no sound, so "joy it" comes straight after "5 g".
  for (const next of ['has 3', '5 g', 'joy it']) {
    end();
    await plays(next);
  }
  expect(onDone).not.toHaveBeenCalled();
  end();
  await vi.waitFor(() => expect(onDone).toHaveBeenCalledTimes(1));
});

it('a reply in a streaming voice waits for its end, and the stop of the app reaches it', async () => {
  kv.setJson('online_voices_cache', [{ id: 'v_1', lang: 'en', stream: true }]);
  const onStopped = vi.fn();
  const reader = new StreamingEdgeTTS({ onStopped });
  reader.feed('One. Two. Th');
  // Two sentences are complete by now, yet nothing is requested until `finish`. The reply then
  // plays as one sound, which is why its last word is the first to show up.
  expect(door.asked).toEqual([]);
  reader.finish('One. Two. Three.');
  await plays('Three.');
  stop();
  await vi.waitFor(() => expect(onStopped).toHaveBeenCalledTimes(1));
  expect(nowPlaying()).toEqual([]);
});
