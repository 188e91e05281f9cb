import { kv } from '@/lib/kv';
import { type BackedUpPrefKey, onPrefsRestored, syncPrefToServer } from '@/lib/user-prefs';

/** Listeners to settings that are kept on this phone and copied to the server, for the user's next phone. */
const listeners = new Set<() => void>();

export function onPreference(listener: () => void): () => void {
  listeners.add(listener);
  const stop = onPrefsRestored(listener);
  return () => {
    listeners.delete(listener);
    stop();
  };
}

/** Saves a setting here and on the server. Returns false if this phone could not store it. */
export function savePreference(key: BackedUpPrefKey, value: string): boolean {
  const stored = kv.set(key, value);
  syncPrefToServer(key, value);
  for (const listener of [...listeners]) listener();
  return stored;
}
