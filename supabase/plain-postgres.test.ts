import { execFileSync, type ExecFileSyncOptions } from 'node:child_process';
import { chmodSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { schemaFiles } from '@/backend/database/prepare';

// A hosted project runs an older Postgres than the embedded one, so the migrations are also tested with an installed
// server (Debian: apt-get install postgresql). It refuses to run as root, so root runs it as the user `postgres`.
const asUser = process.getuid?.() === 0 ? ['runuser', '-u', 'postgres', '--'] : [];

function run(command: string, args: string[], options: ExecFileSyncOptions = {}): string {
  const [program, ...rest] = [...asUser, command, ...args];
  return String(execFileSync(program, rest, { stdio: 'pipe', cwd: '/', ...options }) ?? '');
}

function findPostgres(): string | null {
  try {
    const folder = run('pg_config', ['--bindir']).trim();
    const version = /(\d+)/.exec(run(join(folder, 'postgres'), ['--version']))?.[1];
    return Number(version) >= 15 ? folder : null;
  } catch {
    return null;
  }
}

const programs = findPostgres();
if (!programs) console.warn('No Postgres 15 here: the migrations are not tried on a plain server.');

let folder: string;
const program = (name: string) => join(programs ?? '', name);
// With a pipe this call would wait until the server stops, since the server inherits the pipe.
const pgCtl = (...args: string[]) =>
  run(program('pg_ctl'), ['-D', join(folder, 'data'), ...args], { stdio: 'ignore' });
const sql = (text: string, role = 'postgres') =>
  run(
    program('psql'),
    ['-h', folder, '-U', role, '-d', 'postgres', '-qAtX1', '-v', 'ON_ERROR_STOP=1', '-f', '-'],
    {
      input: text,
    },
  ).trim();

// In a hosted project the migrations do not run as a superuser, nor as the owner of accounts and storage. Their role
// may write policies for photos there all the same. A plain Postgres allows that only to the owner of the table.
const PROJECT_ROLE = `
  create role project login createrole bypassrls;
  grant anon, authenticated, service_role to project;
  grant create on schema public to project;
  grant usage on schema auth, storage to project;
  grant all on all tables in schema auth, storage to project;
  alter publication supabase_realtime owner to project;
  -- There an exception lets the role write policies for photos; here that takes the table.
  alter table storage.objects owner to project;
`;

beforeAll(() => {
  if (!programs) return;
  folder = mkdtempSync(join(tmpdir(), 'plain-postgres-'));
  if (asUser.length) execFileSync('chown', ['postgres', folder]);
  chmodSync(folder, 0o700);
  run(program('initdb'), [
    '-D',
    join(folder, 'data'),
    '-U',
    'postgres',
    '-A',
    'trust',
    '-E',
    'UTF8',
    '--no-sync',
  ]);
  pgCtl('-w', '-l', join(folder, 'log'), '-o', `-F -c listen_addresses= -k ${folder}`, 'start');
});
afterAll(() => {
  if (!programs) return;
  pgCtl('-m', 'immediate', 'stop');
  rmSync(folder, { recursive: true, force: true });
});

it.skipIf(!programs)(
  'a plain Postgres 15 takes the migrations, and the seeds again and again',
  async () => {
    const files = await schemaFiles();
    const hosted = files.filter(({ name }) => name.startsWith('backend/'));
    const apply = (list: typeof files, role?: string) => sql(list.map((file) => file.sql).join('\n'), role);
    apply(hosted);
    sql(PROJECT_ROLE);
    const ours = files.filter((file) => !hosted.includes(file));
    apply(ours, 'project');
    const state = () =>
      sql(`select count(*) from public.university_articles; select count(*) from public.tenant_staff;
      select count(*) from public.system_prompts; select version from public.app_nutrition_rules`);
    const once = state();
    apply(
      ours.filter(({ once }) => !once),
      'project',
    );
    expect(state()).toBe(once);
    expect(once.split('\n').filter((found) => found !== '0')).toHaveLength(4);

    // This uses a trigger, row level security and a procedure.
    const total = sql(`
    insert into auth.users (id, email) values ('3f2b8c1e-0000-4000-8000-000000000001', 'ann@example.com');
    insert into auth.users (id, email) values ('3f2b8c1e-0000-4000-8000-000000000002', 'ben@example.com');
    insert into public.meal_records (user_id, date, source, calories) values
      ('3f2b8c1e-0000-4000-8000-000000000001', '2025-03-05', 'ai_chat', 300),
      ('3f2b8c1e-0000-4000-8000-000000000002', '2025-03-05', 'ai_chat', 999);
    set local role authenticated;
    select set_config('request.jwt.claims', '{"sub": "3f2b8c1e-0000-4000-8000-000000000001"}', true) \\g /dev/null
    insert into public.daily_input (user_id, date) values (auth.uid(), '2025-03-05');
    select public.sync_daily_input_from_meals(auth.uid(), '2025-03-05') \\g /dev/null
    select intake_calories_current from public.daily_input;
    select count(*) from public.meal_records;
    select count(*) from public.profiles`);
    expect(total.split('\n')).toEqual(['300', '1', '1']);
  },
  60_000,
);
