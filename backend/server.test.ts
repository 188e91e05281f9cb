/*
 * Tests the backend over real HTTP, from cross-origin rules, keys and size limits to the control
 * path and the data folder. Most tests share one server and one signed-in person, `ann`, so what a
 * test writes stays visible to the later ones, and some expected counts depend on the order. Tests
 * about starting, stopping or missing options start servers of their own and close them. Node's
 * `request` stands in for `fetch` where a test needs headers that `fetch` forbids or a body sent
 * in parts.
 */
import { mkdir, mkdtemp, rm, stat, writeFile } from 'node:fs/promises';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { createTestAccount } from './control/accounts';
import { startBackend } from './server';
import { startTestBackend, type Person, type TestBackend } from './testing';

let server: TestBackend;
let ann: Person;
beforeAll(async () => {
  server = await startTestBackend();
  ann = await server.person();
});
afterAll(() => server.close());

describe('a web page', () => {
  const page = { Origin: 'http://localhost:8081' };

  it('may ask from anywhere, for every method and header', async () => {
    // A browser sends this preflight without the key, so it must pass without one. The made-up
    // `x-new` shows that the asked headers are echoed and not taken from a fixed list.
    const answer = await fetch(`${server.url}/rest/v1/profiles`, {
      method: 'OPTIONS',
      headers: {
        ...page,
        'Access-Control-Request-Method': 'PATCH',
        'Access-Control-Request-Headers': 'apikey,prefer,x-new',
      },
    });
    expect(answer.ok).toBe(true);
    expect(answer.headers.get('access-control-allow-origin')).toBe('*');
    expect(answer.headers.get('access-control-allow-headers')).toBe('apikey,prefer,x-new');
    expect(answer.headers.get('access-control-allow-methods')).toContain('PATCH');
  });

  // Without the origin header a browser hides the status and the body from the page, so refusals
  // need it as much as successes. `%ff` is not valid UTF-8, so decoding that path throws.
  it.each(['/rest/v1/profiles', '/storage/v1/object/x', '/functions/v1/none', '/nowhere', '/rest/v1/%ff'])(
    'reads the refusal of %s',
    async (path) => {
      const answer = await fetch(server.url + path, { headers: page });
      expect(answer.status).toBeGreaterThanOrEqual(400);
      expect(answer.headers.get('access-control-allow-origin')).toBe('*');
      expect(answer.headers.get('content-type')).toBe('application/json');
      // Fails the test if the body is not JSON, whatever its content type says.
      await answer.json();
    },
  );
});

it.each(['//', '/realtime', 'http://['])('lives on after a page asks for a socket at %s', async (path) => {
  const { port } = new URL(server.url);
  // Either an answer or a broken connection will do here. What counts is the query afterwards,
  // which needs a living server.
  await new Promise((resolve) => {
    const headers = { Connection: 'Upgrade', Upgrade: 'websocket' };
    request({ host: '127.0.0.1', port, path, headers }, (answer) => resolve(answer.resume()))
      .on('error', resolve)
      .end();
  });
  expect((await ann.client.from('profiles').select('id')).data).toHaveLength(1);
});

describe('the key', () => {
  const ask = async (path: string, headers: Record<string, string> = {}) =>
    fetch(server.url + path, { method: 'POST', body: '{}', headers });

  it('has the length of a hosted one, and is demanded where a hosted project demands it', async () => {
    expect(server.anonKey).toHaveLength(169);
    // One path for each of the three layers that ask for a key.
    for (const path of ['/rest/v1/rpc/sms_supported_codes', '/auth/v1/recover', '/storage/v1/object/copy']) {
      const refused = await ask(path);
      // Status and body are compared together, so a failure shows both. The body must hold a
      // message and nothing else.
      expect([refused.status, await refused.json()], path).toEqual([401, { message: expect.any(String) }]);
      // One character too many must spoil the key, so comparing just its beginning would not pass.
      expect((await ask(path, { apikey: `${server.anonKey}x` })).status, path).toBe(401);
    }
    // The key alone is enough here, without a signed-in user.
    expect((await ask('/rest/v1/rpc/sms_supported_codes', { apikey: server.anonKey })).status).toBe(200);
    // The functions layer has no `needsKey`, so this call carries no key and still gets a real
    // answer.
    const lookup = await fetch(`${server.url}/functions/v1/check-account-exists`, {
      method: 'POST',
      body: JSON.stringify({ type: 'email', value: 'nobody@example.com' }),
    });
    expect(await lookup.json()).toEqual({ exists: false });
  });
});

