import { randomUUID } from 'node:crypto';
import type { Backend, Sql, Locale } from '../contract';
import { issueCode, type Message } from './code-store';
import { preferredLocale } from './messages';
import { checkedPassword, hashPassword } from './passwords';
import { deliver, record, type Body, type Route } from './route';
import { startSession, type Session } from './sessions';
import {
  confirmAddress,
  createUser,
  findUser,
  normalEmail,
  publicUser,
  setIdentity,
  type Provider,
  type UserRow,
} from './users';

const EMAIL: Provider = 'email';

/**
 * The answer for an address that already has an account: an invented user, whose empty `identities` the app looks for.
 */
const strangerWith = (email: string, metadata: Record<string, unknown>) => {
  const now = new Date().toISOString();
  const stranger: UserRow = {
    id: randomUUID(),
    email,
    email_confirmed_at: null,
    email_change: null,
    phone: null,
    phone_confirmed_at: null,
    phone_change: null,
    encrypted_password: null,
    raw_user_meta_data: metadata,
    last_sign_in_at: null,
    created_at: now,
    identities: [],
  };
  return { ...publicUser(stranger), app_metadata: { provider: EMAIL, providers: [EMAIL] } };
};

interface SignUp {
  email: string;
  passwordHash: string;
  metadata: Record<string, unknown>;
  locale: Locale;
}

/**
 * Until a code is confirmed, the same address may sign up again and gets a new code. Any of these sign-ups may be a
 * stranger's, so the database keeps no metadata, and drops the password when the code is entered. The app then sets
 * both again, with the session that the code opens.
 */
const enroll = async (
  backend: Backend,
  sql: Sql,
  { email, passwordHash, metadata, locale }: SignUp,
): Promise<{ reply: ReturnType<typeof publicUser> | Session; message: Message | null }> => {
  const holder = await findUser(sql, 'email', email);
  if (holder?.email_confirmed_at) return { reply: strangerWith(email, metadata), message: null };

  const userId = holder?.id ?? (await createUser(sql, { email, passwordHash }));
  if (backend.settings.autoconfirm) {
    await confirmAddress(sql, userId, 'email', email);
    await sql('update auth.users set raw_user_meta_data = $2 where id = $1', [userId, metadata]);
    return { reply: await startSession(backend, sql, userId), message: null };
  }
  await setIdentity(sql, userId, 'email', userId, { email, email_verified: false });
  const message = await issueCode(backend, sql, { kind: 'signup', address: email, userId, locale });
  const user = await findUser(sql, 'id', userId);
  if (!user) throw new Error('The new account has no row');
  // Repeats the metadata, as the answer for a registered address does, so that the two look alike.
  return { reply: publicUser({ ...user, raw_user_meta_data: metadata }), message };
};

export const signUp: Route = async (backend, call) => {
  const { email, password, data } = await call.json<Body>();
  const wanted = {
    email: normalEmail(email),
    passwordHash: await hashPassword(checkedPassword(password)),
    metadata: record(data),
    locale: preferredLocale(call.headers['accept-language']),
  };
  const { reply, message } = await backend.db.admin((sql) => enroll(backend, sql, wanted));
  deliver(backend, message);
  return reply;
};
