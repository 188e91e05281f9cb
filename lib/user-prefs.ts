import { kv } from '@/lib/kv';
import { BACKED_UP_PREF_KEYS, EXCLUDED_PREF_KEYS } from '@/lib/kv/keys';
import { supabase } from '@/lib/supabase';
import { errorMessage } from '@/lib/utils/error-message';
import { isRecord } from '@/lib/utils/json';
import { createQueue } from '@/lib/utils/queue';

/**
 * A copy of the user's settings on the server, for the next phone or the next installation. To change one of
 * these keys, write it to the local store and then pass it to `syncPrefToServer`.
 */
export { BACKED_UP_PREF_KEYS, EXCLUDED_PREF_KEYS };
export type BackedUpPrefKey = (typeof BACKED_UP_PREF_KEYS)[number];

type Prefs = Partial<Record<BackedUpPrefKey, string>>;
/** The value of a removed setting is null. */
type Changes = Partial<Record<BackedUpPrefKey, string | null>>;

/**
 * The state of one user's copy. Each user gets a new object, so that late answers cannot change the next
 * user's.
 */
interface Backup {
  userId: string;
  onServer: Prefs;
  unsent: Changes;
  /** Whether the server's copy has been read. Only then does a change start an upload. */
  restored: boolean;
  /** Reads and writes run one after the other, so that a read does not miss a write in progress. */
  inTurn: ReturnType<typeof createQueue>;
}

const UPLOAD_DELAY_MS = 800;
/** Unsent changes are stored, because the next start would undo them otherwise. */
const UNSENT_KEY = 'user_prefs_unsent_v1';

let current: Backup | null = null;
let uploadTimer: ReturnType<typeof setTimeout> | null = null;
const listeners = new Set<(keys: BackedUpPrefKey[]) => void>();

const isBackedUp = (key: string): key is BackedUpPrefKey =>
  BACKED_UP_PREF_KEYS.some((known) => known === key);

function readUnsent(userId: string): Changes {
  const stored = kv.getJson(UNSENT_KEY);
  if (!isRecord(stored) || stored.userId !== userId || !isRecord(stored.changes)) return {};
  return Object.fromEntries(
    Object.entries(stored.changes).filter(
      ([key, value]) => isBackedUp(key) && (value === null || typeof value === 'string'),
    ),
  );
}

const hasUnsent = ({ unsent }: Backup): boolean => Object.keys(unsent).length > 0;

function keepUnsent(backup: Backup): void {
  const { userId, unsent } = backup;
  if (hasUnsent(backup)) kv.setJson(UNSENT_KEY, { userId, changes: unsent });
  else kv.remove(UNSENT_KEY);
}

export function setPrefsUser(userId: string | null | undefined): void {
  if ((userId || null) === (current?.userId ?? null)) return;
  if (uploadTimer) clearTimeout(uploadTimer);
  uploadTimer = null;
  const unsent = userId ? readUnsent(userId) : {};
  current = userId ? { userId, onServer: {}, unsent, restored: false, inTurn: createQueue() } : null;
  if (current) keepUnsent(current);
  else kv.remove(UNSENT_KEY);
}

export function syncPrefToServer(key: string, value: string | number | boolean | null | undefined): void {
  if (!current || !isBackedUp(key)) return;
  current.unsent[key] = value === null || value === undefined ? null : String(value);
  keepUnsent(current);
  scheduleUpload(current);
}

function scheduleUpload(backup: Backup): void {
  if (!backup.restored || uploadTimer) return;
  uploadTimer = setTimeout(() => {
    uploadTimer = null;
    // The upload replaces the whole copy, to which another device may have added since. So the copy is read first.
    void backup.inTurn(async () => (await read(backup)) && upload(backup));
  }, UPLOAD_DELAY_MS);
}

function withChanges(prefs: Prefs, changes: Changes): Prefs {
  const kept = Object.entries({ ...prefs, ...changes }).filter(([, value]) => value !== null);
  return Object.fromEntries(kept);
}

async function upload(backup: Backup): Promise<void> {
  if (backup !== current || !hasUnsent(backup)) return;
  const sent = { ...backup.unsent };
  const prefs = withChanges(backup.onServer, sent);
  try {
    const { error } = await supabase
      .from('user_preferences')
      .upsert(
        { user_id: backup.userId, prefs, updated_at: new Date().toISOString() },
        { onConflict: 'user_id' },
      );
    if (error) throw new Error(error.message);
  } catch (error) {
    console.warn('[user-prefs] flush failed:', errorMessage(error));
    return; // still unsent: sent with the next change or after the next restore
  }
  if (backup !== current) return;
  backup.onServer = prefs;
  for (const key of BACKED_UP_PREF_KEYS) {
    if (key in sent && backup.unsent[key] === sent[key]) delete backup.unsent[key];
  }
  keepUnsent(backup);
}

/**
 * Sends unsent changes at once, because a sign-out drops them. If the server's copy is known, the upload does not wait
 * for requests in progress: there may be no time for that.
 */
export async function settlePrefs(): Promise<void> {
  const backup = current;
  if (!backup || !hasUnsent(backup)) return;
  if (backup.restored) return upload(backup);
  await backup.inTurn(async () => (await read(backup)) && upload(backup));
}

/** Copies the server's settings to this phone, except those changed here and not sent yet. */
export async function restorePrefsFromServer(userId: string): Promise<void> {
  setPrefsUser(userId);
  const backup = current;
  if (!backup) return;
  await backup.inTurn(() => read(backup));
  if (backup === current && hasUnsent(backup)) scheduleUpload(backup);
}

/** Reads the server's copy. Resolves to false when this fails or the user has signed out meanwhile. */
async function read(backup: Backup): Promise<boolean> {
  if (backup !== current) return false;
  try {
    const { data, error } = await supabase
      .from('user_preferences')
      .select('prefs')
      .eq('user_id', backup.userId)
      .maybeSingle();
    if (error || backup !== current) return false;
    takeOver(backup, data?.prefs ?? {});
    return true;
  } catch (error) {
    console.warn('[user-prefs] restore failed:', errorMessage(error));
    return false;
  }
}

function takeOver(backup: Backup, serverPrefs: Record<string, unknown>): void {
  const restored: BackedUpPrefKey[] = [];
  backup.onServer = {};
  for (const key of BACKED_UP_PREF_KEYS) {
    const value = serverPrefs[key];
    if (value === null || value === undefined) continue;
    const text = String(value);
    backup.onServer[key] = text;
    if (key in backup.unsent || kv.get(key) === text) continue;
    kv.set(key, text);
    restored.push(key);
  }
  backup.restored = true;
  tell(restored);
}

function tell(changed: BackedUpPrefKey[]): void {
  if (changed.length === 0) return;
  for (const listener of [...listeners]) {
    try {
      listener(changed);
    } catch {
      // A failing listener must not keep the others from being called.
    }
  }
}

/** Removes the settings from this phone for its next user. The server's copy stays. */
export function clearLocalPrefs(): void {
  const held = BACKED_UP_PREF_KEYS.filter((key) => kv.get(key) !== null);
  for (const key of held) kv.remove(key);
  tell(held);
}

/** Calls the listener with the local keys that a restore has changed or a sign-out has removed. */
export function onPrefsRestored(listener: (keys: BackedUpPrefKey[]) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
