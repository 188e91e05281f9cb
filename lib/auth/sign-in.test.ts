/*
 * Drives sign-in, sign-up, recovery and binding flows through simulated phones against one shared
 * backend, and compares the auth state after the steps. A test usually starts a flow, reads the
 * sent code back with `codeTo`, enters it, and checks what the phone then shows or stores.
 * `world.phone(other.stored())` stands for a restart with the same stored data, while
 * `world.phone()` begins with none. Faults are set with `world.fail` just before the step they
 * should hit: after `cut` the step has had no effect, after `lost` the server has acted but the
 * phone gets no answer. One world serves the whole run, so accounts and settings outlast the test
 * that made them.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';
import { getI18n } from '@/constants/i18n';

import { CODE_ANSWER_LOST, CODE_USED_UP } from './errors';
import { lacksPassword } from './pending';

let world: World;
beforeAll(async () => {
  world = await startWorld();
  // Without a waiting time a test can ask for several codes in a row. The tests that need the
  // limit set 60 seconds and put it back to 0 themselves, since later tests share this world.
  world.set({ resendSeconds: 0 });
});
afterEach(() => {
  // The Google tests replace the global `window`. Left in place, the stub would hand its token to
  // the tests that follow.
  vi.unstubAllGlobals();
  // A fault with a high count, such as `times: 9`, can outlive the sign-in it was meant for and
  // would then hit the next test.
  world.heal();
});
afterAll(() => world.end());

it('signs up by e-mail with the code that was sent', async () => {
  const phone = await world.phone();
  await phone.settled();
  expect(await phone.signUp('new@example.com', 'secret1', 'Nia')).toBe('pending');
  expect(phone.state()).toMatchObject({ pendingVerification: 'new@example.com', session: null });
  expect(await phone.verifyOtp('new@example.com', '000000')).toBe(false);
  // A wrong code shows the server's own words and keeps the flow open, so the right code still
  // works on the next try. A lost connection gets the app's text instead.
  expect(phone.state().error).toBe('Token has expired or is invalid');
  expect(await phone.verifyOtp('new@example.com', world.codeTo('new@example.com'))).toBe(true);
  expect(phone.state()).toMatchObject({ pendingVerification: null, error: null, loading: false });
  // The profile is loaded in the background once the session is known, so it can arrive after
  // `verifyOtp` has resolved.
  await vi.waitFor(() => expect(phone.state().profile?.full_name).toBe('Nia'));

  expect(await phone.checkAccountExists('email', 'new@example.com')).toBe(true);
  expect(await phone.checkAccountExists('email', 'nobody@example.com')).toBe(false);
  // A confirmed address is reported as taken. An unconfirmed one gives 'pending' again, which the
  // tests with a stranger depend on.
  expect(await phone.signUp('new@example.com', 'secret1', 'Nia')).toBe('email_exists');
});

/** Signs up with somebody else's address, as every user of the app can. */
const intrude = async (email: string) => {
  // The planted name shows later, in `user_metadata`, whether anything of the stranger's sign-up
  // has survived.
  const data = { full_name: 'Mallory' };
  await world.app().auth.signUp({ email, password: 'intruder', options: { data } });
};

/**
 * Tries the password on a client of its own, so the session of the phone under test stays as it
 * is. Whatever error comes back counts as "does not open", so a fault still set for the sign-in
 * request would also give false.
 */
const opens = async (email: string, password: string) =>
  (await world.app().auth.signInWithPassword({ email, password })).error === null;

// In both orders the address is unconfirmed when the second sign-up arrives, so two passwords
// compete for one account. Whoever can read the mail must win: `opens` has to give false for
// 'intruder' and true for 'secret1', whichever of them came last.
it.each(['first', 'second'])('an account is its owner’s when a stranger signs up %s', async (order) => {
  const email = `stranger-${order}@example.com`;
  const phone = await world.phone();
  await phone.settled();
  if (order === 'first') await intrude(email);
  expect(await phone.signUp(email, 'secret1', 'Olga')).toBe('pending');
  if (order === 'second') await intrude(email);
  // The code is read after both sign-ups. In the order 'second' the stranger's request has been
  // made by then, and the owner's phone must still get in with the code that is in the mailbox.
  expect(await phone.verifyOtp(email, world.codeTo(email))).toBe(true);
  expect([await opens(email, 'intruder'), await opens(email, 'secret1')]).toEqual([false, true]);
  await vi.waitFor(() => expect(phone.state().profile?.full_name).toBe('Olga'));
  // `getUser` asks the server and not the stored session. `toEqual` compares the whole object, so
  // a leftover key from the stranger's sign-up would fail here, too.
  expect((await phone.supabase.auth.getUser()).data.user?.user_metadata).toEqual({ full_name: 'Olga' });
});

