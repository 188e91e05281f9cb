/*
 * Runs sign-ins, sessions and sign-outs of whole phones against one test server that all tests
 * share. A test creates a person, starts phones, and compares the auth state, the data stored on
 * the phone and the rows on the server. A restart is played by stopping a phone and starting
 * another with its `stored()` data. Faults come from `world.fail`, jumps in time from fake timers,
 * and both are undone after each test. Many tests turn on the marker in `current_session_id`,
 * which decides which phone stays signed in.
 */
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';
import { getLocalDateString } from '@/lib/dates/local-date';

import { SIGNED_IN_ELSEWHERE } from './errors';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
afterEach(() => {
  vi.useRealTimers();
  world.heal();
});
afterAll(() => world.end());

const markerOf = async (id: string) =>
  (await world.sql('select current_session_id from public.profiles where id = $1', [id]))[0]
    .current_session_id;

it('signs in, shows the profile, brings its settings, and leaves nothing behind', async () => {
  const anna = await world.person({ language: 'en', weight_unit: 'lb', full_name: 'Anna' });
  const phone = await world.phone();
  await phone.enter(anna.email);
  expect(phone.state()).toMatchObject({ user: { id: anna.id }, profile: { full_name: 'Anna' }, error: null });
  expect(phone.kv.get('unit_weight')).toBe('lb');
  expect(phone.kv.get('app_language')).toBe('en');
  const marker = await markerOf(anna.id);
  // Without this check the next one would also pass if no marker had been written at all, since
  // both sides would be null.
  expect(marker).toBeTruthy();
  expect(phone.kv.get('device_session_id')).toBe(marker);

  await phone.signOut();
  expect(phone.state()).toMatchObject({ session: null, user: null, profile: null });
  expect(await markerOf(anna.id)).toBeNull();
  expect(phone.stored()).toEqual({});
});

it('shows the profile, and then brings it the device’s time zone', async () => {
  // The zone has to differ from that of the machine running the test, or the change below could
  // not be seen.
  const anna = await world.person({ timezone: 'Pacific/Chatham' });
  const phone = await world.phone();
  await phone.enter(anna.email);
  expect(phone.state().profile?.timezone).toBe('Pacific/Chatham');
  const { startStartupQueue } = await import('@/lib/startup/startup-queue');
  // The new zone is written only once this queue runs, so the check above still sees the loaded
  // profile.
  startStartupQueue(0);
  const device = Intl.DateTimeFormat().resolvedOptions().timeZone;
  const zones = { timezone: device, tz_resolved: device };
  await vi.waitFor(() => expect(phone.state().profile).toMatchObject(zones));
  const stored = () =>
    world.sql('select timezone, tz_resolved from public.profiles where id = $1', [anna.id]);
  await vi.waitFor(async () => expect(await stored()).toEqual([zones]));
});

it('signs the first phone out, with a notice, when a second one signs in', async () => {
  const anna = await world.person({ language: 'en' });
  const first = await world.phone();
  await first.enter(anna.email);
  // Changes are sent only to a channel that has joined. If the second phone signed in earlier, the
  // first would miss the event.
  await vi.waitFor(() => expect(first.supabase.getChannels()[0]?.state).toBe('joined'), 5_000);
  const receiver = { user_id: anna.id, token: 'first', platform: 'android' };
  await first.supabase.from('device_push_tokens').insert(receiver).throwOnError();
  const second = await world.phone();
  await second.enter(anna.email);
  await vi.waitFor(() => expect(first.state().session).toBeNull(), 5_000);
  expect(await first.notices()).toMatchObject([{ title: 'Signed in on another device' }]);
  // The notice is in the user's language, while the state holds the Chinese text. `authErrorText`
  // gives it in the language of the screen.
  expect(first.state().error).toContain('另一台设备');
  expect(second.state().session).not.toBeNull();
  expect(await world.sql('select token from public.device_push_tokens')).toEqual([]);
});

it('finds out that a second phone has signed in while this one was offline', async () => {
  const anna = await world.person();
  const first = await world.phone();
  await first.enter(anna.email);
  await vi.waitFor(() => expect(first.supabase.getChannels()[0]?.state).toBe('joined'), 5_000);
  // The marker changes while the connection is down, so no event tells of it. After the reconnect
  // the channel reports SUBSCRIBED a second time, and `watchProfile` then loads the profile and
  // finds the other marker.
  await first.supabase.realtime.disconnect();
  await world.sql(`update public.profiles set current_session_id = 'second' where id = $1`, [anna.id]);
  first.supabase.realtime.connect();
  await vi.waitFor(() => expect(first.state().session).toBeNull(), 5_000);
  expect(await first.notices()).toHaveLength(1);
});