// The body of 13,000,000 bytes is too large whichever way a megabyte is counted: 12 MB is
// 12,000,000 or 12 × 1,048,576 = 12,582,912 bytes.
it.each([[true], [false]])('refuses more than 12 MB (length told: %s)', async (told) => {
  const status = await new Promise((resolve, reject) => {
    const call = request(`${server.url}/rest/v1/meal_records`, {
      method: 'POST',
      headers: {
        apikey: server.anonKey,
        Authorization: `Bearer ${ann.token}`,
        ...(told && { 'Content-Length': 13_000_000 }),
      },
    });
    call.on('response', (answer) => resolve(answer.resume().statusCode));
    // The server may answer and hang up before it has read everything. An error that follows the
    // answer changes nothing, since the promise is already settled.
    call.on('error', reject);
    call.end(Buffer.alloc(13_000_000, 32));
  });
  expect(status).toBe(413);
});

// The rest of the body is sent only after the other query has been answered. If the server held
// the database while it waited for a body, the two would wait for each other until the test times
// out.
it('goes on while one caller is slow to send its words', async () => {
  const slow = request(`${server.url}/rest/v1/ai_memories`, {
    method: 'POST',
    headers: { apikey: server.anonKey, Authorization: `Bearer ${ann.token}` },
  });
  const answered = new Promise((resolve) =>
    slow.on('response', (answer) => resolve(answer.resume().statusCode)),
  );
  // The first write sends the headers and half of the JSON, and leaves the request open.
  slow.write(`{"user_id": "${ann.id}", `);
  expect((await ann.client.from('ai_memories').select('id')).data).toEqual([]);
  slow.end('"source": "manual"}');
  expect(await answered).toBe(201);
});