it('asks for a password until one is set, when that fails after the code was accepted', async () => {
  const email = 'tunnel@example.com';
  const phone = await world.phone();
  await phone.settled();
  await intrude(email);
  await phone.signUp(email, 'secret1', '');
  // The code is checked by another request, which gets through; just the storing of the password
  // fails. Two cuts make sure that a single repeat does not hide the failure.
  world.fail('auth/v1/user', { method: 'PUT', cut: true, times: 2 });
  // The result is false although the code was accepted, because the account still has no password
  // of its owner's. The code is used up, so the app must ask for a password and not for the code
  // again.
  expect(await phone.verifyOtp(email, world.codeTo(email))).toBe(false);
  expect(phone.state().error).toBe('服务器连接失败，请检查网络后重试');
  expect(lacksPassword(phone.state())).toBe(true);

  // The restart shows that the missing password is remembered in storage and not just in memory.
  const again = await world.phone(phone.stored());
  await again.settled();
  expect(lacksPassword(again.state())).toBe(true);
  await again.updatePassword('secret1');
  expect(again.state()).toMatchObject({ unsetPassword: null, pendingVerification: null, error: null });
  expect([await opens(email, 'intruder'), await opens(email, 'secret1')]).toEqual([false, true]);
});

it('keeps a stranger out who signed up first, while the owner still chooses a password', async () => {
  const email = 'closed@example.com';
  await intrude(email);
  const first = await world.phone();
  await first.settled();
  await first.signUp(email, 'secret1', '');
  // The typed password is not stored, so after this restart the phone has none to send with the
  // code. That opens the gap this test is about: the address is confirmed and no password has been
  // chosen yet.
  const again = await world.phone(first.stored());
  await again.settled();
  await again.verifyOtp(email, world.codeTo(email));
  expect(lacksPassword(again.state())).toBe(true);
  // The stranger's password must stop working with the confirmation itself, not with the owner's
  // later choice.
  expect(await opens(email, 'intruder')).toBe(false);
});

it('asks for a password, too, when a recovery is the first to prove the address', async () => {
  const email = 'forgetful@example.com';
  const phone = await world.phone();
  await phone.settled();
  await intrude(email);
  await phone.requestPasswordReset(email);
  await phone.verifyPasswordResetOtp(email, world.codeTo(email));
  // Cancelling ends the recovery but not the session that its code has opened. The user is signed
  // in to an account whose password was a stranger's, so the app still has to ask for one.
  phone.cancelPasswordReset();
  expect(lacksPassword(phone.state())).toBe(true);
  // The stranger's name is gone before the owner has set anything.
  expect((await phone.supabase.auth.getUser()).data.user?.user_metadata).toEqual({});
  await phone.updatePassword('secret1');
  expect(lacksPassword(phone.state())).toBe(false);
});

it('says that there is an account to log in to when another phone has entered the code', async () => {
  const email = 'elsewhere@example.com';
  const [here, there] = [await world.phone(), await world.phone()];
  await here.settled();
  await here.signUp(email, 'secret1', '');
  const code = world.codeTo(email);
  // The other phone's bare client is used here, so the code is spent on the server without the
  // app's own steps after it.
  await there.supabase.auth.verifyOtp({ email, token: code, type: 'signup' });
  expect(await here.verifyOtp(email, code)).toBe(false);
  // `unsetPassword` must stay null: this phone has no session, so it could not store a password.
  // Logging in is the way on.
  expect(here.state()).toMatchObject({ error: getI18n('zh').loginEmailExists, unsetPassword: null });
});

