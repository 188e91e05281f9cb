/*
 * Tries the database procedures the way the app reaches them, as a signed-in person calling `rpc`,
 * and then reads the tables to see what changed. One backend serves the whole run. What no
 * person's client does here, such as inviting, ageing an account or starting the cleanup jobs,
 * goes through `server.sql`. Tests that read rows back without a user filter rely on row policies
 * and on `ann` being new.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { removePhotosOfDeletedAccounts } from '@/backend/functions/photos';
import { startTestBackend, type Person, type TestBackend } from '@/backend/testing';

let server: TestBackend;
let ann: Person;

beforeAll(async () => {
  server = await startTestBackend();
});
afterAll(() => server.close());
// The database is shared and not emptied between tests, so a new person stands in for an empty
// table. Articles belong to nobody, and their counts do carry over.
beforeEach(async () => {
  ann = await server.person();
});

describe('the day’s totals', () => {
  const date = '2025-03-05';
  // `user` stays Ann whoever calls, so `sync(ben)` is Ben asking for Ann's totals.
  const sync = (who: Person, user = ann.id) =>
    who.client.rpc('sync_daily_input_from_meals', { p_user_id: user, p_date: date });
  const ledger = async () => (await ann.client.from('daily_input').select('*').order('date')).data;

  it('follow meals and supplements, but not what was run off', async () => {
    // `fields` is spread last so that a meal can replace the day, as the one of 500 calories does.
    const meal = (source: string, fields: object) => ({ user_id: ann.id, date, source, ...fields });
    // The 9999 must be replaced, not added to. The row of the day before must keep its 50,
    // although a meal of 500 is recorded for that day.
    await ann.client.from('daily_input').insert([
      { user_id: ann.id, date, intake_calories_current: 9999, intake_calories_target: 1800 },
      { user_id: ann.id, date: '2025-03-04', intake_calories_current: 50 },
    ]);
    const { error } = await ann.client
      .from('meal_records')
      .insert([
        meal('ai_chat', { calories: 232, gi: 73, water: 10 }),
        meal('ai_chat', { calories: 94, gi: 36, vitamin_c: 8.1 }),
        meal('quick_water', { water: 250 }),
        meal('slow_jogging', { calories: 30, gi: 99 }),
        meal('ai_chat', { calories: 500, date: '2025-03-04' }),
      ]);
    expect(error).toBeNull();
    const pill = await ann.client
      .from('user_supplements')
      .insert({ user_id: ann.id, name: 'C' })
      .select('id')
      .single();
    await ann.client.from('supplement_intake_log').insert({
      user_id: ann.id,
      supplement_id: pill.data?.id,
      date,
      time_slot: 'noon',
      calories: 5,
      vitamin_c: 500,
      gi: 40,
    });

    // The procedure returns nothing, hence 204 without a body; the result has to be read from the
    // table.
    expect(await sync(ann)).toMatchObject({ error: null, status: 204 });
    // Calories are 232 + 94 from the meals and 5 from the supplement, 331 in all; the 30 of
    // `slow_jogging` are left out. Water is 10 + 250, vitamin C 8.1 + 500. The average GI takes
    // only the two meals, (73 + 36) / 2 = 54.5: neither the supplement's 40 nor the jogging's 99
    // counts. The target of 1800 was set by hand and survives, while the one for sodium comes from
    // the column's default.
    expect(await ledger()).toMatchObject([
      { date: '2025-03-04', intake_calories_current: 50 },
      {
        date,
        intake_calories_current: 331,
        intake_calories_target: 1800,
        intake_water_current: 260,
        intake_vitamin_c_current: 508.1,
        intake_sodium_target: 2300,
        intake_avg_gi_current: 55, // from 54.5
        gi_count: 2,
      },
    ]);
  });

  it('are never below zero, and never another’s', async () => {
    const ben = await server.person();
    await ann.client.from('daily_input').insert({ user_id: ann.id, date, intake_calories_current: 7 });
    await ann.client.from('meal_records').insert({ user_id: ann.id, date, source: 'ai_chat', calories: -3 });
    // 42501 is the Postgres code for insufficient privilege. Ben's call has to come before Ann's
    // own, because the 7 that is still there proves that the refused call wrote nothing.
    expect((await sync(ben)).error?.code).toBe('42501');
    expect(await ledger()).toMatchObject([{ intake_calories_current: 7 }]);
    await sync(ann);
    // The only meal has -3 calories, so the sum is raised to 0. Without any GI the average is 0
    // too, not null.
    expect(await ledger()).toMatchObject([
      { intake_calories_current: 0, intake_avg_gi_current: 0, gi_count: 0 },
    ]);
  });

  it('make no row of their own', async () => {
    // Without a row for the day the call succeeds and changes nothing, so whoever wants totals
    // must insert the row first.
    expect((await sync(ann)).error).toBeNull();
    expect(await ledger()).toEqual([]);
  });
});

it('archives the days that a phone left behind, and keeps what the history has', async () => {
  const days = ['2025-03-03', '2025-03-04', '2025-03-05'];
  // The index becomes the water, 0, 1 and 2, so that each day can be recognised after the move.
  await ann.client
    .from('daily_input')
    .insert(days.map((date, i) => ({ user_id: ann.id, date, intake_water_current: i })));
  await ann.client
    .from('daily_input_history')
    .insert({ user_id: ann.id, date: '2025-03-03', intake_water_current: 100 });
  await server.sql('select public.archive_stale_days()');
  expect((await ann.client.from('daily_input').select('date')).data).toEqual([{ date: '2025-03-05' }]);
  const history = await ann.client
    .from('daily_input_history')
    .select('date, intake_water_current, original_created_at')
    .order('date');
  // The 3rd was in the history already and keeps its 100 instead of taking the 0; its duplicate
  // still leaves `daily_input`. The 4th is moved with its 1 and the time at which it was created.
  expect(history.data).toEqual([
    { date: '2025-03-03', intake_water_current: 100, original_created_at: null },
    { date: '2025-03-04', intake_water_current: 1, original_created_at: expect.any(String) },
  ]);
});

it('lists the days with records, newest first', async () => {
  // A new person gets empty lists, not null.
  expect((await ann.client.rpc('user_backfill_dates')).data).toEqual({
    meal_dates: [],
    output_dates: [],
    sample_dates: [],
  });
  const on = (date: string) => ({ user_id: ann.id, date, source: 'ai_chat' });
  // Two meals on the 5th give one entry, and the insert order differs from the expected one.
  await ann.client.from('meal_records').insert([on('2025-03-01'), on('2025-03-05'), on('2025-03-05')]);
  expect((await ann.client.rpc('user_backfill_dates')).data).toMatchObject({
    meal_dates: ['2025-03-05', '2025-03-01'],
  });
});

it('counts views and likes, and answers with the count', async () => {
  const views = async () => (await ann.client.rpc('increment_article_views', { article_id: 2 })).data;
  // The starting count comes from the seeds, so only the difference between two calls is compared.
  const first = await views();
  expect(await views()).toBe(first + 1);
  const [comment] = await server.sql(
    `insert into public.university_comments (article_id, content, language, moderation_status) values (1, 'x', 'en', 'approved') returning id`,
  );
  expect((await ann.client.rpc('increment_comment_likes', { comment_id: comment.id })).data).toBe(1);
});

describe('a clinic’s invitation', () => {
  // Makes the request directly in the table and returns its id. The clinic `greenleaf` has to be
  // among the seeds.
  const invite = async (who: Person) => {
    const [{ id }] = await server.sql<{ id: string }>(
      `insert into public.clinic_claim_requests (user_id, tenant_id, message)
       values ($1, (select id from public.tenants where slug = 'greenleaf'), 'Join us') returning id`,
      [who.id],
    );
    return id;
  };
  const answer = (who: Person, p_id: string, p_accept: boolean) =>
    who.client.rpc('respond_claim_request', { p_id, p_accept });

  it('is shown, accepted once, and opens the clinic’s card', async () => {
    expect((await ann.client.rpc('get_my_claim_request')).data).toBeNull();
    expect((await ann.client.rpc('get_my_tenant_card')).data).toBeNull();
    const id = await invite(ann);
    expect((await ann.client.rpc('get_my_claim_request')).data).toMatchObject({
      id,
      message: 'Join us',
      tenant: { name: 'Greenleaf Nutrition', brand_color: '#2f9e6e' },
    });
    expect(await answer(ann, id, true)).toMatchObject({ error: null, data: true });
    // An answer is final: a second one fails, even if it says the opposite.
    expect((await answer(ann, id, false)).error).not.toBeNull();
    expect((await ann.client.rpc('get_my_claim_request')).data).toBeNull();

    const { data } = await ann.client.rpc('get_my_tenant_card');
    expect(data).toMatchObject({ slug: 'greenleaf', staff: [{ is_admin: true }, {}, {}] });
    // `single` gives data only for exactly one row, so this also shows that no other clinic has
    // become visible.
    expect((await ann.client.from('tenants').select('learn_page_limit').single()).data).toEqual({
      learn_page_limit: 10,
    });
  });

  it('is nobody else’s to answer; declining changes nothing', async () => {
    const ben = await server.person();
    const id = await invite(ann);
    // Ben's refused attempt must leave the invitation open, or Ann could not decline it next.
    expect((await answer(ben, id, true)).error).not.toBeNull();
    // True means that the answer was taken, not that the invitation was accepted.
    expect((await answer(ann, id, false)).data).toBe(true);
    expect((await ann.client.from('profiles').select('tenant_id').single()).data).toEqual({
      tenant_id: null,
    });
    expect((await ann.client.from('tenants').select('id')).data).toEqual([]);
  });
});

it('ends a deleted account two weeks after its confirmation, photos included', async () => {
  const [old, older, recent] = [await server.person(), await server.person(), await server.person()];
  // With photos left an account goes after 15 days, not 14, so 15 is just over the limit and 13 is
  // clearly before it.
  for (const [who, days] of [
    [old, 15],
    [older, 100],
    [recent, 13],
  ] as const) {
    await who.client.from('meal_records').insert({ user_id: who.id, date: '2025-03-05', source: 'ai_chat' });
    await server.sql(`insert into storage.objects (bucket_id, name) values ('food-images', $1)`, [
      `${who.id}/1_abcdef.jpg`,
    ]);
    await server.sql(
      `update public.profiles set deletion_confirmed_at = now() - $2::int * interval '1 day' where id = $1`,
      [who.id, days],
    );
  }
  await server.sql('select public.purge_deleted_accounts()');
  // Photos have no user column here; they are found by their path, which begins with the id of the
  // account.
  const left = async ({ id }: Person) => {
    const [row] = await server.sql(
      `select (select count(*) from auth.users where id = $1) as users,
        (select count(*) from public.meal_records where user_id = $1) as meals,
        (select count(*) from storage.objects where name like $1::text || '/%') as photos`,
      [id],
    );
    return row;
  };
  expect(await left(old)).toEqual({ users: 0, meals: 0, photos: 0 });
  expect(await left(older)).toEqual({ users: 0, meals: 0, photos: 0 });
  expect(await left(recent)).toEqual({ users: 1, meals: 1, photos: 1 });
});

it('waits a day for the photos to be removed first, since their files would stay in a hosted storage', async () => {
  const path = `${ann.id}/1_abcdef.jpg`;
  const photos = ann.client.storage.from('food-images');
  await photos.upload(path, Buffer.from('photo'), { contentType: 'image/jpeg' });
  // 14.5 days lie between the two weeks and the extra day, where only the remaining photo holds
  // the account back.
  await server.sql(
    `update public.profiles set deletion_confirmed_at = now() - interval '14.5 days' where id = $1`,
    [ann.id],
  );
  const purge = async () => {
    await server.sql('select public.purge_deleted_accounts()');
    return (await server.sql('select 1 from auth.users where id = $1', [ann.id])).length;
  };
  expect(await purge()).toBe(1);
  await removePhotosOfDeletedAccounts(server.backend);
  expect((await photos.download(path)).error).not.toBeNull();
  // No time has passed since the first attempt, so it is the removal of the photo that lets the
  // account go.
  expect(await purge()).toBe(0);
});

it('lets each role call what is meant for it, and nobody the server’s own', async () => {
  // Postgres grants execute on a new function to everybody by default, and this check counts such
  // grants. A function added without a revoke therefore turns up in the lists below.
  const callable = async (role: string) =>
    (
      await server.sql<{ name: string }>(
        `select proname as name from pg_proc where pronamespace = 'public'::regnamespace
           and has_function_privilege($1, oid, 'execute') order by proname`,
        [role],
      )
    ).map(({ name }) => name);
  expect(await callable('anon')).toEqual(['sms_supported_codes']);
  expect(await callable('authenticated')).toEqual([
    'get_my_claim_request',
    'get_my_tenant_card',
    'increment_article_views',
    'increment_comment_likes',
    'respond_claim_request',
    'siri_key_revoke',
    'sms_supported_codes',
    'sync_daily_input_from_meals',
    'user_backfill_dates',
  ]);
  // `proconfig` is null for a function without settings. Without `coalesce` the condition would be
  // null as well, and just those functions would be missed. An empty search path keeps the
  // caller's own path from deciding which tables a function's names refer to.
  const loose = await server.sql(
    `select proname from pg_proc where pronamespace = 'public'::regnamespace
       and not coalesce(proconfig, '{}') @> array['search_path=""']`,
  );
  expect(loose).toEqual([]);
});
