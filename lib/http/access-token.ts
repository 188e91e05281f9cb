import { SUPABASE_ANON_KEY } from '@/lib/config';

/**
 * The signed-in user's access token, for every backend call that is built by hand. It lies in a module
 * of its own because the backend client sets it and the AI service, which needs that client, reads it.
 */
let accessToken: string | null = null;

export function setAiServiceAccessToken(token: string | null): void {
  accessToken = token;
}

/** As it was last set; it may have expired meanwhile. */
export const getUserAccessToken = (): string | null => accessToken;

/** What a call proves itself with: the user's token, or the public key while nobody is signed in. */
export const authBearer = (): string => accessToken || SUPABASE_ANON_KEY;

/** What the backend's gateway asks of every call: who calls, and that it is this app. */
export const apiHeaders = (bearer = authBearer()) => ({
  Authorization: `Bearer ${bearer}`,
  apikey: SUPABASE_ANON_KEY,
});

/** What a token says of itself (unverified), or null when it cannot be read. */
export function readTokenClaims(token: string): { sub?: unknown; exp?: unknown } | null {
  try {
    const payload = token.split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
    const claims: unknown = JSON.parse(atob(payload.padEnd(Math.ceil(payload.length / 4) * 4, '=')));
    return typeof claims === 'object' ? claims : null;
  } catch {
    return null;
  }
}
