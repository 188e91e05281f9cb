/*
 * Drives the review card on the home page in a real browser, from the first unprompted request to
 * failures, a used-up allowance and a changed set-up. The tests that depend on a certain answer
 * queue it with `backend.scriptAi` before the app asks for it, and the answers are tied to the id
 * of an account made for that test. The page is then compared with the requests that `watch` has
 * collected, so a test can tell a review that was kept from one that was generated again. Since
 * the card lies further down the page, its heading is scrolled to before the card is checked.
 */
import { expect, test, type Page } from '@playwright/test';

import { STEP } from '@/lib/onboarding/steps';

import { homeOf, openCard } from './day';
import { backend, createMailAccount, openApp, scrollTo, signIn, toured } from './fixtures';

const title = (page: Page) => page.getByRole('heading', { name: "Today's Diet Review" });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Collects the page's requests for a review, and those that store a review in the conversation. */
function watch(page: Page) {
  // The caller gets these two arrays themselves and not copies, so their lengths go on growing
  // after `watch` has returned. That is why tests can poll them.
  const evaluations: { forceRefresh: boolean; mealLog?: string; nutrition: { calories: object } }[] = [];
  const kept: string[] = [];
  // Events from before this call are lost, so `watch` has to run before the app is opened. A
  // request counts as soon as it is sent, even if it later fails.
  page.on('request', (request) => {
    // The browser may send an OPTIONS request to the same address first, which would otherwise
    // count as a second review.
    if (request.method() !== 'POST') return;
    if (request.url().includes('/functions/v1/daily-evaluation')) evaluations.push(request.postDataJSON());
    // Storing is recognised by the question in the body, whatever the address. A request without a
    // body gives null here, hence the `?.`.
    if (request.postData()?.includes('Evaluate my nutrition today')) kept.push(request.url());
  });
  return { evaluations, kept };
}

test('the review of the day writes itself, follows a logged meal, and is there again after a restart', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const script = { user: account.user.id, mode: 'evaluation', chunkMs: 2500 };
  // The pieces break inside the title and inside the sentence: first "A slow ", then the title "A
  // slow start" with a body of "Have ", then "Have some breakfast." The long pause between them
  // leaves time to see each state.
  await backend.scriptAi({ ...script, chunks: ['A slow ', 'start\n\nHave ', 'some breakfast.'] });
  const { evaluations, kept } = watch(page);
  // The request for the review waits until the test has seen the card.
  let answer = () => {};
  // The function given to a Promise runs at once, so `answer` already releases the request before
  // the page is opened. Later requests find the promise settled and pass without waiting.
  const seen = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/functions/v1/daily-evaluation', async (route) => {
    await seen;
    await route.continue();
  });
  await openApp(page, { as: account, localKeys: { center_tab_mode: 'camera', photo_ai_consent_v1: 'true' } });
  await scrollTo(title(page));
  await expect(page.getByText('Generating your evaluation')).toBeVisible();
  answer();
  await expect(page.getByText('A slow start')).toBeVisible();
  // The pattern ends after "Have", so it matches the half-written sentence but not the finished
  // one. This shows that text appears while it is still arriving.
  await expect(page.getByText(/^Have\s*$/).first()).toBeVisible();
  await expect(page.getByText('Have some breakfast.').first()).toBeVisible();
  await expect(button(page, 'Read this aloud')).toBeVisible();
  await expect.poll(() => kept.length).toBe(1);

  // Coming back to the card must neither ask for a review again nor store the same one twice.
  for (let i = 0; i < 5; i++) {
    await tab(page, 'Learn').click();
    await tab(page, 'Home').click();
  }
  // That nothing is sent cannot be polled for, so a surplus request gets half a second to show up.
  await page.waitForTimeout(500);
  expect([evaluations.length, kept.length]).toEqual([1, 1]);

  // The later `chunkMs` replaces the 2500 from `script`. This answer is meant for the request that
  // the logged meal causes.
  await backend.scriptAi({ ...script, chunkMs: 25, reply: 'Well begun\n\nA good breakfast.' });
  await tab(page, 'Quick Scan').click();
  await button(page, 'Describe by typing').click();
  await page.getByPlaceholder('Type your content here...').fill('two eggs and a glass of milk');
  await button(page, 'Send').click();
  await button(page, 'Record Meal').click();
  await button(page, 'Breakfast').click();
  await button(page, 'Done').click();
  await expect.poll(() => evaluations.length).toBe(2);
  // The test does not fix the calories itself, so the stored row supplies the expected values. It
  // is the sole meal of a new account, which makes its calories the total of the day.
  const [meal] = await backend.sql<{ calories: number; food_name: string }>(
    'select calories::float, food_name from meal_records where user_id = $1',
    [account.user.id],
  );
  expect(evaluations[1]).toMatchObject({
    forceRefresh: true,
    nutrition: { calories: { current: meal.calories } },
    mealLog: expect.stringContaining(meal.food_name),
  });
  await scrollTo(title(page));
  await expect(page.getByText('Well begun')).toBeVisible();
  // Storing must have begun before the next step cuts off the requests, or this review would never
  // be sent to the conversation.
  await expect.poll(() => kept.length).toBe(2);

  // All requests fail now, except those for the user and the profile, without which the app does not open.
  await page.route(/\/v1\/(?!user|profiles)/, (route) => route.abort());
  // Playwright asks the handler registered last first, so requests for a review are now aborted
  // before the earlier handler sees them. The text after the reload therefore cannot be a newly
  // generated one.
  await page.reload();
  await scrollTo(title(page));
  await expect(page.getByText('Well begun')).toBeVisible();
  await expect(page.getByText('A good breakfast.')).toBeVisible();
});

