import { mayReset, readPending } from '@/lib/auth/pending';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { getUserAccessToken, readTokenClaims } from '@/lib/http/access-token';
import { kv } from '@/lib/kv';
import { supabase } from '@/lib/supabase';
import { withTimeout } from '@/lib/utils/wait';

/**
 * An account is signed in on one device at a time. The device that signed in last writes its marker into the
 * profile; a device that finds another marker there signs out.
 *
 * The marker is the id of the auth session, which all tabs of a browser share. It is stored under this key only after
 * it was written into the profile, so tabs can write it in any order and repeatedly.
 */
const KEY = 'device_session_id';

export const clearDeviceSessionId = (): void => void kv.remove(KEY);

function ownMarker(accessToken = getUserAccessToken()): string | null {
  const id = accessToken && readTokenClaims(accessToken)?.session_id;
  return typeof id === 'string' ? id : null;
}

/** This device's marker, or null while it has not been written into the profile. */
export function writtenMarker(accessToken?: string): string | null {
  const marker = ownMarker(accessToken);
  return marker !== null && kv.get(KEY) === marker ? marker : null;
}

/** Writes this device's marker into the profile. After a failure, the app's next start or return tries again. */
export async function writeMarker(userId: string): Promise<void> {
  const marker = ownMarker();
  if (!marker || writtenMarker()) return;
  const { error } = await supabase.from('profiles').update({ current_session_id: marker }).eq('id', userId);
  // The user may have signed out in the meantime.
  if (!error && ownMarker() === marker) kv.set(KEY, marker);
}

/** Removes this device's marker from the profile at a sign-out. The marker of a device that signed in later stays. */
export async function withdrawMarker(userId: string): Promise<void> {
  const row = supabase.from('profiles').update({ current_session_id: null }).eq('id', userId);
  await row.eq('current_session_id', ownMarker() ?? '');
}

const TAKE_OVER_MS = 3_000;

/**
 * Signs out all other devices after the user has proved that the account is theirs. One of those devices may have
 * replaced this device's marker, so the marker is written again.
 */
export async function takeOver(): Promise<void> {
  const token = getUserAccessToken();
  // The client's own `signOut` is avoided, because all its other calls would wait meanwhile.
  if (token) await withTimeout(TAKE_OVER_MS, supabase.auth.admin.signOut(token, 'others'));
  clearDeviceSessionId();
  const period = currentPeriod();
  void period?.inBackground(() => writeMarker(period.userId));
}

/**
 * Whether the profile holds another device's marker. Such a marker is ignored while the user chooses a new password,
 * because somebody else may know the old one. This reads the stored state, which all tabs share.
 */
export function isOtherDevice(inProfile: string | null | undefined): boolean {
  const own = writtenMarker();
  return Boolean(inProfile && own && inProfile !== own) && !mayReset(readPending());
}
