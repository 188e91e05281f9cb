/*
 * Checks that the targets on the preview page are the ones stored for the day once the set-up is
 * finished. For each entry of PEOPLE a new account gets a draft that stands at the preview, the
 * labels of the tiles are read, and the remaining pages are pressed through. The row in
 * daily_input is then turned into labels of the same form and compared.
 */
import { expect, test } from '@playwright/test';

import { TARGET_FIELD_LABELS } from '@/constants/onboarding/target-fields';
import { getLocalDateString } from '@/lib/dates/local-date';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { STEP } from '@/lib/onboarding/steps';

import { backend, openApp } from './fixtures';

/**
 * Counted from the moment of the run, so that a target date stays in the future.
 */
const inDays = (days: number) => getLocalDateString(new Date(Date.now() + days * 86_400_000));

const PEOPLE: Record<string, Partial<Answers>> = {
  'a target weight that an earlier weight allowed': {
    goalMode: 'flexible_loss',
    weight: 80.74,
    targetWeight: 60,
    targetDate: inDays(90),
  },
  'keto with high blood pressure': {
    goalMode: 'cellular_repair',
    fastingSubMode: 'keto',
    healthConditions: ['gout', 'hypertension'],
    ...{ consent1: true, consent2: true, consent3: true },
  },
};

for (const [who, answers] of Object.entries(PEOPLE)) {
  test(`the targets shown at the end are those of the day: ${who}`, async ({ page }) => {
    test.slow();
    const account = await backend.createAccount();
    const { id } = account.user;
    await backend.sql(
      `insert into user_agreements (user_id, doc_type, doc_version, platform)
       select $1, doc_type, version, 'android' from app_legal_versions`,
      [id],
    );
    await backend.sql(
      `insert into user_goals (user_id, goal_type, status) values ($1, 'maintain', 'active')`,
      [id],
    );
    const given = { ...DEFAULT_ANSWERS, gender: 'female', birthday: '1990-04-01', ...answers };
    await openApp(page, {
      path: '/onboarding',
      as: account,
      localKeys: { [`onboarding_draft_v2::${id}`]: JSON.stringify({ step: STEP.preview, ...given }) },
    });
    const press = (name: string | RegExp) => page.getByRole('button', { name }).click();

    await press(/^Standard baselines/);
    const cells = await page.getByRole('img', { name: /^[^:]+: [\d.]+/ }).all();
    const shown = await Promise.all(cells.map((cell) => cell.getAttribute('aria-label')));
    // The comparison at the end loops over these labels and would pass on an empty list.
    expect(shown.length).toBeGreaterThan(25);
    for (const name of ['Continue', 'Next', 'Continue', 'Finalize My Setup', 'Open Zuruvuz'])
      await press(name);

    const [day] = await backend.sql<Record<string, unknown>>('select * from daily_input where user_id = $1', [
      id,
    ]);
    const stored = Object.entries(TARGET_FIELD_LABELS).map(
      ([column, { en }]) => `${en}: ${Number(day[column])}`,
    );
    // The pattern cuts off the unit, so "Name: 120 g" becomes "Name: 120", as in the stored
    // labels. Number() above also evens out the notation, since "2.50" becomes 2.5.
    for (const cell of shown) expect(stored).toContain(cell?.replace(/ \D+$/, ''));
  });
}
