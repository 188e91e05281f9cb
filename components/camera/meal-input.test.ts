/*
 * Drives the meal input with a fake recogniser and a fake clock, and checks what the sheet shows
 * and what its listener is told. Speaking first awaits the availability check, so a test must let
 * the clock run, even by 0 ms, before a session exists to which it can send words or an end. Both
 * go to the newest session; events of an older one must be reported through the list of sessions.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import type { SpeechEnd, SpeechEvent } from '@/lib/platform/speech-recognizer';

import { createMealInput } from './meal-input';

/** A recogniser whose events are sent by the test. Like the real one, it reports an end when a session is aborted. */
function setUp() {
  const sessions: { report: (event: SpeechEvent) => void; abort: () => void }[] = [];
  const recognizer = {
    isAvailable: vi.fn(async () => true),
    start: vi.fn((_: unknown, report: (event: SpeechEvent) => void) => {
      // The end arrives synchronously, inside the abort call. When the input itself drops a
      // session it has cancelled the run before, so this event is ignored; on a pause without a
      // pending restart the event is what switches `listening` off.
      const abort = vi.fn(() => report({ kind: 'end', reason: 'aborted', message: '' }));
      sessions.push({ report, abort });
      return { stop: vi.fn(), abort };
    }),
    abort: () => sessions.at(-1)?.abort(),
  };
  const told = { onWords: vi.fn(), onProblem: vi.fn() };
  const input = createMealInput(recognizer);
  const disconnect = input.connect(told);
  const say = (text: string, isFinal = false) => sessions.at(-1)?.report({ kind: 'result', text, isFinal });
  const end = (reason: SpeechEnd) => sessions.at(-1)?.report({ kind: 'end', reason, message: '' });
  // `state` is a function, so that each call reads the store anew instead of keeping the value
  // from the setup.
  return { input, recognizer, sessions, told, disconnect, say, end, state: () => input.state.get() };
}

// The fake clock also controls `Date.now()`, by which the input measures how long ago the user
// started.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
/**
 * The async variant also runs pending promise callbacks, so `later()` without a time is enough to
 * get past the availability check.
 */
const later = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

it('a described meal waits in the text field; a correction is sent at once', async () => {
  const { input, told, sessions, say, state } = setUp();
  input.speak('en-US', 'describe');
  await later();
  say('two eggs');
  say('two eggs and toast', true);
  expect(state()).toMatchObject({ mode: 'text', draft: 'two eggs and toast', listening: false });
  // A final result ends the session, although the sheet stays open for editing.
  expect(sessions[0].abort).toHaveBeenCalled();
  expect(told.onWords).not.toHaveBeenCalled();
  input.submit();
  expect(told.onWords).toHaveBeenCalledWith('two eggs and toast', 'describe');

  input.speak('en-US', 'correct');
  await later();
  say('goose eggs', true);
  expect(told.onWords).toHaveBeenLastCalledWith('goose eggs', 'correct');
  expect(state().mode).toBeNull();
});

it('the button that opened the sheet settles what the words are for, until it closes', async () => {
  const { input, told, say, end, state } = setUp();
  // The user stops the recording and sends the words as text.
  input.speak('en-US', 'correct');
  await later();
  say('goose eggs');
  input.stop();
  expect(state().mode).toBe('text');
  input.submit();
  expect(told.onWords).toHaveBeenLastCalledWith('goose eggs', 'correct');

  // The user speaks again with the sheet's own microphone button.
  input.speak('en-US', 'correct');
  await later();
  // Nothing was heard, so the sheet switches to typing but stays open and keeps its purpose. The
  // next `speak` names none and takes over 'correct'.
  end('network');
  input.speak('en-US');
  await later();
  say('duck eggs', true);
  expect(told.onWords).toHaveBeenLastCalledWith('duck eggs', 'correct');

  input.speak('en-US', 'correct');
  // Closing resets the purpose to 'describe', which the following `speak` without a purpose then
  // picks up.
  input.close();
  input.speak('en-US');
  await later();
  say('soup', true);
  input.submit();
  expect(told.onWords).toHaveBeenLastCalledWith('soup', 'describe');
});

