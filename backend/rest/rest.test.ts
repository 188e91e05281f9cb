/*
 * Drives the REST layer over real HTTP against a test backend, partly with plain `fetch` and
 * partly with the client library, to pin down statuses, headers, error codes and JSON types. One
 * server lives for the whole run, while each test gets a new person in `ann`, whose token and id
 * the requests use. Helpers read `ann` only when called, because it is still unset while the
 * suites are being defined.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { startTestBackend, type Person, type TestBackend } from '../testing';
import { signToken } from '../tokens';

let server: TestBackend;
let ann: Person;

beforeAll(async () => {
  server = await startTestBackend();
});
afterAll(() => server.close());
// Runs before the `beforeEach` inside a suite, so the rows inserted there can already carry this
// person's id.
beforeEach(async () => {
  ann = await server.person();
});

/** A request without the client library, as the app's own `fetchJson` sends it. */
async function rest(
  path: string,
  { method = 'GET', headers = {}, body }: { method?: string; headers?: object; body?: unknown } = {},
) {
  // A string body goes out as it is, which lets a test send broken JSON. An undefined body stays
  // undefined, as a GET needs. `headers` is spread last, so a test can replace the token.
  const answer = await fetch(`${server.url}/rest/v1/${path}`, {
    method,
    headers: { apikey: server.anonKey, Authorization: `Bearer ${ann.token}`, ...headers },
    body: typeof body === 'string' ? body : JSON.stringify(body),
  });
  // Read as text first, because answers to HEAD, and writes that return no rows, have no body to
  // parse.
  const text = await answer.text();
  return { status: answer.status, headers: answer.headers, body: text ? JSON.parse(text) : null };
}

/**
 * Asks for a bare object in place of a list. `BACK` makes a write return its rows; a write needs
 * both headers to return one object.
 */
const ONE = { Accept: 'application/vnd.pgrst.object+json' };
const BACK = { Prefer: 'return=representation' };