test('a review that failed can be asked for again, and leads to Ravo', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const script = { user: account.user.id, mode: 'evaluation' };
  // The answers are used in order: the request the app sends by itself gets the 500, the one from
  // the button gets the text.
  await backend.scriptAi({ ...script, status: 500 });
  await backend.scriptAi({ ...script, reply: 'Balanced\n\nKeep going.' });
  await openApp(page, { as: account });
  await scrollTo(title(page));
  await expect(page.getByText("Couldn't generate the review. Tap the button below to retry.")).toBeVisible();
  await button(page, 'Get Review').click();
  await expect(page.getByText('Balanced')).toBeVisible();
  await button(page, 'Discuss this deeper with Ravo').click();
  await expect(page).toHaveURL(/\/ravo$/);
});

test('a used-up allowance leaves the last review, or says that there is none before tomorrow', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const script = { user: account.user.id, mode: 'evaluation' };
  await backend.scriptAi({ ...script, reply: 'Balanced\n\nKeep going.' });
  await backend.scriptAi({ ...script, quota: true });
  const { evaluations } = watch(page);
  await openApp(page, { as: account });
  await scrollTo(title(page));
  await expect(page.getByText('Balanced')).toBeVisible();

  // These `tab` and `button` hide the helpers of the same names above, and take their labels from
  // `t`.
  const { t, tab, button, drinkWater, drinkLatte } = homeOf(page, 'en', () => account.user.id);
  await tab(t.tabHome).click();
  await openCard(button(t.quickRecordTitle));
  await drinkWater(1);
  // The glass of water causes the second request, which meets the used-up allowance. The review
  // from the first one has to stay.
  await expect.poll(() => evaluations.length).toBe(2);
  await scrollTo(title(page));
  await expect(page.getByText('Balanced')).toBeVisible();

  await tab(t.tabHome).click();
  await drinkLatte();
  await scrollTo(title(page));
  await expect(page.getByText(/^You have used up today's reviews/)).toBeVisible();
  await expect(button(t.getEvaluation)).toHaveCount(0);
  // After the refusal the latte causes no third request, and the card offers no button that could
  // send one.
  expect(evaluations).toHaveLength(2);
});

test('after a new illness the review from before never comes back, on no phone', async ({
  page,
  browser,
}) => {
  test.setTimeout(80_000);
  const account = await createMailAccount();
  const { id } = account.user;
  // An unfinished set-up with the new illness already entered. Stored under the id of this
  // account, it is what "Resume Last Session" picks up below.
  const draft = {
    step: STEP.preview,
    goalMode: 'maintain',
    healthConditions: ['kidney_disease'],
    ckdEgfr: 12,
  };
  await backend.scriptAi({ user: id, mode: 'evaluation', reply: 'Thirsty\n\nA glass of water every hour.' });
  let isUp = true;
  // `isUp` is read anew at each request, so changing the variable is enough to cut the review off
  // later.
  await page.route('**/functions/v1/daily-evaluation', (route) => (isUp ? route.continue() : route.abort()));
  await openApp(page, { as: account, localKeys: { [`onboarding_draft_v2::${id}`]: JSON.stringify(draft) } });
  const { t, tab, button: press } = homeOf(page, 'en', () => id);
  const old = (on: Page) => on.getByText('Thirsty');
  await scrollTo(title(page));
  await expect(old(page)).toBeVisible();

  // From here no new review can take the place of the old one on this page. If the old text showed
  // up, it would have to come from a kept copy.
  isUp = false;
  await tab(t.tabHome).click();
  await press(/^Goal: /).click();
  await page.getByRole('dialog', { name: 'Reset Goals' }).getByRole('button', { name: 'Reset' }).click();
  for (const name of [
    'Resume Last Session',
    'Continue',
    'Next',
    'Continue',
    'Finalize My Setup',
    'Open Zuruvuz',
  ])
    await press(name).click();
  const failed = page.getByText("Couldn't generate the review. Tap the button below to retry.");
  // The first round checks the running app, the second what it reads from storage after a reload.
  for (const restart of [false, true]) {
    if (restart) await page.reload();
    await scrollTo(title(page));
    await expect(failed).toBeVisible();
    await expect(old(page)).toHaveCount(0);
  }

  // A new context shares no storage with the first, like a second phone. The handler that aborts
  // requests belongs to `page`, so reviews work here.
  const context = await browser.newContext();
  const other = await context.newPage();
  await openApp(other, { as: null, path: '/login', localKeys: toured(account) });
  await signIn(other, account);
  await scrollTo(title(other));
  // Waiting for this button first makes sure that the card has a review before the old text is
  // looked for. Otherwise its absence would prove nothing.
  await expect(button(other, 'Discuss this deeper with Ravo')).toBeVisible();
  await expect(old(other)).toHaveCount(0);
  await context.close();
});

test('says on which standards the review rests', async ({ page }) => {
  await openApp(page);
  await scrollTo(title(page));
  await button(page, 'Sources & methodology').click();
  const dialog = page.getByRole('dialog', { name: 'Sources & Methodology' });
  await expect(dialog.getByText(/does not constitute medical advice/)).toBeVisible();
  await expect(dialog.getByText('BMR: Mifflin–St Jeor equation (1990)')).toBeVisible();
  await dialog.getByRole('button', { name: 'Got it' }).click();
  await expect(dialog).toBeHidden();
});
