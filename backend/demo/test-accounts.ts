/*
 * Creates an account directly in the database for a test and returns it with a running session.
 * The order matters: the user comes first, then its addresses and profile, then the history, which
 * is built from the stored profile and goal. Signed Google tokens for a test sign-in are made here
 * too.
 */
import { randomUUID } from 'node:crypto';
import type { Backend } from '../contract';
import { fillHistory } from './history';
import { finishSetUp, personOf, setProfile } from './person';
import { signGoogleToken } from '../auth/google';
import { checkedPassword, hashPassword } from '../auth/passwords';
import { record, text, type Body } from '../auth/route';
import { startSession } from '../auth/sessions';
import { confirmAddress, createUser, normalEmail, normalPhone } from '../auth/users';

const DAY = 86_400_000;

/** A confirmed account with as much behind it as a test asks for. */
export const createTestAccount = async (backend: Backend, wish: Body) => {
  const phone = wish.phone ? normalPhone(wish.phone) : null;
  // An account needs some address, so a random one is made up only when neither email nor phone is
  // given.
  const email = wish.email ? normalEmail(wish.email) : phone ? null : `${randomUUID()}@example.com`;
  const passwordHash = wish.password ? await hashPassword(checkedPassword(wish.password)) : null;
  // A missing or unreadable number counts as 0, which means no history.
  const days = Number(wish.days) || 0;
  const now = new Date();
  return backend.db.admin(async (sql) => {
    const userId = await createUser(sql, {}, { full_name: text(record(wish.profile).full_name) });
    if (email) await confirmAddress(sql, userId, 'email', email);
    if (phone) await confirmAddress(sql, userId, 'phone', phone);
    await sql('update auth.users set encrypted_password = $2 where id = $1', [userId, passwordHash]);
    // Asking for days implies a finished set-up. With `days` 30 it is dated 30 days back, so that
    // the history has a start to continue from.
    if (wish.onboarded || days)
      await finishSetUp(sql, userId, record(wish.profile), new Date(now.getTime() - days * DAY));
    else await setProfile(sql, userId, record(wish.profile));
    // `true` picks the tenant 'greenleaf', and a text names another by its slug.
    if (wish.tenant)
      await sql(
        'update public.profiles set tenant_id = (select id from public.tenants where slug = $2) where id = $1',
        [userId, wish.tenant === true ? 'greenleaf' : text(wish.tenant)],
      );
    if (days) await fillHistory(sql, await personOf(sql, userId), now, days);
    const session = await startSession(backend, sql, userId);
    return { user: session.user, session };
  });
};

export const createGoogleToken = ({ secret }: Backend, { email, name }: Body) => ({
  id_token: signGoogleToken(secret, normalEmail(email), text(name)),
});
