/*
 * Plays owner and stranger against one world that is started once for these tests. The stranger
 * mostly works through world.app(), a bare client, while the owner uses the app's own methods on
 * world.phone(). Tests provoke a conflict by the order of their steps or by a fault from
 * world.fail, then check whose account, code or session survives. Since the world is shared, tests
 * use addresses and numbers of their own, and the hooks reset the resend wait and the faults.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';

/** In these tests a stranger attacks accounts by their address or number, or with a session that has ended. */
let world: World;
beforeAll(async () => {
  world = await startWorld();
});
beforeEach(() => world.set({ resendSeconds: 0 }));
afterEach(() => world.heal());
afterAll(() => world.end());

const WRONG = '000000';

/**
 * Tries a password through world.app() instead of the phone under test, and reports whether the
 * sign-in went through.
 */
const opens = async (email: string, password: string) =>
  (await world.app().auth.signInWithPassword({ email, password })).error === null;

/**
 * For tests that start on a phone where nobody has signed in. The others call enter() on the phone
 * instead.
 */
const settledPhone = async () => {
  const phone = await world.phone();
  await phone.settled();
  return phone;
};

describe('between the code and the password', () => {
  const email = (name: string) => `${name}@example.com`;
  // The stranger registers the address with his own password before its owner does, but never
  // enters the code.
  const signUpFirst = (address: string) => world.app().auth.signUp({ email: address, password: 'intruder' });

  it.each([
    ['the answer to the code is lost', { path: 'auth/v1/verify', lost: true }],
    ['the password cannot be set', { path: 'auth/v1/user', method: 'PUT', cut: true, times: 2 }],
  ])('nobody else gets in when %s', async (name, { path, ...fault }) => {
    // The length of the name keeps the rows apart: they use gap-30 and gap-26. Two names of equal
    // length would share an address.
    const address = email(`gap-${name.length}`);
    await signUpFirst(address);
    const phone = await settledPhone();
    await phone.signUp(address, 'secret1', 'Olga');
    // Set after signUp, so that the fault hits the steps that follow the code and not the
    // registration.
    world.fail(path, fault);
    expect(await phone.verifyOtp(address, world.codeTo(address))).toBe(false);
    // The account exists although verifyOtp reported a failure. Without this check, the next one
    // would also pass if there were no account at all.
    expect(await phone.checkAccountExists('email', address)).toBe(true);
    expect(await opens(address, 'intruder')).toBe(false);
  });

  it('a thief’s request to bind a number of his ends with the new password, and so do his codes', async () => {
    const anna = await world.person();
    const thief = world.app().auth;
    // He signs in while the old password still holds, so his session and his request for the
    // number are both older than the reset.
    await thief.signInWithPassword({ email: anna.email, password: 'secret1' });
    const number = '+12025550170';
    await thief.updateUser({ phone: number });
    const owner = await settledPhone();
    await owner.requestPasswordReset(anna.email);
    await owner.verifyPasswordResetOtp(anna.email, world.codeTo(anna.email));
    await owner.updatePassword('another1');
    // The code was sent before the password changed and is entered after it. It has to fail even
    // though it belongs to this number.
    const late = await thief.verifyOtp({ phone: number, token: world.codeTo(number), type: 'phone_change' });
    expect(late.error).not.toBeNull();
    // getUser asks the server, so this shows what the account holds now and not what the phone
    // remembers.
    expect((await owner.supabase.auth.getUser()).data.user).toMatchObject({ phone: '' });
  });
});

describe('signing up with an address that a stranger knows, too', () => {
  it('is not held up by the codes that he asks for', async () => {
    // Overrides the zero from beforeEach. The stranger's request comes first, so a wait counted
    // per address would block the owner's signUp right after it.
    world.set({ resendSeconds: 60 });
    const email = 'held-up@example.com';
    await world.app().auth.resend({ type: 'signup', email });
    const phone = await settledPhone();
    expect(await phone.signUp(email, 'secret1', '')).toBe('pending');
    expect(await phone.verifyOtp(email, world.codeTo(email))).toBe(true);
  });

  it('does not end in his account when the owner presses the button of his mail', async () => {
    const email = 'two-mails@example.com';
    const phone = await settledPhone();
    await phone.signUp(email, 'secret1', '');
    // Read before the stranger's request, because codeTo would afterwards find the code from the
    // later mail to the same address.
    const own = world.codeTo(email);
    const mallory = await world.person();
    const stranger = world.app().auth;
    await stranger.signInWithPassword({ email: mallory.email, password: 'secret1' });
    await stranger.updateUser({ email });
    // The last mail belongs to the stranger's change of address. Posting to its link acts out the
    // owner pressing the button there.
    await fetch(world.lastTo(email)?.link ?? '', { method: 'POST' });
    expect(await phone.verifyOtp(email, own)).toBe(true);
    // The owner's earlier code still works after that press, and it must open an account other
    // than the stranger's.
    expect(phone.state().user?.id).not.toBe(mallory.id);
  });
});

