import { randomUUID } from 'node:crypto';
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import type { RunningBackend } from './server';
import { signToken } from './tokens';

/** Somebody signed in, with the client library that the app uses. */
export interface Person {
  id: string;
  token: string;
  client: SupabaseClient;
}

/** An account without the way through sign-up: for tests of what comes after it. */
export async function newPerson({ backend, url, anonKey }: RunningBackend): Promise<Person> {
  const id = randomUUID();
  await backend.db.admin((sql) =>
    sql('insert into auth.users (id, email) values ($1, $2)', [id, `${id}@example.com`]),
  );
  const exp = Math.floor(Date.now() / 1000) + 3600;
  const token = signToken({ role: 'authenticated', sub: id, exp }, backend.secret);
  return { id, token, client: createClient(url, anonKey, { accessToken: async () => token }) };
}
