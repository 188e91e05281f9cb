/*
 * Opens the app in a browser, sends it simulated notification events and checks what a tapped
 * reminder shows, which dose it stands for and what it must leave alone. Accounts and supplements
 * are put into the database before the app opens, and results are read back from the screen, from
 * the database and from localStorage. Tests about the time of day install a fake clock before the
 * app loads and then move it forward, so their steps build on one another and can't be reordered.
 * Where nothing is supposed to happen, they wait a second first, because a check for absence would
 * pass at once.
 */
import { expect, type Page, test } from '@playwright/test';

import { type Account, backend, createMailAccount, openApp, signIn, toured } from './fixtures';

test.use({ permissions: ['notifications', 'camera'] });

/**
 * `exact` affects string names and is ignored for a regular expression, so those patterns need
 * their own anchors. The filter drops hidden buttons, but a button that is merely covered by
 * another page still counts as visible.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const dose = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });
const checkIn = (page: Page) => button(page, 'Supplement Check');

/** Simulates that a notification arrives or that the user taps one. */
const notification = (page: Page, event: 'arrival' | 'tap', reminderType?: string, deepLink?: string) =>
  page.evaluate(
    ([name, data]) => {
      // The random identifier keeps two simulated notifications of the same type apart. The whole
      // detail is built inside the page, so only plain values cross over from the test.
      const detail = { identifier: `${Math.random()}`, title: 'Reminder', body: '', data };
      dispatchEvent(new CustomEvent(`zuruvuz:notification-${name}`, { detail }));
    },
    [event, { reminderType, deepLink }] as const,
  );

/**
 * Today at the given local time, with seconds and milliseconds at zero, so that the jumps of the
 * clock in the tests add up to exact minutes.
 */
const at = (hours: number, minutes: number) => new Date(new Date().setHours(hours, minutes, 0, 0));

/**
 * The frequency follows from the number of slots: `['morning', 'evening']` is stored as
 * twice_daily and `['night']` as daily. The first slot also becomes `time_of_day`, so the list
 * must not be empty.
 */
const give = ({ user }: Account, name: string, slots: string[]) =>
  backend.sql(
    `insert into user_supplements (user_id, name, dosage, frequency, time_slots, time_of_day, active)
     values ($1, $2, '1 pill', $3, $4, $5, true)`,
    [user.id, name, slots.length > 1 ? 'twice_daily' : 'daily', slots, slots[0]],
  );

test('a pill taken twice a day counts twice, though the app stays open from the morning on', async ({
  page,
}) => {
  // The clock has to be in place before the app loads, or the app would start with the real time.
  // 8:05 is just after the first of the three reminder times.
  await page.clock.install({ time: at(8, 5) });
  const supplement = { enabled: true, times: ['08:00', '18:00', '21:30'] };
  const account = await backend.createAccount({
    onboarded: true,
    profile: { language: 'en', reminder_settings: { supplement } },
  });
  await give(account, 'Iron', ['morning', 'evening']);
  await give(account, 'Magnesium', ['before_bed']);
  await openApp(page, { as: account });
  await expect(checkIn(page)).toBeVisible();
  await notification(page, 'tap', 'supplement');
  await dose(page, 'Iron').click();
  await expect(dose(page, 'Iron')).toBeChecked();

  // Lists the logged slots in the order of their ids. A dose that was logged twice or under
  // another slot would therefore change the list.
  const taken = async () => {
    const rows = await backend.sql<{ slot: string }>(
      'select time_slot as slot from supplement_intake_log where user_id = $1 order by id',
      [account.user.id],
    );
    return rows.map(({ slot }) => slot);
  };
  // The click returns before the row is in the database, hence the polling.
  await expect.poll(taken).toEqual(['morning']);

  // At 20:20 the card would show the night, but the reminder is about the dose of the evening.
  await page.clock.fastForward('12:15:00');
  // Iron must be off the card before the tap. Otherwise the next lines could not tell whether the
  // tap or the clock had brought it there.
  await expect(dose(page, 'Iron')).toHaveCount(0);
  await notification(page, 'tap', 'supplement');
  // The morning's tick must not carry over. The latest reminder time before 20:20 is 18:00, so the
  // box now stands for the evening dose.
  await expect(dose(page, 'Iron')).not.toBeChecked();
  await dose(page, 'Iron').click();
  await expect(dose(page, 'Iron')).toBeChecked();
  await expect.poll(taken).toEqual(['morning', 'evening']);

  // At 21:35 the card would not show bedtime yet, but the reminder is about the dose at bedtime.
  await page.clock.fastForward('01:15:00');
  // The latest reminder time is now 21:30, and Magnesium, whose one slot is before_bed, appears
  // through the tap alone.
  await expect(dose(page, 'Magnesium')).toHaveCount(0);
  await notification(page, 'tap', 'supplement');
  await expect(dose(page, 'Magnesium')).not.toBeChecked();
});

