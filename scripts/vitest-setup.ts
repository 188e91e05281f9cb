import { vi } from 'vitest';
import { WebSocket } from 'ws';

// The backend client needs a WebSocket, which Node has only from version 22 on.
globalThis.WebSocket ??= WebSocket as unknown as typeof globalThis.WebSocket;

// Tests without a page run as on a Chinese phone, whatever the language of this machine.
if (typeof window === 'undefined') {
  const navigator = { language: 'zh-CN', languages: ['zh-CN'] };
  Object.defineProperty(globalThis, 'navigator', { value: navigator, configurable: true, writable: true });
}

// jsdom has no `matchMedia`.
if (typeof window !== 'undefined' && !window.matchMedia) {
  window.matchMedia = (query: string) =>
    ({
      matches: false,
      media: query,
      addEventListener: () => {},
      removeEventListener: () => {},
      addListener: () => {},
      removeListener: () => {},
    }) as unknown as MediaQueryList;
}

// By default `vi.waitFor` waits for one second, which is too short on a busy machine.
const { waitFor } = vi;
vi.waitFor = (check, options = {}) =>
  waitFor(check, { timeout: 10_000, ...(typeof options === 'number' ? { timeout: options } : options) });