describe('reading', () => {
  // `rest` comes last and so may replace the date. Inside this function the name means the extra
  // fields, not the request helper.
  const meal = (food_name: string | null, rest: object) => ({
    user_id: ann.id,
    date: '2025-03-05',
    source: 'ai_chat',
    food_name,
    ...rest,
  });

  // The four calorie values differ, so they identify the rows in the expected lists below. The
  // names hold a comma, quotes and a backslash to exercise the quoting rules, and one name and one
  // meal type are null.
  beforeEach(async () => {
    const { error } = await ann.client
      .from('meal_records')
      .insert([
        meal('rice, white', { calories: 232, meal_type: 'lunch', date: '2025-03-04' }),
        meal('say "hi" \\o/', { calories: 94.5, meal_type: null, date: '2025-03-05' }),
        meal('tea', { calories: 0, meal_type: 'snack', date: '2025-03-06' }),
        meal(null, { calories: 30, meal_type: 'dinner', date: '2025-03-07' }),
      ]);
    // The client hands back an error instead of throwing it, so a failed insert would otherwise go
    // unnoticed.
    expect(error).toBeNull();
  });

  // Each case pairs a query with the calories it should give, in order. `neq.lunch` leaves out the
  // row with 94.5, because comparing its null type yields null, not true. In the `in` list with
  // quotes, the backslashes are undone first, so the second item matches the stored name with its
  // quotes and single backslash. In the last case the ascending order is 0, 30, 94.5, 232; offset
  // 1 skips the 0 and limit 2 keeps 30 and 94.5.
  it.each([
    ['date=gte.2025-03-05&date=lt.2025-03-07', [94.5, 0]],
    ['calories=gt.30&calories=lte.232', [232, 94.5]],
    ['meal_type=is.null', [94.5]],
    ['meal_type=not.is.null&food_name=not.is.null', [232, 0]],
    ['food_name=eq.rice, white', [232]],
    ['meal_type=neq.lunch', [0, 30]],
    ['meal_type=in.(lunch,snack)', [232, 0]],
    ['meal_type=not.in.("lunch","snack")', [30]],
    ['food_name=in.("rice, white","say \\"hi\\" \\\\o/")', [232, 94.5]],
    ['meal_type=in.()', []],
    ['or=(meal_type.is.null,calories.eq.0)', [94.5, 0]],
    ['or=(food_name.eq."rice, white",and(calories.gt.20,calories.lt.40))', [232, 30]],
    ['order=meal_type.desc', [94.5, 0, 232, 30]], // nulls first, as Postgres does
    ['order=meal_type.desc.nullslast,id.asc', [0, 232, 30, 94.5]],
    ['order=calories.asc&limit=2&offset=1', [30, 94.5]],
  ])('%s', async (query, calories) => {
    // SQL promises no order by itself, so cases that do not test ordering are sorted by id, which
    // is the order of insertion. `encodeURI` escapes spaces and quotes but leaves `&` and `=` to
    // separate the parameters.
    const { status, body } = await rest(
      `meal_records?select=calories&${encodeURI(query)}${query.includes('order') ? '' : '&order=id'}`,
    );
    expect(status).toBe(200);
    expect(body.map((row: { calories: number }) => row.calories)).toEqual(calories);
  });

  it('counts without sending rows', async () => {
    const count = (query: string) =>
      rest(`meal_records?${query}`, { method: 'HEAD', headers: { Prefer: 'count=exact' } });
    expect((await count('select=id')).headers.get('content-range')).toBe('0-3/4');
    expect((await count('select=id&limit=2')).headers.get('content-range')).toBe('0-1/4');
    expect((await count('select=id&calories=gt.999')).headers.get('content-range')).toBe('*/0');
    const counted = await ann.client.from('meal_records').select('id', { count: 'exact', head: true });
    expect(counted).toMatchObject({ error: null, count: 4 });
  });

  // The 1000 new rows join the 4 from `beforeEach`, so 1004 exist. A limit of 5000 is cut to 1000
  // just like no limit at all, and offset 1000 leaves the last 4.
  it('gives a thousand rows at most', async () => {
    await server.sql(
      `insert into public.meal_records (user_id, date, source)
       select $1, '2020-01-01'::date + n, 'ai_chat' from generate_series(1, 1000) n`,
      [ann.id],
    );
    for (const query of ['', '&limit=5000']) {
      expect((await rest(`meal_records?select=id${query}`)).body).toHaveLength(1000);
    }
    expect((await rest('meal_records?select=id&offset=1000')).body).toHaveLength(4);
  });

  // `eq.1` meets no row and `gt.1` meets three (232, 94.5 and 30); both must be refused, since
  // neither gives exactly one.
  it('gives one row alone, and refuses none or several', async () => {
    expect((await rest('meal_records?select=calories&food_name=eq.tea', { headers: ONE })).body).toEqual({
      calories: 0,
    });
    for (const query of ['calories=eq.1', 'calories=gt.1']) {
      expect(await rest(`meal_records?${query}`, { headers: ONE })).toMatchObject({
        status: 406,
        body: { code: 'PGRST116' },
      });
    }
  });

  // Relies on the test database already holding article 1 in the category `metabolic`.
  it('embeds the row behind a foreign key, or null', async () => {
    const articles = await ann.client
      .from('university_articles')
      .select('id, title, university_categories (name, slug)')
      .in('id', [1])
      .single();
    expect(articles.data).toMatchObject({ id: 1, university_categories: { slug: 'metabolic' } });

    // Has no `category_id`, so the embedded category must be present as null and the article must
    // not drop out of the list.
    await server.sql(`insert into public.university_articles (title) values ('without a topic')`);
    const { body } = await rest(
      'university_articles?select=title,university_categories(slug)&category_id=is.null',
    );
    expect(body).toEqual([{ title: 'without a topic', university_categories: null }]);
  });

  // The updates have no filter and the read asks for one row, so the test depends on the person
  // seeing exactly one profile, their own. The timestamp is sent with +08:00 and comes back as the
  // same instant in UTC: 16:10 becomes 08:10.
  it('keeps every type as JSON has it', async () => {
    await ann.client.from('profiles').update({
      weight: 61.25,
      birthday: '1990-02-28',
      focus_areas: ['sleep', 'a "quoted", one'],
      reminder_settings: { water: [8, 12] },
      fetus_count: 2,
      welcome_shown_at: '2025-03-05T16:10:00.5+08:00',
    });
    const { body } = await rest('profiles?select=*', { headers: ONE });
    expect(body).toMatchObject({
      weight: 61.25,
      birthday: '1990-02-28',
      focus_areas: ['sleep', 'a "quoted", one'],
      reminder_settings: { water: [8, 12] },
      fetus_count: 2,
      welcome_shown_at: '2025-03-05T08:10:00.5+00:00',
    });
    // The null must arrive as an SQL null. A JSON `null` stored in the column would not match
    // `is.null`.
    await ann.client.from('profiles').update({ reminder_settings: null });
    expect((await rest('profiles?reminder_settings=is.null&select=id')).body).toHaveLength(1);
  });
});

