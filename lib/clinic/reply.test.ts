/*
 * Runs `sendReply` against a backend whose table the tests fill and read by SQL. `read` creates a
 * user with one message, loads that message once and returns functions which act on it. Since
 * every `send` starts from this first copy, a second `send` behaves like another tab that has not
 * seen the first one's reply. `stored` bypasses `sendReply` and shows what the table really holds.
 */
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';
import type { ClinicMessage } from '@/lib/clinic/messages';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
afterEach(() => world.heal());
afterAll(() => world.end());

/** A user who has the same message from the clinic open in two tabs. */
async function read(reply: string | null, minutesAgo: number) {
  const { id, email } = await world.person({ onboarding_completed_at: '2026-01-01T00:00:00Z' });
  const columns = 'user_id, body, reply_text, created_at';
  await world.sql(
    `insert into clinic_messages (${columns}) values ($1, 'How are you?', $2, now() - $3 * interval '1 min')`,
    [id, reply, minutesAgo],
  );
  const phone = await world.phone();
  await phone.enter(email);
  const { fetchMessage } = await import('@/lib/clinic/messages');
  const { sendReply } = await import('@/lib/clinic/reply');
  const [{ id: message }] = await world.sql<ClinicMessage>(
    'select id from clinic_messages where user_id = $1',
    [id],
  );
  const shown = await fetchMessage(message);
  if (!shown.success) throw new Error(shown.error);
  return {
    send: async (text: string) => {
      const outcome = await sendReply(shown.data, text, '[More]');
      // Success gives the reply text and failure a word such as 'late', so a test can compare
      // either with a plain string.
      return typeof outcome === 'string' ? outcome : outcome.reply_text;
    },
    /** Writes the reply without looking for one from another tab. */
    overwrite: async (reply_text: string | null) => {
      const { supabase } = await import('@/lib/supabase');
      const { error } = await supabase.from('clinic_messages').update({ reply_text }).eq('id', message);
      return error === null;
    },
    stored: async () =>
      (await world.sql<ClinicMessage>('select reply_text from clinic_messages where id = $1', [message]))[0]
        .reply_text,
  };
}

// In the second row both texts are sent from a copy that says 'Fine'. The update with 'Hungry'
// would replace 'Fine\n[More] Tired', so `sendReply` loads the newer text and appends to that. In
// the third row the stored text already begins with 'Fine', which counts as the same reply sent
// again.
it.each([
  ['is added to the first one', null, 10, ['Fine', 'Tired'], 'Fine\n[More] Tired'],
  ['is added to an addition', 'Fine', 10, ['Tired', 'Hungry'], 'Fine\n[More] Tired\n[More] Hungry'],
  ['that says the same changes nothing', null, 10, ['Fine', 'Fine'], 'Fine'],
])('a reply from a second tab %s', async (_, before, age, texts, after) => {
  const { send, stored } = await read(before, age);
  for (const text of texts) await send(text);
  expect(await stored()).toBe(after);
});

// 31 minutes is past the 30 for an addition but well within the 24 hours for a first reply.
it('after half an hour the first reply stays alone, and a repeated try passes', async () => {
  const { send, overwrite, stored } = await read(null, 31);
  world.fail('rest/v1/clinic_messages', { method: 'PATCH', lost: true });
  expect(await send('Fine')).toBe('failed');
  // The copy still has no reply, so a stored 'Fine' is recognised by its first line and returned.
  // 'Tired' is not found there, and the time for adding it is over.
  expect(await send('Fine')).toBe('Fine');
  expect(await send('Tired')).toBe('late');
  expect([await overwrite('Tired'), await overwrite(null), await overwrite('Fine\nTired')]).toEqual([
    ...[false, false, false],
  ]);
  expect(await stored()).toBe('Fine');
});

// The repeated 'Tired' finds its own marked line in the latest text, whatever stands before it,
// and so adds nothing.
it('a repeated addition is stored once, though another tab has added to it meanwhile', async () => {
  const { send, overwrite, stored } = await read('Fine', 10);
  await overwrite('Fine\n[More] Hungry');
  await send('Tired');
  expect(await send('Tired')).toBe('Fine\n[More] Hungry\n[More] Tired');
  expect(await stored()).toBe('Fine\n[More] Hungry\n[More] Tired');
});