// `times` says how often the question whether the account exists is cut. With 0 the app learns at
// once that the code was taken. With 1 it cannot tell yet and keeps waiting, and `again` names the
// step that finds out: the same code once more, or a request for another.
it.each([
  ['at once', { times: 0, again: '' }],
  ['at the next try, when the app cannot find out at once', { times: 1, again: 'code' }],
  ['when another code is asked for, since none would come', { times: 1, again: 'resend' }],
])(
  'leads to "Forgot Password" when the code was taken and its answer lost: %s',
  async (_, { times, again }) => {
    const email = `lost-${again || 'once'}@example.com`;
    const phone = await world.phone();
    await phone.settled();
    await phone.signUp(email, 'secret1', '');
    const code = world.codeTo(email);
    // The server confirms the address and spends the code, but the session was in the lost answer.
    // Repeating the code can therefore not sign the user in.
    world.fail('auth/v1/verify', { lost: true });
    if (times) world.fail('check-account-exists', { cut: true });
    expect(await phone.verifyOtp(email, code)).toBe(false);
    if (times) {
      // While the app does not know what became of the code, the page for it stays open.
      expect(phone.state().pendingVerification).toBe(email);
      await (again === 'code' ? phone.verifyOtp(email, code) : phone.resendVerification(email));
    }
    expect(phone.state()).toMatchObject({
      pendingVerification: null,
      error: CODE_ANSWER_LOST.zh,
      session: null,
    });
    await phone.requestPasswordReset(email);
    await phone.verifyPasswordResetOtp(email, world.codeTo(email));
    await phone.updatePassword('secret2');
    expect(phone.state()).toMatchObject({ unsetPassword: null, error: null });
    // The account opens with the password chosen in the recovery and not with the one typed at the
    // sign-up.
    expect([await opens(email, 'secret1'), await opens(email, 'secret2')]).toEqual([false, true]);
  },
);

it('stores the name that was typed, also when the password is refused as the present one', async () => {
  const email = 'named@example.com';
  const phone = await world.phone();
  await phone.settled();
  await phone.signUp(email, 'secret1', 'Nia');
  // The refusal says that the password is already the present one, so the goal is reached and the
  // flow counts as done. The name must not get lost with the refused request.
  world.fail('auth/v1/user', { method: 'PUT', status: 422, body: { error_code: 'same_password' } });
  expect(await phone.verifyOtp(email, world.codeTo(email))).toBe(true);
  expect((await phone.supabase.auth.getUser()).data.user?.user_metadata).toEqual({ full_name: 'Nia' });
});

it('shows the boxes again for a code that was sent a moment ago', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.settled();
  // Set after the phone has settled. From here on, a second request for the same address within a
  // minute is refused by the server, and the test checks when the user gets to see that.
  world.set({ resendSeconds: 60 });
  expect(await phone.signUp('hasty@example.com', 'first-word', '')).toBe('pending');
  phone.cancelVerification();
  // The server sends no second code, but the first one is still valid. 'pending' brings the user
  // back to the boxes where it can be entered.
  expect(await phone.signUp('hasty@example.com', 'second-word', '')).toBe('pending');
  // The account gets the password that was typed last.
  await phone.verifyOtp('hasty@example.com', world.codeTo('hasty@example.com'));
  expect(await opens('hasty@example.com', 'second-word')).toBe(true);
  await phone.signOut();

  await phone.requestPasswordReset(anna.email);
  phone.cancelPasswordReset();
  await phone.requestPasswordReset(anna.email);
  expect(phone.state()).toMatchObject({ pendingPasswordReset: anna.email, error: null });
  // A second request on the page for the code shows that no other code was sent.
  await phone.requestPasswordReset(anna.email);
  // One second may pass between the two requests, so both numbers are right.
  expect(phone.state().error).toMatch(/after (59|60) seconds/);
  // A code that was entered cannot be used again, so the refusal is shown.
  await phone.verifyPasswordResetOtp(anna.email, world.codeTo(anna.email));
  await phone.updatePassword('another1');
  await phone.signOut();
  // The refusal is made up with a fixed text, so that the state can be compared with it word for
  // word.
  const body = { msg: 'For security purposes, you can only request this after 30 seconds.' };
  world.fail('auth/v1/recover', { status: 429, body });
  await phone.requestPasswordReset(anna.email);
  expect(phone.state()).toMatchObject({ pendingPasswordReset: null, error: body.msg });

  // A code that somebody else has requested confirms the address, too.
  await world.app().auth.signUp({ email: 'busy@example.com', password: 'intruder' });
  expect(await phone.signUp('busy@example.com', 'secret1', '')).toBe('pending');
  expect(await phone.verifyOtp('busy@example.com', world.codeTo('busy@example.com'))).toBe(true);
  expect(await opens('busy@example.com', 'secret1')).toBe(true);
  await phone.signOut();

  const number = '+12025550145';
  await phone.signInWithPhone(number);
  phone.cancelPhoneVerification();
  // The same rule by phone: starting again after cancelling leads back to the boxes without an
  // error, while `resendPhoneOtp` on that page tells how long to wait.
  expect(await phone.signInWithPhone(number)).toEqual({ ok: true });
  expect(phone.state().pendingPhoneVerification).toBe(number);
  expect((await phone.resendPhoneOtp(number)).error).toMatch(/after (59|60) seconds/);
  await phone.verifyPhoneOtp(number, world.codeTo(number));
  world.set({ resendSeconds: 0 });
});

