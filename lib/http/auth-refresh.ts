import { readTokenClaims } from '@/lib/http/access-token';

/** Takes the refused token and resolves to a new one, or to nothing when there is none. */
type AuthRefresher = (failedToken: string) => Promise<string | null | undefined>;

const REUSE_MS = 10_000;

let refresher: AuthRefresher | null = null;
let inFlight: Promise<string | null> | null = null;
let latest: { token: string; at: number } | null = null;

export function registerAuthRefresher(next: AuthRefresher): void {
  refresher = next;
}

/** Called at sign-out: a token renewed for this user must not be used for the next one. */
export function forgetRefreshedToken(): void {
  inFlight = null;
  latest = null;
}

/** A request that one user sent must not be repeated with another user's token. */
function serves(token: string, failedToken: string): boolean {
  const sender = readTokenClaims(failedToken)?.sub;
  return token !== failedToken && (sender === undefined || readTokenClaims(token)?.sub === sender);
}

async function renew(refresh: AuthRefresher, failedToken: string): Promise<string | null> {
  try {
    return (await refresh(failedToken)) ?? null;
  } catch {
    return null;
  }
}

/** Resolves to a new token for a request that was refused. Requests refused at the same time share one renewal. */
export async function refreshOnce(failedToken: string): Promise<string | null> {
  if (!refresher) return null;
  if (latest && Date.now() - latest.at < REUSE_MS && serves(latest.token, failedToken)) return latest.token;

  if (!inFlight) {
    const run: Promise<string | null> = renew(refresher, failedToken).then((token) => {
      if (inFlight !== run) return null; // signed out meanwhile
      inFlight = null;
      if (token) latest = { token, at: Date.now() };
      return token;
    });
    inFlight = run;
  }
  const token = await inFlight;
  return token && serves(token, failedToken) ? token : null;
}
