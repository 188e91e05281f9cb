import type { Backend, Sql } from '../contract';
import { redeemCode } from './code-store';
import { isPhoneKind, type CodeKind } from './codes';
import { refuse } from './errors';
import { text, type Body, type Route } from './route';
import { startSession, type Session } from './sessions';
import { confirmAddress, findUser, normalEmail, normalPhone, type Address } from './users';

const KINDS = ['signup', 'sms', 'recovery', 'email_change', 'phone_change'] as const;
type VerifyKind = (typeof KINDS)[number];

const isVerifyKind = (kind: unknown): kind is VerifyKind => KINDS.some((known) => known === kind);

const addressOf = (kind: CodeKind): Address => (isPhoneKind(kind) ? 'phone' : 'email');

/** Confirms the address that a code was sent to. False when the account no longer uses or wants it. */
const prove = async (sql: Sql, userId: string, kind: VerifyKind, address: string): Promise<boolean> => {
  const type = addressOf(kind);
  const user = await findUser(sql, 'id', userId);
  const wanted = kind === 'email_change' || kind === 'phone_change' ? user?.[`${type}_change`] : user?.[type];
  if (!user || wanted !== address) return false;
  if (user[type] === address && user[`${type}_confirmed_at`]) return true;
  await confirmAddress(sql, userId, type, address);
  // The sign-up was never confirmed, so somebody else may have chosen its password.
  if (kind === 'recovery')
    await sql('update auth.users set encrypted_password = null where id = $1', [userId]);
  return true;
};

/** Returns null after a wrong try: an exception would roll back its count. */
const redeem = async (
  backend: Backend,
  sql: Sql,
  kind: VerifyKind,
  address: string,
  code: string,
): Promise<Session | null> => {
  const userId = await redeemCode(backend, sql, kind, address, code);
  return userId && (await prove(sql, userId, kind, address)) ? startSession(backend, sql, userId) : null;
};

export const verify: Route = async (backend, call) => {
  const { type, email, phone, token } = await call.json<Body>();
  if (!isVerifyKind(type)) throw refuse(400, 'validation_failed', 'Unknown type of code');
  const address = isPhoneKind(type) ? normalPhone(phone) : normalEmail(email);
  const session = await backend.db.admin((sql) => redeem(backend, sql, type, address, text(token).trim()));
  if (!session) throw refuse(403, 'otp_expired', 'Token has expired or is invalid');
  return session;
};
