import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { openDb, type OwnedDb } from './db';

const ROOT = join(__dirname, '../..');
const SNAPSHOTS = join(ROOT, 'node_modules/.cache/backend');

interface SchemaFile {
  name: string;
  sql: string;
  hash: string;
  /** True for migrations. The other files run again whenever they have changed. */
  once: boolean;
}

const hashOf = (text: string) => createHash('sha256').update(text).digest('hex');

/** The files of the schema, in the order in which they run. */
export async function schemaFiles(): Promise<SchemaFile[]> {
  const sqlIn = async (folder: string, start = '') =>
    (await readdir(join(ROOT, folder)))
      .filter((name) => name.startsWith(start) && name.endsWith('.sql'))
      .sort()
      .map((name) => `${folder}/${name}`);
  const names = [
    'backend/database/bootstrap.sql',
    'backend/database/auth-schema.sql',
    ...(await sqlIn('supabase/migrations')),
    'supabase/seed.sql',
    ...(await sqlIn('supabase', 'seed-')),
  ];
  return Promise.all(
    names.map(async (name) => {
      const sql = await readFile(join(ROOT, name), 'utf8');
      return { name, sql, hash: hashOf(sql), once: name.includes('/migrations/') };
    }),
  );
}

/** Opens a database with the whole schema. In an existing folder only new and changed files are run. */
export async function openPrepared(dataDir: string | null): Promise<OwnedDb> {
  const files = await schemaFiles();
  if (!dataDir) return makeDb(files);

  const folder = join(dataDir, 'postgres');
  // Exists only while a new database is written. If a start finds it, that database is incomplete.
  const unfinished = `${folder}.unfinished`;
  if (existsSync(unfinished)) await rm(folder, { recursive: true, force: true });
  if (existsSync(folder)) {
    const db = await openDb({ dataDir: folder });
    await bringUpToDate(db, files);
    return db;
  }
  await writeFile(unfinished, '');
  const db = await makeDb(files, { dataDir: folder });
  await rm(unfinished);
  return db;
}

async function makeDb(files: SchemaFile[], place: { dataDir?: string } = {}): Promise<OwnedDb> {
  const snapshot = await snapshotOf(files);
  const image = await readFile(snapshot).catch(() => null);
  if (image) return openDb({ ...place, loadDataDir: blobOf(image) });
  const db = await openDb(place);
  await bringUpToDate(db, files);
  await keepSnapshot(snapshot, await db.image()).catch(() => {});
  return db;
}

/** The file with an image of the finished database. Loading it is much faster than running the schema. */
async function snapshotOf(files: SchemaFile[]): Promise<string> {
  const driver = await readFile(join(ROOT, 'node_modules/@electric-sql/pglite/package.json'), 'utf8');
  const hash = hashOf(driver + files.map(({ hash }) => hash).join());
  return join(SNAPSHOTS, `${hash.slice(0, 16)}.tar`);
}

/** A Blob that gives its bytes at once. Node's own gives small pieces, which doubles the time of a start. */
function blobOf(bytes: Buffer<ArrayBuffer>): Blob {
  const { buffer, byteOffset, length } = bytes;
  return Object.assign(new Blob(), {
    arrayBuffer: async () => buffer.slice(byteOffset, byteOffset + length),
  });
}

export const hasSnapshot = async () => existsSync(await snapshotOf(await schemaFiles()));

async function bringUpToDate(db: OwnedDb, files: SchemaFile[]) {
  await db.run(`
    create schema if not exists local;
    create table if not exists local.schema_files (name text primary key, hash text not null, run_at timestamptz not null default now())`);
  const rows = await db.admin((sql) =>
    sql<{ name: string; hash: string }>('select name, hash from local.schema_files'),
  );
  const done = new Map(rows.map(({ name, hash }) => [name, hash]));
  for (const { name, sql, hash, once } of files) {
    if (done.get(name) === hash) continue;
    if (once && done.has(name)) {
      console.warn(`${name} has changed since it ran on this data. Delete the data folder to start afresh.`);
      continue;
    }
    const record = `insert into local.schema_files (name, hash) values ('${name}', '${hash}')
      on conflict (name) do update set hash = excluded.hash, run_at = now();`;
    await db.run(`begin;\n${sql}\n;${record}\ncommit;`).catch(async (error: Error) => {
      await db.run('rollback');
      throw new Error(`${name}: ${error.message}`, { cause: error });
    });
  }
}

/** Tests start several servers at the same time, so the file is written beside its place and then renamed. */
async function keepSnapshot(file: string, image: Blob) {
  await mkdir(SNAPSHOTS, { recursive: true });
  const draft = `${file}.${process.pid}`;
  await writeFile(draft, Buffer.from(await image.arrayBuffer()));
  await rename(draft, file);
  for (const name of await readdir(SNAPSHOTS)) {
    const old = join(SNAPSHOTS, name);
    if (!old.startsWith(file)) await rm(old, { force: true });
  }
}
