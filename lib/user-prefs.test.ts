/*
 * Runs the settings sync against a fake server that lives in memory. `fetch` is replaced by
 * `answer`, which reads and writes `table`, and fake timers let a test step over the delay before
 * an upload. A change goes to `kv` and then to `syncPrefToServer`; what arrives is collected in
 * `uploads`, and what a restore brings back in `restored`. The modules are loaded afresh before
 * each test, so no pending change or user leaks into the next one.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import type { LocalKey } from '@/lib/kv/keys';

type Prefs = Record<string, unknown>;

/** The content of the table `user_preferences`: each user's settings by the user's id. */
const table = new Map<string, Prefs>();
/**
 * The accepted uploads in order, each with the whole settings object. A request that fails leaves
 * nothing here.
 */
let uploads: Prefs[];
let online: boolean;
/** A test sets this to delay an answer. */
let gate: Promise<void>;

async function answer(input: string, init: RequestInit = {}): Promise<Response> {
  const url = new URL(input);
  const row = init.method === 'POST' ? JSON.parse(String(init.body)) : null;
  // Looked up before the wait at the gate, so a delayed read answers with the state at the time of
  // asking. Writes and the check of `online` come after the wait.
  const found = table.get(url.searchParams.get('user_id')?.replace('eq.', '') ?? '');
  await gate;
  if (!online) return Response.json({ message: 'down' }, { status: 500 });
  if (!row) return Response.json(found ? [{ prefs: found }] : []);
  table.set(row.user_id, row.prefs);
  uploads.push(row.prefs);
  return new Response(null, { status: 201 });
}

let prefs: typeof import('@/lib/user-prefs');
let kv: typeof import('@/lib/kv').kv;
let restored: string[][];

/** Loads the modules afresh, as after a restart of the app. `local` is what the last start has stored. */
async function start(local: Record<string, string> = {}) {
  // Both imports follow the same reset, so this `kv` is the instance that the settings module
  // uses. The stored values go in before that module loads, as on a real start.
  vi.resetModules();
  ({ kv } = await import('@/lib/kv'));
  for (const [key, value] of Object.entries(local)) kv.set(key as LocalKey, value);
  prefs = await import('@/lib/user-prefs');
  prefs.onPrefsRestored((keys) => restored.push(keys));
}

const change = (key: LocalKey, value: string) => {
  kv.set(key, value);
  prefs.syncPrefToServer(key, value);
};
/**
 * Long enough for the delayed upload to start. The async variant also lets the promises of the
 * requests settle.
 */
const afterUpload = () => vi.advanceTimersByTimeAsync(900);

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', answer);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  table.clear();
  // Must come before `start`. The callback there reads the variable `restored` at each call, so a
  // test may assign a new list later.
  [uploads, online, gate, restored] = [[], true, Promise.resolve(), []];
  await start();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it('brings known settings to this phone and tells which', async () => {
  table.set('anna', {
    theme_mode: 'dark',
    ravo_muted: true,
    tts_voice_en: null,
    ravo_whisper_model: 'big',
    other: 'x',
  });
  await prefs.restorePrefsFromServer('anna');
  expect([kv.get('theme_mode'), kv.get('ravo_muted'), kv.get('ravo_whisper_model')]).toEqual([
    'dark',
    'true',
    null,
  ]);
  // Neither the null, the model nor the unknown key is reported. The boolean is stored as the text
  // "true".
  expect(restored).toEqual([['ravo_muted', 'theme_mode']]);
});

it('sends a burst of changes as one, and only what belongs to the copy', async () => {
  await prefs.restorePrefsFromServer('anna');
  for (const key of ['theme_mode', 'tts_provider', 'ravo_whisper_model', 'unit_weight'] as const)
    change(key, '1');
  await afterUpload();
  expect(uploads).toEqual([{ theme_mode: '1', tts_provider: '1' }]);
  // Null takes the key out of the copy. The upload then carries all remaining settings, not just
  // the difference.
  prefs.syncPrefToServer('tts_provider', null);
  await afterUpload();
  expect(uploads[1]).toEqual({ theme_mode: '1' });
});

