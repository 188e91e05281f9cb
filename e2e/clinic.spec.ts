/*
 * Follows what a clinic sends from its card in the app to the answer stored in the database. In
 * the first test each answer is tried twice: a refusal has to show the failure text and leave the
 * card in place, then a delayed request has to succeed. Faults are set just before the click they
 * are meant for, and after the read mark is stored, because that mark and the answers use the same
 * kind of request. The second test replaces the browser's speech recognition to fill in a reply.
 */
import { expect, type Page, test } from '@playwright/test';

import { backend, openApp } from './fixtures';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Only sends the event and doesn't hide the page; it prompts the app to look for messages without
 * a wait for its next poll.
 */
const returnToApp = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

test('a release, an invitation and two messages are answered one by one, each refused once and late once', async ({
  page,
}) => {
  // Triples the time limit, which the delays of 1.5 s and the slow start of home would otherwise
  // strain.
  test.slow();
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const { user } = account;
  // The cards come up in another order than they are created: release, invitation, second message,
  // first message.
  await backend.clinic(account, 'release', 'We have your records.', { title: 'Your data' });
  await backend.clinic(account, 'message', 'The first message');
  await backend.clinic(account, 'message', 'The second message');
  await backend.clinic(account, 'invite', 'Join us');
  await openApp(page, { as: account });

  const refuse = (path: string, method: string) =>
    backend.addFault({ user: user.id, path, method, status: 500 });
  const delay = (path: string, method: string) =>
    backend.addFault({ user: user.id, path, method, delayMs: 1500 });
  const MESSAGES = 'rest/v1/clinic_messages?id=';
  const failure = page.getByText('This was not sent.');

  // Waits until the app has marked a message as read, so that the faults below don't hit that request.
  const isRead = (body: string) =>
    expect
      .poll(() =>
        backend.sql('select status from clinic_messages where user_id = $1 and body = $2', [user.id, body]),
      )
      .toEqual([{ status: 'read' }]);

  // The app asks for messages only when home is idle, which can take long on a slow machine.
  await expect(page.getByText('We have your records.')).toBeVisible({ timeout: 30_000 });
  await isRead('We have your records.');
  await refuse(MESSAGES, 'PATCH');
  await button(page, 'Got it').click();
  await expect(failure).toBeVisible();
  await delay(MESSAGES, 'PATCH');
  await button(page, 'Got it').click();

  await expect(page.getByText('Join us')).toBeVisible();
  // The invitation is answered through a different path than the messages, so no read mark can use
  // up this fault.
  await refuse('respond_claim_request', 'POST');
  await button(page, 'Accept & Join').click();
  await expect(failure).toBeVisible();
  await delay('respond_claim_request', 'POST');
  await button(page, 'Accept & Join').click();
  await expect(page.getByRole('button', { name: /^Greenleaf Nutrition/ })).toBeVisible();

  await returnToApp(page);
  await expect(page.getByText('The second message')).toBeVisible();
  await isRead('The second message');
  await button(page, 'Reply').click();
  const field = page.getByRole('textbox', { name: 'Reply' });
  await expect(field).toBeFocused();
  await page.keyboard.type('Thank you');
  await refuse(MESSAGES, 'PATCH');
  await button(page, 'Send').click();
  await expect(failure).toBeVisible();
  // A failed send must keep the typed text, which the second try sends as it stands.
  await expect(field).toHaveValue('Thank you');
  await delay(MESSAGES, 'PATCH');
  await button(page, 'Send').click();
  // A poll that begins before the answer is stored must not bring the message back.
  await returnToApp(page);

  await expect(page.getByText('The first message')).toBeVisible();
  await isRead('The first message');
  await refuse(MESSAGES, 'PATCH');
  await button(page, 'Decline').click();
  await expect(failure).toBeVisible();
  await delay(MESSAGES, 'PATCH');
  await button(page, 'Decline').click();
  await expect(page.getByText('From your dietitian')).toHaveCount(0);
  // Sorted by id, the rows follow the order of creation and not that of the answers. The
  // invitation has no row here.
  expect(
    await backend.sql('select status, reply_text from clinic_messages where user_id = $1 order by id', [
      user.id,
    ]),
  ).toEqual([
    { status: 'acked', reply_text: null },
    { status: 'declined', reply_text: null },
    { status: 'replied', reply_text: 'Thank you' },
  ]);
});

test('who dictates a reply sees what was understood', async ({ page }) => {
  // Has to be registered before openApp, so that the class is in place when the app's own scripts
  // run.
  await page.addInitScript(() => {
    class Recognition {
      onresult: (event: object) => void = () => {};
      start() {
        // The handler is looked up when the timer fires, so it may be set after start(). No end is
        // ever reported, which is why the app still counts as listening when the reply is sent.
        setTimeout(() => this.onresult({ results: [[{ transcript: 'See you soon' }]] }), 100);
      }
      stop() {}
      abort() {}
    }
    Object.assign(window, { webkitSpeechRecognition: Recognition });
  });
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await backend.clinic(account, 'message', 'See you on Monday?');
  await openApp(page, { as: account });
  await button(page, 'Reply').click();
  await button(page, 'Speak').click();
  await expect(page.getByRole('textbox', { name: 'Reply' })).toHaveValue('See you soon');
  await expect(button(page, 'Stop listening')).toBeVisible();
  await button(page, 'Send').click();
  await expect(page.getByText('See you on Monday?')).toHaveCount(0);
});
