/*
 * Looks up the address in the user table by the caller's id and hands the outbox a mail made of a
 * title, the date and the summary. Date and summary come from the body, but the recipient does
 * not.
 */
import type { Layer } from '@/backend/contract';
import { sendJson } from '@/backend/http';
import { localeOf } from '../locale';

/** Mails a conversation's transcript to the caller's own confirmed address. */
export const ravoSummaryEmail: Layer = (backend) => async (call) => {
  const { userId } = call.caller;
  if (!userId) return sendJson(call.res, 401, { ok: false, error: 'Please sign in first' });
  const body = await call.json();
  const [user] = await backend.db.admin((sql) =>
    sql<{ email: string }>('select email from auth.users where id = $1 and email_confirmed_at is not null', [
      userId,
    ]),
  );
  // The status is 200 here too, so a client has to read `ok` to learn that nothing was mailed.
  if (!user?.email) return sendJson(call.res, 200, { ok: false, error: 'no email address bound' });
  const locale = localeOf(body.locale);
  const title = locale === 'zh' ? 'Ravo 对话记录' : 'Your conversation with Ravo';
  backend.outbox.send({
    channel: 'email',
    to: user.email,
    kind: 'ravo_summary',
    text: `${title} ${String(body.date ?? '')}\n\n${String(body.summary ?? '')}`,
    locale,
  });
  sendJson(call.res, 200, { ok: true });
};
