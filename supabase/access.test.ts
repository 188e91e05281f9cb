/*
 * Checks in a real test database what each signed-in person may read and write. Ann and Ben act
 * through their own clients, while `server.sql` prepares rows and looks at the result past the
 * limits set for clients. All tests share one server and nothing is reset between them, so rows
 * and names left by one test are still there for the next, and the order of the tests counts. A
 * refusal shows in two ways: a missing right or a forbidden new row gives the error 42501, whereas
 * rows hidden by row security simply do not match, without an error.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { startTestBackend, type Person, type TestBackend } from '@/backend/testing';

let server: TestBackend;
let ann: Person;
let ben: Person;

beforeAll(async () => {
  server = await startTestBackend();
  [ann, ben] = [await server.person(), await server.person()];
});
afterAll(() => server.close());

interface OwnTable {
  /** What the owner of a row may do, as first letters of select, insert, update and delete. */
  rights: string;
  /**
   * The values for an insert, without `user_id`, which the test adds.
   */
  row: Record<string, unknown>;
  /**
   * An update to try on that row. The owner succeeds only where `rights` has a `u`; elsewhere it
   * must be refused. It is also laid over the row that Ben tries to plant in Ann's name.
   */
  change: Record<string, unknown>;
}

const date = '2025-03-05';
/**
 * A new table with a `user_id` column needs an entry here or in `elsewhere` below, or the coverage
 * test fails. Where `i` is missing, the server writes the row, and `change` must name a column
 * that the owner may update.
 */
const OWN: Record<string, OwnTable> = {
  user_preferences: { rights: 'siu', row: { prefs: { a: 1 } }, change: { prefs: { a: 2 } } },
  user_activity: { rights: 'siu', row: { current_page: 'home' }, change: { current_page: 'water' } },
  user_agreements: {
    rights: 'si',
    row: { doc_type: 'terms', doc_version: '1.0' },
    change: { platform: 'web' },
  },
  device_push_tokens: {
    rights: 'siud',
    row: { token: 'T1', platform: 'android' },
    change: { sandbox: true },
  },
  daily_input: { rights: 'siu', row: { date }, change: { intake_water_current: 250 } },
  daily_input_history: { rights: 'siu', row: { date }, change: { intake_water_current: 250 } },
  meal_records: { rights: 'siud', row: { date, source: 'ai_chat' }, change: { calories: 1 } },
  user_favorite_meals: {
    rights: 'siud',
    row: { food_name: 'rice', food_data: {} },
    change: { food_name: 'tea' },
  },
  user_goals: { rights: 'siu', row: { goal_type: 'maintain' }, change: { status: 'done' } },
  daily_output: { rights: 'siu', row: { date }, change: { steps_count: 9 } },
  daily_output_history: { rights: 'siu', row: { date }, change: { steps_count: 9 } },
  health_samples: {
    rights: 'siu',
    row: { metric: 'steps', ts: '2025-03-05T08:00:00Z', date, val: 5 },
    change: { val: 6 },
  },
  user_supplements: { rights: 'siu', row: { name: 'Zinc' }, change: { active: false } },
  ravo_chat_history: {
    rights: 'siu',
    row: { session_id: 's', content: 'private' },
    change: { hidden: 1 },
  },
  ai_memories: {
    rights: 'siud',
    row: { source: 'manual', content: 'private' },
    change: { is_active: false },
  },
  daily_evaluation_cache: { rights: 'su', row: { status: 'fine' }, change: { updated_at: '2025-03-05' } },
  clinic_messages: { rights: 'su', row: { body: 'private' }, change: { status: 'read' } },
};

