/*
 * Drives the auth routes end to end: real clients talk to a started backend, and the codes are
 * read from its outbox instead of a mailbox or phone. One backend and one database serve the whole
 * run, so tests stay apart by using fresh addresses, and the settings they change are put back
 * before each test. Time is not faked. Where a test needs it to pass, it moves timestamps in the
 * tables or shortens a setting. Where the client reveals too little, the test reads or writes the
 * tables directly or sends a plain request.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { startTestBackend, type TestBackend } from '../testing';
import { signGoogleToken } from './google';

/**
 * Assigned in `beforeAll`, so the helpers below may use it only from inside hooks and tests, not
 * while the `describe` blocks are being collected.
 */
let backend: TestBackend;

/**
 * Shared by e-mail addresses and phone numbers and never reset. The database keeps the accounts of
 * earlier tests, and a repeated address would meet one of them.
 */
let people = 0;
const newEmail = () => `person${++people}@example.com`;
/**
 * Adding 1000 keeps the ending at four digits: the first call to raise the counter to 1 gives
 * +12025551001. The tables and the user object hold the number without its plus sign, hence the
 * many `slice(1)` below.
 */
const newPhone = () => `+1202555${String(1000 + ++people)}`;

/**
 * Gives a client that is signed in to a confirmed account with a password. It throws when the
 * set-up fails, so that a test does not go on with a missing user.
 */
const signedUp = async (email = newEmail(), password = 'secret1') => {
  const client = backend.app();
  await client.auth.signUp({ email, password });
  const { data, error } = await client.auth.verifyOtp({
    email,
    token: backend.codeTo(email),
    type: 'signup',
  });
  if (error || !data.user) throw error ?? new Error('no user');
  // Confirming the address drops the password sent with `signUp`, so it has to be set again here.
  // Without this line, later sign-ins with `password` would be refused.
  await client.auth.updateUser({ password });
  return { client, email, password, user: data.user };
};

beforeAll(async () => {
  backend = await startTestBackend();
});
// Null for `codeSeconds` lets each kind of code fall back to its own lifetime, while 0 would make
// codes expire at once. With `resendSeconds` at 0, a test can ask for several codes in a row.
beforeEach(() =>
  backend.set({ resendSeconds: 0, codeSeconds: null, accessTokenSeconds: 3600, autoconfirm: false }),
);
afterAll(() => backend.close());

