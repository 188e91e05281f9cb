/*
 * Checks that the app can be used with the keyboard alone and that the focus is where the next
 * step needs it. The press helper walks there with Tab like a person would, so a control that
 * cannot be reached fails the test. After an action the tests ask for the focused element, because
 * a dialog or row that disappears would otherwise leave the keyboard without a place. They cover
 * signing in, logging and deleting, time wheels, hidden tabs, groups of choices and the set-up.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { backend, createMailAccount, openApp, PASSWORD, toured } from './fixtures';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const link = (page: Page, name: string) => page.getByRole('link', { name });

/** Moves the focus to the control with the Tab key, and then presses a key on it. */
async function press(page: Page, control: Locator, key = 'Enter'): Promise<void> {
  // A control that is still loading would not be found by the walk, and the 80 stops could be used
  // up before it appears.
  await expect(control).toBeVisible();
  // The focus is checked before each Tab, so a control that has it already gets the key without
  // any move. The limit ends the walk when the focus goes round without meeting the control.
  for (let stops = 0; stops < 80; stops++) {
    if (await control.evaluate((element) => element === document.activeElement)) {
      return page.keyboard.press(key);
    }
    await page.keyboard.press('Tab');
  }
  throw new Error(`The keyboard does not reach ${control}`);
}

test('the keyboard alone signs in, logs a drink and a meal, and deletes them', async ({ page }) => {
  test.slow();
  const account = await createMailAccount();
  await openApp(page, { as: null, path: '/login', localKeys: toured(account) });
  // End does nothing to an empty field, so here the helper serves just to bring the focus into it
  // for typing.
  await press(page, page.getByRole('textbox', { name: 'Email', exact: true }), 'End');
  await page.keyboard.type(account.user.email ?? '');
  await press(page, page.getByRole('textbox', { name: 'Password', exact: true }), 'End');
  await page.keyboard.type(PASSWORD);
  await page.keyboard.press('Enter');

  await press(page, button(page, /^Quick Log$/));
  await press(page, page.getByRole('tab', { name: 'Water' }), 'Space');
  const log = button(page, 'Log · Water · 250 ml');
  await press(page, log);
  await expect(page.getByRole('status').getByText(/250 ml/)).toBeVisible();
  // The button keeps the focus after logging, so the walk goes on from there and not from the top
  // of the page.
  await expect(log).toBeFocused();

  await press(page, button(page, 'Log Meal'));
  await press(page, button(page, 'Agree & Continue'));
  await press(page, button(page, 'Describe by typing'));
  await expect(page.getByRole('textbox', { name: 'Describe your meal' })).toBeFocused();
  await page.keyboard.type('Two eggs and a slice of bread');
  await page.keyboard.press('Enter');
  // The meal is analysed first, which may take a while. The focus then moves from the text field
  // to the result.
  await expect(button(page, /^Egg and bread, .* 223 kcal/)).toBeFocused({ timeout: 20_000 });
  await press(page, button(page, '+15%'));
  const region = page.getByRole('status');
  // 15% more than 223 kcal is 256.45, shown as 256. It is looked for in the status region, so that
  // the change is also announced to a screen reader.
  await expect(region.getByRole('button', { name: /256 kcal/ })).toBeVisible();
  await press(page, button(page, 'Record Meal'));
  await expect(region.getByRole('heading', { name: 'Select Meal Type' })).toBeVisible();
  await press(page, button(page, 'Lunch'));
  await expect(region.getByText('Recorded')).toBeVisible();
  await press(page, button(page, 'Done'));
  // When the meal is done, the focus returns to the button that started it.
  await expect(button(page, 'Log Meal')).toBeFocused();

  await press(page, link(page, 'Manage Diet'));
  await press(page, button(page, 'Delete: Egg and bread'));
  await press(page, page.getByRole('dialog').getByRole('button', { name: 'Delete' }));
  // The deleted row had the focus, so it must pass to the entry that remains.
  await expect(page.getByRole('img', { name: /^Water, 250ml/ })).toBeFocused();
  await expect(button(page, /Egg and bread/)).toHaveCount(0);

  await press(page, button(page, 'Delete: Water, 250ml'));
  await press(page, page.getByRole('dialog').getByRole('button', { name: 'Delete' }));
  await expect(page.getByText('No meals recorded today')).toBeVisible();
});

test('the wheels of a reminder open under the keyboard, and give the focus back', async ({ page }) => {
  await openApp(page);
  await press(page, link(page, 'Notifications'));
  await press(page, page.getByRole('switch', { name: 'Water Reminder' }), 'Space');
  await press(page, button(page, /^Time Window/));
  await press(page, button(page, 'Water Start Time, 08:00'));
  // Opening the wheels must bring the focus to the hour, as the arrow key below goes to whatever
  // is focused.
  await expect(page.getByRole('spinbutton', { name: 'Hour' })).toBeFocused();
  // One step down turns 08 into 09. Shift+Tab then goes back to the control before the hour, and
  // Enter on it closes the wheels with the new time.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(button(page, 'Water Start Time, 09:00')).toBeFocused();
});

test('the tabs behind the one in front take no focus', async ({ page }) => {
  await openApp(page);
  // Each tab is visited and awaited before the next, so its button exists in the page by the time
  // it is looked for behind Profile.
  await expect(button(page, /^Quick Log$/)).toBeVisible();
  await page.getByRole('tab', { name: 'Track' }).click();
  await expect(button(page, 'Choose a day')).toBeVisible();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await expect(button(page, 'Log Out')).toBeVisible();
  for (const name of [/^Quick Log$/, 'Choose a day']) {
    const hidden = page.getByRole('button', { name, includeHidden: true });
    // Asks for the focus directly, without Tab. Even so, a button of a tab in the background must
    // refuse it.
    await hidden.focus();
    await expect(hidden).not.toBeFocused();
  }
});

test('the way past the hours of the day leaves the chosen one as it is', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // The supplement is due at noon, so its checkbox belongs to the group that the clock below makes
  // current.
  await backend.sql(
    `insert into user_supplements (user_id, name, frequency, time_slots, time_of_day, active)
     values ($1, 'Zinc', 'daily', '{noon}', 'noon', true)`,
    [account.user.id],
  );
  // At 12:30 noon is the current part of the day, whenever the test runs.
  await page.clock.install({ time: new Date(new Date().setHours(12, 30)) });
  await openApp(page, { as: account });
  await press(page, button(page, /^Supplement Check$/));
  // Tab is the key that is pressed on Noon itself. It must leave the group in one step, without
  // choosing another time, and land on the dose of noon.
  await press(page, button(page, /^Noon/), 'Tab');
  const dose = page.getByRole('checkbox', { name: 'Zinc' });
  await expect(dose).toBeFocused();
  await page.keyboard.press('Space');
  await expect(dose).toBeChecked();
});

test('each question of the set-up comes with the focus on its title', async ({ page }) => {
  await openApp(page, { as: { onboarded: false }, path: '/onboarding' });
  await press(page, page.getByRole('checkbox', { name: /Terms of Use/ }), 'Space');
  await press(page, page.getByRole('checkbox', { name: /Privacy Policy/ }), 'Space');
  await press(page, button(page, 'Agree & Continue'));
  // The focus on the title lets a screen reader read out the new question, and the next Tab starts
  // from there.
  await expect(page.getByRole('heading', { name: "What's your gender?" })).toBeFocused();
  await press(page, page.getByRole('radio', { name: 'Male', exact: true }), 'Space');
  await press(page, button(page, 'Continue'));
  await expect(page.getByRole('heading', { name: "What's your primary goal?" })).toBeFocused();
});