it('leaves the marker of a newer phone in the profile when it signs out', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  // A running phone would see the foreign marker and sign itself out, so it is stopped before the
  // marker changes.
  phone.stop();
  await world.sql(`update public.profiles set current_session_id = 'second' where id = $1`, [anna.id]);
  const { withdrawMarker } = await import('@/lib/auth/session-marker');
  await withdrawMarker(anna.id);
  expect(await markerOf(anna.id)).toBe('second');
});

it('does not sign itself out when its marker could not be written, and writes it later', async () => {
  const anna = await world.person({ current_session_id: 'another phone' });
  const phone = await world.phone();
  // The start must be over before the fault is set, or a write of its own could use the fault up
  // in place of the sign-in's.
  await phone.settled();
  world.fail('rest/v1/profiles', { method: 'PATCH', status: 500 });
  await phone.enter(anna.email);
  expect(await markerOf(anna.id)).toBe('another phone');
  // With no marker stored, `writtenMarker` gives null and `isOtherDevice` is false. That is why
  // the foreign marker in the profile does not end this session.
  expect(phone.kv.get('device_session_id')).toBeNull();
  phone.stop();

  const restarted = await world.phone(phone.stored());
  await vi.waitFor(() => expect(restarted.state().profile).not.toBeNull());
  expect(await markerOf(anna.id)).toBe(restarted.kv.get('device_session_id'));
  expect(restarted.state().session).not.toBeNull();
});

it('leaves the account to a newer phone when its own marker was written too late', async () => {
  const anna = await world.person({ language: 'en' });
  const older = await world.phone();
  await older.settled();
  world.fail('rest/v1/profiles', { method: 'PATCH', status: 500 });
  await older.enter(anna.email);
  older.stop();
  const newer = await world.phone();
  await newer.enter(anna.email);

  const back = await world.phone(older.stored());
  await vi.waitFor(async () => expect(await back.notices()).toHaveLength(1), 5_000);
  expect(back.state().session).toBeNull();
  // If the returning phone had written its late marker over this one, the newer phone would take
  // it for another device and sign out instead.
  expect(await markerOf(anna.id)).toBe(newer.kv.get('device_session_id'));
});

describe('the day’s totals', () => {
  const date = getLocalDateString();
  const total = async (id: string) =>
    (await world.sql('select intake_calories_current from public.daily_input where user_id = $1', [id]))[0]
      .intake_calories_current;
  // The stored total of 1000 contradicts the only meal, which has 100. A total of 100 therefore
  // proves that the day was added up again.
  async function personWithMeal() {
    const anna = await world.person();
    await world.sql(
      `insert into public.meal_records (user_id, date, source, calories) values ($1, $2, 'ai_chat', 100)`,
      [anna.id, date],
    );
    await world.sql(
      'insert into public.daily_input (user_id, date, intake_calories_current) values ($1, $2, 1000)',
      [anna.id, date],
    );
    return anna;
  }

  it('are added up again at a sign-in, since another phone may have left them wrong', async () => {
    const anna = await personWithMeal();
    const phone = await world.phone();
    await phone.settled();
    // The home screen reads the day's totals as soon as the user is known.
    const { authStore } = await import('@/lib/auth/state');
    const { getTodayNutrition } = await import('@/lib/records/ledger');
    // The subscription is made before the sign-in, so the totals are read at the very moment the
    // user appears in the state. Even this first read must give 100 and not the wrong 1000.
    const shown = new Promise((resolve) => {
      const stop = authStore.subscribe(({ user }) => {
        if (!user) return;
        // Later changes of the state would otherwise start the read again.
        stop();
        resolve(getTodayNutrition(user.id));
      });
    });
    await phone.enter(anna.email);
    expect(await shown).toMatchObject({ data: { intake_calories_current: 100 } });
    expect(await total(anna.id)).toBe(100);
  });

  it('that are still owed are sent at the sign-out, or kept for this user alone', async () => {
    const [anna, ben] = [await personWithMeal(), await world.person()];
    const phone = await world.phone();
    await phone.settled();
    // The refused sync leaves the day owed under a key with Anna's id. The fault is used up by
    // then, so the sign-out can send the day and clear the key.
    world.fail('sync_daily_input', { status: 503 });
    await phone.enter(anna.email);
    const owed = `ledger_owed_days_v1::${anna.id}`;
    await vi.waitFor(() => expect(phone.kv.get(owed)).toContain(date));
    await phone.signOut();
    expect(await total(anna.id)).toBe(100);
    expect(phone.stored()).toEqual({});

    await phone.enter(anna.email);
    // An owed day and an archive are put in by hand. This time the requests are cut, so the
    // sign-out can send neither and has to keep exactly these two keys.
    phone.kv.set(owed, JSON.stringify([date]));
    phone.kv.set(`ledger_kept_archives_v1::${anna.id}`, JSON.stringify({ '2025-03-05': { date } }));
    world.fail('/rest/v1/', { times: 100, cut: true });
    await phone.signOut();
    expect(Object.keys(phone.stored())).toHaveLength(2);
    world.heal();
    await phone.enter(ben.email);
    // A sync that was started for Anna may finish only now.
    const { syncDailyInputFromMeals } = await import('@/lib/records/ledger');
    await syncDailyInputFromMeals(anna.id);
    // Ben's sign-in removes what was kept for Anna, and the late sync must not store anything
    // under her id again.
    expect(JSON.stringify(phone.stored())).not.toContain(anna.id);
  });
});

