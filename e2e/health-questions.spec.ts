/*
 * Runs the set-up questions in a browser and checks that what people type, tick or choose there
 * ends up in the stored draft and in their day. A test enters through resume, which plants a draft
 * in local storage and lets the app pick it up at a given step, so earlier questions need no
 * clicking. Answers are then read back from that draft, from the page or, after the whole set-up,
 * from the daily_input table. Several tests press a control while a field keeps the focus, because
 * a value must count before the field is left.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { TARGET_FIELD_LABELS, TARGET_FIELD_UNITS } from '@/constants/onboarding/target-fields';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import type { Answers } from '@/lib/onboarding/answers';
import { type Step, STEP } from '@/lib/onboarding/steps';

import { backend, openApp } from './fixtures';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/**
 * A click toggles the box, so the caller has to know whether it is ticked at that moment.
 */
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).click();
/**
 * The name is not exact here, so a radio whose accessible name goes on after the given words is
 * found as well.
 */
const choose = (page: Page, name: string) => page.getByRole('radio', { name }).click();

/** Presses Continue and waits for the next page. */
async function goOn(page: Page) {
  const place = page.getByText(/^\d+ \/ \d+$/);
  // The counter, such as "3 / 12", is read before the press. Read afterwards, it could already
  // show the next page, and the wait below would never end well.
  const before = await place.innerText();
  await press(page, 'Continue');
  await expect(place).not.toHaveText(before);
}

/** Opens the set-up for somebody who left it at this step. */
async function resume(page: Page, step: Step, answers: Partial<Answers>) {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // The step comes last, so it wins over anything in the answers, while the answers in turn
  // override the two defaults.
  const draft = JSON.stringify({ goalMode: 'maintain', gender: 'female', ...answers, step });
  await openApp(page, {
    path: '/onboarding?returning=1',
    as: account,
    localKeys: { [`onboarding_draft_v2::${account.user.id}`]: draft },
  });
  await press(page, 'Resume Last Session');
  return {
    id: account.user.id,
    // Reads the draft anew at each call, so it can be polled until the app has saved. With no
    // draft under the key it gives an empty object instead of failing.
    stored: async (): Promise<Answers> =>
      JSON.parse(
        (await page.evaluate(
          (key) => localStorage.getItem(key),
          `onboarding_draft_v2::${account.user.id}`,
        )) ?? '{}',
      ),
  };
}

/** The part of a small phone's screen that an open keyboard leaves free. */
const BESIDE_KEYBOARD = { width: 360, height: 370 };

/** Presses a control without moving the focus. On the phone, too, the focus and the keyboard stay with the field. */
const pressWhileTyping = (page: Page, role: 'button' | 'radio' | 'checkbox', name: string) =>
  page.getByRole(role, { name, exact: true }).dispatchEvent('click');

/** Replaces the field's text by typing. The field selects its text only a moment after it gets the focus. */
async function replaceText(field: Locator, text: string) {
  const selected = () =>
    field.evaluate((input: HTMLInputElement) => String(input.ownerDocument.getSelection()));
  // Typing goes to wherever the selection is. Started before the old text is selected, the new
  // digits would be added to the old ones instead of replacing them.
  await expect.poll(selected).toBe(await field.inputValue());
  await field.pressSequentially(text);
}

