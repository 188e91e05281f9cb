import { type BrowserContext, expect, type Page, test } from '@playwright/test';

import { backend, openApp } from './fixtures';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** The time in so many minutes from now, as "HH:MM". */
const inMinutes = (minutes: number) =>
  new Date(Date.now() + minutes * 60_000).toTimeString().slice(0, 'HH:MM'.length);

/** Collects the titles of the notifications that any tab shows. */
async function hearing(context: BrowserContext): Promise<string[]> {
  // This array lives in the test process and is returned before anything has rung, so a test that
  // holds it sees later titles appear.
  const rung: string[] = [];
  await context.exposeFunction('ring', (title: string) => void rung.push(title));
  // An init script runs before the page's own scripts, in new tabs and after navigation too, so
  // the app finds the replaced class from its start.
  await context.addInitScript(() => {
    class Banner {
      static permission = 'granted';
      constructor(title: string) {
        (window as unknown as { ring(title: string): void }).ring(title);
      }
    }
    Object.assign(window, { Notification: Banner });
  });
  return rung;
}

test('each reminder rings in one of two tabs, and in none after the other has switched it off', async ({
  page,
  context,
}) => {
  test.slow();
  const rung = await hearing(context);
  await context.clock.install();
  // Seconds are cut off: at 14:00:40 the times are 14:10 and 14:30. The jump of 12 minutes below
  // passes only the first, and the further 30 minutes pass the second.
  const water = { enabled: true, mode: 'times', times: [inMinutes(10), inMinutes(30)] };
  await openApp(page, { as: { profile: { reminder_settings: { water } } } });
  const scheduled = (tab: Page) =>
    tab.evaluate(() => {
      const list: { identifier: string }[] = JSON.parse(
        localStorage.getItem('scheduled_notifications') ?? '[]',
      );
      return list.map(({ identifier }) => identifier);
    });
  await expect.poll(() => scheduled(page), { timeout: 30_000 }).toHaveLength(2);
  const [first] = await scheduled(page);

  const other = await context.newPage();
  await other.goto('/');
  // Each tab schedules all reminders anew when it has started.
  const isNew = async () => {
    const now = await scheduled(other);
    // The length alone would not do, as the list left by the first tab also has two entries. Only
    // a missing old identifier shows that this tab has written its own.
    return now.length === 2 && !now.includes(first);
  };
  await expect.poll(isNew, { timeout: 30_000 }).toBe(true);
  await context.clock.fastForward('12:00');
  // The poll ends at the first match, so a second ring that came a little later is caught by the
  // length check further down.
  await expect.poll(() => rung).toEqual(['💧 Time to Drink']);
  await expect(button(other, 'Notifications, 1 unread')).toBeVisible();

  await other.goto('/reminder-settings');
  const reminder = other.getByRole('switch', { name: 'Water Reminder' });
  await expect(reminder).toBeChecked();
  await reminder.click();
  // Local storage is common to both tabs, so the first one can read the effect of a switch turned
  // in the other.
  await expect.poll(() => scheduled(page)).toEqual([]);
  await context.clock.fastForward('30:00');
  // A late reminder would appear within this second.
  await page.waitForTimeout(1000);
  expect(rung).toHaveLength(1);

  // The tab that showed the reminders is closed, and the other one takes over.
  await page.close();
  await reminder.click();
  await expect.poll(() => scheduled(other)).toHaveLength(2);
  // A whole day brings each of the two times once, so the count goes from 1 to 3.
  await context.clock.fastForward('24:00:00');
  await expect.poll(() => rung).toHaveLength(3);
});

test('a reply to the clinic is added to that of the other tab, and refused once it is too late', async ({
  page,
  context,
}) => {
  test.slow();
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const { id } = account.user;
  await backend.clinic(account, 'message', 'How was lunch?');
  await openApp(page, { as: account });
  const other = await context.newPage();
  await other.goto('/');
  const write = async (tab: Page, text: string) => {
    await button(tab, 'Reply').click({ timeout: 30_000 });
    await tab.getByRole('textbox', { name: 'Reply' }).fill(text);
  };
  const replies = async () =>
    (
      await backend.sql<{ reply_text: string }>(
        'select reply_text from clinic_messages where user_id = $1 order by id',
        [id],
      )
    ).map(({ reply_text }) => reply_text);

  await write(page, 'Light');
  await write(other, 'And late');
  for (const tab of [page, other]) {
    await button(tab, 'Send').click();
    await expect(tab.getByText('How was lunch?')).toHaveCount(0);
  }
  expect(await replies()).toEqual(['Light\n[More] And late']);

  await backend.clinic(account, 'message', 'And dinner?');
  // With the message an hour old, the first reply is still accepted, but a second is refused
  // instead of being appended as above.
  await backend.sql(
    `update clinic_messages set created_at = now() - interval '1 hour' where user_id = $1 and body = 'And dinner?'`,
    [id],
  );
  for (const tab of [page, other]) {
    // The tabs are not reloaded, so this event gives the app its sign to look for the new message.
    await tab.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await write(tab, tab === page ? 'Soup' : 'Bread');
  }
  await button(page, 'Send').click();
  await expect(page.getByText('And dinner?')).toHaveCount(0);
  await button(other, 'Send').click();
  await expect(other.getByText(/^You have already replied to this message/)).toBeVisible();
  // The refused text stays in the field, so the user does not lose it.
  await expect(other.getByRole('textbox', { name: 'Reply' })).toHaveValue('Bread');
  await button(other, 'Close').click();
  await expect(other.getByText('And dinner?')).toHaveCount(0);
  expect(await replies()).toEqual(['Light\n[More] And late', 'Soup']);
});
