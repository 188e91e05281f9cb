import type { Backend, OutboxEntry, Sql, Locale } from '../contract';
import {
  MAX_TRIES,
  codeOf,
  codeSeconds,
  hashToken,
  isBinding,
  isPhoneKind,
  newToken,
  sameText,
  secondsToWait,
  type CodeKind,
} from './codes';
import { refuse, tooSoon } from './errors';
import { messageText } from './messages';

export type Message = Omit<OutboxEntry, 'id' | 'at'>;

interface CodeRequest {
  kind: CodeKind;
  /** As it is stored: an e-mail address in lower case, or a phone number's digits. */
  address: string;
  /** Null for an unknown address, which gets the same waits: they must not tell who has an account. */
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
  // Accounts that want the same address wait each for themselves, or one could keep the others from it.
  const [last] = await sql<{ at: string | null; wrong_tries: number }>(
    `select max(created_at) filter (where kind = $2 and (user_id = $3 or not $4)) at,
            coalesce(sum(wrong_tries + own_tries), 0)::int wrong_tries
       from auth.codes where sent_to = $1`,
    [address, kind, userId, isBinding(kind)],
  );
  const wait = secondsToWait(last.at, new Date(), settings.resendSeconds, last.wrong_tries);
  if (wait > 0) throw tooSoon(byPhone ? 'sms' : 'email', wait);

  await sql('update auth.codes set used_at = now() where kind = $1 and user_id = $2 and used_at is null', [
    kind,
    userId,
  ]);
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

export const markUsed = (sql: Sql, id: string) =>
  sql('update auth.codes set used_at = now() where id = $1', [id]);

/** Ends the codes of an account, and with them what they were to confirm. */
export const endCodes = async (sql: Sql, userId: string) => {
  await sql('update auth.codes set used_at = now() where user_id = $1 and used_at is null', [userId]);
  await sql('update auth.users set email_change = null, phone_change = null where id = $1', [userId]);
};

interface Entry {
  kind: CodeKind;
  address: string;
  code: string;
  /** The signed-in account that enters its own code; null when nobody is signed in. */
  askedBy: string | null;
}

/**
 * Returns the account that the code belongs to, or null after a wrong try. Never throw for a wrong try: that
 * would roll back its count.
 */
export const redeemCode = async (
  { secret }: Backend,
  sql: Sql,
  { kind, address, code, askedBy }: Entry,
): Promise<string | null> => {
  // An account has its own tries, so that strangers cannot use them up.
  const tries = askedBy ? 'own_tries' : 'wrong_tries';
  const sent = 'kind = $1 and sent_to = $2 and ($3::uuid is null or user_id = $3)';
  const open = await sql<{ id: string; user_id: string; tries: number }>(
    `select id, user_id, ${tries} tries from auth.codes where ${sent} and ${OPEN}`,
    [kind, address, askedBy],
  );
  // Somebody who is not signed in may have been sent a stranger's code as well as their own. A mail also has a link,
  // which says whose account it is; a text message has not.
  const isUnclear = kind === 'email_change' && open.length > 1;
  const match = open.find((row) => row.tries < MAX_TRIES && sameText(codeOf(secret, row.id), code));
  if (match && !isUnclear) {
    await markUsed(sql, match.id);
    return match.user_id;
  }
  await sql(
    `update auth.codes set ${tries} = ${tries} + 1, tried_at = now() where ${sent} and used_at is null`,
    [kind, address, askedBy],
  );
  return null;
};

/** Also finds a link that no longer works. Nobody guesses links, so wrong codes do not end them. */
export const findLink = async (sql: Sql, token: string) => {
  const [row] = await sql<{ id: string; user_id: string | null; sent_to: string; live: boolean }>(
    `select id, user_id, sent_to, ${OPEN} live from auth.codes where link_hash = $1`,
    [hashToken(token)],
  );
  return row ?? null;
};