test('a dose at bedtime counts for the evening before until 5:00, and no other is offered again after midnight', async ({
  page,
}) => {
  // The jumps below lead from 23:50 to 0:04, 4:54, 5:01, 23:41 and finally 0:01, so the test
  // crosses midnight twice and the limit of 5:00 once.
  await page.clock.install({ time: at(23, 50) });
  const supplement = { enabled: true, times: ['20:00', '21:30'] };
  const account = await backend.createAccount({
    onboarded: true,
    profile: { language: 'en', reminder_settings: { supplement } },
  });
  for (const name of ['Magnesium', 'Melatonin']) await give(account, name, ['before_bed']);
  await give(account, 'Fish oil', ['night']);
  // With 5 of zinc in each supplement, the total of a day tells how many doses it counts: 5 for
  // one, 10 for two.
  await backend.sql('update user_supplements set zinc = 5 where user_id = $1', [account.user.id]);
  /** The doses of each day, with the zinc in the day's totals. */
  const days = () =>
    backend.sql<{ doses: string; zinc: number }>(
      `select string_agg(name, ', ' order by name) as doses,
         (select max(intake_zinc_current)::float from
           (select user_id, date, intake_zinc_current from daily_input union all
            select user_id, date, intake_zinc_current from daily_input_history) d
          where d.user_id = $1 and d.date = l.date) as zinc
       from supplement_intake_log l join user_supplements s on s.id = supplement_id
       where l.user_id = $1 group by l.date order by l.date`,
      [account.user.id],
    );
  await openApp(page, { as: account });
  await expect(checkIn(page)).toBeVisible();
  await notification(page, 'tap', 'supplement');
  await dose(page, 'Magnesium').click();
  // The query gives one row per date of the log, so a dose that landed on another date would show
  // up as a second row. The zinc is looked up in the current and the past days alike, and the
  // larger value wins if a date is in both.
  await expect.poll(days).toEqual([{ doses: 'Magnesium', zinc: 5 }]);

  // It is now 0:04. Melatonin still has to join Magnesium in the same row, which makes 5 + 5 = 10.
  await page.clock.fastForward('00:14:00');
  await dose(page, 'Melatonin').click();
  await expect.poll(days).toEqual([{ doses: 'Magnesium, Melatonin', zinc: 10 }]);
  await expect(dose(page, 'Magnesium')).toBeChecked();
  // A second click takes the dose back. After midnight this must still change the evening's date,
  // whose total falls from 10 to 5.
  await dose(page, 'Magnesium').click();
  await expect.poll(days).toEqual([{ doses: 'Melatonin', zinc: 5 }]);

  // The reminder of the evening is tapped shortly before 5:00.
  await page.clock.fastForward('04:50:00');
  const left = (n: number) => page.getByRole('img', { name: `${n} still to take` });
  // At 4:54 the card has moved on by itself. The tap brings the bedtime dose back, and its tick
  // shows that it is still the dose of the evening before.
  await expect(dose(page, 'Melatonin')).toHaveCount(0);
  await notification(page, 'tap', 'supplement');
  await expect(dose(page, 'Melatonin')).toBeChecked();
  await page.clock.fastForward('00:07:00');
  // At 5:01 the new day has begun, and what was taken in the night no longer counts for it. Two
  // open doses fit the two bedtime pills, of which Melatonin was ticked until now.
  await expect(left(2)).toBeVisible();
  await expect(dose(page, 'Melatonin')).toHaveCount(0);

  await page.clock.fastForward('18:40:00');
  // At 23:41 both bedtime pills are on the card again, now for the new evening and without a tick.
  for (const name of ['Magnesium', 'Melatonin']) await expect(dose(page, name)).not.toBeChecked();
  await button(page, /^Night /).click();
  await dose(page, 'Fish oil').click();
  await expect(dose(page, 'Fish oil')).toBeChecked();
  // Night was chosen only 20 minutes ago, but at 0:01 its dose must be gone all the same. Bedtime
  // doses outlast midnight, those of other slots do not.
  await page.clock.fastForward('00:20:00');
  await expect(dose(page, 'Fish oil')).toHaveCount(0);
});

