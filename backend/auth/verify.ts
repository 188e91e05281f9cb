import type { Backend, Call, Sql } from '../contract';
import { redeemCode } from './code-store';
import { isPhoneKind, signsIn, type CodeKind } from './codes';
import { refuse } from './errors';
import { signedIn } from './own-account';
import { text, type Body, type Route } from './route';
import { endSessions, startSession, type Session } from './sessions';
import { confirmAddress, findUser, normalEmail, normalPhone, type Address } from './users';

const KINDS = ['signup', 'sms', 'recovery', 'email_change', 'phone_change'] as const;
type VerifyKind = (typeof KINDS)[number];

const isVerifyKind = (kind: unknown): kind is VerifyKind => KINDS.some((known) => known === kind);

const addressOf = (kind: CodeKind): Address => (isPhoneKind(kind) ? 'phone' : 'email');

/** Confirms the address that a code was sent to. Returns false when the account has dropped the address since. */
const prove = async (sql: Sql, userId: string, kind: VerifyKind, address: string): Promise<boolean> => {
  const type = addressOf(kind);
  const user = await findUser(sql, 'id', userId);
  const wanted = signsIn(kind) ? user?.[type] : user?.[`${type}_change`];
  if (!user || wanted !== address) return false;
  if (user[type] === address && user[`${type}_confirmed_at`]) return true;
  await confirmAddress(sql, userId, type, address);
  return true;
};

/**
 * Returns null after a wrong try: an exception would roll back its count. Throws when the code would change an account
 * and the caller's session has ended.
 */
const redeem = async (
  backend: Backend,
  sql: Sql,
  call: Call,
  entry: { kind: VerifyKind; address: string; code: string },
): Promise<Session | null> => {
  if (!signsIn(entry.kind) && (call.caller.userId || call.tokenFault)) await signedIn(sql, call);
  const userId = await redeemCode(backend, sql, call, entry);
  const isProved = userId && (await prove(sql, userId, entry.kind, entry.address));
  if (!isProved) return null;
  // Signs out everybody who came in with the old password, before the owner chooses a new one.
  if (entry.kind === 'recovery') await endSessions(sql, userId, 'global');
  return startSession(backend, sql, userId);
};

export const verify: Route = async (backend, call) => {
  const { type: kind, email, phone, token } = await call.json<Body>();
  if (!isVerifyKind(kind)) throw refuse(400, 'validation_failed', 'Unknown type of code');
  const address = isPhoneKind(kind) ? normalPhone(phone) : normalEmail(email);
  const code = text(token).trim();
  const session = await backend.db.admin((sql) => redeem(backend, sql, call, { kind, address, code }));
  if (!session) throw refuse(403, 'otp_expired', 'Token has expired or is invalid');
  return session;
};
