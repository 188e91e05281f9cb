// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';

import type { SpeechEvent, SpeechOptions } from './speech-recognizer';
import { speechRecognizer as browser, volumeLevel } from './speech-recognizer.web';

/**
 * Mock of the phone's module. As on the phone, calls take effect later on the main thread, and the end of a run is
 * reported from there.
 */
const phone = vi.hoisted(() => {
  const listeners = new Map<string, Set<(event: unknown) => void>>();
  const emit = (name: string, event: object = {}) => {
    // Loops over a copy, since a listener may remove itself or add others while it is being
    // called.
    for (const listener of [...(listeners.get(name) ?? [])]) listener(event);
  };
  return {
    starts: [] as { requiresOnDeviceRecognition: boolean }[],
    mainThread: [] as (() => void)[],
    emit,
    isRecognitionAvailable: () => true,
    supportsOnDeviceRecognition: () => true,
    addListener(name: string, listener: (event: unknown) => void) {
      const known = listeners.get(name) ?? new Set();
      listeners.set(name, known.add(listener));
      return { remove: () => known.delete(listener) };
    },
    start(options: { requiresOnDeviceRecognition: boolean }) {
      phone.starts.push(options);
      phone.mainThread.push(() => emit('audiostart'));
    },
    stop() {},
    abort() {
      // Only queued: until `runMainThread` is called, the aborted run has reported neither its
      // error nor its end.
      phone.mainThread.push(
        () => emit('error', { error: 'aborted', message: '' }),
        () => emit('end'),
      );
    },
  };
});
vi.mock('expo-speech-recognition', () => ({ ExpoSpeechRecognitionModule: phone }));
vi.mock('./permissions', () => ({ permissions: { request: async () => 'granted' } }));

/**
 * Starts a run and notes what it reports, in order: a final text gets a full stop, a provisional
 * one stays bare, and the end is noted by its reason. Other kinds of event are left out.
 */
function listen(speech: typeof browser, options: Partial<SpeechOptions> = {}) {
  const told: string[] = [];
  const session = speech.start({ language: 'zh-CN', ...options }, (event: SpeechEvent) => {
    if (event.kind === 'result') told.push(event.isFinal ? `${event.text}.` : event.text);
    if (event.kind === 'end') told.push(event.reason);
  });
  return { session, told };
}

/**
 * `splice(0)` empties the queue before the first task runs, so what a task adds waits for the next
 * call.
 */
const runMainThread = () => phone.mainThread.splice(0).forEach((task) => task());

beforeEach(() => {
  vi.resetModules();
  // Emptied in place, because the mock pushes to these same two arrays.
  phone.starts.length = phone.mainThread.length = 0;
});

it('on the phone, a run begins when the last one has let go, and survives its second end', async () => {
  const { speechRecognizer } = await import('./speech-recognizer.ts');
  const first = listen(speechRecognizer);
  await vi.waitFor(() => expect(phone.starts).toHaveLength(1));
  runMainThread();
  const second = listen(speechRecognizer);
  // Gives a second start that comes too early the time to show up. The first run's end is still
  // waiting in the queue.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(phone.starts).toHaveLength(1);

  // The first run ended by itself at the moment of the abort, so it reports its end twice.
  phone.emit('end');
  await vi.waitFor(() => expect(phone.starts).toHaveLength(2));
  // The queue now holds the late error and end of the first run, followed by the `audiostart` of
  // the second. The second run must not take that end for its own.
  runMainThread();
  phone.emit('result', { results: [{ transcript: '米饭' }], isFinal: true });
  phone.emit('end');
  expect([first.told, second.told]).toEqual([['aborted'], ['米饭.', 'done']]);
});

// Each row gives the `requiresOnDeviceRecognition` of the expected starts and the one end that is
// told. "Preferred" tries once more without the on-device demand, "required" gives up at once.
it.each([
  ['preferred', [true, false], 'no-speech'],
  ['required', [true], 'unavailable'],
] as const)(
  'on the phone, a language that it has not loaded with on-device %s',
  async (onDevice, starts, end) => {
    const { speechRecognizer } = await import('./speech-recognizer.ts');
    const { told } = listen(speechRecognizer, { onDevice });
    await vi.waitFor(() => expect(phone.starts).toHaveLength(1));
    phone.emit('error', { error: 'language-not-supported', message: '' });
    phone.emit('end');
    // Checked without waiting: the second attempt has to start while the events of the first are
    // being handled.
    expect(phone.starts.map((options) => options.requiresOnDeviceRecognition)).toEqual(starts);
    runMainThread();
    // For "preferred" this ends the second attempt with "no-speech". For "required" the run is
    // already over, and these events must add nothing to `told`.
    phone.emit('error', { error: 'speech-timeout', message: '' });
    phone.emit('end');
    expect(told).toEqual([end]);
  },
);

it('in the browser, tells each final result once, and what is not final yet as one text', async () => {
  // `onresult` is a placeholder that the recognizer replaces. `abort` reports nothing back, so
  // "aborted" must be told without waiting for an event from the browser.
  const recognition = { start: vi.fn(), abort() {}, onresult: (_event: object) => {} };
  const track = { stop: vi.fn() };
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [track] }));
  Object.assign(navigator, { mediaDevices: { getUserMedia } });
  Object.assign(window, { webkitSpeechRecognition: vi.fn(() => recognition) });
  // Shaped like a browser's result: a list of alternatives that also carries `isFinal`.
  const result = (transcript: string, isFinal = false) => Object.assign([{ transcript }], { isFinal });

  const { told, session } = listen(browser);
  await vi.waitFor(() => expect(recognition.start).toHaveBeenCalled());
  recognition.onresult({ results: [result('a burger'), result(' and')] });
  // Each event repeats the whole list. Here "a burger" has become final and is told once, and the
  // rest follows as a trimmed text of its own. The next event lists "a burger" again, but only
  // "and fries" is new.
  recognition.onresult({ results: [result('a burger', true), result(' and fries')] });
  recognition.onresult({ results: [result('a burger', true), result(' and fries', true)] });
  session.abort();
  expect(told).toEqual(['a burger and', 'a burger.', 'and fries', 'and fries.', 'aborted']);
  // The microphone must be released when the session is aborted.
  expect(track.stop).toHaveBeenCalled();

  getUserMedia.mockRejectedValueOnce(Object.assign(new Error(), { name: 'NotAllowedError' }));
  const refused = listen(browser);
  await vi.waitFor(() => expect(refused.told).toEqual(['denied']));
});

it('measures the volume on Android’s scale', () => {
  const tone = (peak: number) => Float32Array.from({ length: 480 }, (_, i) => peak * Math.sin(i / 4));
  // Silence and a very faint tone both give the lowest value, -2, so the logarithm of zero must
  // not get through. Full amplitude gives 10.
  expect([0, 0.001, 1].map((peak) => volumeLevel(tone(peak)))).toEqual([-2, -2, 10]);
  // A sine with a peak of 0.1 has an effective value of about 0.07, some 23 dB below 1. The result
  // may differ from 7.2 by less than 0.05.
  expect(volumeLevel(tone(0.1))).toBeCloseTo(7.2, 1);
});
