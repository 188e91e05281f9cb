/*
 * Checks the demo account, its records and the accounts made for tests against one backend that
 * the tests share. `beforeAll` prepares the demo for an evening and keeps the password, with which
 * later tests sign in. The database changes along the way, so order matters: the checks that
 * expect 30 days of history come before the one that moves on to the next noon, and the extra
 * accounts come last. A few tests need no database and check the planned days, the dish names and
 * the targets.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { buildFinalDailyTargets } from '@/lib/nutrition/daily-targets';
import { calculateGoalTargets, goalInputFromProfile } from '@/lib/nutrition/goal-targets';
import { isSomebodyElse, newPerson, personOf, readPerson } from '@/lib/nutrition/target-person';
import type { ProfileRow, UserGoalRow } from '@/lib/tables/profile-row';
import { prepareDemo } from '../demo';
import { startTestBackend, type TestBackend } from '../testing';
import { planDay } from './day';
import { BREAKFASTS, DINNERS, LUNCHES, SNACKS } from './menu';
import { PROFILE, TARGETS } from './person';

let backend: TestBackend;
let password: string;
/**
 * Months count from 0, so this is 20 May 2026 at 21:00 local time.
 */
const evening = new Date(2026, 4, 20, 21, 0);
/**
 * 16.5 hours later and past midnight, so the former today has become a past day.
 */
const nextNoon = new Date(2026, 4, 21, 13, 30);
const rows = <Row>(text: string) => backend.sql<Row>(text);
/**
 * Counts the rows of every user, so the exact numbers below hold only while the demo account is
 * the only one with such rows.
 */
const count = async (table: string) =>
  (await rows<{ n: number }>(`select count(*)::int n from public.${table}`))[0].n;

beforeAll(async () => {
  backend = await startTestBackend();
  // The outer brackets are needed to assign to the existing variable, since a leading brace would
  // open a block.
  ({ password } = await prepareDemo(backend.backend, evening));
});
afterAll(() => backend.close());

/** Largest difference between a day's stored total and the sum of its records, over all nutrients and days. */
const largestGap = async (table: string) => {
  // The glycaemic index is averaged and not summed, so it cannot be compared this way. Records are
  // matched by date alone, which works while one account has records.
  const sums = NUTRITION_METRICS.filter(({ key }) => key !== 'gi').map(
    ({ key, currentField }) =>
      `max(abs(d.${currentField}
         - coalesce((select sum(${key}) from public.meal_records m where m.date = d.date and source <> 'slow_jogging'), 0)
         - coalesce((select sum(${key}) from public.supplement_intake_log s where s.date = d.date), 0)))`,
  );
  // The greatest of the largest gaps per nutrient. An empty table would give null, and the
  // comparison in the test would fail.
  const [row] = await rows<{ gap: number }>(`select greatest(${sums.join(', ')}) gap from public.${table} d`);
  return row.gap;
};

it('gives a month whose totals are the sums of its records, and signs in', async () => {
  // The 30 past days only, because today's totals are in `daily_input`.
  expect(await count('daily_input_history')).toBe(30);
  // The ledger rounds totals to four decimals, which can shift them by 0.00005 at most, well
  // within this limit.
  expect(await largestGap('daily_input_history')).toBeLessThan(0.001);
  expect(await largestGap('daily_input')).toBeLessThan(0.001);
  const [month] = await rows<{ low: number; high: number; vitamins: number }>(
    `select min(intake_calories_current) low, max(intake_calories_current) high, min(intake_vitamin_c_current) vitamins
       from public.daily_input_history`,
  );
  expect(month.low).toBeGreaterThan(1200);
  expect(month.high).toBeLessThan(2300);
  expect(month.vitamins).toBeGreaterThan(0);

  // Signs in as the app would, which shows that the stored hash belongs to the returned password.
  const { data, error } = await backend
    .app()
    .auth.signInWithPassword({ email: 'demo@zuruvuz.local', password });
  expect(error).toBeNull();
  expect(data.user?.email).toBe('demo@zuruvuz.local');
});

