/*
 * Opens the database and brings its schema up to date. The SQL files are read in a fixed order and
 * compared with a table that holds the name and hash of each file that has run; those still due
 * are run and recorded. With a data folder that table outlives the process, so a later start skips
 * finished files.
 */
import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { openDb, type OwnedDb } from './db';

const ROOT = join(__dirname, '..');

interface SchemaFile {
  name: string;
  sql: string;
  /** Migrations run once; the other files can run again, and do whenever they changed. */
  once: boolean;
}

/** The schema in the order in which it builds up. */
export async function schemaFiles(): Promise<SchemaFile[]> {
  const migrations = (await readdir(join(ROOT, 'supabase/migrations'))).filter((name) =>
    name.endsWith('.sql'),
  );
  const names = [
    'backend/bootstrap.sql',
    'backend/auth-schema.sql',
    ...migrations.sort().map((name) => `supabase/migrations/${name}`),
    'supabase/seed.sql',
    'supabase/seed-articles.sql',
  ].filter((name) => existsSync(join(ROOT, name)));
  // The files are read at the same time, but `Promise.all` keeps the order of the names.
  return Promise.all(
    names.map(async (name) => ({
      name,
      sql: await readFile(join(ROOT, name), 'utf8'),
      once: name.includes('/migrations/'),
    })),
  );
}

/** A database with the whole schema; in a folder that exists already, only what it lacks is run. */
export async function openPrepared(dataDir: string | null): Promise<OwnedDb> {
  const files = await schemaFiles();
  if (dataDir) await mkdir(dataDir, { recursive: true });
  const db = await openDb(dataDir ? { dataDir: join(dataDir, 'postgres') } : {});
  await db.run(`
    create schema if not exists local;
    create table if not exists local.schema_files (name text primary key, hash text not null, run_at timestamptz not null default now())`);
  const done = new Map(
    (
      await db.admin((sql) =>
        sql<{ name: string; hash: string }>('select name, hash from local.schema_files'),
      )
    ).map((row) => [row.name, row.hash]),
  );
  for (const file of files) {
    const hash = createHash('sha256').update(file.sql).digest('hex');
    // A migration is skipped by name even if its text has changed; any other file only if its hash
    // is the same.
    if (file.once ? done.has(file.name) : done.get(file.name) === hash) continue;
    const record = `insert into local.schema_files (name, hash) values ('${file.name}', '${hash}')
      on conflict (name) do update set hash = excluded.hash, run_at = now();`;
    // The file and its record are committed together, so a file that fails halfway runs again at
    // the next start. It must not contain a `commit` of its own.
    await db.run(`begin;\n${file.sql}\n;${record}\ncommit;`).catch(async (error: Error) => {
      await db.run('rollback');
      throw new Error(`${file.name}: ${error.message}`, { cause: error });
    });
  }
  return db;
}