describe('what a stranger sends along', () => {
  it('does not make an account that nobody can use', async () => {
    const number = '+12025550171';
    // Sent before the number has an account, so that this data would become part of the new one. A
    // kept deletion stamp would make isDeletionPending true for the owner.
    const data = { junk: 'x'.repeat(20_000), deletion_confirmed_at: new Date().toISOString() };
    await world.app().auth.signInWithOtp({ phone: number, options: { data } });
    const phone = await settledPhone();
    expect(await phone.signInWithPhone(number)).toEqual({ ok: true });
    expect(await phone.verifyPhoneOtp(number, world.codeTo(number))).toBe(true);
    // The profile may arrive after verifyPhoneOtp has returned, so the test polls for it before
    // looking at the state.
    await vi.waitFor(() => expect(phone.state().profile).not.toBeNull());
    expect(phone.state()).toMatchObject({ showWelcomeBack: false, user: { user_metadata: {} } });
  });

  it('is refused as too long also from somebody who was signed in for a moment', async () => {
    const anna = await world.person();
    const visitor = world.app().auth;
    await visitor.signInWithPassword({ email: anna.email, password: 'secret1' });
    await visitor.updateUser({ data: { full_name: 'Anna' } });
    // updateUser reports a refusal in its result and does not throw, so the exact comparison below
    // decides: the short name stays and nothing of the long text is added.
    await visitor.updateUser({ data: { junk: 'x'.repeat(20_000) } });
    const phone = await world.phone();
    await phone.enter(anna.email);
    expect(phone.state().user?.user_metadata).toEqual({ full_name: 'Anna' });
  });

  it('does not stay with the way to sign in either, where the service keeps it there', async () => {
    const anna = await world.person();
    // Writes to the table directly, past the auth service, so the result does not depend on what
    // the service itself would accept.
    await world.sql(
      `update auth.identities set identity_data = identity_data || '{"junk": "x"}' where user_id = $1`,
      [anna.id],
    );
    const rows = await world.sql('select identity_data from auth.identities where user_id = $1', [anna.id]);
    // toEqual allows no further keys, so a leftover "junk" would fail here.
    expect(rows).toEqual([{ identity_data: { sub: anna.id, email: anna.email, email_verified: true } }]);
  });
});

describe('binding an address that a stranger wants, too', () => {
  it('never leads into the stranger’s account', async () => {
    const [anna, mallory] = [await world.person(), await world.person()];
    const phone = await world.phone();
    await phone.enter(anna.email);
    const email = 'wanted@example.com';
    expect(await phone.addEmail(email)).toBe('pending');
    // Kept for the end of the test. After the stranger's updateUser, codeTo returns his code for
    // the same address.
    const own = world.codeTo(email);
    const stranger = world.app().auth;
    await stranger.signInWithPassword({ email: mallory.email, password: 'secret1' });
    // Ten wrong guesses for an address that is also pending on the owner's account. They must not
    // use up her code.
    for (let guess = 0; guess < 10; guess++)
      await stranger.verifyOtp({ email, token: WRONG, type: 'email_change' });
    await stranger.updateUser({ email });
    // The newest code belongs to the stranger's request. Accepting it on this phone would bring
    // his session here.
    expect(await phone.verifyAddEmail(email, world.codeTo(email))).toBe('invalid_code');
    expect(phone.state().user?.id).toBe(anna.id);
    // The owner can still bind the address after the stranger's guesses and request.
    expect(await phone.verifyAddEmail(email, own)).toBe('done');
    expect(phone.state().user).toMatchObject({ id: anna.id, email });
  });

  it('does not go on as the stranger either where the service takes his code', async () => {
    const [anna, mallory] = [await world.person(), await world.person()];
    const phone = await world.phone();
    await phone.enter(anna.email);
    const email = 'hosted@example.com';
    await phone.addEmail(email);
    const { data } = await world.app().auth.signInWithPassword({ email: mallory.email, password: 'secret1' });
    // The service now answers with the stranger's valid session whatever code is sent, so "123456"
    // need not be a real one. The app itself has to notice that the user is a different one.
    world.fail('auth/v1/verify', { status: 200, body: data.session });
    expect(await phone.verifyAddEmail(email, '123456')).toBe('invalid_code');
    expect(phone.state().user?.id).toBe(anna.id);
    // The stored session counts as well as the state, since a later start reads from storage.
    expect(phone.kv.get('auth_session')).not.toContain(mallory.id);
  });

  it('works by phone, however often the stranger asks', async () => {
    const [anna, mallory] = [await world.person(), await world.person()];
    const phone = await world.phone();
    await phone.enter(anna.email);
    const number = '+447700900170';
    world.set({ resendSeconds: 60 });
    const stranger = world.app().auth;
    await stranger.signInWithPassword({ email: mallory.email, password: 'secret1' });
    await stranger.updateUser({ phone: number });
    // Read before addPhone sends the owner a code to the same number. Further down, codeTo gives
    // hers.
    const strange = world.codeTo(number);
    expect(await phone.addPhone(number)).toBe('pending');
    expect(await phone.verifyAddPhone(number, strange)).toBe('invalid_code');
    // An invalid access token on the owner's phone does not let the stranger's code pass either.
    const { setAiServiceAccessToken } = await import('@/lib/http/access-token');
    // One extra character spoils the token's signature, so the server can no longer tell who is
    // asking.
    setAiServiceAccessToken(`${phone.state().session?.access_token}x`);
    expect(await phone.verifyAddPhone(number, strange)).toBe('error');
    // Puts the valid token back, without which the owner's own code would fail, too.
    setAiServiceAccessToken(phone.state().session?.access_token ?? null);
    expect(await phone.verifyAddPhone(number, world.codeTo(number))).toBe('done');
    // The account holds the number without its plus sign: "+447700900170" becomes "447700900170".
    expect(phone.state().user).toMatchObject({ id: anna.id, phone: number.slice(1) });
  });
});

