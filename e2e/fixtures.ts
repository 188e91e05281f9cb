import { randomInt, randomUUID } from 'node:crypto';

import { expect, type Locator, type Page } from '@playwright/test';

import type { Fault, OutboxEntry } from '@/backend/contract';
import type { AppLocale } from '@/constants/i18n';
import { readTokenClaims } from '@/lib/http/access-token';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** Set by `npm run e2e`. */
const BACKEND_URL = process.env.BACKEND_URL ?? '';

export interface Account {
  user: { id: string; email?: string; phone?: string };
  session: { access_token: string };
}

export interface AccountWish {
  email?: string;
  /** With the country code: +442079460000. */
  phone?: string;
  password?: string;
  /** The set-up is finished, with sensible answers. */
  onboarded?: boolean;
  /** The number of past days with meals and measurements. */
  days?: number;
  /** The account belongs to a clinic. */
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

  /** Writes or invites in the name of a clinic. */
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

interface Opening {
  path?: string;
  /** Who is signed in: an account, the wishes for a new one, or null for nobody. */
  as?: Account | AccountWish | null;
  language?: AppLocale;
  theme?: 'light' | 'dark';
  /** More local keys, as an earlier run of the app would have stored them. */
  localKeys?: Record<string, string>;
}

/** The key under which the app stores its session (`SESSION_KEY` in lib/supabase). */
const SESSION_KEY = 'auth_session';

/** Local keys of people who have seen the first tour. It hides the tabs from screen readers, and so from tests. */
export const toured = (...accounts: Account[]): Record<string, string> =>
  Object.fromEntries(accounts.map(({ user }) => [`home_tour_seen_v3::${user.id}`, 'done']));

function signedInKeys(account: Account): Record<string, string> {
  return {
    [SESSION_KEY]: JSON.stringify(account.session),
    local_data_owner: account.user.id,
    device_session_id: String(readTokenClaims(account.session.access_token)?.session_id),
    ...toured(account),
  };
}

const PASSWORD = 'Secret123!';

/** An account that has finished the set-up, for `signIn`. */
export const createMailAccount = () =>
  backend.createAccount({
    email: `${randomUUID()}@example.com`,
    password: PASSWORD,
    onboarded: true,
    profile: { language: 'en' },
  });

/** On the sign-in page. */
export async function signIn(page: Page, { user }: Account): Promise<void> {
  await page.getByRole('textbox', { name: 'Email', exact: true }).fill(user.email ?? '');
  await page.getByRole('textbox', { name: 'Password', exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
}

/** Opens the app for a signed-in user, by default a new one who has finished the set-up. */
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
  // The keys must be stored before the app starts, so this first opens another file of the site. The icon would
  // not do: it cannot be opened in a page with `route` handlers.
  await page.goto('/metadata.json');
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, value);
  }, Object.entries(keys));
  await page.goto(path);
  return account;
}

/**
 * The server does what the next POST to this table asks, but its answer is lost. After such a fault of the backend
 * itself the browser would send the request again.
 */
export async function loseAnswer(page: Page, table: string): Promise<void> {
  let lost = false;
  await page.route(`**/rest/v1/${table}*`, async (route) => {
    if (lost || route.request().method() !== 'POST') return route.fallback();
    lost = true;
    await route.fetch();
    await route.abort('connectionreset');
  });
}

/** Waits a moment first: a dialog listens for keys only after it has appeared. */
export async function pressEscape(page: Page): Promise<void> {
  await page.evaluate(() => new Promise((done) => requestIdleCallback(done, { timeout: 5000 })));
  await page.keyboard.press('Escape');
}

/** Scrolls there, and again while something above is still opening. */
export async function scrollTo(place: Locator): Promise<void> {
  await expect(async () => {
    await place.scrollIntoViewIfNeeded();
    await expect(place).toBeInViewport({ timeout: 500 });
  }).toPass({ timeout: 15_000 });
}

/** A valid American number. There are eight million of them, so that no two journeys get the same. */
export const ownNumber = (): string => `202${randomInt(2_000_000, 10_000_000)}`;