test('a value still being typed counts when people go on', async ({ page }) => {
  const { stored } = await resume(page, STEP.pregnancy, { weightUnit: 'lb', reproductiveMode: 'pregnant' });
  await page.getByRole('button', { name: /^Due Date/ }).click();
  // Tomorrow is always a due date in the future. Its day is cut from the date string and loses its
  // leading zero as a number: "2031-04-05" gives "05" and then 5.
  const due = addDays(getLocalDateString(), 1);
  // The anchors in the pattern keep day 1 from also matching 10 or 21. The last radio group is
  // taken because the page has another one before it, for the reproductive mode.
  await page
    .getByRole('radiogroup')
    .last()
    .getByRole('radio')
    .filter({ hasText: new RegExp(`^${Number(due.slice(8))}$`) })
    .click();
  await press(page, 'Quick Edit');
  await page.setViewportSize(BESIDE_KEYBOARD);
  const weight = page.getByRole('textbox', { name: 'Pre-pregnancy Weight' });
  await replaceText(weight, '140');
  // Changing the mode while 140 is still being typed must not lose it. Once Pregnant is chosen
  // again, the field's summary has to show 140.0 lb.
  await pressWhileTyping(page, 'radio', 'Breastfeeding');
  await choose(page, 'Pregnant');
  await expect(page.getByRole('button', { name: 'Pre-pregnancy Weight: 140.0 lb' })).toBeVisible();

  await press(page, 'Quick Edit');
  await replaceText(weight, '150');
  await pressWhileTyping(page, 'button', 'Continue');
  await expect(page.getByRole('heading', { name: /primary goal/ })).toBeVisible();
  // The draft holds kilograms although pounds were typed: 150 lb × 0.4536 is 68.04, stored as 68.
  // Polling allows for a save that comes after the page has changed.
  await expect.poll(async () => (await stored()).prePregnancyWeight).toBe(68);
});

test('lab values count with the decimal comma, also while they are typed', async ({ page }) => {
  const { stored } = await resume(page, STEP.healthConditions, {});
  await tick(page, 'Chronic Kidney Disease');
  await page.setViewportSize(BESIDE_KEYBOARD);
  // The comma has two readings here. In "1,200" it separates thousands and gives 1200, while in
  // "45,5" it is the decimal sign and gives 45.5.
  await page.getByRole('textbox', { name: 'ACR (mg/g)' }).pressSequentially('1,200');
  await page.getByRole('textbox', { name: 'eGFR (mL/min/1.73m²)' }).pressSequentially('45,5');
  await pressWhileTyping(page, 'button', 'Continue');
  await expect(page.getByRole('heading', { name: /dietary restrictions/ })).toBeVisible();
  await expect.poll(stored).toMatchObject({ ckdEgfr: 45.5, ckdAcr: 1200 });

  await press(page, 'Back');
  await expect(page.getByText('CKD G3aA3')).toBeVisible();
  // Without an ACR the stage loses its albumin part, so G3aA3 becomes G3a, which the eGFR of 45.5
  // still supports.
  await page.getByRole('group', { name: 'ACR (mg/g)' }).getByRole('button', { name: "Don't know" }).click();
  await expect(page.getByText('CKD G3a', { exact: true })).toBeVisible();
  // An illness that is unticked and ticked again keeps its values.
  await tick(page, 'I have none of these');
  await expect(page.getByText('CKD G3a')).toBeHidden();
  await tick(page, 'Chronic Kidney Disease');
  const egfr = page.getByRole('textbox', { name: 'eGFR (mL/min/1.73m²)' });
  await expect(egfr).toHaveValue('45.5');
  await egfr.fill('52');
  // This unticks the illness while 52 is still in the focused field, so the value has to be kept
  // before the field disappears. The next tick brings the field back.
  await pressWhileTyping(page, 'checkbox', 'Chronic Kidney Disease');
  await tick(page, 'Chronic Kidney Disease');
  await expect(egfr).toHaveValue('52');
});

test('nobody with an eating disorder in their past is led into fasting', async ({ page }) => {
  const consents = { consent1: true, consent2: true, consent3: true };
  // All three consents are already given, so a missing consent cannot be the reason why Continue
  // is disabled below. Diabetes is among the conditions to show that its sulfonylureas text stays
  // away when the goal itself is refused.
  await resume(page, STEP.safety, {
    goalMode: 'cellular_repair',
    healthConditions: ['type2_diabetes', 'eating_disorder_history'],
    ...consents,
  });
  await expect(page.getByRole('heading', { name: /Cannot proceed/ })).toBeVisible();
  await expect(page.getByText(/sulfonylureas/)).toBeHidden();
  await expect(page.getByRole('button', { name: 'Continue', exact: true })).toBeDisabled();
  await press(page, 'Choose a different goal');
  await choose(page, 'Maintain & Optimize');
  await expect(page.getByRole('button', { name: 'Continue', exact: true })).toBeEnabled();
});

