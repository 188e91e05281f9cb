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
 * The marker is the id of the auth session, which all tabs of a browser share. Only what the profile has got is
 * stored here, so that it does not matter which tab writes first, or how often.
 */
const KEY = 'device_session_id';

export const clearDeviceSessionId = (): void => void kv.remove(KEY);

function ownMarker(accessToken = getUserAccessToken()): string | null {
  const id = accessToken && readTokenClaims(accessToken)?.session_id;
  return typeof id === 'string' ? id : null;
}

/** What the profile holds while no other device has signed in. Null until this device has written its marker. */
export function writtenMarker(accessToken?: string): string | null {
  const marker = ownMarker(accessToken);
  return marker !== null && kv.get(KEY) === marker ? marker : null;
}

/** Writes this device's marker into the profile. After a failure the next start or return tries again. */
export async function writeMarker(userId: string): Promise<void> {
  const marker = ownMarker();
  if (!marker || writtenMarker()) return;
  const { error } = await supabase.from('profiles').update({ current_session_id: marker }).eq('id', userId);
  // The user may have signed out in the meantime.
  if (!error && ownMarker() === marker) kv.set(KEY, marker);
}

/** At a sign-out. The marker of a device that has signed in since stays. */
export async function withdrawMarker(userId: string): Promise<void> {
  const row = supabase.from('profiles').update({ current_session_id: null }).eq('id', userId);
  await row.eq('current_session_id', ownMarker() ?? '');
}

const TAKE_OVER_MS = 3_000;

/**
 * Signs all other devices out, for a user who has proved that the account is theirs. Their markers count no more, so
 * this device writes its own again.
 */
export async function takeOver(): Promise<void> {
  const token = getUserAccessToken();
  // Not by the client's own sign-out, during which all its other calls would wait.
  if (token) await withTimeout(TAKE_OVER_MS, supabase.auth.admin.signOut(token, 'others'));
  clearDeviceSessionId();
  const period = currentPeriod();
  void period?.inBackground(() => writeMarker(period.userId));
}

/**
 * True when the profile holds another device's marker. None counts while the user chooses a new password: somebody else
 * may know the old one. What is stored tells other tabs, too.
 */
export function isOtherDevice(inProfile: string | null | undefined): boolean {
  const own = writtenMarker();
  return Boolean(inProfile && own && inProfile !== own) && !mayReset(readPending());
}
