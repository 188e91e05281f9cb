/*
 * Runs the account functions through the app's client against one test backend that all tests
 * share. Codes, mails, messages and pushes are read back from that backend instead of being
 * delivered. As the database isn't emptied between tests, each test makes its own people, while
 * the limits are reset before each one. Time is never waited for: tests move stored timestamps
 * back instead.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { startTestBackend, type AppClient, type TestBackend } from '../testing';

let backend: TestBackend;

/**
 * Shared by emails and phone numbers, so that no address comes up twice in the common database.
 */
let people = 0;
const newEmail = () => `member${++people}@example.com`;
const newPhone = () => `+1202555${String(2000 + ++people)}`;

/**
 * Signs up and confirms with the code that was sent, so the returned client is signed in. Tests
 * that sign in again use the password set here.
 */
const member = async () => {
  const client = backend.app();
  const email = newEmail();
  await client.auth.signUp({ email, password: 'secret1' });
  await client.auth.verifyOtp({ email, token: backend.codeTo(email), type: 'signup' });
  await client.auth.updateUser({ password: 'secret1' });
  return { client, email };
};

/**
 * Binds the number to an existing email account, which gives the person two identities. The tests
 * for removing an address need that, since the last one can't go.
 */
const memberWithPhone = async () => {
  const phone = newPhone();
  const person = await member();
  await person.client.auth.updateUser({ phone });
  await person.client.auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'phone_change' });
  return { ...person, phone };
};

/**
 * A failed call gives its HTTP status together with the body, a successful one just the body. A
 * refusal that the function answers with status 200 therefore shows `error` without `status`, and
 * `toEqual` checks that too.
 */
const call = async (client: AppClient, name: string, body: Record<string, unknown> = {}, language = 'en') => {
  const { data, error } = await client.functions.invoke(name, {
    body,
    headers: { 'Accept-Language': language },
  });
  return error ? { status: error.context.status, ...(await error.context.json()) } : data;
};

beforeAll(async () => {
  backend = await startTestBackend();
});
// No wait between codes and plenty of lookups, so that only the tests that tighten a limit run
// into it. The reset also undoes what the test before has set.
beforeEach(() => backend.set({ resendSeconds: 0, lookupsPerMinute: 1000, unsubscribed: [] }));
afterAll(() => backend.close());

