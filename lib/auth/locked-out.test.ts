/*
 * Plays out several devices on one account and checks which of them keep access after sign-outs,
 * recoveries and new passwords. `signedIn` gives a plain client, while `world.phone` gives a
 * device with the app's own state, storage and notices. Sessions compete through
 * `current_session_id` in the profile: a phone whose own id is no longer named there signs itself
 * out, except while it recovers the password. The tests share one backend, so they create accounts
 * of their own and wait for effects that arrive after a call has returned.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { openDb } from '@/backend/database/db';
import { schemaFiles } from '@/backend/database/prepare';
import { startWorld, type World } from '@/backend/test-device';

import { RESET_CUT_OFF, SIGNED_IN_ELSEWHERE } from './errors';

/** In these tests the attacker was once signed in to the account, on a borrowed phone or by an old password. */
let world: World;
beforeAll(async () => {
  world = await startWorld();
});
// Codes are requested in quick succession here, so there must be no wait between two of them.
beforeEach(() => world.set({ resendSeconds: 0 }));
afterEach(() => {
  // One recovery case moves the clock forward. Without this the tests after it would run with the
  // wrong time.
  vi.useRealTimers();
  world.heal();
});
afterAll(() => world.end());

const signedIn = async (email: string, password = 'secret1') => {
  const client = world.app();
  await client.auth.signInWithPassword({ email, password });
  return client;
};
/**
 * The counter moves on with each call, so no two accounts get the same number.
 */
let numbers = 5550180;
/** Gives the account a confirmed phone number. */
async function addNumber(id: string): Promise<string> {
  // The table holds the number without a plus, but callers get it with one: the first call writes
  // 12025550180 and returns +12025550180.
  const phone = `1202${numbers++}`;
  await world.sql('update auth.users set phone = $2, phone_confirmed_at = now() where id = $1', [id, phone]);
  return `+${phone}`;
}
/**
 * `getUser` asks the server, whereas the session kept in the client would still look valid after
 * another device had ended it.
 */
const lives = async ({ auth }: Awaited<ReturnType<typeof signedIn>>) =>
  (await auth.getUser()).data.user !== null;

describe('metadata', () => {
  /** Size of the data in a hosted project's token, which writes more characters as six-byte escapes than JSON needs. */
  const bytes = (data: unknown) =>
    Buffer.byteLength(JSON.stringify(data).replace(/[<>&\u2028\u2029]|\\[bf]/g, '\\u003c'));

  // The last column says how often the text is repeated. 3900 Chinese characters of 3 bytes make
  // 11,700 bytes, and 1300 times `<&>` makes 3900 characters of six bytes, or 23,400. The other
  // two rows come to 7,800 and 11,400, so each row would break the limit of 4000 if its text were
  // kept.
  it.each([
    ['Chinese characters', '中', 3900],
    ['signs that a page could take for its own', '<&>', 1300],
    ['line ends that only JSON allows', '\u2028', 1300],
    ['control characters', '\b', 1900],
  ])('of many %s does not make the tokens too long', async (_, text, times) => {
    const anna = await world.person();
    const visitor = await signedIn(anna.email);
    const data = { full_name: '安娜' };
    // The name is saved by a request of its own. The final comparison then shows that the long
    // value is gone and that the name has survived it.
    await visitor.auth.updateUser({ data });
    await visitor.auth.updateUser({ data: { junk: text.repeat(times) } });
    const phone = await world.phone();
    await phone.enter(anna.email);
    expect(bytes(phone.state().user?.user_metadata)).toBeLessThan(4000);
    expect(phone.state().user?.user_metadata).toEqual(data);
  });

  it('that is too long already goes with the next update of the database', async () => {
    const files = await schemaFiles();
    // The files before this one run first, so the rows below are already in the table when this
    // one runs alone.
    const update = files.findIndex(({ name }) => name.includes('/0025_'));
    const db = await openDb();
    const run = (from: number, to: number) =>
      db.run(
        files
          .slice(from, to)
          .map(({ sql }) => sql)
          .join('\n;'),
      );
    await run(0, update);
    const names = (text: string) => JSON.stringify({ full_name: text });
    // The row of `<` is short as plain text, at one byte for each sign. Only its escaped form is
    // too long: 3900 × 6 = 23,400 bytes.
    await db.run(`insert into auth.users (email, email_confirmed_at, raw_user_meta_data) values
      ('locked', now(), '${names('中'.repeat(3900))}'), ('hosted', now(), '${names('<'.repeat(3900))}'),
      ('open', now(), '${names('中'.repeat(1000))}')`);
    await run(update, update + 1);
    const left = await db.admin((sql) =>
      sql('select email, length(raw_user_meta_data::text) from auth.users order by email'),
    );
    await db.close();
    // A length of 2 is the text `{}`, so both long rows were emptied. The short row is whole: 15
    // characters before the name, 1000 in it and 2 after it make 1017.
    expect(left).toEqual([
      { email: 'hosted', length: 2 },
      { email: 'locked', length: 2 },
      { email: 'open', length: 1017 },
    ]);
  });
});

