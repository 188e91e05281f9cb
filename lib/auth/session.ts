import {
  type AuthChangeEvent,
  isAuthRefreshDiscardedError,
  isAuthRetryableFetchError,
  type Session,
} from '@supabase/supabase-js';

import {
  cancelDueDeletion,
  forgetCancellation,
  isCancellationDue,
  isDeletionAsked,
  noteSignIn,
} from '@/lib/auth/deletion';
import { checkNewAddresses } from '@/lib/auth/identities';
import { isKickedOut, leaveByHand, noteKickedOut, tellKickedOut } from '@/lib/auth/kicked-out';
import { FAREWELL_MS, storeOpenWork } from '@/lib/auth/open-work';
import { endAcceptedReset, endPendingOfOthers } from '@/lib/auth/pending';
import { endSession, loadProfile, readProfile, validateSessionOrSignOut } from '@/lib/auth/profile-load';
import { settleProfile } from '@/lib/auth/profile-update';
import { watchProfile } from '@/lib/auth/profile-watch';
import { uploadReminders } from '@/lib/auth/reminder-sync';
import { clearDeviceSessionId, withdrawMarker, writeMarker, writtenMarker } from '@/lib/auth/session-marker';
import { beginPeriod, currentPeriod, endPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import { authStore, endStartup, patchAuth } from '@/lib/auth/state';
import { clearUserCaches } from '@/lib/auth/user-cache';
import { setAiServiceAccessToken } from '@/lib/http/access-token';
import { kv } from '@/lib/kv';
import { onForeground } from '@/lib/platform/app-state';
import { onOtherTab } from '@/lib/platform/other-tabs';
import { sessionStore } from '@/lib/platform/session-store';
import { settleLedger, syncDailyInputFromMeals } from '@/lib/records/ledger';
import { forgetUnsentOfOthers } from '@/lib/records/ledger-store';
import { forgetPushToken } from '@/lib/reminders/permission';
import { forgetFailedRenewal, SESSION_KEY, supabase } from '@/lib/supabase';
import { sessionRefused } from '@/lib/supabase/client-fetch';
import { restorePrefsFromServer, setPrefsUser, settlePrefs } from '@/lib/user-prefs';
import { errorMessage } from '@/lib/utils/error-message';
import { withTimeout } from '@/lib/utils/wait';

/**
 * Id of the user whose data is on this phone. It is stored because a session can also end while the app is
 * closed, and the next user must not see that data.
 */
const OWNER_KEY = 'local_data_owner';

let stopWatching: (() => void) | null = null;

function leave(): void {
  stopWatching?.();
  stopWatching = null;
  endPeriod();
  kv.remove(OWNER_KEY);
  setPrefsUser(null);
  clearDeviceSessionId();
  forgetCancellation();
  clearUserCaches();
  patchAuth({ profile: null, profileLoadFailed: false, ...endAcceptedReset(authStore.get()) });
}

function enter(userId: string): SignedInPeriod {
  const owner = currentPeriod()?.userId ?? kv.get(OWNER_KEY);
  if (owner && owner !== userId) leave();
  const period = currentPeriod() ?? beginPeriod(userId);
  kv.set(OWNER_KEY, userId);
  forgetUnsentOfOthers(userId);
  stopWatching ??= watchProfile(userId);
  return period;
}

const owesServer = (userId: string): boolean => !writtenMarker() || isCancellationDue(userId);

/** Sends what the server lacks after a sign-in: the cancellation of a deletion, and this device's marker. */
async function catchUp(period: SignedInPeriod): Promise<void> {
  const { user } = authStore.get();
  if (user && (await cancelDueDeletion(user)) && period.isCurrent()) patchAuth({ showWelcomeBack: true });
  if (period.isCurrent()) await writeMarker(period.userId);
}

/**
 * The auth client reports a stored session at every start and at every return to a browser tab, with the same
 * event as a sign-in. It is a sign-in only when this user's data was not on the phone before.
 */
export const isSignIn = (event: AuthChangeEvent, userId: string, owner: string | null): boolean =>
  owner !== userId && (event === 'SIGNED_IN' || event === 'PASSWORD_RECOVERY');

function show(session: Session | null): void {
  setAiServiceAccessToken(session?.access_token ?? null);
  patchAuth({ session, user: session?.user ?? null });
}

const isSessionStored = (): boolean => sessionStore.getItem(SESSION_KEY) !== null;

// The auth client may report another tab's sign-out before this tab sees the changed storage, which also holds the
// reason. `follow` then does nothing, and the end of the session is handled here.
onOtherTab(SESSION_KEY, () => {
  if (authStore.get().session && !isSessionStored()) followEnd();
});

/** Handles the end of the session, whether it was ended by the user, another tab, another device or the server. */
function followEnd(): void {
  const kickedOut = isKickedOut();
  const { session } = authStore.get();
  // Only the client has dropped the session. The server still accepts its access token, so open pages can store their
  // work first.
  const storing = kickedOut && session ? storeOpenWork() : null;
  if (storing) return void storing.then(() => authStore.get().session === session && followEnd());
  show(null);
  if (!currentPeriod() && !kv.get(OWNER_KEY)) return;
  // The notice comes before `leave`, which clears the user's language.
  if (kickedOut) tellKickedOut();
  leave();
}

/**
 * Handles an event of the auth client. The client waits for this function, so nothing in it may wait for the
 * client.
 */
function follow(event: AuthChangeEvent, session: Session | null): void {
  // `readStored` handles this one: without a network the event says "no session", although there is one.
  if (event === 'INITIAL_SESSION') return;
  if (!session) {
    if (!isSessionStored()) followEnd();
    return;
  }
  const { user } = session;
  const signIn = isSignIn(event, user.id, kv.get(OWNER_KEY));
  // Another phone may have left the day's totals wrong, with the correction still unsent. The sync starts before
  // `show`, because the home screen reads the totals as soon as the user is known.
  if (signIn) void syncDailyInputFromMeals(user.id);
  show(session);
  if (reading && !signIn) return;
  endStartup();
  const period = enter(user.id);
  // A renewed token does not change the profile, and a return to the app loads the profile anyway.
  const isKnown = authStore.get().profile?.id === user.id && !owesServer(user.id);
  if (isKnown && (event === 'TOKEN_REFRESHED' || event === 'SIGNED_IN')) return;
  patchAuth({ error: null });
  if (signIn) {
    patchAuth(endPendingOfOthers(authStore.get(), user));
    noteSignIn(user);
  }
  void period.inBackground(() => catchUp(period));
  void restorePrefsFromServer(user.id);
  void loadProfile(period);
}

/** Returns undefined when the session has expired and cannot be renewed now, so that its validity is unknown. */
async function storedSession(): Promise<Session | null | undefined> {
  const { data, error } = await supabase.auth.getSession();
  // Another tab has renewed the session first.
  if (isAuthRefreshDiscardedError(error)) return storedSession();
  return error && isAuthRetryableFetchError(error) ? undefined : data.session;
}

async function readStored(): Promise<void> {
  const session = await storedSession();
  if (session === undefined) return;
  if (!session) {
    followEnd();
    return endStartup();
  }
  const userId = session.user.id;
  // The profile is requested at the same time as the check, unless the row must first get this device's
  // marker.
  const reply = writtenMarker(session.access_token) ? readProfile(userId, true) : undefined;
  if (!(await validateSessionOrSignOut())) return endStartup();

  // The session may have been renewed meanwhile; if it ended or changed, its event has handled that.
  const current = await storedSession();
  if (current === undefined) return;
  if (current?.user.id !== userId) return endStartup();
  show(current);
  const period = enter(userId);
  void period.inBackground(() => catchUp(period));
  void restorePrefsFromServer(userId);
  void checkNewAddresses();
  const isSameToken = current.access_token === session.access_token;
  void loadProfile(period, { silent: true, reply: isSameToken ? reply : undefined });
  endStartup();
}

let reading: Promise<void> | null = null;

function readStoredSession(): Promise<void> {
  reading ??= readStored()
    .catch((error) => console.warn('[auth] start failed:', errorMessage(error)))
    .finally(() => (reading = null));
  return reading;
}

/** Repeats the start. Resolves when the profile is loaded or has failed again. */
export async function retryStartup(): Promise<void> {
  forgetFailedRenewal();
  await readStoredSession();
  await currentPeriod()?.inBackground(async () => {});
}

export async function signOut(): Promise<void> {
  patchAuth({ error: null });
  leaveByHand();
  const period = currentPeriod();
  if (period) {
    const { userId } = period;
    const choices = [settleProfile(), settlePrefs(), uploadReminders()];
    const farewells = [withdrawMarker(userId), forgetPushToken(userId), settleLedger(userId), ...choices];
    await withTimeout(FAREWELL_MS, Promise.all(farewells));
  }
  await endSession();
}

let stopSession: (() => void) | null = null;

/**
 * Follows the auth client until the returned function is called. Further calls do nothing: the app calls this
 * before its first render, to know the user sooner, and again in the provider.
 */
export function startSession(): () => void {
  stopSession ??= followClient();
  return () => {
    stopSession?.();
    stopSession = null;
  };
}

function followClient(): () => void {
  const { data } = supabase.auth.onAuthStateChange(follow);
  const onRefusal = () => {
    if (sessionRefused.get() && !isDeletionAsked()) noteKickedOut();
  };
  // The client starts by itself, so the server may have refused the session already.
  onRefusal();
  const stopHearing = sessionRefused.subscribe(onRefusal);
  const stopListening = onForeground(() => {
    const period = currentPeriod();
    if (!period) return;
    void checkNewAddresses();
    void period.inBackground(() => catchUp(period));
    // The profile is loaded before the preferences: if another device has taken over the account meanwhile, this one is
    // signed out and sends no old settings.
    void loadProfile(period, { silent: true });
    void period.inBackground(() => restorePrefsFromServer(period.userId));
  });
  void readStoredSession();
  return () => {
    data.subscription.unsubscribe();
    stopHearing();
    stopListening();
    stopWatching?.();
    stopWatching = null;
    endPeriod();
  };
}