describe('signing up', () => {
  it('asks for the code that went to the address, and signs in with it once', async () => {
    const { auth } = backend.app();
    const email = newEmail();
    // Sent in capitals and with spaces around it, while all later calls use the plain form: both
    // have to lead to the same account.
    const { data, error } = await auth.signUp({
      email: ` ${email.toUpperCase()} `,
      password: 'secret1',
      options: { data: { full_name: 'Ann' } },
    });
    expect(error).toBeNull();
    expect(data).toMatchObject({
      session: null,
      user: { email, identities: [{ provider: 'email' }], user_metadata: { full_name: 'Ann' } },
    });
    // The password is the right one, so the refusal can only come from the unconfirmed address.
    expect((await auth.signInWithPassword({ email, password: 'secret1' })).error).toMatchObject({
      status: 400,
      code: 'email_not_confirmed',
    });

    const token = backend.codeTo(email);
    expect(token).toMatch(/^\d{6}$/);
    const verified = await auth.verifyOtp({ email, token, type: 'signup' });
    expect(verified.data.session?.user).toMatchObject({ id: data.user?.id, email });
    expect((await auth.getUser()).data.user?.email_confirmed_at).toBeTruthy();
    // The first use set `used_at`, and `redeemCode` looks only at open codes. A used code
    // therefore gets the same answer as a wrong or an expired one.
    expect((await backend.app().auth.verifyOtp({ email, token, type: 'signup' })).error).toMatchObject({
      status: 403,
      code: 'otp_expired',
      message: 'Token has expired or is invalid',
    });
  });

  it('shows a taken address by an empty list of identities, and writes to nobody', async () => {
    const { email, user } = await signedUp();
    const before = backend.backend.outbox.entries.length;
    const { data, error } = await backend.app().auth.signUp({ email, password: 'another1' });
    expect(error).toBeNull();
    expect(data.user?.identities).toEqual([]);
    // The reply carries an id, but not that of the existing account.
    expect(data.user?.id).not.toBe(user.id);
    expect(backend.backend.outbox.entries).toHaveLength(before);
  });

  it('keeps no password and no name that was sent before the code, since a stranger may have done so', async () => {
    const email = newEmail();
    const { auth } = backend.app();
    await auth.signUp({ email, password: 'first-password', options: { data: { full_name: 'Corina' } } });
    const firstCode = backend.codeTo(email);
    await auth.signUp({ email, password: 'second-password', options: { data: { full_name: 'Mallory' } } });
    // The second sign-up ends the first code. Both have only six digits and can be equal by
    // chance, and then the first one would rightly be accepted. Where they differ, this wrong try
    // uses up one of ten, so the second code still works below.
    if (firstCode !== backend.codeTo(email))
      expect((await auth.verifyOtp({ email, token: firstCode, type: 'signup' })).error).not.toBeNull();
    const { data } = await auth.verifyOtp({ email, token: backend.codeTo(email), type: 'signup' });
    expect(data.user?.user_metadata).toEqual({});
    const enter = (password: string) => backend.app().auth.signInWithPassword({ email, password });
    for (const password of ['first-password', 'second-password'])
      expect((await enter(password)).error).toMatchObject({
        status: 400,
        code: 'invalid_credentials',
        message: 'Invalid login credentials',
      });
    // `updateUser` refuses the password an account already has, so success with the very first one
    // also shows that it was not kept.
    expect((await auth.updateUser({ password: 'first-password' })).error).toBeNull();
    expect((await enter('first-password')).error).toBeNull();
  });

  it('shows nobody the name and the picture that somebody else sent with their address', async () => {
    const data = { full_name: 'Mallory', avatar_url: 'https://example.com/mallory.png' };
    const [email, phone] = [newEmail(), newPhone()];
    const stranger = backend.app().auth;
    await stranger.signUp({ email, password: 'intruder', options: { data } });
    await stranger.signInWithOtp({ phone, options: { data } });
    // Neither address is confirmed, so no client could look at these accounts. The query reads the
    // profiles directly, which exist before any code is entered.
    const profiles = await backend.sql(
      `select p.full_name, p.avatar_url from public.profiles p join auth.users u using (id)
        where u.email = $1 or u.phone = $2`,
      [email, phone.slice(1)],
    );
    const nothing = { full_name: null, avatar_url: null };
    // Both expected rows are equal, so the query needs no order.
    expect(profiles).toEqual([nothing, nothing]);
  });

  it('refuses short passwords and things that are no address', async () => {
    const { auth } = backend.app();
    expect((await auth.signUp({ email: newEmail(), password: '12345' })).error).toMatchObject({
      status: 422,
      code: 'weak_password',
    });
    // The password is one that other tests sign up with, which leaves the address as the only
    // reason to refuse.
    expect((await auth.signUp({ email: 'nobody', password: 'secret1' })).error).toMatchObject({
      status: 400,
    });
  });

  it('needs no code while tests switch it off', async () => {
    backend.set({ autoconfirm: true });
    const [email, password] = [newEmail(), 'secret1'];
    const options = { data: { full_name: 'Ann' } };
    const { data } = await backend.app().auth.signUp({ email, password, options });
    // With no code to wait for, the name and the password from the sign-up are kept, unlike in the
    // tests above.
    expect(data.session?.user.user_metadata).toEqual(options.data);
    expect((await backend.app().auth.signInWithPassword({ email, password })).error).toBeNull();
  });
});