/**
 * The keys are the meals as the log button names them, the values the full names of the marks on
 * the meal ruler.
 */
const MEALS = {
  Breakfast: 'Breakfast 5AM-10AM',
  Dinner: 'Dinner 5PM-9PM',
  'Late Night': 'Late Night 9PM-5AM',
};
/**
 * Each key serves three times: as the start of a mark's name, as the name of a pill and, in lower
 * case, as the slot in the database. The values are how the names of the marks end.
 */
const SLOTS = { Morning: '6-9AM', Noon: '11AM-1PM', Evening: '6-8PM', Night: '8-10PM' };

test('home’s cards follow the clock, also overnight, and keep for an hour what was chosen', async ({
  page,
}) => {
  // The times checked are 19:30, 20:30, 21:20, 21:31 and, on the next morning, 7:31.
  await page.clock.install({ time: at(19, 30) });
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // One pill per slot, so the pill on the card tells which slot is shown.
  for (const name of Object.keys(SLOTS)) await give(account, `${name} pill`, [name.toLowerCase()]);
  await openApp(page, { as: account });
  await button(page, 'Quick Log').click();
  await checkIn(page).click();
  const shows = async (meal: keyof typeof MEALS, pill: keyof typeof SLOTS) => {
    await expect(button(page, `Log · Meal · ${meal}`)).toBeVisible();
    // This expectation needs exactly one checkbox on the page, so it also fails if pills of two
    // slots are shown together.
    await expect(page.getByRole('checkbox')).toHaveAccessibleName(`${pill} pill`);
    // Each ruler is centred on what its card shows.
    const middle = page.viewportSize()!.width / 2;
    for (const mark of [MEALS[meal], new RegExp(`^${pill} .*${SLOTS[pill]}$`)]) {
      // Measured repeatedly, because the ruler may still be moving. While the mark has no box the
      // result is null, which never equals the middle.
      const place = async () => {
        const box = await button(page, mark).boundingBox();
        return box && Math.round(box.x + box.width / 2);
      };
      await expect.poll(place).toBe(middle);
    }
  };
  await shows('Dinner', 'Evening');
  await page.clock.fastForward('01:00:00');
  await shows('Dinner', 'Night');

  // Noon is chosen at 20:30. After 50 minutes it is still shown, although the meal card has gone
  // on to Late Night at 21:00. After 61 minutes the clock decides again and shows Night.
  await button(page, /^Noon /).click();
  await page.clock.fastForward('00:50:00');
  await shows('Late Night', 'Noon');
  await page.clock.fastForward('00:11:00');
  await shows('Late Night', 'Night');
  // Home is left for the night, so it has to catch up with ten hours when it is opened again at
  // 7:31.
  await page.getByRole('tab', { name: 'Track' }).click();
  await page.clock.fastForward('10:00:00');
  await page.getByRole('tab', { name: 'Home' }).click();
  await shows('Breakfast', 'Morning');
});

const scheduled = (page: Page) =>
  page.evaluate(() => {
    const list: { title: string }[] = JSON.parse(localStorage.getItem('scheduled_notifications') ?? '[]');
    return list.map(({ title }) => title);
  });