describe('the control path', () => {
  // Takes a command such as `GET outbox` and splits it into method and path. The default headers
  // carry the mark that the control path demands; a test passes `{}` to leave it out.
  const dev = async (
    command: string,
    body?: object,
    headers: Record<string, string> = { 'x-zuruvuz-dev': '1' },
  ) => {
    const [method, path] = command.split(' ');
    const answer = await fetch(`${server.url}/__dev/${path}`, {
      method,
      headers,
      body: body && JSON.stringify(body),
    });
    // Checked on every call: no answer of the control path may be readable for a page from another
    // origin.
    expect(answer.headers.get('access-control-allow-origin')).toBeNull();
    return { status: answer.status, body: await answer.json() };
  };
  const meals = () => ann.client.from('meal_records').select('id');
  // Faults live in the shared server, so one left over would hit the next test.
  afterEach(() => dev('DELETE faults'));

  it('answers local tools only', async () => {
    expect((await dev('GET outbox', undefined, {})).status).toBe(403);
    // The preflight is refused as well, so a browser never gets leave to send the special header
    // from a page.
    expect((await dev('OPTIONS outbox', undefined, {})).status).toBe(403);
    // A web page may use a domain that points to this machine. `fetch` cannot set such a Host, `request` can.
    const status = await new Promise((resolve) => {
      const { port } = new URL(server.url);
      // The special header is present here, so the foreign Host alone must cause the refusal.
      const headers = { Host: `evil.example:${port}`, 'x-zuruvuz-dev': '1' };
      request({ host: '127.0.0.1', port, path: '/__dev/outbox', headers }, (answer) =>
        resolve(answer.resume().statusCode),
      ).end();
    });
    expect(status).toBe(403);
  });

  it('is absent from a server without `dev`', async () => {
    const plain = await startBackend();
    // 404 and not 403: without `dev` the prefix has no route at all, even with the right header.
    const answer = await fetch(`${plain.url}/__dev/outbox`, { headers: { 'x-zuruvuz-dev': '1' } });
    await plain.close();
    expect(answer.status).toBe(404);
  });

  it('runs sql as the owner or as a user', async () => {
    const count = { sql: 'select count(*) as n, auth.uid() as id from auth.users where email like $1' };
    // Counts `ann` alone, because this runs before a later test adds a second person. As the owner
    // there is no signed-in user, so `auth.uid()` is null.
    expect((await dev('POST sql', { ...count, params: ['%@example.com'] })).body).toEqual([
      { n: 1, id: null },
    ]);
    // With `as` the same kind of query runs under the user's role, and row rules leave just her
    // own profile.
    const own = { sql: 'select id, current_user as role from public.profiles', as: ann.id };
    expect((await dev('POST sql', own)).body).toEqual([{ id: ann.id, role: 'authenticated' }]);
    // 42501 is PostgreSQL's code for a missing privilege: a user may not read `auth.users`.
    expect(await dev('POST sql', { ...count, params: ['%'], as: ann.id })).toMatchObject({
      status: 400,
      body: { code: '42501' },
    });
  });

  it('scripts faults, which the client library gets over by itself', async () => {
    // Without `times` the fault strikes once. The client repeats a read after a 503 by itself, so
    // the caller sees no error. The method matches although it is in lower case.
    await dev('POST faults', { method: 'get', path: 'rest/v1/meal_records', status: 503 });
    expect(await meals()).toMatchObject({ error: null, data: [] });
    // The client does not repeat after a 500, so both planned faults reach the caller.
    await dev('POST faults', { path: 'meal_records', times: 2, status: 500, body: { message: 'planned' } });
    expect((await meals()).error?.message).toBe('planned');
    // A call to another path neither fails nor uses up a fault, so the second one is still there
    // for the next line.
    expect((await ann.client.from('profiles').select('id')).error).toBeNull();
    expect((await meals()).error?.message).toBe('planned');
    expect((await meals()).error).toBeNull();
  });

  it('delays one user, cuts another off', async () => {
    const ben = await server.person();
    // Both faults have the same path and differ in the user, so each must find its own person.
    await dev('POST faults', { user: ann.id, path: 'rest/v1', delayMs: 300 });
    await dev('POST faults', { user: ben.id, path: 'rest/v1', cut: true });
    const started = Date.now();
    // A write, since the client repeats a failed read by itself and would hide the cut. Nothing is
    // sent until the query is awaited.
    const write = ben.client.from('user_goals').insert({ user_id: ben.id, goal_type: 'maintain' });
    expect((await write).error?.message).toMatch(/fetch failed/);
    expect((await meals()).error).toBeNull();
    expect(Date.now() - started).toBeGreaterThanOrEqual(300);
  });

  it('shows the outbox, newest first, by addressee, kind and time', async () => {
    const { outbox } = server.backend;
    // Two addressees and two kinds, so that each filter has something to leave out.
    for (const [to, kind] of [
      ['+1555', 'signup'],
      ['a@example.com', 'signup'],
      ['a@example.com', 'recovery'],
    ])
      outbox.send({ channel: 'email', to, kind, text: 'Hello', locale: 'en' });
    const kinds = async (query: string) =>
      (await dev(`GET outbox?${query}`)).body.map(({ kind }: { kind: string }) => kind);
    expect(await kinds('to=a@example.com')).toEqual(['recovery', 'signup']);
    // A bare `+` in a query string means a space, so the number must be encoded.
    expect(await kinds(`to=${encodeURIComponent('+1555')}&kind=signup`)).toEqual(['signup']);
    // A time one second ahead lies after all messages, so none is left.
    expect(await kinds(`after=${new Date(Date.now() + 1000).toISOString()}`)).toEqual([]);
    await dev('DELETE outbox');
    // An empty query filters nothing, so the empty list proves that the outbox was cleared.
    expect(await kinds('')).toEqual([]);
  });

  it('speaks for the clinic', async () => {
    await dev('POST clinic', { user: ann.id, kind: 'message', body: 'Well done', sender: 'Lin' });
    await dev('POST clinic', { user: ann.id, kind: 'invite', body: 'Join us' });
    // The exact list also shows that the invite did not become a message. It turns up as a claim
    // request instead.
    expect((await ann.client.from('clinic_messages').select('body, sender_name, status')).data).toEqual([
      { body: 'Well done', sender_name: 'Lin', status: 'sent' },
    ]);
    expect((await ann.client.rpc('get_my_claim_request')).data).toMatchObject({ message: 'Join us' });
  });
});