describe('writing', () => {
  // Follows one row through its life. Without `return=representation` a write answers with a
  // status alone, 201 for POST and 204 for the others; with it, POST keeps 201 and PATCH gives 200
  // with the rows.
  it('inserts, changes and deletes by the id alone', async () => {
    const row = { user_id: ann.id, date: '2025-03-05', source: 'ai_chat', calories: 99 };
    expect(await rest('meal_records', { method: 'POST', body: row })).toMatchObject({
      status: 201,
      body: null,
    });
    // `select` also shapes what a write returns, here just two columns of the new row.
    const made = await rest('meal_records?select=id,calories', {
      method: 'POST',
      body: row,
      headers: { ...BACK, ...ONE },
    });
    expect(made).toMatchObject({ status: 201, body: { id: expect.any(Number), calories: 99 } });

    const at = `meal_records?id=eq.${made.body.id}`;
    expect(await rest(at, { method: 'PATCH', body: { meal_review: 'good' } })).toMatchObject({
      status: 204,
      body: null,
    });
    // The review from the previous PATCH is still there, so a change touches only the columns it
    // is sent, while the answer shows the whole row.
    expect(await rest(at, { method: 'PATCH', body: { calories: 1 }, headers: BACK })).toMatchObject({
      status: 200,
      body: [{ meal_review: 'good', calories: 1 }],
    });
    expect(await rest(at, { method: 'DELETE' })).toMatchObject({ status: 204, body: null });
    // A change without a match succeeds with an empty list, which the app reads.
    expect(await rest(at, { method: 'PATCH', body: { calories: 1 }, headers: BACK })).toMatchObject({
      status: 200,
      body: [],
    });
  });

  // The rows leave out `steps_count`, so the filter meets them through a default of 0. The update
  // would set both to 7; the refusal comes inside the transaction, and the last read proves that
  // it was rolled back.
  it('writes nothing when one row is asked for and several are met', async () => {
    const day = (date: string) => ({ user_id: ann.id, date });
    await ann.client.from('daily_output').insert([day('2025-03-04'), day('2025-03-05')]);
    const refused = await rest('daily_output?steps_count=eq.0', {
      method: 'PATCH',
      body: { steps_count: 7 },
      headers: { ...ONE, ...BACK },
    });
    expect(refused).toMatchObject({ status: 406, body: { code: 'PGRST116' } });
    expect((await rest('daily_output?steps_count=eq.7')).body).toEqual([]);
  });

  // The second call sends 900 steps and a null heart rate but no weight. The steps change, the
  // heart rate is cleared, and the weight of 60 stays, because an absent key is not a null. The
  // same id shows that the row was updated, not replaced. The status is 201 even so, as for every
  // POST that succeeds.
  it('merges an upsert column by column, and a sent null clears', async () => {
    const upsert = (fields: object) =>
      rest('daily_output?on_conflict=user_id,date', {
        method: 'POST',
        headers: { Prefer: 'return=representation,resolution=merge-duplicates' },
        body: { user_id: ann.id, date: '2025-03-05', ...fields },
      });
    const [first] = (await upsert({ steps_count: 500, heart_rate_avg: 70, body_weight: 60 })).body;
    const second = await upsert({ steps_count: 900, heart_rate_avg: null });
    expect(second.status).toBe(201);
    expect(second.body).toMatchObject([
      { id: first.id, steps_count: 900, heart_rate_avg: null, body_weight: 60 },
    ]);
  });

  // The second call meets existing rows for both documents. Ignored rows are not returned, hence
  // the empty list, and the final read shows that `web` did not overwrite `android`.
  it('leaves what is there alone when duplicates are ignored', async () => {
    const accept = (platform: string) =>
      ann.client
        .from('user_agreements')
        .upsert(
          ['terms', 'privacy'].map((doc_type) => ({
            user_id: ann.id,
            doc_type,
            doc_version: '1.0',
            platform,
          })),
          { onConflict: 'user_id,doc_type,doc_version', ignoreDuplicates: true },
        )
        .select('platform');
    expect((await accept('android')).data).toEqual([{ platform: 'android' }, { platform: 'android' }]);
    expect((await accept('web')).data).toEqual([]);
    expect((await ann.client.from('user_agreements').select('platform')).data).toEqual([
      { platform: 'android' },
      { platform: 'android' },
    ]);
  });

  // Even samples have `val2` and odd ones do not, so the rows differ in their keys. The client
  // lists the union of the keys in `columns`, which lets such a mixed list through; the absent
  // values become null.
  it('takes 500 samples at once, of which some have a second value', async () => {
    // The minute is `i`, which rolls over into hours: 499 becomes 08:19. Each timestamp is
    // therefore unique, and no two samples share the conflict key.
    const samples = Array.from({ length: 500 }, (_, i) => ({
      user_id: ann.id,
      metric: i % 2 ? 'steps' : 'blood_pressure',
      ts: new Date(Date.UTC(2025, 2, 5, 0, i)).toISOString(),
      date: '2025-03-05',
      val: i,
      ...(i % 2 ? {} : { val2: 80 }),
    }));
    // Sent twice: the second round must meet the conflict key of all 500 rows and add none. Of
    // these, the 250 odd samples have no `val2`.
    const upsert = () =>
      ann.client.from('health_samples').upsert(samples, { onConflict: 'user_id,metric,ts' });
    expect((await upsert()).error).toBeNull();
    expect((await upsert()).error).toBeNull();
    const count = async (query: string) =>
      (
        await rest(`health_samples?${query}`, { method: 'HEAD', headers: { Prefer: 'count=exact' } })
      ).headers.get('content-range');
    expect(await count('select=ts')).toBe('0-499/500');
    expect(await count('val2=is.null')).toBe('0-249/250');
  });

  // The first row has no `status`. Filled with null it breaks the not-null rule (23502); with
  // `missing=default` it becomes `active`. The `target_weight` of 5 is dropped, because `columns`
  // does not name it.
  it('fills missing keys with null, or with the default when asked to', async () => {
    const insert = (prefer: string) =>
      rest('user_goals?columns="user_id","goal_type","status"', {
        method: 'POST',
        headers: { Prefer: `${prefer}return=representation` },
        body: [
          { user_id: ann.id, goal_type: 'maintain' },
          { user_id: ann.id, goal_type: 'maintain', status: 'done', target_weight: 5 },
        ],
      });
    expect((await insert('')).body.code).toBe('23502');
    expect((await insert('missing=default, ')).body).toMatchObject([
      { status: 'active', target_weight: null },
      { status: 'done', target_weight: null }, // not among the named columns
    ]);
  });

  // The header replaces the person's token with the anonymous key. The 8 rows are those that the
  // test database holds for the locale `zh`.
  it('reads all prompts with the key while somebody is signed in', async () => {
    const { status, body } = await rest('system_prompts?locale=eq.zh&select=key,version', {
      headers: { Authorization: `Bearer ${server.anonKey}` },
    });
    expect([status, body.length]).toEqual([200, 8]);
  });
});

