import type { Backend, Call } from '../contract';
import type { Body, Route } from '../auth/route';
import { findUser, normalAddress, type Address } from '../auth/users';
import { HttpError } from '../http';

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

const lookups = new WeakMap<Backend, Map<string, number[]>>();

/** Limits the look-ups of each client, so that nobody can test a whole list of addresses. */
const countLookup = (backend: Backend, { raw }: Call, now: number) => {
  const clients = lookups.get(backend) ?? new Map<string, number[]>();
  lookups.set(backend, clients);
  const client = raw.socket.remoteAddress ?? '';
  const recent = (clients.get(client) ?? []).filter((at) => now - at < 60_000);
  if (recent.length >= backend.settings.lookupsPerMinute) throw new HttpError(429, { error: 'rate_limited' });
  clients.set(client, [...recent, now]);
};

export const checkAccountExists: Route = async (backend, call) => {
  countLookup(backend, call, Date.now());
  return { exists: (await holderOf(backend, await call.json<Body>())) !== null };
};

export const checkIdentityAvailable: Route = async (backend, call) => {
  const holder = await holderOf(backend, await call.json<Body>());
  return { available: holder === null || holder === call.caller.userId };
};