const inbox = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('app_notifications_v1') ?? '[]').length as number);

test('a phone that is signed out by a computer goes on reminding, but nobody else', async ({
  page,
  browser,
}) => {
  const meals = { lunch: { enabled: true, time: '12:30' } };
  const [anna, ben] = [await createMailAccount(), await createMailAccount()];
  await backend.sql(`update profiles set reminder_settings = $2 where id = $1`, [anna.user.id, { meals }]);
  // The keys cover both accounts, because Anna and Ben use this browser one after the other.
  const localKeys = { ...toured(anna, ben), onboarding_seen: '1' };
  await openApp(page, { as: null, path: '/login', localKeys });
  await signIn(page, anna);
  const lunch = ['🍱 Lunch Time'];
  await expect.poll(() => scheduled(page)).toEqual(lunch);

  // Expects Anna to be signed in on the phone. It returns once the phone has been sent to the
  // login page, which can take a while, and closes the computer's page so that the next call
  // starts afresh.
  const signInElsewhere = async () => {
    const computer = await browser.newPage();
    await openApp(computer, { as: null, path: '/login', localKeys });
    await signIn(computer, anna);
    await expect(page).toHaveURL(/\/login$/, { timeout: 30_000 });
    await computer.close();
  };
  await signInElsewhere();
  // The reload shows that the reminders outlast a fresh start of the app and not just the moment
  // of signing out.
  await page.reload();
  await expect(button(page, 'Log In')).toBeVisible();
  await notification(page, 'arrival', 'meal');
  await notification(page, 'tap', 'supplement');
  await notification(page, 'tap', 'water');
  await page.waitForTimeout(1000);
  // Nobody is signed in, so the lunch reminder stays planned while the inbox must not show any of
  // the three notifications yet.
  expect([await scheduled(page), await inbox(page)]).toEqual([lunch, 0]);

  // When the same user signs in again, the inbox has the missed notifications, and the tapped reminders open.
  await signIn(page, anna);
  // Both taps were kept. Water opens its own page on top, and going back reveals home with the
  // card of the supplement reminder open.
  await expect(page).toHaveURL(/\/water$/);
  await page.goBack();
  await expect(checkIn(page)).toHaveAttribute('aria-expanded', 'true');
  // One arrival and two taps make three entries.
  await expect.poll(() => inbox(page)).toBe(3);
  await expect.poll(() => scheduled(page)).toEqual(lunch);
  await signInElsewhere();
  // These two belong to Anna's time on the phone. Ben signs in next and must get neither the
  // entries nor the effect of the tap.
  await notification(page, 'arrival', 'meal');
  await notification(page, 'tap', 'meal');
  await signIn(page, ben);
  await expect(button(page, 'Quick Log')).toBeVisible();
  await expect.poll(() => scheduled(page)).toEqual([]);
  await page.waitForTimeout(1000);
  expect(await inbox(page)).toBe(0);
  // A tapped meal reminder would have opened Quick Log, so a closed one shows that Anna's tap was
  // dropped.
  await expect(button(page, 'Quick Log')).toHaveAttribute('aria-expanded', 'false');
});

/**
 * A reply as text with a fenced JSON block, from which the app is to offer a meal to record.
 */
const rice = `Rice.\n\n\`\`\`json\n${JSON.stringify({ name: 'Rice', portion: '350 g', calories: 472 })}\n\`\`\``;
const plan = { serving_size: '1 drop', frequency: 'daily', take_with_meal: false, time_slots: ['noon'] };
const label = JSON.stringify({
  name: 'Sun Drops',
  pill_label_serving: '1 drop',
  product_recommended: plan,
  ai_recommended: plan,
  per_dose: { vitamin_d3: '1000 IU' },
});

/**
 * Work that would be lost if its page were closed. `begin` starts it, `kept` is a button that shows that it is still
 * there, and `leave` are the buttons that lead home in the end.
 */
const unstored: Record<
  string,
  { begin(page: Page, user: string): Promise<void>; kept: string | RegExp; leave: string[] }