describe('a setting changed here', () => {
  it('before the first restore waits for it, then wins on both sides', async () => {
    table.set('anna', { theme_mode: 'light', center_tab_mode: 'ravo' });
    prefs.setPrefsUser('anna');
    change('theme_mode', 'dark');
    await afterUpload();
    // An upload replaces the user's whole row, so sending before the first restore would lose
    // `center_tab_mode`.
    expect(uploads).toEqual([]);
    await prefs.restorePrefsFromServer('anna');
    expect(kv.get('theme_mode')).toBe('dark');
    expect(restored).toEqual([['center_tab_mode']]);
    await afterUpload();
    expect(uploads).toEqual([{ theme_mode: 'dark', center_tab_mode: 'ravo' }]);
  });

  it('stays to be sent when sending fails, also over a later restore and a new start', async () => {
    table.set('anna', { theme_mode: 'light' });
    await prefs.restorePrefsFromServer('anna');
    online = false;
    change('theme_mode', 'dark');
    await afterUpload();
    // Takes everything in `kv`, not just the setting: the note that it is still unsent has to
    // survive there, as `start` discards the memory of the modules.
    const left = Object.fromEntries(kv.keys().map((key) => [key, kv.get(key)!]));
    await start(left);

    online = true;
    restored = [];
    await prefs.restorePrefsFromServer('anna');
    expect(kv.get('theme_mode')).toBe('dark');
    expect(restored).toEqual([]);
    await afterUpload();
    expect(table.get('anna')).toEqual({ theme_mode: 'dark' });
  });

  it('is not undone by a restore that was asked for while it was being sent', async () => {
    table.set('anna', { theme_mode: 'light' });
    await prefs.restorePrefsFromServer('anna');
    let open = () => {};
    // From here on requests hang, so the restore is asked for while the upload is under way. Its
    // answer may still hold "light".
    gate = new Promise((resolve) => (open = resolve));
    change('theme_mode', 'dark');
    await afterUpload();
    const again = prefs.restorePrefsFromServer('anna');
    open();
    await again;
    expect(kv.get('theme_mode')).toBe('dark');
  });

  it('joins what another device has saved since', async () => {
    await prefs.restorePrefsFromServer('anna');
    // Changes the row behind the app's back. The upload has to read it again before writing, or
    // "dark" would be lost.
    table.set('anna', { theme_mode: 'dark' });
    change('center_tab_mode', 'camera');
    await afterUpload();
    expect(table.get('anna')).toEqual({ theme_mode: 'dark', center_tab_mode: 'camera' });
    expect(kv.get('theme_mode')).toBe('dark');
  });

  it('is not sent while the server’s copy could not be read', async () => {
    online = false;
    const reading = prefs.restorePrefsFromServer('anna');
    // Time has to be advanced before the restore is awaited, since timers it waits for would
    // otherwise never fire.
    await vi.advanceTimersByTimeAsync(10_000);
    await reading;
    online = true;
    change('theme_mode', 'dark');
    await afterUpload();
    expect(uploads).toEqual([]);
  });
});

it('drops what comes for a former user, and what he had not sent', async () => {
  table.set('anna', { theme_mode: 'dark' });
  let open = () => {};
  gate = new Promise((resolve) => (open = resolve));
  const late = prefs.restorePrefsFromServer('anna');
  change('tts_provider', 'device');
  // The user changes while the answer for "anna" is still held back, so it must not reach `kv`.
  // The unsent `tts_provider` must not go to "ben" either.
  prefs.setPrefsUser('ben');
  open();
  await late;
  expect(kv.get('theme_mode')).toBeNull();
  await prefs.restorePrefsFromServer('ben');
  change('ravo_muted', 'true');
  prefs.setPrefsUser(null);
  change('ravo_muted', 'false');
  await afterUpload();
  expect(uploads).toEqual([]);
  // Restoring the same user again must not revive the change that was pending at sign-out, nor
  // send the one made while nobody was set.
  await prefs.restorePrefsFromServer('ben');
  await afterUpload();
  expect(uploads).toEqual([]);
});
