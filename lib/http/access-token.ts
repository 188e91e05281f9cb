import { SUPABASE_ANON_KEY } from '@/lib/config';

/**
 * The signed-in user's access token, for backend calls built by hand. It has its own module because the
 * backend client sets it and the AI service, which imports that client, reads it.
 */
let accessToken: string | null = null;

export function setAiServiceAccessToken(token: string | null): void {
  accessToken = token;
}

/** As it was last set; it may have expired meanwhile. */
export const getUserAccessToken = (): string | null => accessToken;

/** The bearer of a call: the user's token, or the public key while nobody is signed in. */
export const authBearer = (): string => accessToken || SUPABASE_ANON_KEY;

/** Headers that the backend's gateway requires of every call. */
export const apiHeaders = (bearer = authBearer()) => ({
  Authorization: `Bearer ${bearer}`,
  apikey: SUPABASE_ANON_KEY,
});

/** The claims in a token, not verified; null when it cannot be read. */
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
