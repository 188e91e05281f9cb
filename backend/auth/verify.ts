import type { Backend, Sql } from '../contract';
import { redeemCode } from './code-store';
import { isBinding, isPhoneKind, type CodeKind } from './codes';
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
  const wanted = isBinding(kind) ? user?.[`${type}_change`] : user?.[type];
  if (!user || wanted !== address) return false;
  if (user[type] === address && user[`${type}_confirmed_at`]) return true;
  await confirmAddress(sql, userId, type, address);
  return true;
};

/** Returns null after a wrong try: an exception would roll back its count. */
const redeem = async (
  backend: Backend,
  sql: Sql,
  entry: Parameters<typeof redeemCode>[2] & { kind: VerifyKind },
): Promise<Session | null> => {
  const userId = await redeemCode(backend, sql, entry);
  const isProved = userId && (await prove(sql, userId, entry.kind, entry.address));
  return isProved ? startSession(backend, sql, userId) : null;
};

export const verify: Route = async (backend, call) => {
  const { type, email, phone, token } = await call.json<Body>();
  if (!isVerifyKind(type)) throw refuse(400, 'validation_failed', 'Unknown type of code');
  const entry = {
    kind: type,
    address: isPhoneKind(type) ? normalPhone(phone) : normalEmail(email),
    code: text(token).trim(),
    askedBy: isBinding(type) ? call.caller.userId : null,
  };
  const session = await backend.db.admin((sql) => redeem(backend, sql, entry));
  if (!session) throw refuse(403, 'otp_expired', 'Token has expired or is invalid');
  return session;
};
