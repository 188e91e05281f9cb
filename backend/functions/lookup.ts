import type { Backend, Call } from '../contract';
import type { Body, Route } from '../auth/route';
import { findUser, normalAddress, type Address } from '../auth/users';
import { HttpError } from '../http';
import { makeLimit } from '../limits';

export const addressType = (value: unknown): Address => {
  if (value === 'email' || value === 'phone') return value;
  throw new HttpError(400, { error: 'type must be email or phone' });
};

/** The account with this confirmed address. Others count as free, so that a sign-up can be started again. */
const holderOf = async ({ db }: Backend, { type, value }: Body): Promise<string | null> => {
  const column = addressType(type);
  const user = await db.admin((sql) => findUser(sql, column, normalAddress(column, value)));
  return user?.[`${column}_confirmed_at`] ? user.id : null;
};

const mayLookUp = makeLimit(60);

/** Limits the look-ups of each client, so that nobody can test a whole list of addresses. */
const countLookup = (backend: Backend, { raw }: Call) => {
  if (!mayLookUp(backend, raw.socket.remoteAddress ?? '', backend.settings.lookupsPerMinute))
    throw new HttpError(429, { error: 'rate_limited' });
};

export const checkAccountExists: Route = async (backend, call) => {
  countLookup(backend, call);
  return { exists: (await holderOf(backend, await call.json<Body>())) !== null };
};

export const checkIdentityAvailable: Route = async (backend, call) => {
  countLookup(backend, call);
  const holder = await holderOf(backend, await call.json<Body>());
  return { available: holder === null || holder === call.caller.userId };
};
