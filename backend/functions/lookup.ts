import type { Backend, Call } from '../contract';
import { clientOf, type Body, type Route } from '../auth/route';
import { findUser, normalAddress, type Address } from '../auth/users';
import { HttpError } from '../http';
import { makeLimit } from '../limits';

export const addressType = (value: unknown): Address => {
  if (value === 'email' || value === 'phone') return value;
  throw new HttpError(400, { error: 'type must be email or phone' });
};

const mayLookUp = makeLimit(60);

/** Reads the address to look up. Each client has a limit, so that nobody can test a whole list of addresses. */
const wanted = async (backend: Backend, call: Call): Promise<{ type: Address; address: string }> => {
  if (!mayLookUp(backend, clientOf(call), backend.settings.lookupsPerMinute))
    throw new HttpError(429, { error: 'rate_limited' });
  const body = await call.json<Body>();
  const type = addressType(body.type);
  return { type, address: normalAddress(type, body.value) };
};

/** The account that has confirmed the address. Without one the address is free, so that a sign-up can start again. */
const holderOf = async ({ db }: Backend, type: Address, address: string): Promise<string | null> => {
  const user = await db.admin((sql) => findUser(sql, type, address));
  return user?.[`${type}_confirmed_at`] ? user.id : null;
};

export const checkAccountExists: Route = async (backend, call) => {
  const { type, address } = await wanted(backend, call);
  return { exists: (await holderOf(backend, type, address)) !== null };
};

export const checkIdentityAvailable: Route = async (backend, call) => {
  const { type, address } = await wanted(backend, call);
  // A hosted project sends no code to the address of an unfinished sign-up. So an old sign-up is deleted first.
  await backend.db.admin((sql) => sql('select public.free_abandoned_address($1)', [address]));
  const holder = await holderOf(backend, type, address);
  return { available: holder === null || holder === call.caller.userId };
};