describe('a session that a new password has ended', () => {
  // The thief signs in before the password changes, so the change ends his session while he keeps
  // the access token. Both tests below use what he has left.
  async function lockedOut() {
    const anna = await world.person();
    const thief = world.app();
    const { data } = await thief.auth.signInWithPassword({ email: anna.email, password: 'secret1' });
    const owner = await world.phone();
    await owner.enter(anna.email);
    await owner.updatePassword('another1');
    return { anna, thief, owner, token: data.session?.access_token ?? '' };
  }

  it('signs nobody out', async () => {
    const { anna, thief, owner, token } = await lockedOut();
    const earlier = owner.kv.get('device_session_id');
    // The code gives the owner's phone a new session, while the earlier one stays valid.
    const number = '+447700900171';
    await owner.addPhone(number);
    expect(await owner.verifyAddPhone(number, world.codeTo(number))).toBe('done');
    await vi.waitFor(() => expect(owner.kv.get('device_session_id')).not.toBe(earlier));
    // The middle part of the token is its payload, which names the thief's own session.
    const { session_id } = JSON.parse(atob(token.split('.')[1]));
    // Tries his own session, a made-up one, none, and the owner's earlier one. throwOnError fails
    // the test if a write returns an error, so what counts is that the owner stays signed in
    // afterwards.
    for (const marker of [session_id, 'anything', null, earlier])
      await thief.from('profiles').update({ current_session_id: marker }).eq('id', anna.id).throwOnError();
    await owner.refreshProfile();
    expect(owner.state().session).not.toBeNull();
  });

  it('uses up nobody’s code', async () => {
    const { owner, token } = await lockedOut();
    const number = '+447700900172';
    await owner.addPhone(number);
    // Sends the kept token by plain fetch, since a client could renew or drop the ended session
    // first.
    for (let guess = 0; guess < 10; guess++)
      await fetch(`${world.url}/auth/v1/verify`, {
        method: 'POST',
        headers: { apikey: world.anonKey, Authorization: `Bearer ${token}` },
        body: JSON.stringify({ type: 'phone_change', phone: number, token: WRONG }),
      });
    expect(await owner.verifyAddPhone(number, world.codeTo(number))).toBe('done');
  });
});

it('who has only Google left keeps the password when another address is added', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  // Adds a second way to sign in, so that the mail address is not the last one when it is unbound.
  await world.sql(
    `insert into auth.identities (user_id, provider, provider_id) values ($1, 'google', 'anna at google')`,
    [anna.id],
  );
  expect(await phone.requestUnbindOtp('email')).toBe('sent');
  expect(await phone.confirmUnbind('email', world.codeTo(anna.email))).toBe('done');
  const email = 'anna.second@example.com';
  await phone.addEmail(email);
  expect(await phone.verifyAddEmail(email, world.codeTo(email))).toBe('done');
  // The password set with the first address opens the account by the second, so unbinding did not
  // remove it.
  expect(await opens(email, 'secret1')).toBe(true);
});
