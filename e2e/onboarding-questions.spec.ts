/*
 * Tests the set-up from the middle: a prepared draft is put into local storage, resumed, and the
 * questions that depend on earlier answers are then checked. Each test starts with openAt and acts
 * through the small helpers, which move between questions, type into a measure or drag its scale.
 * The title of the current question is what tells a helper where it is. Since questions slide in
 * and out, the helpers wait for a visible result before they act again.
 */
import { expect, test, type Page } from '@playwright/test';

import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { STEP } from '@/lib/onboarding/steps';

import { openApp } from './fixtures';

// Questions of the set-up whose answers depend on earlier ones.

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Opens the set-up at a question, with these answers already given. */
async function openAt(page: Page, step: keyof typeof STEP, answers: Partial<Answers>) {
  // The given answers are spread last, so they win over the defaults and over gender and birthday.
  // An answer given as undefined also wins, and JSON.stringify then drops its key, so the draft
  // has no such answer at all.
  const draft = {
    step: STEP[step],
    ...DEFAULT_ANSWERS,
    gender: 'female',
    birthday: '1990-04-01',
    ...answers,
  };
  await openApp(page, {
    path: '/onboarding',
    as: null,
    localKeys: { 'onboarding_draft_v2::guest': JSON.stringify(draft) },
  });
  await button(page, 'Resume Last Session').click();
}

async function goTo(page: Page, by: 'Continue' | 'Back', question: string) {
  // The question must lie in the chosen direction, and its title must match to the letter.
  // Otherwise the loop presses on until a click or the check below fails.
  while ((await shownQuestion(page).innerText()) !== question) {
    const before = await shownQuestion(page).innerText();
    await button(page, by).click();
    // Without this wait the next round could still read the old title and press twice, which would
    // run past the question that is wanted.
    await expect(shownQuestion(page)).not.toHaveText(before);
  }
}

/** The title of the current question. Pages that are sliding out are inert. */
const shownQuestion = (page: Page) => page.locator('h1:not([inert] *)').last();

/** Opens the field of a measure and replaces its text. */
async function typeOver(page: Page, measure: RegExp, text: string) {
  await page.getByRole('button', { name: measure }).click();
  // Typing replaces the old text only once the field has focus and its text is selected from the
  // start. An empty field would never pass, because its selectionEnd is 0.
  await page.waitForFunction(() => {
    const field = document.activeElement;
    return field instanceof HTMLInputElement && field.selectionStart === 0 && field.selectionEnd;
  });
  await page.keyboard.type(text);
}

/** Drags the scale by `x` points, or only touches it if `x` is 0. Waits until it rests. */
async function drag(page: Page, ruler: string, x: number) {
  const box = await page.getByRole('slider', { name: ruler }).boundingBox();
  if (!box) throw new Error('no ruler');
  const [left, top] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(left, top);
  await page.mouse.down();
  // With x = -92 each of the 20 moves goes 4.6 points to the left. With x = 0 the loop does not
  // run, so the scale is pressed and released on the spot.
  for (let step = 1; x !== 0 && step <= 20; step++) await page.mouse.move(left + (x * step) / 20, top);
  // The finger rests before it is lifted, so that the scale is not flung.
  await page.waitForTimeout(200);
  await page.mouse.up();
  await page.waitForTimeout(400);
}

test('a weight typed in a hurry counts, and the ruler follows it', async ({ page }) => {
  await openAt(page, 'weight', { weight: 70 });
  await typeOver(page, /^Weight: 70 kg/, '72,5');
  // This press leaves the focus in the field, as on the phone.
  await button(page, 'Continue').dispatchEvent('click');
  await expect(shownQuestion(page)).toHaveText('How active are you?');
  await goTo(page, 'Back', "What's your current weight?");
  const ruler = page.getByRole('slider', { name: 'Weight' });
  await expect(ruler).toHaveAttribute('aria-valuetext', '72.5 kg');
  await drag(page, 'Weight', 0);
  await expect(ruler).toHaveAttribute('aria-valuetext', '72.5 kg');

  // One kilogram is 84 points wide. How far the scale glides on depends on the machine.
  await drag(page, 'Weight', -92);
  // 92 points are about 1.1 kg, so 72.5 becomes roughly 73.6. The pattern accepts any tenth from
  // 73.0 to 73.9.
  await expect(ruler).toHaveAttribute('aria-valuetext', /^73\.\d kg$/);
  await ruler.press('ArrowRight');
  await ruler.press('Home');
  await expect(ruler).toHaveAttribute('aria-valuetext', '30 kg');
});

