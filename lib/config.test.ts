/*
 * The settings are computed once, when `config.ts` is loaded. Each test therefore sets the
 * variables first and imports afterwards, and `resetModules` makes the next import compute them
 * afresh.
 */
import { afterEach, expect, it, vi } from 'vitest';

afterEach(() => {
  vi.unstubAllEnvs();
  vi.resetModules();
});

it('settings that are left empty in .env take their defaults', async () => {
  vi.stubEnv('EXPO_PUBLIC_SUPABASE_URL', 'https://project.example/');
  vi.stubEnv('EXPO_PUBLIC_TTS_GATEWAY_URL', '');
  vi.stubEnv('EXPO_PUBLIC_DOWNLOAD_URL', '');
  const config = await import('./config');
  // The slash at the end of the address is dropped, which keeps `/tts` from following a double
  // one.
  expect(config.SUPABASE_URL).toBe('https://project.example');
  expect(config.ONLINE_TTS_GATEWAY_URL).toBe('https://project.example/tts');
  expect(config.APP_STORE_URL).toMatch(/^https:/);
});

it('a build can do without a speech gateway', async () => {
  vi.stubEnv('EXPO_PUBLIC_TTS_GATEWAY_URL', 'off');
  expect((await import('./config')).ONLINE_TTS_GATEWAY_URL).toBe('');
});
