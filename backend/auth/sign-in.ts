import type { Backend, Call } from '../contract';
import { makeLimit } from '../limits';
import { refuse } from './errors';
import { googleUser } from './google';
import { passwordMatches } from './passwords';
import { clientOf, text, type Body, type Route } from './route';
import { refreshSession, startSession } from './sessions';
import { findUser } from './users';

const mayTry = makeLimit(300);
/** Most tries for an address from one client. Somebody who has forgotten their password gives up long before. */
const MAX_TRIES = 30;
/** Most tries for an address from all clients. One stranger alone cannot reach it and lock the owner out. */
const MAX_TRIES_OF_ALL = 300;

const byPassword = async (backend: Backend, { email, password }: Body, call: Call) => {
  const address = text(email).trim().toLowerCase();
  // Beyond the limit even the right password is refused. Otherwise guessing could go on.
  if (
    !mayTry(backend, `${address} ${clientOf(call)}`, MAX_TRIES) ||
    !mayTry(backend, address, MAX_TRIES_OF_ALL)
  )
    throw refuse(429, 'over_request_rate_limit', 'Request rate limit reached');
  const user = await backend.db.admin((sql) => findUser(sql, 'email', address));
  // Runs outside a transaction: checking is slow on purpose, and the database has only one connection.
  const matches = await passwordMatches(text(password), user?.encrypted_password ?? null);
  if (!user || !matches) throw refuse(400, 'invalid_credentials', 'Invalid login credentials');
  if (!user.email_confirmed_at) throw refuse(400, 'email_not_confirmed', 'Email not confirmed');
  return backend.db.admin(async (sql) => {
    // The password may have been changed while it was being checked.
    if ((await findUser(sql, 'id', user.id))?.encrypted_password !== user.encrypted_password)
      throw refuse(400, 'invalid_credentials', 'Invalid login credentials');
    return startSession(backend, sql, user.id);
  });
};

const byGoogle = (backend: Backend, { provider, id_token: token }: Body) => {
  if (provider !== 'google') throw refuse(400, 'provider_disabled', 'Only Google sign-in is available');
  return backend.db.admin(async (sql) =>
    startSession(backend, sql, await googleUser(sql, backend.secret, text(token))),
  );
};

const byRefreshToken = async (backend: Backend, { refresh_token: token }: Body) => {
  const outcome = await backend.db.admin((sql) => refreshSession(backend, sql, text(token)));
  if (outcome === 'refresh_token_not_found')
    throw refuse(400, outcome, 'Invalid Refresh Token: Refresh Token Not Found');
  if (outcome === 'refresh_token_already_used')
    throw refuse(400, outcome, 'Invalid Refresh Token: Already Used');
  return outcome;
};

const grants: Record<string, (backend: Backend, body: Body, call: Call) => Promise<unknown>> = {
  password: byPassword,
  id_token: byGoogle,
  refresh_token: byRefreshToken,
};

export const signIn: Route = async (backend, call) => {
  const name = call.query.get('grant_type') ?? '';
  const grant = Object.hasOwn(grants, name) ? grants[name] : undefined;
  if (!grant) throw refuse(400, 'validation_failed', 'Unknown grant type');
  return grant(backend, await call.json<Body>(), call);
};