describe('refusing', () => {
  const meal = (fields: object = {}) => ({
    user_id: ann.id,
    date: '2025-03-05',
    source: 'ai_chat',
    ...fields,
  });
  // The body is a function because the table of cases is built while the suite is being defined,
  // when `ann` is not yet set. It is called inside the test.
  const post = (path: string, body: () => unknown, headers: object = {}) => ({
    path,
    body,
    headers,
    method: 'POST',
  });

  // A column that does not exist is PGRST204 when written but 42703 when read. The cases with
  // `constructor` make sure that operators and order words are not looked up among the built-in
  // properties of an object. In `eq.1'--` the quote is part of a bound value, so the cast to a
  // number fails with 22P02. A missing permission is 403 for a signed-in person but 401 without a
  // token.
  it.each([
    [400, 'PGRST102', post('meal_records', () => [meal(), meal({ calories: 1 })])],
    [400, 'PGRST102', post('meal_records', () => '{"half":')],
    [400, 'PGRST204', post('meal_records', () => meal({ colour: 'red' }))],
    [400, '42703', { path: 'meal_records?colour=eq.red' }],
    [400, '42703', { path: 'meal_records?select=colour' }],
    [400, '42703', { path: 'meal_records?order=colour' }],
    [404, 'PGRST205', { path: 'recipes' }],
    [404, 'PGRST202', post('rpc/cook', () => ({}))],
    [404, 'PGRST202', post('rpc/siri_key_revoke', () => ({ p_phone: 'x' }))],
    [400, 'PGRST100', { path: 'meal_records?calories=around.5' }],
    [400, 'PGRST100', { path: 'meal_records?calories=constructor.5' }],
    [400, 'PGRST100', { path: 'meal_records?order=id.constructor' }],
    [400, 'PGRST100', { path: 'meal_records?or=(calories.eq.5' }],
    [400, 'PGRST100', { path: 'meal_records?limit=all' }],
    [400, '22P02', { path: 'meal_records?calories=eq.many' }],
    [400, '22P02', { path: "meal_records?calories=eq.1'--" }],
    [400, '23502', post('meal_records', () => ({ user_id: ann.id, source: 'ai_chat' }))],
    [403, '42501', post('tenants', () => ({ slug: 'mine', name: 'Mine' }))],
    [403, '42501', { path: 'sms_countries' }],
    [401, '42501', { path: 'meal_records', headers: { Authorization: '' } }],
    [406, 'PGRST106', { path: 'users', headers: { 'Accept-Profile': 'auth' } }],
    [406, 'PGRST106', { ...post('users', () => ({})), headers: { 'Content-Profile': 'auth' } }],
    [401, 'PGRST301', { path: 'meal_records', headers: { Authorization: 'Bearer a.b.c' } }],
  ])(
    '%i %s',
    async (status, code, call: { path: string; method?: string; body?: () => unknown; headers?: object }) => {
      const answer = await rest(encodeURI(call.path), { ...call, body: call.body?.() });
      expect(answer).toMatchObject({ status, body: { code, message: expect.any(String) } });
      // All four keys must be there even when `details` and `hint` have nothing to say; they are
      // then null.
      expect(Object.keys(answer.body).sort()).toEqual(['code', 'details', 'hint', 'message']);
    },
  );

  // The first insert succeeds and its repetition breaks the unique key. The upsert then names a
  // new day twice, and Postgres refuses to touch the same row a second time within one statement.
  // The final read finds only the first day, so the refused upsert left nothing behind.
  it('answers duplicates with 409, and one upsert that names a row twice with 500', async () => {
    const day = { user_id: ann.id, date: '2025-03-05' };
    // With no preference given the header is empty, which matches no known wish and so means a
    // plain insert.
    const insert = (body: unknown, query = '', Prefer = '') =>
      rest(`daily_input${query}`, { method: 'POST', body, headers: { Prefer } });
    expect((await insert(day)).status).toBe(201);
    expect(await insert(day)).toMatchObject({ status: 409, body: { code: '23505' } });
    const next = { ...day, date: '2025-03-06' };
    expect(
      await insert([next, next], '?on_conflict=user_id,date', 'resolution=merge-duplicates'),
    ).toMatchObject({ status: 500, body: { code: '21000' } });
    expect((await rest('daily_input?select=date')).body).toEqual([{ date: '2025-03-05' }]);
  });

  it('tells an expired token from a forged one', async () => {
    // `exp` counts seconds since 1970, so 1 is long past. The signature is good, which makes the
    // age the only fault.
    const expired = signToken({ role: 'authenticated', sub: ann.id, exp: 1 }, server.backend.secret);
    const forged = signToken({ role: 'service_role', sub: ann.id }, 'another secret');
    // Signed with the right secret, yet refused like the forged one: a token that claims
    // `service_role` is not accepted here.
    const self = signToken({ role: 'service_role', sub: ann.id }, server.backend.secret);
    // `Promise.all` keeps the order of the tokens whichever answer comes first, so index 0 is the
    // expired one.
    const codes = await Promise.all(
      [expired, forged, self].map(async (token) => {
        const answer = await rest('profiles', { headers: { Authorization: `Bearer ${token}` } });
        return [answer.status, answer.body.code, answer.body.message];
      }),
    );
    expect(codes[0]).toEqual([401, 'PGRST303', 'JWT expired']);
    expect(codes.slice(1).map(([status, code]) => [status, code])).toEqual([
      [401, 'PGRST301'],
      [401, 'PGRST301'],
    ]);
  });
});
