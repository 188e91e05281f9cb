/*
 * Handles requests for codes by mail and by text message. Both ways normalise the address, look up
 * its account and issue the code in one transaction, then deliver the message once that has ended.
 */
import { randomUUID } from 'node:crypto';
import type { Backend, Call } from '../contract';
import { issueCode } from './code-store';
import { refuse } from './errors';
import { deliver, localeFor, type Body, type Route } from './route';
import { createUser, findUser, normalEmail, normalPhone } from './users';

/** The answer is the same for known and unknown addresses. */
const mailCode = async (backend: Backend, call: Call, kind: 'signup' | 'recovery', email: unknown) => {
  const address = normalEmail(email);
  const message = await backend.db.admin(async (sql) => {
    const user = await findUser(sql, 'email', address);
    // Null for an unknown address, and for a sign-up code when the address is already confirmed.
    // Recovery also works for unconfirmed accounts. issueCode is called in each case, and the
    // caller sees no difference.
    const userId = user && (kind === 'recovery' || !user.email_confirmed_at) ? user.id : null;
    const locale = await localeFor(sql, userId, call);
    return issueCode(backend, sql, { kind, address, userId, locale });
  });
  deliver(backend, message);
  return {};
};

export const recover: Route = async (backend, call) =>
  mailCode(backend, call, 'recovery', (await call.json<Body>()).email);

export const resend: Route = async (backend, call) => {
  const { type, email } = await call.json<Body>();
  if (type !== 'signup') throw refuse(400, 'validation_failed', 'Only sign-up codes can be sent again');
  return mailCode(backend, call, 'signup', email);
};

/** Sends a code by text message. The same code signs in, signs up and recovers an account. */
export const smsCode: Route = async (backend, call) => {
  const { phone, create_user: mayCreate } = await call.json<Body>();
  if (!phone) throw refuse(422, 'otp_disabled', 'Sign-in codes go to phones only');
  const address = normalPhone(phone);
  const message = await backend.db.admin(async (sql) => {
    const user = await findUser(sql, 'phone', address);
    // Only an explicit false forbids a new account; leaving create_user out allows one.
    if (!user && mayCreate === false) throw refuse(422, 'otp_disabled', 'Signups not allowed for otp');
    // The account is created in the same transaction as the code, so if issueCode throws, no
    // account without a code is left behind.
    const userId = user?.id ?? (await createUser(sql, { phone: address }));
    const locale = await localeFor(sql, userId, call);
    return issueCode(backend, sql, { kind: 'sms', address, userId, locale });
  });
  deliver(backend, message);
  return { message_id: randomUUID() };
};
