/*
 * Runs conversations against a backend that all tests here share, while each test signs in a user
 * of its own. `patient` writes rows straight into the database and then starts the phone, so a
 * test decides with `poll` when the app learns of them. The tests follow `talk.shown` for the
 * screen, `inbox` for the notifications and `stored` for what the server kept. Faults delay or
 * refuse chosen requests, which forces the races that the conversation has to survive.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';

let world: World;
beforeAll(async () => {
  world = await startWorld();
});
// The world outlives each test, so a fault that was not used up would hit the next one's requests.
afterEach(() => world.heal());
afterAll(() => world.end());

/** A user with messages from the clinic, the oldest first. */
async function patient(...written: [kind: string, body: string][]) {
  const anna = await world.person({ language: 'en' });
  const write = (kind: string, body: string, minutesAgo = 0) =>
    world.sql(
      `insert into public.clinic_messages (user_id, kind, body, created_at)
       values ($1, $2, $3, now() - make_interval(mins => $4)) returning id`,
      [anna.id, kind, body, minutesAgo],
    );
  // Of two messages the first is dated 2 minutes back and the second 1. None gets 0, so a later
  // `write` is the newest.
  for (const [index, [kind, body]] of written.entries()) await write(kind, body, written.length - index);
  const phone = await world.phone();
  await phone.enter(anna.email);
  // Loaded after the phone has started, so that the conversation works with the modules in which
  // this user is signed in.
  const { createConversation } = await import('@/lib/clinic/conversation');
  const { loadNotifications } = await import('@/lib/notifications/inbox');
  const talk = createConversation();
  // Throws while nothing is pending, which makes `vi.waitFor` try again until a poll has shown a
  // message.
  const pending = () => {
    const message = talk.shown.get().pending;
    if (!message) throw new Error('nothing waits');
    return message;
  };
  const stored = () =>
    world.sql(
      'select body, status, reply_text from public.clinic_messages where user_id = $1 order by created_at',
      [anna.id],
    );
  return { ...phone, anna, write, talk, pending, stored, inbox: loadNotifications };
}

it('shows one after the other: notices of a release, an invitation, then the newest', async () => {
  // Five newer messages fill the limit of unanswered ones that a poll fetches, so the release is
  // not among them. Only the extra query that `nextOf` makes during an invitation finds it.
  const five = Array.from({ length: 5 }, (_, n): [string, string] => ['message', `${n}`]);
  const { anna, talk, pending, inbox } = await patient(['release', 'first'], ...five);
  await world.sql(
    'insert into public.clinic_claim_requests (user_id, tenant_id) select $1, id from public.tenants limit 1',
    [anna.id],
  );
  await talk.poll();
  expect(inbox().map(({ body }) => body)).toEqual(['4', '3', '2', '1', '0', 'first']);
  expect(pending().body).toBe('first');
  await talk.answer(pending(), { status: 'acked' });
  // `answer` has started a poll without waiting for it, and this call joins that one. The
  // invitation now holds back the five messages.
  await talk.poll();
  expect(talk.shown.get().pending).toBeNull();
  await world.sql(`update public.clinic_claim_requests set status = 'declined' where user_id = $1`, [
    anna.id,
  ]);
  await talk.poll();
  expect(pending().body).toBe('4');
});

it('keeps a message whose answer was refused, and no late poll brings an answered one back', async () => {
  const { talk, pending, stored } = await patient(['message', 'older'], ['message', 'newer']);
  await talk.poll();
  const newer = pending();
  // Several requests fail, since the one that marks the message as read may come first.
  world.fail('clinic_messages', { method: 'PATCH', times: 9, status: 500 });
  expect(await talk.answer(newer, { status: 'replied', text: 'Thanks' })).toBe('failed');
  // The same object is still there: a failed answer returns before `pending` is changed.
  expect(pending()).toBe(newer);
  world.heal();

  // The delayed poll began before the reply was stored and may still list `newer` as unanswered.
  // The answer cancels that run, so its result is dropped.
  world.fail('clinic_messages', { method: 'GET', delayMs: 800 });
  const late = talk.poll();
  expect(await talk.answer(newer, { status: 'replied', text: 'Thanks' })).toBe('sent');
  await late;
  await vi.waitFor(() => expect(pending().body).toBe('older'));
  // A user who saw the reply fail, although it was stored, presses "Got it".
  await talk.answer(newer, { status: 'acked' });
  // `sendAnswer` changes only a row without `responded_at`. The late "acked" matches none, and the
  // reply survives.
  expect(await stored()).toMatchObject([{ body: 'older' }, { status: 'replied', reply_text: 'Thanks' }]);
});