it('belongs to a clinic that has written about a dinner, and has photos of its latest meals', async () => {
  const client = backend.app();
  const { data } = await client.auth.signInWithPassword({ email: 'demo@zuruvuz.local', password });
  expect((await client.rpc('get_my_tenant_card')).data).toMatchObject({ slug: 'greenleaf' });
  const messages = await client
    .from('clinic_messages')
    .select('status, responded_at, sender_name, meal_record_id');
  expect(messages.error).toBeNull();
  // Arrays must also agree in length here, so a second message would fail the test.
  expect(messages.data).toMatchObject([
    {
      status: 'sent',
      responded_at: null,
      sender_name: expect.any(String),
      meal_record_id: expect.any(Number),
    },
  ]);

  const photo = await client
    .from('meal_records')
    .select('image_path')
    .not('image_path', 'is', null)
    .limit(1)
    .single();
  // If there is no photo, this becomes a word such as "undefined" and the next check fails.
  const path = String(photo.data?.image_path);
  // The path has to begin with the folder named after the user's id.
  expect(path.startsWith(`${data.user?.id}/`)).toBe(true);
  expect((await client.storage.from('food-images').download(path)).data?.size).toBeGreaterThan(1000);
});

it('agrees with the database’s own way to total a day', async () => {
  const client = backend.app();
  const { data } = await client.auth.signInWithPassword({ email: 'demo@zuruvuz.local', password });
  // `single` gives an error unless there is exactly one row, so this also relies on past days
  // having left the table.
  const today = () => client.from('daily_input').select('*').single();
  const before = await today();
  const synced = await client.rpc('sync_daily_input_from_meals', {
    p_user_id: data.user?.id,
    p_date: '2026-05-20',
  });
  expect(synced.error).toBeNull();
  // The time of the update may differ after the sync. The remaining columns must be as they were
  // before it.
  const { updated_at: _, ...totals } = (await today()).data;
  expect(before.data).toMatchObject(totals);
});

it('adds the hours since the last start, once', async () => {
  // Read before the second call, so that the rows added by it can be told apart.
  const [{ last }] = await rows<{ last: string }>('select max(created_at) last from public.meal_records');
  await prepareDemo(backend.backend, nextNoon);
  const added = await rows<{ date: string; at: string }>(
    `select date, created_at at from public.meal_records where created_at > '${last}' order by created_at`,
  );
  // Breakfast, coffee and lunch of 21 May are planned to start by about 12:50, so three entries
  // are certain even if no water is drawn.
  expect(added.length).toBeGreaterThan(2);
  expect(added.every(({ at }) => Date.parse(at) <= nextNoon.getTime())).toBe(true);
  // The row of 20 May has been deleted from here, and its totals now stand in the history.
  expect(await rows('select date from public.daily_input')).toEqual([{ date: '2026-05-21' }]);
  // The 30 days from the first call plus 20 May. The oldest day stays, although it is no longer
  // among the last 30.
  expect(await count('daily_input_history')).toBe(31);
  expect(await largestGap('daily_input_history')).toBeLessThan(0.001);

  const tables = ['meal_records', 'supplement_intake_log', 'daily_output_history', 'health_samples'];
  const sizes = () => Promise.all(tables.map(count));
  const before = await sizes();
  // With the same time as before, nothing is later than the last stored entries, and the other
  // inserts skip existing rows.
  await prepareDemo(backend.backend, nextNoon);
  expect(await sizes()).toEqual(before);
});

it('plans the same day for the same date, and another for the next', () => {
  expect(planDay('2026-05-20')).toEqual(planDay('2026-05-20'));
  expect(planDay('2026-05-20').eaten).not.toEqual(planDay('2026-05-21').eaten);
});