describe('a code', () => {
  it.each(['others', 'global'] as const)('still opens the account after a sign-out of %s', async (scope) => {
    const anna = await world.person();
    const number = await addNumber(anna.id);
    const [byMail, byText] = [world.app().auth, world.app().auth];
    await byMail.resetPasswordForEmail(anna.email);
    await byText.signInWithOtp({ phone: number });
    const codes = [world.codeTo(anna.email), world.codeTo(number)];
    // A third client signs out. The two that asked for the codes have no session, and their codes
    // must outlast either scope.
    await (await signedIn(anna.email)).auth.signOut({ scope });
    const text = await byText.verifyOtp({ phone: number, token: codes[1], type: 'sms' });
    const mail = await byMail.verifyOtp({ email: anna.email, token: codes[0], type: 'recovery' });
    expect([text.error, mail.error]).toEqual([null, null]);
  });

  it('that would add an address ends with the sign-out, and every code with a new password', async () => {
    const anna = await world.person();
    const visitor = await signedIn(anna.email);
    const owner = await signedIn(anna.email);
    const email = 'visitor@example.com';
    // Gives the code of the refusal, or undefined when the one-time code is accepted.
    const enter = async (address: string, type: 'email_change' | 'recovery') =>
      (await visitor.auth.verifyOtp({ email: address, token: world.codeTo(address), type })).error?.code;
    await visitor.auth.updateUser({ email });
    await owner.auth.signOut({ scope: 'others' });
    // The server has already ended this session, but the client still holds its copy. Dropping
    // that lets the code be entered without a session.
    await visitor.auth.signOut({ scope: 'local' });
    expect(await enter(email, 'email_change')).toBe('otp_expired');
    // Asking for a recovery code needs no session, so the visitor can still do it. The owner's new
    // password must then cancel that code.
    await visitor.auth.resetPasswordForEmail(anna.email);
    await owner.auth.updateUser({ password: 'another1' });
    expect(await enter(anna.email, 'recovery')).toBe('otp_expired');
  });
});

