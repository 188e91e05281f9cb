import { authBearer, getUserAccessToken, readTokenClaims } from '@/lib/http/access-token';
import { timedFetch } from '@/lib/http/timed-fetch';
import { isRecord } from '@/lib/utils/json';
import { createStore } from '@/lib/utils/store';

const TIMEOUT_MS = 30_000;

const GIVES_SESSION = /\/auth\/v1\/(token|signup|verify)/;

/** Whether the server has refused the session. This is known before the client removes the session without a reason. */
export const sessionRefused = createStore(false);

const codeOf = (body: unknown): unknown => isRecord(body) && (body.error_code ?? body.code);

/** A session's end in the auth server's own words. A busy server, a gateway or a hotel's network cannot say it. */
const isEnd = (status: number, body: unknown): boolean =>
  [400, 401, 403].includes(status) &&
  (typeof codeOf(body) === 'string' || (isRecord(body) && body.error === 'invalid_grant'));

/** The body of a refusal. The client can read it, too. */
async function refusalOf(response: Response): Promise<unknown> {
  const refusal: Promise<unknown> = response.json();
  response.json = () => refusal;
  return refusal.catch(() => null);
}

/** The client also removes its session when the server does not find the one that is asked about. */
async function askForUser(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  const response = await timedFetch(input, init, TIMEOUT_MS);
  if (response.ok || codeOf(await refusalOf(response)) !== 'session_not_found') return response;
  // Somebody may have signed in meanwhile, and the late answer must not sign them out.
  if (new Headers(init?.headers).get('Authorization') !== `Bearer ${authBearer()}`)
    throw new Error('asked about an earlier session');
  sessionRefused.set(true);
  return response;
}

/** The client counts `expires_in` by its own clock, but believes `expires_at`, which is by the server's. */
function withoutServerTime(body: unknown): unknown {
  if (!isRecord(body)) return body;
  const { expires_at: _, ...session } = body;
  return session;
}

/** The code for an address or number that is to be added to the account. */
const isBinding = (init?: RequestInit) => /"type":"(email|phone)_change"/.test(String(init?.body));

/** The auth client sends this call in nobody's name. The service may tell by it whose code is meant. */
function inOwnName(init?: RequestInit): RequestInit {
  const headers = new Headers(init?.headers);
  headers.set('Authorization', `Bearer ${authBearer()}`);
  return { ...init, headers };
}

const isOwnSession = (body: unknown): boolean =>
  isRecord(body) && isRecord(body.user) && body.user.id === readTokenClaims(getUserAccessToken() ?? '')?.sub;

const refusedCode = () =>
  new Response('{"code":"otp_expired","msg":"Token has expired or is invalid"}', { status: 403 });

/**
 * The fetch of the backend client, which otherwise ends a session, renews it without need, or goes on with somebody
 * else's.
 */
export const clientFetch: typeof fetch = async (input, init) => {
  const address = typeof input === 'string' ? input : '';
  if (address.endsWith('/auth/v1/user')) return askForUser(input, init);
  if (!GIVES_SESSION.test(address)) return timedFetch(input, init, TIMEOUT_MS);

  // Token calls have no time-out: one that is cut off halfway can cost the user the session.
  const isToken = address.includes('/auth/v1/token');
  const binds = isBinding(init);
  const response = await (isToken
    ? fetch(input, init)
    : timedFetch(input, binds ? inOwnName(init) : init, TIMEOUT_MS));
  const read = response.json.bind(response);
  if (response.ok) sessionRefused.set(false);
  if (!response.ok && address.includes('grant_type=refresh_token')) {
    // After a failure of the network the client keeps the session and tries again.
    if (!isEnd(response.status, await refusalOf(response)))
      throw new Error(`not renewed: HTTP ${response.status}`);
    sessionRefused.set(true);
  } else if (binds && response.ok) {
    const session: unknown = await read();
    // Somebody else has asked for this address, too, and this was the code for their account.
    if (!isOwnSession(session)) return refusedCode();
    response.json = async () => withoutServerTime(session);
  } else {
    response.json = async () => withoutServerTime(await read());
  }
  return response;
};