it('keeps the session over a restart, and does not take that for a sign-in', async () => {
  const anna = await world.person();
  const before = await world.phone();
  await before.enter(anna.email);
  const marker = await markerOf(anna.id);
  before.stop();

  const after = await world.phone(before.stored());
  await vi.waitFor(() => expect(after.state()).toMatchObject({ loading: false, profile: { id: anna.id } }));
  // The marker is the id of the auth session. A new sign-in would have made a new session and so
  // another marker.
  expect(await markerOf(anna.id)).toBe(marker);
});

it('signs out at the start when the server has ended the session, and clears what the user left', async () => {
  const anna = await world.person();
  const before = await world.phone();
  await before.enter(anna.email);
  before.stop();
  // The phone still holds its token and cannot know of this until it asks the server.
  await world.sql('delete from auth.sessions where user_id = $1', [anna.id]);

  const after = await world.phone(before.stored());
  await after.settled();
  expect(after.state()).toMatchObject({ session: null, profile: null, error: SIGNED_IN_ELSEWHERE.zh });
  // The user did not choose to leave, so the reminders go on ringing and their owner's id is the
  // one thing that stays.
  expect(after.stored()).toEqual({ reminders_kept_for_v1: anna.id });
});

describe('the end of a session by the server', () => {
  const end = (id: string) => world.sql('delete from auth.sessions where user_id = $1', [id]);

  /** An app that was left open for an hour. It needs a new token, which the server refuses. */
  async function leftOpen() {
    const anna = await world.person();
    const phone = await world.phone();
    await phone.enter(anna.email);
    await end(anna.id);
    // Only `Date` is faked. The token looks expired, while timers and requests go on in real time.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 });
    return phone;
  }

  it('is told once, and leaves the reminders', async () => {
    const phone = await leftOpen();
    // Two calls run into the refusal at the same time, but only one notice may come of it. The
    // refresh is allowed to fail.
    await Promise.all([phone.supabase.auth.getSession(), phone.refreshProfile().catch(() => null)]);
    expect(phone.state()).toMatchObject({ session: null, error: SIGNED_IN_ELSEWHERE.zh });
    expect(Object.keys(phone.stored())).toEqual(['reminders_kept_for_v1']);
    expect(await phone.notices()).toHaveLength(1);
  });

  it('is no news to somebody who signs out by hand', async () => {
    const phone = await leftOpen();
    await phone.signOut();
    expect(phone.state()).toMatchObject({ session: null, error: null });
    // Unlike in the test before, no reminders are kept, because the user left on purpose.
    expect([phone.stored(), await phone.notices()]).toEqual([{}, []]);
  });

  it('is no news to the next user, although an answer about it comes late', async () => {
    const [anna, ben] = [await world.person(), await world.person()];
    const phone = await world.phone();
    await phone.enter(anna.email);
    await end(anna.id);
    // The answer about Anna's ended session is held back for 1.5 seconds, so that it can arrive
    // when Ben is already signed in.
    world.fail('auth/v1/user', { delayMs: 1_500 });
    const late = phone.supabase.auth.getUser();
    await phone.signOut();
    await phone.enter(ben.email);
    await late;
    expect(phone.state()).toMatchObject({ user: { id: ben.id }, error: null });
    expect(await phone.notices()).toEqual([]);
  });

  it('is no news to somebody who has asked here for the account’s deletion', async () => {
    const anna = await world.person();
    const before = await world.phone();
    await before.enter(anna.email);
    const { requestDeletion } = await import('./deletion-request');
    expect(await requestDeletion('en')).toBe('mailed');
    await before.refreshProfile();
    before.stop();
    await end(anna.id);
    const after = await world.phone(before.stored());
    await after.settled();
    expect(after.state()).toMatchObject({ session: null, error: null });
    // After a request for deletion the end of the session is expected. The reminders are therefore
    // not kept, unlike after other ends by the server.
    expect(after.stored()).toEqual({});
  });
});

