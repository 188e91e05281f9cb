/*
 * Tests photo storage and change messages from end to end, through Supabase clients and plain HTTP
 * against a running backend. All tests but the one about the disk share a server and two people,
 * so that one can try to reach what belongs to the other. What a test stores stays there for the
 * next, so each uses file names of its own. The disk test starts servers on a temporary folder,
 * twice on the same data.
 */
import { mkdtemp, readdir, readFile, rm, utimes } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createClient } from '@supabase/supabase-js';
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { createTestAccount } from './control/accounts';
import { startBackend } from './server';
import { startTestBackend, type Person, type TestBackend } from './testing';

let server: TestBackend;
let ann: Person;
let ben: Person;

beforeAll(async () => {
  server = await startTestBackend();
  [ann, ben] = [await server.person(), await server.person()];
});
afterAll(async () => {
  // The channels are left first, so that the clients do not try to reconnect to a closed server.
  await Promise.all([ann, ben].map(({ client }) => client.removeAllChannels()));
  await server.close();
});

describe('photos', () => {
  // Bytes such as 255 are not valid UTF-8, so a detour through a string would change the photo and
  // fail the comparisons.
  const photo = Buffer.from([0xff, 0xd8, 0xff, 0xe0, 1, 2, 3, 0, 255]);
  const photos = (who: Person) => who.client.storage.from('food-images');
  // Plain HTTP, because the tests compare the status, the headers and the exact error body.
  const read = (path: string, who: Person) =>
    fetch(`${server.url}/storage/v1/object/food-images/${path}`, {
      headers: { apikey: server.anonKey, Authorization: `Bearer ${who.token}` },
    });

  it('takes a photo, gives it back unchanged with its type, and never writes over it', async () => {
    const path = `${ann.id}/1735689600000_abc123.jpg`;
    const sent = await photos(ann).upload(path, photo, { contentType: 'image/jpeg' });
    expect(sent).toMatchObject({ error: null, data: { path, fullPath: `food-images/${path}` } });

    const answer = await read(path, ann);
    expect(answer.status).toBe(200);
    expect(answer.headers.get('content-type')).toBe('image/jpeg');
    expect(Buffer.from(await answer.arrayBuffer()).equals(photo)).toBe(true);

    // Uploads do not overwrite unless the client asks for it, so the same path must fail even with
    // other content.
    const again = await photos(ann).upload(path, Buffer.from('other'), { contentType: 'image/jpeg' });
    expect(again.error).toMatchObject({ statusCode: '409', message: 'The resource already exists' });

    // The copy is downloaded as well, to show that the content came along and not just a row.
    const copied = await photos(ann).copy(path, path.replace('.jpg', '_compressed.jpg'));
    expect(copied.error).toBeNull();
    const copy = await photos(ann).download(path.replace('.jpg', '_compressed.jpg'));
    expect(Buffer.from(await copy.data!.arrayBuffer()).equals(photo)).toBe(true);
  });

  it('keeps everybody out of other people’s folders', async () => {
    const path = `${ann.id}/private.jpg`;
    await photos(ann).upload(path, photo, { contentType: 'image/jpeg' });

    // Ben's request for a photo that does not exist, in his own folder, gives the answer to
    // compare with.
    const missing = await (await read(`${ben.id}/nothing.jpg`, ben)).json();
    const foreign = await read(path, ben);
    // The answer is the same as for a missing photo, so that it does not reveal that there is one.
    expect(foreign.status).toBe(400);
    expect(await foreign.json()).toEqual(missing);
    // The body says 404 although the HTTP status is 400.
    expect(missing).toMatchObject({ statusCode: '404', error: 'not_found' });

    // Three ways out of Ben's folder: into Ann's, into none at all, and through `..` from a path
    // that begins with his own.
    for (const target of [`${ann.id}/planted.jpg`, 'planted.jpg', `${ben.id}/../${ann.id}/planted.jpg`])
      expect(
        (await photos(ben).upload(target, photo, { contentType: 'image/jpeg' })).error,
        target,
      ).not.toBeNull();
    // A copy needs rights at both ends: here the source belongs to Ann, and in the next attempt
    // the target does.
    expect((await photos(ben).copy(path, `${ben.id}/stolen.jpg`)).error).not.toBeNull();
    await photos(ben).upload(`${ben.id}/own.jpg`, photo, { contentType: 'image/jpeg' });
    expect((await photos(ben).copy(`${ben.id}/own.jpg`, `${ann.id}/planted.jpg`)).error).not.toBeNull();
    // An error alone does not prove that nothing was stored, so the table is searched for the
    // refused names.
    const names = await server.sql("select 1 from storage.objects where name ~ 'planted|stolen'");
    expect(names).toEqual([]);
  });

  it('takes images only, up to 10 MB', async () => {
    const page = await photos(ann).upload(`${ann.id}/page.jpg`, '<script>', { contentType: 'text/html' });
    expect(page.error).toMatchObject({ statusCode: '415' });
    // This is 10 × 1024 × 1024 + 1, one byte over the limit and still below the 12 MB at which the
    // server refuses any body.
    const big = await photos(ann).upload(`${ann.id}/big.jpg`, Buffer.alloc(10485761), {
      contentType: 'image/jpeg',
    });
    expect(big.error).toMatchObject({ statusCode: '413' });
  });
});

