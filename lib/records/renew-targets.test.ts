/*
 * Checks how today's targets follow changes to the profile, on a bench with a database. A test
 * signs in a user whose day already has targets, changes the profile by SQL, has the targets
 * renewed and reads the stored day again. The clock is faked for the whole run and set back to the
 * same morning before each test, and some tests move it on to open a later day. Faults show when
 * the old targets must stay.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { calculateAdjustedTargets } from '@/lib/nutrition/pregnancy';
import type { ProfileRow } from '@/lib/tables/profile-row';

let bench: Bench;
let ledger: typeof import('@/lib/records/ledger');
let renewTodayTargets: typeof import('@/lib/records/renew-targets').renewTodayTargets;

beforeAll(async () => {
  bench = await startBench();
  ledger = await import('@/lib/records/ledger');
  ({ renewTodayTargets } = await import('@/lib/records/renew-targets'));
  // Only `Date` stands still. Real timers go on, so waiting for the bench still works.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterAll(async () => {
  vi.useRealTimers();
  await bench.close();
});
// The arrow function puts off the use of `startDay` until a test begins. Passing `startDay` itself
// would fail, because the constant is not yet set at this point.
beforeEach(() => startDay('2027-03-01'));
afterEach(() => bench.clearFaults());

const startDay = (day: string) => vi.setSystemTime(new Date(`${day}T09:00:00`));

const PROFILE: Partial<ProfileRow> = {
  gender: 'female',
  birthday: '1995-04-01',
  height: 168,
  weight: 62,
  activity_level: 'light',
  health_goal: 'maintain',
  health_conditions: [],
};

/** Signs in a woman who already has a row for today. */
async function signIn(more: Partial<ProfileRow> = {}) {
  const id = await bench.signIn({ ...PROFILE, ...more });
  // The new row notes in `targets_for` for whom its targets were made. Without that note,
  // `newTargets` would leave them alone for the rest of the day.
  await ledger.createTodayNutrition(id);
  return id;
}

async function today(id: string) {
  // After the clock has moved to a new day, this read also brings that day's row with targets of
  // its own. Some tests rely on it and do not call for a renewal.
  const result = await ledger.getTodayNutrition(id);
  if (!result.success) throw new Error(result.error);
  return result.data;
}

/** Changes the profile on the server and returns the day with its renewed targets. */
async function become(id: string, changes: Partial<ProfileRow>) {
  const columns = Object.keys(changes);
  // Postgres converts the JSON to the column types, so dates and arrays need no special care. Only
  // the named columns are set, and the others keep what earlier calls stored.
  await bench.sql(
    `update public.profiles p set ${columns.map((name) => `${name} = new.${name}`).join(', ')}
     from jsonb_populate_record(null::public.profiles, $2::jsonb) new where p.id = $1`,
    [id, JSON.stringify(changes)],
  );
  await renewTodayTargets(id);
  return today(id);
}

it('changes nothing but the targets, and nothing at all for the same person', async () => {
  const id = await signIn();
  // Another phone has logged a drink. The call has read it, so the returned row must include it.
  await bench.sql('update public.daily_input set intake_water_current = 500 where user_id = $1', [id]);
  expect(await renewTodayTargets(id)).toMatchObject({ intake_water_current: 500 });

  const before = await today(id);
  // Going from 62 to 64 kg is too little to renew anything, so even `targets_for` keeps the old
  // weight. The 10 kg down to 52 do count, and the way back to 62 restores the first calorie
  // target.
  expect(await become(id, { weight: 64, full_name: 'Anna' })).toEqual(before);
  expect(await become(id, { weight: 52 })).toMatchObject({
    ...{ intake_water_current: 500, intake_calories_target: 1724, intake_protein_target: 52 },
    targets_for: { weight: 52 },
  });
  expect(await become(id, { weight: 62 })).toMatchObject({
    intake_calories_target: before.intake_calories_target,
  });
});

it('leaves the targets alone where it cannot know the right ones', async () => {
  const id = await signIn();
  const before = await today(id);
  bench.fault({ path: 'user_goals', status: 500 });
  // Without a readable plan, `newTargets` returns null. The weight of 80 is stored in the profile
  // all the same and matters at the end of this test.
  expect(await become(id, { weight: 80 })).toEqual(before);
  const laterVersion = { activity_level: 'mountaineer' as ProfileRow['activity_level'] };
  // An activity level that this build does not know stops the calculation. The targets stay as
  // they are, even when the next day opens.
  expect(await become(id, laterVersion)).toEqual(before);
  startDay('2027-03-02');
  expect(await today(id)).toMatchObject({ intake_calories_target: before.intake_calories_target });
  // With a known level again, the 80 kg from before finally count, and the calorie target rises.
  const next = await become(id, { activity_level: 'light' });
  expect(next.intake_calories_target).toBeGreaterThan(before.intake_calories_target!);
});

