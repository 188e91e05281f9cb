/*
 * Runs followStage against the test bench and reads the result back through the ledger or by SQL.
 * Each test sets the date, signs in a user and creates today's row before it calls followStage,
 * which otherwise finds no day to change. The profile is passed in directly, so a test changes the
 * stage by passing another object, without saving it.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { kv } from '@/lib/kv';
import { calculateAdjustedTargets } from '@/lib/nutrition/pregnancy';
import type { ProfileRow } from '@/lib/tables/profile-row';

let bench: Bench;
let followStage: (typeof import('@/lib/profile/stage-targets'))['followStage'];

beforeAll(async () => {
  bench = await startBench();
  ({ followStage } = await import('@/lib/profile/stage-targets'));
});
afterAll(() => bench.close());
afterEach(() => {
  bench.clearFaults();
  vi.useRealTimers();
});

const startDay = (day: string) => {
  // Only Date is faked, so timers that a request may wait for still run.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.setSystemTime(new Date(`${day}T09:00:00`));
};

const PROFILE = {
  gender: 'female',
  birthday: '1995-04-01',
  height: 168,
  weight: 62,
  activity_level: 'light',
  health_goal: 'maintain',
  health_conditions: [],
};

async function readDay(user: string) {
  const [row] = await bench.sql<Record<string, number | string>>(
    'select date::text, intake_iron_target::float as iron, intake_calories_target::float as kcal, intake_caffeine_target::float as caffeine from public.daily_input where user_id = $1',
    [user],
  );
  return row;
}

it('asks for no more water than failing kidneys can take', async () => {
  startDay('2027-03-01');
  const ill = { reproductive_mode: 'breastfeeding', health_conditions: ['kidney_disease'], ckd_egfr: 20 };
  const id = await bench.signIn({ ...PROFILE, ...ill });
  const { createTodayNutrition, getTodayNutrition } = await import('@/lib/records/ledger');
  await createTodayNutrition(id);
  // targetsOfStage replaces the water of the stage with the amount from buildTargetsForProfile,
  // which allows for the kidneys.
  await followStage({ id, ...PROFILE, ...ill } as unknown as ProfileRow);
  expect(await getTodayNutrition(id)).toMatchObject({ data: { intake_water_target: 1500 } });
});

it('ends the diabetes of a pregnancy with the birth, but keeps it for a slip of the finger', async () => {
  startDay('2027-03-01');
  const diabetes = {
    reproductive_mode: 'pregnant',
    due_date: '2027-04-10',
    pregnancy_complications: ['gdm'],
  };
  const id = await bench.signIn({ ...PROFILE, ...diabetes });
  const { createTodayNutrition, getTodayNutrition } = await import('@/lib/records/ledger');
  await createTodayNutrition(id);
  const expecting = { id, ...PROFILE, ...diabetes } as unknown as ProfileRow;
  // A failed read gives false, which equals none of the expected numbers.
  const carbsOf = async (profile: ProfileRow) => {
    await followStage(profile);
    const today = await getTodayNutrition(id);
    return today.success && today.data.intake_carbs_target;
  };
  expect(await carbsOf(expecting)).toBe(200);
  // The profile still lists gdm here. Leaving it out is part of the calculation and not a change
  // to the profile, so the return to pregnant below gives 200 again.
  expect(await carbsOf({ ...expecting, reproductive_mode: 'breastfeeding' })).toBe(250);
  expect(await carbsOf(expecting)).toBe(200);
});

it("lets the day's targets follow a pregnancy from stage to stage, and back at its end", async () => {
  startDay('2027-03-01');
  const pregnancy = { reproductive_mode: 'pregnant', due_date: '2027-10-10', fetus_count: 1 };
  const id = await bench.signIn({ ...PROFILE, ...pregnancy });
  const { createTodayNutrition, getTodayNutrition } = await import('@/lib/records/ledger');
  await createTodayNutrition(id);
  const expecting = { id, ...PROFILE, ...pregnancy } as unknown as ProfileRow;
  await followStage(expecting);
  const first = await readDay(id);
  // The next phone leaves today's higher water goal alone.
  const { raiseWaterGoal } = await import('@/lib/water/raise-goal');
  await raiseWaterGoal(id, 4000);
  // Without the record, followStage has to compare the day itself, as after a sign-in on another
  // phone. hasTargets looks at the usual water target before today's, so the raised 4000 does not
  // count as a difference and nothing is written.
  kv.remove(`stage_targets_v1::${id}`);
  await followStage(expecting);
  expect(await getTodayNutrition(id)).toMatchObject({ data: { intake_water_target: 4000 } });

  startDay('2027-05-01');
  // With the due date as day 280, 1 March was day 57, in week 8, and 1 May is day 118, in week 16.
  // The targets differ between the two, so the record no longer matches and the day is written.
  await followStage(expecting);
  const second = await readDay(id);
  expect(second).toEqual({
    date: '2027-05-01',
    iron: calculateAdjustedTargets(expecting)?.intake_iron_target,
    kcal: calculateAdjustedTargets(expecting)?.intake_calories_target,
    caffeine: 200,
  });
  expect(second.kcal).not.toBe(first.kcal);

  // Without the goal the ordinary targets are unknown; the next call has it.
  const ended = { ...expecting, gender: 'male', reproductive_mode: 'none' } as ProfileRow;
  bench.fault({ path: 'user_goals', status: 500 });
  await followStage(ended);
  // When the goal cannot be read, follow returns before it writes the day or the record. The
  // record still holds the pregnancy, so the next call tries again.
  expect(await readDay(id)).toEqual(second);
  await followStage(ended);
  // Caffeine rises from 200 to 400 because ordinaryTargets starts from DEFAULT_TARGETS, which also
  // resets what only the pregnancy had limited.
  expect(await readDay(id)).toMatchObject({ iron: 8, caffeine: 400 });
  // The gender was a slip of the finger.
  await followStage({ ...ended, gender: 'female' });
  // The record now reads "ended, male". The corrected gender makes it differ, so the ordinary
  // targets are worked out once more.
  expect((await readDay(id)).iron).toBe(18);
});

it('gives up the review of the day, on phone and server, before the targets change', async () => {
  startDay('2027-03-01');
  const id = await bench.signIn(PROFILE);
  const { createTodayNutrition } = await import('@/lib/records/ledger');
  const { givenUpAt } = await import('@/lib/records/evaluation-cache');
  await createTodayNutrition(id);
  await bench.sql(
    "insert into public.daily_evaluation_cache (user_id, status, updated_at) values ($1, 'Fine', $2)",
    [id, new Date()],
  );
  const expecting = { id, ...PROFILE, reproductive_mode: 'pregnant', due_date: '2027-08-10' };
  await followStage(expecting as unknown as ProfileRow);
  // The faked clock stands still, so both times can be equal to the millisecond.
  expect(givenUpAt(id)).toBe(Date.now());
  // The present time is passed in, since the database's own clock is not faked. Giving up the
  // review sets its row back by an hour, hence 60 minutes.
  const [{ age }] = await bench.sql<{ age: number }>(
    'select extract(epoch from $2::timestamptz - updated_at)::float / 60 as age from public.daily_evaluation_cache where user_id = $1',
    [id, new Date()],
  );
  expect(Math.round(age)).toBe(60);
});
