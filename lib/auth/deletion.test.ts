import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { startWorld, type World } from './test-device';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
afterEach(() => world.heal());
afterAll(() => world.end());

const deletionOf = async (id: string) =>
  (
    await world.sql(
      `select p.deletion_requested_at is not null as requested, p.deletion_confirmed_at is not null as confirmed,
              u.raw_user_meta_data ? 'deletion_requested_at' as flagged
       from public.profiles p join auth.users u using (id) where id = $1`,
      [id],
    )
  )[0];

type Phone = Awaited<ReturnType<World['phone']>>;
const requestDeletion = (phone: Phone) =>
  phone.supabase.functions.invoke('request-deletion', { headers: { 'Accept-Language': 'en' } });

it('takes a deletion back when the user signs in again, and only then', async () => {
  const anna = await world.person();
  const phone = await world.phone();
  await phone.enter(anna.email);
  expect((await requestDeletion(phone)).error).toBeNull();

  await phone.supabase.auth.refreshSession();
  await phone.refreshProfile();
  expect(await deletionOf(anna.id)).toMatchObject({ requested: true });
  expect(phone.state().showWelcomeBack).toBe(false);

  await phone.signOut();
  await phone.enter(anna.email);
  await vi.waitFor(() => expect(phone.state().showWelcomeBack).toBe(true));
  expect(await deletionOf(anna.id)).toMatchObject({ requested: false, confirmed: false, flagged: false });
});

it('says welcome back only when the server has agreed, and asks it again', async () => {
  const anna = await world.person();
  const first = await world.phone();
  await first.enter(anna.email);
  await requestDeletion(first);
  await first.signOut();

  world.fail('cancel-deletion', { status: 500 });
  await first.enter(anna.email);
  expect(first.state().showWelcomeBack).toBe(false);
  expect(await deletionOf(anna.id)).toMatchObject({ requested: true });
  await first.supabase.auth.refreshSession();
  await vi.waitFor(() => expect(first.state().showWelcomeBack).toBe(true));
  expect(await deletionOf(anna.id)).toMatchObject({ requested: false });
});
