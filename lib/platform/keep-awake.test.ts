/*
 * Runs both keep-awake modules against fakes that log into the shared `calls`. Each test installs
 * its fake before importing the module, and waits for the final log because releases pass through
 * promises.
 */
import { beforeEach, expect, it, vi } from 'vitest';

const calls: string[] = [];
beforeEach(() => {
  calls.length = 0;
});

it('asks the phone for each tag in order, and gives back only what is held', async () => {
  vi.doMock('expo-keep-awake', () => ({
    activateKeepAwakeAsync: async (tag: string) => void calls.push(`on ${tag}`),
    deactivateKeepAwake: async (tag: string) => void calls.push(`off ${tag}`),
  }));
  const { keepAwake, allowSleep } = await import('./keep-awake.ts');
  // Nothing is held yet, so this adds no entry.
  allowSleep('speech');
  keepAwake('speech');
  allowSleep('speech');
  allowSleep('speech');
  keepAwake('run');
  await vi.waitFor(() => expect(calls).toEqual(['on speech', 'off speech', 'on run']));
});

it('holds one lock of the browser for all tags, and frees it with the last', async () => {
  vi.stubGlobal('navigator', {
    wakeLock: {
      request: async () => {
        calls.push('lock');
        return { release: async () => void calls.push('free') };
      },
    },
  });
  const { keepAwake, allowSleep } = await import('./keep-awake.web.ts');
  allowSleep('speech');
  keepAwake('speech');
  keepAwake('run');
  allowSleep('speech');
  // The first `keepAwake` requests the lock synchronously, so no wait is needed; `run` still holds
  // it.
  expect(calls).toEqual(['lock']);
  allowSleep('run');
  await vi.waitFor(() => expect(calls).toEqual(['lock', 'free']));
});
