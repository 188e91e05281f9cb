import { readTokenClaims } from '@/lib/http/access-token';
import { kv } from '@/lib/kv';
import { supabase } from '@/lib/supabase';

/**
 * An account is signed in on one device at a time. The device that signed in last writes its marker into the
 * profile; a device that finds another marker there signs out.
 *
 * The marker is the id of the auth session. Each tab of a browser handles the same sign-in, and so they all find
 * the same marker without having to agree on one.
 */
const KEY = 'device_session_id';
/** A marker that has not been written to the profile yet. It is not compared until it is. */
const UNWRITTEN_KEY = 'device_session_id_unwritten';

export function clearDeviceSessionId(): void {
  kv.remove(KEY);
  kv.remove(UNWRITTEN_KEY);
}

/** Called at a sign-in. */
export function renewMarker(accessToken: string): void {
  const marker = readTokenClaims(accessToken)?.session_id;
  if (typeof marker === 'string' && kv.get(KEY) !== marker) kv.set(UNWRITTEN_KEY, marker);
}

export const isMarkerUnwritten = (): boolean => kv.get(UNWRITTEN_KEY) !== null;

/** Writes this device's marker into the profile. After a failure the next start or return tries again. */
export async function writeMarker(userId: string): Promise<void> {
  const marker = kv.get(UNWRITTEN_KEY);
  if (!marker) return;
  // Another tab may have written it already. Since then another device may have signed in.
  if (kv.get(KEY) !== marker) {
    const { error } = await supabase.from('profiles').update({ current_session_id: marker }).eq('id', userId);
    // A sign-out in the meantime has removed the marker.
    if (error || kv.get(UNWRITTEN_KEY) !== marker) return;
    kv.set(KEY, marker);
  }
  kv.remove(UNWRITTEN_KEY);
}

/** What the profile holds while no other device has signed in. Null for a device that cannot tell. */
export const writtenMarker = (): string | null => (isMarkerUnwritten() ? null : kv.get(KEY));

/** True when the profile holds another device's marker. */
export function isOtherDevice(inProfile: string | null | undefined): boolean {
  const own = writtenMarker();
  return Boolean(inProfile && own && inProfile !== own);
}
