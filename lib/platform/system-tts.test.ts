/*
 * Checks `systemTts` and `splitForReading` against a fake `expo-speech`. Its `speak` only records
 * each piece in `said`, and the test plays the engine by calling the recorded callbacks, so it
 * decides when a piece starts, ends or fails. Fake timers let the time limits pass without
 * waiting.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { splitForReading } from './reader';
import { systemTts } from './system-tts.ts';

interface Utterance {
  text: string;
  language?: string;
  voice?: string;
  rate: number;
  onStart(): void;
  onDone(): void;
  onStopped(): void;
  onError(error: Error): void;
}

const said: Utterance[] = [];
const phone = {
  getAvailableVoicesAsync: vi.fn(),
  stop: vi.fn(async () => {}),
  speak: (text: string, options: Omit<Utterance, 'text'>) => void said.push({ text, ...options }),
};
// `system-tts.ts` imports the package inside `load`, at the first use, so `phone` exists by the
// time this factory runs.
vi.mock('expo-speech', () => phone);

const ENDED = { success: true, data: 'ended' };
const STOPPED = { success: true, data: 'stopped' };

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  said.length = 0;
  phone.getAvailableVoicesAsync.mockResolvedValue([{ identifier: 'cmn-cn-x-ccc-local', language: 'zh-CN' }]);
});

/**
 * `speak` reaches the engine only after some asynchronous steps, so a test must wait for the first
 * piece before it calls a callback.
 */
const begun = () => vi.waitFor(() => expect(said).not.toHaveLength(0));

// The voice "v_cosy_f" is not in the phone's list and is left out, while the listed one is passed
// on. Language tags lose their region, whether it follows "-" or "_".
it.each([
  [
    { language: 'zh-CN', voice: 'v_cosy_f' },
    { language: 'zh', voice: undefined, rate: 1 },
  ],
  [
    { language: 'en_US', rate: 0.95 },
    { language: 'en', rate: 0.95 },
  ],
  [{ voice: 'cmn-cn-x-ccc-local' }, { language: undefined, voice: 'cmn-cn-x-ccc-local' }],
])('hands %o to the phone in words that it knows', async (options, expected) => {
  const end = systemTts.speak('你好', options);
  await begun();
  expect(said[0]).toMatchObject({ text: '你好', ...expected });
  said[0].onDone();
  // A late callback for a finished piece must not turn "ended" into "stopped".
  said[0].onStopped();
  expect(await end).toEqual(ENDED);
  expect(phone.stop).not.toHaveBeenCalled();
});

it('reads a text of any length, and ends once', async () => {
  const text = '今天蛋白质吃够了，晚饭可以清淡一些。'.repeat(400);
  const end = systemTts.speak(text);
  const settled = vi.fn();
  void end.then(settled);
  await begun();
  expect(said.map((piece) => piece.text).join('')).toBe(text);
  // With all pieces but the last one done, the reading must still be pending. Advancing by 0 runs
  // the waiting promise callbacks, so an end that came too early would show.
  for (const piece of said.slice(0, -1)) piece.onDone();
  await vi.advanceTimersByTimeAsync(0);
  expect(settled).not.toHaveBeenCalled();
  said[said.length - 1].onDone();
  expect(await end).toEqual(ENDED);
});

it('a failed piece ends the reading and silences the rest', async () => {
  const end = systemTts.speak('Eat well. '.repeat(100));
  await begun();
  said[0].onError(new Error('no data'));
  expect(await end).toEqual({ success: false, error: 'no data' });
  expect(phone.stop).toHaveBeenCalledTimes(1);
});

it('a stop wins over an engine that still wakes up, and a new text over the old one', async () => {
  const stopped = systemTts.speak('one');
  // Comes before "one" has reached the engine, so that text must never be spoken.
  systemTts.stop();
  const replaced = systemTts.speak('two');
  const last = systemTts.speak('three');
  expect(await Promise.all([stopped, replaced])).toEqual([STOPPED, STOPPED]);
  await begun();
  expect(said.map((piece) => piece.text)).toEqual(['three']);
  systemTts.stop();
  expect(await last).toEqual(STOPPED);
});

it('a phone without a speech engine fails in time, and never speaks up later', async () => {
  // A promise that never settles stands for the missing engine, so only the time limit can answer
  // both calls.
  phone.getAvailableVoicesAsync.mockReturnValue(new Promise(() => {}));
  const answers = Promise.all([systemTts.speak('hello'), systemTts.getVoices()]);
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await answers).map((answer) => answer.success)).toEqual([false, false]);
  expect(said).toEqual([]);
});

it.each([
  ['before it began', false],
  ['in the middle', true],
])('an engine that falls silent %s ends the reading', async (_case, started) => {
  const end = systemTts.speak('hello');
  await begun();
  if (started) said[0].onStart();
  // No `onDone` comes in either case, so only the passing of time can end the reading.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await end).toMatchObject({ success: false });
});

// The eighth "Drink some water now." moves to the second piece, beside the last sentence. Text
// without a pause is cut after 48 characters. The 49 emoji take 98 UTF-16 units and still split as
// 48 and 1, so whole characters are counted and no surrogate pair is torn.
it.each([
  ['  ', []],
  ['It weighs 3.5 kg. Fine.', ['It weighs 3.5 kg. Fine.']],
  [
    `${'Drink some water now. '.repeat(8)}Then rest.`,
    [`${'Drink some water now. '.repeat(7)}`.trim(), 'Drink some water now. Then rest.'],
  ],
  ['面'.repeat(60), ['面'.repeat(48), '面'.repeat(12)]],
  ['🥦'.repeat(49), ['🥦'.repeat(48), '🥦']],
])('cuts %j where a voice may pause', (text, pieces) => {
  expect(splitForReading(text)).toEqual(pieces);
});
