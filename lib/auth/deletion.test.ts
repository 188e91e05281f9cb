/*
 * Follows a deletion from request to confirmation, cancellation or sign-out, on test phones
 * against one shared world. The helpers read and write the deletion's stamps by SQL, because they
 * stand both in the profile row and in the user's metadata. What separates the cases is whether a
 * real sign-in came after the request and whether the cancel call got through.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
afterEach(() => {
  // Runs after a failed test, too, so that a faked date does not reach the next one.
  vi.useRealTimers();
  world.heal();
});
afterAll(() => world.end());

/**
 * Looks at both places: the two stamps in the profile row, and whether the metadata still has the
 * request's key.
 */
const deletionOf = async (id: string) =>
  (
    await world.sql(
      `select p.deletion_requested_at is not null as requested, p.deletion_confirmed_at is not null as confirmed,
              u.raw_user_meta_data ? 'deletion_requested_at' as flagged
       from public.profiles p join auth.users u using (id) where id = $1`,
      [id],
    )
  )[0];

/**
 * Acts out the confirmation. The metadata is what noteSignIn reads at the next sign-in, and the
 * row is what a profile refresh loads.
 */
const confirmDeletion = async (id: string) => {
  await world.sql(
    `update auth.users set raw_user_meta_data = raw_user_meta_data || '{"deletion_confirmed_at": "2025-03-05T10:00:00Z"}'
     where id = $1`,
    [id],
  );
  await world.sql('update public.profiles set deletion_confirmed_at = now() where id = $1', [id]);
};

type Phone = Awaited<ReturnType<World['phone']>>;
const requestDeletion = (phone: Phone) =>
  phone.supabase.functions.invoke('request-deletion', { headers: { 'Accept-Language': 'en' } });

it('takes a deletion back when the user signs in again, and only then', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  expect((await requestDeletion(phone)).error).toBeNull();

  // A refreshed token is no sign-in, so nothing marks the deletion for cancelling and the request
  // stays.
  await phone.supabase.auth.refreshSession();
  await phone.refreshProfile();
  expect(await deletionOf(anna.id)).toMatchObject({ requested: true });
  expect(phone.state().showWelcomeBack).toBe(false);

  await phone.signOut();
  await phone.enter(anna.email);
  await vi.waitFor(() => expect(phone.state().showWelcomeBack).toBe(true));
  expect(await deletionOf(anna.id)).toMatchObject({ requested: false, confirmed: false, flagged: false });
});

it('signs out when the deletion is confirmed; says welcome back only when the server has taken it back', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  await requestDeletion(phone);
  await confirmDeletion(anna.id);
  await phone.refreshProfile();
  expect(phone.state().session).toBeNull();

  // The failed call leaves the stored mark of noteSignIn in place, so the cancellation can be
  // tried again later.
  world.fail('cancel-deletion', { status: 500 });
  await phone.enter(anna.email);
  expect(phone.state()).toMatchObject({ showWelcomeBack: false, user: { id: anna.id } });
  expect(await deletionOf(anna.id)).toMatchObject({ confirmed: true });

  // Another change of the row, which still says "deleted", must not sign the user out.
  await vi.waitFor(() => expect(phone.supabase.getChannels()[0]?.state).toBe('joined'), 5_000);
  // Fakes the date alone, because the wait below needs a working setTimeout.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 5_000 });
  await phone.updateProfile({ slogan: 'Back again' });
  // The expected result is that nothing happens, so there is no event to wait for. The pause gives
  // the changed row time to arrive.
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(phone.state().session).not.toBeNull();

  // Unlike in the first test, a refresh completes the cancellation here, because the earlier
  // sign-in has left it due.
  await phone.supabase.auth.refreshSession();
  await vi.waitFor(() => expect(phone.state().showWelcomeBack).toBe(true));
  expect(await deletionOf(anna.id)).toMatchObject({ requested: false, confirmed: false });
  expect(phone.state().session).not.toBeNull();
});

it('leaves an account whose deletion was confirmed before the user could take it back', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  await requestDeletion(phone);
  await confirmDeletion(anna.id);
  world.fail('cancel-deletion', { status: 401 });
  const { cancelDeletionOnServer } = await import('./deletion');
  // On failure the echo window is closed again, so the confirmed row loaded next is taken at its
  // word and ends the session.
  expect(await cancelDeletionOnServer()).toBe(false);
  await phone.refreshProfile();
  expect(phone.state().session).toBeNull();
});

it('cancels no deletion while the server does not say who asked for it', async () => {
  const anna = await world.person();
  const before = await world.phone();
  await before.enter(anna.email);
  // Stopped before the confirmation, so that this phone cannot react to it. The next one starts
  // from the same stored session.
  before.stop();
  await confirmDeletion(anna.id);
  world.fail('auth/v1/user', { times: 2, status: 503 });
  const after = await world.phone(before.stored());
  await vi.waitFor(() => expect(after.state().profile).not.toBeNull(), 5_000);
  // Starting from a stored session is no sign-in, so the deletion must still stand while the user
  // cannot be fetched.
  expect(await deletionOf(anna.id)).toMatchObject({ confirmed: true });
  await after.refreshProfile();
  expect(after.state().session).toBeNull();
});
