import { timedFetch } from '@/lib/http/timed-fetch';
import { isRecord } from '@/lib/utils/json';

const TIMEOUT_MS = 30_000;

const GIVES_SESSION = /\/auth\/v1\/(token|signup|verify)/;

/** A session's end in the auth server's own words. A busy server, a gateway or a hotel's network cannot say it. */
const isEnd = (status: number, body: unknown): boolean =>
  [400, 401, 403].includes(status) &&
  isRecord(body) &&
  (typeof (body.error_code ?? body.code) === 'string' || body.error === 'invalid_grant');

/** The client counts `expires_in` by its own clock, but believes `expires_at`, which is by the server's. */
function withoutServerTime(body: unknown): unknown {
  if (!isRecord(body)) return body;
  const { expires_at: _, ...session } = body;
  return session;
}

/** The fetch of the backend client, which otherwise ends a session or renews it without need. */
export const clientFetch: typeof fetch = async (input, init) => {
  const address = typeof input === 'string' ? input : '';
  if (!GIVES_SESSION.test(address)) return timedFetch(input, init, TIMEOUT_MS);

  // Token calls have no time-out: one that is cut off halfway can cost the user the session.
  const isToken = address.includes('/auth/v1/token');
  const response = await (isToken ? fetch(input, init) : timedFetch(input, init, TIMEOUT_MS));
  const read = response.json.bind(response);
  if (!response.ok && address.includes('grant_type=refresh_token')) {
    const refusal: unknown = await read().catch(() => null);
    // After a failure of the network the client keeps the session and tries again.
    if (!isEnd(response.status, refusal)) throw new Error(`not renewed: HTTP ${response.status}`);
    response.json = async () => refusal;
  } else {
    response.json = async () => withoutServerTime(await read());
  }
  return response;
};
