// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { leadIn, useAutoSpeak } from '@/hooks/useAutoSpeak';
import { kv } from '@/lib/kv';
import { speakBroadcast, stopBroadcast } from '@/lib/speech/broadcast';

// Records what would be spoken, without a speech engine.
vi.mock('@/lib/speech/broadcast', () => ({ speakBroadcast: vi.fn(), stopBroadcast: vi.fn() }));
// The screen counts as focused throughout, so only the props and the state of the app can silence
// the hook.
vi.mock('expo-router', () => ({ useIsFocused: () => true }));

/**
 * The texts passed to the speaker since the last clearing, oldest first.
 */
const read = () => vi.mocked(speakBroadcast).mock.calls.map(([text]) => text);

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Set before each test, because one of them removes it.
  kv.set('tts_auto_read', 'true');
});
afterEach(() => {
  // Unmounts while the fake timers are still in place, so that the hook clears its timers on the
  // same clock that set them.
  cleanup();
  vi.useRealTimers();
});

type Props = Parameters<typeof useAutoSpeak>[0];

/** Renders the hook. Each step changes some props and lets a second pass. */
function watch(first: Props, steps: Partial<Props>[]) {
  let props = first;
  const { rerender, unmount } = renderHook(useAutoSpeak, { initialProps: props });
  const pass = () => act(() => void vi.advanceTimersByTime(1000));
  pass();
  for (const step of steps) {
    // Each step is laid over the props before it, so { ready: true } keeps the text 'b' of the
    // step before.
    props = { ...props, ...step };
    rerender(props);
    // The second lets a delayed reading happen before the next step can replace it.
    pass();
  }
  return unmount;
}

// Each case gives the first props, the steps and the texts expected to be read. In the first one
// 'a' is there from the start and stays unread, the repeated 'b' is read once, and 'c' follows.
it.each<[string, Props, Partial<Props>[], string[]]>([
  ['only what comes later', { text: 'a' }, [{ text: 'b' }, { text: 'b' }, { text: 'c' }], ['b', 'c']],
  ['a text when it is complete', { text: 'a' }, [{ text: 'b', ready: false }, { ready: true }], ['b']],
  [
    'nothing that changed while it was away',
    { text: 'a', active: true },
    [{ active: false }, { text: 'b' }, { active: true }, { active: false }, { text: 'c', active: true }],
    [],
  ],
  [
    'at once what a short-lived view brings',
    { text: null, active: true, speakOnAppear: true, immediate: true },
    [{ text: 'a' }],
    ['a'],
  ],
])('reads %s', (_case, first, steps, expected) => {
  watch(first, steps);
  expect(read()).toEqual(expected);
});

it('is silent for those who did not ask for it', () => {
  // Without the setting, not even speakOnAppear makes the hook read.
  kv.remove('tts_auto_read');
  watch({ text: 'a', speakOnAppear: true }, [{ text: 'b' }]);
  expect(read()).toEqual([]);
});

it('leaving the view ends the speech, and what was about to be read', () => {
  const unmount = watch({ text: 'a' }, []);
  // Merely showing the view must not stop a speech that something else may have started.
  expect(stopBroadcast).not.toHaveBeenCalled();
  unmount();
  expect(stopBroadcast).toHaveBeenCalledTimes(1);

  const { rerender } = renderHook(useAutoSpeak, { initialProps: { text: 'a', active: true } as Props });
  rerender({ text: 'b', active: true });
  // No time passes between the new text and this step, so 'b' is still waiting to be read when the
  // view becomes inactive.
  rerender({ text: 'b', active: false });
  vi.advanceTimersByTime(1000);
  expect(read()).toEqual([]);
});

it('reads nothing while the app is in the background, nor on the return to it', () => {
  const turn = (visibilityState: string) => {
    // An own property hides the getter that jsdom has on the prototype; it is configurable so that
    // the next turn can define it again.
    Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
    act(() => void document.dispatchEvent(new Event('visibilitychange')));
  };
  const { rerender } = renderHook(useAutoSpeak, { initialProps: { text: 'a' } as Props });
  turn('hidden');
  // The text changes while the app is hidden. It must count as already seen on the return, and not
  // be read late.
  rerender({ text: 'b' });
  vi.advanceTimersByTime(1000);
  turn('visible');
  vi.advanceTimersByTime(1000);
  expect(read()).toEqual([]);
});

it('leads into the text', () => {
  // Closing marks and spaces give way to one comma of the language, the full-width one in Chinese,
  // so the voice goes on into the text that follows.
  expect(leadIn('提醒！！', 'zh')).toBe('提醒，');
  expect(leadIn('Zuruvuz reminder. ', 'en')).toBe('Zuruvuz reminder, ');
});
