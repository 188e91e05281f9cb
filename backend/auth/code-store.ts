import type { Backend, OutboxEntry, Sql, Locale } from '../contract';
import {
  MAX_TRIES,
  codeOf,
  codeSeconds,
  hashToken,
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

  const [last] = await sql<{ at: string | null }>(
    'select max(created_at) at from auth.codes where kind = $1 and sent_to = $2',
    [kind, address],
  );
  const wait = secondsToWait(last?.at ?? null, new Date(), settings.resendSeconds);
  if (wait > 0) throw tooSoon(byPhone ? 'sms' : 'email', wait);

  await sql(`delete from auth.codes where created_at < now() - interval '1 day'`);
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

const LIVE = `used_at is null and expires_at > now() and wrong_tries < ${MAX_TRIES} and user_id is not null`;

export const markUsed = (sql: Sql, id: string) =>
  sql('update auth.codes set used_at = now() where id = $1', [id]);

/**
 * Returns the account that the code belongs to, or null after a wrong try. Never throw for a wrong try: that
 * would roll back its count.
 */
export const redeemCode = async (
  { secret }: Backend,
  sql: Sql,
  kind: CodeKind,
  address: string,
  code: string,
): Promise<string | null> => {
  const rows = await sql<{ id: string; user_id: string }>(
    `select id, user_id from auth.codes where kind = $1 and sent_to = $2 and ${LIVE}`,
    [kind, address],
  );
  // When several accounts want an address, a code does not tell which of them its owner has meant.
  const match = rows.length === 1 && sameText(codeOf(secret, rows[0].id), code) ? rows[0] : null;
  if (match) await markUsed(sql, match.id);
  else
    await sql(
      `update auth.codes set wrong_tries = wrong_tries + 1, tried_at = now() where kind = $1 and sent_to = $2 and used_at is null`,
      [kind, address],
    );
  return match?.user_id ?? null;
};

/** Also finds a link that no longer works. */
export const findLink = async (sql: Sql, token: string) => {
  const [row] = await sql<{ id: string; user_id: string | null; sent_to: string; live: boolean }>(
    `select id, user_id, sent_to, ${LIVE} live from auth.codes where link_hash = $1`,
    [hashToken(token)],
  );
  return row ?? null;
};