> = {
  'a meal on offer in Ravo': {
    async begin(page, user) {
      await page.getByRole('tab', { name: 'Ravo' }).click();
      // The reply is prepared before the message is sent, since the app asks for it as soon as
      // Enter is pressed.
      await backend.scriptAi({ user, mode: 'voice', reply: rice });
      await button(page, 'Type a message').click();
      await page.getByRole('textbox', { name: 'Type a message' }).fill('I had rice for lunch');
      await page.keyboard.press('Enter');
    },
    kept: 'Record',
    leave: ['Close', 'Keep'],
  },
  'the card of a photo in Ravo': {
    async begin(page) {
      await page.getByRole('tab', { name: 'Ravo' }).click();
      await button(page, 'Log Meal').click();
      await button(page, 'Quick Food Scan').click();
    },
    kept: 'Record Meal',
    // The buttons close the card, the camera and Ravo.
    leave: ['Close', 'Close', 'Close'],
  },
  'a run': {
    async begin(page) {
      await page.goto('/jogging');
      await button(page, 'GO, Tap to start').click();
    },
    kept: /Tap to pause$/,
    leave: ['Back'],
  },
  'a scanned label': {
    async begin(page, user) {
      await page.goto('/supplements');
      await backend.scriptAi({ user, mode: 'supplement_scan', reply: label });
      await button(page, 'Scan to Add Supplement').click();
      await button(page, 'Take photo').click();
    },
    kept: 'Use This',
    leave: ['Use This', 'Back'],
  },
};

// The loop registers one test per entry, and the key becomes part of its title. A new kind of
// unstored work needs just another entry.
for (const [what, { begin, kept, leave }] of Object.entries(unstored)) {
  test(`a tapped reminder does not throw away ${what}, and home shows its card later`, async ({ page }) => {
    const localKeys = { ravo_muted: 'true', photo_ai_consent_v1: 'true', jogging_wizard_v1: '1' };
    const { user } = await openApp(page, { localKeys });
    await begin(page, user.id);
    await expect(button(page, kept)).toBeVisible({ timeout: 20_000 });
    await notification(page, 'tap', 'supplement');
    await notification(page, 'tap', 'evaluation');
    // Gives a tap that is wrongly obeyed the time to close the page, so that the next check would
    // notice.
    await page.waitForTimeout(1000);
    await expect(button(page, kept)).toBeVisible();
    for (const name of leave) {
      // Pages lie on top of one another and may have buttons of the same name. The last one in the
      // document is taken as the topmost.
      await button(page, name).last().click();
      // The page that closes may still cover the next button of the same name.
      await page.waitForTimeout(500);
    }
    // The supplement reminder that was held back takes effect once home is reached.
    await expect(checkIn(page)).toHaveAttribute('aria-expanded', 'true');

    // The next reminder is not held back any more.
    await button(page, 'Manage supplements').click();
    await expect(page).toHaveURL(/\/supplements$/);
    // Nothing unstored is open now, so this tap has to lead away from the supplements page at
    // once.
    await notification(page, 'tap', 'meal');
    await expect(button(page, 'Quick Log')).toHaveAttribute('aria-expanded', 'true');
  });
}

test('a link to Track waits for the end of a run, above which a reminder of water opens', async ({
  page,
}) => {
  await openApp(page, { localKeys: { jogging_wizard_v1: '1' } });
  // The run ignores the user, so an empty string will do here.
  await unstored['a run'].begin(page, '');
  const run = button(page, /Tap to pause$/);
  await expect(run).toBeVisible({ timeout: 20_000 });
  await notification(page, 'tap', undefined, 'zuruvuz://track');
  // The link came first but has to wait, whereas the water page may open at once because it goes
  // on top of the run and does not end it.
  await notification(page, 'tap', 'water');
  await expect(page).toHaveURL(/\/water$/);
  await page.goBack();
  await expect(run).toBeVisible();
  // Leaving the run releases the link, which selects Track instead of Home.
  await button(page, 'Back').click();
  const track = page.getByRole('tab', { name: 'Track', exact: true });
  await expect(track).toHaveAttribute('aria-selected', 'true');
});