// The two tests of a table belong together: the first leaves one row of Ann's, and the second
// reads, changes and perhaps deletes it. Without the right to delete, that row stays for the rest
// of the run.
describe.each(Object.entries(OWN))('%s', (table, { rights, row, change }) => {
  // Reads past the clients, so it also shows a change that a client would not be told about.
  const rowsOf = () => server.sql(`select * from public.${table} where user_id = $1`, [ann.id]);

  it('is the owner’s alone', async () => {
    const mine = { user_id: ann.id, ...row };
    if (rights.includes('i')) {
      expect((await ann.client.from(table).insert(mine)).error).toBeNull();
    } else {
      // The owner's own insert must fail before the server writes the same row in her place.
      expect((await ann.client.from(table).insert(mine)).error?.code).toBe('42501');
      // The column list and the placeholders come from the same keys, in the same order as the
      // values. For `clinic_messages` this gives `(user_id,body) values ($1,$2)`.
      await server.sql(
        `insert into public.${table} (${Object.keys(mine)}) values (${Object.keys(mine).map((_, i) => `$${i + 1}`)})`,
        Object.values(mine),
      );
    }
    const before = await rowsOf();
    expect(before).toHaveLength(1);

    // The other user tries with and without the filter that the app uses.
    expect((await ben.client.from(table).select('*')).data).toEqual([]);
    expect((await ben.client.from(table).select('*').eq('user_id', ann.id)).data).toEqual([]);
    // Either outcome is fine: with the right to update, row security leaves no match and the data
    // is an empty list; without it there is an error and no data. The comparison with `before`
    // proves that nothing changed.
    const changed = await ben.client.from(table).update(change).eq('user_id', ann.id).select('user_id');
    expect(changed.data ?? []).toEqual([]);
    // The answer is not looked at, because a delete that matches nothing reports no error. The
    // comparison below tells whether the row survived.
    await ben.client.from(table).delete().eq('user_id', ann.id);
    // Ben sends this row with Ann's id as its owner. The code 42501 covers both reasons for a
    // refusal: no right to insert at all, or a row that the policy does not accept.
    const planted = await ben.client.from(table).insert({ ...mine, ...change });
    expect(planted.error?.code).toBe('42501');
    expect(await rowsOf()).toEqual(before);
  });

  it('lets the owner do what is listed and no more', async () => {
    expect((await ann.client.from(table).select('*')).data).toHaveLength(1);
    const changed = await ann.client.from(table).update(change).eq('user_id', ann.id).select('user_id');
    if (rights.includes('u')) expect(changed).toMatchObject({ error: null, data: [{ user_id: ann.id }] });
    else expect(changed.error?.code).toBe('42501');
    // A row cannot be given away, even by an owner who may update its other columns.
    const given = await ann.client.from(table).update({ user_id: ben.id }).eq('user_id', ann.id);
    expect(given.error?.code).toBe('42501');
    const removed = await ann.client.from(table).delete().eq('user_id', ann.id);
    // Without the right, deleting one's own row is an open error, not a silent miss. With it,
    // `error` is null and the code is undefined.
    expect(removed.error?.code).toBe(rights.includes('d') ? undefined : '42501');
    expect(await rowsOf()).toHaveLength(rights.includes('d') ? 0 : 1);
  });
});

// The list comes from the database's catalog, so a new table with a `user_id` column fails here
// until somebody decides on its rights. Views with such a column are found too.
it('covers every table that belongs to somebody', async () => {
  const tables = await server.sql<{ name: string }>(
    `select table_name as name from information_schema.columns where table_schema = 'public' and column_name = 'user_id'`,
  );
  const elsewhere = ['supplement_intake_log', 'clinic_claim_requests', 'university_comments'];
  expect(tables.map(({ name }) => name).sort()).toEqual([...Object.keys(OWN), ...elsewhere].sort());
});

it('opens these tables to everybody and no others, and nothing without row security', async () => {
  // Lists the tables and views on which a role holds the select right. This is about the grant
  // alone; row security may still hide the rows. The sorting matters, since the expected list is
  // compared in order.
  const open = async (role: string) =>
    (
      await server.sql<{ name: string }>(
        `select relname as name from pg_class where relnamespace = 'public'::regnamespace
           and relkind in ('r', 'v') and has_table_privilege($1, oid, 'select') order by relname`,
        [role],
      )
    ).map(({ name }) => name);
  expect(await open('anon')).toEqual([
    'app_config',
    'app_legal_versions',
    'app_nutrition_rules',
    'nutrients',
    'nutrition_tips',
    'nutrition_tips_meta',
    'ravo_topics',
    'ravo_topics_meta',
    'system_prompts',
    'tts_meta',
    'tts_voices',
    'v_enabled_sms_countries',
  ]);
  expect(await open('authenticated')).not.toContain('tenant_staff');
  // Views are left out here because row security is switched on for tables, not for views.
  const bare = await server.sql(
    `select relname from pg_class where relnamespace = 'public'::regnamespace and relkind = 'r' and not relrowsecurity`,
  );
  expect(bare).toEqual([]);
  // With several rights in one string, `has_table_privilege` is true if the role has at least one
  // of them. An empty result therefore means that `anon` has none of the four on these tables and
  // views.
  const written = await server.sql(
    `select relname from pg_class c where relnamespace = 'public'::regnamespace and relkind in ('r', 'v')
       and has_table_privilege('anon', c.oid, 'insert, update, delete, truncate')`,
  );
  expect(written).toEqual([]);
});