it('takes the dialog away from nobody who writes', async () => {
  const { talk, pending, write } = await patient(['message', 'first']);
  await talk.poll();
  talk.setWriting(true);
  // A release goes before any message, so it would replace the first one at once if the user were
  // not writing.
  await write('release', 'second');
  await talk.poll();
  expect(pending().body).toBe('first');
  talk.setWriting(false);
  await vi.waitFor(() => expect(pending().body).toBe('second'));
});

it('goes on after a reply that was given up by closing its message', async () => {
  const { talk, pending, write } = await patient(['message', 'first']);
  await talk.poll();
  const { id } = pending();
  await talk.answer(pending(), { status: 'acked' });
  await talk.open(id);
  talk.setWriting(true);
  await write('message', 'second');
  await talk.poll();
  // Nothing is pending here, so `close` ends the writing through `setWriting(false)`, which makes
  // up for the postponed poll.
  talk.close();
  await vi.waitFor(() => expect(pending().body).toBe('second'));
});

it('shows the message that was opened last, however late an earlier one arrives', async () => {
  const { talk, pending, write } = await patient(['message', 'first']);
  await talk.poll();
  const { id } = pending();
  const [second] = await write('message', 'second');
  world.fail('clinic_messages', { method: 'GET', delayMs: 600 });
  // The first opening gets the delay and arrives last. It is no longer the current one, so it
  // resolves without touching `viewed`.
  await Promise.all([talk.open(id), talk.open(Number(second.id))]);
  expect(talk.shown.get().viewed?.body).toBe('second');
});

it('adds to a reply from the inbox, and says when a message is gone', async () => {
  const { talk, pending, stored } = await patient(['message', 'How are you?']);
  await talk.poll();
  const { id } = pending();
  await talk.answer(pending(), { status: 'acked' });
  expect(await talk.open(id)).toBe(true);
  for (const text of ['Well', 'Very well']) {
    // Read anew in each round, because `reply` puts the stored row into `viewed`, and the second
    // text is added to the reply in that row.
    const { viewed } = talk.shown.get();
    expect(viewed && (await talk.reply(viewed, text))).toBe('sent');
  }
  expect(await stored()).toMatchObject([{ status: 'replied', reply_text: 'Well\n[More] Very well' }]);
  expect(await talk.open(id + 1000)).toBe(false);
});

it('keeps a reply to a message that the clinic has deleted, and goes on once it is closed', async () => {
  const { anna, talk, pending } = await patient(['message', 'older'], ['message', 'newer']);
  await talk.poll();
  await world.sql(`delete from public.clinic_messages where user_id = $1 and body = 'newer'`, [anna.id]);
  expect(await talk.answer(pending(), { status: 'replied', text: 'Thanks' })).toBe('gone');
  // The message stays on the screen although its row is gone, until the user closes it.
  expect(pending().body).toBe('newer');
  // With a message pending, `close` polls anew, and the deleted row can no longer come back.
  talk.close();
  await vi.waitFor(() => expect(pending().body).toBe('older'));
});

it('tells an invitation that was accepted from one that was withdrawn', async () => {
  const { anna } = await patient();
  const { answerInvitation, nextInvitation } = await import('@/lib/clinic/invitation');
  const invite = async () => {
    await world.sql(
      'insert into public.clinic_claim_requests (user_id, tenant_id) select $1, id from public.tenants limit 1',
      [anna.id],
    );
    const invitation = await nextInvitation();
    if (!invitation) throw new Error('no invitation');
    return invitation;
  };
  const invitation = await invite();
  expect(await answerInvitation(invitation, true)).toBe('sent');
  // The confirmation was lost, and the user presses again.
  expect(await answerInvitation(invitation, true)).toBe('sent');
  const withdrawn = await invite();
  // A failed request gives undefined, which keeps it apart from null, the result when there is no
  // invitation.
  world.fail('get_my_claim_request', { status: 500 });
  expect(await nextInvitation()).toBeUndefined();
  await world.sql('delete from public.clinic_claim_requests where id = $1', [withdrawn.id]);
  // The row is deleted, so no status is found. That is neither "pending" nor the user's choice,
  // which leaves "gone".
  expect(await answerInvitation(withdrawn, true)).toBe('gone');
});

it('leaves the next user’s inbox alone when a poll ends late', async () => {
  const { talk, inbox, signOut } = await patient(['message', 'private']);
  world.fail('clinic_messages', { method: 'GET', delayMs: 800 });
  const late = talk.poll();
  await signOut();
  await late;
  // No answer has cancelled this run, so it is the check of the signed-in period in `look` that
  // drops the late result.
  expect([inbox(), talk.shown.get().pending]).toEqual([[], null]);
});