/** All targets on the page, by the column that stores them. */
async function shownTargets(page: Page): Promise<Record<string, number>> {
  // The tiles of this section are counted too, so it is opened before they are collected.
  await page.getByRole('button', { name: /Standard baselines/ }).click();
  // Turns the label table round, from English label to column. A column without an English label
  // is looked up under its own name.
  const names = new Map(
    Object.entries(TARGET_FIELD_LABELS).map(([column, label]) => [label?.en ?? column, column]),
  );
  const tiles = await page.getByRole('img', { name: /: [\d.]+/ }).all();
  // Splits an accessible name into label, number and unit: "Protein: 60 g" gives "Protein", "60"
  // and "g". A tile without a unit gives an empty third part.
  const cells = await Promise.all(
    tiles.map(async (tile) => /^(.+): ([\d.]+) ?(.*)$/.exec((await tile.getAttribute('aria-label')) ?? '')),
  );
  return Object.fromEntries(
    cells.flatMap((cell) => {
      // A tile that does not match the pattern, or whose label belongs to no target column, is
      // left out of the result.
      const column = cell && names.get(cell[1]);
      if (!column) return [];
      expect(cell[3]).toBe(TARGET_FIELD_UNITS[column as keyof typeof TARGET_FIELD_UNITS] ?? '');
      return [[column, Number(cell[2])]];
    }),
  );
}

/**
 * Each journey starts at the health conditions. Its answer function has to stop one Continue short
 * of the targets page, since the test presses that one itself.
 */
const JOURNEYS: { who: string; answers: Partial<Answers>; answer: (page: Page) => Promise<void> }[] = [
  {
    who: 'somebody pregnant',
    answers: {
      reproductiveMode: 'pregnant',
      dueDate: addDays(getLocalDateString(), 60),
      prePregnancyWeight: 60,
      pregnancyComplications: ['gdm'],
    },
    answer: goOn,
  },
  {
    who: 'somebody with weak kidneys',
    answers: {},
    async answer(page) {
      await tick(page, 'Chronic Kidney Disease');
      await page.getByRole('textbox', { name: /eGFR/ }).fill('40');
      await goOn(page);
    },
  },
  {
    who: 'somebody who fasts with gout',
    answers: { goalMode: 'cellular_repair', fastingSubMode: 'if', fastingProtocol: '16:8' },
    async answer(page) {
      await tick(page, 'Gout');
      // The fasting journey has one page more than the others: the second Continue leads to the
      // risks, where three boxes are ticked before the test goes on.
      await goOn(page);
      await goOn(page);
      await expect(page.getByText(/uric acid/)).toBeVisible();
      await tick(page, 'I have read and understand the health risks above');
      await tick(page, 'I will inform my doctor before starting (if applicable)');
      await tick(page, 'If I experience severe discomfort, I will stop and seek care');
    },
  },
];

for (const { who, answers, answer } of JOURNEYS) {
  test(`the day of ${who} gets the targets that were shown`, async ({ page }) => {
    test.slow();
    const { id } = await resume(page, STEP.healthConditions, answers);
    await answer(page);
    await goOn(page);
    const shown = await shownTargets(page);
    // An empty or nearly empty object would match any row in the last check, so too few targets
    // must fail here.
    expect(Object.keys(shown).length).toBeGreaterThan(20);
    await press(page, 'Continue');
    await press(page, 'Next');
    await press(page, 'Continue');
    await press(page, 'Finalize My Setup');
    await page.getByRole('button', { name: 'Open Zuruvuz' }).click({ timeout: 30_000 });
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
    const [day] = await backend.sql<Record<string, number>>('select * from daily_input where user_id = $1', [
      id,
    ]);
    // Compares just the columns that were shown, so the row may hold others. The numbers must be
    // equal, without any tolerance for rounding.
    expect(day).toMatchObject(shown);
  });
}
