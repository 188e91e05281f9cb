/*
 * Lets signed-in users read and change their account and sign out. The handlers rely on signedIn,
 * which accepts a token only while its session still has a row. A new address is merely noted and
 * gets a code, whereas a new password and metadata apply at once. Messages are collected inside
 * the transaction and delivered after it.
 */
import type { Backend, Call, Sql, Locale } from '../contract';
import { endCodes, issueCode, type Message } from './code-store';
import { refuse } from './errors';
import { checkedPassword, hashPassword, passwordMatches } from './passwords';
import { deliver, localeFor, record, type Body, type Route } from './route';
import { endSessions, sessionLives, type SignOutScope } from './sessions';
import {
  alreadyRegistered,
  findUser,
  normalEmail,
  normalPhone,
  publicUser,
  type Address,
  type UserRow,
} from './users';

/** The account that the call's token belongs to. Throws when the token's session has ended. */
export const signedIn = async (sql: Sql, { caller }: Call): Promise<UserRow> => {
  if (!caller.userId) throw refuse(403, 'bad_jwt', 'Invalid token: a signed-in user is required');
  const user = await findUser(sql, 'id', caller.userId);
  // A token can outlive its session, because signing out deletes the row but cannot recall the
  // token. Hence the lookup on each call.
  if (!user || !(await sessionLives(sql, user.id, caller.claims.session_id)))
    throw refuse(403, 'session_not_found', 'Session from session_id claim in JWT does not exist');
  return user;
};

export const whoAmI: Route = ({ db }, call) => db.admin(async (sql) => publicUser(await signedIn(sql, call)));

/** Stores the new address beside the old one, which stays in use until the code is confirmed. */
const changeAddress = async (
  backend: Backend,
  sql: Sql,
  user: UserRow,
  type: Address,
  address: string,
  locale: Locale,
): Promise<Message | null> => {
  // Null means that there is nothing to confirm and no message to send. The user's own address
  // goes on if it is still unconfirmed, so that a code can confirm it.
  if (user[type] === address && user[`${type}_confirmed_at`]) return null;
  const holder = await findUser(sql, type, address);
  // Another account blocks the address only if it has confirmed it. Otherwise anybody could
  // reserve an address that is not theirs.
  if (holder && holder.id !== user.id && holder[`${type}_confirmed_at`]) throw alreadyRegistered(type);
  // A column name cannot be a parameter, so `type` becomes part of the SQL. It must remain one of
  // the fixed words "email" and "phone", never text from the call.
  await sql(`update auth.users set ${type}_change = $2, updated_at = now() where id = $1`, [
    user.id,
    address,
  ]);
  return issueCode(backend, sql, { kind: `${type}_change`, address, userId: user.id, locale });
};

/**
 * Runs before the main transaction of `change`, because comparing and hashing are both slow and
 * would occupy the database's single connection.
 */
const newPasswordHash = async ({ db }: Backend, call: Call, wanted: unknown): Promise<string> => {
  const password = checkedPassword(wanted);
  const { encrypted_password: present } = await db.admin((sql) => signedIn(sql, call));
  if (await passwordMatches(password, present))
    throw refuse(422, 'same_password', 'New password should be different from the old password.');
  return hashPassword(password);
};

export const change: Route = async (backend, call) => {
  const body = await call.json<Body>();
  const passwordHash = body.password ? await newPasswordHash(backend, call, body.password) : null;
  // Without data this is an empty object, and the merge below changes nothing. Example: stored {a:
  // 1, b: 2} with data {b: null, c: 3} becomes {a: 1, c: 3}.
  const data = record(body.data);
  const { reply, messages } = await backend.db.admin(async (sql) => {
    // Checked again even after newPasswordHash, since the session may have ended during the
    // hashing. A refusal anywhere in this transaction undoes all of it.
    const user = await signedIn(sql, call);
    const locale = await localeFor(sql, user.id, call);
    // Somebody else who knows the old password may be signed in elsewhere.
    if (passwordHash) {
      // Has to come before changeAddress: ending the other sessions also ends codes that add an
      // address, which would include the ones just issued.
      await endSessions(sql, user.id, 'others', call.caller.claims.session_id);
      await endCodes(sql, user.id);
    }
    const messages = [
      body.email ? await changeAddress(backend, sql, user, 'email', normalEmail(body.email), locale) : null,
      body.phone ? await changeAddress(backend, sql, user, 'phone', normalPhone(body.phone), locale) : null,
    ];
    // The new metadata is merged into the old. A key with null is removed.
    await sql(
      `update auth.users set encrypted_password = coalesce($2, encrypted_password),
         raw_user_meta_data = (raw_user_meta_data || $3::jsonb) - $4::text[], updated_at = now() where id = $1`,
      [user.id, passwordHash, data, Object.keys(data).filter((key) => data[key] === null)],
    );
    return { reply: publicUser((await findUser(sql, 'id', user.id)) ?? user), messages };
  });
  deliver(backend, ...messages);
  return reply;
};

/**
 * "local" ends the calling session, "others" all except it, and "global", the default, every
 * session of the account.
 */
const SCOPES: readonly SignOutScope[] = ['local', 'others', 'global'];

export const signOut: Route = async ({ db }, call) => {
  const wanted = call.query.get('scope') ?? 'global';
  const scope = SCOPES.find((known) => known === wanted);
  if (!scope) throw refuse(400, 'validation_failed', 'Unknown scope');
  await db.admin(async (sql) => {
    const user = await signedIn(sql, call);
    await endSessions(sql, user.id, scope, call.caller.claims.session_id);
  });
};