it('gives an open page three seconds to store its work when another device signs in, and asks it once', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  const { beforeKickOut } = await import('./open-work');
  // This promise never settles, so only the time limit can end the wait for the open page.
  const store = vi.fn(() => new Promise(() => {}));
  beforeKickOut(store);
  await world.sql(`update public.profiles set current_session_id = 'second' where id = $1`, [anna.id]);
  const start = Date.now();
  // Both loads find the foreign marker while the page is still storing. The second must join the
  // ending that is under way and not ask the page again.
  const told = [phone.refreshProfile(), phone.refreshProfile()];
  await vi.waitFor(() => expect(store).toHaveBeenCalled());
  // Another tab without open work ends the session at once.
  phone.kv.set('reminders_kept_for_v1', anna.id);
  await phone.supabase.auth.signOut({ scope: 'local' });
  // The client has already dropped the session, but the state must keep it until the page has had
  // its time.
  expect(phone.state().session).not.toBeNull();
  await Promise.all(told);
  await vi.waitFor(() => expect(phone.state().session).toBeNull());
  // Three seconds for the page, and one more for everything around it.
  expect(Date.now() - start).toBeLessThan(4_000);
  expect(store).toHaveBeenCalledTimes(1);
});

it('keeps an expired session that cannot be renewed for want of a network', async () => {
  const anna = await world.person();
  const before = await world.phone();
  await before.enter(anna.email);
  before.stop();
  const stored = before.stored();
  const session = JSON.parse(stored.auth_session);
  // An expiry long past forces the start to renew the token.
  stored.auth_session = JSON.stringify({ ...session, expires_at: 1 });

  world.fail('auth/v1/token', { times: 100, status: 503 });
  // The half minute can be skipped by moving `Date`, while `setTimeout` stays real, so the waits
  // below still run.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  const after = await world.phone(stored);
  // The client gives up after half a minute, and would only try again a whole minute later.
  vi.setSystemTime(Date.now() + 31_000);
  await new Promise((resolve) => setTimeout(resolve, 1_000));
  // A 503 says nothing about the session itself. The app goes on loading instead of signing out
  // somebody who merely has no network.
  expect(after.state()).toMatchObject({ loading: true, session: null });
  expect(after.kv.get('device_session_id')).not.toBeNull();
  world.heal();
  await after.retryStartup();
  expect(after.state()).toMatchObject({ loading: false, profile: { id: anna.id } });
});

