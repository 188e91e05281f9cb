// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { getI18n } from '@/constants/i18n';
import { requestVoiceCall } from '@/lib/auth/voice-call';

import { useRateLimitCountdown } from './useRateLimitCountdown';
import { useVoiceOtp, voiceTexts } from './useVoiceOtp';

// No real call is requested; each test decides what the service answers and when.
vi.mock('@/lib/auth/voice-call', () => ({ requestVoiceCall: vi.fn() }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Advances one second at a time, because the countdown starts its next timer only after a render. */
const pass = async (seconds: number) => {
  // A single jump over several seconds would fire only the timer that is already set.
  for (let done = 0; done < seconds; done++) await act(() => vi.advanceTimersByTimeAsync(1000));
};

/**
 * The server's own wording, from which the hook has to read the number of seconds.
 */
const wait = (seconds: number) =>
  `For security purposes, you can only request this after ${seconds} seconds.`;

it('counts a wait down, shows nothing after it, and counts anew when told again', async () => {
  const { result, rerender } = renderHook(
    ({ error }: { error: string | null }) => useRateLimitCountdown(error, 'en'),
    { initialProps: { error: wait(3) } as { error: string | null } },
  );
  const shown: (string | undefined)[] = [];
  // Four rounds for a wait of three seconds: 3, 2 and 1 are shown while active, and the fourth
  // round finds nothing.
  for (let second = 0; second < 4; second++) {
    shown.push(result.current.displayError?.match(/\d+/)?.[0]);
    expect(result.current.active).toBe(second < 3);
    // The same message given again on a render must not start the count anew.
    rerender({ error: wait(3) });
    await pass(1);
  }
  expect(shown).toEqual(['3', '2', '1', undefined]);
  // Once the error has been cleared, the same text counts as a new one.
  rerender({ error: null });
  rerender({ error: wait(3) });
  expect(result.current.active).toBe(true);
});

// A wait of zero seconds shows nothing, a limit without a time gets a general text whatever its
// case, and other errors pass through unchanged.
it.each([
  [wait(0), null],
  ['Too Many Requests within 0 seconds', null],
  ['TOO MANY requests', 'Too many requests. Please try again later.'],
  ['over_sms_send_rate_limit', 'Too many requests. Please try again later.'],
  ['Request rate limit reached', 'Too many requests. Please try again later.'],
  ['Invalid login credentials', 'Invalid login credentials'],
  [null, null],
])('shows for "%s": %s', (error, text) => {
  const { result } = renderHook(() => useRateLimitCountdown(error, 'en'));
  expect(result.current).toEqual({ displayError: text, active: false });
});

const voiceCall = (initial: string | null) =>
  renderHook(({ phone }) => useVoiceOtp(phone, 'en', voiceTexts(getI18n('en'))), {
    initialProps: { phone: initial },
  });
/**
 * Gives the text as the user reads it, or null without a banner.
 */
const bannerOf = ({ current: voice }: { current: ReturnType<typeof useVoiceOtp> }) =>
  voice.voiceBanner && voice.bannerMessage(voice.voiceBanner);

it('prepares for the call, names the caller, and is gone after half a minute', async () => {
  // The answer takes two seconds, which leaves time to look at the banner before the caller is
  // known.
  vi.mocked(requestVoiceCall).mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 2000));
    return { from: '+1999' };
  });
  const { result, rerender } = voiceCall('+1555');
  // The promise is not awaited, as it cannot settle until the fake clock is moved.
  act(() => void result.current.handleVoiceCall());
  expect(bannerOf(result)).toMatch(/a verification call is coming.*\(6\)$/);
  act(() => void result.current.handleVoiceCall());
  // The second tap came while the first request was still open, so it must not ask for another
  // call.
  expect(requestVoiceCall).toHaveBeenCalledTimes(1);
  await pass(2);
  // The count goes on from the tap, not from the answer: 6 less the two seconds that passed is 4.
  expect(bannerOf(result)).toMatch(/\+1999 will call you.*\(4\)$/);
  // The answer came at second 2, so its half minute ends at 32. At 31 the banner is still there,
  // by now without a number.
  await pass(29);
  expect(bannerOf(result)).toMatch(/code$/);
  await pass(1);
  expect(bannerOf(result)).toBeNull();

  act(() => void result.current.handleVoiceCall());
  // The number is taken away while the request is open; its late answer must not bring a banner
  // back.
  rerender({ phone: null });
  await pass(2);
  expect(bannerOf(result)).toBeNull();
});

it('keeps saying that no call comes, until something is typed', async () => {
  // Null stands for a call that could not be placed.
  vi.mocked(requestVoiceCall).mockResolvedValue(null);
  const { result } = voiceCall('+1555');
  await act(() => result.current.handleVoiceCall());
  // Longer than the half minute after which the banner of a successful call is gone.
  await pass(40);
  expect(result.current.voiceBanner).toEqual({
    type: 'error',
    message: 'Voice call failed, please try again',
  });
  act(() => result.current.dismissVoiceBanner());
  expect(result.current.voiceBanner).toBeNull();
});