test('a target weight moves with the weight from which it counts', async ({ page }) => {
  await openAt(page, 'goalDetails', { goalMode: 'flexible_loss', weight: 70, height: 170, targetWeight: 64 });
  await expect(page.getByText('Weight to lose: 6.0 kg')).toBeVisible();
  await goTo(page, 'Back', "What's your current weight?");
  await typeOver(page, /^Weight/, '66');
  await button(page, 'Done').click();
  await goTo(page, 'Continue', 'Set your weight loss goal');
  // The target of 64 still lies below the new weight and stays: 66 - 64 = 2.0.
  await expect(page.getByText('Weight to lose: 2.0 kg')).toBeVisible();
  await goTo(page, 'Back', "What's your current weight?");
  await typeOver(page, /^Weight/, '90');
  await goTo(page, 'Continue', 'Set your weight loss goal');
  // Had the target stayed at 64, this would read 26.0. A loss of 6.0 from 90 means that the target
  // has moved to 84.
  await expect(page.getByText('Weight to lose: 6.0 kg')).toBeVisible();
  await drag(page, 'Target Weight', 0);
  await expect(page.getByText('Weight to lose: 6.0 kg')).toBeVisible();
});

test('who must not fast cannot go on with it, nor with a protocol of another kind', async ({ page }) => {
  const fasting = { goalMode: 'cellular_repair', fastingSubMode: 'if', fastingProtocol: '16:8' } as const;
  await openAt(page, 'goal', { ...fasting, reproductiveMode: 'breastfeeding', babyBirthDate: '2026-05-01' });
  await expect(page.getByRole('radio', { name: /Cellular Repair/ })).toBeDisabled();
  await expect(button(page, 'Continue')).toBeDisabled();
  await page.getByRole('radio', { name: /Maintain/ }).click();
  await expect(button(page, 'Continue')).toBeEnabled();

  await openAt(page, 'goalDetails', fasting);
  await expect(page.getByText('Eating window: 12:00 – 20:00')).toBeVisible();
  await page.getByRole('radio', { name: /TRF-Keto \(/ }).click();
  // The 16:8 of the draft does not belong to the kind just chosen, so Continue is blocked until a
  // protocol of that kind is picked.
  await expect(button(page, 'Continue')).toBeDisabled();
  await page.getByRole('radio', { name: '18:6 TRF-Keto' }).click();
  await expect(page.getByText('Eating window: 12:00 – 18:00')).toBeVisible();
  await expect(button(page, 'Continue')).toBeEnabled();
});

test('a height is typed in feet and inches', async ({ page }) => {
  await openAt(page, 'height', { heightUnit: 'ft_in', height: 175 });
  await typeOver(page, /^Quick Edit$/, '6');
  await page.keyboard.press('Tab');
  await page.keyboard.type('1');
  await button(page, 'Done').click();
  await expect(page.getByRole('button', { name: `Height: 6'1"` })).toBeVisible();
  await page.getByRole('tab', { name: 'cm' }).click();
  // 6'1" is 73 inches, and 73 × 2.54 = 185.42, shown as 185.
  await expect(page.getByRole('button', { name: 'Height: 185 cm' })).toBeVisible();
});

test('only a measure that nobody has given yet becomes a round one in another unit', async ({ page }) => {
  await openAt(page, 'height', { height: undefined, weight: 70 });
  await page.getByRole('tab', { name: /^ft/ }).click();
  await expect(page.getByRole('button', { name: `Height: 5'8"` })).toBeVisible();
  await page.getByRole('tab', { name: 'cm' }).click();
  // 5'8" is 172.7 cm, so a converted value would read 173 here. As no height was given, each unit
  // shows its own round start value instead.
  await expect(page.getByRole('button', { name: 'Height: 175 cm' })).toBeVisible();
  await goTo(page, 'Continue', "What's your current weight?");
  await page.getByRole('tab', { name: 'lb' }).click();
  // The weight was given, so it is converted and not rounded to a whole number: 70 × 2.2046 =
  // 154.3.
  await expect(page.getByRole('button', { name: /^Weight: 154.3 lb/ })).toBeVisible();
});
