/*
 * Tests the audio player against a fake native player. A test sends statuses through `report`, as
 * the system would, and then looks at the promises of the player and at the native calls in
 * `calls`. The fake players collect in `made`, which is emptied before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { createAudioPlayer, setAudioMode } from './audio-player.ts';

/** Behaves like the package on Android: it reports by events, and a refused call throws no error. */
class NativePlayer {
  calls: string[] = [];
  isLoaded = false;
  tell: (status: object) => void = () => {};

  /**
   * Keeps only the latest listener, to which `report` then sends every status.
   */
  addListener = (_name: string, listener: (status: object) => void) => (this.tell = listener);
  play = () => this.calls.push('play');
  pause = () => this.calls.push('pause');
  remove = () => this.calls.push('remove');
  release = () => this.calls.push('release');
  seekTo = async (seconds: number) => void this.calls.push(`seek ${seconds}`);

  /**
   * Without changes, this describes a loaded sound of two seconds that stands still at its start.
   * Times are in seconds here, while the progress callback gets milliseconds.
   */
  report(change: object) {
    const ready = { isLoaded: true, playbackState: 'ready', playing: false, didJustFinish: false };
    this.tell({ ...ready, currentTime: 0, duration: 2, error: null, ...change });
  }
}

const made: NativePlayer[] = [];
/**
 * Not emptied between tests: the last test expects exactly two modes from the whole file.
 */
const modes: object[] = [];
// Vitest moves this call above the imports. That works because the functions inside use `made` and
// `modes` only when called, after both lists exist.
vi.mock('expo-audio', () => ({
  setAudioModeAsync: async (mode: object) => void modes.push(mode),
  createAudioPlayer() {
    made.push(new NativePlayer());
    return made[made.length - 1];
  },
}));

/** Creates a player and waits until its native player exists. */
async function open(...[onProgress]: [Parameters<typeof createAudioPlayer>[1]?]) {
  const player = createAudioPlayer('file:///cache/one.wav', onProgress);
  await vi.waitFor(() => expect(made).toHaveLength(1));
  // Lets waiting promise callbacks run before a test sends its first status.
  await Promise.resolve();
  return { player, native: made[0] };
}

const ENDED = { success: true, data: 'ended' };
const STOPPED = { success: true, data: 'stopped' };

beforeEach(() => {
  // One test leaves fake timers switched on.
  vi.useRealTimers();
  made.length = 0;
});

it('plays to the end, says so once, and can play again from the start', async () => {
  const heard: object[] = [];
  const { player, native } = await open((progress) => heard.push(progress));
  native.report({});
  expect(await player.loaded).toEqual({ success: true });

  const first = player.play();
  native.report({ playing: true, currentTime: 1.95 });
  native.report({ didJustFinish: true, playbackState: 'ended' });
  // The end is reported twice on purpose. Neither report may add a progress entry, so `heard`
  // keeps only the one for 1.95 seconds.
  native.report({ didJustFinish: true, playbackState: 'ended' });
  expect(await first).toEqual(ENDED);
  expect(heard).toEqual([{ position: 1950, duration: 2000 }]);

  // The player pauses before it rewinds: rewinding a finished sound that is not paused would play it again.
  expect(native.calls.slice(0, 3)).toEqual(['play', 'pause', 'seek 0']);
  const second = player.play();
  player.pause();
  // Playing after a pause gives a new promise. The earlier one must still settle, as stopped.
  expect(player.play()).not.toBe(second);
  player.stop();
  expect(await second).toEqual(STOPPED);
});

it('a stop or release wins over a package that still loads', async () => {
  const stopped = createAudioPlayer('a.wav');
  const released = createAudioPlayer('b.wav');
  const ends = [stopped.play(), released.play()];
  // Neither native player exists yet, so both plays have to settle without one.
  stopped.stop();
  released.release();
  expect(await Promise.all(ends)).toEqual([STOPPED, STOPPED]);
  expect((await released.loaded).success).toBe(false);
  // The stopped player still gets its native player but never starts it. The released one gives
  // its native player up at once.
  await vi.waitFor(() => expect(made.map((native) => native.calls)).toEqual([[], ['remove', 'release']]));
  expect(await released.play()).toEqual(STOPPED);
});

it('a broken file fails its play, also one that comes later', async () => {
  const { player, native } = await open();
  const end = player.play();
  native.report({ error: 'Source error', isLoaded: false, playbackState: 'idle' });
  const failure = { success: false, error: 'Source error' };
  expect(await Promise.all([player.loaded, end, player.play()])).toEqual([failure, failure, failure]);
});

it('stays paused after a call, though the system plays on', async () => {
  const { player, native } = await open();
  void player.play();
  native.report({ playing: true });
  player.pause();
  // Drops the calls made so far, so that only the answer to the late "playing" status counts.
  native.calls.length = 0;
  native.report({ playing: true });
  expect(native.calls).toEqual(['pause']);
});

it.each([
  ['another app takes the speaker', [{ playing: true }, { playing: false }], STOPPED],
  ['the system never starts it', [], { success: false, error: 'No sound came.' }],
])('ends by itself when %s', async (_case, reports, end) => {
  const { player, native } = await open();
  // Comes after `open`, which waits in real time for the native player.
  vi.useFakeTimers();
  const play = player.play();
  // A sound that started and then fell silent ends as stopped. With no report at all, the play
  // fails instead.
  for (const report of reports) native.report(report);
  vi.advanceTimersByTime(31_000);
  expect(await play).toEqual(end);
  expect(native.calls).toContain('pause');
});

it('gives the speaker back before it goes, and sets the mode for other apps', async () => {
  const { player, native } = await open();
  player.release();
  // The second release must add no native calls to the four expected below.
  player.release();
  expect(native.calls).toEqual(['pause', 'seek 0', 'remove', 'release']);
  await setAudioMode('duckOthers');
  expect(modes).toMatchObject([
    { interruptionMode: 'doNotMix', playsInSilentMode: true },
    { interruptionMode: 'duckOthers', playsInSilentMode: true },
  ]);
});
