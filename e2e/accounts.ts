import { randomUUID } from 'node:crypto';

import type { Fault, OutboxEntry } from '@/backend/contract';
import { readTokenClaims } from '@/lib/http/access-token';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** Set by `npm run e2e` and `npm run phone`. */
const BACKEND_URL = process.env.BACKEND_URL ?? '';

export interface Account {
  user: { id: string; email?: string; phone?: string };
  session: { access_token: string };
}

export interface AccountWish {
  email?: string;
  /** The number with its country code: +442079460000. */
  phone?: string;
  password?: string;
  /** Whether the set-up is finished, with sensible answers. */
  onboarded?: boolean;
  /** The number of past days with meals and measurements. */
  days?: number;
  /** Whether the account belongs to a clinic. */
  tenant?: boolean;
  profile?: Partial<ProfileRow>;
}

async function control<T>(method: string, command: string, body?: object): Promise<T> {
  const response = await fetch(`${BACKEND_URL}/__dev/${command}`, {
    method,
    headers: { 'x-zuruvuz-dev': '1', 'content-type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  if (!response.ok) throw new Error(`${command}: ${response.status} ${await response.text()}`);
  return response.json() as Promise<T>;
}

/** What a test can do on the backend without the app. */
export const backend = {
  createAccount: (wish: AccountWish = {}) => control<Account>('POST', 'users', wish),

  /** Mails, text messages, calls and pushes, newest first. */
  outbox: (to: string, kind?: string) =>
    control<OutboxEntry[]>('GET', `outbox?${new URLSearchParams({ to, ...(kind && { kind }) })}`),

  /** Without a `user` the fault may hit another test, since they run in parallel. */
  addFault: (fault: Partial<Fault>) => control('POST', 'faults', fault),

  /** Sends a message or an invitation in the name of a clinic. */
  clinic: (
    { user }: Account,
    kind: 'message' | 'release' | 'claim' | 'invite',
    body: string,
    more: { title?: string; sender?: string; mealRecordId?: number } = {},
  ) => control('POST', 'clinic', { user: user.id, kind, body, ...more }),

  /** Runs a statement with full rights, or with those of the user `as`. */
  sql: <Row>(sql: string, params: unknown[] = [], as?: string) =>
    control<Row[]>('POST', 'sql', { sql, params, as }),

  /** Google's id token for this address. The app reads it from the page hook `googleIdToken`. */
  googleToken: async (email: string) =>
    (await control<{ id_token: string }>('POST', 'google', { email })).id_token,

  /** Sets the next answer of the AI. */
  scriptAi: (answer: { user: string } & Record<string, unknown>) => control('POST', 'ai', answer),
};

/** The key under which the app stores its session (`SESSION_KEY` in lib/supabase). */
export const SESSION_KEY = 'auth_session';

/**
 * Local keys of users who have seen the first tour. An open tour hides the tabs from screen readers, and so from tests.
 */
export const toured = (...accounts: Account[]): Record<string, string> =>
  Object.fromEntries(accounts.map(({ user }) => [`home_tour_seen_v3::${user.id}`, 'done']));

/** The local keys that an earlier run of the app has stored for a signed-in user. */
export function signedInKeys(account: Account): Record<string, string> {
  return {
    [SESSION_KEY]: JSON.stringify(account.session),
    local_data_owner: account.user.id,
    device_session_id: String(readTokenClaims(account.session.access_token)?.session_id),
    ...toured(account),
  };
}

export const PASSWORD = 'Secret123!';

/** Creates an account that can sign in by mail and has finished the set-up. */
export const createMailAccount = () =>
  backend.createAccount({
    email: `${randomUUID()}@example.com`,
    password: PASSWORD,
    onboarded: true,
    profile: { language: 'en' },
  });
