import { failed, timeoutCount } from '@/lib/http/table';
import { withTimeout } from '@/lib/utils/wait';

/**
 * A user's queue of all jobs that read or write the day. Totals are written as absolute numbers, so two writers at once
 * would undo each other's additions. A job must not wait for another job of the same user, since that one waits in
 * the queue behind it.
 */
interface Line {
  /** Settles when the last job in the queue has ended. */
  end: Promise<unknown>;
  /** The last job if it has not started yet */
  waiting: { name?: string; result: Promise<unknown> } | null;
}

/** The result of a job that was skipped, since another request timed out while it waited */
export type NotRun = { success: false; error: string; at: 'read' };
const notRun = (): NotRun => ({
  ...failed({ zh: '请求超时，请重试', en: 'Request timed out' }),
  at: 'read',
});

const lines = new Map<string, Line>();

/** After this time the next job starts even if a request never ends, so that the user can still log meals. */
const LONGEST_TURN_MS = 60_000;

/**
 * Runs the job after all earlier ones of this user. A named job that directly follows another of the same name shares
 * its result, so one read serves all screens that ask at the same time. When a request times out, the waiting jobs fail
 * at once, since each would wait just as long.
 */
export function inTurn<T>(userId: string, job: () => Promise<T>, name?: string): Promise<T | NotRun> {
  const line: Line = lines.get(userId) ?? { end: Promise.resolve(), waiting: null };
  lines.set(userId, line);
  if (name && line.waiting?.name === name) return line.waiting.result as Promise<T | NotRun>;

  const begun = line.end.then(() => {
    if (line.waiting === entry) line.waiting = null;
  });
  const timeouts = timeoutCount();
  const result = begun.then<T | NotRun>(() => (timeoutCount() === timeouts ? job() : notRun()));
  const entry = { name, result };
  line.waiting = entry;
  line.end = begun.then(() => withTimeout(LONGEST_TURN_MS, result));
  return result;
}
