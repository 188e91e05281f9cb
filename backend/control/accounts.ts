/*
 * Creates ready-made accounts and Google id tokens on command, without the usual sign-up steps.
 * The wish is checked and the password hashed first; then a single transaction creates the
 * account, confirms its addresses, fills in profile and history, and opens a session. If any step
 * throws, nothing of the account remains.
 */
import { randomUUID } from 'node:crypto';
import type { Backend, Registry } from '../contract';
import { fillHistory } from '../demo/history';
import { finishSetUp, personOf, setProfile } from '../demo/person';
import { signGoogleToken } from '../auth/google';
import { checkedPassword, hashPassword } from '../auth/passwords';
import { record, text, type Body } from '../auth/route';
import { startSession } from '../auth/sessions';
import { confirmAddress, createUser, normalEmail, normalPhone } from '../auth/users';
import { sendJson } from '../http';

const DAY = 86_400_000;

/** Creates a confirmed account. `wish.days` is the number of past days with records; today has none. */
export const createTestAccount = async (backend: Backend, wish: Body) => {
  const phone = wish.phone ? normalPhone(wish.phone) : null;
  // A wish without any address gets a random email, so repeated calls don't collide; one with only
  // a phone gets no email.
  const email = wish.email ? normalEmail(wish.email) : phone ? null : `${randomUUID()}@example.com`;
  // Hashed before the transaction opens, because other transactions have to wait while one is
  // running.
  const passwordHash = wish.password ? await hashPassword(checkedPassword(wish.password)) : null;
  const profile = record(wish.profile);
  const days = Number(wish.days) || 0;
  // `setHours` returns milliseconds, so they are wrapped in a new Date: the start of today in the
  // server's time zone.
  const midnight = new Date(new Date().setHours(0, 0, 0, 0));
  return backend.db.admin(async (sql) => {
    // Starts without addresses, since `confirmAddress` writes both the address and its identity,
    // and throws if another account has confirmed it.
    const userId = await createUser(sql, {});
    if (email) await confirmAddress(sql, userId, 'email', email);
    if (phone) await confirmAddress(sql, userId, 'phone', phone);
    await sql('update auth.users set encrypted_password = $2 where id = $1', [userId, passwordHash]);
    // Asking for days implies a finished set-up. With `days` 3, the set-up is dated 3 × 86,400,000
    // ms before midnight.
    if (wish.onboarded || days) {
      await finishSetUp(sql, userId, profile, new Date(midnight.getTime() - days * DAY));
      await fillHistory(sql, await personOf(sql, userId), midnight, days);
    } else await setProfile(sql, userId, profile);
    // `true` picks the tenant 'greenleaf', other values are taken as a slug. An unknown slug sets
    // `tenant_id` to null without an error.
    if (wish.tenant)
      await sql(
        'update public.profiles set tenant_id = (select id from public.tenants where slug = $2) where id = $1',
        [userId, wish.tenant === true ? 'greenleaf' : text(wish.tenant)],
      );
    const session = await startSession(backend, sql, userId);
    return { user: session.user, session };
  });
};

export const accountCommands: Registry = (backend) => ({
  'POST users': async (call) => sendJson(call.res, 200, await createTestAccount(backend, await call.json())),
  // The id token that Google's sign-in page would give the app.
  'POST google': async (call) => {
    const { email, name } = await call.json<Body>();
    const token = signGoogleToken(backend.secret, normalEmail(email), text(name));
    sendJson(call.res, 200, { id_token: token });
  },
});
