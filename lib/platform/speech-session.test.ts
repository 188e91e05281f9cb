/*
 * Checks the session rules of `createSpeechRecognizer` without a real recogniser. `fakePlatform`
 * keeps each `prepare` pending until `openMicrophone`, so a test decides what happens before and
 * after the microphone opens. The test then plays the recogniser by calling `report` on a run, and
 * compares two records: `told`, what the listener got, and `calls`, what the session asked of the
 * run.
 */
import { afterEach, expect, it, vi } from 'vitest';

import type { SpeechEvent } from './speech-recognizer';
import { createSpeechRecognizer, type Recognizer, type RecognizerEvent } from './speech-session';

/** A recogniser whose reports come from the test. Each start gets its own run. */
function fakePlatform() {
  const runs: (Recognizer & { report: (event: RecognizerEvent) => void; calls: string[] })[] = [];
  let open: (() => void)[] = [];
  const speech = createSpeechRecognizer({
    isAvailable: async () => true,
    prepare: () =>
      new Promise((resolve) => {
        const calls: string[] = [];
        const run = {
          calls,
          // Does nothing until `start` puts the session's own function in its place.
          report: (_event: RecognizerEvent) => {},
          start(report: (event: RecognizerEvent) => void) {
            calls.push('start');
            run.report = report;
          },
          stop: () => calls.push('stop'),
          close: () => calls.push('close'),
        };
        runs.push(run);
        open.push(() => resolve({ success: true, data: run }));
      }),
  });

  /** Starts a session and records its events, in a word or two each. */
  function start() {
    const told: string[] = [];
    const session = speech.start({ language: 'en-US' }, (event: SpeechEvent) =>
      told.push(event.kind === 'end' ? event.reason : event.kind === 'result' ? event.text : event.kind),
    );
    return { session, told };
  }

  /** Opens the microphone for all sessions that wait for it. */
  async function openMicrophone() {
    for (const resolve of open) resolve();
    open = [];
    // Resolving only queues the rest of the session's `open`. These turns let it run, so that
    // `start` or `close` has been called on the run before the test goes on.
    await Promise.resolve();
    await Promise.resolve();
  }
  return { runs, start, openMicrophone, abort: speech.abort };
}

const words = (text: string, isFinal = false): RecognizerEvent => ({ kind: 'result', text, isFinal });

afterEach(() => void vi.useRealTimers());

// Each row holds a name, the recogniser's events and what the listener should be told. In the row
// of blank results, " " and "" are dropped after trimming and " rice" arrives as "rice". The code
// "client" means a failure here, because no stop came before it.
it.each<[string, RecognizerEvent[], string[]]>([
  ['silence, as Android says it', [{ kind: 'end', error: 'speech-timeout' }], ['no-speech']],
  ['silence, as the browser says it', [{ kind: 'end', error: 'no-speech' }], ['no-speech']],
  ['an end without a word', [{ kind: 'end' }], ['no-speech']],
  ['silence after words', [words('rice'), { kind: 'end', error: 'no-speech' }], ['rice', 'done']],
  ['blank results', [words(' '), words(' rice'), words(''), { kind: 'end' }], ['rice', 'done']],
  ['an error and its end', [{ kind: 'end', error: 'network' }, { kind: 'end' }], ['network']],
  ['words after the end', [{ kind: 'end' }, words('rice')], ['no-speech']],
  ['an abort that nobody here asked for', [{ kind: 'end', error: 'client' }], ['failed']],
])('tells of %s', async (_name, events, expected) => {
  const { runs, start, openMicrophone } = fakePlatform();
  const { told } = start();
  await openMicrophone();
  for (const event of events) runs[0].report(event);
  expect(told).toEqual(expected);
  // Holds for rows with two ends as well: the second must not close the run again.
  expect(runs[0].calls).toEqual(['start', 'close']);
});

it('lets one session run, and none of an older one’s late events through', async () => {
  const { runs, start, openMicrophone } = fakePlatform();
  const first = start();
  const second = start();
  await openMicrophone();
  // The second start aborted the first session while its `prepare` was still pending, so the first
  // run is closed without ever being started.
  expect(runs.map((run) => run.calls)).toEqual([['close'], ['start']]);

  const third = start();
  await openMicrophone();
  runs[1].report(words('late'));
  runs[1].report({ kind: 'end' });
  // The third start has already ended this session. Another abort must neither add a second
  // "aborted" nor close the run again.
  second.session.abort();
  runs[2].report(words('rice'));
  expect([first.told, second.told, third.told]).toEqual([['aborted'], ['aborted'], ['rice']]);
  expect(runs[1].calls).toEqual(['start', 'close']);
});

it('frees the microphone that opens after the session was ended', async () => {
  const { runs, start, openMicrophone } = fakePlatform();
  // The second `start` aborts the first session, and the stop comes before there is a recogniser,
  // so that session ends at once with "no-speech". Both microphones still open later and must be
  // closed.
  const [aborted, stopped] = [start(), start()];
  stopped.session.stop();
  await openMicrophone();
  expect([aborted.told, stopped.told]).toEqual([['aborted'], ['no-speech']]);
  expect(runs.map((run) => run.calls)).toEqual([['close'], ['close']]);
});

it('lets speech output and the background silence whoever listens, but not the question for the microphone', async () => {
  const { start, openMicrophone, abort } = fakePlatform();
  const { told } = start();
  // `abort` acts on the session that is listening, and there is none until the microphone opens,
  // so this call changes nothing.
  abort();
  await openMicrophone();
  expect(told).toEqual([]);
  abort();
  expect(told).toEqual(['aborted']);
});

it('waits for the last result after a stop, but not for ever', async () => {
  vi.useFakeTimers();
  const { runs, start, openMicrophone } = fakePlatform();
  const answered = start();
  await openMicrophone();
  answered.session.stop();
  runs[0].report(words('rice and beans', true));
  // After a stop, "client" counts as a quiet end rather than a failure, and since words were heard
  // the reason becomes "done".
  runs[0].report({ kind: 'end', error: 'client' });
  expect(answered.told).toEqual(['rice and beans', 'done']);

  const silent = start();
  await openMicrophone();
  silent.session.stop();
  expect(silent.told).toEqual([]);
  // Fires the timer that the stop has set, in place of an end that this run never reports.
  vi.runAllTimers();
  expect(silent.told).toEqual(['no-speech']);
  expect(runs[1].calls).toEqual(['start', 'stop', 'close']);
});