it('keeps accounts and codes away from both client roles', async () => {
  // The `unnest` pairs each table with both roles, so a failure names the table and the role that
  // reaches it.
  const reachable = await server.sql(
    `select relname, rolname from pg_class, unnest(array['anon', 'authenticated']) rolname
     where relnamespace = 'auth'::regnamespace and relkind = 'r'
       and has_table_privilege(rolname, pg_class.oid, 'select, insert, update, delete')`,
  );
  expect(reachable).toEqual([]);
});

describe('a profile', () => {
  it.each([
    [
      'google',
      'https://example.com/new.png',
      { full_name: 'New', avatar_url: 'https://example.com/new.png' },
    ],
    ['google', '', { full_name: 'New', avatar_url: null }],
    ['email', 'https://example.com/new.png', { full_name: null, avatar_url: null }],
  ])('exists from the first moment, with the names that %s proves (%#)', async (provider, picture, shown) => {
    // Only the account is inserted. The profile read below must have been made by the database
    // along with it, and exactly one is expected.
    const [row] = await server.sql<{ id: string }>(
      'insert into auth.users (raw_app_meta_data, raw_user_meta_data) values ($1, $2) returning id',
      [{ provider }, { full_name: 'New', avatar_url: picture }],
    );
    const made = await server.sql('select full_name, avatar_url from public.profiles where id = $1', [
      row.id,
    ]);
    expect(made).toEqual([shown]);
  });

  it('is written by its owner, except for what the server decides', async () => {
    // A tenant that exists, so that the refusal below cannot be mistaken for a broken reference.
    const [tenant] = await server.sql<{ id: string }>('select id from public.tenants');
    // Gives the error code, or undefined if the update went through.
    const update = async (change: object) =>
      (await ann.client.from('profiles').update(change).eq('id', ann.id)).error?.code;
    expect(await update({ full_name: 'Ann' })).toBeUndefined();
    expect(await update({ tenant_id: tenant.id })).toBe('42501');
    expect(await update({ deletion_confirmed_at: '2025-03-05' })).toBe('42501');
    expect(await update({ deletion_requested_at: '2025-03-05' })).toBe('42501');
    expect(await update({ deletion_token: 'x' })).toBe('42501');

    // The owner could not set these fields above, so the server does. The next update shows the
    // one change left to her: emptying them, which withdraws the request.
    await server.sql(
      `update public.profiles set deletion_requested_at = now(), deletion_token = 'hash' where id = $1`,
      [ann.id],
    );
    expect(await update({ deletion_requested_at: null, deletion_token: null })).toBeUndefined();

    expect((await ben.client.from('profiles').select('id')).data).toEqual([{ id: ben.id }]);
    const foreign = await ben.client
      .from('profiles')
      .update({ full_name: 'B' })
      .eq('id', ann.id)
      .select('id');
    expect(foreign.data).toEqual([]);
    expect((await ann.client.from('profiles').delete().eq('id', ann.id)).error?.code).toBe('42501');
    expect((await ann.client.from('profiles').insert({ id: ann.id })).error?.code).toBe('42501');
  });
});

// The conflict key includes the user, so Ben's upsert does not collide with Ann's row and would
// leave two holders by itself. The database has to remove the earlier one, which Ben has no right
// to touch. The third registration shows that it works in the other direction too.
it('moves a push token to whoever registered it last', async () => {
  const register = ({ id, client }: Person) =>
    client
      .from('device_push_tokens')
      .upsert({ user_id: id, token: 'phone', platform: 'android' }, { onConflict: 'user_id,token' });
  const holders = async () =>
    (await server.sql(`select user_id from public.device_push_tokens where token = 'phone'`)).map(
      (row) => row.user_id,
    );
  await register(ann);
  expect((await register(ben)).error).toBeNull();
  expect(await holders()).toEqual([ben.id]);
  await register(ann);
  expect(await holders()).toEqual([ann.id]);
});