describe('a recovery', () => {
  type Phone = Awaited<ReturnType<World['phone']>>;

  /** A phone on which the code of "Forgot Password" was accepted. */
  async function recovering(
    anna: { id: string; email: string },
    by: 'email' | 'phone' = 'email',
    stored = {},
  ) {
    // `stored` is what an earlier phone has kept, for a recovery that begins on an app with an old
    // session. By default the phone is new.
    const phone = await world.phone(stored);
    await phone.settled();
    if (by === 'email') {
      await phone.requestPasswordReset(anna.email);
      await phone.verifyPasswordResetOtp(anna.email, world.codeTo(anna.email));
    } else {
      const to = await addNumber(anna.id);
      await phone.requestPhonePasswordReset(to);
      await phone.verifyPhonePasswordResetOtp(to, world.codeTo(to));
    }
    return phone;
  }
  // The id may be stored only after the call that opened the session has returned, so the tests
  // wait for it.
  const isWritten = (phone: Phone) =>
    vi.waitFor(() => expect(phone.kv.get('device_session_id')).not.toBeNull(), 5_000);

  // Names the client's session in the profile, which a plain client does not do by itself. The id
  // is read from the payload, the second of the three parts of the access token. `throwOnError`
  // makes the test fail at a refused write.
  const writeMarker = async (client: Awaited<ReturnType<typeof signedIn>>, id: string, marker?: string) => {
    const { data } = await client.auth.getSession();
    const { session_id } = JSON.parse(atob(data.session?.access_token.split('.')[1] ?? ''));
    const change = { current_session_id: marker ?? session_id };
    await client.from('profiles').update(change).eq('id', id).throwOnError();
  };

  it.each(['email', 'phone'] as const)('by %s ends all other sessions with the code', async (by) => {
    const anna = await world.person({ language: 'en' });
    const other = await world.phone();
    await other.enter(anna.email);
    // The other phone must be listening before the recovery starts, because nothing below makes it
    // load the profile again.
    await vi.waitFor(() => expect(other.supabase.getChannels()[0]?.state).toBe('joined'), 5_000);
    const visitor = await signedIn(anna.email);
    const owner = await recovering(anna, by);
    expect(await lives(visitor)).toBe(false);
    expect(await lives(owner.supabase)).toBe(true);
    await vi.waitFor(() => expect(other.state().session).toBeNull(), 5_000);
    expect(other.state().error).toBe(SIGNED_IN_ELSEWHERE.zh);
    expect(await other.notices()).toHaveLength(1);
  });

  it('tells a phone why it was signed out also when that was closed, in the language of its user', async () => {
    const anna = await world.person({ language: 'en' });
    const other = await world.phone();
    await other.enter(anna.email);
    // A stopped app cannot hear of the recovery. It has to find out from the server when it is
    // started again with the same storage.
    other.stop();
    const stored = other.stored();
    const owner = await recovering(anna);
    await isWritten(owner);
    const again = await world.phone(stored);
    await again.settled();
    expect(again.state()).toMatchObject({ session: null, error: SIGNED_IN_ELSEWHERE.zh });
    expect(await again.notices()).toMatchObject([{ body: SIGNED_IN_ELSEWHERE.en }]);
    expect(again.kv.get('local_data_owner')).toBeNull();
  });

  it.each(['email', 'phone'] as const)('by %s goes on while somebody else signs in', async (by) => {
    const anna = await world.person();
    const owner = await recovering(anna, by);
    await isWritten(owner);
    // The old password still works until the recovery has set a new one, so this sign-in succeeds
    // and then names its session in the profile.
    const visitor = await signedIn(anna.email);
    await writeMarker(visitor, anna.id);
    await owner.refreshProfile();
    expect(owner.state().session).not.toBeNull();

    await owner.updatePassword('another1');
    expect(owner.state()).toMatchObject({ error: null, pendingPasswordReset: null });
    // A late write by the visitor's old client must not sign the owner out either.
    await writeMarker(visitor, anna.id);
    await isWritten(owner);
    await owner.refreshProfile();
    expect(owner.state().session).not.toBeNull();
    // `signedIn` does not check its reply. With the old password refused, the client has no
    // session, and `lives` is false.
    expect(await lives(await signedIn(anna.email))).toBe(false);
    // After the recovery, a sign-in on another device signs this one out as usual.
    await writeMarker(await signedIn(anna.email, 'another1'), anna.id);
    await owner.refreshProfile();
    expect(owner.state()).toMatchObject({ session: null, error: SIGNED_IN_ELSEWHERE.zh });
  });

  it('goes on where the new password is the present one', async () => {
    const anna = await world.person();
    const owner = await recovering(anna);
    await isWritten(owner);
    await writeMarker(await signedIn(anna.email), anna.id);
    // The account already has this password. The recovery must still count as finished and keep
    // its session, although another client has named itself in the profile meanwhile.
    await owner.updatePassword('secret1');
    await isWritten(owner);
    await owner.refreshProfile();
    expect(owner.state().session).not.toBeNull();
  });

  it('leaves the account to the latest phone when its page is left', async () => {
    const anna = await world.person();
    const owner = await recovering(anna);
    await isWritten(owner);
    await writeMarker(await signedIn(anna.email), anna.id);
    // Leaving the page ends the exception made for a recovery, so the newer session in the profile
    // now counts.
    owner.cancelPasswordReset();
    await vi.waitFor(() => expect(owner.state().error).toBe(SIGNED_IN_ELSEWHERE.zh), 5_000);
  });

  it.each([
    ['when the password is sent', async (phone: Phone) => phone.updatePassword('another1')],
    [
      'when its token has to be renewed first',
      async (phone: Phone) => {
        // An hour is 3,600,000 ms, which makes the stored token look expired. Only `Date` is
        // replaced, so timers and waiting go on as usual.
        vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 });
        await phone.updatePassword('another1');
      },
    ],
    ['when the app is started again', async (phone: Phone) => world.phone(phone.stored())],
  ])('says that its session has ended: %s', async (_, goOn) => {
    const anna = await world.person();
    const owner = await recovering(anna);
    const visitor = await signedIn(anna.email);
    // This ends the recovery's session on the server, and the phone learns of it only by its next
    // step.
    await visitor.auth.signOut({ scope: 'others' });
    // The restart gives a new phone, while the other two cases go on with the same one.
    const phone = (await goOn(owner)) ?? owner;
    await phone.settled();
    expect(phone.state()).toMatchObject({
      session: null,
      pendingPasswordReset: null,
      error: RESET_CUT_OFF.zh,
    });
  });

  it('that was begun anew hears at once of another sign-in', async () => {
    const anna = await world.person();
    const stored = (await recovering(anna)).stored();
    await (await signedIn(anna.email)).auth.signOut({ scope: 'others' });
    // The second recovery starts from the storage of the first, whose session has been ended, and
    // nothing left there may hold it up.
    const owner = await recovering(anna, 'email', stored);
    await owner.updatePassword('another1');
    await isWritten(owner);
    await vi.waitFor(() => expect(owner.supabase.getChannels()[0]?.state).toBe('joined'), 5_000);
    // No profile is loaded by hand after this, so the news has to arrive through the channel
    // joined above.
    await writeMarker(await signedIn(anna.email, 'another1'), anna.id);
    await vi.waitFor(() => expect(owner.state().error).toBe(SIGNED_IN_ELSEWHERE.zh), 5_000);
  });
});

it('a session writes no marker but its own', async () => {
  const anna = await world.person();
  const older = await signedIn(anna.email);
  const phone = await world.phone();
  await phone.enter(anna.email);
  const own = phone.kv.get('device_session_id');
  // Writes as the older session, then reads the row by SQL to see what was really stored.
  const change = async (row: object) => {
    await older.from('profiles').update(row).eq('id', anna.id).throwOnError();
    const [profile] = await world.sql('select current_session_id, slogan from profiles where id = $1', [
      anna.id,
    ]);
    return profile;
  };
  for (const marker of ['any text', null])
    expect(await change({ current_session_id: marker })).toMatchObject({ current_session_id: own });
  // A foreign marker does not make the whole update fail: the slogan is saved, and the marker
  // stays that of the phone.
  expect(await change({ slogan: 'kept', current_session_id: 'x' })).toEqual({
    slogan: 'kept',
    current_session_id: own,
  });
});
