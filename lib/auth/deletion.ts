import type { User } from '@supabase/supabase-js';

import { kv } from '@/lib/kv';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { errorMessage } from '@/lib/utils/error-message';

/**
 * Deleting an account takes a request and its confirmation. Signing in within the 14 days after that cancels
 * the deletion. A request that is never confirmed lapses.
 */
const LAPSE_MS = 48 * 3_600_000;
/** The server's own update of the row may arrive this long after its answer. */
const ECHO_MS = 4_000;
/**
 * Id of the user whose deletion has still to be cancelled on the server. It is stored, so that a failed call
 * is repeated at the next start.
 */
const DUE_KEY = 'deletion_cancel_due';
/** Set while a deletion that was asked for here can be confirmed, which ends the session. */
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

/** Called at a real sign-in only: an hourly token refresh must not undo a fresh request. */
export function noteSignIn(user: User): void {
  if (stampsOf(user).some((stamp) => !cancelled.has(stamp))) kv.set(DUE_KEY, user.id);
}

export const isCancellationDue = (userId: string): boolean => kv.get(DUE_KEY) === userId;
export const forgetCancellation = (): void => void kv.remove(DUE_KEY);

let echoUntil = 0;

/** While a cancellation is under way, and shortly after, the row may still say "deleted". */
export const isEchoOfCancellation = (now: number): boolean => now < echoUntil;

/** True when the server has taken the deletion back. */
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

/**
 * Cancels the deletion that a sign-in has ended, if the server has not done so yet. True when this call did
 * it.
 */
export async function cancelDueDeletion(user: User): Promise<boolean> {
  if (!isCancellationDue(user.id) || !(await cancelDeletionOnServer())) return false;
  for (const stamp of stampsOf(user)) cancelled.add(stamp);
  if (isCancellationDue(user.id)) forgetCancellation();
  return true;
}

/** Only once for each request: the write returns as an auth event, which loads the profile again. */
export function clearLapsedRequest(userId: string, requestedAt: string): void {
  if (cleared.has(requestedAt)) return;
  cleared.add(requestedAt);
  const row = { deletion_requested_at: null, deletion_token: null };
  void supabase.from('profiles').update(row).eq('id', userId).then();
  supabase.auth.updateUser({ data: { deletion_requested_at: null } }).catch(() => null);
}
