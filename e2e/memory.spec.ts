/*
 * Checks the page where people manage what the AI remembers about them: adding, deleting, the
 * limit of 30, failed and late saves, and the way back to the set-up. The tests fill ai_memories
 * with SQL before the page loads, act in the sheet "Add Memory", then compare the counter, the
 * list or the table. Rows whose source is 'goal' are a special case throughout, since the counter
 * leaves them out.
 */
import { expect, test, type Page } from '@playwright/test';

import { type Account, backend, loseAnswer, openApp, pressEscape } from './fixtures';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/**
 * Numbers its memories from 1 on in each call, so a count of 2 stores "Likes dish 1" and "Likes
 * dish 2". The two texts are in different languages. The tests look for the English one, as their
 * accounts use English.
 */
const remember = ({ user }: Account, count: number, source = 'ai') =>
  backend.sql(
    `insert into ai_memories (user_id, content, content_display, category, source, confidence)
     select $1, 'Likes dish ' || n, '喜欢第' || n || '道菜', 'dietary', $3, 0.8 from generate_series(1, $2) n`,
    [user.id, count, source],
  );
const newAccount = () => backend.createAccount({ onboarded: true, profile: { language: 'en' } });

/** Fills in a new memory and presses "OK". Doesn't wait for the sheet to close. */
async function confirm(page: Page, text: string, category: string) {
  await button(page, 'Add Memory').click();
  const sheet = page.getByRole('dialog', { name: 'Add Memory' });
  const field = sheet.getByPlaceholder('Enter information you want AI to remember...');
  // Waits until the sheet has taken the focus, so that this can't interfere with choosing a
  // category or typing.
  await expect(field).toBeFocused();
  await sheet.getByRole('radio', { name: category }).click();
  await field.fill(text);
  await sheet.getByRole('button', { name: 'OK' }).click();
  // The caller gets both back, because after a failed save the sheet should still be there with
  // its text.
  return { sheet, field };
}

async function add(page: Page, text: string, category: string) {
  const { sheet } = await confirm(page, text, category);
  // The sheet closes itself only after a successful save, so this is the sign that the memory was
  // accepted.
  await expect(sheet).toBeHidden();
}

test('people see what the AI remembers, add to it and delete it', async ({ page }) => {
  const account = await newAccount();
  await remember(account, 2);
  await openApp(page, { as: account, path: '/memory' });
  await expect(page.getByText('2 / 30 memories')).toBeVisible();
  await add(page, '  Runs on weekends ', 'Lifestyle');
  await expect(page.getByText('3 / 30 memories')).toBeVisible();
  await button(page, 'Lifestyle, 1').click();
  await expect(page.getByText('Runs on weekends', { exact: true })).toBeVisible();

  await button(page, 'Dietary, 2').click();
  await button(page, 'Delete: Likes dish 1').click();
  const question = page.getByRole('dialog', { name: 'Delete this memory?' });
  await expect(question.getByText('Likes dish 1')).toBeVisible();
  await question.getByRole('button', { name: 'Delete' }).click();
  await expect(button(page, 'Dietary, 1')).toBeVisible();
  const left = await backend.sql<{ content: string }>(
    `select content from ai_memories where user_id = $1 and source <> 'goal' order by id`,
    [account.user.id],
  );
  // The table shows that the spaces around the new text were removed. The page can't prove it,
  // since matching by text ignores such spaces.
  expect(left.map(({ content }) => content)).toEqual(['Likes dish 2', 'Runs on weekends']);
});

test('says when a memory was not saved, and why, and keeps its text', async ({ page }) => {
  const account = await newAccount();
  await openApp(page, { as: account, path: '/memory' });
  await expect(page.getByText('AI will learn from conversations, or you can add manually')).toBeVisible();
  await loseAnswer(page, 'rest/v1/ai_memories');
  const { sheet, field } = await confirm(page, 'Likes tea', 'Dietary');
  const notice = page.getByRole('dialog', { name: 'This memory was not saved' });
  await expect(notice.getByText('check your connection')).toBeVisible();
  // The notice replaces the general message about the network; the two must not appear together.
  await expect(page.getByText('Network connection failed')).toHaveCount(0);
  await notice.getByRole('button').click();
  await expect(notice).toBeHidden();
  await expect(field).toHaveValue('Likes tea');
  await sheet.getByRole('button', { name: 'OK' }).click();
  await expect(sheet).toBeHidden();
  // Two presses of "OK" leave one memory, not two.
  await expect(page.getByText('1 / 30 memories')).toBeVisible();

  // With the one saved above this makes 29 memories. The goal below is not counted on the page,
  // but it fills the last place: the counter says 29 / 30, and yet the next memory is refused.
  await remember(account, 28);
  await remember(account, 1, 'goal');
  await page.reload();
  await expect(page.getByText('29 / 30 memories')).toBeVisible();
  await confirm(page, 'Likes coffee', 'Dietary');
  await expect(notice.getByText('up to 30 memories')).toBeVisible();
});

test('a memory that is stored late leaves the next one alone, which is being typed', async ({ page }) => {
  const account = await newAccount();
  await openApp(page, { as: account, path: '/memory' });
  await expect(page.getByText('0 / 30 memories')).toBeVisible();
  let store = () => {};
  // Hands the promise's resolver to the test, which decides when the held requests may continue.
  // The function passed to a promise runs at once, so store is set before the route needs it.
  const stored = new Promise<void>((resolve) => (store = resolve));
  // Holds back reads of this table as well as writes. It is therefore set up only after the
  // counter has appeared.
  await page.route('**/rest/v1/ai_memories*', async (route) => {
    await stored;
    await route.continue();
  });
  const sheet = page.getByRole('dialog', { name: 'Add Memory' });
  const field = sheet.getByRole('textbox');
  await button(page, 'Add Memory').click();
  await expect(field).toBeFocused();
  await field.fill('Likes tea');
  await sheet.getByRole('button', { name: 'OK' }).click();
  // Closes the sheet while the first memory is still on its way.
  await pressEscape(page);
  await expect(sheet).toBeHidden();

  await button(page, 'Add Memory').click();
  await expect(field).toBeFocused();
  await field.fill('Likes jazz');
  // Now the first save ends. It may raise the counter, but must neither close the reopened sheet
  // nor clear what is being typed there.
  store();
  await expect(page.getByText('1 / 30 memories')).toBeVisible();
  await expect(field).toHaveValue('Likes jazz');
});

test('the goals are kept by the set-up, which can be run again from here', async ({ page }) => {
  const account = await newAccount();
  // Each line of the display text is a label and a value with a bar between them. The second value
  // contains a bar itself, so only the first bar of a line may divide it: "Kidney" and "eGFR 80 |
  // ACR 5".
  await backend.sql(
    `insert into ai_memories (user_id, content, content_display, category, source, confidence)
     values ($1, 'Active goal: type maintain', E'Goal|Maintain\nKidney|eGFR 80 | ACR 5', 'profile_goal', 'goal', 1)`,
    [account.user.id],
  );
  await openApp(page, { as: account, path: '/memory' });
  await expect(page.getByText('eGFR 80 | ACR 5')).toBeVisible();
  await expect(page.getByText('0 / 30 memories')).toBeVisible();
  await button(page, 'Goal').first().click();
  await page.getByRole('dialog', { name: 'Reset Goals' }).getByRole('button', { name: 'Reset' }).click();
  await expect(page).toHaveURL(/\/onboarding\?returning=1$/);
});
