/*
 * Runs `chooseUnit` against a test server whose profile writes are slowed down or refused, and
 * checks which unit the phone shows and stores afterwards. The tests share one world; `enter`
 * signs in a new person on a new phone for each of them, so no test depends on another's profile.
 */
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
afterEach(() => world.heal());
afterAll(() => world.end());

/**
 * Only writes are held up, so a profile can be read while a choice is still being saved. Without a
 * `status` the write is late but succeeds.
 */
const FAULT = { method: 'PATCH', delayMs: 300 };

async function enter(volume_unit: 'ml' | null) {
  const anna = await world.person({ volume_unit });
  const phone = await world.phone();
  await phone.enter(anna.email);
  const { chooseUnit, currentUnit, onUnit, waterUnit } = await import('@/lib/profile/units');
  const shown: string[] = [];
  onUnit(() => shown.push(currentUnit(waterUnit)));
  return { phone, shown, choose: (unit: 'ml' | 'oz') => chooseUnit(waterUnit, unit) };
}

it('goes back to what was shown when the server refuses, also where the profile had no unit', async () => {
  const { phone, shown, choose } = await enter(null);
  world.fail('rest/v1/profiles', { ...FAULT, status: 500 });
  expect(await choose('oz')).toBe(false);
  expect(shown).toContain('oz');
  expect(shown.at(-1)).toBe('ml');
  expect(phone.kv.get('water_unit')).toBe('ml');
});

it('goes back past all choices that were refused', async () => {
  const { phone, choose } = await enter(null);
  const { chooseUnit, currentUnit, timeFormat } = await import('@/lib/profile/units');
  await world.sql('update public.profiles set time_format = null where id = $1', [phone.state().user?.id]);
  await phone.refreshProfile();
  world.fail('rest/v1/profiles', { ...FAULT, status: 500, times: 2 });
  const first = chooseUnit(timeFormat, '12h');
  // 20 ms are less than the delay of 300 ms, so the second choice starts while the first is
  // unanswered. Both then go back to 'auto' and not to the refused '12h'.
  await new Promise((sent) => setTimeout(sent, 20));
  expect(await Promise.all([first, chooseUnit(timeFormat, '24h')])).toEqual([false, false]);
  expect([currentUnit(timeFormat), phone.kv.get('time_format')]).toEqual(['auto', 'auto']);
  expect(await choose('oz')).toBe(true);
});

it('stays with the choice when the profile is read before it is written', async () => {
  const { phone, choose } = await enter('ml');
  world.fail('rest/v1/profiles', FAULT);
  const saved = choose('oz');
  await phone.refreshProfile();
  expect(phone.kv.get('water_unit')).toBe('ml');
  expect(await saved).toBe(true);
  expect(phone.kv.get('water_unit')).toBe('oz');
});

it('leaves nothing to the next user', async () => {
  const { phone, choose } = await enter('ml');
  world.fail('rest/v1/profiles', { ...FAULT, status: 500 });
  const saved = choose('oz');
  const { endSession } = await import('@/lib/auth/profile-load');
  // The session ends before the refusal arrives. `chooseUnit` then keeps nothing, since going back
  // could leave a unit in the emptied storage.
  await endSession();
  expect(await saved).toBe(false);
  expect(phone.stored()).toEqual({});
});
