import {
  isAuthRefreshDiscardedError,
  isAuthRetryableFetchError,
  isAuthSessionMissingError,
} from '@supabase/supabase-js';

import {
  cancelDeletionOnServer,
  clearLapsedRequest,
  hasLapsed,
  isCancellationDue,
  isDeletionPending,
  isEchoOfCancellation,
  noteDeletionAsked,
} from '@/lib/auth/deletion';
import { noteKickedOut } from '@/lib/auth/kicked-out';
import { storeOpenWork } from '@/lib/auth/open-work';
import { applyProfileSettings, followDeviceTimeZone } from '@/lib/auth/profile-apply';
import { isOtherDevice } from '@/lib/auth/session-marker';
import type { SignedInPeriod } from '@/lib/auth/signed-in-period';
import { authStore, patchAuth } from '@/lib/auth/state';
import { type FetchResult, supaWrap } from '@/lib/http/fetch-json';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { endLocalSession, supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';

const RETRIES = 3;
const RETRY_MS = 5_000;

type RowReply = FetchResult<ProfileRow>;

/** Ends the session on this device. The auth client's event then clears the user's local data. */
export const endSession = (): Promise<void> => endLocalSession(authStore.get().session?.access_token ?? null);

/**
 * Checks the session with the server. When the server no longer knows it, ends the session and returns false. Without a
 * reply the session stays.
 */
export async function validateSessionOrSignOut(): Promise<boolean> {
  const { error } = await supabase.auth.getUser().catch(() => ({ error: null }));
  if (!error || !(error.status === 401 || error.status === 403 || isAuthSessionMissingError(error)))
    return true;
  // The access token may simply have expired, unnoticed by a phone whose clock is slow.
  const { error: refusal } = await supabase.auth.refreshSession();
  // The client discards its own renewal when another tab was faster.
  if (!refusal || isAuthRetryableFetchError(refusal) || isAuthRefreshDiscardedError(refusal)) return true;
  await endSession();
  return false;
}

let writes = 0;
/** Marks the row as written, so that the result of an earlier read does not replace it. */
export const noteProfileWrite = (): void => void writes++;

export async function readProfile(userId: string, silent: boolean): Promise<RowReply> {
  const before = writes;
  // The client's own retries are off, because `loadProfile` retries by its own schedule.
  const query = supabase.from('profiles').select('*').eq('id', userId).single().retry(false);
  const reply = await supaWrap<ProfileRow>(query, { silent });
  return writes === before ? reply : readProfile(userId, silent);
}

/** Shows a loaded row. If it equals the shown one, the old object stays, so that a reload renders nothing again. */
export function showProfile(row: ProfileRow): void {
  const held = authStore.get().profile;
  const profile = JSON.stringify(held) === JSON.stringify(row) ? held : row;
  patchAuth({ profile, profileLoadFailed: false });
}

const WITHOUT_DELETION = { deletion_requested_at: null, deletion_confirmed_at: null };

/** Removes a cancelled or lapsed deletion from the row. Returns null when the account really is deleted. */
async function settleDeletion(row: ProfileRow): Promise<ProfileRow | null> {
  if (row.deletion_confirmed_at) {
    if (isEchoOfCancellation(Date.now())) return { ...row, ...WITHOUT_DELETION };
    // The user has cancelled the deletion by signing in, but the server has not recorded it yet.
    if (isCancellationDue(row.id)) return row;
    const { data } = await supabase.auth.getUser();
    if (isDeletionPending(data.user)) return null;
    // Without a reply the row stays as it is.
    if (!data.user) return row;
    return (await cancelDeletionOnServer()) ? { ...row, ...WITHOUT_DELETION } : row;
  }
  if (!row.deletion_requested_at || !hasLapsed(row, Date.now())) return row;
  clearLapsedRequest(row.id, row.deletion_requested_at);
  return { ...row, deletion_requested_at: null };
}

/** Every loaded row passes through here before a screen sees it. */
async function takeRow(period: SignedInPeriod, loaded: ProfileRow): Promise<void> {
  const row = await settleDeletion(loaded);
  if (!period.isCurrent()) return;
  if (row === null) return endSession();
  if (isOtherDevice(row.current_session_id)) {
    await storeOpenWork();
    if (!period.isCurrent()) return;
    noteKickedOut();
    return endSession();
  }
  // The account is signed in on no other device, so a deletion request must come from this one.
  noteDeletionAsked(Boolean(row.deletion_requested_at));
  applyProfileSettings(row);
  showProfile(row);
  scheduleStartupTask(followDeviceTimeZone, 'time-zone');
}

interface LoadOptions {
  silent?: boolean;
  /** Reply of a read that has already been started. */
  reply?: Promise<RowReply>;
}

/** Loads the profile as one of the period's tasks, with three retries. */
export function loadProfile(
  period: SignedInPeriod,
  { silent = false, reply }: LoadOptions = {},
): Promise<void> {
  return period.inBackground(async () => {
    patchAuth({ profileLoadFailed: false });
    const result = await (reply ?? readProfile(period.userId, silent));
    if (!period.isCurrent()) return;
    if (result.success && result.data) return takeRow(period, result.data);
    console.warn('Failed to fetch profile:', result.success ? 'no data' : result.error);
    if (!(await validateSessionOrSignOut()) || !period.isCurrent()) return;
    patchAuth({ profileLoadFailed: true });
    setTimeout(() => void retry(period, 1), RETRY_MS);
  });
}

async function retry(period: SignedInPeriod, attempt: number): Promise<void> {
  await period.inBackground(async () => {
    // Another load may have succeeded in the meantime.
    if (!authStore.get().profileLoadFailed) return;
    const result = await readProfile(period.userId, true);
    if (!period.isCurrent()) return;
    if (result.success && result.data) return takeRow(period, result.data);
    const reason = result.success ? 'no data' : result.error;
    console.warn(`[auth] profile retry ${attempt}/${RETRIES} failed:`, reason);
    if (attempt < RETRIES) setTimeout(() => void retry(period, attempt + 1), RETRY_MS);
  });
}

/** Reads the row again. Throws when that fails, unless the reason is that the session has ended. */
export function reloadProfile(period: SignedInPeriod): Promise<void> {
  return period.inTurn(async () => {
    const result = await readProfile(period.userId, true);
    if (!period.isCurrent()) return;
    if (result.success && result.data) return takeRow(period, result.data);
    if (!(await validateSessionOrSignOut())) return;
    throw new Error((!result.success && result.error) || 'fetch failed');
  });
}
