import { vi } from 'vitest';
import { WebSocket } from 'ws';

// The backend client refuses to start without one, and Node has none before version 22.
globalThis.WebSocket ??= WebSocket as unknown as typeof globalThis.WebSocket;

// What a browser gives every page and jsdom or Node leave out.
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

// A second is the default; on a busy machine that tells slow from wrong no better than a coin.
const { waitFor } = vi;
vi.waitFor = (check, options = {}) =>
  waitFor(check, { timeout: 10_000, ...(typeof options === 'number' ? { timeout: options } : options) });
