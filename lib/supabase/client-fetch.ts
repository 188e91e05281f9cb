import { authBearer, getUserAccessToken, readTokenClaims } from '@/lib/http/access-token';
import { timedFetch } from '@/lib/http/timed-fetch';
import { isRecord } from '@/lib/utils/json';
import { createStore } from '@/lib/utils/store';

const TIMEOUT_MS = 30_000;

const GIVES_SESSION = /\/auth\/v1\/(token|signup|verify)/;

/**
 * Whether the server has refused the session. This is set before the client removes the session, which it does without
 * giving a reason.
 */
export const sessionRefused = createStore(false);

const codeOf = (body: unknown): unknown => isRecord(body) && (body.error_code ?? body.code);

/**
 * Whether this answer means that the session has ended. Only the auth server sends such codes. A busy server, a gateway
 * or the login page of a hotel's network does not.
 */
const isEnd = (status: number, body: unknown): boolean =>
  [400, 401, 403].includes(status) &&
  (typeof codeOf(body) === 'string' || (isRecord(body) && body.error === 'invalid_grant'));

/** Reads the body of a refusal in such a way that the client can still read it, too. */
async function refusalOf(response: Response): Promise<unknown> {
  const refusal: Promise<unknown> = response.json();
  response.json = () => refusal;
  return refusal.catch(() => null);
}

/**
 * Requests the signed-in user. If the server answers that the session does not exist, the client removes its session.
 */
async function askForUser(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  const response = await timedFetch(input, init, TIMEOUT_MS);
  if (response.ok || codeOf(await refusalOf(response)) !== 'session_not_found') return response;
  // Another user may have signed in meanwhile, and this late answer must not sign them out.
  if (new Headers(init?.headers).get('Authorization') !== `Bearer ${authBearer()}`)
    throw new Error('asked about an earlier session');
  sessionRefused.set(true);
  return response;
}

/**
 * Removes `expires_at`, which is a time of the server's clock. The client then calculates it from `expires_in` and the
 * phone's clock.
 */
function withoutServerTime(body: unknown): unknown {
  if (!isRecord(body)) return body;
  const { expires_at: _, ...session } = body;
  return session;
}

/** Whether the request confirms an email address or phone number that is being added to the account. */
const isBinding = (init?: RequestInit) => /"type":"(email|phone)_change"/.test(String(init?.body));

/**
 * Adds the user's token, which the auth client does not send here. The server may need it to know whose code is meant.
 */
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
 * The `fetch` of the backend client. It keeps the client from ending a valid session, renewing it without need, or
 * continuing with another user's session.
 */
export const clientFetch: typeof fetch = async (input, init) => {
  const address = typeof input === 'string' ? input : '';
  if (address.endsWith('/auth/v1/user')) return askForUser(input, init);
  if (!GIVES_SESSION.test(address)) return timedFetch(input, init, TIMEOUT_MS);

  // Token requests have no time limit: one that is cut off halfway can cost the user the session.
  const isToken = address.includes('/auth/v1/token');
  const binds = isBinding(init);
  const response = await (isToken
    ? fetch(input, init)
    : timedFetch(input, binds ? inOwnName(init) : init, TIMEOUT_MS));
  const read = response.json.bind(response);
  if (response.ok) sessionRefused.set(false);
  if (!response.ok && address.includes('grant_type=refresh_token')) {
    // An exception looks like a network failure to the client, which then keeps the session and tries again.
    if (!isEnd(response.status, await refusalOf(response)))
      throw new Error(`not renewed: HTTP ${response.status}`);
    sessionRefused.set(true);
  } else if (binds && response.ok) {
    const session: unknown = await read();
    // Another user has requested a code for the same address, and this code was for that user's account.
    if (!isOwnSession(session)) return refusedCode();
    response.json = async () => withoutServerTime(session);
  } else {
    response.json = async () => withoutServerTime(await read());
  }
  return response;
};
