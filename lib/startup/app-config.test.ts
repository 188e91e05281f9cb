// @vitest-environment jsdom
import { renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

/**
 * Stands in for the network: the stubbed `fetch` passes each request here, so its call count is
 * the number of requests.
 */
const answer = vi.fn<() => Response>();
const foreground = new Set<() => void>();
// The backend client registers with `onAppPhase` as soon as it is imported, so the mock must offer
// that too. Foreground listeners are collected so that a test can call them itself.
vi.mock('@/lib/platform/app-state', () => ({
  onAppPhase: () => () => {},
  onForeground: (listener: () => void) => void foreground.add(listener),
}));

const row = { maintenance_enabled: true, maintenance_title_en: null, update_min_version_android: null };
const withRow = () => Response.json([row]);
const offline = () => {
  throw new TypeError('fetch failed');
};

beforeEach(() => {
  // The configuration, the time of the last fetch and the watch flag live in the module. Each test
  // therefore imports it anew, after this reset, and starts with nothing fetched.
  vi.resetModules();
  foreground.clear();
  answer.mockReset();
  vi.stubGlobal('fetch', async () => answer());
});
afterEach(() => vi.useRealTimers());

it('stands on its defaults while offline, takes the row later and keeps it when the next fetch fails', async () => {
  const { useAppConfig, refreshAppConfig } = await import('./app-config');
  answer.mockImplementation(offline);
  const { result } = renderHook(useAppConfig);
  await waitFor(() => expect(answer).toHaveBeenCalledTimes(1));
  expect(result.current).toMatchObject({ maintenance_enabled: false, update_mode: 'off' });

  answer.mockImplementation(withRow);
  await refreshAppConfig();
  const filled = { maintenance_enabled: true, maintenance_title_en: 'System Maintenance' };
  await waitFor(() => expect(result.current).toMatchObject({ ...filled, update_min_version_android: null }));

  answer.mockImplementation(offline);
  await refreshAppConfig();
  expect(result.current.maintenance_enabled).toBe(true);
  // One request comes from mounting the hook and two from the explicit refreshes. A retry by the
  // client would raise the count.
  expect(answer).toHaveBeenCalledTimes(3);
});

it('takes a change that the backend announces, if it is one', async () => {
  const { useAppConfig, applyAppConfigPayload } = await import('./app-config');
  answer.mockImplementation(withRow);
  const { result } = renderHook(useAppConfig);
  await waitFor(() => expect(result.current.maintenance_enabled).toBe(true));
  // The text 'true' is not a boolean, so the whole payload is dropped and its 'force' never shows.
  applyAppConfigPayload({ new: { maintenance_enabled: 'true', update_mode: 'force' } });
  applyAppConfigPayload({ new: null });
  expect(result.current.update_mode).toBe('off');
  // An announced row is laid over the defaults, not over the current configuration, so the null
  // `update_mode` gives 'off'.
  applyAppConfigPayload({ new: { maintenance_enabled: false, update_mode: null, update_message_en: 'New' } });
  await waitFor(() => expect(result.current.update_message_en).toBe('New'));
  expect(result.current).toMatchObject({ maintenance_enabled: false, update_mode: 'off' });
});

it('asks again when the app comes back after more than half a minute', async () => {
  // Only `Date` is faked. Real timers keep running, which `waitFor` needs for its polling.
  vi.useFakeTimers({ toFake: ['Date'], now: 0 });
  const { useAppConfig, refreshAppConfig } = await import('./app-config');
  answer.mockImplementation(withRow);
  // The sign-in fetches the configuration before the first view does.
  await refreshAppConfig();
  renderHook(useAppConfig);
  renderHook(useAppConfig);
  const comeBack = (at: number) => {
    vi.setSystemTime(at);
    for (const listener of foreground) listener();
  };
  // The gap must exceed 30,000 ms. Counted from the fetch at 0, 30,000 is too soon and 30,001
  // fetches; 60,001 is again exactly 30,000 later and is skipped. With the first refresh that
  // makes two requests.
  comeBack(30_000);
  comeBack(30_001);
  comeBack(60_001);
  await waitFor(() => expect(answer).toHaveBeenCalledTimes(2));
  // Two mounted hooks share one listener, because the watch starts once per module.
  expect(foreground.size).toBe(1);
});
