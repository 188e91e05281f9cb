import { getUserAccessToken, readTokenClaims, setAiServiceAccessToken } from '@/lib/http/access-token';
import { registerAuthRefresher } from '@/lib/http/fetch-json';
import { onForeground } from '@/lib/platform/app-state';
import { supabase } from '@/lib/supabase';
import { withTimeout } from '@/lib/utils/wait';

const FRESH_MS = 60_000;
const READ_MS = 3_000;
const REFRESH_MS = 5_000;

/** The token of the signed-in session, read from the backend client. */
export async function readSessionToken(ms: number = READ_MS): Promise<string | null> {
  const answer = await withTimeout(ms, supabase.auth.getSession());
  return answer?.data.session?.access_token ?? null;
}

/**
 * Whether the token is valid for at least another minute. A token without a readable expiry date counts as valid, and
 * the server decides.
 */
function isFresh(token: string | null): boolean {
  if (!token) return false;
  const exp = readTokenClaims(token)?.exp;
  return typeof exp !== 'number' || exp * 1000 - Date.now() > FRESH_MS;
}

/** Stores a renewed token, unless somebody has signed in or out while it was fetched. */
function replaceToken(old: string | null, renewed: string): void {
  if (getUserAccessToken() === old) setAiServiceAccessToken(renewed);
}

/** Renews the access token when it is about to expire. If no new one can be read, the old one stays. */
export async function ensureAccessToken(): Promise<void> {
  const held = getUserAccessToken();
  if (isFresh(held)) return;
  const token = await readSessionToken();
  if (token) replaceToken(held, token);
}

/** Resolves to a new token after the server has refused one, or to null if there is none. */
async function renewToken(refused: string): Promise<string | null> {
  const held = getUserAccessToken();
  let token = await readSessionToken(REFRESH_MS);
  if (!token || token === refused) {
    const answer = await withTimeout(REFRESH_MS, supabase.auth.refreshSession());
    token = answer?.data.session?.access_token ?? null;
  }
  if (!token || token === refused) return null;
  replaceToken(held, token);
  return token;
}

registerAuthRefresher(renewToken);
onForeground(() => void ensureAccessToken());
