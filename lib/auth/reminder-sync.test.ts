/*
 * Checks how reminder choices travel between a phone and its user's profile on the server, over
 * failed uploads, restarts, a second phone and a change of user. All tests share one `world`, and
 * faults set with `world.fail` are healed after each test. `phoneOf` gives a phone with a
 * signed-in user, and the tests then compare the water interval on the phone with the one in the
 * database.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
afterEach(() => world.heal());
afterAll(() => world.end());

/** A phone on which the user is signed in, with its reminders. */
async function phoneOf(email: string, stored?: Record<string, string>) {
  const phone = await world.phone(stored);
  // A phone with stored data finds its session there, so only the profile load is awaited. Without
  // such data the user has to sign in.
  if (stored) await vi.waitFor(() => expect(phone.state().profile).not.toBeNull(), 5_000);
  else await phone.enter(email);
  const settings = await import('@/lib/reminders/settings');
  const sync = await import('@/lib/auth/reminder-sync');
  const water = () => settings.loadReminderSettingsLocal()?.water;
  /** Chooses reminder settings that the tests recognise by their water interval. */
  const choose = (intervalHours: number) => {
    const { water, ...others } = settings.DEFAULT_REMINDER_SETTINGS;
    settings.chooseReminders({ ...others, water: { ...water, enabled: true, intervalHours } });
    return sync.uploadReminders();
  };
  return { ...phone, ...sync, choose, chosen: () => water()?.intervalHours };
}

const onServer = async (id: string) =>
  (
    await world.sql(
      `select (reminder_settings #>> '{water,intervalHours}')::float as hours from public.profiles where id = $1`,
      [id],
    )
  )[0].hours;

it('keeps a choice that could not be sent, over profile loads and a restart, and sends it later', async () => {
  const anna = await world.person({ reminder_settings: { water: { intervalHours: 2 } } });
  const phone = await phoneOf(anna.email);
  expect(phone.chosen()).toBe(2);
  world.fail('rest/v1/profiles', { method: 'PATCH', times: 2, status: 500 });
  await phone.choose(1.5);
  await phone.refreshProfile();
  // The refresh read a profile that still holds 2, but the unsent 1.5 must win on the phone.
  expect([phone.chosen(), await onServer(anna.id)]).toEqual([1.5, 2]);
  phone.stop();

  const restarted = await phoneOf(anna.email, phone.stored());
  // The restarted phone knows only what was stored, so both the choice and the fact that it is
  // unsent have to outlive the app.
  expect(restarted.chosen()).toBe(1.5);
  world.heal();
  await restarted.uploadReminders();
  expect(await onServer(anna.id)).toBe(1.5);

  // After the upload, the server's settings replace the phone's again.
  await world.sql(
    `update public.profiles set reminder_settings = '{"water": {"intervalHours": 0.5}}' where id = $1`,
    [anna.id],
  );
  await restarted.refreshReminders();
  expect(restarted.chosen()).toBe(0.5);
});

it('sends no old choice over one that was made on the next phone', async () => {
  const anna = await world.person();
  const first = await phoneOf(anna.email);
  world.fail('rest/v1/profiles', { method: 'PATCH', times: 9, status: 500 });
  await first.choose(2);
  world.heal();
  // Without this connection the first phone is not told of the next one's sign-in.
  await first.supabase.realtime.disconnect();
  const next = await phoneOf(anna.email);
  await next.choose(0.5);
  // The first phone still has its 2 to send. The profile now holds the next phone's marker, so the
  // filter in `uploadReminders` matches no row and 0.5 stays.
  await first.uploadReminders();
  expect(await onServer(anna.id)).toBe(0.5);
});

it('sends quick choices in their order, and takes no copy that is older than the last one', async () => {
  const anna = await world.person({ reminder_settings: { water: { intervalHours: 2 } } });
  const phone = await phoneOf(anna.email);
  world.fail('rest/v1/profiles', { method: 'GET', delayMs: 600 });
  // This read is first in the queue and waits 600 ms, and both choices are made meanwhile. It
  // returns the old 2, which must not replace them. The uploads wait behind it and read the
  // settings only when their turn comes.
  const late = phone.refreshReminders();
  const first = phone.choose(0.5);
  world.fail('rest/v1/profiles', { method: 'PATCH', delayMs: 600 });
  await Promise.all([late, first, phone.choose(1.5)]);
  expect([phone.chosen(), await onServer(anna.id)]).toEqual([1.5, 1.5]);
});

it('takes an empty record for none, and leaves nothing for the next user', async () => {
  const anna = await world.person({ reminder_settings: {} });
  const ben = await world.person();
  const phone = await phoneOf(anna.email);
  expect(phone.chosen()).toBeUndefined();
  world.fail('rest/v1/profiles', { method: 'PATCH', times: 9, status: 500 });
  await phone.choose(1.5);
  await phone.signOut();
  // The unsent choice has to go too, or Ben's upload below would write Anna's 1.5 into his
  // profile.
  expect(phone.stored()).toEqual({});
  world.heal();
  await phone.enter(ben.email);
  await phone.uploadReminders();
  expect([phone.chosen(), await onServer(ben.id)]).toEqual([undefined, null]);
});

it('gives up the reminders of a set-up that another phone has finished, also without any', async () => {
  const anna = await world.person();
  const phone = await phoneOf(anna.email);
  const { chooseSetUpReminders, DEFAULT_REMINDER_SETTINGS } = await import('@/lib/reminders/settings');
  chooseSetUpReminders(DEFAULT_REMINDER_SETTINGS);
  await phone.refreshProfile();
  // 1 is the water interval of the default settings. They outlast this load because the profile
  // does not show a finished set-up yet.
  expect(phone.chosen()).toBe(1);
  await world.sql(`update public.profiles set onboarding_completed_at = now() where id = $1`, [anna.id]);
  await phone.refreshProfile();
  expect(phone.chosen()).toBeUndefined();
});
