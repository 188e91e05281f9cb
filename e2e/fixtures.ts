import type { Page } from '@playwright/test';

import type { Fault, OutboxEntry } from '@/backend/contract';
import type { AppLocale } from '@/constants/i18n';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** `npm run e2e` names the backend. */
const BACKEND_URL = process.env.BACKEND_URL ?? '';

export interface Account {
  user: { id: string; email?: string; phone?: string };
  session: { access_token: string };
}

export interface AccountWish {
  email?: string;
  /** As it is dialled from abroad: +442079460000. */
  phone?: string;
  password?: string;
  /** Has been through the set-up, with sensible answers. */
  onboarded?: boolean;
  /** So many days of meals and measurements lie behind the account. */
  days?: number;
  /** Belongs to the clinic. */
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

/** What a journey does behind the app's back. */
export const backend = {
  createAccount: (wish: AccountWish = {}) => control<Account>('POST', 'users', wish),

  /** Mails, text messages, calls and pushes, newest first. */
  outbox: (to: string, kind?: string) =>
    control<OutboxEntry[]>('GET', `outbox?${new URLSearchParams({ to, ...(kind && { kind }) })}`),

  /** Without a `user` the fault may hit another journey: they run side by side. */
  addFault: (fault: Partial<Fault>) => control('POST', 'faults', fault),

  /** Rows, read or written with full rights, or with those of the user `as`. */
  sql: <Row>(sql: string, params: unknown[] = [], as?: string) =>
    control<Row[]>('POST', 'sql', { sql, params, as }),

  /** What Google hands out for a person who signs in there; the page takes it as `googleIdToken`. */
  googleToken: async (email: string) =>
    (await control<{ id_token: string }>('POST', 'google', { email })).id_token,

  /** Orders the next answer of the AI. */
  scriptAi: (answer: { user: string } & Record<string, unknown>) => control('POST', 'ai', answer),
};

interface Opening {
  path?: string;
  /** Who is signed in: an account, what a new one should have, or null for nobody. */
  as?: Account | AccountWish | null;
  language?: AppLocale;
  theme?: 'light' | 'dark';
  /** Further local keys of the app, as a former run has left them. */
  localKeys?: Record<string, string>;
}

/** Where the backend client looks for its session (`SESSION_KEY` in lib/supabase.ts). */
const SESSION_KEY = 'auth_session';

function signedInKeys({ user, session }: Account): Record<string, string> {
  return {
    [SESSION_KEY]: JSON.stringify(session),
    local_data_owner: user.id,
    [`home_tour_seen_v3::${user.id}`]: 'done',
  };
}

/** Opens the app as it comes up for a user who was here before; by default a new one, past the set-up. */
export async function openApp(page: Page, opening: Opening & { as: null }): Promise<null>;
export async function openApp(page: Page, opening?: Opening): Promise<Account>;
export async function openApp(
  page: Page,
  { path = '/', as = {}, language = 'en', theme = 'light', localKeys }: Opening = {},
): Promise<Account | null> {
  const account =
    as === null || 'session' in as
      ? as
      : await backend.createAccount({ onboarded: true, ...as, profile: { language, ...as.profile } });
  const keys = {
    app_language: language,
    theme_mode: theme,
    ...(account && signedInKeys(account)),
    ...localKeys,
  };
  // The keys must lie there before the app starts, so this opens a file beside it first.
  // Not the icon: a page that answers requests itself refuses that one.
  await page.goto('/metadata.json');
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, value);
  }, Object.entries(keys));
  await page.goto(path);
  return account;
}

/** A dialog listens for its keys a moment after it shows: on a busy machine a press may come before. */
export async function pressEscape(page: Page): Promise<void> {
  await page.evaluate(() => new Promise((done) => requestIdleCallback(done, { timeout: 5000 })));
  await page.keyboard.press('Escape');
}