it('goes on where the answers to the sign-up and to the new password got lost', async () => {
  const phone = await world.phone();
  await phone.settled();
  world.set({ resendSeconds: 60 });
  world.fail('auth/v1/signup', { lost: true });
  // The server has created the account and sent the code, but the phone cannot know this and
  // reports an error. The next try falls within the 60 seconds, and its refusal must lead to the
  // boxes, because a valid code is in the mailbox.
  expect(await phone.signUp('train@example.com', 'secret1', '')).toBe('error');
  expect(await phone.signUp('train@example.com', 'secret1', '')).toBe('pending');
  world.set({ resendSeconds: 0 });
  // The password is stored although its answer is lost. A repeat can then be refused as the
  // present password, which must not count as a failure.
  world.fail('auth/v1/user', { method: 'PUT', lost: true });
  expect(await phone.verifyOtp('train@example.com', world.codeTo('train@example.com'))).toBe(true);
  expect(phone.state()).toMatchObject({ pendingVerification: null, error: null });
});

it('signs in by phone, and sends nothing to a number that is not known when told so', async () => {
  const phone = await world.phone();
  await phone.settled();
  const number = '+12025550143';
  // With `false` an unknown number is turned down and no page for a code opens. The same call
  // without it sends a code to that number, and entering the code creates the user.
  expect((await phone.signInWithPhone(number, false)).ok).toBe(false);
  expect(phone.state().pendingPhoneVerification).toBeNull();
  expect(await phone.signInWithPhone(number)).toEqual({ ok: true });
  expect(phone.state().pendingPhoneVerification).toBe(number);
  expect(await phone.verifyPhoneOtp(number, world.codeTo(number))).toBe(true);
  await vi.waitFor(() => expect(phone.state().profile).not.toBeNull());
});

it('says that a code is used up when the answer to its first check got lost', async () => {
  const phone = await world.phone();
  await phone.settled();
  const number = '+12025550144';
  await phone.signInWithPhone(number);
  world.fail('auth/v1/verify', { lost: true });
  expect(await phone.verifyPhoneOtp(number, world.codeTo(number))).toBe(false);
  // The first check has spent the code, so the second is refused although the digits are right.
  // The state names that reason and keeps the number pending, so that `resendPhoneOtp` can go on
  // from here.
  expect(await phone.verifyPhoneOtp(number, world.codeTo(number))).toBe(false);
  expect(phone.state()).toMatchObject({ error: CODE_USED_UP.zh, pendingPhoneVerification: number });
  await phone.resendPhoneOtp(number);
  expect(await phone.verifyPhoneOtp(number, world.codeTo(number))).toBe(true);
});

