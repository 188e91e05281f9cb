import { SUPABASE_ANON_KEY } from '@/lib/config';

/**
 * The signed-in user's access token, for requests that are sent without the backend client. It has its own module
 * because the backend client sets it and the AI service, which imports that client, reads it.
 */
let accessToken: string | null = null;

export function setAiServiceAccessToken(token: string | null): void {
  accessToken = token;
}

/** The token that was set last. It may have expired since. */
export const getUserAccessToken = (): string | null => accessToken;

/** The bearer token for a request: the user's token, or the public key while nobody is signed in. */
export const authBearer = (): string => accessToken || SUPABASE_ANON_KEY;

/** Headers that the backend's gateway requires in every request. */
export const apiHeaders = (bearer = authBearer()) => ({
  Authorization: `Bearer ${bearer}`,
  apikey: SUPABASE_ANON_KEY,
});

/** Returns the claims in a token without verifying it, or null when the token cannot be read. */
export function readTokenClaims(
  token: string,
): { sub?: unknown; exp?: unknown; session_id?: unknown } | null {
  try {
    const payload = token.split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
    const claims: unknown = JSON.parse(atob(payload.padEnd(Math.ceil(payload.length / 4) * 4, '=')));
    return typeof claims === 'object' ? claims : null;
  } catch {
    return null;
  }
}