describe('the clocks of phone and server', () => {
  // Not the phone's clock but the expiry in the answer is moved. With a token of 3600 seconds,
  // -7200 makes it look expired for an hour on arrival, and 7200 makes it seem valid for three
  // hours.
  it.each([
    ['two hours ahead', -7200],
    ['two hours behind', 7200],
  ])('a phone %s signs in with one token and one profile', async (_, difference) => {
    const anna = await world.person();
    const phone = await world.phone();
    await phone.settled();
    const send = fetch;
    const calls: string[] = [];
    // This is put in place after the start, so the list holds only the calls from the sign-in on.
    vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
      const answer = await send(url, init);
      calls.push(`${init?.method} ${new URL(url).pathname}`);
      if (!url.includes('/auth/v1/token')) return answer;
      const session = await answer.json();
      return Response.json({ ...session, expires_at: session.expires_at + difference });
    });
    await phone.enter(anna.email);
    await phone.supabase.auth.getSession();
    // A needless second token or profile load gets half a second to show up in the count.
    await new Promise((resolve) => setTimeout(resolve, 500));
    vi.unstubAllGlobals();
    const count = (call: string) => calls.filter((made) => made === call).length;
    expect([count('POST /auth/v1/token'), count('GET /rest/v1/profiles')]).toEqual([1, 1]);
  });

  it('a phone whose clock was set back after the sign-in goes on with a new token', async () => {
    const anna = await world.person();
    const before = await world.phone();
    world.set({ accessTokenSeconds: 1 });
    await before.enter(anna.email);
    world.set({ accessTokenSeconds: 3600 });
    before.stop();
    const stored = before.stored();
    // The server ends the token after one second, but this expiry lies decades ahead. The phone
    // sees no reason to renew it and has to learn that from the server's refusal.
    stored.auth_session = JSON.stringify({ ...JSON.parse(stored.auth_session), expires_at: 4e9 });
    await new Promise((resolve) => setTimeout(resolve, 1_100));
    const after = await world.phone(stored);
    await after.settled();
    await vi.waitFor(() => expect(after.state().profile).not.toBeNull(), 2_000);
  });

  it('a renewed token brings no new profile', async () => {
    const anna = await world.person({ slogan: 'old' });
    const phone = await world.phone();
    await phone.enter(anna.email);
    // `watchProfile` may hear of this change, but `onProfileChange` loads the profile only for a
    // deletion or a foreign marker. A new slogan on the phone would therefore come from the
    // renewed token.
    await world.sql(`update public.profiles set slogan = 'new' where id = $1`, [anna.id]);
    const token = phone.state().session?.access_token;
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2_000 });
    await phone.supabase.auth.refreshSession();
    expect(phone.state().session?.access_token).not.toBe(token);
    await new Promise((resolve) => setTimeout(resolve, 500));
    expect(phone.state().profile?.slogan).toBe('old');
  });
});

describe('a session that cannot be renewed', () => {
  /** Restarts an app whose token has expired, so that it has to be renewed. */
  async function startLater(fault: { status: number; body?: unknown }) {
    const anna = await world.person();
    const before = await world.phone();
    await before.enter(anna.email);
    before.stop();
    const stored = before.stored();
    stored.auth_session = JSON.stringify({ ...JSON.parse(stored.auth_session), expires_at: 1 });
    // The fault must be set before the phone starts, because the start already renews the token.
    // It is healed before the phone is returned, so a later `retryStartup` gets a real answer.
    world.fail('auth/v1/token', { times: 100, ...fault });
    const after = await world.phone(stored);
    await new Promise((resolve) => setTimeout(resolve, 500));
    world.heal();
    return after;
  }

  // None of these answers says that the session is gone: a rate limit, a server error, a conflict,
  // and two refusals without an `error_code`, such as a network's login page may give. The stored
  // session must outlast each of them.
  it.each([
    [429, { error_code: 'over_request_rate_limit' }],
    [505, {}],
    [409, { error_code: 'conflict' }],
    [403, 'a page of the hotel'],
    [403, { error: 'Forbidden' }],
  ])('goes on after %i %j', async (status, body) => {
    const phone = await startLater({ status, body });
    expect(phone.kv.get('auth_session')).not.toBeNull();
    await phone.retryStartup();
    await vi.waitFor(() => expect(phone.state().profile).not.toBeNull());
  });

  it.each(['start', 'check'])('goes on when another tab renews it during a %s', async (name) => {
    const anna = await world.person();
    const phone = await world.phone();
    await phone.enter(anna.email);
    const session = phone.state().session;
    const store = (change: object) => phone.kv.set('auth_session', JSON.stringify({ ...session, ...change }));
    const { validateSessionOrSignOut } = await import('./profile-load');
    // There are two ways into a renewal. At a start the stored token has expired, at a check the
    // server rejects the token.
    if (name === 'start') store({ expires_at: 1 });
    else world.fail('auth/v1/user', { status: 401, body: { error_code: 'bad_jwt' } });
    // The renewal is held for 500 ms, and after 250 ms another tab stores its newer token.
    // Whatever the renewal brings is then out of date and must neither replace nor remove that
    // token.
    world.fail('auth/v1/token', { delayMs: 500 });
    const end = name === 'start' ? phone.retryStartup() : validateSessionOrSignOut();
    await new Promise((resolve) => setTimeout(resolve, 250));
    store({ refresh_token: 'newer' });
    await end;
    expect(phone.kv.get('auth_session')).toContain('newer');
    expect(phone.state().session).not.toBeNull();
  });

  it('ends when the server no longer knows it', async () => {
    // This code does name the session as unknown, so trying again would be of no use and the
    // session ends.
    const phone = await startLater({ status: 400, body: { error_code: 'refresh_token_not_found' } });
    expect(Object.keys(phone.stored())).toEqual(['reminders_kept_for_v1']);
    expect(phone.state()).toMatchObject({ loading: false, session: null, error: SIGNED_IN_ELSEWHERE.zh });
  });
});

