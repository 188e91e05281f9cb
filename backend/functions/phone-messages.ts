import { MAX_CALLS, codeOf } from '../auth/codes';
import { signedIn } from '../auth/own-account';
import { preferredLocale, messageText } from '../auth/messages';
import { deliver, type Body, type Route } from '../auth/route';
import { normalPhone } from '../auth/users';

/** Sends the message only to the caller's own number, so that nobody can have texts sent to others. */
export const notifyBindSuccess: Route = async (backend, call) => {
  const { phone, locale: wanted } = await call.json<Body>();
  const locale = preferredLocale(wanted);
  const user = await backend.db.admin((sql) => signedIn(sql, call));
  if (!user.phone_confirmed_at || user.phone !== normalPhone(phone)) return { error: 'no_identity' };
  deliver(backend, {
    channel: 'sms',
    to: `+${user.phone}`,
    kind: 'bind_success',
    text: messageText('bind_success', locale),
    locale,
  });
  return { ok: true };
};

/**
 * Calls a number to read out its current code. If the caller is signed in, a code that their account has asked for
 * comes first. Without a valid code there is no call.
 */
export const requestVoiceOtp: Route = async (backend, call) => {
  const { phone, locale: wanted } = await call.json<Body>();
  const locale = preferredLocale(wanted);
  const address = normalPhone(phone);
  const pending = await backend.db.admin(async (sql) => {
    const [code] = await sql<{ id: string }>(
      `update auth.codes set calls = calls + 1 where id = (
         select id from auth.codes where sent_to = $1 and (kind = 'sms' or user_id = $3)
            and user_id is not null and used_at is null and expires_at > now()
          order by user_id is not distinct from $3 desc, created_at desc limit 1) and calls < $2 returning id`,
      [address, MAX_CALLS, call.caller.userId],
    );
    const [caller] = await sql<{ from_number: string | null }>(
      `select from_number from public.sms_countries where enabled and $1 like dialing_code || '%'
        order by length(dialing_code) desc, country_iso desc limit 1`,
      [address],
    );
    return code && { id: code.id, from: caller?.from_number };
  });
  if (!pending) return { ok: false };
  const code = codeOf(backend.secret, pending.id);
  deliver(backend, {
    channel: 'call',
    to: `+${address}`,
    kind: 'voice',
    code,
    text: messageText('voice', locale, { code }),
    locale,
  });
  return { ok: true, ...(pending.from ? { from: pending.from } : {}) };
};
