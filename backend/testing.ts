import { createClient } from '@supabase/supabase-js';
import { startBackend } from './server';

/** A backend in memory, asked by the client library that the app uses. */
export async function startTestBackend() {
  const server = await startBackend({ dev: true, quiet: true });
  const { outbox, settings } = server.backend;
  const lastTo = (to: string) => outbox.entries.findLast((entry) => entry.to === to);
  return {
    ...server,
    /** A device of its own: nothing of its session is shared or kept. */
    app: () =>
      createClient(server.url, server.anonKey, {
        auth: { persistSession: false, autoRefreshToken: false },
      }),
    lastTo,
    codeTo: (to: string) => lastTo(to)?.code ?? 'no code',
    set: (change: Partial<typeof settings>) => Object.assign(settings, change),
  };
}

export type TestBackend = Awaited<ReturnType<typeof startTestBackend>>;
export type AppClient = ReturnType<TestBackend['app']>;