it('keeps photos on disk under names of its own, and clears away those of deleted accounts', async () => {
  const data = await mkdtemp(join(tmpdir(), 'photos-'));
  const openWithAccount = async () => {
    const disk = await startBackend({ data, dev: true, quiet: true });
    const { session, user } = await createTestAccount(disk.backend, {});
    const client = createClient(disk.url, disk.anonKey, { accessToken: async () => session.access_token });
    return { disk, user, photos: client.storage.from('food-images') };
  };
  const files = () => readdir(join(data, 'objects'));
  try {
    const first = await openWithAccount();
    for (const name of ['a.jpg', 'b.jpg'])
      await first.photos.upload(`${first.user.id}/${name}`, Buffer.from(name), { contentType: 'image/jpeg' });
    const names = await files();
    expect(names).toHaveLength(2);
    expect(names.join()).not.toMatch(/jpg/);
    // Removes only the row, so that its file is left over for the next start to clear away.
    await first.disk.backend.db.admin((sql) => sql("delete from storage.objects where name like '%/a.jpg'"));
    await first.disk.close();

    // Makes the files a day old. A newer file without a row is kept, since its upload may still be under way.
    const yesterday = new Date(Date.now() - 86_400_000);
    await Promise.all(names.map((name) => utimes(join(data, 'objects', name), yesterday, yesterday)));
    const second = await startBackend({ data, dev: true, quiet: true });
    // Clearing is a background job that the start does not wait for, so the folder is polled for
    // up to 5 seconds.
    await vi.waitFor(async () => expect(await files()).toHaveLength(1), 5000);
    // Each file was given its own name as content, which tells which of the two is left.
    expect(await readFile(join(data, 'objects', (await files())[0]), 'utf8')).toBe('b.jpg');
    await second.close();
  } finally {
    await rm(data, { recursive: true, force: true });
  }
}, 60_000);

describe('changes', () => {
  it('tells of one’s own profile and of the app’s configuration, never of somebody else', async () => {
    const heard: { table: string; record: Record<string, unknown> }[] = [];
    const listen = vi.fn((change: { table: string; new: Record<string, unknown> }) => {
      heard.push({ table: change.table, record: change.new });
    });
    await new Promise<void>((resolve, reject) => {
      ann.client
        .channel(`profile-watch:${ann.id}`)
        .on(
          'postgres_changes',
          { event: 'UPDATE', schema: 'public', table: 'profiles', filter: `id=eq.${ann.id}` },
          listen,
        )
        .on('postgres_changes', { event: 'UPDATE', schema: 'public', table: 'app_config' }, listen)
        .subscribe((status, error) => {
          // `CLOSED` decides nothing, while a state such as `TIMED_OUT` fails the test at once.
          if (status === 'SUBSCRIBED') resolve();
          else if (status !== 'CLOSED') reject(error ?? new Error(status));
        });
    });
    // Ben asks for Ann's row, which only row level security keeps from him.
    const spy = vi.fn();
    // The second watch has no filter, so Ben does hear of his own row. Without that, silence about
    // Ann's could also mean a dead channel.
    await new Promise<void>((resolve) => {
      ben.client
        .channel('spy')
        .on(
          'postgres_changes',
          { event: 'UPDATE', schema: 'public', table: 'profiles', filter: `id=eq.${ann.id}` },
          spy,
        )
        .on('postgres_changes', { event: '*', schema: 'public', table: 'profiles' }, spy)
        .subscribe((status) => status === 'SUBSCRIBED' && resolve());
    });

    const { db } = server.backend;
    // The character takes three bytes in UTF-8, so the slogan has 12,000 bytes, more than a
    // Postgres notification can hold. It arrives whole only because the row is read separately.
    await ann.client
      .from('profiles')
      .update({ full_name: 'Ann', slogan: '吃'.repeat(4000) })
      .eq('id', ann.id);
    await db.admin((sql) => sql("update public.profiles set full_name = 'Ben' where id = $1", [ben.id]));
    await db.admin((sql) => sql('update public.app_config set maintenance_enabled = true where id = 1'));
    await vi.waitFor(() => expect(heard).toHaveLength(2), 5000);
    expect(heard).toMatchObject([
      { table: 'profiles', record: { id: ann.id, full_name: 'Ann', slogan: '吃'.repeat(4000) } },
      { table: 'app_config', record: { id: 1, maintenance_enabled: true } },
    ]);
    // Changes are sent in order and Ann's came first, so once Ben's own has arrived, a leaked one
    // would have been recorded too.
    await vi.waitFor(() => expect(spy).toHaveBeenCalled(), 5000);
    expect(spy.mock.calls.map(([change]) => change.new.id)).toEqual([ben.id]);
  });
});
