/*
 * Answers a request to evaluate a day's food, as JSON or as a stream. A call first passes the
 * sign-in check and a test's script, then its date is checked and a cached evaluation is looked
 * up. Without one, `evaluateDay` judges the figures in the body, and the result is stored for
 * later calls. Both ways end in a `Meta`, whose `fromCache` also decides what a stream contains.
 */
import type { Backend, Call, Layer } from '@/backend/contract';
import { sendJson } from '@/backend/http';
import { localeOf, type Locale } from '../locale';
import { evaluateDay, type Evaluation, type Intake } from '../reviews/day-evaluation';
import { answeredByScript, scriptFor } from './scripted-answers';
import { piecesOf, sendEvents, toEvents, type Event } from './stream';

interface Meta extends Evaluation {
  evaluatedAt: string;
  fromCache: boolean;
}

/**
 * Older evaluations are stale. The app marks one as stale by setting its time back by an hour. The limit is ten minutes
 * shorter, in case the phone's clock is wrong.
 */
const FRESH_MINUTES = 50;

/**
 * The row must match user, date and language and have a recent `updated_at`; the nutrition figures
 * are not compared. The time is written with milliseconds and a Z, as `toISOString` does, so a
 * cached answer repeats `evaluatedAt` exactly.
 */
async function cached(backend: Backend, call: Call, date: string, locale: Locale): Promise<Meta | null> {
  const [row] = await backend.db.admin((sql) =>
    sql<Evaluation & { at: string }>(
      `select status, recommendation, to_char(evaluated_at at time zone 'utc', 'YYYY-MM-DD"T"HH24:MI:SS.MS"Z"') as at
         from public.daily_evaluation_cache
        where user_id = $1 and date::text = $2 and locale = $3
          and updated_at > now() - make_interval(mins => $4)`,
      [call.caller.userId, date, locale, FRESH_MINUTES],
    ),
  );
  if (!row) return null;
  return { status: row.status, recommendation: row.recommendation, evaluatedAt: row.at, fromCache: true };
}

/**
 * The conflict is on `user_id` alone, so a user has one row, and another date or language replaces
 * it.
 */
async function store(backend: Backend, call: Call, date: string, locale: Locale, meta: Meta): Promise<void> {
  await backend.db.admin((sql) =>
    sql(
      `insert into public.daily_evaluation_cache
              (user_id, date, locale, status, recommendation, evaluated_at, updated_at)
       values ($1, $2::text::date, $3, $4, $5, $6::text::timestamptz, now())
       on conflict (user_id) do update
          set (date, locale, status, recommendation, evaluated_at, updated_at)
            = (excluded.date, excluded.locale, excluded.status, excluded.recommendation, excluded.evaluated_at, now())`,
      [call.caller.userId, date, locale, meta.status, meta.recommendation, meta.evaluatedAt],
    ),
  );
}

/**
 * A cached evaluation is sent as its meta event alone. A new one comes as chunks that join to the
 * status, a blank line and the recommendation, with the meta event last.
 */
function eventsOf(meta: Meta): Event[] {
  if (meta.fromCache) return [{ meta }];
  return [...toEvents([`${meta.status}\n\n`, ...piecesOf(meta.recommendation)], 'chunk'), { meta }];
}

/** Splits a test's reply: the first paragraph is the status, the rest the recommendation. */
function evaluationFrom(reply: string): Evaluation {
  // Of three paragraphs, the second and third are joined again. A reply without a blank line
  // becomes the recommendation, with an empty status.
  const [status, ...rest] = reply.split('\n\n');
  return rest.length ? { status, recommendation: rest.join('\n\n') } : { status: '', recommendation: reply };
}

export const dailyEvaluation: Layer = (backend) => async (call) => {
  const body = await call.json();
  const script = scriptFor(backend, call, 'evaluation');
  // This comes before the date check, so a signed-out caller gets 401 and a scripted failure its
  // own status even when the body is empty.
  if (!script || (await answeredByScript(call, script, 'daily_evaluation'))) return;

  const localTime = String(body.localTime ?? '');
  const [date] = /^\d{4}-\d{2}-\d{2}/.exec(localTime) ?? [];
  if (!date || Number.isNaN(Date.parse(date)))
    return sendJson(call.res, 400, { success: false, error: 'localTime is missing' });
  const locale = localeOf(body.locale);

  const ordered = typeof script.reply === 'string' ? evaluationFrom(script.reply) : null;
  let meta = body.forceRefresh || ordered ? null : await cached(backend, call, date, locale);
  if (!meta) {
    const nutrition = (body.nutrition ?? {}) as Record<string, Partial<Intake>>;
    const context = [body.profileContext, body.healthContext, body.memories].flat().join('\n');
    const evaluation = ordered ?? evaluateDay(nutrition, localTime, locale, context);
    meta = { ...evaluation, evaluatedAt: new Date().toISOString(), fromCache: false };
    await store(backend, call, date, locale, meta);
  }
  if (!body.stream) return sendJson(call.res, 200, meta);
  // Scripted chunks replace the whole list, so a meta event is sent only if the script contains
  // one.
  const events = script.chunks ? toEvents(script.chunks, 'chunk') : eventsOf(meta);
  return sendEvents(call, events, script);
};
