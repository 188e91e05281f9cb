import { createClient } from '@supabase/supabase-js';
import { createTestAccount } from './demo/test-accounts';
import { startBackend } from './server';

/** A backend in memory, asked by the client library that the app uses. */
export async function startTestBackend() {
  const server = await startBackend({ dev: true, quiet: true });
  const { outbox, settings } = server.backend;
  const lastTo = (to: string) => outbox.entries.findLast((entry) => entry.to === to);
  const app = () =>
    createClient(server.url, server.anonKey, { auth: { persistSession: false, autoRefreshToken: false } });
  return {
    ...server,
    /** A device of its own: nothing of its session is shared or kept. */
    app,
    /** A confirmed account, signed in on a device of its own. */
    async person(wish: Record<string, unknown> = {}) {
      const { user, session } = await createTestAccount(server.backend, wish);
      const client = app();
      await client.auth.setSession(session);
      return { id: user.id, token: session.access_token, client };
    },
    lastTo,
    codeTo: (to: string) => lastTo(to)?.code ?? 'no code',
    set: (change: Partial<typeof settings>) => Object.assign(settings, change),
  };
}

export type TestBackend = Awaited<ReturnType<typeof startTestBackend>>;
export type AppClient = ReturnType<TestBackend['app']>;
export type Person = Awaited<ReturnType<TestBackend['person']>>;