describe('a data folder', () => {
  // Both tests use this folder; the second keeps to a subfolder, so the data of the first do not
  // matter to it.
  let data: string;
  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'backend-'));
  });
  afterAll(() => rm(data, { recursive: true, force: true }));

  it('keeps data and keys over a restart, and lets one server in at a time', async () => {
    const first = await startBackend({ data });
    const { user, session } = await createTestAccount(first.backend, {});
    // Always sends the key and token of the first server, also to the second. They are accepted
    // there only if the secret outlived the restart.
    const memories = (url: string, body?: object) =>
      fetch(`${url}/rest/v1/ai_memories?select=content`, {
        method: body ? 'POST' : 'GET',
        headers: { apikey: first.anonKey, Authorization: `Bearer ${session.access_token}` },
        body: body && JSON.stringify(body),
      });
    const kept = await memories(first.url, { user_id: user.id, source: 'manual', content: 'kept' });
    expect(kept.status).toBe(201);
    // The mask removes the bits for the file type. What remains lets the owner alone read and
    // write.
    expect((await stat(join(data, 'secret'))).mode & 0o777).toBe(0o600);
    const { user: gone } = await createTestAccount(first.backend, {});
    // Backdates a confirmed deletion by 15 days, so that the account is due for removal when the
    // next server runs its jobs.
    await first.backend.db.admin((sql) =>
      sql(`update public.profiles set deletion_confirmed_at = now() - interval '15 days' where id = $1`, [
        gone.id,
      ]),
    );
    await first.close();

    // The parent of this process runs as long as the test.
    await writeFile(join(data, 'server.pid'), String(process.ppid));
    // The process id in the file belongs to another living process, so the folder counts as taken.
    await expect(startBackend({ data })).rejects.toThrow(/in use by process/);
    await rm(join(data, 'server.pid'));

    const second = await startBackend({ data });
    expect(second.anonKey).toBe(first.anonKey);
    expect(await (await memories(second.url)).json()).toEqual([{ content: 'kept' }]);
    const ids = () => second.backend.db.admin((sql) => sql('select id from auth.users'));
    // The removal runs in the background after the start, so the test polls until just the kept
    // account is left.
    await vi.waitFor(async () => expect(await ids()).toEqual([{ id: user.id }]));
    await second.close();
  });

  it('starts afresh after a first start that was broken off', async () => {
    const broken = join(data, 'broken');
    // Imitates a start that died halfway: a database folder that looks real, with the mark
    // `postgres.unfinished` beside it.
    await mkdir(join(broken, 'postgres'), { recursive: true });
    await writeFile(join(broken, 'postgres/PG_VERSION'), '17');
    await writeFile(join(broken, 'postgres.unfinished'), '');
    // The first round finds no users and adds one. The second must find that one, which shows that
    // a completed start is not thrown away again.
    for (const users of [0, 1]) {
      const server = await startBackend({ data: broken });
      expect(await server.backend.db.admin((sql) => sql('select id from auth.users'))).toHaveLength(users);
      await createTestAccount(server.backend, {});
      await server.close();
    }
  });
});
