/*
 * Fills the tables with about three years of one person's records, then has Postgres run three
 * queries and report how many pages they touched. Pages are counted instead of time, so the result
 * does not depend on the speed of the machine.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startTestBackend, type TestBackend } from '@/backend/testing';

// After three years of records, these queries must read no more than on the first day.

let server: TestBackend;
let user: string;

beforeAll(async () => {
  server = await startTestBackend();
  user = (await server.person()).id;
  // Six supplements on 1101 days make 6606 doses, of which the first query wants six.
  await server.sql(
    `with taken as (insert into public.user_supplements (user_id, name) select $1, n from generate_series(1, 6) n returning id)
     insert into public.supplement_intake_log (user_id, supplement_id, date, time_slot)
     select $1, id, current_date - day, 'noon' from taken, generate_series(0, 1100) day`,
    [user],
  );
  await server.sql(
    `with eaten as (insert into public.meal_records (user_id, date, source) select $1, current_date - day, 'ai_chat'
       from generate_series(0, 1100) day, generate_series(1, 3) returning id)
     insert into public.clinic_messages (user_id, body, meal_record_id) select $1, repeat('Well done. ', 10), id from eaten`,
    [user],
  );
  await server.sql(
    'insert into public.deleted_meal_attempts (id) select gen_random_uuid() from generate_series(1, 5000)',
  );
  // Gives the planner current statistics, by which it chooses between an index and a full scan.
  await server.sql('analyze');
});
afterAll(() => server.close());

// The conditions are functions because this table is built before `beforeAll` has set `user`.
it.each([
  ['the doses of a day', 'supplement_intake_log', () => `user_id = '${user}' and date = current_date`],
  // The next two queries run for each meal that is deleted, and so for all meals of a deleted account.
  ['the messages about a meal', 'clinic_messages', () => 'meal_record_id = 1000'],
  ['attempts that are a day old', 'deleted_meal_attempts', () => `deleted_at < now() - interval '1 day'`],
])('finds %s without reading years', async (_, table, condition) => {
  const [answer] = await server.sql<{ 'QUERY PLAN': { Plan: Record<string, number> }[] }>(
    `explain (analyze, buffers, format json) select 1 from public.${table} where ${condition()}`,
  );
  const { Plan: plan } = answer['QUERY PLAN'][0];
  // Hits come from the cache and reads from outside it; their sum stays comparable however warm
  // the cache is.
  expect(plan['Shared Hit Blocks'] + plan['Shared Read Blocks']).toBeLessThan(20);
});