it('sends the choices of the last moment before it signs out', async () => {
  const anna = await world.person({ gender: 'female' });
  const phone = await world.phone();
  await phone.enter(anna.email);
  const { savePreference } = await import('@/lib/profile/preferences');
  // The delay is longer than a sign-out waits, so the later writes must be sent without waiting for this reply.
  world.fail('rest/v1/profiles', { method: 'PATCH', delayMs: 3500 });
  const writes = [phone.updateProfile({ gender: 'other' })];
  // The first write gets time to go out and take the delay, before the other changes are made.
  await new Promise((sent) => setTimeout(sent, 20));
  writes.push(phone.updateProfile({ height: 160 }), phone.updateProfile({ height: 170 }));
  savePreference('theme_mode', 'dark');
  await phone.signOut();
  await Promise.all(writes);
  const rows = await world.sql(
    'select gender, height::int, prefs from public.profiles p join public.user_preferences on user_id = p.id where p.id = $1',
    [anna.id],
  );
  // 170 was chosen after 160, so the writes must also take effect in their order.
  expect(rows).toMatchObject([{ gender: 'other', height: 170, prefs: { theme_mode: 'dark' } }]);
  expect(phone.stored()).toEqual({});
});

it('signs out without a network too', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  // The marker cannot be withdrawn from the profile now, but the data on the phone has to go all
  // the same.
  world.fail('/', { times: 100, cut: true });
  await phone.signOut();
  expect(phone.state().session).toBeNull();
  expect(phone.stored()).toEqual({});
});

it('tries a failed profile load again after five seconds, and says so meanwhile', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.settled();
  // The sign-in's load takes one fault and the first retry the other, so the second retry, ten
  // seconds after the failure, succeeds.
  world.fail('rest/v1/profiles', { method: 'GET', times: 2, status: 500 });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await phone.signIn(anna.email, 'secret1');
  await vi.waitFor(() => expect(phone.state().profileLoadFailed).toBe(true));
  expect(phone.state()).toMatchObject({ profile: null, session: { user: { id: anna.id } } });

  const left = () => world.backend.faults.length;
  // The faults that are left show how many loads were made. One is left, so nothing was tried
  // again before the five seconds were over.
  expect(left()).toBe(1);
  await vi.advanceTimersByTimeAsync(5_000);
  await vi.waitFor(() => expect(left()).toBe(0));
  expect(phone.state().profile).toBeNull();
  await vi.advanceTimersByTimeAsync(5_000);
  await vi.waitFor(() => expect(phone.state().profile).not.toBeNull());
  expect(phone.state().profileLoadFailed).toBe(false);
});

it('drops what arrives for a user who has left', async () => {
  const anna = await world.person({ full_name: 'Anna' });
  const ben = await world.person({ full_name: 'Ben' });
  const phone = await world.phone();
  await phone.enter(anna.email);
  // Anna's profile is held back until Ben can have signed in. It belongs to a signed-in period
  // that has ended, so it must not replace his.
  world.fail('rest/v1/profiles', { method: 'GET', delayMs: 1_500 });
  const late = phone.refreshProfile();
  await phone.signOut();
  await phone.enter(ben.email);
  await late;
  expect(phone.state().profile?.full_name).toBe('Ben');
});

it('goes by the user who signs in while the start still checks the last one', async () => {
  const anna = await world.person();
  const ben = await world.person({ full_name: 'Ben' });
  const before = await world.phone();
  await before.enter(anna.email);
  before.stop();
  // The check of Anna's stored session takes a second, and Ben signs in meanwhile. Its result must
  // not decide about his session.
  world.fail('auth/v1/user', { delayMs: 1_000 });
  const after = await world.phone(before.stored());
  await after.signIn(ben.email, 'secret1');
  await after.retryStartup();
  expect(after.state()).toMatchObject({
    loading: false,
    user: { id: ben.id },
    profile: { full_name: 'Ben' },
  });
  // The stored marker has to be the one in Ben's profile, not one left from Anna's session.
  expect(after.kv.get('device_session_id')).toBe(await markerOf(ben.id));
});
