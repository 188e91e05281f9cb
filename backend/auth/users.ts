/*
 * Reads and writes the accounts in `auth.users` with their rows in `auth.identities`, and brings
 * raw addresses into the one form in which they are stored and compared. Input is normalised
 * first, then used for a lookup, an insert or a confirmation. Every query runs on the `sql` that
 * is passed in, so the caller's transaction decides whether the steps take effect together.
 * Creating an account writes no identity; that row comes from a later step, and the reply's list
 * of providers is built from it.
 */
import type { Sql } from '../contract';
import { refuse } from './errors';

export type Provider = 'email' | 'phone' | 'google';

interface Identity {
  id: string;
  provider: Provider;
  provider_id: string;
  identity_data: Record<string, unknown>;
  created_at: string;
}

export interface UserRow {
  id: string;
  email: string | null;
  email_confirmed_at: string | null;
  email_change: string | null;
  phone: string | null;
  phone_confirmed_at: string | null;
  phone_change: string | null;
  encrypted_password: string | null;
  raw_user_meta_data: Record<string, unknown>;
  last_sign_in_at: string | null;
  created_at: string;
  identities: Identity[];
}

export type Address = 'email' | 'phone';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export const normalEmail = (value: unknown): string => {
  const email = typeof value === 'string' ? value.trim().toLowerCase() : '';
  if (email.length > 254 || !EMAIL.test(email))
    throw refuse(400, 'email_address_invalid', 'Unable to validate email address: invalid format');
  return email;
};

/** Phone numbers are stored and compared as digits only. */
export const normalPhone = (value: unknown): string => {
  const phone = typeof value === 'string' ? value.replace(/\D/g, '') : '';
  // Allows 6 to 15 digits without a leading zero: '+1 (555) 010-0000' becomes '15550100000' and
  // passes.
  if (!/^[1-9]\d{5,14}$/.test(phone))
    throw refuse(400, 'validation_failed', 'Invalid phone number format (E.164 required)');
  return phone;
};

export const normalAddress = (type: Address, value: unknown) =>
  type === 'email' ? normalEmail(value) : normalPhone(value);

export const findUser = async (sql: Sql, column: 'id' | Address, value: string): Promise<UserRow | null> => {
  // `column` becomes part of the statement's text, so its type must stay a closed list of names;
  // only `value` is a parameter. `json_agg` over no rows gives null, hence the fallback to an
  // empty list.
  const [row] = await sql<UserRow>(
    `select u.*, coalesce((select json_agg(i order by i.created_at, i.provider) from auth.identities i where i.user_id = u.id), '[]') identities
       from auth.users u where u.${column} = $1`,
    [value],
  );
  return row ?? null;
};

/** The account in the form that the client library expects. */
export const publicUser = (user: UserRow) => {
  // Keeps the order of `findUser`, oldest identity first, so `providers[0]` is the earliest one,
  // or undefined for an account without identities.
  const providers = user.identities.map((identity) => identity.provider);
  // Undefined fields vanish from the JSON, whereas a missing email or phone is sent as ''. In an
  // identity, `id` is replaced after the spread by the provider's id, and the row's own id moves
  // to `identity_id`.
  return {
    id: user.id,
    aud: 'authenticated',
    role: 'authenticated',
    email: user.email ?? '',
    email_confirmed_at: user.email_confirmed_at ?? undefined,
    phone: user.phone ?? '',
    phone_confirmed_at: user.phone_confirmed_at ?? undefined,
    confirmed_at: user.email_confirmed_at ?? user.phone_confirmed_at ?? undefined,
    new_email: user.email_change ?? undefined,
    new_phone: user.phone_change ?? undefined,
    last_sign_in_at: user.last_sign_in_at ?? undefined,
    created_at: user.created_at,
    app_metadata: { provider: providers[0], providers },
    user_metadata: user.raw_user_meta_data,
    identities: user.identities.map((identity) => ({
      ...identity,
      identity_id: identity.id,
      id: identity.provider_id,
      user_id: user.id,
    })),
    is_anonymous: false,
  };
};

interface NewUser {
  email?: string;
  phone?: string;
  passwordHash?: string;
  /** How the account was created. Callers can choose the metadata, but not this. */
  provider?: Provider;
  metadata?: Record<string, unknown>;
}

/**
 * Without an email or an explicit provider, the provider falls back to 'phone', even when no phone
 * is given either.
 */
export const createUser = async (
  sql: Sql,
  { email, phone, passwordHash, provider = email ? 'email' : 'phone', metadata = {} }: NewUser,
): Promise<string> => {
  const [row] = await sql<{ id: string }>(
    `insert into auth.users (email, phone, encrypted_password, raw_app_meta_data, raw_user_meta_data)
     values ($1, $2, $3, $4, $5) returning id`,
    [email ?? null, phone ?? null, passwordHash ?? null, { provider, providers: [provider] }, metadata],
  );
  if (!row) throw new Error('The new account has no row');
  return row.id;
};

/** `providerId` is Google's own id for the person; for e-mail and phone it is the id of the account. */
export const setIdentity = async (
  sql: Sql,
  userId: string,
  provider: Provider,
  providerId: string,
  data: Record<string, unknown>,
) => {
  // An account has one identity per provider. A second call overwrites its data as a whole instead
  // of merging it, so callers pass the complete `data`.
  await sql(
    `insert into auth.identities (user_id, provider, provider_id, identity_data) values ($1, $2, $3, $4)
     on conflict (user_id, provider) do update set provider_id = excluded.provider_id, identity_data = excluded.identity_data`,
    [userId, provider, providerId, { sub: providerId, ...data }],
  );
};

/**
 * Gives the account an address that a code has confirmed. Throws if another account has confirmed the same address. An
 * account that signed up with it and never confirmed it is deleted by the database.
 */
export const confirmAddress = async (sql: Sql, userId: string, type: Address, address: string) => {
  const holder = await findUser(sql, type, address);
  // An unconfirmed holder does not stop the change, so whoever confirms an address first gets it.
  if (holder && holder.id !== userId && holder[`${type}_confirmed_at`]) throw alreadyRegistered(type);
  // The right-hand sides see the row as it was before the update. If the address stays the same,
  // an earlier confirmation time is kept; a new address, or one that was null, gets the current
  // time.
  await sql(
    `update auth.users set ${type} = $2, ${type}_confirmed_at = case when ${type} = $2 then coalesce(${type}_confirmed_at, now()) else now() end,
       ${type}_change = null, updated_at = now() where id = $1`,
    [userId, address],
  );
  // Replaces the identity that sign-up stored with `email_verified: false`.
  await setIdentity(sql, userId, type, userId, { [type]: address, [`${type}_verified`]: true });
};

export const alreadyRegistered = (type: Address) =>
  type === 'email'
    ? refuse(422, 'email_exists', 'A user with this email address has already been registered')
    : refuse(422, 'phone_exists', 'A user with this phone number has already been registered');
