/*
 * Takes the phone number or email address off an account in two calls: the first issues a code for
 * the address, the second redeems it and clears the address. Both start from the signed-in user,
 * refuse to remove the last way to sign in, and obey the same lock on wrong codes.
 */
import type { Sql } from '../contract';
import { issueCode, redeemCode } from '../auth/code-store';
import { AuthError } from '../auth/errors';
import { signedIn } from '../auth/own-account';
import { deliver, localeFor, text, type Body, type Route } from '../auth/route';
import type { Address, UserRow } from '../auth/users';
import { addressType } from './lookup';

const WRONG_CODES = 5;
const LOCK = '15 minutes';

/** True when neither Google nor the other address could sign the user in. */
const isLastWayIn = (user: UserRow, type: Address) => {
  // Looks at the address that would remain: to remove the email, a confirmed phone is enough,
  // while an unconfirmed one does not count.
  const other = type === 'email' ? user.phone_confirmed_at : user.email_confirmed_at;
  return !other && !user.identities.some((identity) => identity.provider === 'google');
};

/**
 * An address is bound only if there is an identity of that type; a value in the user's column
 * alone gives null.
 */
const boundAddress = (user: UserRow, type: Address) =>
  user.identities.some((identity) => identity.provider === type) ? user[type] : null;

/** Counts the wrong tries of all recent codes, so that a new code does not allow new tries. */
const isLocked = async (sql: Sql, userId: string, type: Address) => {
  // Three wrong tries on one code and two on the next add up to 5 and lock the user. Without any
  // rows `coalesce` makes the sum 0, so there is no lock.
  const [row] = await sql<{ locked: boolean }>(
    `select coalesce(sum(wrong_tries), 0) >= $3 locked from auth.codes
      where user_id = $1 and kind = $2 and tried_at > now() - interval '${LOCK}'`,
    [userId, `unbind_${type}`, WRONG_CODES],
  );
  return row?.locked ?? false;
};

const refusals: Record<string, string> = {
  over_sms_send_rate_limit: 'rate_limited',
  over_email_send_rate_limit: 'rate_limited',
  sms_send_failed: 'sms_unsubscribed',
};

export const requestUnbindOtp: Route = async (backend, call) => {
  const type = addressType((await call.json<Body>()).type);
  try {
    const outcome = await backend.db.admin(async (sql) => {
      const user = await signedIn(sql, call);
      const address = boundAddress(user, type);
      if (!address) return { error: 'no_identity' };
      if (isLastWayIn(user, type)) return { error: 'last_identity' };
      if (await isLocked(sql, user.id, type)) return { error: 'rate_limited' };
      const locale = await localeFor(sql, user.id, call);
      const message = await issueCode(backend, sql, {
        kind: `unbind_${type}`,
        address,
        userId: user.id,
        locale,
      });
      return { message };
    });
    if ('error' in outcome) return outcome;
    // Runs after the database call has returned, so a refused request sends nothing.
    deliver(backend, outcome.message);
    return { ok: true };
  } catch (error) {
    // A code that is not in `refusals` gives undefined, as does an error of another class, and
    // both are thrown on.
    const known = error instanceof AuthError ? refusals[error.code] : undefined;
    if (known) return { error: known };
    throw error;
  }
};

export const confirmUnbind: Route = async (backend, call) => {
  const { type: wanted, code } = await call.json<Body>();
  const type = addressType(wanted);
  return backend.db.admin(async (sql) => {
    const user = await signedIn(sql, call);
    if (await isLocked(sql, user.id, type)) return { error: 'too_many_attempts' };
    const address = boundAddress(user, type);
    if (!address) return { error: 'invalid_code' };
    if (isLastWayIn(user, type)) return { error: 'last_identity' };
    const entry = { kind: `unbind_${type}` as const, address, code: text(code).trim() };
    // The lock is read again because this try may have been the one that reached the limit.
    if (!(await redeemCode(backend, sql, call, entry)))
      return { error: (await isLocked(sql, user.id, type)) ? 'too_many_attempts' : 'invalid_code' };
    await sql(
      `update auth.users set ${type} = null, ${type}_confirmed_at = null, updated_at = now() where id = $1`,
      [user.id],
    );
    await sql('delete from auth.identities where user_id = $1 and provider = $2', [user.id, type]);
    return { ok: true };
  });
};
