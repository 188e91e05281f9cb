import { failed, timeoutCount } from '@/lib/http/table';
import { withTimeout } from '@/lib/utils/wait';

/**
 * The queue of every job that reads or writes a user's day. Totals are written as absolute numbers, so two
 * writers at once would undo each other's additions. A job must not wait for another job of the same user: it
 * would wait for itself.
 */
interface Line {
  /** Settles when the last job in the queue has ended. */
  end: Promise<unknown>;
  /** The last job, until it starts. */
  waiting: { name?: string; result: Promise<unknown> } | null;
}

/** The result of a job that was not run, since the network was gone while it waited. */
export type NotRun = { success: false; error: string; at: 'read' };
const notRun = (): NotRun => ({
  ...failed({ zh: '请求超时，请重试', en: 'Request timed out' }),
  at: 'read',
});

const lines = new Map<string, Line>();

/** A request that never ends must not keep the user from logging. */
const LONGEST_TURN_MS = 60_000;

/**
 * Runs the job after all earlier ones of this user. A named job that directly follows another of the same
 * name shares its result: one read serves all screens that ask at the same time. When a call times out, the jobs
 * that are waiting fail at once: each would wait as long.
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