it('recovers a forgotten password: the code signs in, the new password ends the flow', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.settled();
  await phone.requestPasswordReset(anna.email);
  await phone.verifyPasswordResetOtp(anna.email, world.codeTo(anna.email));
  // The code opens a session, but the flow stays pending until a password is set. Both fields
  // together tell the app to show the page for the new password.
  expect(phone.state()).toMatchObject({ pendingPasswordReset: anna.email, passwordResetVerified: true });
  // The session is a full one: the data on the phone already belongs to this user before the new
  // password is chosen.
  expect(phone.kv.get('local_data_owner')).toBe(anna.id);
  await phone.updatePassword('another1');
  expect(phone.state()).toMatchObject({
    pendingPasswordReset: null,
    passwordResetVerified: false,
    error: null,
  });
  await phone.signOut();
  // A fresh sign-in shows that the server has the new password, beyond what the phone's own state
  // says.
  await phone.signIn(anna.email, 'another1');
  expect(phone.state().user?.id).toBe(anna.id);
});

it('still waits for a code, or a new password, after the phone has closed the app', async () => {
  const first = await world.phone();
  await first.settled();
  await first.signUp('reader@example.com', 'secret1', '');
  const again = await world.phone(first.stored());
  // Read before `settled`, so the address comes from storage and the page for the code can be
  // shown without waiting for the network.
  expect(again.state().pendingVerification).toBe('reader@example.com');
  await again.settled();
  // The restart has lost the typed password, so the code alone leaves the account without one.
  expect(await again.verifyOtp('reader@example.com', world.codeTo('reader@example.com'))).toBe(false);
  expect(again.state()).toMatchObject({ pendingVerification: null, error: null });
  expect(lacksPassword(again.state())).toBe(true);
  await again.updatePassword('secret1');
  expect(again.state()).toMatchObject({ unsetPassword: null, error: null });
  // A finished flow must be gone from storage, too, or the next start would ask for a code or a
  // password again.
  const rested = await world.phone(again.stored());
  expect(rested.state()).toMatchObject({ pendingVerification: null, unsetPassword: null });

  const anna = await world.person();
  const before = await world.phone();
  await before.settled();
  await before.requestPasswordReset(anna.email);
  await before.verifyPasswordResetOtp(anna.email, world.codeTo(anna.email));
  // Taken between the accepted code and the new password, so it holds both the session and the
  // open recovery.
  const stored = before.stored();
  const after = await world.phone(stored);
  await after.settled();
  expect(after.state()).toMatchObject({ pendingPasswordReset: anna.email, passwordResetVerified: true });
  // The recovery ends with the session that its code has opened.
  await after.signOut();
  expect(after.state()).toMatchObject({ pendingPasswordReset: null, passwordResetVerified: false });
});

it('shows nobody which code somebody else was waiting for', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.settled();
  await phone.requestPasswordReset('Reader@example.com');
  // Somebody else signs in on the phone while a recovery for another address is open. That sign-in
  // drops the pending address, since it would show the new user whose code was awaited.
  await phone.enter(anna.email);
  expect(phone.state().pendingPasswordReset).toBeNull();
  // A phone started from the same storage must not bring the address back.
  expect((await world.phone(phone.stored())).state().pendingPasswordReset).toBeNull();

  // The server stores the address in lower case, but it still belongs to the same user.
  await phone.signOut();
  // The typed address and the one in the session differ in case alone. A strict comparison would
  // take the recovery for somebody else's and drop it in the middle of the flow. The state keeps
  // the address as it was typed.
  const typed = anna.email.toUpperCase();
  await phone.requestPasswordReset(typed);
  await phone.verifyPasswordResetOtp(typed, world.codeTo(anna.email));
  expect(phone.state()).toMatchObject({ pendingPasswordReset: typed, passwordResetVerified: true });
});