it('names every dish in both languages', () => {
  // Expects Chinese characters, one space and a name that starts with a capital letter, as in "牛肉面
  // Beef noodles".
  for (const { name } of [...BREAKFASTS, ...LUNCHES, ...DINNERS, ...SNACKS])
    expect(name).toMatch(/^[\u4e00-\u9fff]+ [A-Z][\w ,]+$/);
});

it('aims where the app would, with the same profile and goal', () => {
  const now = new Date(2026, 4, 20);
  // The target date is 180 days after the fixed `now`. A real clock would shorten that span and
  // change the result.
  const plan = { target_weight: 61.9, target_date: '2026-11-16' };
  const input = goalInputFromProfile(PROFILE, plan, now);
  // Also tells the compiler that `input` is present below.
  if (!input) throw new Error('the profile is incomplete');
  const targets = buildFinalDailyTargets(
    {
      calc: calculateGoalTargets(input, undefined, now),
      conditions: [],
      ckdEgfr: null,
      ckdAcr: null,
      weight: input.weight,
      gender: input.gender,
      pregnancyProfile: null,
    },
    now,
  );
  // Compares only the keys that `TARGETS` has. Change those constants together with the
  // calculation.
  expect(targets).toMatchObject(TARGETS);
});

it('says of today whom its targets are for, so that they follow another weight', async () => {
  const [{ profile, goal, made }] = await rows<{ profile: ProfileRow; goal: UserGoalRow; made: object }>(
    `select to_jsonb(p) profile, to_jsonb(g) goal, d.targets_for made
       from public.profiles p join public.user_goals g on g.user_id = p.id join public.daily_input d on d.user_id = p.id`,
  );
  // Another weight makes the stored targets somebody else's, while the unchanged profile and goal
  // in the next line must give null.
  expect(isSomebodyElse(made, { ...profile, weight: 75 })).toBe(true);
  expect(newPerson(readPerson(made), personOf(profile, goal)!)).toBeNull();
});

it('makes accounts for tests: confirmed, set up, with a past and an empty today', async () => {
  // Posts to the development endpoints, with the header they are called with, and returns the
  // reply whatever its status, so a refusal can be compared too.
  const command = async (name: string, body: object) => {
    const reply = await fetch(`${backend.url}/__dev/${name}`, {
      method: 'POST',
      headers: { 'x-zuruvuz-dev': '1' },
      body: JSON.stringify(body),
    });
    return reply.json();
  };
  const wish = {
    email: 'tess@example.com',
    password: 'secret1',
    days: 3,
    profile: { language: 'en', weight: 80 },
  };
  const { user, session } = await command('users', wish);
  const client = backend.app();
  expect((await client.auth.setSession(session)).error).toBeNull();
  // No user is named in this query or the next ones. They pass only if the client sees its own
  // rows and not those of the demo account.
  expect((await client.from('profiles').select('*').single()).data).toMatchObject({
    id: user.id,
    language: 'en',
    weight: 80,
    onboarding_completed_at: expect.any(String),
  });
  expect((await client.from('user_agreements').select('doc_type')).data).toHaveLength(2);
  // One row for each of the three days asked for, while today exists with zero calories.
  expect((await client.from('daily_input_history').select('date')).data).toHaveLength(3);
  expect((await client.from('daily_input').select('intake_calories_current').single()).data).toEqual({
    intake_calories_current: 0,
  });
  expect((await backend.app().auth.signInWithPassword(wish)).error).toBeNull();

  // An empty wish is enough to get an account with an address.
  const fresh = await command('users', {});
  expect(fresh.user.email).toContain('@');
  // A Google sign-in with the same address must lead to the existing user and not to a second one.
  const { id_token: token } = await command('google', { email: 'tess@example.com' });
  const google = await backend.app().auth.signInWithIdToken({ provider: 'google', token });
  expect(google.data.user?.id).toBe(user.id);
  // An unknown column is answered with a message in place of a user.
  expect(await command('users', { profile: { no_such_column: 1 } })).toEqual({
    message: 'No such profile column',
  });
});