it('keeps a water goal raised for today, unless this person may now drink less', async () => {
  const { raiseWaterGoal } = await import('@/lib/water/raise-goal');
  const id = await signIn();
  await raiseWaterGoal(id, 2400);
  expect(await become(id, { activity_level: 'active' })).toMatchObject({ intake_water_target: 2400 });
  // The usual amount is now 2345. The raised 2400 is still above it and within what this person
  // may drink, so it stays, and 2345 is noted as the amount to return to.
  expect(await become(id, { weight: 67 })).toMatchObject({
    ...{ intake_water_target: 2400, usual_water_target: 2345 },
  });
  const failing = { health_conditions: ['kidney_disease'], ckd_egfr: 12 };
  // Here 2400 exceeds the most water allowed, so the raised goal gives way to 1000. No usual
  // amount is kept, as the goal no longer counts as raised.
  expect(await become(id, failing)).toMatchObject({ intake_water_target: 1000, usual_water_target: null });
});

it('follows a pregnancy from stage to stage, and back at its end', async () => {
  const pregnancy = { reproductive_mode: 'pregnant', due_date: '2027-10-10', fetus_count: 1 } as const;
  const id = await signIn();
  expect(await become(id, pregnancy)).toMatchObject(calculateAdjustedTargets(pregnancy)!);

  // The due date was 223 days away on March 1, which is day 57 of 280. Now it is 162 days away,
  // day 118, in the second trimester.
  startDay('2027-05-01');
  // Must run after the clock has moved, since the function is given no date and the stage depends
  // on today.
  const second = calculateAdjustedTargets(pregnancy)!;
  expect(second.intake_calories_target).toBeGreaterThan(1800);
  // Opening the new day is enough for the next stage. No profile change and no renewal comes
  // before this read.
  expect(await today(id)).toMatchObject({ ...second, intake_caffeine_target: 200 });

  expect(await become(id, { reproductive_mode: 'none', gender: 'male' })).toMatchObject({
    ...{ intake_iron_target: 8, intake_caffeine_target: 400 },
  });
  // The gender was changed by mistake.
  expect(await become(id, { gender: 'female' })).toMatchObject({ intake_iron_target: 18 });
});

it('knows the targets of a pregnancy also where no goal was ever chosen', async () => {
  const id = await signIn({ reproductive_mode: 'pregnant', due_date: '2027-10-10', health_goal: null });
  startDay('2027-03-02');
  expect(await today(id)).toMatchObject({ intake_iron_target: 20, intake_caffeine_target: 200 });
});

it('ends the diabetes of a pregnancy with the birth, but keeps it for a slip of the finger', async () => {
  const diabetes = { due_date: '2027-04-10', pregnancy_complications: ['gdm'] };
  const id = await signIn({ ...diabetes, reproductive_mode: 'pregnant' });
  expect(await today(id)).toMatchObject({ intake_carbs_target: 200 });
  // The profile still lists the diabetes, but it no longer lowers the carbs once the mode has
  // changed. Because the entry stays, switching back brings the 200 g back.
  expect(await become(id, { reproductive_mode: 'breastfeeding' })).toMatchObject({
    intake_carbs_target: 250,
  });
  expect(await become(id, { reproductive_mode: 'pregnant' })).toMatchObject({ intake_carbs_target: 200 });
});

it('asks a nursing mother with failing kidneys for no more water than they can take', async () => {
  const id = await signIn();
  const ill = { health_conditions: ['kidney_disease'], ckd_egfr: 20 };
  // The limit for the kidneys wins over the extra need of nursing.
  expect(await become(id, { reproductive_mode: 'breastfeeding', ...ill })).toMatchObject({
    intake_water_target: 1500,
  });
});

it('gives up the review of the day before other figures are stored, and only then', async () => {
  const { givenUpAt } = await import('@/lib/records/evaluation-cache');
  const id = await signIn({ reproductive_mode: 'pregnant', due_date: '2027-08-10' });
  const before = await today(id);
  // The targets for a pregnancy do not depend on the weight.
  expect(await become(id, { weight: 70 })).toMatchObject({ targets_for: { weight: 70 } });
  // The patch changed only `targets_for` and no target, so the review of the day still holds.
  expect(givenUpAt(id)).toBeNull();

  // While the review cannot be given up, `renewTodayTargets` returns before it stores anything.
  // The twins are in the profile by now, but the calorie target must not move.
  bench.fault({ path: 'daily_evaluation_cache', status: 500, times: Infinity });
  expect(await become(id, { fetus_count: 2 })).toMatchObject({
    intake_calories_target: before.intake_calories_target,
  });
  bench.clearFaults();
  await bench.sql(
    "insert into public.daily_evaluation_cache (user_id, status, updated_at) values ($1, 'Fine', $2)",
    [id, new Date()],
  );
  // The due date is the same as before. The call only triggers another attempt, which now counts
  // the twins and adds 300 kcal.
  expect(await become(id, { due_date: '2027-08-10' })).toMatchObject({
    intake_calories_target: before.intake_calories_target! + 300,
  });
  expect(givenUpAt(id)).toBe(Date.now());
  // The time is passed in because the database's own clock is not faked. Giving up the review
  // dates its row back by an hour, so the age is 60 minutes.
  const [{ age }] = await bench.sql<{ age: number }>(
    'select extract(epoch from $2::timestamptz - updated_at)::float / 60 as age from public.daily_evaluation_cache where user_id = $1',
    [id, new Date()],
  );
  expect(Math.round(age)).toBe(60);
});