it('forgets a code that nobody can use any more', async () => {
  const { readPending } = await import('./pending');
  const { kv } = await import('@/lib/kv');
  const since = Date.now();
  // The 7 stands for a damaged entry: a value that is not a string is read as null, and the valid
  // address beside it is kept.
  kv.setJson('auth_pending_v1', { since, pendingVerification: 'a@b.c', pendingPasswordReset: 7 });
  expect(readPending(since + 60_000)).toMatchObject({
    pendingVerification: 'a@b.c',
    pendingPasswordReset: null,
  });
  // The time is passed in, so no clock has to be faked. One minute after `since` the address is
  // still there; at exactly one hour, 3,600,000 ms, it is gone.
  expect(readPending(since + 3_600_000).pendingVerification).toBeNull();
  // These modules are imported by the test itself, so the key would stay in their store for the
  // tests that follow.
  kv.remove('auth_pending_v1');
});

it('asks for the code when somebody signs in who has never entered it', async () => {
  const phone = await world.phone();
  await phone.settled();
  await phone.signUp('late@example.com', 'secret1', '');
  const first = world.codeTo('late@example.com');
  phone.cancelVerification();
  // The password is right but the address unconfirmed, so the sign-in turns into the pending
  // verification, and a new code is sent for it.
  await phone.signIn('late@example.com', 'secret1');
  expect(phone.state()).toMatchObject({ pendingVerification: 'late@example.com', error: null });
  const second = world.codeTo('late@example.com');
  expect(second).not.toBe(first);

  // The service sends no other code this soon, and the last one stays valid.
  phone.cancelVerification();
  world.set({ resendSeconds: 60 });
  await phone.signIn('late@example.com', 'secret1');
  world.set({ resendSeconds: 0 });
  expect(phone.state()).toMatchObject({ pendingVerification: 'late@example.com', error: null });
  // The code from before the refused request still works, which is why the app may show the boxes
  // without an error.
  expect(await phone.verifyOtp('late@example.com', second)).toBe(true);
});

it('drops the answer to a step that the user has turned away from', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.settled();
  // The delay holds the answer back until the user has cancelled. The late answer must not reopen
  // the page for the code.
  world.fail('auth/v1/recover', { delayMs: 300 });
  const request = phone.requestPasswordReset(anna.email);
  phone.cancelPasswordReset();
  // Cancelling frees the page at once and does not wait for the request that is still running.
  expect(phone.state().loading).toBe(false);
  await request;
  expect(phone.state().pendingPasswordReset).toBeNull();

  // The code may still sign the user in, but the next recovery needs a new code.
  const check = phone.verifyPasswordResetOtp(anna.email, world.codeTo(anna.email));
  // Cancelled while the code is being checked. The session that follows is kept, but
  // `passwordResetVerified` stays false, so no page for a new password appears.
  phone.cancelPasswordReset();
  await check;
  expect(phone.state()).toMatchObject({ passwordResetVerified: false, user: { id: anna.id } });
  const wrong = phone.verifyPhoneOtp('+12025550143', '000000');
  phone.cancelPhoneVerification();
  expect(await wrong).toBe(false);
  // A refusal that comes after the user has left the step is dropped like a success: its text
  // would show up on a page it has nothing to do with.
  expect(phone.state().error).toBeNull();
});

it('takes a password with or without the blanks around it, however it was stored', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.settled();
  // Blanks that a keyboard or a paste has added do not keep the user out.
  await phone.signIn(anna.email, ' secret1 ');
  expect(phone.state().user?.id).toBe(anna.id);
  // The blanks are stored as part of the password. Afterwards 'spaced out' is refused and ' spaced
  // out ' is accepted, so the sign-in must also try the password exactly as typed and not just a
  // trimmed one.
  await phone.updatePassword(' spaced out ');
  await phone.signOut();
  await phone.signIn(anna.email, 'spaced out');
  expect(phone.state()).toMatchObject({ user: null, error: 'Invalid login credentials' });
  await phone.signIn(anna.email, ' spaced out ');
  expect(phone.state()).toMatchObject({ user: { id: anna.id }, error: null });
});

it('tells a lost connection in the app’s own words', async () => {
  const phone = await world.phone();
  await phone.settled();
  // Nine cuts outlast the repeats of the request, so the failure reaches the user. The address
  // needs no account, because no answer comes back.
  world.fail('auth/v1/token', { times: 9, cut: true });
  await phone.signIn('anna@example.com', 'secret1');
  expect(phone.state()).toMatchObject({ error: '服务器连接失败，请检查网络后重试', loading: false });
});

