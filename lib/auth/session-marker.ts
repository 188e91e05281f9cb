import { kv } from '@/lib/kv';
import { supabase } from '@/lib/supabase';

/**
 * An account is signed in on one device at a time. The device that signed in last writes its marker into the
 * profile; a device that finds another marker there signs out.
 */
const KEY = 'device_session_id';
/** A marker that has not been written to the profile yet. It is not compared until it is. */
const UNWRITTEN_KEY = 'device_session_id_unwritten';

const createMarker = (random: number, now: number): string => random.toString(36).slice(2) + now.toString(36);

const getDeviceSessionId = (): string | null => kv.get(KEY);
const setDeviceSessionId = (marker: string): void => void kv.set(KEY, marker);

export function clearDeviceSessionId(): void {
  kv.remove(KEY);
  kv.remove(UNWRITTEN_KEY);
}

/**
 * Called at a sign-in. In the browser another tab may have handled the same sign-in and made the marker
 * already.
 */
export function renewMarker(): void {
  const marker = kv.get(UNWRITTEN_KEY) ?? getDeviceSessionId() ?? createMarker(Math.random(), Date.now());
  kv.set(UNWRITTEN_KEY, marker);
}

export const isMarkerUnwritten = (): boolean => kv.get(UNWRITTEN_KEY) !== null;

/** Writes this device's marker into the profile. After a failure the next start or return tries again. */
export async function writeMarker(userId: string): Promise<void> {
  const marker = kv.get(UNWRITTEN_KEY);
  if (!marker) return;
  kv.remove(KEY);
  const { error } = await supabase.from('profiles').update({ current_session_id: marker }).eq('id', userId);
  // A sign-out in the meantime has removed the marker.
  if (error || kv.get(UNWRITTEN_KEY) !== marker) return;
  setDeviceSessionId(marker);
  kv.remove(UNWRITTEN_KEY);
}

/** True when the profile holds another device's marker. A device without a marker cannot tell. */
export function isOtherDevice(inProfile: string | null | undefined): boolean {
  const own = getDeviceSessionId();
  return Boolean(inProfile && own && inProfile !== own && inProfile !== kv.get(UNWRITTEN_KEY));
}