describe('codes', () => {
  it('make everybody wait as long, known or not', async () => {
    const { client, email } = await signedUp();
    backend.set({ resendSeconds: 60 });
    // One address has an account and the other has none. For the unknown one `issueCode` still
    // stores a row, with a null `user_id`, and `is not distinct from` lets that null match on the
    // next request, so both wait alike.
    for (const address of [email, newEmail()]) {
      // Goes through although the sign-up code was sent a moment ago, because the wait looks at
      // codes of the same kind only.
      expect((await client.auth.resetPasswordForEmail(address)).error).toBeNull();
      const { error } = await client.auth.resetPasswordForEmail(address);
      expect(error).toMatchObject({ status: 429, code: 'over_email_send_rate_limit' });
      // Part of a second may pass between the two requests, so 59 is as good as 60.
      expect(error?.message).toMatch(
        /^For security purposes, you can only request this after (59|60) seconds\.$/,
      );
    }
    const phone = newPhone();
    await client.auth.signInWithOtp({ phone });
    expect((await client.auth.signInWithOtp({ phone })).error).toMatchObject({
      status: 429,
      code: 'over_sms_send_rate_limit',
    });
  });

  it('come once a minute to an address, however an account asks for them', async () => {
    const { client } = await signedUp();
    backend.set({ resendSeconds: 60 });
    const [phone, other] = [newPhone(), newPhone()];
    const sent = async (change: { phone: string; password?: string }) =>
      (await client.auth.updateUser(change)).error === null;
    // Both requests come from one account within the minute, and both go out, since the wait
    // belongs to the address. The second one ends the code for the first number.
    expect([await sent({ phone }), await sent({ phone: other })]).toEqual([true, true]);
    // The first code has ended but was not used. `END` only moves `expires_at`, so the row still
    // counts and its number has to wait.
    expect(await sent({ phone })).toBe(false);
    await client.auth.signOut({ scope: 'others' });
    // Neither signing out elsewhere nor sending a new password along clears the wait.
    expect(await sent({ phone })).toBe(false);
    expect(await sent({ phone, password: 'another1' })).toBe(false);
  });

  it('come more slowly to an address whose codes are guessed at, but they come', async () => {
    const { auth } = backend.app();
    const phones = [newPhone(), newPhone()];
    const ask = async (phone: string) => (await auth.signInWithOtp({ phone })).error?.message ?? 'sent';
    // Three codes with ten wrong tries each bring the sum of `wrong_tries` for this number to 30.
    // After 10 and after 20 the next code still comes at once; after 30 it takes ten minutes.
    for (let code = 0; code < 3; code++) {
      expect(await ask(phones[0])).toBe('sent');
      // The real code could happen to be all zeros, and then the guess would sign in instead of
      // counting as wrong.
      const wrong = backend.codeTo(phones[0]) === '000000' ? '111111' : '000000';
      for (let guess = 0; guess < 10; guess++)
        await auth.verifyOtp({ phone: phones[0], token: wrong, type: 'sms' });
    }
    expect(await ask(phones[0])).toMatch(/after (599|600) seconds/);
    // The sum is taken per address, so the 30 wrong tries elsewhere do not slow this number down.
    expect(await ask(phones[1])).toBe('sent');
    // Moves the codes back instead of waiting. They stay younger than a day, so `issueCode` does
    // not delete them and the 30 wrong tries still count; only the wait of 600 seconds is over.
    await backend.sql(`update auth.codes set created_at = created_at - interval '10 minutes'`);
    expect(await ask(phones[0])).toBe('sent');
    // A new code starts with no wrong tries of its own, so the right one works despite the 30
    // before it.
    await auth.verifyOtp({ phone: phones[0], token: backend.codeTo(phones[0]), type: 'sms' });
    expect((await auth.getUser()).data.user?.phone).toBe(phones[0].slice(1));
  });

  it('stay valid for their owner while a stranger elsewhere guesses, up to a point', async () => {
    const guessed = async (tries: number) => {
      const phone = newPhone();
      const { auth } = backend.app();
      await auth.signInWithOtp({ phone });
      // Records the tries as if another client had made them, which leaves the count of this
      // caller at 0. In `redeemCode` one guesser adds at most ten to `wrong_tries`, so real
      // requests would need five guessers to reach 50.
      await backend.sql(
        `update auth.codes set wrong_tries = $2::int, tries_by = jsonb_build_object('192.0.2.1', $2::int) where sent_to = $1`,
        [phone.slice(1), tries],
      );
      return (await auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' })).error;
    };
    // The total has to stay below 50 for a caller who is not signed in: 49 leaves the code alive,
    // and 50 ends it even for its owner.
    expect(await guessed(49)).toBeNull();
    expect(await guessed(50)).not.toBeNull();
  });

  it('die after ten wrong tries, and after their time', async () => {
    const phone = newPhone();
    const { auth } = backend.app();
    await auth.signInWithOtp({ phone });
    const token = backend.codeTo(phone);
    const wrong = token === '000000' ? '111111' : '000000';
    for (let attempt = 0; attempt < 10; attempt++) await auth.verifyOtp({ phone, token: wrong, type: 'sms' });
    // This is the right code, but the caller has ten wrong tries by now, and a code is live only
    // while that count is below ten.
    expect((await auth.verifyOtp({ phone, token, type: 'sms' })).error).toMatchObject({
      code: 'otp_expired',
    });

    // Makes `expires_at` the moment of issue, so the code is already over when it is entered. The
    // zero is kept because `??` replaces only null and undefined.
    backend.set({ codeSeconds: 0 });
    await auth.signInWithOtp({ phone });
    expect((await auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' })).error).not.toBeNull();
  });

  it('stay away from numbers that opted out', async () => {
    const phone = newPhone();
    // The setting holds the number with its plus sign. `issueCode` strips everything but digits
    // before it compares, and refuses before it stores a code.
    backend.set({ unsubscribed: [phone] });
    const { error } = await backend.app().auth.signInWithOtp({ phone });
    expect(error).toMatchObject({ status: 422, code: 'sms_send_failed' });
    expect(error?.message).toContain('unsubscribed (21610)');
  });
});

describe('signing in', () => {
  it('by phone makes an account on the first time only, when asked to', async () => {
    const phone = newPhone();
    const { auth } = backend.app();
    expect((await auth.signInWithOtp({ phone, options: { shouldCreateUser: false } })).error).toMatchObject({
      status: 422,
      code: 'otp_disabled',
    });
    expect((await auth.signInWithOtp({ phone })).data).toMatchObject({ messageId: expect.any(String) });
    const first = await auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' });
    expect(first.data.user).toMatchObject({ phone: phone.slice(1), identities: [{ provider: 'phone' }] });
    // The same option that was refused above now passes, because the number has an account.
    await auth.signInWithOtp({ phone, options: { shouldCreateUser: false } });
    const second = await auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' });
    expect(second.data.user?.id).toBe(first.data.user?.id);
    expect(Date.parse(second.data.user?.last_sign_in_at ?? '')).toBeGreaterThan(
      Date.parse(first.data.user?.last_sign_in_at ?? ''),
    );
  });

  it('by phone ends a password that somebody else has set before the number was proved', async () => {
    // Asks for a code, writes a password into the account before the code is entered, and returns
    // what is left of it afterwards. The order matters: the password has to be there when the
    // number is proved.
    const passwords = async (phone: string) => {
      const client = backend.app();
      await client.auth.signInWithOtp({ phone });
      await backend.sql(`update auth.users set encrypted_password = 'chosen' where phone = $1`, [
        phone.slice(1),
      ]);
      await client.auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' });
      return backend.sql('select encrypted_password from auth.users where phone = $1', [phone.slice(1)]);
    };
    const phone = newPhone();
    expect(await passwords(phone)).toEqual([{ encrypted_password: '' }]);
    // The number is confirmed now, so a password that is set from here on is the owner's.
    expect(await passwords(phone)).toEqual([{ encrypted_password: 'chosen' }]);
  });

  it('ends the guessing of a password, with the right one too, and leaves others alone', async () => {
    const { email, password } = await signedUp();
    const other = await signedUp();
    const enter = async (address: string, word: string) =>
      (await backend.app().auth.signInWithPassword({ email: address, password: word })).error;
    // The 35 tries run at the same time, so the limit has to count correctly under concurrent
    // requests: exactly 30 are checked against the password, and the other five get a different
    // answer.
    const guesses = await Promise.all(Array.from({ length: 35 }, (_, n) => enter(email, `guess-${n}`)));
    expect(guesses.filter((error) => error?.code === 'invalid_credentials')).toHaveLength(30);
    expect(await enter(email, password)).toMatchObject({
      status: 429,
      code: 'over_request_rate_limit',
      message: 'Request rate limit reached',
    });
    // This sign-in comes from the same machine as the 36 tries before it, so those tries hold up
    // only the address they were aimed at.
    expect(await enter(other.email, other.password)).toBeNull();
  });

  it('with Google makes an account, finds it again, and joins one with the same address', async () => {
    const email = newEmail();
    // Each call uses a new client, so a repeated sign-in has to find the account by the token
    // alone and not by a stored session.
    const google = (address: string) =>
      backend.app().auth.signInWithIdToken({
        provider: 'google',
        token: signGoogleToken(backend.backend.secret, address, 'Ann Lee'),
      });
    const first = await google(email);
    expect(first.data.user).toMatchObject({
      email,
      user_metadata: { full_name: 'Ann Lee' },
      identities: [{ provider: 'google', identity_data: { email } }],
    });
    expect((await google(email)).data.user?.id).toBe(first.data.user?.id);

    // This account has confirmed its address, which is why Google is added to it and its first
    // provider stays. The next test covers an address that was never confirmed.
    const known = await signedUp();
    const joined = await google(known.email);
    expect(joined.data.user?.id).toBe(known.user.id);
    expect(joined.data.user?.app_metadata.providers).toEqual(['email', 'google']);
  });

  it('with Google leaves nothing to whoever signed up with the address but never confirmed it', async () => {
    const email = newEmail();
    await backend.app().auth.signUp({ email, password: 'intruder' });
    const token = signGoogleToken(backend.backend.secret, email);
    expect((await backend.app().auth.signInWithIdToken({ provider: 'google', token })).error).toBeNull();
    expect(
      (await backend.app().auth.signInWithPassword({ email, password: 'intruder' })).error,
    ).not.toBeNull();
  });

  it('with Google takes no token but its own', async () => {
    const { client } = await signedUp();
    const session = (await client.auth.getSession()).data.session;
    // The first token comes from this backend but was made for a session, the second has the right
    // form but another secret, and the third cannot be read at all.
    for (const token of [session?.access_token ?? '', signGoogleToken('another secret', newEmail()), 'x.y.z'])
      expect((await backend.app().auth.signInWithIdToken({ provider: 'google', token })).error).toMatchObject(
        {
          status: 400,
        },
      );
  });
});

describe('a session', () => {
  it('is refreshed with a new token; the old one serves other tabs for a moment, then ends the session', async () => {
    const { client } = await signedUp();
    const old = (await client.auth.getSession()).data.session?.refresh_token ?? '';
    // Uses up `old`. The next line uses it a second time within the allowed moment, as another tab
    // would.
    const { data } = await client.auth.refreshSession();
    expect(data.session?.refresh_token).not.toBe(old);
    expect((await backend.app().auth.refreshSession({ refresh_token: old })).error).toBeNull();

    // Lets 11 seconds pass for all tokens, which is longer than a used token is still accepted.
    // Both columns move by the same amount, so the order of the tokens stays as it was.
    const wait = () =>
      backend.sql(`update auth.refresh_tokens set used_at = used_at - interval '11 seconds',
        created_at = created_at - interval '11 seconds'`);
    await wait();
    // No newer token has been used, so the answer with the new one may have been lost.
    expect((await backend.app().auth.refreshSession({ refresh_token: old })).error).toBeNull();
    // The client now uses its newer token, which proves that it arrived. From here on `old` has no
    // excuse.
    await client.auth.refreshSession();
    await wait();
    expect((await backend.app().auth.refreshSession({ refresh_token: old })).error).toMatchObject({
      status: 400,
      code: 'refresh_token_already_used',
    });
    // The late use of `old` ended the whole session, so even the newest token, which did nothing
    // wrong, is gone.
    expect((await client.auth.refreshSession()).error).toMatchObject({ code: 'refresh_token_not_found' });
  });

  it('ends here, elsewhere or everywhere', async () => {
    const { client: here, email, password } = await signedUp();
    const elsewhere = backend.app();
    const signIn = () => elsewhere.auth.signInWithPassword({ email, password });
    // Asks the server through `getUser`. The session stored in the client would still look valid
    // after it was ended from elsewhere.
    const lives = async (client: typeof here) => (await client.auth.getUser()).data.user !== null;

    await signIn();
    await here.auth.signOut({ scope: 'others' });
    expect([await lives(here), await lives(elsewhere)]).toEqual([true, false]);
    await signIn();
    await here.auth.signOut({ scope: 'local' });
    expect([await lives(here), await lives(elsewhere)]).toEqual([false, true]);
    await here.auth.signInWithPassword({ email, password });
    // Without a scope the sign-out covers every session of the account, including the one
    // elsewhere that was still alive above.
    await here.auth.signOut();
    expect(await lives(elsewhere)).toBe(false);
  });

  it('ends elsewhere with a new password', async () => {
    const { client: here, email, password } = await signedUp();
    const elsewhere = backend.app();
    await elsewhere.auth.signInWithPassword({ email, password });
    // A change without a password has to leave the other session alone, so the check after the
    // password change shows that the password was the cause.
    await here.auth.updateUser({ data: { full_name: 'Ann' } });
    expect((await elsewhere.auth.getUser()).error).toBeNull();
    expect((await here.auth.updateUser({ password: 'another1' })).error).toBeNull();
    expect((await elsewhere.auth.getUser()).data.user).toBeNull();
    // The session that made the change goes on, and its refresh token still works.
    expect((await here.auth.refreshSession()).error).toBeNull();
  });

  it('that was ended is answered with 403, as is a token of another maker', async () => {
    const { client } = await signedUp();
    // Taken before the sign-out, because the client forgets its token then. The plain `fetch`
    // below can still send it.
    const token = (await client.auth.getSession()).data.session?.access_token ?? '';
    await client.auth.signOut();
    const ask = async (bearer: string) => {
      const reply = await fetch(`${backend.url}/auth/v1/user`, {
        headers: { apikey: backend.anonKey, Authorization: `Bearer ${bearer}` },
      });
      return [reply.status, (await reply.json()).code];
    };
    // The token is still well signed and within its 3600 seconds; only the session it names is
    // gone. That is why the code differs from the `bad_jwt` below.
    expect(await ask(token)).toEqual([403, 'session_not_found']);
    // Replacing the last four characters spoils the signature and leaves the contents as they
    // were.
    expect(await ask(`${token.slice(0, -4)}AAAA`)).toEqual([403, 'bad_jwt']);
    expect(await ask(backend.anonKey)).toEqual([403, 'bad_jwt']);
  });
});

describe('changing an account', () => {
  it('refuses the present password as a new one', async () => {
    const { client, password } = await signedUp();
    expect((await client.auth.updateUser({ password })).error).toMatchObject({
      status: 422,
      code: 'same_password',
    });
  });

  it('sets a new password after a recovery mail', async () => {
    const { email, user } = await signedUp();
    const { auth } = backend.app();
    await auth.resetPasswordForEmail(email);
    const { data } = await auth.verifyOtp({ email, token: backend.codeTo(email), type: 'recovery' });
    expect(data.user?.id).toBe(user.id);
    // The recovery code has signed this client in, so the new password needs no knowledge of the
    // old one.
    expect((await auth.updateUser({ password: 'changed-1' })).error).toBeNull();
    expect((await backend.app().auth.signInWithPassword({ email, password: 'changed-1' })).error).toBeNull();
    expect(
      (await backend.app().auth.signInWithPassword({ email, password: 'secret1' })).error,
    ).not.toBeNull();
  });

  it('recovers an address whose sign-up broke off, without the password chosen there', async () => {
    const email = newEmail();
    const { auth } = backend.app();
    await auth.signUp({ email, password: 'intruder' });
    await auth.resetPasswordForEmail(email);
    // Entering a recovery code confirms the address as a sign-up code would, and so drops the
    // password that was chosen before.
    const { data } = await auth.verifyOtp({ email, token: backend.codeTo(email), type: 'recovery' });
    expect(data.session).not.toBeNull();
    expect(
      (await backend.app().auth.signInWithPassword({ email, password: 'intruder' })).error,
    ).not.toBeNull();
  });

  it('takes a new e-mail address by its code or by the link, and only from the new address', async () => {
    const { client, email } = await signedUp();
    const [second, third] = [newEmail(), newEmail()];
    const { data } = await client.auth.updateUser({ email: second });
    // The old address stays in force until the new one is confirmed; the new one only waits in
    // `new_email`.
    expect(data.user).toMatchObject({ email, new_email: second });
    // The last mail to the old address is still the one from the sign-up, so the change wrote to
    // the new address only.
    expect(backend.lastTo(email)?.kind).toBe('signup');
    const verified = await client.auth.verifyOtp({
      email: second,
      token: backend.codeTo(second),
      type: 'email_change',
    });
    expect(verified.data.user).toMatchObject({
      email: second,
      identities: [{ identity_data: { email: second } }],
    });

    await client.auth.updateUser({ email: third });
    const link = backend.lastTo(third)?.link ?? '';
    expect(await (await fetch(link, { method: 'POST' })).text()).toContain('confirmed');
    expect((await client.auth.getUser()).data.user?.email).toBe(third);
    // Reloading the page only repeats that the address is confirmed.
    for (const method of ['GET', 'POST'])
      expect(await (await fetch(link, { method })).text()).toContain('is confirmed');
    // Moves the account back to its first address. The link for `third` then belongs to no
    // confirmed account and no pending change, so its page turns from confirmed to no longer
    // valid.
    await client.auth.updateUser({ email });
    await client.auth.verifyOtp({ email, token: backend.codeTo(email), type: 'email_change' });
    for (const method of ['GET', 'POST'])
      expect(await (await fetch(link, { method })).text()).toContain('no longer valid');
  });

  it('takes no code for an address that two accounts want, since it may be the code of a stranger', async () => {
    const stranger = await signedUp();
    const owner = await signedUp();
    const email = newEmail();
    await stranger.client.auth.updateUser({ email });
    // Read before the owner asks, because the owner's request sends a later mail to the same
    // address.
    const strange = backend.codeTo(email);
    await owner.client.auth.updateUser({ email });
    const own = backend.lastTo(email);
    // Although `owner.client` is signed in, `verifyOtp` does not tell the backend which account is
    // asking. `redeemCode` therefore finds two open codes for the address and refuses both, the
    // owner's own included.
    for (const token of [strange, own?.code ?? ''])
      expect((await owner.client.auth.verifyOtp({ email, token, type: 'email_change' })).error?.code).toBe(
        'otp_expired',
      );
    // The link names one account by its token, so it works where the code is unclear. The two
    // refused codes do not end it.
    await fetch(own?.link ?? '', { method: 'POST' });
    expect((await owner.client.auth.getUser()).data.user).toMatchObject({ id: owner.user.id, email });
  });

  it('gives nobody the address of somebody whose mail scanner opens the link', async () => {
    const phone = newPhone();
    const stranger = backend.app();
    await stranger.auth.signInWithOtp({ phone, options: { data: { full_name: 'Your own account' } } });
    await stranger.auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' });
    const email = newEmail();
    await stranger.auth.updateUser({ email });
    const mail = backend.lastTo(email);

    // Opens every link in the mail with GET, as a scanner would. Only a POST, which the page's
    // button sends, may change the account.
    for (const link of mail?.text.match(/https?:\S+/g) ?? []) {
      const page = await fetch(link);
      expect(page.headers.get('content-type')).toContain('text/html');
      const text = await page.text();
      // The page hints at the account, but shows neither its whole number nor the name that its user has chosen.
      expect(text).toContain(`ends in ${phone.slice(-2)}`);
      expect(text).not.toContain(phone.slice(-4));
      expect(text).not.toContain('Your own account');
    }
    const { data } = await stranger.auth.getUser();
    expect(data.user).toMatchObject({ email: '', new_email: email });

    // The address is merely pending on the stranger's account, so signing in with Google must not
    // lead there but has to make an account of its own.
    const token = signGoogleToken(backend.backend.secret, email);
    const owner = await backend.app().auth.signInWithIdToken({ provider: 'google', token });
    expect(owner.data.user?.id).not.toBe(data.user?.id);
    // The address has an owner now, so the button no longer works.
    const late = await fetch(mail?.link ?? '', { method: 'POST' });
    expect(await late.text()).toContain('no longer valid');
  });

  it('takes a new phone by its code, and the same one as it is', async () => {
    const { client } = await signedUp();
    const phone = newPhone();
    expect((await client.auth.updateUser({ phone })).data.user).toMatchObject({
      phone: '',
      new_phone: phone.slice(1),
    });
    await client.auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'phone_change' });
    const before = backend.backend.outbox.entries.length;
    // The number is already confirmed for this account, so nothing is sent and it does not go back
    // to `new_phone`.
    const { data } = await client.auth.updateUser({ phone });
    expect(data.user).toMatchObject({ phone: phone.slice(1), phone_confirmed_at: expect.any(String) });
    expect(backend.backend.outbox.entries).toHaveLength(before);
  });

  it('refuses addresses of others, but not those that nobody ever confirmed', async () => {
    const other = await signedUp();
    const { client } = await signedUp();
    const { error } = await client.auth.updateUser({ email: other.email });
    expect(error).toMatchObject({ status: 422, code: 'email_exists' });
    expect(error?.message).toContain('has already been registered');

    const abandoned = newEmail();
    await backend.app().auth.signUp({ email: abandoned, password: 'secret1' });
    await client.auth.updateUser({ email: abandoned });
    // Two mails went to this address. The code of the later one is needed here, since the sign-up
    // code is of another kind and would not match.
    const token = backend.codeTo(abandoned);
    // The broken-off sign-up still has an open code, so the link in the mail would be refused
    // here, while the code works. The two codes differ in kind, so they do not make the address
    // unclear.
    const { data } = await client.auth.verifyOtp({ email: abandoned, token, type: 'email_change' });
    expect(data.user?.email).toBe(abandoned);
  });

  it('merges metadata, and removes what is null', async () => {
    const { client } = await signedUp();
    // The null inside `b` is stored as it is: only a null at the top level removes a key.
    await client.auth.updateUser({ data: { a: 1, b: { c: null } } });
    // Merging {a: null, d: 2} into {a: 1, b: {c: null}} removes `a`, adds `d` and leaves `b`
    // untouched, because it was not sent.
    const { data } = await client.auth.updateUser({ data: { a: null, d: 2 } });
    expect(data.user?.user_metadata).toEqual({ b: { c: null }, d: 2 });
  });
});