/**
 * Gets an ID token from the test backend instead of Google. Without a `name` the key is left out
 * of the body, since `JSON.stringify` drops undefined values.
 */
const googleToken = async (email: string, name?: string): Promise<string> => {
  const answer = await fetch(`${world.url}/__dev/google`, {
    method: 'POST',
    headers: { 'x-zuruvuz-dev': '1' },
    body: JSON.stringify({ email, name }),
  });
  return (await answer.json()).id_token;
};

it('asks nobody for a password who gives up the code and signs in with Google', async () => {
  const email = 'tunnel-end@example.com';
  const phone = await world.phone();
  await phone.settled();
  await phone.signUp(email, 'secret1', '');
  // The code never takes effect, so the address is still unconfirmed, with a typed password
  // waiting, when Google proves it.
  world.fail('auth/v1/verify', { cut: true });
  await phone.verifyOtp(email, world.codeTo(email));
  phone.cancelVerification();
  vi.stubGlobal('window', { zuruvuzHooks: { googleIdToken: await googleToken(email) } });
  expect((await phone.signInWithGoogle()).ok).toBe(true);
  // Google is now a way in, so no password is owed, although the sign-up by e-mail was left
  // unfinished.
  expect(lacksPassword(phone.state())).toBe(false);
});

it('signs in with Google, knows who was there before, and stays quiet when the choice is cancelled', async () => {
  const phone = await world.phone();
  await phone.settled();
  const id_token = await googleToken('gina@example.com', 'Gina');
  // A null token plays the user who closes the account choice: the result is not ok, but there is
  // nothing to report as an error.
  vi.stubGlobal('window', { zuruvuzHooks: { googleIdToken: null } });
  expect(await phone.signInWithGoogle()).toEqual({ ok: false, isExistingAccount: false });
  expect(phone.state().error).toBeNull();

  vi.stubGlobal('window', { zuruvuzHooks: { googleIdToken: id_token } });
  // Two presses at once: the first call goes on and the second gives up, so one sign-in runs at a
  // time.
  const [result, second] = await Promise.all([phone.signInWithGoogle(), phone.signInWithGoogle()]);
  expect(result).toEqual({ ok: true, isExistingAccount: false });
  expect(second.ok).toBe(false);
  await vi.waitFor(() => expect(phone.state().profile?.full_name).toBe('Gina'));
  // The same token gives `isExistingAccount: false` before this step and true after the onboarding
  // has been recorded.
  await phone.updateProfile({ onboarding_completed_at: new Date().toISOString() });
  await phone.signOut();
  expect(await phone.signInWithGoogle()).toEqual({ ok: true, isExistingAccount: true });
});

it('binds an address and a number, and takes one off again', async () => {
  const anna = await world.person();
  const ben = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  const number = '+447700900143';

  expect(await phone.checkIdentityAvailable('email', ben.email)).toBe('taken');
  expect(await phone.checkIdentityAvailable('phone', number)).toBe('available');
  // The result itself says why it failed, so the shared `error` stays empty and no other page
  // shows it.
  expect(await phone.addEmail(ben.email)).toBe('identity_taken');
  expect(phone.state().error).toBeNull();

  // The address is the sole way to sign in at this point, so it cannot be taken off. Once the
  // number is bound, the user has two, and one may go.
  expect(await phone.requestUnbindOtp('email')).toBe('last_identity');
  expect(await phone.addPhone(number)).toBe('pending');
  expect(await phone.verifyAddPhone(number, '000000')).toBe('invalid_code');
  // Blanks around a code are ignored, both here and in `confirmUnbind` below.
  expect(await phone.verifyAddPhone(number, ` ${world.codeTo(number)} `)).toBe('done');
  // The number is already this user's, so there is no code to wait for.
  expect(await phone.addPhone(number)).toBe('done');

  expect(await phone.addEmail('  Anna.New@Example.com ')).toBe('pending');
  const code = world.codeTo('anna.new@example.com');
  expect(await phone.verifyAddEmail(' Anna.New@example.com', code)).toBe('done');
  expect(phone.state().user?.email).toBe('anna.new@example.com');

  expect(await phone.requestUnbindOtp('phone')).toBe('sent');
  expect(await phone.confirmUnbind('phone', '000000')).toBe('invalid_code');
  expect(await phone.confirmUnbind('phone', ` ${world.codeTo(number)}`)).toBe('done');
  expect(phone.state().user?.phone).toBeFalsy();
});

