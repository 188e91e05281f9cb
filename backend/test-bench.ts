import { randomUUID } from 'node:crypto';

import type { Fault } from './contract';
import { type RunningBackend, startBackend } from './server';
import { signToken } from './tokens';

/**
 * The app's own modules against a backend in memory. They read its address when they load:
 * start the bench first, then `await import(…)` them.
 */
export async function startBench() {
  const running: RunningBackend = await startBackend({ dev: true, quiet: true });
  process.env.EXPO_PUBLIC_SUPABASE_URL = running.url;
  process.env.EXPO_PUBLIC_SUPABASE_ANON_KEY = running.anonKey;
  const { setAiServiceAccessToken } = await import('../lib/access-token');
  const { db, faults, secret } = running.backend;

  return {
    ...running,
    sql: <Row = Record<string, unknown>>(text: string, params?: unknown[]) =>
      db.admin((sql) => sql<Row>(text, params)),
    /** Delays, refuses or cuts the next matching calls. */
    fault: (fault: Partial<Fault>) => void faults.push({ times: 1, ...fault } as Fault),
    clearFaults: () => void faults.splice(0),
    /** A new account, signed in as far as the app's own calls are concerned. */
    async signIn(profile: Record<string, unknown> = {}): Promise<string> {
      const id = randomUUID();
      await db.admin(async (sql) => {
        await sql('insert into auth.users (id, email) values ($1, $2)', [id, `${id}@example.com`]);
        for (const [column, value] of Object.entries(profile)) {
          await sql(`update public.profiles set ${column} = $2 where id = $1`, [id, value]);
        }
      });
      const claims = { sub: id, role: 'authenticated', aud: 'authenticated' };
      // Valid on every day that a test may pretend to be.
      setAiServiceAccessToken(signToken({ ...claims, exp: 4_000_000_000 }, secret));
      return id;
    },
  };
}

export type Bench = Awaited<ReturnType<typeof startBench>>;