it('takes check-ins of one’s own supplements only', async () => {
  const supplement = await ann.client
    .from('user_supplements')
    .insert({ user_id: ann.id, name: 'Iron' })
    .select('id')
    .single();
  const checkIn = ({ id, client }: Person) =>
    client
      .from('supplement_intake_log')
      .insert({ user_id: id, supplement_id: supplement.data?.id, date, time_slot: 'noon' });
  expect((await checkIn(ann)).error).toBeNull();
  // Ben writes in his own name, so the row policy has no objection. The supplement exists but is
  // Ann's, and the refusal is 23503, a broken reference: it has to match the owner as well as the
  // id.
  expect((await checkIn(ben)).error?.code).toBe('23503');
  expect((await ben.client.from('supplement_intake_log').select('*')).data).toEqual([]);
  await ben.client.from('supplement_intake_log').delete().eq('user_id', ann.id);
  expect((await ann.client.from('supplement_intake_log').select('taken')).data).toEqual([{ taken: true }]);
});

// The owner may update other columns of these two tables, `status` and `updated_at`, as the table
// tests show. The right is thus given by column, and a grant on the whole table would break this
// test.
it('leaves the clinic’s words and the evaluation to the server', async () => {
  const refused = [
    await ann.client.from('clinic_messages').update({ body: 'other' }).eq('user_id', ann.id),
    await ann.client.from('daily_evaluation_cache').update({ status: 'best' }).eq('user_id', ann.id),
  ];
  expect(refused.map(({ error }) => error?.code)).toEqual(['42501', '42501']);
});

describe('comments', () => {
  // The defaults form a comment that is accepted, and `change` comes last and overrides them. A
  // refusal in the tests below is therefore due to the one field that was changed.
  const write = (who: Person, change: object = {}) =>
    who.client
      .from('university_comments')
      .insert({
        article_id: 1,
        user_id: who.id,
        content: 'Thank you',
        language: 'en',
        rating: null,
        moderation_status: 'pending',
        ...change,
      })
      .select()
      .single();

  it('wait for approval, seen by their writer only', async () => {
    const { data, error } = await write(ann);
    expect(error).toBeNull();
    const seen = async () =>
      (await ben.client.from('university_comments').select('id')).data?.map(({ id }) => id);
    const names = async (who: Person) =>
      (await who.client.from('public_profiles').select('full_name')).data?.map((row) => row.full_name);
    expect(await seen()).toEqual([]);
    // Ann finds herself through her own waiting comment. Ben has written none, so his list lacks
    // even his own name.
    expect([await names(ann), await names(ben)]).toEqual([['Ann'], []]);
    // Without a condition this reaches all comments, which at this point means Ann's single one.
    await server.sql(`update public.university_comments set moderation_status = 'rejected'`);
    expect(await names(ben)).toEqual([]);
    expect((await ann.client.from('university_comments').select('id')).data).toEqual([{ id: data.id }]);
    await server.sql(`update public.university_comments set moderation_status = 'approved'`);
    expect(await seen()).toEqual([data.id]);

    // Others can see only people with an approved comment, and only their name and picture.
    expect((await ben.client.from('public_profiles').select('*')).data).toEqual([
      { id: ann.id, full_name: 'Ann', avatar_url: null },
    ]);
  });

  // The first four try to set what the server decides, and fail with 42501. The others break a
  // check on the value itself, 23514. For `moderation_status` the value matters: `pending` is
  // accepted from the writer, `approved` is not.
  it.each([
    [{ moderation_status: 'approved' }, '42501'],
    [{ is_pinned: true }, '42501'],
    [{ likes_count: 5 }, '42501'],
    [{ created_at: '2099-01-01' }, '42501'],
    [{ content: '' }, '23514'],
    [{ content: 'x'.repeat(501) }, '23514'],
    [{ rating: 6 }, '23514'],
  ])('refuse %o', async (change, code) => {
    expect((await write(ann, change)).error?.code).toBe(code);
  });

  it('are written in one’s own name', async () => {
    expect((await write(ann, { user_id: ben.id })).error?.code).toBe('42501');
  });
});