it('goes on where the answer to a request for a code, or to the code, got lost', async () => {
  const anna = await world.person();
  const ben = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  const email = 'lost.answer@example.com';
  world.set({ resendSeconds: 60 });
  world.fail('auth/v1/user', { method: 'PUT', lost: true });
  expect(await phone.addEmail(email)).toBe('error');
  // The first request has reached the server, so this one is refused for coming too soon. The code
  // is in the mailbox, and the flow goes on as pending.
  expect(await phone.addEmail(email)).toBe('pending');

  // Another user can request a code for the same address. Each of them gets their own.
  const others = await world.phone();
  await others.enter(ben.email);
  expect(await others.addEmail(email)).toBe('pending');
  world.set({ resendSeconds: 0 });

  const number = '+447700900144';
  await phone.addPhone(number);
  await phone.verifyAddPhone(number, world.codeTo(number));
  await phone.requestUnbindOtp('phone');
  world.fail('confirm-unbind', { lost: true });
  // The number is already off the account when the answer gets lost. The app must notice that and
  // report 'done', because the spent code could not be used again.
  expect(await phone.confirmUnbind('phone', world.codeTo(number))).toBe('done');
  expect(phone.state().user?.phone).toBeFalsy();
});

it('knows an address that the link in the mail has bound', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  // Confirms the address outside the app, through the link in the mail. The phone hears nothing of
  // it and still believes that the code is awaited.
  const pressButtonFor = async (email: string) => {
    expect(await phone.addEmail(email)).toBe('pending');
    expect((await fetch(world.lastTo(email)?.link ?? '', { method: 'POST' })).status).toBe(200);
  };

  await pressButtonFor('by.link@example.com');
  // The link has done the work already, so the code that came with it must lead to 'done' and not
  // to an error.
  expect(await phone.verifyAddEmail('by.link@example.com', world.codeTo('by.link@example.com'))).toBe('done');
  // The address is bound already, so no code is sent.
  expect(await phone.addEmail('by.link@example.com')).toBe('done');

  await pressButtonFor('while.closed@example.com');
  phone.stop();
  const after = await world.phone(phone.stored());
  // The start looks for newly bound addresses in the background and does not wait for the answer,
  // so the new address may appear some time after the session.
  await vi.waitFor(() => expect(after.state().user?.email).toBe('while.closed@example.com'), 5_000);
});

it('writes the profile, follows its language, and tells when it cannot', async () => {
  const anna = await world.person({ language: 'en' });
  const phone = await world.phone();
  await phone.settled();
  await expect(phone.updateProfile({ slogan: 'x' })).rejects.toThrow('未登录');
  await phone.enter(anna.email);
  await phone.updateProfile({ slogan: 'Onwards', language: 'system' });
  expect(phone.state().profile).toMatchObject({ slogan: 'Onwards' });
  // 'system' is stored as no language at all, so the phone goes back to its own setting.
  expect(phone.kv.get('app_language')).toBeNull();
  world.fail('rest/v1/profiles', { method: 'PATCH', lost: true });
  // The row is written although the answer is lost. The update must resolve, or the user would be
  // told that a stored change had failed.
  await phone.updateProfile({ slogan: 'Answered late' });
  expect(phone.state().profile).toMatchObject({ slogan: 'Answered late' });
  await phone.updateProfile({ slogan: 'Onwards' });
  await expect(phone.updateProfile({ tenant_id: anna.id })).rejects.toThrow();
  // With the row gone, the next update finds nothing to change. It must reject, and the profile in
  // the state keeps 'Onwards', the last text that was really stored, instead of showing 'Lost'.
  await world.sql('delete from public.profiles where id = $1', [anna.id]);
  await expect(phone.updateProfile({ slogan: 'Lost' })).rejects.toThrow();
  expect(phone.state().profile).toMatchObject({ slogan: 'Onwards' });
});
