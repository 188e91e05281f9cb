/*
 * Checks the inbox behind the bell, for reminders that arrive in the open app and for messages
 * that a clinic has sent. Reminders are simulated by a browser event and then swiped, selected and
 * deleted, and the unread count and the group's size tell what each gesture did. The clinic test
 * goes through a failed opening, a reply and an addition that comes too late, with a faked clock
 * to get past the time limit.
 */
import { expect, type Page, test } from '@playwright/test';

import { backend, openApp } from './fixtures';

/**
 * With no count, or with 0, this looks for the plain name. As the name is exact, a bell that still
 * has unread notifications is not found then.
 */
const bell = (page: Page, unread?: number) =>
  page.getByRole('button', {
    name: unread ? `Notifications, ${unread} unread` : 'Notifications',
    exact: true,
  });

/** Simulates a reminder that arrives while the app is open. */
const ring = (page: Page, identifier: string, title: string) =>
  page.evaluate((detail) => dispatchEvent(new CustomEvent('zuruvuz:notification-arrival', { detail })), {
    identifier,
    title,
    body: 'Now',
    data: { reminderType: 'water' },
  });

/**
 * Drags the row sideways by so many pixels, to the right if positive and to the left if negative.
 * The text is used as a pattern, so special characters in it would need escaping.
 */
async function swipe(page: Page, text: string, by: number): Promise<void> {
  const box = await page.getByRole('button', { name: new RegExp(text) }).boundingBox();
  if (!box) throw new Error(`${text} is not there`);
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // The steps give the page a series of moves, as a finger would, instead of a single jump to the
  // end.
  await page.mouse.move(x + by, y, { steps: 8 });
  await page.mouse.up();
}

test('what rang waits behind the bell, to be read, selected and thrown away', async ({ page }) => {
  await openApp(page);
  await expect(bell(page)).toBeVisible();
  for (const title of ['First', 'Second', 'Third']) await ring(page, title, title);
  await bell(page, 3).click();
  await page.getByRole('button', { name: /^Water, 3/ }).click();

  // To the right marks as read: the group keeps its 3 notifications, but 2 are unread.
  await swipe(page, 'First', 130);
  await expect(page.getByRole('button', { name: /^Water, 3, 2 unread/ })).toBeVisible();
  // To the left deletes: "Second" goes, and the group is left with 2.
  await swipe(page, 'Second', -130);
  await expect(page.getByText('Second')).toHaveCount(0);
  // The release of the mouse must not open the row beneath it.
  await expect(page.getByRole('button', { name: /^Water, 2/ })).toBeVisible();

  // "Select All" also selects the notifications of a closed group.
  await page.getByRole('button', { name: /^Water, 2/ }).click();
  await page.getByRole('button', { name: 'Select', exact: true }).click();
  await page.getByRole('button', { name: 'Select All' }).click();
  // The number in the label shows that both remaining notifications were selected although their
  // group had been closed. A second Delete then confirms.
  await page.getByRole('button', { name: 'Delete(2)' }).click();
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await expect(page.getByText('No notifications yet.')).toBeVisible();
});

test('a message of the clinic opens from the inbox, or says that it could not', async ({ page }) => {
  test.slow();
  // The clock has to be in place before the app opens, so that the time of the reply and the later
  // jump are measured by the same clock.
  await page.clock.install();
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await backend.clinic(account, 'message', 'How was your lunch?', { sender: 'Lin' });
  await openApp(page, { as: account });
  await page.getByRole('button', { name: 'Got it, thanks' }).click();
  await expect(page.getByText('How was your lunch?')).toHaveCount(0);

  const open = async () => {
    await bell(page).click();
    await page.getByRole('button', { name: /Message from Lin/ }).click();
  };
  // The failure is meant for the first opening alone: the same steps follow once more without any
  // change, and then the message must open.
  await backend.addFault({ user: account.user.id, path: 'reply_text', method: 'GET', status: 500 });
  await open();
  await expect(page.getByText('This message could not be opened.')).toBeVisible();
  await open();
  await page.getByRole('button', { name: 'Reply' }).click();
  await expect(page.getByRole('textbox', { name: 'Reply' })).toBeFocused();
  await page.keyboard.type('Very good');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText(/^You replied/)).toBeVisible();
  await page.getByRole('button', { name: 'Add to reply' }).click();
  await page.keyboard.type('And light');
  // 31 minutes exceed the 30 that are allowed for additions. The text was typed in time but not
  // sent, and it must stay in the box, so nobody loses what they wrote.
  await page.clock.fastForward('31:00');
  await expect(page.getByText(/^⏱ Additions are only allowed within 30 min/)).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Reply' })).toHaveValue('And light');
});