it('listens on through silence for 25 s after the user’s start', async () => {
  const { input, recognizer, end, state } = setUp();
  input.speak('zh-CN', 'describe');
  // The silence ends after 20 s, within the limit of 25 s, so a restart is due 350 ms later. The
  // second silence ends at 20 + 0.35 + 5 = 25.35 s, which is too late for another.
  await later(20_000);
  end('no-speech');
  expect(state().listening).toBe(true);
  await later(349);
  expect(recognizer.start).toHaveBeenCalledTimes(1);
  await later(1);
  expect(recognizer.start).toHaveBeenCalledTimes(2);
  await later(5_000);
  end('no-speech');
  await later(1_000);
  expect(recognizer.start).toHaveBeenCalledTimes(2);
  expect(state()).toMatchObject({ mode: 'voice', listening: false });
});

it('an aborted run changes nothing any more', async () => {
  const { input, sessions, state } = setUp();
  input.speak('en-US', 'describe');
  await later();
  // Speaking again makes the first run outdated. If its late events still counted, the final
  // result would fill the draft, or the failure would close the sheet.
  input.speak('en-US', 'describe');
  await later();
  const [first] = sessions;
  first.report({ kind: 'result', text: 'late', isFinal: true });
  first.report({ kind: 'end', reason: 'failed', message: '' });
  expect(state()).toMatchObject({ mode: 'voice', listening: true, draft: '' });
});

it.each<{ reason: SpeechEnd; mode: string | null; told: boolean }>([
  { reason: 'network', mode: 'text', told: true },
  { reason: 'unavailable', mode: 'text', told: true },
  { reason: 'aborted', mode: 'voice', told: false },
  { reason: 'denied', mode: null, told: true },
  { reason: 'failed', mode: null, told: true },
])('before the first word "$reason" leaves the sheet in the mode $mode', async ({ reason, mode, told }) => {
  // `told` is already the expected value of the case, so the listener's mocks are reached through
  // `rest`.
  const { input, end, state, ...rest } = setUp();
  input.speak('en-US', 'describe');
  await later();
  end(reason);
  expect(state()).toMatchObject({ mode, listening: false });
  expect(rest.told.onProblem).toHaveBeenCalledTimes(told ? 1 : 0);
});

it('words that were heard survive a failure', async () => {
  const { input, say, end, state } = setUp();
  input.speak('en-US', 'describe');
  await later();
  say('two eggs');
  // A draft is looked at before the reason for the end. Without one, 'failed' would close the
  // sheet and the words would be lost.
  end('failed');
  expect(state()).toMatchObject({ mode: 'text', draft: 'two eggs' });
});

it('the microphone goes off with the sheet, the screen and the app', async () => {
  const { input, recognizer, sessions, disconnect, end, state } = setUp();
  input.speak('en-US', 'describe');
  // The sheet is closed before the recogniser was found to be available.
  input.close();
  await later();
  expect(recognizer.start).not.toHaveBeenCalled();

  input.speak('en-US', 'describe');
  await later();
  input.pause();
  expect(sessions[0].abort).toHaveBeenCalled();
  expect(state()).toMatchObject({ mode: 'voice', listening: false });

  // The app goes to the background while a restart is pending.
  input.speak('en-US', 'describe');
  await later();
  end('no-speech');
  input.pause();
  await later(1_000);
  // Two starts are the two calls of `speak` since the sheet was closed; a restart that survived
  // the pause would be the third.
  expect(recognizer.start).toHaveBeenCalledTimes(2);
  expect(state().listening).toBe(false);

  input.speak('en-US', 'describe');
  await later();
  disconnect();
  expect(sessions[2].abort).toHaveBeenCalled();
  expect(state().mode).toBeNull();
});

it('types where there is no recogniser, and sends no blanks', async () => {
  const { input, recognizer, told, state } = setUp();
  recognizer.isAvailable.mockResolvedValue(false);
  input.speak('en-US', 'describe');
  await later();
  expect(state()).toMatchObject({ mode: 'text', listening: false });
  // Blanks are trimmed to nothing, so submitting them neither sends nor closes, and the text can
  // still be changed.
  input.edit('  ');
  input.submit();
  expect(told.onWords).not.toHaveBeenCalled();
  input.edit(' rice ');
  input.submit();
  expect(told.onWords).toHaveBeenCalledWith('rice', 'describe');
});
