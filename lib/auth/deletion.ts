import type { User } from '@supabase/supabase-js';

import { kv } from '@/lib/kv';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { errorMessage } from '@/lib/utils/error-message';

/**
 * Deleting an account takes a request and its confirmation. Signing in within the 14 days after that cancels the
 * deletion. A request that is not confirmed within this time lapses.
 */
const LAPSE_MS = 48 * 3_600_000;
/** After the reply to a cancellation, the updated profile row may take this long to arrive. */
const ECHO_MS = 4_000;
/**
 * Id of the user whose deletion has still to be cancelled on the server. It is stored, so that a failed call
 * is repeated at the next start.
 */
const DUE_KEY = 'deletion_cancel_due';
/**
 * Set while a deletion requested on this device can still be confirmed. Confirming ends the session, and that end is
 * not reported as a sign-in on another device.
 */
const ASKED_KEY = 'deletion_asked_v1';

type Stamps = Pick<ProfileRow, 'deletion_requested_at' | 'deletion_confirmed_at'>;

const stampsOf = (user: User | null | undefined): string[] =>
  [user?.user_metadata?.deletion_requested_at, user?.user_metadata?.deletion_confirmed_at]
    .filter((stamp) => Boolean(stamp))
    .map(String);

export const isDeletionPending = (user: User | null | undefined): boolean => stampsOf(user).length > 0;

export const hasLapsed = ({ deletion_requested_at: at }: Stamps, now: number): boolean =>
  Boolean(at) && now - Date.parse(at ?? '') > LAPSE_MS;

export const noteDeletionAsked = (asked: boolean): void =>
  void (asked ? kv.set(ASKED_KEY, '1') : kv.remove(ASKED_KEY));
export const isDeletionAsked = (): boolean => kv.get(ASKED_KEY) !== null;

const cancelled = new Set<string>();
const cleared = new Set<string>();

/** Marks the user's deletion for cancelling. Only for real sign-ins: a token refresh must not undo a fresh request. */
export function noteSignIn(user: User): void {
  if (stampsOf(user).some((stamp) => !cancelled.has(stamp))) kv.set(DUE_KEY, user.id);
}

export const isCancellationDue = (userId: string): boolean => kv.get(DUE_KEY) === userId;
export const forgetCancellation = (): void => void kv.remove(DUE_KEY);

let echoUntil = 0;

/** During a cancellation, and shortly after it, the profile row may still say "deleted". */
export const isEchoOfCancellation = (now: number): boolean => now < echoUntil;

/** Returns whether the server has cancelled the deletion. */
export async function cancelDeletionOnServer(): Promise<boolean> {
  echoUntil = Infinity;
  try {
    const { error } = await supabase.functions.invoke('cancel-deletion', { body: {} });
    if (error) throw error;
    echoUntil = Date.now() + ECHO_MS;
    return true;
  } catch (error) {
    console.warn('[auth] cancel-deletion failed:', errorMessage(error));
    echoUntil = 0;
    return false;
  }
}

/** Cancels the deletion on the server if a sign-in has made that due. Returns whether this call has cancelled it. */
export async function cancelDueDeletion(user: User): Promise<boolean> {
  if (!isCancellationDue(user.id) || !(await cancelDeletionOnServer())) return false;
  for (const stamp of stampsOf(user)) cancelled.add(stamp);
  if (isCancellationDue(user.id)) forgetCancellation();
  return true;
}

/**
 * Clears a lapsed request on the server. Each request is cleared only once, because the update triggers an auth event,
 * which loads the profile and calls this function again.
 */
export function clearLapsedRequest(userId: string, requestedAt: string): void {
  if (cleared.has(requestedAt)) return;
  cleared.add(requestedAt);
  const row = { deletion_requested_at: null, deletion_token: null };
  void supabase.from('profiles').update(row).eq('id', userId).then();
  supabase.auth.updateUser({ data: { deletion_requested_at: null } }).catch(() => null);
}