it('answers signed-out callers of members’ functions with 401', async () => {
  expect(await call(backend.app(), 'request-unbind-otp', { type: 'email' })).toMatchObject({
    status: 401,
    error: expect.any(String),
  });
  const { client } = await member();
  // Kept before signing out, because the client drops it. The plain `fetch` then shows that a
  // token whose session has ended is refused, although the token itself hasn't changed.
  const token = (await client.auth.getSession()).data.session?.access_token;
  await client.auth.signOut();
  const late = await fetch(`${backend.url}/functions/v1/cancel-deletion`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}` },
    body: '{}',
  });
  expect(late.status).toBe(401);
});

describe('looking up an address', () => {
  it('finds confirmed accounts only, and frees one’s own address for oneself', async () => {
    const { client, email } = await member();
    const abandoned = newEmail();
    await backend.app().auth.signUp({ email: abandoned, password: 'secret1' });
    const exists = (value: string) => call(backend.app(), 'check-account-exists', { type: 'email', value });
    // Upper case shows that the lookup ignores how the address is written.
    expect(await exists(email.toUpperCase())).toEqual({ exists: true });
    expect(await exists(abandoned)).toEqual({ exists: false });

    // The answer depends on who asks: the owner may have the address, another member may not, and
    // an unconfirmed sign-up blocks nobody.
    const available = (asker: AppClient, value: string) =>
      call(asker, 'check-identity-available', { type: 'email', value });
    expect(await available(client, email)).toEqual({ available: true });
    expect(await available((await member()).client, email)).toEqual({ available: false });
    expect(await available(client, abandoned)).toEqual({ available: true });
  });

  it('ends an old sign-up that nobody has finished, so that its address can be bound', async () => {
    const { client } = await member();
    // Backdates a sign-up and its last code, then tells whether its row is still there after
    // somebody has asked for the address.
    const left = async (begun: string, lastCode: string) => {
      const email = newEmail();
      await backend.app().auth.signUp({ email, password: 'secret1' });
      await backend.sql(
        `update auth.users set created_at = now() - $2::interval, confirmation_sent_at = now() - $3::interval
          where email = $1`,
        [email, begun, lastCode],
      );
      // This lookup is what removes the old sign-up. Its answer doesn't matter here.
      await call(client, 'check-identity-available', { type: 'email', value: email });
      return (await backend.sql('select 1 from auth.users where email = $1', [email])).length === 1;
    };
    expect(await left('61 minutes', '61 minutes')).toBe(false);
    // After a recent code the sign-up stays, since somebody may be entering it, but for no longer than a day.
    expect(await left('61 minutes', '1 minute')).toBe(true);
    expect(await left('25 hours', '1 minute')).toBe(false);
  });

  it.each(['check-account-exists', 'check-identity-available'])('is limited by %s', async (name) => {
    const { client } = await member();
    const body = { type: 'email', value: newEmail() };
    // This call is within the limit but counts, so with the limit lowered to 1 the next call is
    // one too many.
    expect(await call(client, name, body)).not.toHaveProperty('error');
    backend.set({ lookupsPerMinute: 1 });
    expect(await call(client, name, body)).toMatchObject({ status: 429, error: 'rate_limited' });
  });
});

describe('phone messages', () => {
  it('confirm a bound number to its owner only', async () => {
    const { client, phone } = await memberWithPhone();
    expect(await call(client, 'notify-bind-success', { phone, locale: 'zh' })).toEqual({ ok: true });
    expect(backend.lastTo(phone)).toMatchObject({ channel: 'sms', kind: 'bind_success', locale: 'zh' });
    // A number that isn't bound to the caller gets no message, so the function can't be used to
    // text strangers.
    const stranger = newPhone();
    await call(client, 'notify-bind-success', { phone: stranger, locale: 'zh' });
    expect(backend.lastTo(stranger)).toBeUndefined();
  });

  it('read a pending code out, three times at most', async () => {
    const phone = newPhone();
    const ring = () => call(backend.app(), 'request-voice-otp', { phone, locale: 'en' });
    // Without a pending code there is nothing to read out.
    expect(await ring()).toEqual({ ok: false });
    await backend.app().auth.signInWithOtp({ phone });
    const code = backend.codeTo(phone);
    expect(await ring()).toEqual({ ok: true, from: '+12025550143' });
    expect(backend.lastTo(phone)).toMatchObject({ channel: 'call', code });
    // With the call above these make three, so the fourth is refused. The code itself still works
    // afterwards, as the sign-in below shows.
    await ring();
    await ring();
    expect(await ring()).toEqual({ ok: false });
    expect((await backend.app().auth.verifyOtp({ phone, token: code, type: 'sms' })).error).toBeNull();
  });
});

describe('removing an address', () => {
  it('needs the code that went there, and another way in', async () => {
    const { client, email, phone } = await memberWithPhone();
    expect(await call(client, 'request-unbind-otp', { type: 'phone' })).toEqual({ ok: true });
    const code = backend.codeTo(phone);
    // Spaces around a pasted code are ignored.
    expect(await call(client, 'confirm-unbind', { type: 'phone', code: ` ${code} ` })).toEqual({ ok: true });
    expect((await client.auth.getUser()).data.user).toMatchObject({
      phone: '',
      identities: [{ provider: 'email' }],
    });
    // The phone is gone by now, so asking again finds no identity, and the email is the only one
    // left and has to stay.
    expect(await call(client, 'request-unbind-otp', { type: 'phone' })).toEqual({ error: 'no_identity' });
    expect(await call(client, 'request-unbind-otp', { type: 'email' })).toEqual({ error: 'last_identity' });
    // The last mail is still the one from the sign-up, so the refused request has sent no code.
    expect(backend.lastTo(email)?.kind).toBe('signup');
  });

  it('names what holds a code back', async () => {
    const { client, phone } = await memberWithPhone();
    backend.set({ resendSeconds: 60 });
    await call(client, 'request-unbind-otp', { type: 'phone' });
    // Comes within 60 seconds of the request above, whose own answer is left unchecked.
    expect(await call(client, 'request-unbind-otp', { type: 'phone' })).toEqual({ error: 'rate_limited' });
    // The wait goes back to 0, so that the unsubscribed number is the only thing in the way.
    backend.set({ resendSeconds: 0, unsubscribed: [phone] });
    expect(await call(client, 'request-unbind-otp', { type: 'phone' })).toEqual({
      error: 'sms_unsubscribed',
    });
  });

  it('locks after five wrong codes, for new codes too, and opens again after a quarter of an hour', async () => {
    const { client, email } = await memberWithPhone();
    const request = () => call(client, 'request-unbind-otp', { type: 'email' });
    const confirm = (code: string) => call(client, 'confirm-unbind', { type: 'email', code });
    await request();
    for (let attempt = 0; attempt < 3; attempt++)
      expect(await confirm('x')).toEqual({ error: 'invalid_code' });
    // A new code doesn't reset the count: three wrong tries before it and two after it make five,
    // and the fifth already answers with the lock.
    await request();
    expect(await confirm('x')).toEqual({ error: 'invalid_code' });
    expect(await confirm('x')).toEqual({ error: 'too_many_attempts' });
    // Even the right code is refused while the lock holds.
    expect(await confirm(backend.codeTo(email))).toEqual({ error: 'too_many_attempts' });
    expect(await request()).toEqual({ error: 'rate_limited' });
    // Moves the tries past the quarter of an hour instead of waiting for it.
    await backend.sql(`update auth.codes set tried_at = tried_at - interval '16 minutes'`);
    expect(await request()).toEqual({ ok: true });
    expect(await confirm(backend.codeTo(email))).toEqual({ ok: true });
  });
});

describe('deleting an account', () => {
  // Reads the deletion marks afresh from the server. No user gives an empty list as well, so a
  // test that expects `[]` must be signed in.
  const state = async (client: AppClient) => {
    const { data } = await client.auth.getUser();
    return Object.keys(data.user?.user_metadata ?? {})
      .filter((key) => key.startsWith('deletion_'))
      .sort();
  };

  it('waits for the button behind the link; opening the link is not enough', async () => {
    const { client, email } = await member();
    expect(await call(client, 'request-deletion', {}, 'zh')).toEqual({ mode: 'email' });
    const mail = backend.lastTo(email);
    expect(mail).toMatchObject({ kind: 'deletion', locale: 'zh' });
    expect(await state(client)).toEqual(['deletion_requested_at']);

    // A plain GET, as a mail program's preview might send, only shows the form and leaves the
    // state as it was.
    const page = await (await fetch(mail?.link ?? '')).text();
    expect(page).toContain('<form method="post">');
    expect(await state(client)).toEqual(['deletion_requested_at']);

    // Pressing the button twice or opening the link again gives the same answer, not an error.
    for (const method of ['POST', 'POST', 'GET'])
      expect(await (await fetch(mail?.link ?? '', { method })).text()).toContain('will be deleted');
    // Confirming has ended the session, so the person has to sign in again to see the state or
    // cancel.
    expect((await client.auth.getUser()).data.user).toBeNull();
    await client.auth.signInWithPassword({ email, password: 'secret1' });
    expect(await state(client)).toEqual(['deletion_confirmed_at', 'deletion_requested_at']);
    expect(await call(client, 'cancel-deletion')).toEqual({ ok: true });
    expect(await state(client)).toEqual([]);
    // Cancelling also kills the old link, so a mail left in the inbox can't start the deletion
    // again.
    const again = await (await fetch(mail?.link ?? '', { method: 'POST' })).text();
    expect(again).toContain('no longer valid');
    expect(await state(client)).toEqual([]);
  });

  it('is confirmed in the app where no mail arrives', async () => {
    const phone = newPhone();
    // This account has only a phone, so no link can be sent and the request counts as confirmed at
    // once.
    const client = backend.app();
    await client.auth.signInWithOtp({ phone });
    await client.auth.verifyOtp({ phone, token: backend.codeTo(phone), type: 'sms' });
    expect(await call(client, 'request-deletion')).toEqual({ mode: 'in_app' });
    expect(await state(client)).toEqual(['deletion_confirmed_at']);
  });
});

it('sends test pushes to one’s own devices', async () => {
  const { client } = await member();
  const push = () => call(client, 'test-push', { type: 'water', locale: 'zh' });
  // Without a registered device the reason comes in the language of `locale`, ready to be shown.
  expect(await push()).toEqual({ ok: false, reason: '您还没有注册接收推送的设备' });
  const { data } = await client.auth.getUser();
  await client
    .from('device_push_tokens')
    .insert({ user_id: data.user?.id, token: 'phone-1', platform: 'android' });
  expect(await push()).toEqual({ ok: true });
  expect(backend.lastTo('phone-1')).toMatchObject({ channel: 'push', locale: 'zh' });
});

it('counts steps of the set-up, whoever sends them, and refuses what no column holds', async () => {
  const track = (step: number) =>
    call(backend.app(), 'track-onboarding', {
      deviceId: 'D',
      platform: 'web',
      step,
      userId: 'x',
      locale: 'en',
    });
  expect(await track(3)).toEqual({ ok: true });
  expect(await track(1e12)).toMatchObject({ status: 400 });
  // One row shows that the refused step stored nothing, and the null that the `userId` sent by a
  // signed-out caller isn't believed. The query has no filter, so other tests in this file mustn't
  // track steps.
  expect(await backend.sql('select step, claimed_user from public.onboarding_events')).toEqual([
    { step: 3, claimed_user: null },
  ]);
});
