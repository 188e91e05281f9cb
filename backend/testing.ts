import { createClient } from '@supabase/supabase-js';
import type { Fault } from './contract';
import { createTestAccount } from './control/accounts';
import { startBackend } from './server';

/**
 * Starts a backend in memory, with clients of the library that the app uses. The app's own modules use it, too,
 * if they are loaded after this call: `await import(…)` them.
 */
export async function startTestBackend() {
  const server = await startBackend({ dev: true, quiet: true });
  process.env.EXPO_PUBLIC_SUPABASE_URL = server.url;
  process.env.EXPO_PUBLIC_SUPABASE_ANON_KEY = server.anonKey;
  const { db, faults, outbox, settings } = server.backend;
  const lastTo = (to: string) => outbox.entries.findLast((entry) => entry.to === to);
  const app = () =>
    createClient(server.url, server.anonKey, { auth: { persistSession: false, autoRefreshToken: false } });
  return {
    ...server,
    /** A client like that of a new device: its session is neither shared nor stored. */
    app,
    /** A confirmed account, signed in on a device of its own. */
    async person(wish: Record<string, unknown> = {}) {
      const { user, session } = await createTestAccount(server.backend, wish);
      const client = app();
      await client.auth.setSession(session);
      return { id: user.id, token: session.access_token, client };
    },
    /** Runs a statement as the owner of the database. */
    sql: <Row = Record<string, unknown>>(text: string, params?: unknown[]) =>
      db.admin((sql) => sql<Row>(text, params)),
    lastTo,
    codeTo: (to: string) => lastTo(to)?.code ?? 'no code',
    set: (change: Partial<typeof settings>) => Object.assign(settings, change),
    /** Delays, refuses or cuts the next matching calls. */
    fault: (fault: Partial<Fault>) => void faults.push({ times: 1, ...fault }),
    clearFaults: () => void faults.splice(0),
  };
}

export type TestBackend = Awaited<ReturnType<typeof startTestBackend>>;
export type AppClient = ReturnType<TestBackend['app']>;
export type Person = Awaited<ReturnType<TestBackend['person']>>;
