import type { Backend, Call, OutboxEntry, Sql, Locale } from '../contract';
import {
  MAX_TRIES,
  MAX_TRIES_OF_ALL,
  SIGNING_IN,
  codeOf,
  codeSeconds,
  hashToken,
  isPhoneKind,
  newToken,
  sameText,
  secondsToWait,
  signsIn,
  type CodeKind,
} from './codes';
import { refuse, tooSoon } from './errors';
import { messageText } from './messages';
import { clientOf } from './route';

export type Message = Omit<OutboxEntry, 'id' | 'at'>;

interface CodeRequest {
  kind: CodeKind;
  /** The stored form: an e-mail address in lower case, or a phone number's digits. */
  address: string;
  /** Null for an unknown address. It gets the same waits, so that they do not reveal who has an account. */
  userId: string | null;
  locale: Locale;
}

/**
 * Replaces the account's older code of this kind. Returns the message instead of sending it, since the
 * transaction may still fail.
 */
export const issueCode = async (
  { settings, secret, url }: Backend,
  sql: Sql,
  { kind, address, userId, locale }: CodeRequest,
): Promise<Message | null> => {
  const byPhone = isPhoneKind(kind);
  if (byPhone && settings.unsubscribed.some((phone) => phone.replace(/\D/g, '') === address))
    throw refuse(422, 'sms_send_failed', 'Error sending SMS: the recipient has unsubscribed (21610)');

  await sql(`delete from auth.codes where created_at < now() - interval '1 day'`);
  // The wait applies to each account separately. Otherwise a stranger could block somebody's address by requesting
  // codes for it, even before its owner has an account.
  const [last] = await sql<{ at: string | null; wrong_tries: number }>(
    `select max(created_at) filter (where kind = $2 and user_id is not distinct from $3 and used_at is null) at,
            coalesce(sum(wrong_tries), 0)::int wrong_tries
       from auth.codes where sent_to = $1`,
    [address, kind, userId],
  );
  const wait = secondsToWait(last.at, new Date(), settings.resendSeconds, last.wrong_tries);
  if (wait > 0) throw tooSoon(byPhone ? 'sms' : 'email', wait);

  await sql(`${END} $1 and kind = $2`, [userId, kind]);
  const token = kind === 'email_change' ? newToken() : null;
  const [row] = await sql<{ id: string }>(
    `insert into auth.codes (kind, sent_to, user_id, link_hash, expires_at)
     values ($1, $2, $3, $4, now() + make_interval(secs => $5)) returning id`,
    [kind, address, userId, token && hashToken(token), settings.codeSeconds ?? codeSeconds(kind)],
  );
  if (!row || !userId) return null;
  await sql(
    'update auth.users set confirmation_sent_at = now() where id = $1 and email_confirmed_at is null and phone_confirmed_at is null',
    [userId],
  );

  const code = codeOf(secret, row.id);
  const link = token ? `${url}/auth/v1/email-change?token=${token}` : undefined;
  return {
    channel: byPhone ? 'sms' : 'email',
    to: byPhone ? `+${address}` : address,
    kind,
    code,
    ...(link ? { link } : {}),
    text: messageText(kind, locale, { code, link }),
    locale,
  };
};

const OPEN = 'used_at is null and expires_at > now() and user_id is not null';

/** Ends codes without marking them as used, so that they still make their account wait for the next code. */
const END = 'update auth.codes set expires_at = least(expires_at, now()) where used_at is null and user_id =';

export const markUsed = (sql: Sql, id: string) =>
  sql('update auth.codes set used_at = now() where id = $1', [id]);

/** Whether a sign-up or recovery code for the address is still valid. Entering either one confirms the address. */
export const isSigningUp = async (sql: Sql, email: string) =>
  (
    await sql(`select 1 from auth.codes where kind in ('signup', 'recovery') and sent_to = $1 and ${OPEN}`, [
      email,
    ])
  ).length > 0;

export const endCodes = (sql: Sql, userId: string) => sql(`${END} $1`, [userId]);

/** Ends the codes that would change an account, and drops the new addresses that wait for such a code. */
export const endChanges = async (sql: Sql, userId: string) => {
  await sql(`${END} $1 and not kind = any($2)`, [userId, SIGNING_IN]);
  await sql('update auth.users set email_change = null, phone_change = null where id = $1', [userId]);
};

/**
 * Returns the account that the code belongs to, or null after a wrong try. Never throw for a wrong try: that
 * would roll back its count.
 */
export const redeemCode = async (
  { secret }: Backend,
  sql: Sql,
  call: Call,
  { kind, address, code }: { kind: CodeKind; address: string; code: string },
): Promise<string | null> => {
  const askedBy = signsIn(kind) ? null : call.caller.userId;
  const guesser = askedBy ?? clientOf(call);
  const ownTries = 'coalesce((tries_by ->> $4::text)::int, 0)';
  const sent = 'kind = $1 and sent_to = $2 and ($3::uuid is null or user_id = $3)';
  const open = await sql<{ id: string; user_id: string; live: boolean }>(
    `select id, user_id,
            ${ownTries} < ${MAX_TRIES} and ($3::uuid is not null or wrong_tries < ${MAX_TRIES_OF_ALL}) live
       from auth.codes where ${sent} and ${OPEN}`,
    [kind, address, askedBy, guesser],
  );
  // When several accounts want the address and the caller is not signed in, the code may be a stranger's. A code from a
  // mail is refused then: the mail's link still works, and its page describes the account. A text message has no link.
  const isUnclear = kind === 'email_change' && open.length > 1;
  const match = open.find(({ id, live }) => live && sameText(codeOf(secret, id), code));
  if (match && !isUnclear) {
    await markUsed(sql, match.id);
    return match.user_id;
  }
  // Only the first `MAX_TRIES` of each guesser add to `wrong_tries`, so that one stranger cannot end the code for
  // others.
  await sql(
    `update auth.codes set tried_at = now(), tries_by = tries_by || jsonb_build_object($4::text, ${ownTries} + 1),
       wrong_tries = wrong_tries + (${ownTries} < ${MAX_TRIES})::int
     where ${sent} and used_at is null and expires_at > now()`,
    [kind, address, askedBy, guesser],
  );
  return null;
};

/** Finds used and expired links, too; `live` is false for them. Wrong codes do not end a link: nobody can guess one. */
export const findLink = async (sql: Sql, token: string) => {
  const [row] = await sql<{ id: string; user_id: string | null; sent_to: string; live: boolean }>(
    `select id, user_id, sent_to, ${OPEN} live from auth.codes where link_hash = $1`,
    [hashToken(token)],
  );
  return row ?? null;
};
