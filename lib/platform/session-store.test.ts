/*
 * Runs the phone's session store against mocks of the encrypted file store, whose files are in
 * `disk`, and of the key store. The session store opens as its module loads, so a test in which
 * the key store fails must arrange that before it calls `start`. A second `start` acts out a
 * restart: `disk` and the mocked keys outlive it, values held in the module's memory do not.
 */
import { beforeEach, expect, it, vi } from 'vitest';

const disk = new Map<string, { key: string; values: Map<string, string> }>();
let diskFull = false;
const keyStore = {
  get: vi.fn<(name: string) => string | null>(),
  set: vi.fn<(name: string, value: string) => void>(),
};

vi.mock('react-native-mmkv', () => ({
  createMMKV({ id, encryptionKey }: { id: string; encryptionKey: string }) {
    const file = disk.get(id) ?? { key: encryptionKey, values: new Map<string, string>() };
    disk.set(id, file);
    // A file opens only with the key it was created with, so a leftover file must be deleted
    // before a new key is used.
    if (file.key !== encryptionKey) throw new Error('unreadable');
    return {
      getString: (key: string) => file.values.get(key),
      set(key: string, value: string) {
        if (diskFull) throw new Error('no room');
        file.values.set(key, value);
      },
      remove: (key: string) => file.values.delete(key),
    };
  },
  deleteMMKV: (id: string) => disk.delete(id),
}));
vi.mock('./secure-store', () => ({ secureStore: keyStore }));

/** Imports the Android module afresh, as after a restart of the app. */
async function start() {
  vi.resetModules();
  return (await import('./session-store.ts')).sessionStore;
}

beforeEach(() => {
  vi.clearAllMocks();
  const keys = new Map<string, string>();
  keyStore.get.mockImplementation((name) => keys.get(name) ?? null);
  keyStore.set.mockImplementation((name, value) => void keys.set(name, value));
  disk.clear();
  diskFull = false;
});

it('closes the session with a key of its own from the key store, and finds it again', async () => {
  (await start()).setItem('session', 'tokens');
  const [[, key]] = keyStore.set.mock.calls;
  expect(key).toMatch(/^[0-9a-f]{32}$/);
  expect(disk.get('session')?.key).toBe(key);
  // The second start has lost the first one's memory, so these tokens can only come from `disk`.
  expect((await start()).getItem('session')).toBe('tokens');
});

it('starts empty when the key is gone', async () => {
  (await start()).setItem('session', 'tokens');
  keyStore.get.mockImplementation(() => {
    throw new Error('could not decrypt');
  });
  expect((await start()).getItem('session')).toBeNull();
});

it('keeps the session off the disk when there is no key store', async () => {
  keyStore.set.mockImplementation(() => {
    throw new Error('no key store');
  });
  const store = await start();
  store.setItem('session', 'tokens');
  expect(store.getItem('session')).toBe('tokens');
  // Storing the key threw inside `makeKey`, before `createMMKV` was called, so no file exists.
  expect(disk.size).toBe(0);
});

it('holds a renewed session that a full disk does not take, and forgets it at sign-out', async () => {
  const store = await start();
  store.setItem('session', 'old tokens');
  diskFull = true;
  store.setItem('session', 'new tokens');
  expect(store.getItem('session')).toBe('new tokens');
  // The disk still holds "old tokens" under the newer value in memory. Both must go, or the old
  // ones would reappear.
  store.removeItem('session');
  expect(store.getItem('session')).toBeNull();
});
